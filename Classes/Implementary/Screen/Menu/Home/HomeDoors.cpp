/*
 * Opens the menus that can be reached from the title and the home screen, so that callers need no
 * knowledge of the view classes. The functions keep no state: each asks the registry for a view
 * and passes on fixed arguments or the caller's. An opener does nothing if it gets no view.
 * Functions that only ask about a view, or act on one already there, use the GetExist getters and
 * take a missing view as "no" or null.
 */
#include "Implementary/Screen/Menu/Home/HomeDoors.h"

#include "Core/Shortcuts.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"

#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Menu/Social/MenuConnect.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "engine/widgets/ImageView.h"

#include "Core/Names/TutorIds.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/Endless/LevelsEndlessMenuView.h"
#include "Implementary/Screen/Menu/Map/GameMapSelectView.h"
#include "Implementary/Screen/Menu/Player/Diary/ObjectiveMenuView.h"
#include "Implementary/Screen/Menu/Player/Energy/EnergyMenuView.h"
#include "Implementary/Screen/Menu/Player/Minigame/MinGameTipView.h"
#include "Implementary/Screen/Menu/Player/Minigame/MinigameMenuView.h"
#include "Implementary/Screen/Menu/Player/Tasks/DailyTaskMenuView.h"
#include "Implementary/Screen/Menu/Player/Wardrobe/DressUpMenuView.h"
#include "Implementary/Screen/Menu/Settings/AntiAddictionMenuView.h"
#include "Implementary/Screen/Menu/Settings/SettingMenuView.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Menu/Shop/Mystic/MysticShopView.h"
#include "Implementary/Screen/Menu/Shop/Offer/MonthCardView.h"
#include "Implementary/Screen/Menu/Shop/Offer/PiggyMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftBreakIceMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftContinuousLoginMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftGoldMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftInterstitalAdMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftSpecialCustomizeMenuView.h"
#include "Implementary/Screen/Menu/Shop/SignIn/SevenDaySignView.h"
#include "Implementary/Screen/Menu/Shop/Voucher/PokeBallMenuView.h"
#include "Implementary/Screen/Menu/Social/EmailMenuView.h"
#include "Implementary/Screen/Menu/Social/GuildUserEditMenuView.h"
#include "Implementary/Screen/Menu/Social/InviteMenuView.h"
#include "engine/base/Log.h"

