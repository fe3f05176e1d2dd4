// The script line that opens what the game shows only after days, a crash or news from outside.
#include <map>

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Player/StaticChapterWorkTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/SaveRecords/RecordSnapshot.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Home/MenuPrivacyPolicyForIOS.h"
#include "Implementary/Screen/Menu/Player/PushMenuView.h"
#include "Implementary/Screen/Menu/Player/Works/AchievementMenuView.h"
#include "Implementary/Screen/Menu/Settings/RecordMenuView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/Play/Game/EventQuestions.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/run/ScriptLines.h"

namespace {

// A made-up save for the prompts "cloud" and "saves". Its values differ from those of the device's
// save, so each side of the comparison can be told apart on the screen.
RecordSnapshot SaveInTheCloud() {
    constexpr int kGoldPass = 149;
    // The level's id and the number in its name go together: 406 with 6 here, as 102 with 2 in the
    // save of the device. The time lies three days back, as 86400 seconds are a day.
    return {.map_id_ = 2,
            .map_coin_ = 1250,
            .gem_ = 77,
            .level_id_ = 406,
            .map_name_ = Texts().str(316022),
            .level_name_ = Texts().sign_str(TextId::kLevelNumber, 6),
            .last_time_ = Utils::getSystemTimeFormatForDay(-3 * 86400),
            .paid_ = {.running = {{.order = {{}, kGoldPass}}}}};
}

bool OfferTwoSaves() {
    // This side has fewer coins and gems, an earlier map and the present time, so neither save is
    // ahead in everything. It names no purchases, unlike the one in the cloud.
    const RecordSnapshot device{.map_id_ = 1,
                                .map_coin_ = 144,
                                .gem_ = 5,
                                .level_id_ = 102,
                                .map_name_ = Texts().str(1000),
                                .level_name_ = Texts().sign_str(TextId::kLevelNumber, 2),
                                .last_time_ = Utils::getSystemTimeFormatForDay(0)};
    // The prompt counts as opened once this call returns.
    Views().GetRecordMenuView()->EnterRecordMenu(SaveInTheCloud(), device, {}, {}, 2);
    return true;
}

// Shows the notice of a fulfilled work with the first work about earned coins. Whether that work
// is really done isn't checked here, so the notice can be seen in a new save. Without such a work
// the prompt fails.
bool TellOfAWork() {
    ChapterWorkList::Works works;
    ChapterWorks().GetAllWorks(works, 0);
    for (const auto& work : works)
        if (work->static_chapter_work()->type() == ChapterWorkKind::kCoinsEarned)
            return Views().GetAchievementMenuView()->EnterFulfil(*work, {});
    return false;
}

// The game assigns the next gift when one is claimed, so a new save has none yet.
bool OfferLevelsGift() {
    constexpr int kLevelBeforeFirst = 103;
    // The check has to come first, because it gives the save the gift that the view then shows. If
    // it refuses, nothing is opened.
    return PlayerLists::GetLevelsGiftInfo()->CheckLevelsGift(kLevelBeforeFirst, true) && OpenLevelsGift({});
}

// Opens a view that asks before a level is left. Nothing in the game opens these views.
template <EViewId id>
bool AskBeforeLeaving() {
    // The id is a template argument, so each view gets a plain function of its own that fits the
    // table in Prompt. The cast gives null if the view is missing or of another class, and the
    // prompt then reports that it doesn't open.
    auto* view = dynamic_cast<EventQuestionView*>(Views().GetViewForce(id));
    return view && view->EnterQuit({});
}

std::string Prompt(Session&, const ScriptLine::Words& words) {
    // The table is built at the first prompt and kept. Its entries are plain function pointers, so
    // a lambda here can't capture anything. Each returns whether its view opened; where the
    // opening call isn't asked for a result, ", true" after it counts it as opened. A new prompt
    // needs just an entry here.
    static const std::map<std::string, bool (*)()> prompts{
        {"news", [] { return OpenWelcome(EUIWelcomeType::NewVersion, {}); }},
        {"stay", [] { return OpenWelcome(EUIWelcomeType::Churn, {}); }},
        {"coins", [] { return OpenFreeCoins(false, {}); }},
        {"follow", [] { return OpenFollow({}); }},
        {"feedback", [] { return OpenFeedback({}); }},
        {"gift", [] { return OpenFreeGift({}); }},
        {"consent", [] { return Views().GetMenuPrivacyPolicyForIOS()->EnterMenu(), true; }},
        {"real_name", [] { return OpenRealName(); }},
        {"chest", [] { return OpenChestQuit({}, true); }},
        {"work", TellOfAWork},
        {"card", [] { return ShareCard(kCloseCallCard, {}); }},
        {"month_card", [] { return OpenMonthCard(); }},
        {"cloud",
         [] { return Views().GetRecordMenuView()->EnterSureMenu(SaveInTheCloud(), {1}, {}, {}), true; }},
        {"saves", OfferTwoSaves},
        {"levels_gift", OfferLevelsGift},
        {"notifications", [] { return Views().GetPushMenuView()->EnterPushMenu({}); }},
        {"leave_party",
         [] {
             // The reason and the menu are both given, since the same call opens the menus of
             // parties for other occasions too.
             return ActivityMenus::Open(
                 {.reason = ActivityReason::Quit, .menu = ActivityMenu::kSinglePartyInLevel});
         }},
        {"leave_levels", AskBeforeLeaving<22>},
        {"leave_goods", AskBeforeLeaving<36>},
        {"leave_contest", AskBeforeLeaving<39>},
        {"leave_streak", AskBeforeLeaving<ActivityMenu::kResultInLevel>},
        {"interrupted", [] { return Views().GetMsgBoxView()->EnterLevelTaskkillerMenu({}), true; }}};
    // The line takes exactly one word, so words[0] exists.
    const auto found = prompts.find(words[0]);
    // The function runs only if the name was found. An empty result is a success, and the two
    // messages tell a misspelt name from a view that refused to open.
    return found == prompts.end() ? "there is no such prompt" : found->second() ? "" : "it doesn't open";
}

// Adds the line to the scripts as the program starts.
const bool prompt_lines = ScriptLines::Get().Add({"prompt", "prompt NAME", 1, 1, Prompt});

}  // namespace
