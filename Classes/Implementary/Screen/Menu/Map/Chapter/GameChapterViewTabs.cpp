// The three tabs of the chapter screen, and the coins above them.
#include <utility>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterGuard.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Tutor/RewardFlights.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/UtilsNumber.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

// The tab number indexes this table and kReportedTabs alike, so both must keep the order of the
// enum's values. The length of this table also serves as the number of tabs in the loops and in
// the range check below.
constexpr const char* kLists[] = {"Node_levels", "Node_basefoods", "Node_machine"};  // by tab
constexpr const char* kReportedTabs[] = {"EChapterInfoSubType_Level", "EChapterInfoSubType_BaseFood",
                                         "EChapterInfoSubType_Machine"};
constexpr EAudioId kTabSound = 3;

}  // namespace

// The children of Node_btns and of Node_btns_frame are found by tag, so in both groups the tag has
// to be the tab number.
ImageView* GameChapterView::GetMenuBtn(EChapterInfoSubType tab) const {
    return dynamic_cast<ImageView*>(FindWidget("Node_btns")->ChildByTag(tab));
}

Node* GameChapterView::GetMenuBtnFrame(EChapterInfoSubType tab) const {
    return FindWidget("Node_btns_frame")->ChildByTag(tab);
}

ImageView* GameChapterView::GetMenuIcon(EChapterInfoSubType tab) const {
    return Find<ImageView>(GetMenuBtnFrame(tab), "Image_icon");
}

// The touch lands on the button, while the animation plays on the icon in that button's frame, a
// different node. The icon's scale of 1 is handed to all three animations as its resting state.
void GameChapterView::InitTabs() {
    for (EChapterInfoSubType tab = 0; tab < std::ssize(kLists); ++tab) {
        Node* icon = GetMenuIcon(tab);
        const Vec2 rest{1, 1};
        const Callback release = [=, this] {
            Boosters().KeepForLevel();  // while the player looks at upgrades
            // The chapter is read when the finger lifts, not when the listener is made, so the
            // same listeners still work after RefreshChapterInfo has switched chapters.
            SelectChapterSubInfo(Runtime().select_chapter_id_, tab);
            Animations().NodeTouchEnd2(icon, {}, rest);
        };
        AddTouchListener(
            GetMenuBtn(tab), [=] { Animations().NodeTouchBegin2(icon, {}, rest); }, release, {},
            [=] { Animations().NodeTouchCancel2(icon, {}, rest); }, true, kTabSound, false);
    }
}

void GameChapterView::RefreshChapterInfo(int chapter, EChapterInfoSubType tab, int focus) {
    ActivityManager::ClearCurPlayParty();
    // Refreshing the chapter that is already selected keeps its entry state. Only a change of
    // chapter clears it, before the new id is stored.
    if (chapter != Runtime().select_chapter_id_) {
        Runtime().ClearEnterChapterInfo();
        Runtime().select_chapter_id_ = chapter;
    }
    FindWidget(kLists[tab])->Hide();  // so that the tab is filled anew
    SelectChapterSubInfo(chapter, tab, {}, focus);
}

void GameChapterView::SelectChapterSubInfo(int chapter, EChapterInfoSubType tab, const Callback& done,
                                           int focus) {
    ChapterInfo* info = PlayerLists::GetChapterList()->chapter(chapter);
    // A tab whose list is already visible is left as it is, and `done` is not called then. The
    // range test has to stand before kLists[tab] is read.
    if (!info || tab < 0 || tab >= std::ssize(kLists) || FindWidget(kLists[tab])->Visible()) return;
    // Runs while tab_ still names the tab being left.
    Leave();
    tab_ = tab;
    const std::string name = info->GetChapterName();
    // Developers see the id behind the name: chapter 12 named "Bakery" reads "Bakery(12)".
    SetText(Find<Text>(panel(kStore), "Image_title/Text_words"),
            User().is_dev_ ? name + "(" + std::to_string(chapter) + ")" : name);
    for (EChapterInfoSubType each = 0; each < std::ssize(kLists); ++each) {
        // Exactly one list ends up visible, and the early return above relies on that to tell
        // which tab is open.
        SetShown(GetMenuBtnFrame(each), {"Image_select"}, each == tab);
        FindWidget(kLists[each])->SetVisible(each == tab);
    }
    RefreshImageRes(Find<ImageView>(FindWidget(kLists[tab]), "Image_bg2/Image_element2"),
                    info->GetChapterElementRes() ? info->GetChapterElementRes() : info->GetChapterIcon());
    HideAll(panel(kStore), {"Node_detail/Node_level", "Node_detail/Image_kitchen"});
    SetShown(panel(kStore), {"Node_currency"}, tab != EChapterInfoSubType_Level);
    Platform().SetCrashlyStringValue(
        "InitScrollItemsForSubstep",
        std::string("GameChapterView::SelectChapterSubInfo ") + kReportedTabs[tab]);

    // Which upgrades are needed depends on the level that the player looked at last.
    LevelList& levels = *PlayerLists::GetLevelList();
    // A level chosen earlier is kept; the last level only fills a gap, and it does so before the
    // tab is filled.
    if (!levels.GetCurSelectLevelInfo()) levels.SetCurSelectLevelInfo(levels.GetLastLevel());
    if (tab == EChapterInfoSubType_Level) {
        parts_->levels.Fill(*info, focus, done);
    } else {
        RefreshCurrency();
        parts_->upgrades(tab).Fill(*info, focus, done);
    }
    parts_->marks.Refresh();
}

// The tutorial holds the guard under its own key, apart from kStart, which LevelDetail uses while
// a level starts.
void GameChapterView::LockMenuBtns() { parts_->guard.Hold(ChapterGuard::kTutor); }
void GameChapterView::UnlockMenuBtns() { parts_->guard.Release(ChapterGuard::kTutor); }

// Swaps the remembered amount for the current one and takes the difference: with 500 shown and 380
// in the wallet, spent is 120 and shown_coins_ becomes 380. A gain or no change gives 0 or less
// and is written at once, without a flight.
void GameChapterView::RefreshCurrency() {
    const int coins = Wallet().coin(), spent = std::exchange(shown_coins_, coins) - coins;
    // The text is held weakly because the flight calls this later, when the screen may be gone.
    const auto write = [text = Weak<Text>(Find<Text>(panel(kStore), "Node_currency/Text_currency"))](
                           int count) { SetText(text.get(), Utils::toStringFromIntForDigits(count, 3)); };
    if (spent <= 0) return write(coins);
    // The closing callback asks the wallet again, so coins that changed during the flight still
    // end in the right number.
    RewardFlights::RefreshItemLoseAni(spent, coins, FindWidget("Node_currency/Image_currency_icon"), {},
                                      write, [write] { write(Wallet().coin()); });
}
