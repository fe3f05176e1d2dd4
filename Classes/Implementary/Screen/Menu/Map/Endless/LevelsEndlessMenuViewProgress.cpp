// The progress in the endless levels: a bar with a fish, the cat that eats it, and a ring around the gift.
#include <algorithm>

#include "Core/Names/ConstantIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Menu/Map/Endless/LevelsEndlessMenuView.h"
#include "Implementary/Screen/Menu/Map/MapChoices.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/OpenTip.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Effects.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

// The ids run on from 70, so kEats is 71 and kSits 72. An entry put in between would shift those
// after it.
enum ECatAnimation { kPurrs = 70, kEats, kSits };

// Looked up anew on each call and may be null, which ShowGiftContents and PayGift test before they
// use it.
const RewardInfo* Gift() { return PlayerLists::GetRewardList()->reward(Endless().GetGiftRewardId()); }

}  // namespace

void LevelsEndlessMenuView::InitProgress() {
    constexpr int kRing = 20371;
    Node* back = Find(progress_, "Image_gift_progress");
    ring_ = AddProgressTimer(back, kRing, back->Size() / 2);
    cat_ = Figures().AddAnimationAndPlay(kSits, Find(progress_, "Node_ani"));
}

// Shows the state before the last step first, then lets FeedCat play the step. Without a new step
// it goes straight to PayGift, so a gift that is already due is paid on opening.
void LevelsEndlessMenuView::RefreshProgress() {
    constexpr float kUntilMeal = 0.5f;
    // At least 1, because the share of the bar is divided by it below.
    const int full = std::max(1, Constants().constant_value(ConstantId::kEndlessStepScore));
    HideAll(progress_, {"Node_reward"});
    SetText(Find<Text>(progress_, "Image_flag/Text_num"), std::to_string(full / 2));
    SetText(Find<Text>(progress_, "Image_flag2/Text_num"), std::to_string(full));
    SetText(Find<Text>(progress_, "Image_sign/Text_num"), std::to_string(Endless().score_progress_));
    ShowFish(std::min(1.f, static_cast<float>(Endless().GetProgress()) / static_cast<float>(full)));

    // Below 0: no step was added, and the ring shows the current steps.
    const int steps_before = Endless().pre_gift_progress();
    // With a step added, the ring starts at the old count, and FeedCat later fills it from there
    // to the current one.
    if (ring_) ring_->SetPercent(Endless().GetGiftProgress(steps_before));
    Endless().ResetPreData();
    if (steps_before < 0) {
        PayGift();
        return;
    }
    // Stays locked through the whole meal. Only next_fish in FeedCat unlocks it, so each way
    // through FeedCat has to end there.
    LockUI();
    DelayTimeFunc(
        kUntilMeal, [this] { FeedCat(); }, progress_);
}

void LevelsEndlessMenuView::ShowFish(float share) {
    constexpr float kRoomForGift = 25;
    LoadingBar* bar = Find<LoadingBar>(progress_, "LoadingBar_score");
    Node *fish = Find(progress_, "Image_fish"), *ceiling = Find(progress_, "Image_ceiling");
    const FishHeights heights = FishOnBar(share, bar->Size().x, fish->Size().y);
    bar->SetPercent(100 * share);
    // The fall that FeedCat starts may still be moving the fish and would override the height set
    // here. FeedCat also hides the fish and takes its opacity to 0, so both are restored.
    fish->StopAllActions();
    fish->Show({1, 1}, 255);
    fish->SetY(heights.fish - (Endless().gift_full() ? kRoomForGift : 0));
    ceiling->SetVisible(share > 0);
    ceiling->SetY(heights.ceiling);
}

// The steps are declared last to first: the cat eats, fill_ring runs when that animation's time is
// over, and next_fish follows the ring. The callbacks run after this method has returned, so
// fill_ring holds a copy of next_fish.
void LevelsEndlessMenuView::FeedCat() {
    constexpr float kRingSecs = 0.3f, kFall = 150, kUntilFall = 0.5f;
    const Callback next_fish = [this] {
        // Unlocks before the checks, so the UI is also free when the menu has closed meanwhile or
        // a gift takes over.
        UnLockUI();
        if (!IsPopupShown(kInfo) || PayGift()) return;
        // Puts the fish at its place for an empty bar, which is read as the end of the fall. Then
        // the fish is lifted by kFall and dropped back there.
        ShowFish(0);
        Node* fish = Find(progress_, "Image_fish");
        const Vec2 rest = fish->Position();
        fish->SetOpacity(0);
        fish->SetY(rest.y + kFall);
        Animations().FallJeteNode(fish, rest, kUntilFall);
    };
    const Callback fill_ring = [=, this] {
        if (!ring_) return next_fish();
        RunProgressTimer(ring_, ring_->Percent(), Endless().GetGiftProgress(-1), kRingSecs, next_fish);
    };
    HideAll(progress_, {"Image_fish"});
    Figures().PlayAnimation(cat_, kEats, kSits, -1);
    DelayTimeFunc(Figures().GetAnimationDuration(cat_, kEats), fill_ring, progress_);
}

void LevelsEndlessMenuView::PetCat() { Figures().PlayAnimation(cat_, kPurrs, kSits, -1); }

void LevelsEndlessMenuView::ShowGiftContents() {
    constexpr ERewardTipsPosType kCentred = 2;
    Node* tips = Find(progress_, "Node_reward");
    const Node* gift = Find(progress_, "Image_gift");
    if (!Gift() || !OpenTip::Toggle(tips, gift)) return;
    RefreshRewardTips(Goods(Gift()),
                      {tips, Find<ImageView>(tips, "Image_info"), Find<ImageView>(tips, "Image_template")},
                      gift->Position() + Vec2{0, gift->Size().y / 2}, kCentred);
}

// True means that the menu is closing for the gift, not that the gift is paid. CollectGift is
// handed on as a callback, and ComeBack() is called before ExitInfo starts to close.
bool LevelsEndlessMenuView::PayGift() {
    if (!Endless().gift_full() || !Gift()) return false;
    ExitInfo([back = ComeBack()] {
        Economy().GetRewardPop(Gift(), back, RewardSource::kEndless.prop, [] { Endless().CollectGift(); });
    });
    return true;
}
