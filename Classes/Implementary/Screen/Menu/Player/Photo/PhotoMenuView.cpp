// The view as a whole, the album, and the finished picture.
#include "Implementary/Screen/Menu/Player/Photo/PhotoMenuView.h"

#include <algorithm>

#include "Core/GameAudioManager.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Player/Diary/ObjectiveMenuView.h"
#include "Implementary/Screen/Menu/Player/Shared/PhotoCell.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Files.h"
#include "engine/render/Particles.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

// With no chapter in the call, the view isn't even asked for and the menu reports false. Otherwise
// the activity's next step becomes the jigsaw's close callback.
REGISTER_VIEW(PhotoMenuView)
REGISTER_ACTIVITY_MENU(PhotoMenuView, ActivityMenu::kPhotoAlbum, [](const ActivityCall& call) {
    PhotoMenuView* view = call.chapter ? Views().GetPhotoMenuView() : nullptr;
    return view && view->EnterPhotoInfoWithJudge(*call.chapter, call.then.next);
})

void PhotoMenuView::InitView(Node* root) {
    // The BindPopup calls pass no id, so they follow the order of the enum in the header: kList,
    // kInfo, kComplete. Keep the two in step when adding a panel. The jigsaw and the finished
    // picture share one Popup value: the second binding inherits the panel name, the sounds and
    // the button settings, and changes just the three fields set in between.
    constexpr EAudioId kQuiet = 3;
    BindPopup(root, {.mask = "Panel_photo_list"});
    Popup picture{.mask = "Panel_photo_info",
                  .panel = "Panel_bg",
                  .gives_up = false,
                  .shows_buttons = false,
                  .sound_in = kQuiet,
                  .sound_out = kQuiet};
    BindPopup(root, picture);
    picture.mask = "Panel_photo_complete";
    picture.closable = false;
    picture.replaces = true;  // so that ShowPopup accepts a mask that shows already, without an entrance
    BindPopup(root, picture);
    Bind(panel(kInfo), {{"Panel_rect", canvas_}, {"Text_name", hint_}, {"Button_go", go_}});
    jigsaw_ = PhotoJigsaw(canvas_);
    Bind(panel(kComplete), {{"Image_take_photo", camera_}});
}

// The finished picture can lie over the jigsaw or the album, so it is asked first. The jigsaw runs
// a copy of dismiss_info_, because closing may lead to code that opens a jigsaw again, and
// ShowInfo would then reset the member in the middle of its own call. While the effects play the
// member is empty: the key is used up and nothing closes.
bool PhotoMenuView::OnBackKeyPressed() {
    if (IsPopupShown(kComplete))
        ExitPhotoComplete();
    else if (IsPopupShown(kInfo))
        Run(Callback(dismiss_info_));
    else
        return PopupView::OnBackKeyPressed();
    return true;
}

void PhotoMenuView::HandleUIPhotoJigsawShow() {
    // The exchange clears the flag before the diary opens, so one press of the go button brings
    // the diary back once at most, even if this is called again.
    if (!std::exchange(returns_to_diary_, false)) return;
    if (ObjectiveMenuView* diary = Views().GetObjectiveMenuView()) diary->EnterObjective(kDiaryPhotos);
}

// --- The album

