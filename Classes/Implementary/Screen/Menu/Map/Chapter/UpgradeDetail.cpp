/*
 * Shows one food or machine with its values, price and buttons, and handles buying, borrowing and,
 * for developers, resetting it. Show stores the item and Refresh draws it, so Refresh does nothing
 * before the first Show. Buying goes from PressLevelUp through HandleLevelUp to Admire, which
 * celebrates and then lets the tab choose the next item. Loans and resets end in Changed, which
 * redraws without moving on. A press holds the guard under kUpgrade, and each way out has to
 * release it.
 */
#include "Implementary/Screen/Menu/Map/Chapter/UpgradeDetail.h"

#include "Core/GameAudioManager.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterGuard.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/Chapter/KitchenUpgrade.h"
#include "Implementary/Screen/Menu/Map/Chapter/UpgradeTab.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/scene/Node.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

namespace {

// Lets the upgrade button stay at the top level, where a press resets the item instead of buying.
bool MayReset() { return User().is_level_edit_ || User().IsAllMapsOpenTest(); }

std::string Seconds(float secs) { return Utils::ToText(secs) + Texts().str(TextId::kSecondsSign); }

}  // namespace

UpgradeDetail::UpgradeDetail(GameChapterView& view)
    : ChapterPart(view), node_(view.FindWidget("Node_detail/Image_kitchen")) {
    // Bind fills in the button pointers, so it has to come before the listeners are added.
    Bind(node_, {{"Button_levelup", level_up_}, {"Button_free", video_}});
    AddClickListener(level_up_, [this] { PressLevelUp(); });
    AddClickListener(video_, [this] { PressVideo(); });
}

UpgradeTab& UpgradeDetail::TabOf(KitchenUpgrade item) const {
    return item.food() ? parts().foods : parts().machines;
}

void UpgradeDetail::Show(KitchenUpgrade item, bool with_sound) {
    constexpr EAudioId kTurnSound = 3;
    Platform().SetCrashlyStringValue("GameChapterView",
                                     item.food() ? "EnterBaseFoodDetail" : "EnterMachineDetail");
    // Must be worked out before item_ changes and the card is shown, or the card would never fade
    // in. Showing the same item again just updates it.
    const bool is_another = !node_->Visible() || item.id() != shown_id();
    item_ = item;
    node_->Show();
    parts().level_detail.RefreshChapterUI(0);
    Refresh();
    if (is_another) Animations().FadeInNode(node_, true, 0.2f);
    if (with_sound) Sounds().PlayEffect(kTurnSound);
}

void UpgradeDetail::Refresh() const {
    constexpr EStringId kOpensAtLevel = 35;
    constexpr Color kTooDear{234, 68, 56, 255}, kAffordable{92, 46, 26, 255};
    if (!item_) return;
    // Gives three states: locked, open with a next level, and open at the top. Price, reward and
    // Text_max follow from these two flags.
    const bool is_open = item_.IsUnlocked(), can_grow = is_open && !item_.IsAtTop();
    SetText(Find<Text>(node_, "Text_title"), item_.name());
    SetShown(node_, {"Panel_show_icon"}, is_open);
    UpgradeTab::ShowIconAndDots(Find(node_, "Panel_show_icon/Panel_icon"), item_);
    SetShown(node_, {"Text_lock"}, !is_open);
    SetText(Find<Text>(node_, "Text_lock"), Texts().sign_str(kOpensAtLevel, item_.opening_level()));
    SetShown(node_, {"Text_max"}, is_open && !can_grow);
    ShowValues();

    // A lent item can't be bought for now, so its price is hidden, though its next level still
    // exists.
    SetShown(node_, {"Image_coin_bg"}, can_grow && !item_.IsLent());
    SetShown(node_, {"Node_reward"}, can_grow && User().is_enable_player_level_);
    if (can_grow) {
        Text* price = Find<Text>(node_, "Image_coin_bg/Image_coin/Text_coin");
        SetText(price, std::to_string(item_.next_cost()));
        // A true result means here that the coins don't suffice, and the price turns red.
        price->SetTextColor(Wallet().IsCoinCostLess(item_.next_cost()) ? kTooDear : kAffordable);
        SetText(Find<Text>(node_, "Node_reward/Image_exp/Text_value"), std::to_string(item_.next_exp()));
    }
    ShowButtons();
}

