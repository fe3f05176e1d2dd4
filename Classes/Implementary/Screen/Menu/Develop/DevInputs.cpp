/*
 * Runs the boxes of the developer menu in which values are typed, from a table with a row for each
 * DevInput. Fill binds a row to its box: it lets the row show its texts, presets the fields and,
 * on OK, reads them into a Typed for the row's `confirm`. The confirm functions take the values by
 * position and apply them to the player's lists, the wallet, the user's settings or the running
 * level. Their result decides whether the box closes; several return false and load another screen
 * instead.
 */
#include "Implementary/Screen/Menu/Develop/DevInputs.h"

#include <algorithm>
#include <string>
#include <vector>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/LabelInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignLongTermList.h"
#include "Implementary/Data/Dynamic/System/MinigameInfo.h"
#include "Implementary/Data/Dynamic/System/MinigameList.h"
#include "Implementary/Data/Dynamic/System/Social/InviteUserList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ABTestGroupTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Develop/DevelopMenuView.h"
#include "Implementary/Screen/Menu/Develop/LevelJump.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Settings/SettingActions.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/ScreenIds.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/widgets/TextField.h"

namespace {

// The texts typed into the fields of a box, without blanks. A field after the last one reads as empty.
class Typed {
public:
    explicit Typed(Widget* box) {
        // Fields the box lacks are skipped and leave no gap, so an index counts the fields found,
        // in the order of kFields. With only TextField_code_0 and TextField_code_1 these are 0 and
        // 1; if the box also has TextField_code, they become 1 and 2.
        for (const char* name : kFields)
            if (const auto* field = WidgetLookup::GetChild<TextField>(box, name, false)) {
                texts_.push_back(field->String());
                // The parameter is unsigned because std::isspace is undefined for negative values,
                // which bytes of non-English text can have as plain char. Blanks inside the text
                // go too: "1, 2, 3" becomes "1,2,3".
                std::erase_if(texts_.back(), [](unsigned char sign) { return std::isspace(sign); });
            }
    }
    std::string Text(size_t field = 0) const { return field < texts_.size() ? texts_[field] : ""; }
    int Number(size_t field = 0) const { return Utils::ToInt(Text(field)); }
    std::vector<std::string> Split(char sign) const {
        std::vector<std::string> parts;
        // Only the first field is split. The length 1 is needed since &sign points at a single
        // char with no terminating zero.
        Utils::SplitString(Text(), parts, "", "", {&sign, 1});
        return parts;
    }

