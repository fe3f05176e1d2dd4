// What the developers' list view can show. A page says which of the layout's rows it is made of, how many
// there are, and what each one says and does.
#pragma once

#include <functional>
#include <string_view>

class Widget;

enum class DevList { OnlineParams, Revenue, Records, Maps, AdjustEvents };

struct DevPage {
    std::string_view row;
    int count = 0;
    std::function<void(int index, Widget* row)> fill;
    bool in_columns = false;  // true: cells, filled once; false: lines, filled anew when they come into sight
};

namespace DevPages {

DevPage Records();
DevPage Maps();
DevPage AdjustEvents();
DevPage OnlineParams();
DevPage Revenue();  // fake ads and purchases, and what they add up to

}  // namespace DevPages
