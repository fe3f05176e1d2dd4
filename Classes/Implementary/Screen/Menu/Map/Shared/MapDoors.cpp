/*
 * Passes requests from the map screens on to menus that live elsewhere. The opening functions
 * fetch a view from the scene builder and, if they get one, let it do the work. Their result joins
 * the null check with the view's own answer, so false also covers a view that exists but refuses
 * to open. No state is kept here, and no order of calls is needed.
 */
#include "Implementary/Screen/Menu/Map/Shared/MapDoors.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Menu/Player/Energy/EnergyMenuView.h"
#include "Implementary/Screen/Menu/Player/Photo/PhotoMenuView.h"
#include "Implementary/Screen/Menu/Shop/Counter/RecommendShopView.h"
#include "Implementary/Screen/Menu/Shop/Mystic/MysticShopView.h"
#include "Implementary/Screen/Menu/Shop/Offer/MonthCardView.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "engine/base/Log.h"

bool MapDoors::OpenEnergyRecover(const Callback& refilled, const Callback& closed) {
    EnergyMenuView* view = Views().GetEnergyMenuView();
    return view && view->EnterEnergyRecover(refilled, closed);
}

bool MapDoors::OpenMysticShop() {
    MysticShopView* shop = Views().GetMysticShopView();
    return shop && shop->EnterShop();
}

// Opens nothing. True means only that the view exists; OpenMonthCard can still return false.
bool MapDoors::HasMonthCard() { return Views().GetMonthCardView() != nullptr; }

bool MapDoors::OpenMonthCard(const Callback& closed) {
    MonthCardView* view = Views().GetMonthCardView();
    return view && view->EnterMonthCardView(closed);
}

void MapDoors::ShowWaitingJigsaw() {
    if (PhotoMenuView* view = Views().GetExistPhotoMenuView()) view->HandleUIPhotoJigsawShow();
}

void MapDoors::ShareScreenshot(const std::string& path) {
    if (GameShareView* view = Views().GetGameShareView())
        view->EnterScreenshotShareMenu(path, {.scene = ShareScene::Picture, .by_player = true});
}

void MapDoors::ShowUnlockBurst(Vec2 world) {
    if (RecommendShopView* shop = Views().GetRecommendShopView()) shop->EnterUnlockComplete(world);
}

void MapDoors::RecheckTennisMatch() { NOT_BUILT("TennisPKActivityMenuView::IsInGameMatchNow"); }