namespace HomeDoors {

// --- From the title

void Connect() {
    if (MenuConnect* menu = Views().GetMenuConnect()) menu->EnterMenu(MenuConnect::Location::Homepage);
}
// `answered` is handed to the view, which reports through it whether the player may proceed. It
// isn't called here, not even when there is no view.
void RealName(std::function<void(bool proceeds)> answered) {
    AntiAddictionMenuView* view = Views().GetAntiAddictionMenuView();
    if (view) view->EnterAntiAddictionMenu(AntiAddictionMenuView::kRegister, std::move(answered), false);
}
bool WasRealNameClosed() { return User().has_seen_real_name_guide_; }
void AddStorageTest(Node* root) { NOT_BUILT("the developers' test of the storage"); }

// --- The HUD's buttons

void Shop(EShopPage page, Callback on_close) {
    // Only kProps leads to the page of props; any other value of `page` opens the gems.
    if (ShopView* shop = Views().GetShopView())
        shop->EnterShop(
            {.page = page == kProps ? ShopPage::Props : ShopPage::Gems, .on_close = std::move(on_close)});
}
// Answers from what the shop noted about its visit. If no shop exists, nothing can have been
// tried, so the result is false.
bool WasPurchaseTriedInShop() {
    const ShopView* shop = Views().GetExistShopView();
    return shop && shop->bought_in_visit();
}
void Diary() {
    if (ObjectiveMenuView* view = Views().GetObjectiveMenuView()) view->EnterObjective();
}
void SignIn() {
    if (SevenDaySignView* view = Views().GetSevenDaySignView()) view->EnterDaysSign();
}
void Mail() {
    if (EmailMenuView* view = Views().GetEmailMenuView()) view->EnterInfo();
}
void Settings() {
    if (SettingMenuView* view = Views().GetSettingMenuView()) view->EnterSettingMenu();
}
// The profile is the user editor, opened at its tab of heads.
void Profile() {
    if (GuildUserEditMenuView* editor = Views().GetGuildUserEditMenuView())
        editor->EnterEditUserInfoMenu({}, false, GuildUserEditMenuView::PageTab::Head);
}
void DressUp() {
    if (DressUpMenuView* view = Views().GetDressUpMenuView()) view->EnterInfo();
}
void Vouchers() {
    if (PokeBallMenuView* view = Views().GetPokeBallMenuView()) view->EnterPokeBall();
}
void Energy() {
    if (EnergyMenuView* view = Views().GetEnergyMenuView()) view->EnterEnergyRecover();
}
// Uses the same view as Energy, but enters it for the activity's own energy.
void ActivityEnergy() {
    if (EnergyMenuView* view = Views().GetEnergyMenuView()) view->EnterActivityEnergyRecover();
}
// Returns what the tutor manager answers and gives it `finish` to run at the end of the lesson.
bool TeachEnergy(const Callback& finish) {
    return Tutors().CheckTutor(TutorId::kEnergy, {.on_end = finish, .allow_outside = true});
}
void CityPicker() {
    if (GameMapSelectView* picker = Views().GetGameMapSelectView()) picker->EnterMapSelect();
}
// Takes only a picker that exists, since there is nothing to close otherwise.
void CloseCityPicker() {
    if (GameMapSelectView* picker = Views().GetExistGameMapSelectView()) picker->ExitMapSelect(true);
}
void Guild(int tab) { NOT_BUILT("the guild's menu"); }
GuildState GetGuildState() {
    NOT_BUILT("the guild service");
    return {};
}
void Invite() {
    if (InviteMenuView* view = Views().GetInviteMenuView()) view->EnterInviteMenu();
}
// Opens the chapter on its levels, with `level_id` passed on to the view.
void Chapter(int chapter, int level_id) {
    if (GameChapterView* view = Views().GetGameChapterView())
        view->EnterChapterInfo(chapter, EChapterInfoSubType_Level, level_id);
}
// A view that exists may still be hidden, so both are checked.
bool IsChapterShown() {
    GameChapterView* view = Views().GetExistGameChapterView();
    return view && view->IsCurUIShow();
}

// --- The HUD's left list

void DailyTasks() {
    if (DailyTaskMenuView* view = Views().GetDailyTaskMenuView()) view->EnterDailyTask();
}
void EndlessLevels() {
    if (LevelsEndlessMenuView* menu = Views().GetLevelsEndlessMenuView()) menu->EnterInfo();
}
void Minigame() {
    if (MinigameMenuView* view = Views().GetMinigameMenuView()) view->EnterInfo();
}
// `kind` is converted to the view's own enum without a range check, so callers must pass one of
// its values.
void MinigameTip(int kind, Callback play) {
    MinGameTipView* view = Views().GetMinGameTipView();
    if (!view) return;
    // The feature is set before the menu enters, with the same kind for both calls.
    view->SetFeature(EMinGameTipType(kind), false);
    view->EnterInfo(EMinGameTipType(kind), std::move(play));
}
void FollowActivityList() { NOT_BUILT("the levels event's menu"); }
bool LeaveSpentEnergyToPhotoParty() {
    NOT_BUILT("the photo party's menu");
    return false;
}

// --- The HUD's right list

void MysticShop() {
    if (MysticShopView* view = Views().GetMysticShopView()) view->EnterShop();
}
void BeginnerGift() {
    if (GiftMenuView* view = Views().GetGiftMenuView()) view->EnterBeginnerGiftMenu({}, true);
}
// The arguments stand in another order than for the gold, login and ad gifts: here the empty one
// comes first, then the gift, which is a number and not a GiftInfo.
void BreakIceGift(int gift, PurchaseInfo* purchase) {
    if (GiftBreakIceMenuView* view = Views().GetGiftBreakIceMenuView())
        view->EnterGiftMenu({}, gift, true, purchase);
}
void GoldGift(GiftInfo* gift) {
    if (GiftGoldMenuView* view = Views().GetGiftGoldMenuView()) view->EnterGiftMenu(gift, {}, true);
}
void CustomizeGift() {
    if (GiftSpecialCustomizeMenuView* view = Views().GetGiftSpecialCustomizeMenuView())
        view->EnterGiftMenu({}, true);
}
// Unlike the other gifts of this list, it lets the caller pass a callback, which moves on to the
// view.
void LoginGift(GiftInfo* gift, Callback on_close) {
    if (GiftContinuousLoginMenuView* view = Views().GetGiftContinuousLoginMenuView())
        view->EnterGiftMenu(gift, std::move(on_close), true);
}
void NoAdsGift(GiftInfo* gift) {
    if (GiftInterstitalAdMenuView* view = Views().GetGiftInterstitalAdMenuView())
        view->EnterGiftMenu(gift, {}, true);
}
void Piggy() {
    if (PiggyMenuView* view = Views().GetPiggyMenuView()) view->EnterPiggyMenu(true);
}
void MonthCard() {
    if (MonthCardView* view = Views().GetMonthCardView()) view->EnterMonthCardView();
}

// --- Where rewards fly to in other views

Node* PropInShop(int prop) {
    const ShopView* shop = Views().GetExistShopView();
    return shop && shop->IsOpen() ? shop->GetPropTarget(prop) : nullptr;
}
Node* PropInLevel(int prop) {
    // The boosters are asked only while the level's prop menu exists. Without the menu, or without
    // a booster for this prop, the result is null.
    const GameFunctionProp* booster =
        Views().GetExistGamePropMenu() ? Boosters().GetGamePropWithCheckKeepProp(prop) : nullptr;
    return booster ? booster->node() : nullptr;
}
// Null outside a level, when no game menu exists, so callers have to check it.
Node* PauseButton() {
    const GameMenu* signs = Views().GetExistGameMenu();
    return signs ? signs->pause_button() : nullptr;
}
Node* ChefRoadBox() {
    NOT_BUILT("the chef road's menu");
    return nullptr;
}
// `gems` counts only while is_final is false: those calls add to the progress shown. The final
// call ignores the number and lets the view refresh its gems as a whole. If the view doesn't
// exist, there is nothing to update.
void ShowPiggyGems(int gems, bool is_final) {
    if (PiggyMenuView* view = Views().GetExistPiggyMenuView())
        is_final ? view->RefreshGemForPiggy() : view->RefreshAddPiggyProgress(gems);
}

// --- Downloads

bool HasChapterBundle(int chapter) { return ContentServices::Get().HaveBundleOrFetch(chapter, false); }

}  // namespace HomeDoors