bool PhotoMenuView::EnterPhotoListMenu(Callback close, bool by_player) {
    // The callback is copied here and moved into close_list_ just after success, so a refused call
    // leaves the state of an album that already shows as it was. CollectFromCell needs that second
    // copy to open the album again. page_ isn't reset: the album comes back at the page last seen,
    // as far as the list still reaches.
    if (!ShowPopup("EnterPhotoListMenu", close, kList)) return false;
    close_list_ = std::move(close);
    list_by_player_ = by_player;
    returns_to_diary_ = false;
    chapter_id_ = 0;
    const auto on = [this](const char* name, Callback run) {
        OnPress(Find<Widget>(panel(kList), name), std::move(run));
    };
    // The report must come before the exit, whose callback sets chapter_id_ back to 0. The chapter
    // sent is that of the last photo opened since the album came up, or 0 if none was; the opener
    // is 0 for the player and 1 otherwise.
    on("Image_close", [this] {
        Growth().Report(FeatureId::kJigsawChosen,
                        {{ParamId::kOpenedBy, list_by_player_ ? 0 : 1}, {ParamId::kChapter, chapter_id_}});
        ExitPhotoListMenu();
    });
    on("Image_arrow_left", [this] { --page_, RefreshPhotoListMenu(); });
    on("Image_arrow_right", [this] { ++page_, RefreshPhotoListMenu(); });
    on("Image_main", [this] { SelectMainPhotoMenu(); });
    on("Image_activity", [this] { SelectActivityPhotoMenu(); });
    SelectActivityPhotoMenu();
    PopIn({}, Find<Widget>(panel(kList), "Image_close"));
    return true;
}

// The jigsaw's pieces and the chapter are let go in the callback given to HidePopup, and `gone`
// runs after both, so it may open another photo without having it dropped again.
void PhotoMenuView::ExitPhotoListMenu(Callback gone) {
    HidePopup(
        [this, gone] {
            jigsaw_.Drop();
            chapter_id_ = 0;
            Run(gone);
        },
        kList);
}

// On purpose, the parties' tab hides the buttons of both tabs: it opens first, and no other chapters have
// photos.
void PhotoMenuView::SelectTab(bool main) {
    lists_main_ = main;
    SetShown(panel(kList), {"Image_main", "Image_activity", "Image_main/Image_select", "Image_tips"}, main);
    SetShown(panel(kList), {"Image_activity/Image_select"}, !main);
    RefreshPhotoListMenu();
}

Widget* PhotoMenuView::Cell(int index) const {
    return Find<Widget>(panel(kList), "Panel_page/Panel_photo" + std::to_string(index + 1));
}

// Looks at the four cells of the current page only. RefreshPhotoListMenu doesn't refill a cell
// that has no photo, so a hidden cell can keep the tag of an earlier page; the test for being
// shown keeps such a cell from matching.
Widget* PhotoMenuView::GetChapterPhotoItem(int chapter) const {
    for (int index = 0; index < kCellsOnPage; ++index)
        if (Widget* cell = Cell(index); IsShown(cell) && cell->Tag() == chapter) return cell;
    return nullptr;
}

void PhotoMenuView::RefreshPhotoListMenu() {
    std::vector<ChapterInfo*> photos;
    PlayerLists::GetChapterList()->GetPhotoChapter(photos, lists_main_, true);
    const int count = static_cast<int>(photos.size());
    // The arrows change page_ without a check, and the list may have shrunk, so the range is
    // enforced here. With 9 photos the last page is 8 / 4 = 2, and with 8 it is 7 / 4 = 1. An
    // empty list gives 0, because max stops count - 1 from being negative. On page 2 of 9 photos,
    // first is 8: one cell shows, and the right arrow hides because 8 + 4 isn't below 9.
    page_ = std::clamp(page_, 0, std::max(count - 1, 0) / kCellsOnPage);
    const int first = page_ * kCellsOnPage;
    SetShown(panel(kList), {"Image_arrow_left"}, page_ > 0);
    SetShown(panel(kList), {"Image_arrow_right"}, first + kCellsOnPage < count);
    for (int index = 0; index < kCellsOnPage; ++index) {
        SetShown(Cell(index), first + index < count);
        if (first + index >= count) continue;
        // The vector ends with this function, but the cell's two callbacks run later, so each
        // holds its own Ref to the chapter.
        const Ref<ChapterInfo> chapter(photos[first + index]);
        FillPhotoCell(
            Cell(index), *chapter, [=, this] { EnterPhotoComplete(*chapter); },
            [=, this] { CollectFromCell(*chapter); });
    }
    // The city is that of the page's first photo. With no photos, or no map for that chapter, the
    // label keeps its former text; SelectTab shows it on the main tab only.
    if (const MapInfo* city = first < count ? photos[first]->GetMapInfo() : nullptr)
        SetText(Find<Text>(panel(kList), "Image_tips/Text_words"), city->GetMapName());
}

