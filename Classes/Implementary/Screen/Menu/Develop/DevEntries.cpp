/*
 * Fills the developer page from a table of entries and a few helpers, which Refresh runs one after
 * the other. A row of kEntries pairs a widget with a function that gets the menu, while the
 * helpers write texts and bind listeners of their own. RefreshLostRecords and RefreshLog bind
 * nothing if a widget they need is missing. Their listeners hold widgets by plain pointer, so
 * these have to last as long as the listeners do.
 */
#include "Implementary/Screen/Menu/Develop/DevEntries.h"

#include <string_view>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/LostRecordTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Develop/AssistantPanel.h"
#include "Implementary/Screen/Menu/Develop/DevColors.h"
#include "Implementary/Screen/Menu/Develop/DevUpload.h"
#include "Implementary/Screen/Menu/Develop/DevelopMenuMenusViewer.h"
#include "Implementary/Screen/Menu/Develop/DevelopMenuView.h"
#include "Implementary/Screen/Menu/Develop/MenuDevelopItemList.h"
#include "Implementary/Screen/Menu/Player/Minigame/MinGameTipView.h"
#include "Implementary/Screen/Menu/Settings/SettingActions.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

using Menu = DevelopMenuView;

// The screen is a template argument so that the function fits the plain `run` pointer of kEntries.
template <EGameScreenID screen>
void GoTo(Menu&) {
    Screens().LoadingAndGoToScreen(screen);
}

template <DevList list>
void OpenList(Menu&) {
    if (MenuDevelopItemList* page = Views().GetMenuDevelopItemList()) page->EnterList(list);
}

void OpenMenusViewer(Menu& menu) {
    DevelopMenuMenusViewer* viewer = Views().GetDevelopMenuMenusViewer();
    // Without a viewer the page stays open, so the tap doesn't close one page without opening the
    // other.
    if (!viewer) return;
    viewer->EnterMenusViewer();
    menu.ExitDevMenu();
}

// A name with a slash leads through a parent: Panel_test_user_login is looked for inside
// Panel_user_info. Lambdas in `run` can't capture, as it is a plain function pointer.
const struct {
    std::string_view widget;
    void (*run)(Menu& menu);
} kEntries[] = {
    // Going back to the title makes every list notice a date that was changed on the device.
    {"Panel_change_data",
     [](Menu& menu) {
         menu.ExitDevMenu();
         SettingActions::Reload(EGameScreenID_Homepage);
     }},
    {"Panel_level_edit", GoTo<EGameScreenID_EditorLevel>},
    {"Panel_level_look", GoTo<EGameScreenID_EditorLevel>},
    {"Panel_growth_edit", GoTo<EGameScreenID_EditorGrowth>},
    {"Panel_revenue_list", OpenList<DevList::Revenue>},
    {"Panel_online_list", OpenList<DevList::OnlineParams>},
    {"Panel_map_list", OpenList<DevList::Maps>},
    {"Panel_adjust_list", OpenList<DevList::AdjustEvents>},
    {"Panel_record_list", OpenList<DevList::Records>},
    {"Panel_view_list", OpenMenusViewer},
    {"Panel_min_game",
     [](Menu& menu) {
         menu.ExitDevMenu();
         DevEntries::AnnounceMiniKitchen();
     }},
    {"Panel_min_escape_game",
     [](Menu& menu) {
         menu.ExitDevMenu();
         OpenEscapePuzzleTip();
     }},
    {"Panel_crash", [](Menu&) { Platform().GetFirebaseToken(); }},
    {"Panel_close", [](Menu& menu) { menu.ExitDevMenu(); }},
    {"Panel_user_info/Panel_test_user_login", [](Menu& menu) { menu.EnterInput(DevInput::TestUser); }},
    {"Panel_user_info/Panel_test_user_upload", [](Menu&) { DevUpload::Run(); }},
    {"Panel_user_info/Panel_test_user_area", [](Menu& menu) { menu.EnterInput(DevInput::Area); }},
};

// --- Players who get lost progress back from support

void RefreshLostRecords(Menu& menu) {
    auto* list = Find<ListView>(menu.page(), "ListView_lost_records");
    auto* user = Find<Widget>(menu.page(), "Panel_user");
    if (!list || !user) return;
    // Refresh can run more than once on the same page; without this the rows would be added again
    // below the old ones.
    list->RemoveItems();
    for (const auto& [id, row] : LostRecordTbl::SharedLostRecordTbl()->lost_records()) {
        const Ref<Text> line = Make<Text>(std::to_string(id) + ". " + row->uid(), "fonts/font_ui.ttf", 24.f);
        line->SetTextColor(DevColors::kPlain);
        line->SetTouchOn(true);
        menu.AddTouchListener(line, [] { Accounts().BackToHomepage(); });
        list->Push(line);
    }
    // The list starts closed, and taps on the user panel open and close it. Without a Firebase
    // user id that panel is hidden, and with it the way to the list.
    list->Hide();
    SetShown(user, User().ExistFirebaseUserID());
    menu.AddTouchListener(user, [list] { list->SetVisible(!list->Visible()); });
    ViewTexts::SetText(Find<Text>(user, "Text_words"),
                       User().GetCurFirebaseUserID() + "-" + User().GetCurFirebaseUserGroup());
}

