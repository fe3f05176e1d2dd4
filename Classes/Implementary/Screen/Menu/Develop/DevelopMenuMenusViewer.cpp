/*
 * Fills a scroll list from a static table, in which each row has a title and up to three buttons.
 * A button calls its function from the table, and a result of true closes the viewer. Closing
 * locks the buttons, waits a tick, runs the caller's callback and then lets the view check whether
 * its layout can be released. The callback given to EnterMenusViewer runs only when the close
 * button is used, not when a menu opens from the list.
 */
#include "Implementary/Screen/Menu/Develop/DevelopMenuMenusViewer.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Screen/Menu/Home/MenuPrivacyPolicyForAndroidOverseas.h"
#include "Implementary/Screen/Menu/Home/MenuPrivacyPolicyForIOS.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(DevelopMenuMenusViewer)

namespace {

// These functions return whether a menu has opened: the viewer then closes.

bool AskIosConsent() {
    // The view may be null. The pointer then turns into false on return, and the viewer stays
    // open.
    MenuPrivacyPolicyForIOS* menu = Views().GetMenuPrivacyPolicyForIOS();
    if (menu) menu->EnterMenu();
    return menu;
}

bool AskAndroidConsent() {
    MenuPrivacyPolicyForAndroidOverseas* menu = Views().GetMenuPrivacyPolicyForAndroidOverseas();
    if (menu) menu->EnterMenu();
    return menu;
}

bool ShareStreak() {
    GameShareView* view = Views().GetGameShareView();
    // Tested before the streak is written, so the player's streak stays as it was when there is no
    // view to share it with.
    if (!view) return false;
    constexpr int kWins = 100;  // on purpose: the player keeps this streak
    PlayerLists::GetLevelList()->win_streak = kWins;
    view->EnterShareMenu({kShareStreak, kWins, ShareScene::Streak});
    return true;
}

bool SharePhoto() {
    GameShareView* view = Views().GetGameShareView();
    const ChapterList& chapters = *PlayerLists::GetChapterList();
    const ChapterInfo* chapter = chapters.GetCurProgressChapter();
    // The chapter in progress comes first; the current objective's chapter stands in when there is
    // none.
    if (!chapter) chapter = chapters.GetCurObjectiveChapter();
    if (view && chapter)
        view->EnterPhotoShareMenu(chapter->GetChapterPhotoRes(), chapter->GetChapterName(),
                                  {.value = chapter->id(), .scene = ShareScene::Picture, .by_player = true});
    return view;
}

bool ShareCard() {
    constexpr int kPicture = 133008;
    GameShareView* view = Views().GetGameShareView();
    if (view) view->EnterCNShareMenu(kPicture, {.kind = kShareWonLevel, .scene = ShareScene::WonLevel});
    return view;
}

bool ShareScreenshot() {
    GameShareView* view = Views().GetGameShareView();
    if (view)
        view->EnterScreenshotShareMenu(PlayerInfo::GetScreenshotSharePhotoPath(),
                                       {.value = 1, .scene = ShareScene::Picture, .by_player = true});
    return view;
}

// An entry left out of a row keeps its null `open`, which hides the button at that place.
struct MenuButton {
    const char* caption = nullptr;
    bool (*open)() = nullptr;
};
const struct {
    const char* title;
    // The size matches the loop in EnterMenusViewer and the widgets Image_menu_1 to Image_menu_3.
    // A fourth button in a row needs a change in all three places.
    MenuButton menus[3];
} kCells[] = {{"Policy", {{"iOS", AskIosConsent}, {"Android", AskAndroidConsent}}},
              {"GameShare", {{"Share", ShareStreak}, {"PhotoShare", SharePhoto}, {"CNShare", ShareCard}}},
              {"GameShare", {{"ShotShare", ShareScreenshot}}}};

}  // namespace

void DevelopMenuMenusViewer::InitView(Node* root) {
    Bind(root, {{"Panel", panel_},
                {"Panel/ScrollView_content", cells_},
                {"Panel/Panel_cell_template", cell_},
                {"Panel/Image_close", close_}});
    // The cell is just the pattern for the list's rows, so it stays hidden; EnterMenusViewer shows
    // the panel.
    SetShown({panel_, cell_}, false);
}

void DevelopMenuMenusViewer::EnterMenusViewer(Callback on_close) {
    // Without the list or its template nothing opens, and `on_close` isn't called.
    if (!cells_ || !cell_) return;
    panel_->Show();
    AddTouchListener(close_, [this, on_close] { ExitMenusViewer(on_close); });
    // Captures nothing but `this`, as the table it reads is static and the list can call it at any
    // later time.
    const auto fill = [this](int index, Widget* cell) {
        SetText(Find<Text>(cell, "Text_title"), kCells[index].title);
        for (int i = 0; i < 3; ++i) {
            const MenuButton& entry = kCells[index].menus[i];
            auto* button = Find<Widget>(cell, "Image_menu_" + std::to_string(i + 1));
            // Set both ways, so that a cell filled again for another row gets back a button that
            // an earlier row had hidden.
            SetShown(button, entry.open != nullptr);
            if (!entry.open) continue;
            SetText(Find<Text>(button, "Text_content"), entry.caption);
            // The function pointer is copied into the listener. ExitMenusViewer gets no callback
            // here, because another menu has just taken over.
            AddTouchListener(button, [this, open = entry.open] {
                if (open()) ExitMenusViewer();
            });
        }
    };
    // The indent centres the cells: in a list 600 wide, a cell of 500 leaves (600 - 500) / 2 = 50
    // on its left.
    InitScrollDynamicItemsList(cells_, cell_,
                               {.count = static_cast<int>(std::size(kCells)),
                                .fill = fill,
                                .gap = 10,
                                .indent = (cells_->Size().x - cell_->Size().x) / 2});
}

void DevelopMenuMenusViewer::ExitMenusViewer(Callback gone) {
    // A second tap during the wait for the next tick would start a second exit.
    LockBtnsUI();
    // The wait lets the touch handler that called this return first. Otherwise the layout could be
    // released while a listener of one of its own widgets is still running.
    DelayNextTickFunc(
        [this, gone = std::move(gone)] {
            // Comes before the release check, after which this view may be gone.
            Run(gone);
            CheckSelfLayoutRelease();
        },
        panel_);
}

void DevelopMenuMenusViewer::EnableBtns(bool enabled) {
    // The cast gives both entries of the list one type, which the loop needs.
    for (Widget* widget : {close_, static_cast<Widget*>(cells_)}) widget->SetEnabled(enabled);
}