void UpgradeDetail::ShowValues() const {
    // The card is shared by foods and machines, so the rows of the item shown before have to go
    // first.
    HideAll(node_, {"Node_price", "Node_time", "Node_num"});
    if (!item_.IsUnlocked()) return;
    if (const BaseFoodInfo* food = item_.food())
        return ShowValue("Node_price", std::to_string(food->GetLvAttrubution(food->GetCurLv())),
                         food->GetNextAttributionStr());
    // An item that isn't a food must be a machine, since the pointer is used without a test.
    const MachineInfo& machine = *item_.machine();
    ShowValue("Node_num", machine.GetCurMakingMaxNumStr(), machine.GetNextMakingMaxNumStr());
    // Times show fractions, as a level often gains only half a second. A machine that only holds food has no
    // time.
    if (!machine.row().is_match_machine() && machine.GetCurMakingTime() > 0)
        ShowValue("Node_time", Seconds(machine.GetCurMakingTime()), Seconds(machine.GetNextMakingTime()));
}

void UpgradeDetail::ShowValue(std::string_view row, const std::string& now, const std::string& next) const {
    Node* node = Find(node_, row);
    // Compares the texts as shown. From "2" to "3" the arrow appears; if the next level leaves
    // this value alone, or there is none, the current value stands by itself.
    const bool grows = !item_.IsAtTop() && next != now;
    node->Show();
    SetShown(node, {"Image_arrow"}, grows);
    SetText(Find<Text>(node, "Text_cur"), now);
    SetText(Find<Text>(node, "Image_arrow/Text_next"), next);
    PlaceAt(Find(node, "Text_cur"), grows ? "Node_cur_with_next" : "Node_cur_alone");
}

void UpgradeDetail::ShowButtons() const {
    constexpr EStringId kUpgradeFood = 30042, kUpgradeMachine = 30043, kLent = 30471;
    const bool has_video = item_.IsUnlocked() && item_.CanLend();
    // An easing may have been cut short, and Admire hides both buttons, so scale, opacity and
    // visibility start afresh. The loop shows both buttons; the lines after it decide which ones
    // stay.
    for (Button* button : {level_up_, video_}) {
        button->StopAllActions();
        button->Show({1, 1}, 255);
        button->SetEnabled(true);
    }
    video_->SetVisible(has_video);
    Breathe(Find(video_, "Image_icon"), 0.7f);
    if (has_video) Animations().UIRewardBtnEaseIn(video_, 0.5f);

    // A locked item has no button. At the top level it shows only if MayReset allows it.
    level_up_->SetVisible(item_.IsUnlocked() && (!item_.IsAtTop() || MayReset()));
    // While the item is lent the button stays visible but can't be pressed, and its words tell
    // why.
    level_up_->SetEnabled(!item_.IsLent());
    PlaceAt(level_up_, has_video ? "Node_levelup_with_free" : "Node_levelup_alone");
    // The price follows the button, which stands elsewhere when the video button is beside it.
    Find(node_, "Image_coin_bg")->SetX(level_up_->Position().x);
    // The loan is asked first, because a lent item is also a food or a machine.
    SetText(Find<Text>(level_up_, "Text_words"), item_.IsLent() ? kLent
                                                 : item_.food() ? kUpgradeFood
                                                                : kUpgradeMachine);
    if (level_up_->Visible()) Animations().UICloseBtnEaseIn(level_up_, 0.2f, false);
}

// --- Buying and borrowing

