// The small boxes of the developer menu into which a value is typed: progress, wealth, a level to play, a
// test account. Some boxes share a panel, which then belongs to the box opened last.
#pragma once

class DevelopMenuView;
class Widget;

enum class DevInput {
    Level,
    EventLevel,
    Achievement,
    Wealth,
    SignDay,
    Minigame,
    UserInfo,  // shows texts, takes no value
    AppIcon,
    TestLevel,
    TestUser,
    Area
};

namespace DevInputs {

// Children of the layout's root, each with its box "Image_bg".
inline constexpr const char* kPanels[] = {
    "Panel_go_to_level",       "Panel_go_to_activity_level", "Panel_go_to_acheivent",
    "Panel_go_to_coinGemProp", "Panel_go_to_sign_day",       "Panel_go_to_miniGame1",
    "Panel_user_more_info",    "Panel_input_ostrel_test_id", "Panel_input_area_code"};

int PanelOf(DevInput input);
void Fill(DevelopMenuView& menu, DevInput input, Widget* box);

}  // namespace DevInputs