// --- The log of this run

void RefreshLog(Menu& menu) {
    auto* list = Find<ListView>(menu.page(), "ListView_info");
    auto* clear = Find<Widget>(menu.page(), "Image_clear_log");
    auto* close = Find<Widget>(menu.page(), "Panel_close");
    auto* box = Find<CheckBox>(menu.page(), "CheckBox_log");
    Text* text = Find<Text>(list, "Text_info");
    // `list` needs no check of its own: the text was looked up inside it, so a text that was found
    // means there is a list.
    if (!text || !clear || !close || !box) return;
    const auto write = [list, text] {
        text->SetString(User().dev_log_);
        // The new text can have another height, so the list is laid out before anything scrolls
        // it.
        list->LayOutNow();
    };
    // The log and its clear button take turns with Panel_close: one side is shown while the other
    // is hidden.
    const auto show = [list, clear, close](bool shown) {
        SetShown({list, clear}, shown);
        SetShown(close, !shown);
    };
    write();
    if (!User().IsDevLogInfoNull()) list->ScrollTo({0, 100}, 0.2f);
    menu.AddTouchListener(clear, [write] {
        User().ClearDevLogInfo();
        write();
    });
    // The log starts hidden at every Refresh, and the box is unticked to match. Calling `show`
    // directly means this doesn't depend on whether SetSelected runs on_change.
    show(false);
    box->SetSelected(false);
    box->on_change = [show](CheckBox*, bool selected) { show(selected); };
    // A tap on the page itself closes the menu only while the log is visible, which is when `show`
    // has hidden Panel_close. At other times the tap does nothing.
    menu.AddTouchListenerNormal(
        menu.page(),
        [&menu, list] {
            if (list->Visible()) menu.ExitDevMenu();
        },
        true, Menu::kNoSound);
}

void RefreshTexts(Menu& menu) {
    const auto write = [&menu](std::string_view place, const std::string& words) {
        // Empty words leave the layout's own text in place, as with an area code that was never
        // set.
        if (!words.empty()) ViewTexts::SetText(Find<Text>(menu.page(), place), words);
    };
    write("Panel_flow/Text_words", "Flow : " + std::to_string(PlayerLists::GetLevelList()->levels_flow));
    write("Panel_crash/Text_words", "Firebase Token");
    // Id and archive are joined in the form that the TestUser box takes: "abc" and 2 show as
    // "abc-2".
    if (!User().test_storage_user_id_.empty())
        write("Panel_user_info/Panel_test_user_login/Text_words_ostrel_id",
              User().test_storage_user_id_ + "-" + std::to_string(User().test_archive_id_));
    write("Panel_user_info/Panel_test_user_area/Text_words_area_code", User().dev_area_code_);
}

}  // namespace

void DevEntries::Refresh(DevelopMenuView& menu) {
    // The listeners refer to rows of kEntries, which lasts until the program ends.
    for (const auto& entry : kEntries)
        menu.AddTouchListener(Find<Widget>(menu.page(), entry.widget), [&menu, &entry] { entry.run(menu); });
    RefreshTexts(menu);
    RefreshLostRecords(menu);
    RefreshLog(menu);
    AssistantPanel::Refresh(Find<Widget>(menu.page(), "Panel_ui_assistant"));
}

bool DevEntries::AnnounceMiniKitchen() {
    const MapInfo* map = PlayerLists::GetMapList()->GetOneMiniMap();
    const ChapterInfo* chapter = map ? map->GetChapter(0) : nullptr;
    // A missing map, chapter or level ends up as null here, so one check covers all three.
    LevelInfo* level = chapter ? chapter->GetLevel(0) : nullptr;
    if (!level) return false;
    // The level is changed only when the tip calls back. The true returned below therefore says
    // that the tip was asked for, not that the level has started.
    OpenMinigameTip(kMiniCookingTip, true, [level] {
        // Reset goes first, so that it can't undo the opening and unlocking. SelectLevel has to
        // precede GoToMiniLevel, which is handed no level.
        level->Reset();
        level->LevelOpen();
        level->LevelUnlock();
        Runtime().SelectLevel(level);
        Runtime().GoToMiniLevel();
    });
    return true;
}