    static constexpr const char* kFields[] = {"TextField_code", "TextField_code_0", "TextField_code_1",
                                              "TextField_code_2", "TextField_code_3"};

private:
    std::vector<std::string> texts_;
};

void LeaveForTitle() { SettingActions::Reload(EGameScreenID_Homepage); }

// --- What the boxes do with the typed values. The functions return whether the box then closes.

bool GoToLevel(const Typed& typed) {
    LevelJump::To(typed.Number(), 100);
    return false;
}

bool GoToEventLevel(const Typed& typed) {
    constexpr int kMost = 54;
    const int levels = typed.Number();
    ActivityInfo* party = nullptr;
    // The first kind that has a progress activity wins, so the order of the list decides if
    // several are running.
    for (const EActivityType kind :
         {ActivityType::kPhotoParty, ActivityType::kDiceParty, ActivityType::kAdventureParty})
        if (!party) party = Events().GetProgressActivity(kind);
    // 0 and 54 are accepted, -1 and 55 are not. Nothing has been changed at this point, so a
    // refusal leaves the event as it was.
    if (levels < 0 || levels > kMost || !party) return false;

    // As many chips are set as levels were typed, but no more than the chapter has: 10 levels with
    // 6 chips set chips 0 to 5.
    if (ChapterInfo* chapter = party->GetSinglePartyChapter())
        for (int chip = 0; chip < std::min(levels, chapter->GetPhotoChipsNum()); ++chip)
            chapter->set_photo_info_state(chip);
    // An objective index of 2 gives a count of 3. A dice party keeps the count it has.
    if (!party->Is(ActivityType::kDiceParty))
        party->SetRewardGotCount(party->static_activity()->objective_index(levels) + 1);
    PlayerLists::GetChapterList()->SavePhotoInfo();
    // The progress has to be set before SaveActivities, and both saves come before the reload.
    party->SetProgress(levels);
    Events().SaveActivities();
    LeaveForTitle();
    return false;
}

bool SetWork(const Typed& typed) {
    ChapterWorks().SetChapterProcessById(typed.Number(0), typed.Number(1));
    return true;
}

bool SetWealth(const Typed& typed) {
    EconomyList& wallet = Wallet();
    // A negative number leaves the amount alone, so -1 in the first field changes only the gems. 0
    // is taken as an amount and sets the coins to 0.
    if (const int coins = typed.Number(0); coins >= 0) wallet.RecoverCoin(coins);
    if (const int gems = typed.Number(1); gems >= 0) wallet.RecoverGem(gems);
    // A count of 0 or less becomes 1, so a known prop is paid at least once.
    const int prop = typed.Number(2), count = std::max(typed.Number(3), 1);
    if (PlayerLists::GetFunctionPropList()->function_prop_info_for_id(prop)) {
        Goods goods;
        Economy().PayReward({.goods = goods.AddProp(prop, count), .way = Payout::Silent});
        EconomyManager::GetPropRewardTips(prop, count, {}, nullptr);
    }
    // The HUD is looked up when the second has passed, because it may have come or gone in the
    // meantime.
    ViewLogic::DelayTimeFunc(1, [] {
        FrameMenuView* hud = Views().GetExistFrameMenuView();
        if (!hud) return;
        hud->RefreshGem(true);
        hud->RefreshCoin(true);
    });
    return true;
}

bool SetSignDays(const Typed& typed) {
    SignInMilestones().SetDaySignLongNums(typed.Number());
    return true;
}

bool SetMinigame(const Typed& typed) {
    constexpr int kFirst = 1;
    if (MinigameInfo* game = PlayerLists::GetMinigameList()->minigame(kFirst))
        game->SetProgress(typed.Number());
    return true;
}

bool ChangeIcon(const Typed& typed) {
    Platform().ChangeAppIcon(typed.Text());
    return false;
}

// Typed as "chapter,level,grade".
bool PlayLevel(const Typed& typed) {
    const std::vector<std::string> parts = typed.Split(',');
    // Further parts after the third are ignored.
    if (parts.size() < 3) return false;
    const int chapter = Utils::ToInt(parts[0]), number = Utils::ToInt(parts[1]),
              grade = Utils::ToInt(parts[2]);
    LevelInfo* level = PlayerLists::GetLevelList()->level(chapter, number);
    if (!level || grade < 1 || grade > level->static_level()->grade_num()) return false;
    Level().set_mini_game(false);
    // The level in play is left before the next one is selected and entered. The screen changes
    // last, when the new level is in place.
    Level().ExitLevel();
    Runtime().SelectLevel(level);
    // Grades are typed from 1 but passed on from 0: "2,5,1" enters level 5 of chapter 2 with grade
    // 0. The check above keeps the result from going below 0 or past the last grade.
    Level().EnterLevel(chapter, number, grade - 1, true);
    Screens().LoadingAndGoToScreen(EGameScreenID_GamePlay);
    return false;
}

void ActAsUser(const std::string& user, int archive) {
    User().test_storage_user_id_ = user;
    User().test_archive_id_ = archive;
    User().is_cover_record_ = false;  // logs in again after a save was loaded for a test
    User().is_debug_ = User().is_level_edit_ = User().is_economy_free_ = User().is_close_tutors_ = false;
    // Saved once all the fields above are set, and before the game reloads.
    User().SaveDevInfo();
    LeaveForTitle();
}

bool SetTestUser(const Typed& typed) {
    // An empty text ends the test login: the stored id is cleared and the archive goes back to 0.
    if (typed.Text().empty()) {
        Logger::Dev(LogTag::kDevelopMenuView, "EnterInputOstrelTestIdMenu clean test data");
        Accounts().LogoutAll(true, false, {});
        ActAsUser("", 0);
        return false;
    }
    const std::vector<std::string> parts = typed.Split('-');
    // "abc-2" gives the user "abc" and archive 2. An id that itself contains '-' yields more than
    // two parts and is refused.
    if (parts.size() != 2) return false;
    const std::string user = parts[0];
    const int archive = Utils::ToInt(parts[1]);
    Logger::Dev(LogTag::kDevelopMenuView, "EnterInputOstrelTestIdMenu user_id = %s, archive_id = %d",
                user.c_str(), archive);
    // The new user is set only when LogoutAll calls back. The lambda copies both values, since the
    // locals are gone by then.
    Accounts().LogoutAll(false, true, [=] { ActAsUser(user, archive); });
    return false;
}

bool SetArea(const Typed& typed) {
    User().dev_area_code_ = typed.Text();
    User().SaveDevInfo();
    LeaveForTitle();
    return false;
}

// --- What the boxes show when they open

void TellUser(Widget* box) {
    const SampleInfo* sample = GrowthSamples().GetRevenueSample();
    // Without a sample or a current label, the line for the test is left empty.
    const LabelInfo* label = sample ? sample->GetCurLabel() : nullptr;
    const std::pair<const char*, std::string> lines[] = {
        {"Text_area", User().GetUserAreaCode()},
        {"Text_ostrel_id", Accounts().GetOstrelUserID()},
        {"Text_firebaseId", User().GetCurFirebaseUserID()},
        {"Text_sdk_test", label ? label->growth_label()->name() : ""},
        {"Text_merrow_id", AuthInterface::SharedInstance()->GetMerrowUserID()},
        {"Text_title6", "AdjustID:"},
        {"Text_title6_content", Platform().GetAdjustID()},
        {"Text_title7", "AbTest Group:"},
        {"Text_title7_content", ABTestGroupTbl::SharedABTestGroupTbl()->status_log()},
        {"Text_title8", "Invite Link:"},
        {"Text_title8_content", InviteUserList::GetInviteLink()},
        {"Text_title9", "Parent Firebase Uid:"},
        {"Text_title9_content", ""}};  // no inviter: inviting is switched off
    for (const auto& [name, words] : lines) ViewTexts::SetText(Find<Text>(box, name), words);
}

void OfferClipboard(Widget* box) {
    // The text may arrive after the box is gone, so the callback holds it weakly. It is checked on
    // arrival and again when the question is answered, as the box can also close in between.
    Platform().GetStringFromClipboard([box = Weak<Widget>(box)](const std::string& text) {
        MsgBoxView* question = text.empty() || !box ? nullptr : Views().GetMsgBoxView();
        if (!question) return;
        const Callback paste = [box, text] {
            if (box) Find<TextField>(box.get(), "TextField_code")->SetString(text);
        };
        question->EnterMsgWithYNForJustChoose(TextId::kAskPaste, {.yes = paste});
    });
}

// One row of kInputs. Rows may share a panel: GoToLevel, ChangeIcon and PlayLevel all use panel 0
// and differ in preset and `confirm`. GoToLevel has no preset, so its field can still hold what
// another of them left.
struct Input {
    int panel;
    bool (*confirm)(const Typed& typed);  // true: the box closes
    const char* preset = nullptr;         // null: the text stays as it was left
    float above_keyboard = 0;             // where the box goes while something is typed; 0: it stays
    void (*show)(Widget* box) = nullptr;
};

// The order must be that of DevInput, whose value RowOf uses as the index without a check. An
// enumerator added in the middle needs its row at the same place, or the later inputs get the
// wrong function.
const Input kInputs[] = {{0, GoToLevel},
                         {1, GoToEventLevel},
                         {2, SetWork},
                         {3, SetWealth},
                         {4, SetSignDays},
                         {5, SetMinigame},
                         {.panel = 6, .confirm = nullptr, .show = TellUser},
                         {0, ChangeIcon, "AppIcon01"},
                         {0, PlayLevel, "1,1,1"},
                         {7, SetTestUser, nullptr, 500, OfferClipboard},
                         {8, SetArea, nullptr, 450}};
constexpr float kRest = 340;

const Input& RowOf(DevInput input) { return kInputs[static_cast<int>(input)]; }

}  // namespace

