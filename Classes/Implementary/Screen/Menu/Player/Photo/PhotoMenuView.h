// The photos that parties are played for: the album of complete ones, a photo as a jigsaw in which newly won
// chips light up, and the finished picture to keep and share.
//
// Each panel runs its close callback once. If an Enter... function returns false, no callback runs.
#pragma once

#include "Implementary/Screen/Menu/Player/Shared/PhotoJigsaw.h"
#include "Implementary/Screen/PopupView.h"

class ActivityInfo;
class ChapterInfo;

class PhotoMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // --- The album
    bool EnterPhotoListMenu(Callback close, bool by_player);
    void ExitPhotoListMenu(Callback gone = {});
    void SelectMainPhotoMenu() { SelectTab(true); }
    void SelectActivityPhotoMenu() { SelectTab(false); }
    void RefreshPhotoListMenu();
    Widget* GetFirstChapterPhotoItem() const { return Cell(0); }
    Widget* GetChapterPhotoItem(int chapter) const;  // on the page shown

    // --- The jigsaw
    // `navigates`: closing the jigsaw also leads to where its chips are won.
    bool EnterPhotoInfoMenu(ChapterInfo& chapter, Callback close, bool navigates = false);
    bool EnterPhotoInfoForLastChip(ChapterInfo& chapter, Callback close);  // goes on to the finished picture
    // Calls EnterPhotoInfoForLastChip if the last chip is new, or else EnterPhotoInfoMenu.
    bool EnterPhotoInfoWithJudge(ChapterInfo& chapter, Callback close);
    float RefreshPhotoInfoMenu(ChapterInfo& chapter);  // returns the seconds until its new chips have lit up
    void ExitPhotoInfoMenu(Callback gone = {}) { HidePopup(std::move(gone), kInfo); }
    // After the go button, the diary's photos open again when the menu that the button led to has closed.
    void CheckUIPhotoJigsawShow() { returns_to_diary_ |= IsPopupShown(kInfo); }
    void HandleUIPhotoJigsawShow();

    // --- The finished picture. `at_once`: without an entrance.
    bool EnterPhotoComplete(ChapterInfo& chapter, Callback close = {}, bool at_once = false);
    void ExitPhotoComplete(Callback gone = {}) { HidePopup(std::move(gone), kComplete); }

    void InitView(Node* root) override;
    bool OnBackKeyPressed() override;

private:
    enum : Id { kList, kInfo, kComplete };
    static constexpr int kCellsOnPage = 4;

    void SelectTab(bool main);
    Widget* Cell(int index) const;
    void CollectFromCell(ChapterInfo& chapter);

    bool ShowInfo(const char* operation, ChapterInfo& chapter, Callback close);
    void Go(ChapterInfo& chapter, const Callback& close);
    void LeaveFor(const Callback& close, Callback destination);
    void PlayForChip(ChapterInfo& chapter, const ActivityInfo& party, const Callback& close);
    void FinishPhoto(ChapterInfo& chapter, const Callback& close);

    void TakePhoto(ChapterInfo& chapter);

    Callback close_list_;
    Callback dismiss_info_;  // empty while the jigsaw's effects play
    int chapter_id_ = 0;     // of the photo shown
    int page_ = 0;
    bool lists_main_ = false, list_by_player_ = false, returns_to_diary_ = false;

    PhotoJigsaw jigsaw_;

    // Owned by the layout.
    Node* canvas_ = nullptr;
    Text* hint_ = nullptr;
    Button* go_ = nullptr;
    Widget* camera_ = nullptr;
};
