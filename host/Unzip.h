#pragma once

#include <string>

// Writes all files of an archive below the folder. False when one can't be written, or when one's name
// leads out of the folder: then nothing is written at all.
bool Unzip(const std::string& archive, const std::string& folder);