int DevInputs::PanelOf(DevInput input) { return RowOf(input).panel; }

void DevInputs::Fill(DevelopMenuView& menu, DevInput input, Widget* box) {
    const Input& row = RowOf(input);
    menu.AddTouchListener(Find<Widget>(box, "Image_close"), [&menu, input] { menu.ExitInput(input); });
    if (row.show) row.show(box);
    // A box that only shows texts, such as TellUser's, is done here: it needs just the close
    // button bound above.
    if (!row.confirm) return;
    box->SetY(kRest);
    for (const char* name : Typed::kFields) {
        auto* field = WidgetLookup::GetChild<TextField>(box, name, false);
        if (!field) continue;
        if (row.preset) field->SetString(row.preset);
        field->on_event = [box, up = row.above_keyboard](TextField*, TextField::Event event) {
            // With 500, the box moves from 340 to 500 while a field has the focus and returns when
            // the focus is lost. With 0 it isn't raised.
            if (up && event == TextField::Event::FocusGained) box->SetY(up);
            if (event == TextField::Event::FocusLost) box->SetY(kRest);
        };
    }
    menu.AddClickListener(Find<Widget>(box, "Button_Ok"), [&menu, &row, input, box] {
        // The fields are read at the tap, so Typed holds what stands in them then. If `confirm`
        // returns false for a refused text, such as "1,1" for PlayLevel, the box stays open and
        // the text can be corrected.
        if (row.confirm(Typed(box))) menu.ExitInput(input);
    });
}
