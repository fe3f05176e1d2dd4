// A dial with eight prizes. Keys from levels earn turns, and each turn brings a richer dial.
#include <utility>

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Function/ProbabilityTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/Progress/Stage.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/Menu/Hud/HudActivities.h"
#include "Implementary/Screen/View/ForWidth.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

class OvercomeDialActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override {
        BindPanel(root, {.mask = "Panel_info", .gives_up = false},
                  {.title = "", .play = "Node_info/Button_start"});
        BindPopup(
            root,
            {.mask = "Panel_get_prop", .on_back = Popup::Swallow, .closable = false, .gives_up = false});
        Bind(panel(), {{"Panel_dial/Image_dial_di", dial_}, {"Panel_dial/Button_stop", stop_}});
    }

    // In a narrow window the dial and the board beside it are smaller.
    void AdjustUI() override {
        Find(panel(), "Panel_dial")->SetScale(ForWidth(0.72f, 1));
        Find(panel(), "Node_info")->SetScale(ForWidth(0.8f, 1));
    }

    bool EnterInfo(const ActivityCall& call) {
        const bool is_over_result = call.reason == ActivityReason::Won;
        if (IsPopupShown() || (!is_over_result && CurrentScreen()->IsCurUIShow())) return false;
        pays_ = false;
        is_announced_ = !call.activity->IsRunning() || call.activity->CheckProgressLevelLimit();
        if (!OpenPanel("EnterInfo", call)) return false;
        ShineLamps(Find(panel(), "Panel_dial"));
        ShowAll(panel(), {"Image_title"});
        ShowState();
        return true;
    }