void UpgradeDetail::PressLevelUp() const {
    constexpr EStringId kLentAlready = 810000;
    // A copy, because the callback runs later, when the card may show another item.
    const KitchenUpgrade item = item_;
    if (item.IsLent()) return MsgBoxView::ShowTextMsgBox(kLentAlready);
    if (video_->Visible()) ReportVideoPassedOver(KitchenUpgrade::kVideoPlace);
    // Blocks further input from the press on. Changed, the failed callback or the end of Admire
    // lets go.
    parts().guard.Hold(ChapterGuard::kUpgrade);
    MapGuides::ShowClick(level_up_, WhileOnTab([=, this] {
                             if (!item.IsAtTop()) return HandleLevelUp(item);
                             item.Reset();  // at the top level only developers see the button
                             Changed(item);
                         }));
}

void UpgradeDetail::HandleLevelUp(KitchenUpgrade item) const {
    // This method is public and may be called without a press, so it takes the hold itself.
    parts().guard.Hold(ChapterGuard::kUpgrade);
    const Callback failed = WhileOnTab([this] { parts().guard.Release(ChapterGuard::kUpgrade); });
    const Callback bought = WhileOnTab([=, this] { Admire(item); });
    // Lend stands outside WhileOnTab, so the loan counts even if the player has left the tab. Only
    // the redrawing depends on the tab.
    const Callback lent = [item, show = WhileOnTab([=, this] { Changed(item); })] {
        item.Lend();
        show();
    };
    Node* exp = Find(node_, "Node_reward/Image_exp");
    // On false the purchase didn't get under way, so failed runs below to release the guard.
    if (item.food() ? Economy().LevelUpBaseFood(item.id(), bought, failed, lent, exp)
                    : Economy().LevelUpMachine(item.id(), bought, failed, lent, exp))
        return;
    failed();
}

// The next item shows a while later: its button is in the same place, so a second tap would buy it too.
void UpgradeDetail::Admire(KitchenUpgrade item) const {
    constexpr float kSecs = 1, kGrowth = 1.5f, kGrowthSecs = 0.4f;
    parts().guard.Hold(ChapterGuard::kUpgrade);
    // The cells and marks change even if the card shows another item by now; the celebration needs
    // the card to show this one.
    TabOf(item).RefreshCells();
    parts().marks.Refresh();
    view_.RefreshCurrency();
    if (shown_id() == item.id()) {
        // Comes before the hiding, since Refresh makes the buttons and the price visible again.
        // They stay away until the card is next drawn.
        Refresh();
        SetShown({level_up_, video_}, false);
        HideAll(node_, {"Image_coin_bg"});
        // The new values start at one and a half times their size and shrink to normal in 0.4
        // seconds.
        for (const char* row : {"Node_price", "Node_time", "Node_num"})
            Animations().ScaleToNode(Find(node_, row)->Child("Text_cur"), kGrowth, 1, kGrowthSecs);
        ShowUnlockBurst(MiddleOf(Find(node_, "Panel_show_icon")), false);  // the purchase has its own sound
    }
    // The guard is released even if the card shows another item; only the move to the next one is
    // skipped then.
    After(kSecs, [=, this] {
        parts().guard.Release(ChapterGuard::kUpgrade);
        // A tutorial may have chosen another item meanwhile.
        if (shown_id() == item.id()) TabOf(item).MoveOnFrom(item);
    });
}

void UpgradeDetail::PressVideo() const {
    parts().guard.Hold(ChapterGuard::kUpgrade);
    // The item is fixed at the press. The same callback goes in twice, so either outcome releases
    // the guard and redraws the card; the loan itself doesn't depend on the tab.
    const Callback show = WhileOnTab([this, item = item_] { Changed(item); });
    Economy().ForVideo(
        KitchenUpgrade::kVideoPlace, [item = item_] { item.Lend(); }, show, show);
}

void UpgradeDetail::Changed(KitchenUpgrade item) const {
    parts().guard.Release(ChapterGuard::kUpgrade);
    // Uses the tab of the changed item, while Refresh below draws whatever item the card holds.
    TabOf(item).RefreshCells();
    parts().marks.Refresh();
    Refresh();
}
