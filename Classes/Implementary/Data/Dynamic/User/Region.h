// Where the player lives, as far as rules and features depend on it.
#pragma once

#include <string>

class Region {
public:
    std::string GetUserAreaCode();
    bool IsCnAreaUser();
    bool IsCnAndCNYArea();
    bool IsCnArea();
    bool IsCNYUser() const;
    bool IsAsiaCountry();
    bool IsOpenChunJieActivityCountry();
    bool IsEnableGuild();
    bool CanShowSpecialShader() const { return true; }
};
