// The version and the test tools of the ad networks' libraries.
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
