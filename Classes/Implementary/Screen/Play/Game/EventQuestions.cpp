/*
 * Asks, for single events, whether the player really wants to leave, and books the loss if so.
 * Each view's Enter function first checks that it has something to ask about, then calls the
 * shared Ask, and fills the panel only once that has answered true. The views differ in what they
 * show and in what leaving gives up. The last one holds two panels, told apart by their Id, and
 * its second question is opened through the activity menu registered at the end.
 */
#include "Implementary/Screen/Play/Game/EventQuestions.h"

#include <algorithm>
#include <string>

#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/Menu/Activity/Progress/Stage.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/Play/Result/CollectingEvents.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

// Answers false, with nothing changed on the panel, while an earlier question is still open or
// when the popup doesn't open. Callers must then stop and pass the false on.
bool EventQuestionView::Ask(const char* operation, Continuations ways, Callback give_up, Id id) {
    if (question_.IsAsked() || !ShowPopup(operation, {}, id)) return false;
    question_.Ask(
        panel(id), [this, id](Callback then) { HidePopup(std::move(then), id); }, std::move(ways),
        [this, give_up = std::move(give_up)] {
            // The loss is booked before the question is told to leave, so whatever follows from
            // leaving already finds it booked.
            Run(give_up);
            question_.Leave();
        });
    PopIn({Find<Widget>(panel(id), "Button_keep"), Find<Widget>(panel(id), "Button_quit")});
    return true;
}

// --- The goods that this play has collected

class GoodsActivityGameView : public EventQuestionView {
public:
    using EventQuestionView::EventQuestionView;

    // The goods are reset only in the give-up callback, which waits for the player's choice, so
    // GoodsAtStake can still be read here after Ask.
    bool EnterQuit(Continuations ways) override {
        if (!Ask("EnterQuit", std::move(ways), [] { Level().ResetActivityGoodsNum(); })) return false;
        RewardIcons goods;
        for (const auto& [icon, count] : GoodsAtStake())
            goods.push_back({FindRes(icon), std::to_string(count)});
        ShowRewardCells(Find(panel(), "Panel_goods"), goods);
        return true;
    }
};
// Asks the same question with the same loss; it is a class of its own so that it can be registered
// as a separate view.
class RankActivityGameView final : public GoodsActivityGameView {
    using GoodsActivityGameView::GoodsActivityGameView;
};

// --- The prizes of the levels event

class LevelsActivityGameView final : public EventQuestionView {
public:
    using EventQuestionView::EventQuestionView;

    void InitView(Node* root) override {
        EventQuestionView::InitView(root);
        // Has to follow the base's InitView, which binds the popup that panel() refers to.
        track_.Bind(Find(panel(), "Image_reward"));
    }
    bool EnterQuit(Continuations ways) override {
        ActivityInfo* levels = Events().GetProgressActivity(ActivityType::kLevels);
        // The callback holds a Ref because the answer comes long after this function has returned,
        // and the event must still exist then.
        if (!levels ||
            !Ask("EnterQuit", std::move(ways), [levels = Ref(levels)] { levels->GiveUpProgress(); }))
            return false;
        track_.Show(*levels);
        for (int reward = 0; reward < levels->GetObjectiveSize(); ++reward) {
            // Just the boxes before the last reward index have their visibility set here; the
            // others stay as track_.Show left them. Every box gets a press handler, with its own
            // copy of `reward`.
            if (reward < levels->GetLastRewardIndex())
                SetShown(track_.box(reward), levels->CanRewardShow(reward));
            OnPress(dynamic_cast<Widget*>(track_.box(reward)),
                    [=, this, levels = Ref(levels)] { track_.ToggleTip(*levels, reward); });
        }
        return true;
    }

private:
    RewardTrack track_;
};

// --- The winning streak, and the cooking contest

class ResultActivityGameView final : public EventQuestionView {
public:
    using EventQuestionView::EventQuestionView;

    void InitView(Node* root) override {
        EventQuestionView::InitView(root);
        // No id is passed, so the order of binding counts: the base binds Panel_quit first, as
        // kStreak, and this panel comes second, as kCookingSkill.
        BindPopup(root, {.mask = "Panel_cooking_skill", .gives_up = false});
    }

