/*
 * Fills the widgets of a chapter work's card and handles the collecting of a step's reward.
 * FillWorkCard writes the work's id into the card's tag, and Collect compares that tag later to
 * learn whether the card still shows the same work. Once the reward has landed, Collect fills the
 * card again through FillWorkCard, which also renews the listeners, so one path serves both the
 * first showing and the next step.
 */
#include "Implementary/Screen/Menu/Player/Shared/WorkCard.h"

#include "Core/GameAudioManager.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Player/StaticChapterWorkTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/Menu/Player/Shared/WorkPlace.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Implementary/Screen/ViewLogic.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

constexpr int kSteps = 3;

CheckBox* StepMark(Node* card, int step) {
    return Find<CheckBox>(card, "CheckBox_level" + std::to_string(step));
}

// The caller's `paid` runs as soon as the economy accepts the request, and `collected` at the end
// of the effects. If the request is refused, neither runs and the button stays as it is.
void Collect(Node* card, ChapterWorkInfo& work, const WorkCardCalls& calls) {
    constexpr int kMarkBursts = 16, kSparks = 319001;
    constexpr EAudioId kStepDone = 12;
    const Weak<Node> shown(card);
    const Ref<ChapterWorkInfo> kept(&work);
    const int id = work.static_chapter_work()->id();
    // The weak pointer covers a card that is gone, the tag a card that has since been filled with
    // another work.
    const auto shows_it = [shown, id] { return shown && shown->Tag() == id; };
    // Only the refill depends on the card. `collected` and the event go out in either case, so
    // whoever waits for them isn't left hanging when the list has moved on.
    const Callback finish = [=] {
        if (shows_it()) FillWorkCard(shown.get(), *kept, calls);
        Run(calls.collected);
        ZREventDispatcher::DispatchEvent("ACHIEVEMENT_REWARD");
    };
    const Callback landed = [=] {
        Sounds().PlayEffect(kStepDone);
        if (!shows_it()) return finish();
        ViewImages::AddPartical(Find(shown.get(), "Image_icon"), kSparks);
        // The card doesn't run this delay: a list that reuses the card ends its actions.
        constexpr float kBurstSecs = 0.6f;
        // There are only three marks, so a higher step uses the last one: step 2 takes mark 2,
        // step 4 takes mark 3.
        CheckBox* mark = StepMark(shown.get(), std::min(kept->step(), kSteps));
        if (mark && mark->Visible()) PlayOnce(shown.get(), kMarkBursts, mark, {});
        ViewDelays::DelayTimeFunc(kBurstSecs, finish);
    };
    Button* button = Find<Button>(card, "Button_reward");
    if (!Economy().GetChapterWorkReward(id, landed, button)) return;
    // Blocks another tap while the reward is on its way. FillWorkCard enables the button again.
    if (button) button->SetEnabled(false);
    MapGuides::ShowClick(button, {});
    Run(calls.paid);
}

}  // namespace

// A card may come with the leftovers of another work, so each mark, button and picture is set for
// both outcomes, shown and hidden alike.
void FillWorkCard(Node* card, ChapterWorkInfo& work, const WorkCardCalls& calls) {
    constexpr int kCardPicture = 20242;
    if (!card) return;
    const bool is_done = work.IsCurIndexMax(), is_due = work.CanGetCurReward();
    card->SetTag(work.static_chapter_work()->id());
    ViewImages::RefreshImageResId(dynamic_cast<ImageView*>(card), kCardPicture);
    ViewImages::RefreshImageRes(Find<ImageView>(card, "Image_icon"), work.GetChapterWorkIconRes());
    ViewTexts::SetText(Find<Text>(card, "Image_name/Text_name"), work.GetName());
    ViewTexts::SetText(Find<Text>(card, "Text_decribe"), work.GetDescribe(), {.line_feeds = true});
    ViewTexts::SetText(Find<Text>(card, "Image_bar/Text_progress"), work.GetProgressStr());
    ViewTexts::SetText(Find<Text>(card, "Image_reward/Text_gem"), work.GetGemRewardStr());
    if (LoadingBar* bar = Find<LoadingBar>(card, "Image_bar/LoadingBar_progress"))
        bar->SetPercent(work.GetProgressPercent());
    for (int step = 1; step <= kSteps; ++step)
        if (CheckBox* mark = StepMark(card, step)) {
            // A work with two steps hides the third mark. With step() at 1, only the first of the
            // other two is ticked.
            mark->SetVisible(step <= work.GetIndexMax());
            mark->SetSelected(step <= work.step());
        }
    SetShown(Find(card, "Image_done"), is_done);
    SetShown(Find(card, "Image_reward"), !is_done && (is_due || work.IsGemReward()));

    if (Button* collect = Find<Button>(card, "Button_reward")) {
        collect->SetVisible(is_due);
        collect->SetEnabled(true);
        collect->SetScale(1);
        // The Ref keeps the work alive for as long as the button holds this listener, even if its
        // list drops it.
        ClickListeners::AddClickListener(
            collect, [card, calls, kept = Ref<ChapterWorkInfo>(&work)] { Collect(card, *kept, calls); });
    }
    if (Button* go = Find<Button>(card, "Button_goto")) {
        // A due reward or a finished work hides this button, so it doesn't appear together with
        // the collect button. Without a place to go to it stays visible but disabled.
        go->SetVisible(calls.go && !is_done && !is_due);
        go->SetEnabled(CanGoToWork(*work.static_chapter_work()));
        ClickListeners::AddClickListener(go, calls.go);
    }
}
