// Shares a text as a file, with the device's own way of sharing.
#pragma once

#include <string>

// Does nothing with an empty text. The file goes into the writable folder: a "/" in `name` becomes "_".
void ShareAsFile(std::string name, const std::string& text);
