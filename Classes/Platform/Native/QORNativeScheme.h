// The link that opened the game. It stays until Clean.
#pragma once

#include <string>
#include <vector>

class QORNativeScheme {
public:
    static void GetPathes(std::vector<std::string>& parts);  // appends the parts of the link's path
    static std::string GetParam(const std::string& key);
    static void Clean();
};
