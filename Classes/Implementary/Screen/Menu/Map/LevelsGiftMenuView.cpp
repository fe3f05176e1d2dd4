/*
 * Opens a popup about the levels gift and, once it has closed, runs the one continuation that fits
 * how the player left. way_on_ holds that continuation: it starts as `on_close`, and the button
 * replaces it with Go. Go either starts a tutorial and opens the chapter for it, or looks for the
 * next key and carries on at once.
 */
#include "Implementary/Screen/Menu/Map/LevelsGiftMenuView.h"

#include <utility>

#include "Core/Names/TutorIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Node.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(LevelsGiftMenuView)

namespace {

constexpr int kHostCheers = 27;

}  // namespace

void LevelsGiftMenuView::InitView(Node* root) {
    // The back key does nothing here: the menu's close button never shows.
    BindPopup(root, {.mask = "Panel_levels_gift", .on_back = Popup::Swallow});
    host_ = RefreshNpcAni(Find(panel(), "Node_npc"), nullptr, kHostCheers);
}

bool LevelsGiftMenuView::EnterGiftMenu(Callback on_close, Callback on_go) {
    // Empties way_on_ before running it, so a continuation that opens this menu again can store a
    // new one without losing it.
    if (!ShowPopup("EnterGiftMenu", [this] { Run(std::exchange(way_on_, {})); })) return false;
    // Stored only after the popup has opened, so a refused call leaves an earlier continuation
    // untouched.
    way_on_ = std::move(on_close);
    RefreshGiftMenu();
    Button* go = Find<Button>(panel(), "Button_go");
    OnMaskTap([this] { HidePopup(); });
    OnClick(go, [=, this] {
        // Must be replaced before HidePopup, as closing runs whatever way_on_ holds. `on_close` is
        // dropped then.
        way_on_ = [on_go] { Go(on_go); };
        HidePopup();
    });
    SpineTools::SharedSpineTools()->PlayAnimation(host_, kHostCheers);
    PopIn({go});
    return true;
}

void LevelsGiftMenuView::RefreshGiftMenu() {
    constexpr ERewardTipsPosType kCentred = 2;
    const LevelsGiftInfo& gift = *PlayerLists::GetLevelsGiftInfo();
    RefreshImageRes(Find<ImageView>(panel(), "Image_icon"), gift.GetGiftIcon());
    Animations().NodeRotate(Find(panel(), "Image_light"), 5);
    SetText(Find<Text>(panel(), "Image_title/Text_title"), gift.GetLevelsGiftName());
    SetText(Find<Text>(panel(), "Text_tips"), gift.GetLevelsGiftProgressTips());
    Node* tips = Find(panel(), "Node_info");
    tips->SetVisible(gift.GetRewardInfo() != nullptr);
    RefreshRewardTips2(Goods(gift.GetRewardInfo()),
                       {tips, Find<ImageView>(tips, "Image_info"), Find<ImageView>(tips, "Image_template")},
                       tips->Position(), kCentred);
}

// If the tutorial starts, it takes over `on_go`, wrapped in Once so that it can't run twice, and
// this method returns without running it. Otherwise `on_go` runs right after the search for a key.
// The delay adds the screen change to the wait: 0.5 s of transition would make 2 s.
void LevelsGiftMenuView::Go(const Callback& on_go) {
    constexpr float kUntilChapterStands = 1.5f;
    if (MapGuides::StartTutor(TutorId::kGradeUp, Screens().transition_secs() + kUntilChapterStands,
                              Once(on_go), true)) {
        if (GameChapterView* chapter = Views().GetGameChapterView())
            chapter->EnterChapterInfo(Runtime().select_chapter_id_);
        return;
    }
    Runtime().FindChapterLevelKey(false, true);
    Run(on_go);
}

// False if there is no view or its popup refuses to open. `next` follows a tap beside the menu,
// `finish` the button.
bool OpenLevelsGift(const Continuations& ways) {
    LevelsGiftMenuView* view = Views().GetLevelsGiftMenuView();
    return view && view->EnterGiftMenu(ways.next, ways.finish);
}