// The album closes for the reward, and opens again after it. Its close callback runs when it closes for good.
void PhotoMenuView::CollectFromCell(ChapterInfo& chapter) {
    // A failed EnterPhotoListMenu runs no callback, so `close` is run here if the album can't open
    // again or the view is gone. LeadTo has to come before the exit, since it replaces the
    // callback that the exit will run. The album opens again on the parties' tab.
    const auto reopen = [view = Weak<PhotoMenuView>(this), close = close_list_] {
        if (!view || !view->EnterPhotoListMenu(close, view->list_by_player_)) Run(close);
    };
    LeadTo([reopen, photo = Ref<ChapterInfo>(&chapter)] { CollectPhotoReward(*photo, reopen); }, kList);
    ExitPhotoListMenu();
}

// --- The finished picture

bool PhotoMenuView::EnterPhotoComplete(ChapterInfo& chapter, Callback close, bool at_once) {
    // A second call while the picture shows is refused before anything is touched. With `at_once`,
    // mask and panel are put at full size and opacity first, which ShowPopup accepts because
    // InitView set `replaces`.
    if (!panel(kComplete) || IsPopupShown(kComplete)) return false;
    if (at_once)
        for (Node* node : {mask(kComplete), panel(kComplete)}) node->Show({1, 1}, 255);
    if (!ShowPopup("EnterPhotoComplete", std::move(close), kComplete)) return false;
    chapter_id_ = chapter.id();
    RefreshImageRes(Find<ImageView>(panel(kComplete), "Image_photo"), chapter.GetChapterPhotoRes());
    OnMaskTap([this] { ExitPhotoComplete(); }, kComplete);
    OnPress(camera_, [this, photo = Ref<ChapterInfo>(&chapter)] { TakePhoto(*photo); });
    Animations().FadeInNode(Find(panel(kComplete), "Text_tips"), true, at_once ? 0.5f : 1);
    PopIn({camera_});
    return true;
}

void PhotoMenuView::TakePhoto(ChapterInfo& chapter) {
    constexpr float kStep = 0.1f;  // seconds
    constexpr EAudioId kShutter = 16;
    if (Node* flash = Find(mask(kComplete), "Panel_fade")) {
        flash->Show();
        Animations().FadeInNode(flash, true, kStep, [=] {
            Sounds().PlayEffect(kShutter);
            Animations().FadeOutNode(flash, kStep, {}, true, 0, true);
        });
    }
    const StaticRes* photo = chapter.GetChapterPhotoRes();
    if (!photo) return;
    // Id, name and file path are read now, so neither delayed step needs the chapter when its time
    // comes.
    const auto share = [photo, id = chapter.id(), name = chapter.GetChapterName()] {
        if (Channel().IsGooglePCChannel() || Channel().IsWin32GooglePlayChannel()) return;
        if (GameShareView* view = Views().GetGameShareView())
            view->EnterPhotoShareMenu(photo, name,
                                      {.value = id, .scene = ShareScene::Picture, .by_player = true});
    };
    const auto keep = [file = Files::Get().FullPath(photo->file())] {
        Platform().SaveImageToGallery(file, [](bool saved) {
            if (TutorView* overlay = Views().GetTutorView())
                overlay->RefreshFunctionTips(saved ? TextId::kPictureSaved : TextId::kPictureNotSaved, true);
        });
    };
    DelayTimeFunc(3 * kStep, share, editor_root());
    DelayTimeFunc(4 * kStep, keep, editor_root());
}

// --- Doors

bool OpenPhoto(ChapterInfo& chapter) {
    PhotoMenuView* view = Views().GetPhotoMenuView();
    return view && view->EnterPhotoComplete(chapter);
}

// Asks for an existing view, unlike OpenPhoto: the flag lives in the view, so without one no
// jigsaw can be waiting.
void ShowWaitingJigsaw() {
    if (PhotoMenuView* view = Views().GetExistPhotoMenuView()) view->HandleUIPhotoJigsawShow();
}
