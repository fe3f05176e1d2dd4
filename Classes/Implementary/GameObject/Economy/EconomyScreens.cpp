#include "Implementary/GameObject/Economy/EconomyScreens.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Player/Wardrobe/DressUpMenuView.h"
#include "Implementary/Screen/Menu/Shop/Counter/RecommendShopView.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/ViewLogic.h"
#include "engine/scene/Node.h"

namespace EconomyScreens {

namespace {

constexpr EViewId kShopView = 7, kRecommendedShopView = 17;

bool IsShown(EViewId id) {
    ViewLogic* view = Views().GetViewNow(id);
    return view && view->IsCurUIShow();
}

}  // namespace

void After(float secs, Callback run) {
    if (secs > 0 && CurrentScreen())
        ViewDelays::DelayTimeFunc(secs, std::move(run));
    else
        Run(run);
}

void Say(const std::string& words, Callback closed) {
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithOk(words, {.ok = closed, .close = closed});
    else
        Run(closed);
}

void Say(EStringId text, Callback closed) { Say(Texts().str(text), std::move(closed)); }

void Tip(EStringId text) {
    if (TutorView* overlay = Views().GetTutorView()) overlay->RefreshFunctionTips(text);
}

void HideWaiting() {
    if (GameScreen* screen = CurrentScreen()) screen->HideWaiting();
}

// --- Shops

bool OpenGemShop(GemPage page) {
    ShopView* shop = Views().GetShopView();
    return shop &&
           shop->EnterShop({.by_player = false,
                            .group = page == GemPage::Coupons ? ShopGroup::Coupons : ShopGroup::None});
}

bool OpenRecommendedShop(int, Callback closed) {
    RecommendShopView* shop = Views().GetRecommendShopView();
    return shop && shop->EnterGameShop(std::move(closed));
}

bool IsShopShown() { return IsShown(kShopView); }
bool IsRecommendedShopShown() { return IsShown(kRecommendedShopView); }

void RefreshShop() {
    if (ShopView* shop = Views().GetExistShopView()) shop->RefreshWallet();
}

void BurstUnlock(Node* place, Callback done) {
    if (RecommendShopView* shop = place ? Views().GetRecommendShopView() : nullptr)
        shop->EnterUnlockComplete(place->AnchorToWorld());
    Run(done);
}

void ShowInWardrobe(int role, int cloth_index, const Callback& done) {
    DressUpMenuView::ShowWon(role, cloth_index, done);
}

// --- The chapter screen

bool IsChapterScreenWaiting() {
    const GameChapterView* chapter = Views().GetExistGameChapterView();
    return chapter && chapter->chapter_shown();
}

void NoteChapterScreenShown() {
    if (GameChapterView* chapter = Views().GetExistGameChapterView()) chapter->CheckChapterUIShow();
}

bool OfferGemsForCoins(ShopItemInfo* item, int cost, Callback accepted, Callback refused, Callback closed) {
    GameChapterView* chapter = Views().GetExistGameChapterView();
    if (chapter)
        chapter->EnterCoinLess(item, cost, std::move(accepted), std::move(refused), std::move(closed));
    return chapter != nullptr;
}

void CloseGemsForCoins() {
    if (GameChapterView* chapter = Views().GetExistGameChapterView()) chapter->ExitCoinLess();
}

void CountHopelessUpgrade() {
    if (GameChapterView* chapter = Views().GetExistGameChapterView()) chapter->CloseCoinLessMenu();
}

}  // namespace EconomyScreens
