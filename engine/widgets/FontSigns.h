// Which characters the game's own fonts can draw. On screen the system's fonts draw the others.
#pragma once

#include <string>
#include <string_view>
#include <vector>

// The characters of `text` that none of the `fonts` has, each once.
std::string CharactersWithout(std::string_view text, const std::vector<std::string>& fonts);