    bool EnterQuit(Continuations ways) override {
        ActivityInfo* streak = Events().GetProgressActivity(ActivityType::kWinningStreak);
        if (!streak || !Ask("EnterQuit", std::move(ways), LevelFlow::GiveUpStreaks)) return false;
        ShowStreak(*streak);
        return true;
    }

    // Tells that the first loss of a grade halves what a win brings.
    bool EnterCookingSkillFailed(const ActivityCall& call) {
        constexpr EStringId kFewerPoints = 80080;
        // Nothing is given up by leaving here, hence the empty callback. The continuations are
        // copied, since `call` is const.
        if (!Ask("EnterCookingSkillFailed", call.then, {}, kCookingSkill)) return false;
        Node* board = panel(kCookingSkill);
        const std::string retry = std::to_string(ConstantValue(ConstantId::kCookingSkillRetry));
        SetText(Find<Text>(board, "Node_process/Text_first"),
                std::to_string(ConstantValue(ConstantId::kCookingSkillFirstTry)));
        SetText(Find<Text>(board, "Node_process/Text_retry"), retry);
        SetText(Find<Text>(board, "Text_tip_1"), Texts().sign_str(kFewerPoints, retry));
        return true;
    }

private:
    // kStreak must stay 0: EnterQuit and ShowStreak name no id and rely on the default.
    enum : Id { kStreak, kCookingSkill };
    static constexpr int kBoxes = 4;

    // Shows the half of the track on which the streak stands.
    void ShowStreak(const ActivityInfo& streak) {
        const StaticActivity& row = *streak.static_activity();
        // With objectives 2, 4, 6, 8, 10, 12, 14, 16, `steps` is 4. A streak of 7 shows the first
        // half, from 0 to 8. A streak of 8 already counts as the second half, from 8 to 16, and
        // stands at its left end.
        const int progress = streak.progress(), steps = row.objectives_size() / 2;
        const bool is_second = progress >= row.objective(steps - 1);
        const int first = is_second ? steps : 0, from = is_second ? row.objective(steps - 1) : 0,
                  to = is_second ? row.objective_final() : row.objective(steps - 1);
        Node* track = Find(panel(), "Image_progress");
        Node* tip = Find(panel(), "Node_info");
        // Maps wins to an x on the track: `from` lies at 0 and `to` at the full width. On a track
        // 400 wide that runs from 8 to 16, 10 wins lie at 100. The max avoids a division by zero
        // if both ends are equal.
        const auto place = [&](int wins) {
            return track->Size().x * static_cast<float>(wins - from) /
                   static_cast<float>(std::max(to - from, 1));
        };
        // The gifts share one tip, which may still be open from an earlier showing.
        tip->Hide();
        for (int box = 0; box < kBoxes; ++box) {
            auto* gift = Find<Widget>(track, Numbered("Image_reward", box));
            const int step = first + box, objective = row.objective(step);
            // A gift shows while it is ahead of the streak, belongs to this half and hasn't been
            // taken. With six objectives a half has three steps, so in the first half the fourth
            // box would get an objective beyond `to` and is hidden.
            gift->SetVisible(objective > progress && objective <= to && !streak.IsRewardGot(step));
            gift->SetX(place(objective));
            SetText(Find<Text>(gift, "Image_num/Text_num"), std::to_string(objective));
            OnPress(gift, [=, prize = streak.GetRewardInfo(step)] { TogglePrizeTip(tip, gift, prize); });
        }
        // Uses the same mapping as the marker below, so the bar ends where the marker stands: 100
        // of 400 gives 25 percent.
        Find<LoadingBar>(track, "LoadingBar_progress")->SetPercent(place(progress) / track->Size().x * 100);
        Find(track, "Image_cur")->SetX(place(progress));
        SetText(Find<Text>(track, "Image_cur/Text_num"), std::to_string(progress));
    }
};

REGISTER_VIEW(GoodsActivityGameView)
REGISTER_VIEW(RankActivityGameView)
REGISTER_VIEW(LevelsActivityGameView)
REGISTER_VIEW(ResultActivityGameView)
REGISTER_ACTIVITY_MENU(ResultActivityGameView, ActivityMenu::kResultInLevel, [](const ActivityCall& call) {
    // Answers false if there is no view or if its question can't open.
    ResultActivityGameView* view = Views().GetResultActivityGameView();
    return view && view->EnterCookingSkillFailed(call);
})