private:
    enum : Id { kInfo, kPrize };
    static constexpr int kSlots = 8;

    const StaticActivity& Row() const { return *event()->static_activity(); }
    int Level() const { return std::min(event()->dial_turns() + 1, event()->GetObjectiveSize()); }
    static int PlaceOf(int level, int slot) { return (level - 1) * kSlots + slot; }
    Goods Prize(int level, int slot) const {
        return Goods(PlayerLists::GetRewardList()->reward(Row().reward_id(PlaceOf(level, slot))),
                     Goods::OfLastCity);
    }
    Goods Prize(int slot) const { return Prize(Level(), slot); }
    bool HasTurn() const { return !is_announced_ && event()->HasDialTurn(); }
    // An announced event has no clock yet. An earned turn and its prize keep the menu open.
    bool IsTimeOver(Id id) const override {
        return !pays_ && !is_announced_ && !HasTurn() && EventView::IsTimeOver(id);
    }

    // After a won level the player goes straight on to the result: the map offers other events' rewards.
    void OnTimeOver(Id id) override {
        call().reason == ActivityReason::Won ? Leave(Way::Next) : EventView::OnTimeOver(id);
    }

    // --- What shows

    void ShowState() {
        constexpr float kStopAfter = 2.8f;
        const bool has_turn = HasTurn();
        SetShown(Find(panel(), "Node_info"), !has_turn);
        SetShown(Find(panel(), "Node_cook"), has_turn);
        SetShown(Find(panel(), "Image_close"), !has_turn);
        SetShown(Find(panel(), "Image_time"), !is_announced_);
        SetShown(stop_, has_turn);
        SetShown(Find(panel(), "Panel_dial/Image_midpoint"), !has_turn);
        Node* info = Find(panel(), "Node_info");
        SetShown(info, {"Text_tips_1", "Text_tips_3"}, !is_announced_);
        // Text_tips_2 tells of the main prize, until that is on the dial.
        SetShown(info, {"Text_tips_2"}, !is_announced_ && Level() < event()->GetObjectiveSize());
        SetShown(Find(info, "Text_info"), is_announced_);
        constexpr EStringId kMissing = 310617;
        SetText(Find<Text>(info, "Text_info"), HudActivities::HowToUnlock(*event()));
        SetText(Find<Text>(info, "Text_tips_1"),
                Texts().sign_str(kMissing, std::to_string(Row().objective_next_count(event()->progress()))));
        ShowDial();
        if (!has_turn) return;
        OnClick(stop_, [this] { Stop(); });
        stop_->SetEnabled(false);  // until the dial has turned for a while
        dial_->Run(RepeatForever(RotateBy(360, 1)));
        DelayTimeFunc(kStopAfter, WhileOpen([this] { stop_->SetEnabled(true); }), panel());
    }

    void ShowDial() {
        static constexpr const char* kDials[] = {"ui/prize-dial-1.png", "ui/prize-dial-2.png",
                                                 "ui/prize-dial-3.png", "ui/prize-dial-4.png"};
        dial_->StopAllActions();
        dial_->SetRotation(0);
        RefreshImageResFromFile(dynamic_cast<ImageView*>(dial_), kDials[std::clamp(Level(), 1, 4) - 1]);
        for (int slot = 0; slot < kSlots; ++slot)
            ShowReward(Find(dial_, Numbered("Node_award_", slot) + "/Image_award"), Prize(slot));
        ShowReward(Find(panel(), "Image_gift_temp"), Prize(0));
        ShowReward(Find(panel(), "Node_info/Image_main"), Prize(event()->GetObjectiveSize(), 0));
    }

    // --- A turn

    int DrawSlot() const {
        const IntList bounds = ProbabilityTbl::SharedProbabilityTbl()->GetProbabilityNumArea(Level());
        const int draw = bounds.empty() ? 0 : Random::Get().Int(0, bounds.back());
        for (int slot = 0; slot + 1 < static_cast<int>(bounds.size()); ++slot)
            if (bounds[slot] <= draw && draw < bounds[slot + 1]) return slot;
        return 0;
    }

    // The prize is drawn, paid and counted at once; everything after that is animation.
    void Stop() {
        constexpr float kSecs = 5, kPause = 0.25f;
        constexpr int kFullTurns = 3 * 360, kSlice = 360 / kSlots;
        constexpr EAudioId kPeg = 142, kStops = 143;
        const int slot = DrawSlot(), level = Level();
        const Goods prize = Prize(slot);
        pays_ = true;
        stop_->SetEnabled(false);
        Economy().ProductPropReward(*event(), PlaceOf(level, slot));
        event()->ReportProgress(slot == 0 ? level : level + event()->GetObjectiveSize());
        dial_->StopAllActions();
        const int now = static_cast<int>(dial_->Rotation()) % 360;
        const auto tick = [dial = dial_, last = now / kSlice](float) mutable {
            const int peg = static_cast<int>(dial->Rotation()) / kSlice;
            if (std::exchange(last, peg) != peg) Sounds().PlayEffect(kPeg);
        };
        const float turn = static_cast<float>(kFullTurns - kSlice * slot - now);
        dial_->Run(Sequence({Together({RotateBy(turn, kSecs, SineOut), Over(kSecs, tick)}),
                             Call([] { Sounds().PlayEffect(kStops); })}));
        DelayTimeFunc(kSecs + kPause, WhileOpen([=, this] { ShowPrize(prize); }), panel());
    }

    void ShowPrize(const Goods& prize) {
        if (prize.IsEmpty() || !ShowPopup(
                                   "EnterPrize", [this] { AfterTurn(); }, kPrize))
            return AfterTurn();
        ShowReward(Find(panel(kPrize), "Image_prize"), prize);
        Animations().NodeRotate(Find(panel(kPrize), "Image_light"), 5);
        const auto close = [this] { HidePopup({}, kPrize); };
        OnMaskTap(close, kPrize);
        OnTap(panel(kPrize), close);
        OnPress(Find<Widget>(panel(kPrize), "Text_notice"), close);
    }

    // The next dial grows in place of this one. If no turn is left after a won level, the menu closes
    // instead; the prize then flies on the map, with the level's income.
    void AfterTurn() {
        constexpr float kGoneSecs = 0.5f, kGrowSecs = 0.4f;
        pays_ = false;
        if (HomeHud()) {
            HideAll(panel(), {"Image_title"});  // the HUD's counters will cover the title
            Economy().GetGameRewardProgress({.from = dial_, .dial_prize = true},
                                            WhileOpen([this] { ShowAll(panel(), {"Image_title"}); }));
        }
        if (call().reason == ActivityReason::Won && !HasTurn()) return Leave(Way::Next);
        dial_->Run(Together({RotateBy(200, kGoneSecs), ScaleTo(0.1f, kGoneSecs)}));
        const auto grow = [this] {
            ShowState();
            dial_->SetScale(0.1f);
            dial_->Run(ScaleTo(1, kGrowSecs, BackOut));
        };
        DelayTimeFunc(kGoneSecs, WhileOpen(grow), panel());
    }

    // Owned by the layout.
    Node* dial_ = nullptr;
    Button* stop_ = nullptr;
    bool pays_ = false;          // a prize is won, and not shown yet
    bool is_announced_ = false;  // the event hadn't begun for the player when the menu opened
};

REGISTER_EVENT_MENU(OvercomeDialActivityMenuView, 150, EnterInfo)
