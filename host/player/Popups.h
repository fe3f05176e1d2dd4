// Which pop-ups show, and what has come by itself since the player arrived on the map.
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
