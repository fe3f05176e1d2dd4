/*
 * Sets the look of one cell at a time, from the state that the caller passes or that is read from
 * the party. The same cell layout serves for a dish and for a gift, so each of the two fillers
 * also undoes what the other may have left. A gift's state is first gathered in a PartyBox, which
 * lets callers draw boxes that don't come from BoxOf. Nothing is remembered between calls except
 * in the nodes themselves.
 */
#include "Implementary/Screen/Menu/Activity/Party/PartyDishes.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr int kPale = 150, kFull = 255;

}  // namespace

void ShowPartyDish(Node* cell, const ActivityInfo& party, const LevelInfo& level, PartyDish dish,
                   bool is_selected) {
    constexpr EActivityResIndex kLocked = 3, kCurrent = 4, kPassed = 5, kCover = 6;
    const StaticActivity& row = *party.static_activity();
    const bool is_covered = dish == PartyDish::Covered, is_eaten = dish == PartyDish::Eaten;
    auto* plate = Find<ImageView>(cell, "Image_icon");
    auto* food = Find<ImageView>(plate, "Image_chapter");
    // The plate has a picture for each of the three states, while the cover below is the same for
    // all and is merely hidden when not needed.
    ViewImages::RefreshImageResId(plate, row.get_activity_ui_res(is_covered ? kLocked
                                                                 : is_eaten ? kPassed
                                                                            : kCurrent));
    ViewImages::RefreshImageResId(Find<ImageView>(plate, "Image_frame"), row.get_activity_ui_res(kCover));
    // A level without a chapter leaves the food's picture as it was.
    if (const ChapterInfo* chapter = level.GetChapterInfo())
        ViewImages::RefreshImageRes(food, chapter->GetChapterElementRes());
    food->SetOpacity(is_eaten ? kPale : kFull);
    // ClearPartyCell may have hidden the food when the cell last held a gift.
    food->Show();
    SetShown(plate, {"Image_frame"}, is_covered);
    SetShown(cell, {"Image_pass"}, is_eaten);
    SetShown(cell, {"Image_select"}, is_selected);
    ShowAll(cell, {"Image_name"});
    ViewTexts::SetText(Find<Text>(cell, "Image_name/Text_name"), level.GetLevelName());
}

void ClearPartyCell(Node* cell) {
    HideAll(cell, {"Image_icon/Image_chapter", "Image_icon/Image_frame", "Image_pass", "Image_select",
                   "Image_name"});
}

PartyBox BoxOf(const ActivityInfo& party, int gift) {
    // A gift is due between reaching its goal and taking it, so `is_taken` and `is_due` are never
    // both true.
    return {.closed = party.GetRewardBoxRes(gift),
            .open = party.GetRewardBoxOpenRes(gift),
            .is_taken = party.IsRewardGot(gift),
            .is_due = party.IsProgressFulfilIndex(gift) && !party.IsRewardGot(gift)};
}

void ShowPartyBox(Node* box, const PartyBox& gift) {
    auto* picture = dynamic_cast<ImageView*>(box);
    ViewImages::RefreshImageRes(picture, gift.is_taken ? gift.open : gift.closed);
    // The idle pulse may have stopped at any size, so the scale is reset after the actions end and
    // before a new pulse begins.
    picture->StopAllActions();
    picture->SetScale(1);
    picture->SetOpacity(gift.is_taken ? kPale : kFull);
    if (!gift.is_taken) Animations().UIBtnIdle(picture);
}

void ShowPartyBox(Node* box, const ActivityInfo& party, int gift) { ShowPartyBox(box, BoxOf(party, gift)); }

void ShowPartyGift(Node* cell, const PartyBox& gift) {
    constexpr float kAngle = 4, kSwing = 0.1f;
    ClearPartyCell(cell);
    Node* box = Find(cell, "Image_icon");
    ShowPartyBox(box, gift);
    if (!gift.is_due) return;
    // ShowPartyBox has just started the idle pulse on the box; a due gift drops it, and the whole
    // cell rocks instead.
    box->StopAllActions();
    box->SetScale(1);
    Animations().RockNode(cell, kAngle, true, kSwing);
}

void LiftPartyCover(Node* cell) {
    constexpr Vec2 kLift{0, 60};
    constexpr float kSecs = 0.4f;
    Node* cover = Find(cell, "Image_icon/Image_frame");
    // ShowPartyDish hides the cover of a served dish, so it has to be shown again to be seen
    // fading away.
    cover->Show();
    Animations().FadeOutMoveNode(cover, kLift, kSecs);
}
