// Gives a text out of the game as a file, by the device's own way of sharing.
#pragma once

#include <string>

// An empty text does nothing. The file lies in the writable folder, whatever signs the name holds.
void ShareAsFile(std::string name, const std::string& text);
