// Three chests on a bar that keys fill. Opening the menu pays the next chest that is due.
#include <array>

#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/Progress/Stage.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

// Shows the chests of an event, lets the player look into those not yet taken, and pays one that
// is due. EnterInfo sets up the chests, then Show describes one of them and FillBar animates the
// bar from the progress last shown to the current one. If a chest is due, the end of that
// animation leads to PayPrize. Taps go through Choose, which calls Show again for another chest.
class TreasureChestActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override {
        BindPanel(root, {.mask = "Panel_info"});
        Bind(panel(), {{"Image_progress/LoadingBar_progress", bar_},
                       {"Node_info", info_},
                       {"Node_info/Image_info/Panel_gifts", gifts_}});
        for (int chest = 0; chest < kChests; ++chest)
            chests_[chest] = Find<Widget>(bar_->Parent(), "Image_gift_" + std::to_string(chest + 1));
    }

    bool EnterInfo(const ActivityCall& call) {
        if (!OpenPanel("EnterInfo", call)) return false;
        ShineLamps(panel());
        for (int chest = 0; chest < kChests; ++chest) {
            const bool is_taken = event()->IsRewardGot(chest);
            SetShown(chests_[chest], chest < event()->GetObjectiveSize());
            SetShown(Find(chests_[chest], "Image_gift_get"), is_taken);
            // A taken chest gets an empty callback, so tapping it doesn't select it.
            OnPress(
                chests_[chest], is_taken ? Callback() : [=, this] { Choose(chest); });
        }
        // Starts with the first chest not yet taken. When all three are taken, the count 3 is
        // limited to the last index, 2.
        Show(std::min(event()->reward_got_count(), event()->GetLastRewardIndex()));
        FillBar();
        return true;
    }

private:
    static constexpr int kChests = 3;

    // A chest that is due is still paid after the event's end.
    bool IsTimeOver(Id id) const override { return EventView::IsTimeOver(id) && !event()->CanGetReward(); }

    // Each chest takes a third of the bar, also if there are fewer than three.
    float Percent(int less) const {
        // `less` is progress to leave out. With two chests, a full 100 percent becomes 100 * 2 /
        // 3, about 66.7, which is where the second chest's third ends.
        return event()->GetProgressPercent(less) * static_cast<float>(event()->GetObjectiveSize()) / kChests;
    }

    void FillBar() {
        constexpr float kBeforeIt = 0.4f, kSecs = 0.5f;
        const bool is_due = event()->CanGetReward();
        // The start must be read before the event is synchronised below. With progress 7 and 4
        // shown, `less` is 3, so the bar starts at 4.
        bar_->SetPercent(Percent(event()->progress() - event()->progress_shown()));
        event()->TreasureChestSynData();
        // Neither button reacts while a chest is due, so the menu can't be left through them
        // before the prize is paid. They are switched on again when nothing is due.
        for (const char* name : {"Button_start", "Image_close"})
            if (auto* button = Find<Widget>(panel(), name)) button->SetTouchOn(!is_due);
        const auto pay = [this] {
            TurnTo([this] { PayPrize(event()->GetCurRewardInfoExt(), RewardSource::kTreasureChest, {}); });
        };
        // With a chest due, the bar waits 0.4 s before it fills and `pay` follows; otherwise it
        // starts at once and nothing follows.
        RunLoadingBarTimer(bar_, Percent(0), kSecs, is_due ? WhileOpen(pay) : Callback(), {},
                           is_due ? kBeforeIt : 0);
    }

    void Show(int chest) {
        constexpr EStringId kMoreKeys = 100036;
        chosen_ = chest;
        // Negative when the progress has passed the objective: 20 - 23 = -3, shown as 0 below.
        const int missing = event()->static_activity()->objective(chest) - event()->progress();
        SetText(Find<Text>(info_, "Image_info/Text_tips"),
                Texts().sign_str(kMoreKeys, std::to_string(std::max(missing, 0))));
        ShowRewardCells(gifts_, Goods(event()->GetRewardInfo(chest), Goods::OfLastCity));
        Node* arrow = Find(info_, "Image_arrow");
        // The chest and the arrow have different parents, so the chest's centre is converted
        // through world coordinates into those of `info_`.
        if (arrow && chests_[chest])
            arrow->SetX(info_->FromWorld(chests_[chest]->ToWorld(chests_[chest]->Size() / 2)).x);
    }

    void Choose(int chest) {
        // Show sets `chosen_`, so tapping the chest already described does nothing.
        if (chest == chosen_ || !event()) return;
        const auto appear = [=, this] {
            Show(chest);
            Animations().EaseBackOutScaleTo(gifts_, 0.7f, 1, 0, 0.15f);
        };
        // The contents are exchanged between the two scalings, so the cells aren't replaced while
        // they stand at full size.
        Animations().ScaleTo(gifts_, 0.8f, 0, 0.05f, WhileOpen(appear));
    }

    int chosen_ = 0;
    // Owned by the layout.
    LoadingBar* bar_ = nullptr;
    Node *info_ = nullptr, *gifts_ = nullptr;
    std::array<Widget*, kChests> chests_{};
};

REGISTER_EVENT_MENU(TreasureChestActivityMenuView, 144, EnterInfo)
