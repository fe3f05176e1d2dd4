// What the ad networks' libraries offer beside ads: their version and their test tools.
#pragma once

#include <string>

class QORAdmob {
public:
    static std::string GetVersion();  // empty outside Google Play
    static void OpenAdInspector();
};

class YLHTestTools {
public:
    static void show();
    static void startActivity();
};
