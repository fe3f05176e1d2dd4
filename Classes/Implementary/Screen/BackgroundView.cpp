/*
 * Lays out one scrollable background for two screens and fills it with the selected chapter's
 * decorations. InitView binds the nodes, RefreshData rebuilds the decorations and then calls
 * RefreshBg, which arranges the view for the current screen and may start the music. As both
 * arrangements work on the same nodes, each sets scroll direction, scale and horizontal position
 * anew.
 */
#include "Implementary/Screen/BackgroundView.h"

#include "Core/Common.h"
#include "Core/GameAudioManager.h"
#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Decoration/DecorationCollection.h"
#include "Implementary/GameObject/Decoration/GameDecoration.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/ScreenManager.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"

void BackgroundView::InitView(Node* root) {
    Bind(root, {{"Node_bg", place_},
                {"Node_bg/ScrollView_bg", scroll_},
                {"Node_bg/ScrollView_bg/Image_bg", background_},
                {"Node_bg/ScrollView_bg/Image_bg/Panel_decorate", decorations_}});
    if (!scroll_) return;
    scroll_->SetBar(false);
    scroll_->SetSize(design_size());
}

void BackgroundView::RefreshData() {
    DecorationCollection* all = RuntimeInfo::SharedDecorationCollection();
    const int chapter = Runtime().select_chapter_id_;
    // Clearing and setting up the shared collection comes first, since the loop below takes its
    // decorations from there.
    all->ClearGameDecorations();
    all->InitGameDecorations();

    std::vector<DecorateInfo*> owned;
    PlayerLists::GetDecorateList()->GetChapterDecorations(chapter, owned);
    for (int i = 0; i < static_cast<int>(owned.size()); ++i) {
        // Panels are numbered from 1 and the list from 0, so owned[0] goes into "Panel_decorate1".
        Node* panel = GetChild<Node>(decorations_, "Panel_decorate" + std::to_string(i + 1));
        if (GameDecoration* decoration = all->game_decoration_for_index(i))
            decoration->InitDecoration(owned[i]->id(), panel, true);
    }
    RefreshBg(true);
}

// On any other screen the layout stays as it is, and only the music may change.
void BackgroundView::RefreshBg(bool with_music) {
    if (place_ && scroll_ && Screens().IsCurSceneGamePlay()) ShowBehindKitchen();
    if (place_ && scroll_ && Screens().IsCurSceneDecoration()) ShowForDecorating();
    if (with_music) PlayBgm();
}

void BackgroundView::ShowBehindKitchen() {
    scroll_->SetDirection(ScrollView::Direction::None);
    scroll_->JumpTo({0, 0});
    // Fits the background to the editor's width: 2000 wide with an editor width of 1000 gives a
    // scale of 0.5.
    if (background_) place_->SetScale(kEditorSize.x / background_->Size().x);
    // Centres that width on the screen: 1200 against 1000 gives an x of 100. The height set in the
    // layout is kept.
    place_->SetPosition({(design_size().x - kEditorSize.x) / 2, place_->Position().y});
    if (decorations_) decorations_->SetOpacity(255);
}

void BackgroundView::ShowForDecorating() {
    scroll_->SetDirection(ScrollView::Direction::Horizontal);
    scroll_->JumpTo({50, 0});
    scroll_->SetPosition({});
    place_->SetScale(1);
    place_->SetPosition({0, place_->Position().y});

    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    // A missing chapter is treated like one with no decoration to upgrade: the view doesn't
    // scroll.
    const int index = chapter ? chapter->GetNeedLevelUpDecorateIndex() : -1;
    if (index < 0) return;
    // Waits for the screen transition to pass before scrolling to the decoration.
    DelayTimeFunc(
        Screens().transition_secs(),
        [this, index] {
            // Looked up only now, because RefreshData may have rebuilt the collection during the
            // wait; a pointer taken earlier could be stale.
            GameDecoration* next =
                RuntimeInfo::SharedDecorationCollection()->game_decoration_for_index(index);
            if (next) ScrollToItem(scroll_, next->GetRecommendDecorationWidget(), true);
        },
        scroll_);
}

// Without a selected chapter no music is started, and what is playing isn't stopped here.
void BackgroundView::PlayBgm() {
    Logger::Dev("BackgroundView", "------cpp---audio BackgroundView::PlayBgm");
    if (const ChapterInfo* chapter = Runtime().GetSelectChapterInfo())
        Common::SharedAudio()->PlayMusic(chapter->static_chapter()->bgm_id());
}
