/*
 * Adds three panels to the ranking: an introduction with the ladder of levels, the level reached
 * at the end of a round, and a help with pages. Enter opens the introduction or the ranking,
 * depending on the call's reason, while the grade panel continues a visit that is already open.
 * Levels count downwards in worth: 0 is the best, so a smaller number after the round is a rise.
 * The two leagues at the end share all of this and differ in their reward source, crests and
 * names.
 */
#include "Implementary/Screen/Menu/Activity/LeagueView.h"

#include "Core/GameAudioManager.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/Menu/Activity/HelpPages.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr float kTurnSecs = 5, kAppearSecs = 0.2f, kLeaveSecs = 0.5f;

// How the end of a round is shown. `way`: how far the old crest moves while it fades out.
struct Outcome {
    EStringId tips;
    EAudioId sound;
    // Delays the text if the level stays the same; otherwise it's passed to the old crest's exit.
    float wait;
    Vec2 way;
    const char *cook, *guest;
};
constexpr Outcome kRise{100020, 144, 0.5f, {0, 100}, "cheer", "dish_received"};
constexpr Outcome kStay{100021, 145, 0.5f, {}, "wave", "order_received"};
constexpr Outcome kFall{100022, 146, 1, {0, -100}, "unhappy", "order_received"};

int LevelAfter(const ActivityInfo& event) { return ActivityInfo::GetCurRankLevel(event.NextRankData()); }
int LevelOf(const ActivityInfo& event) { return ActivityInfo::GetCurRankLevel(event.rank_promotions()); }

void PopUp(Node* node, Callback done = {}) {
    node->Show();
    Animations().FadeInScaleNode(node, 0, 1, kAppearSecs, std::move(done));
}

}  // namespace

void LeagueView::InitView(Node* root) {
    RankingView::InitView(root);
    // The ids returned here are dropped, so the order of binding must agree with kInfo, kGrade and
    // kDescribe.
    BindPanel(root, {.mask = "Panel_info"});
    BindPanel(root, {.mask = "Panel_rank_grade", .panel = "Node_bg"}, {.close = "Text_tips"});
    BindHelp(root);
    Bind(panel(kDescribe), {{"PageView_describe", pages_}});
}

bool LeagueView::Enter(const ActivityCall& call) {
    switch (call.reason) {
        case ActivityReason::New:
            return EnterInfo(call);
        case ActivityReason::Entry:
        case ActivityReason::Rank:
            return EnterInfoRank(call);
        default:
            // Other reasons are refused before any panel opens, so no visit begins and no
            // continuation runs.
            return false;
    }
}

void LeagueView::OnClose(Id id) {
    // Closing the grade doesn't end the visit: Settle takes over once the panel has gone.
    if (id == kGrade) return TurnTo([this] { Settle(); }, id);
    RankingView::OnClose(id);
}

// The best level has no mark for a rise, and the lowest none for a fall.
void LeagueView::Mark(Standings& standings) {
    const int level = LevelOf(*event());
    standings.crest = Crest(level);
    standings.on_crest = [this] { EnterDescribe(1); };
    standings.up_to = ConstantValue(ConstantId::kRankPromotionPlaces);
    standings.down_from = ConstantValue(ConstantId::kRankDemotionPlace);
    standings.can_rise = level > 0;
    standings.can_fall = level < ConstantValue(ConstantId::kRankLevels);
}

// --- The introduction

bool LeagueView::EnterInfo(const ActivityCall& call) {
    // Must come first: `event()` is null until the panel has opened.
    if (!OpenPanel("EnterInfo", call, kInfo)) return false;
    event()->TriggerDayPop();
    SetText(Find<Text>(panel(kInfo), "Image_tips_bg/Text_info"), event()->GetObjectiveTips());
    OnPress(Find<Widget>(panel(kInfo), "Image_describe"), [this] { EnterDescribe(0); });
    ShowLadder();
    return true;
}

// The ladder scrolls down from the best level to the player's.
void LeagueView::ShowLadder() {
    constexpr float kScrollSecs = 0.6f, kArrowSecs = 0.2f;
    auto* ladder = Find<ScrollView>(panel(kInfo), "Rank_bg/ScrollView_rank");
    // Runs from 0 to kRankLevels inclusive, one more than the constant. The layout counts from 1,
    // so level 0 is "Rank_level_1". A layout with fewer tiers ends the loop early.
    for (int level = 0; level <= ConstantValue(ConstantId::kRankLevels); ++level) {
        Node* tier = ladder->Child("Rank_level_" + std::to_string(level + 1));
        if (!tier) break;
        Node* flag = tier->Child("Level_flag");
        SetText(tier->ChildAs<Text>("Level_name"), NameOf(level));
        flag->SetVisible(level == LevelOf(*event()));
        // Only the player's own tier goes on from here, to turn its flag and start the scroll from
        // the top.
        if (!flag->Visible()) continue;
        Animations().NodeRotate(flag, kTurnSecs);
        ladder->JumpTo({0, 0});
        ScrollToItem(ladder, tier, true, kScrollSecs, kScrollSecs);
    }
    OnPress(Find<Widget>(panel(kInfo), "Rank_bg/Image_arrow_up"), [=] {
        ladder->ScrollTo({0, 0}, kArrowSecs);
    });
    OnPress(Find<Widget>(panel(kInfo), "Rank_bg/Image_arrow_down"), [=] {
        ladder->ScrollTo({0, 100}, kArrowSecs);
    });
}

// --- The help

