// Finds the pop-ups that show, and notes those that the game opens by itself.
#pragma once

#include <set>
#include <string>
#include <vector>

std::set<std::string> ShownPopups();  // such as "GiftMenuView/Panel_gift"

// Notes the pop-ups that come by themselves, until it's destroyed.
class PopupLog {
public:
    PopupLog();
    ~PopupLog();
    std::vector<std::string> Take();  // the pop-ups since the last call, in order

private:
    std::set<std::string> shown_ = ShownPopups();
    std::vector<std::string> came_;
};
