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
#include "Implementary/Screen/ViewLogic.h"
#include "engine/base/Log.h"
#include "engine/widgets/ScrollView.h"

void TutorMenus::OpenBoosterTips(FunctionPropInfo& prop) { NOT_BUILT("PropInfoView::EnterShopTips"); }

Node* TutorMenus::BoosterButton() {
    NOT_BUILT("PropInfoView::GetPropItemBtn");
    return nullptr;
}

void TutorMenus::CloseBoosterTips(FunctionPropInfo& prop) {
    if (GameChapterView* chapter = TutorPlaces::ChapterScreen())
        chapter->parts().level_detail.RefreshChapterLevelDetailProps(false);
    Tutors().CheckPropTutor({});
}

// --- The cake

void TutorMenus::OpenCakeShop() { HomeDoors::Shop(HomeDoors::kProps, {}); }

Node* TutorMenus::CakeInShop() {
    return TutorSteps::Below(HomeDoors::PropInShop(BoosterId::kCake), "Button_get");
}

void TutorMenus::OpenCakeMenu() { NOT_BUILT("PropInfoView::EnterCakeMenu"); }

Node* TutorMenus::CakeButton() {
    NOT_BUILT("PropInfoView's \"Button_get\"");
    return nullptr;
}

void TutorMenus::TakeCake() {
    NOT_BUILT("PropInfoView::HandleCakeGet(true)");
    PlayerLists::GetPlayerInfo()->GetCurCakeReward();
}

// --- Others

Node* TutorMenus::InPiggyBank(std::string_view path) {
    NOT_BUILT("PiggyMenuView");
    return nullptr;
}

void TutorMenus::OpenPhotos() { NOT_BUILT("ObjectiveMenuView::EnterObjective(2)"); }

Node* TutorMenus::FirstPhoto() {
    NOT_BUILT("ObjectiveMenuView::GetFirstPhotoItem");
    return nullptr;
}

Node* TutorMenus::InVoucherMachine(std::string_view path) {
    NOT_BUILT("PokeBallMenuView");
    return nullptr;
}

void TutorMenus::RefreshVoucherMachine() { NOT_BUILT("PokeBallMenuView::UpdateView"); }

void TutorMenus::DrawFromVoucherMachine(const Callback& done) {
    NOT_BUILT("PokeBallMenuView::TutorGetReward");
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