void LeagueView::EnterDescribe(int page) {
    if (ShowHelp(kDescribe))
        HelpPages::Show(panel(kDescribe), pages_, page, [this] { HidePopup({}, kDescribe); });
}

// --- The level that the player comes to. It is stored with the prize.

void LeagueView::EnterRankGrade() {
    // On a refusal ShowNext has already ended the visit, so nothing is left to do.
    if (!ShowNext("EnterRankGrade", kGrade)) return;
    const int before = LevelOf(*event()), after = LevelAfter(*event());
    // From level 3 to 2 is kRise, from 3 to 4 is kFall, and 3 to 3 is kStay.
    const Outcome& outcome = after < before ? kRise : after > before ? kFall : kStay;
    auto *old_crest = Find<ImageView>(panel(kGrade), "Image_rank_icon"),
         *new_crest = Find<ImageView>(panel(kGrade), "Image_new_rank_icon");
    RefreshImageResId(old_crest, Crest(before));
    RefreshImageResId(new_crest, Crest(after));
    // The panel may still show these parts from an earlier round. They come back one by one: the
    // lights only on a rise, the gift only if ShowPrize finds a prize.
    HideAll(panel(kGrade),
            {"Image_rays", "Image_effect", "Text_rank_change_tips", "Text_tips", "Image_gift"});
    // After a change the old crest is seen first and the new one waits hidden for `arrive`.
    // Without a change only the new crest is used.
    SetShown(old_crest, after != before);
    SetShown(new_crest, after == before);
    Find<Skeleton>(panel(kGrade), "Panel_cook/Skeleton")->Play(outcome.cook, true);
    Find<Skeleton>(panel(kGrade), "Panel_guest/Skeleton")->Play(outcome.guest, true);
    // Last step of both branches. `outcome` may be captured by reference, because it refers to one
    // of the constants above, which outlive the animation.
    const auto tell = [this, &outcome, after] {
        SetText(Find<Text>(panel(kGrade), "Text_rank_change_tips"),
                Texts().sign_str(outcome.tips, Texts().str(NameOf(after)), "#1"));
        ShowPrize();
        PopUp(Find(panel(kGrade), "Text_rank_change_tips"));
        PopUp(Find(panel(kGrade), "Text_tips"));
        OnMaskTap([this] { OnClose(kGrade); }, kGrade);
    };
    if (after == before) {
        Sounds().PlayEffect(outcome.sound);
        return Animations().DelayTimeFunc(new_crest, outcome.wait, tell);
    }
    const auto arrive = [=, this, &outcome] {
        Sounds().PlayEffect(outcome.sound);
        // Comparing addresses is enough, as `outcome` is always one of the three constants itself,
        // not a copy. Each light starts turning when it has finished popping up.
        if (&outcome == &kRise)
            for (const char* name : {"Image_rays", "Image_effect"}) {
                Node* light = Find(panel(kGrade), name);
                PopUp(light, [light] { Animations().NodeRotate(light, kTurnSecs); });
            }
        PopUp(new_crest, tell);
    };
    // Starts the chain for a changed level: the old crest moves away, `arrive` plays the sound and
    // brings the new crest, and `tell` follows when that has appeared.
    Animations().FadeOutMoveNode(old_crest, outcome.way, kLeaveSecs, arrive, outcome.wait);
}

void LeagueView::ShowPrize() {
    const int place = event()->GetRanking()->user_cur_ranking(), box = RankingInfo::GiftIconOf(place);
    // Returning here leaves the gift hidden, as EnterRankGrade set it.
    if (!event()->CanGetRankReward() || box < 0) return;
    auto* gift = Find<ImageView>(panel(kGrade), "Image_gift");
    RefreshImageRes(gift, RankingInfo::GetRankingGiftIcon(box));
    const StaticRes* medal = event()->GetRanking()->GetRankingUserInfo()->GetRankingIcon();
    RefreshImageRes(Find<ImageView>(gift, "Image_top"), medal);
    SetText(Find<Text>(gift, "Text_rank"), std::to_string(place));
    // Without a medal the place number is hidden too, which leaves the gift alone.
    SetShown(gift, {"Image_top", "Text_rank"}, medal != nullptr);
    gift->Show();
    Animations().JeteNode(gift, true);
}

// --- The two leagues

class RankChefActivityMenuView final : public LeagueView {
public:
    explicit RankChefActivityMenuView(EViewId id)
        : LeagueView(id, RewardSource::kLeague, {.best_crest = 20191, .best_name = 100017}) {}
};

class DrinkMasterActivityMenuView final : public LeagueView {
public:
    explicit DrinkMasterActivityMenuView(EViewId id)
        : LeagueView(id, RewardSource::kChefLeague, {.best_crest = 20538, .best_name = 80025}) {}
};

REGISTER_VIEW(RankChefActivityMenuView)
REGISTER_VIEW(DrinkMasterActivityMenuView)

REGISTER_ACTIVITY_MENU(RankChefActivityMenuView, 132, [](const ActivityCall& call) {
    // Gives false if there is no view, if Enter refuses the reason, or if its panel doesn't open.
    RankChefActivityMenuView* view = Views().GetRankChefActivityMenuView();
    return view && view->Enter(call);
})
REGISTER_ACTIVITY_MENU(DrinkMasterActivityMenuView, 243, [](const ActivityCall& call) {
    DrinkMasterActivityMenuView* view = Views().GetDrinkMasterActivityMenuView();
    return view && view->Enter(call);
})
