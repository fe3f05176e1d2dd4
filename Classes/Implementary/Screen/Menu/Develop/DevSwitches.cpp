/*
 * One table drives the check boxes: Refresh looks up the box of each row, sets it from the stored
 * value and gives it a handler. When a box changes, the handler stores the value, saves the
 * developer info and then runs the row's follow-up, if it has one. Refresh also shows or hides the
 * panels that belong to two of the switches. HideForDemonstrations therefore has to run after
 * Refresh, or a panel it hid could come back.
 */
#include "Implementary/Screen/Menu/Develop/DevSwitches.h"

#include <string_view>

#include "Core/Shortcuts.h"
#include "HotUpdate/ZRSystemUtils.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Menu/Develop/DevParties.h"
#include "Implementary/Screen/Menu/Develop/DevelopMenuView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/PlatformInterface.h"
#include "engine/run/FrameStats.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Values.h"

namespace {

// A plain row needs just the box and the value. The box is looked up below the page, and a "/"
// leads into a panel, as for the upload switch.
struct Switch {
    std::string_view box;
    bool DevSettings::*value;
    void (*then)(DevelopMenuView& menu, bool on) = nullptr;  // called once the value is stored
    // Turns the value round both ways. With is_no_ad_ true, the box shows true != true, so it is
    // clear; ticking it stores true != true, so is_no_ad_ becomes false.
    bool shows_opposite = false;
    // On other platforms the handler stops with a message before it stores anything, and `then`
    // doesn't run.
    bool only_on_ios = false;
};

// The switches that call this have stored and saved their value by then, so it survives the
// shutdown that the OK button starts.
void SayForRestart(const char* text) {
    Say(text, {.ok = [] { ZRGameUtils::Shutdown(); }, .mask_is_ok = false});
}

void TurnDeveloperMode(DevelopMenuView& menu, bool on) {
    on ? GameRecordManager::EnableDev() : GameRecordManager::DisableDev();
    Platform().SetAnalyticDebug(on);
    Platform().SetGameIsDev(on);
    // Turning the mode off hides the button at once but leaves the open page alone.
    // DevelopMenuView::InitView removes both when it next runs with the mode off.
    SetShown(menu.button(), on);
    FrameStats::SetShown(on && !User().is_business_);
}

void OpenLevelEditor(DevelopMenuView& menu, bool on) {
    SetShown(menu.page(), {"Panel_level_edit"}, on);
    Say(on ? "Need to Restart App for data-read & data-write." : "Need to Restart App for local config.");
}

void OpenGrowthEditor(DevelopMenuView& menu, bool on) { SetShown(menu.page(), {"Panel_growth_edit"}, on); }

const Switch kSwitches[] = {
    {"CheckBox_free", &DevSettings::is_economy_free_},
    {"CheckBox_open", &DevSettings::is_all_maps_open_},
    {"CheckBox_auto", &DevSettings::is_auto_},
    {"CheckBox_debug", &DevSettings::is_debug_,
     [](DevelopMenuView&, bool on) { Platform().SetGameIsDebug(on); }},
    {"CheckBox_debug_ui", &DevSettings::is_debug_ui_},
    {"CheckBox_close_tutor", &DevSettings::is_close_tutors_},
    {.box = "CheckBox_ad", .value = &DevSettings::is_no_ad_, .shows_opposite = true},
    {"CheckBox_level_edit", &DevSettings::is_level_edit_, OpenLevelEditor},
    {"CheckBox_sample", &DevSettings::is_growth_sample_, OpenGrowthEditor},
    {"CheckBox_is_dev", &DevSettings::is_dev_, TurnDeveloperMode},
    {"CheckBox_party", &DevSettings::is_dev_party_, DevParties::Turn},
    {"CheckBox_ai_make", &DevSettings::is_ai_make_},
    {"CheckBox_ai_match", &DevSettings::is_ai_match_},
    {"CheckBox_ai_submit", &DevSettings::is_ai_submit_},
    {"CheckBox_ab_test", &DevSettings::is_ab_test_},
    {"Panel_user_info/CheckBox_stop_upload", &DevSettings::is_stop_upload_},
    {"CheckBox_force_label", &DevSettings::is_force_label_},
    {.box = "CheckBox_ios_test_mode",
     .value = &DevSettings::is_ad_sdk_test_,
     .then = [](DevelopMenuView&, bool) { SayForRestart("Restart the app"); },
     .only_on_ios = true},
    {"CheckBox_dev_online_params", &DevSettings::is_dev_online_params_,
     [](DevelopMenuView&, bool) { SayForRestart("Restart the app to take effect"); }},
};

}  // namespace

void DevSwitches::Refresh(DevelopMenuView& menu) {
    for (const Switch& row : kSwitches) {
        auto* box = Find<CheckBox>(menu.page(), row.box);
        if (!box) continue;
        box->SetSelected(User().*row.value != row.shows_opposite);
        // The handler keeps references: `row` lives in a static table, and `menu` has to outlive
        // the boxes on its page.
        box->on_change = [&menu, &row](CheckBox*, bool selected) {
            if (row.only_on_ios && !Platform().IsIOS()) return Say("Available on iOS only");
            User().*row.value = selected != row.shows_opposite;
            User().SaveDevInfo();
            if (row.then) row.then(menu, selected);
        };
    }
    // The follow-ups of these two switches run only when a box changes, so the panels are set here
    // from the stored values as well.
    SetShown(menu.page(), {"Panel_level_edit"}, User().is_level_edit_);
    SetShown(menu.page(), {"Panel_growth_edit"}, User().is_growth_sample_);
    DevParties::Refresh(menu);
}

void DevSwitches::HideForDemonstrations(DevelopMenuView& menu) {
    // Hiding a box leaves its value as it is: a switch that was on stays on.
    if (!User().is_business_) return;
    HideAll(menu.page(), {"CheckBox_open", "CheckBox_debug", "CheckBox_log", "CheckBox_level_edit",
                          "CheckBox_sample", "CheckBox_party", "Panel_level_edit", "Panel_level_look",
                          "CheckBox_debug_ui", "Panel_party_list", "Panel_crash"});
}
