/*
 * Shows one decoration on its panel and reports taps on it. InitDecoration binds the panel and the
 * info first, since the other steps work through Pictures(), which finds nothing without both. The
 * pictures are searched by name at each use, so a change of panel needs no further bookkeeping. A
 * tap on any picture acts on the whole decoration: it is noted in the shared collection, and then
 * the chapter's view is asked for.
 */
#include "Implementary/GameObject/Decoration/GameDecoration.h"

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/StaticDecorateTbl.h"
#include "Implementary/GameObject/Decoration/DecorationCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Log.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

void GameDecoration::InitDecoration(int id, Node* panel, bool record) {
    InitObj(panel, record);
    info_ = PlayerLists::GetDecorateList()->decorate_info(id);
    if (!info_) return LogFault("InitDecoration: there is no decoration %d", id);
    // While decorating, all decorations are visible and can be touched. On other screens, one
    // shows only if its condition holds for the entered level, and it takes no touches.
    const bool is_decorating = Screens().GetLoadingScreenId() == EGameScreenID_GameDecorate;
    RefreshDecorationRes();
    SetVisible(is_decorating || info_->CheckCondition(Runtime().enter_level_id_));
    // This follows RefreshDecorationRes because, with touch off, it hides the level marks and the
    // recommendation that the refresh may have shown.
    SetDecorationTouch(is_decorating);
    RefreshText();
}

void GameDecoration::Reset() {
    if (info_) SetVisible(true);
}

// The decoration's numbered pictures, up to the first missing number.
std::vector<ImageView*> GameDecoration::Pictures() const {
    std::vector<ImageView*> pictures;
    if (!info_ || !node()) return pictures;
    // The index counts from 0 and the names from 1: index 2 gives Image_3_1, Image_3_2 and so on.
    const std::string stem = "Image_" + std::to_string(info_->static_decorate()->index() + 1) + "_";
    while (auto* picture = node()->ChildAs<ImageView>(stem + std::to_string(pictures.size() + 1)))
        pictures.push_back(picture);
    return pictures;
}

void GameDecoration::RefreshDecorationRes() {
    // info_ needs no check in this loop: without it, Pictures() is empty.
    for (ImageView* picture : Pictures()) {
        ViewImages::RefreshImageRes(picture, info_->GetCurDecorateRes(), true);
        if (Node* marks = picture->Child("Image_level")) RefreshLevelMarks(marks);
    }
    const ChapterInfo* chapter = info_ ? info_->GetChapterInfo() : nullptr;
    SetRecommendVisible(chapter &&
                        chapter->GetNeedLevelUpDecorateIndex() == info_->static_decorate()->index());
}

void GameDecoration::RefreshLevelMarks(Node* marks) const {
    marks->SetVisible(info_->IsPassConditionLevel());
    if (!marks->Visible()) return;
    // At level 2 of 3, the first two boxes are ticked and the third is cleared. A box that the
    // panel lacks is skipped.
    for (int level = 1; level <= info_->level_max(); ++level)
        if (auto* tick = WidgetLookup::GetChild<CheckBox>(marks, "CheckBox_level" + std::to_string(level)))
            tick->SetSelected(level <= info_->level());
}

void GameDecoration::RefreshText() {
    for (ImageView* picture : Pictures())
        if (Node* mark = picture->Child("Image_recommend"))
            ViewTexts::SetText(mark, "Text_recommed", TextId::kRecommended);
}

void GameDecoration::SetRecommendVisible(bool shown) {
    for (ImageView* picture : Pictures()) {
        Node* mark = picture->Child("Image_recommend");
        SetShown(mark, shown);
        if (shown) Animations().UIBtnIdle(mark);
    }
}

// Turning touch on doesn't bring the level marks back; RefreshDecorationRes does that.
void GameDecoration::SetDecorationTouch(bool on) {
    for (ImageView* picture : Pictures()) {
        picture->SetEnabled(on);
        picture->SetTouchOn(on);
        if (!on) SetShown(picture->Child("Image_level"), false);
        // The picture may outlive the decoration, so the handler holds it weakly. A phase that is
        // neither Began, Moved nor Ended just restores the colour.
        picture->SetTouchHandler([self = Weak<GameDecoration>(this)](Widget*, TouchPhase phase) {
            if (self && phase != TouchPhase::Moved)
                self->OnPictureTouched(phase == TouchPhase::Began, phase == TouchPhase::Ended);
        });
    }
    if (!on) SetRecommendVisible(false);
}

void GameDecoration::OnPictureTouched(bool is_down, bool is_tap) {
    constexpr Color kPressed{190, 190, 190};
    for (ImageView* picture : Pictures()) picture->SetColor(is_down ? kPressed : kWhite);
    if (!is_tap) return;
    // Noted before the view is asked for, so that the choice is already in place when the view
    // appears.
    RuntimeManagers::SharedDecorationCollection()->touched_decoration = this;
    if (!Views().GetGameChapterView()) LogFault("a decoration can't open the chapter's view");
}

Widget* GameDecoration::GetOneDecorationWidget() const {
    // A fixed name: by the numbering in Pictures(), it is the first picture of the decoration with
    // index 0.
    return WidgetLookup::GetChild<Widget>(node(), "Image_1_1");
}

Widget* GameDecoration::GetRecommendDecorationWidget() const {
    for (ImageView* picture : Pictures())
        if (IsShown(picture->Child("Image_recommend"))) return picture;
    return nullptr;
}
