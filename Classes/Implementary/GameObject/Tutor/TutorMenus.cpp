#include "Implementary/GameObject/Tutor/TutorMenus.h"

#include "Core/Names/BoosterIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/GameObject/Tutor/TutorPlaces.h"
#include "Implementary/GameObject/Tutor/TutorSteps.h"
#include "Implementary/Screen/Menu/Home/HomeDoors.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/GameChapterView.h"
#include "Implementary/Screen/Menu/Player/Diary/ObjectiveMenuView.h"
#include "Implementary/Screen/Menu/Shop/Counter/PropInfoView.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Menu/Shop/Voucher/PokeBallMenuView.h"
#include "Implementary/Screen/ViewLogic.h"
#include "engine/base/Log.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"

void TutorMenus::OpenBoosterTips(FunctionPropInfo& prop) {
    if (PropInfoView* info = Views().GetPropInfoView()) info->EnterShopTips(&prop, true);
}

Node* TutorMenus::BoosterButton() {
    const PropInfoView* info = Views().GetExistPropInfoView();
    return info ? info->GetPropItemBtn() : nullptr;
}

void TutorMenus::CloseBoosterTips(FunctionPropInfo& prop) {
    if (GameChapterView* chapter = TutorPlaces::ChapterScreen())
        chapter->parts().level_detail.RefreshChapterLevelDetailProps(false);
    if (PropInfoView* info = Views().GetExistPropInfoView()) {
        info->RefreshPropShopTips(&prop);
        info->ExitShopTips();  // looks for that lesson itself
    } else {
        Tutors().CheckPropTutor({});
    }
}

// --- The cake

void TutorMenus::OpenCakeShop() { HomeDoors::Shop(HomeDoors::kProps, {}); }

Node* TutorMenus::CakeInShop() {
    const ShopView* shop = Views().GetExistShopView();
    return shop ? TutorSteps::Below(shop->GetPropItem(BoosterId::kCake), "Button_get") : nullptr;
}

void TutorMenus::OpenCakeMenu() {
    if (PropInfoView* info = Views().GetPropInfoView()) info->EnterCakeMenu();
}

Node* TutorMenus::CakeButton() {
    const PropInfoView* info = Views().GetExistPropInfoView();
    return info ? info->GetCakeBtn() : nullptr;
}

void TutorMenus::TakeCake() {
    if (PropInfoView* info = Views().GetExistPropInfoView()) info->HandleCakeGet(true);
}

// --- Others

Node* TutorMenus::InPiggyBank(std::string_view path) {
    NOT_BUILT("PiggyMenuView");
    return nullptr;
}

void TutorMenus::OpenPhotos() {
    if (ObjectiveMenuView* view = Views().GetObjectiveMenuView())
        view->EnterObjective(kDiaryPhotos, {}, true);
}

Node* TutorMenus::FirstPhoto() {
    const ObjectiveMenuView* diary = Views().GetExistObjectiveMenuView();
    return diary ? diary->GetFirstPhotoItem() : nullptr;
}

Node* TutorMenus::InVoucherMachine(std::string_view path) {
    PokeBallMenuView* machines = Views().GetExistPokeBallMenuView();
    return machines && machines->IsCurUIShow() ? TutorSteps::Below(machines->editor_root(), path) : nullptr;
}

void TutorMenus::RefreshVoucherMachine() {
    if (PokeBallMenuView* machines = Views().GetExistPokeBallMenuView()) machines->UpdateView();
}

void TutorMenus::DrawFromVoucherMachine(const Callback& done) {
    if (PokeBallMenuView* machines = Views().GetExistPokeBallMenuView())
        return machines->TutorGetReward(done);
    Run(done);
}

// --- Events

void TutorMenus::OpenChefRoad() {
    ActivityMenus::Open({.reason = ActivityReason::Info, .activity = TutorPlaces::ChefRoad()});
}

Node* TutorMenus::InChefRoad(std::string_view path) {
    const ActivityInfo* road = TutorPlaces::ChefRoad();
    const ViewLogic* menu = road ? Views().GetViewNow(road->static_activity()->menu()) : nullptr;
    return menu ? TutorSteps::Below(menu->editor_root(), path) : nullptr;
}

Node* TutorMenus::FirstChefRoadReward() {
    const Node* list = InChefRoad("ScrollView_process");
    const Node* stage = list ? list->ChildByTag(1) : nullptr;
    return stage ? stage->ChildByTag(1) : nullptr;
}

void TutorMenus::ScrollChefRoadToEnd() {
    if (auto* list = dynamic_cast<ScrollView*>(InChefRoad("ScrollView_process")))
        list->ScrollTo({100, 0}, 0.5f);
}

Node* TutorMenus::InAdventureParty(PartyPlace place) {
    NOT_BUILT("SingleAdventurePartyMenuView: its piece, the cell under it, and the next reward");
    return nullptr;
}
