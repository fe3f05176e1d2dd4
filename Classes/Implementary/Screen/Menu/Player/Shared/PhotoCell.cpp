/*
 * Fills a photo's list cell from its chapter and pays the photo's reward. A cell can be filled
 * again, so each fill replaces the picture, the gift's motion and the touch handler of the one
 * before.
 */
#include "Implementary/Screen/Menu/Player/Shared/PhotoCell.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

void FillPhotoCell(Widget* cell, ChapterInfo& chapter, Callback open, Callback collect) {
    if (!cell) return;
    // While the photo party is frozen, a reward is neither shown nor offered for collecting.
    const bool has_reward = !chapter.IsChapterPhotoPartyFrozen() && chapter.HasCurRewardForChapterPhoto();
    cell->SetTag(chapter.id());
    ViewImages::RefreshImageRes(Find<ImageView>(cell, "Image_content"), chapter.GetChapterPhotoIcon());
    ViewTexts::SetText(Find<Text>(cell, "Text_name"), chapter.GetChapterName());
    ViewTexts::SetText(Find<Text>(cell, "Text_cur"), chapter.GetChapterPhotoProgressStr());
    SetShown(Find(cell, "Text_cur"), !chapter.is_photo_complete());
    SetShown(Find(cell, "Image_reward"), has_reward);
    if (has_reward)
        ViewTexts::SetText(Find<Text>(cell, "Image_reward/Text_progress"),
                           chapter.GetChapterPhotoClipsNumStrForCurReward());

    Node* gift = Find(cell, "Image_reward/Image_gift");
    // The gift may have been stopped in mid-swing, so it is also turned upright.
    if (gift) gift->StopAllActions(), gift->SetRotation(0);
    // A reward can be shown before it can be taken. Only one that can be taken rocks and reacts to
    // a tap with `collect`.
    if (has_reward && chapter.CanGetChapterPhotoCurReward()) {
        Animations().RockNode(gift, 4, true, 0.1f);
        ClickListeners::AddTouchListener(cell, std::move(collect), false);
    } else if (chapter.is_photo_complete()) {
        ClickListeners::AddTouchListenerColor(cell, std::move(open));
    } else {
        // Clears the handler of an earlier fill, which could belong to another chapter.
        cell->SetTouchHandler({});
    }
}

void CollectPhotoReward(ChapterInfo& chapter, const Callback& done) {
    // The Ref keeps the chapter alive until the payment calls `mark`.
    const auto mark = [taken = Ref<ChapterInfo>(&chapter)] { taken->GetChapterPhotoCurReward(); };
    // If the payment doesn't start, `done` has to be run here, or the caller would wait for ever.
    if (!chapter.CanGetChapterPhotoCurReward() ||
        !Economy().GetSystemReward(chapter.GetChapterPhotoCurRewardInfo(), done, nullptr, true, mark))
        Run(done);
}
