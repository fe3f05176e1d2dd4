/*
 * Fills and opens a tip that advertises either the mini-kitchen or the escape puzzle, with a host
 * who may speak first. OpenMinigameTip sets up the host through SetFeature and then opens the
 * pop-up through EnterInfo, which picks texts, picture and reward by type. The start button runs
 * the caller's callback.
 */
#include "Implementary/Screen/Menu/Player/Minigame/MinGameTipView.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/PictureIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/MiniEscape/MiniEscapeList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticMiniEscapeTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(MinGameTipView)

namespace {

// The kitchen's reward is a fixed id, while the puzzle's comes from the first entry of its table.
// The result is null if that entry is missing.
const RewardInfo* RewardOf(EMinGameTipType type) {
    if (type == kMiniCookingTip) return FindReward(kMiniCookingReward);
    const StaticMiniEscape* first = StaticMiniEscapeTbl::SharedStaticMiniEscapeTbl()->static_mini_escape(1);
    return first ? FindReward(first->reward_id()) : nullptr;
}

}  // namespace

void MinGameTipView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_info", .counts = false, .closable = false});
}

// Also sets the host's visibility, which otherwise would stay as the last opening left it.
void MinGameTipView::SetFeature(EMinGameTipType type, bool by_itself) {
    Growth().Report(FeatureId::kFeaturePop, {{ParamId::kFeatureKind, type}, {ParamId::kOpenedBy, by_itself}});
    ShowHost(by_itself);
}

void MinGameTipView::ShowHost(bool shown) { SetShown(mask(), {"Panel_tips_bg", "Panel_tips_info"}, shown); }

bool MinGameTipView::EnterInfo(EMinGameTipType type, Callback start, Callback on_close) {
    if (!ShowPopup("EnterInfo", std::move(on_close))) return false;
    constexpr int kWavingCookInChina = 20257;
    RefreshNpcImg(Find<ImageView>(mask(), "Panel_tips_info/Image_tips_bg/Image_role"), PictureId::kWavingCook,
                  kWavingCookInChina);
    // A tap on the backdrop dismisses only the host and uncovers the tip itself.
    OnTap(Find<Widget>(mask(), "Panel_tips_bg"), [this] { ShowHost(false); });
    OnPress(Find<Widget>(panel(), "Image_close"), [this] { ExitInfo(); });
    // The tip isn't hidden here, since `start` leaves the screen and takes the tip with it.
    OnClick(Find<Button>(panel(), "Button_start"), std::move(start));
    SetViewByType(type);
    return true;
}

void MinGameTipView::SetViewByType(EMinGameTipType type) {
    struct Look {
        EStringId title, line;
        int picture;
    };
    constexpr Look kKitchen{140000, 140001, 20238}, kPuzzle{140002, 140003, 20239};
    // Every type other than kMiniCookingTip gets the puzzle's look, in line with RewardOf.
    const Look& look = type == kMiniCookingTip ? kKitchen : kPuzzle;
    SetTexts(panel(), {{"Image_title/Text_title", look.title}, {"Text_info", look.line}});
    RefreshImageResId(Find<ImageView>(panel(), "Image_game_view"), look.picture);
    ShowMainReward(Find(panel(), "Node_info/Panel_rewards"), Goods(RewardOf(type)));
}

bool OpenMinigameTip(EMinGameTipType type, bool by_player, Callback play, Callback closed) {
    MinGameTipView* view = Views().GetMinGameTipView();
    if (!view) return false;
    // The flag is turned round: a tip the player asked for (`by_player` true) gives `by_itself`
    // false, so the host stays hidden.
    view->SetFeature(type, !by_player);
    return view->EnterInfo(type, std::move(play), std::move(closed));
}

bool OpenEscapePuzzleTip() {
    return OpenMinigameTip(kMiniEscapeTip, true, [] {
        // Stage 1 must be chosen before the screen loads. It is also the entry whose reward the
        // tip has shown.
        EscapeStages().SetCurEscapeId(1);
        Screens().LoadingAndGoToScreen(EGameScreenID_MinEscapeGame);
    });
}
