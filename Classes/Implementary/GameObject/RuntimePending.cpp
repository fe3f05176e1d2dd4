// Stand-ins until the level, the events and the lists that these ask have landed.
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/MenuPopManager.h"
#include "Implementary/GameObject/RuntimeInfo.h"
#include "engine/base/Log.h"

// The level is looked up afresh on each call from the pair of chapter id and level id, so the
// result follows whatever those two fields hold at that moment. Both must belong together: after
// EnterLevel(12) this asks for level 12 of the chapter that is selected now.
LevelInfo* RuntimeInfo::GetEnterLevelInfo() const {
    return PlayerLists::GetLevelList()->level(select_chapter_id_, enter_level_id_);
}

// Control comes back without on_close being run, so a caller can't count on that callback to carry
// its flow on from here.
void RuntimeInfo::StartLevel(const Callback& on_close) { NOT_BUILT("StartLevel"); }
// The answer is false and on_close is left alone. The two go together: a caller that carries on by
// itself on false does so once, since the callback has not done it already.
bool RuntimeInfo::CheckFreePropLevel(const Callback& on_close) {
    NOT_BUILT("CheckFreePropLevel");
    // Empty braces value-initialize the return type: false for a bool, a null pointer for
    // LevelInfo* and 0 for an int. The return has to be there, because running off the end of a
    // non-void function is undefined once the result is used.
    return {};
}
// The level pointer is never dereferenced, so a null level gets the same false as a real one.
bool RuntimeInfo::CanFreePropLevel(const LevelInfo* level) const {
    NOT_BUILT("CanFreePropLevel");
    return {};
}
void RuntimeInfo::GoToLevel() { NOT_BUILT("GoToLevel"); }
void RuntimeInfo::GoToMiniLevel() { NOT_BUILT("GoToMiniLevel"); }
void RuntimeInfo::GoToMiniEscapeLevel() { NOT_BUILT("GoToMiniEscapeLevel"); }
// Stores the id as given, without a range check and without touching select_chapter_id_, so the
// chapter has to be chosen separately. GetEnterLevelInfo picks the new id up on its next call, and
// DishWay compares the condition level of foods with enter_level_id_.
void RuntimeInfo::EnterLevel(int level_id) { enter_level_id_ = level_id; }
bool RuntimeInfo::IsNormalPlaying() const {
    NOT_BUILT("IsNormalPlaying");
    return {};
}
bool RuntimeInfo::IsGamePlayMenuShow() const {
    NOT_BUILT("IsGamePlayMenuShow");
    return {};
}
// Answers for RuntimeInfo on its own and does not ask MenuPopManager::CanConsumeEnergy, which has
// the same name. A change to one of the two leaves the other as it is.
bool RuntimeInfo::CanConsumeEnergy() const {
    NOT_BUILT("CanConsumeEnergy");
    return {};
}
bool RuntimeInfo::CanConsumeActivityEnergy() const {
    NOT_BUILT("CanConsumeActivityEnergy");
    return {};
}
// Leaves select_chapter_id_ and enter_level_id_ as they were, so GetEnterLevelInfo gives the same
// level before and after this call.
void RuntimeInfo::FindEnterLevel(ChapterInfo* chapter) { NOT_BUILT("FindEnterLevel"); }
// The result is a null pointer whatever the chapter is, so callers have to test it before they
// read the level.
LevelInfo* RuntimeInfo::FindActivityLevel(ChapterInfo* chapter) {
    NOT_BUILT("FindActivityLevel");
    return {};
}
// Neither flag changes the answer: all four combinations give false, and no id in RuntimeInfo is
// moved.
bool RuntimeInfo::FindChapterLevelKey(bool flag, bool skip_day_sign) {
    NOT_BUILT("FindChapterLevelKey");
    return {};
}
// Gives null, which callers must handle as "there is no such level". It is separate from
// GetEnterLevelInfo, which does go through the level list.
LevelInfo* RuntimeInfo::GetLastPassLevelInfo() const {
    NOT_BUILT("GetLastPassLevelInfo");
    return {};
}
void RuntimeInfo::GoChapterPlace(ChapterInfo* chapter) { NOT_BUILT("GoChapterPlace"); }
// The two overloads are independent: neither forwards to the other, so the short form does not
// supply a tab or a level_kind to this one. A behavior meant for both has to be put in both.
void RuntimeInfo::GoChapterPlace(ChapterInfo* chapter, int tab, int level_kind) {
    NOT_BUILT("GoChapterPlace");
}
void RuntimeInfo::FindDayWorkPlace() { NOT_BUILT("FindDayWorkPlace"); }
void RuntimeInfo::NavigateToDailyTaskExecution(DailyTaskInfo* task) {
    NOT_BUILT("NavigateToDailyTaskExecution");
}
// Unlike the bool checks with a callback, this step reports nothing back and instead hands control
// on through done.
void RuntimeInfo::HandleMapEnter(const Callback& done) {
    NOT_BUILT("HandleMapEnter");
    // Keeps the caller's chain moving. With no return value to look at, the caller has no other
    // sign that this step is over, and whatever waits in done would not be started from here.
    Run(done);
}
bool RuntimeInfo::IsAnyChapterUINeedShow() const {
    NOT_BUILT("IsAnyChapterUINeedShow");
    return {};
}
void RuntimeInfo::CheckAllChapterUIShow() { NOT_BUILT("CheckAllChapterUIShow"); }
void RuntimeInfo::HandleAllChapterUIShow() { NOT_BUILT("HandleAllChapterUIShow"); }
void RuntimeInfo::HanldeDayWork(int logic, int a, int b) { NOT_BUILT("HanldeDayWork"); }
void RuntimeInfo::HandleAchievement(int type, int amount) { NOT_BUILT("HandleAchievement"); }
void RuntimeInfo::HandleUnlockEffect(int shop_item) { NOT_BUILT("HandleUnlockEffect"); }
// The pointer is null for each weight_type, so the caller has to check it before reading a row
// from it.
const StaticGambling* RuntimeInfo::PlayGambling(int weight_type) {
    NOT_BUILT("PlayGambling");
    return {};
}
// The index is not looked at, so a negative or too large one also gives 0 and reads no table.
int RuntimeInfo::GetCurGamblingGoupType(int index) const {
    NOT_BUILT("GetCurGamblingGoupType");
    return {};
}
// Takes nothing and gives false, so a caller that shows its button only on true leaves it hidden.
bool RuntimeInfo::CanShowLevelsEndlessBtn() const {
    NOT_BUILT("CanShowLevelsEndlessBtn");
    return {};
}
bool RuntimeInfo::CanShowMinigameBtn() const {
    NOT_BUILT("CanShowMinigameBtn");
    return {};
}
bool RuntimeInfo::CanShowDressUpView() const {
    NOT_BUILT("CanShowDressUpView");
    return {};
}
bool RuntimeInfo::CanPopGameNoticeMenu() const {
    NOT_BUILT("CanPopGameNoticeMenu");
    return {};
}
// False comes back with close not run. Keep those two in step when changing this: running close
// and also returning false would let a caller that continues on false go on twice.
bool RuntimeInfo::CheckNewUserGiftMenu(const Callback& close) {
    NOT_BUILT("CheckNewUserGiftMenu");
    return {};
}
bool RuntimeInfo::CheckNewUserGiftMenuForShopStay(const Callback& close) {
    NOT_BUILT("CheckNewUserGiftMenuForShopStay");
    return {};
}
// MenuPopManager has a method with this name and parameter too. This one does not forward to it,
// so which object a caller asks matters as soon as one of them changes.
bool RuntimeInfo::CheckPrivateGiftMenu(const Callback& close) {
    NOT_BUILT("CheckPrivateGiftMenu");
    return {};
}
bool RuntimeInfo::CheckLevelsGiftReward(const Callback& close) {
    NOT_BUILT("CheckLevelsGiftReward");
    return {};
}
bool RuntimeInfo::CheckFreeCoins(const Callback& close) {
    NOT_BUILT("CheckFreeCoins");
    return {};
}
bool RuntimeInfo::CheckChapterWorkTips(const Callback& close) {
    NOT_BUILT("CheckChapterWorkTips");
    return {};
}
bool RuntimeInfo::CheckPlayerLevelUp(const Callback& close) {
    NOT_BUILT("CheckPlayerLevelUp");
    return {};
}
bool RuntimeInfo::CheckSocialMenuPop(const Callback& close) {
    NOT_BUILT("CheckSocialMenuPop");
    return {};
}
bool RuntimeInfo::CheckWelcomeMenu(const Callback& close) {
    NOT_BUILT("CheckWelcomeMenu");
    return {};
}
bool RuntimeInfo::CheckChurnGiftMenu(const Callback& close) {
    NOT_BUILT("CheckChurnGiftMenu");
    return {};
}
bool RuntimeInfo::CheckGameNoticeMenuPop(const Callback& close) {
    NOT_BUILT("CheckGameNoticeMenuPop");
    return {};
}
// There is no callback to continue through, so the returned false is all that the caller has to go
// by.
bool RuntimeInfo::CheckGameObjectiveTips() {
    NOT_BUILT("CheckGameObjectiveTips");
    return {};
}
bool RuntimeInfo::IsNeedRate() {
    NOT_BUILT("IsNeedRate");
    return {};
}
void RuntimeInfo::UploadUserDataAnalytic() { NOT_BUILT("UploadUserDataAnalytic"); }
void RuntimeInfo::CollectSignInSocialPlatform(int index, int value, bool flag, int extra) {
    NOT_BUILT("CollectSignInSocialPlatform");
}
void RuntimeInfo::EnterAiHelpView() { NOT_BUILT("EnterAiHelpView"); }
// The map is the caller's own, passed by reference, and nothing is added to or removed from it.
// Entries that were there before the call are still there afterwards, and an empty map stays
// empty.
void RuntimeInfo::GetAiHelpInfoMap(Value::Map& map) const { NOT_BUILT("GetAiHelpInfoMap"); }
// Works apart from RuntimeInfo::HandleMapEnter: neither calls the other, and each runs the
// callback that it was given. A caller that needs both has to chain them, for example by starting
// one from the callback of the other.
void MenuPopManager::HandleMapEnter(const Callback& next) {
    NOT_BUILT("HandleMapEnter");
    // The void Handle steps of this class that take next all end this way. If the line were
    // dropped, the steps that the caller queued in next would not be reached.
    Run(next);
}
void MenuPopManager::HandleGameGift(const Callback& next) {
    NOT_BUILT("HandleGameGift");
    Run(next);
}
void MenuPopManager::HandleResultSelect(const Callback& next) {
    NOT_BUILT("HandleResultSelect");
    Run(next);
}
// The value of with_promote makes no difference to the flow: next is run both for true and for
// false.
void MenuPopManager::HandleSystemTips(const Callback& next, bool with_promote) {
    NOT_BUILT("HandleSystemTips");
    Run(next);
}
void MenuPopManager::HandleLevelResult(const Callback& next) {
    NOT_BUILT("HandleLevelResult");
    Run(next);
}
// Despite taking next like the void steps above, this one does not run it. The caller gets false
// and has to decide itself what happens then.
bool MenuPopManager::ConsumeEnergy(const Callback& next) {
    NOT_BUILT("ConsumeEnergy");
    return {};
}
bool MenuPopManager::CanConsumeEnergy() const {
    NOT_BUILT("CanConsumeEnergy");
    return {};
}
// Differs from HandleLevelResult in how it ends: that one runs its callback and returns nothing,
// while this one returns false and leaves close unrun.
bool MenuPopManager::HandleLevelsEndlessResult(const Callback& close) {
    NOT_BUILT("HandleLevelsEndlessResult");
    return {};
}
// The reference started is not written, so the caller must give its variable a value before the
// call. A bool declared without one would still be indeterminate afterwards, and the returned
// false says nothing about it.
bool MenuPopManager::CanOpenLevelsEndlessMenu(bool& started) {
    NOT_BUILT("CanOpenLevelsEndlessMenu");
    return {};
}
bool MenuPopManager::CheckLevelsEndlessMenu(const Callback& close) {
    NOT_BUILT("CheckLevelsEndlessMenu");
    return {};
}
// Reports false and does not run next, so it follows the bool checks rather than the void Handle
// steps, although its name starts like theirs.
bool MenuPopManager::HandleMinigamePlay(const Callback& next) {
    NOT_BUILT("HandleMinigamePlay");
    return {};
}
bool MenuPopManager::IsShowLevelSelectMenu() const {
    NOT_BUILT("IsShowLevelSelectMenu");
    return {};
}
bool MenuPopManager::CheckChapterUnlock(const Callback& close) {
    NOT_BUILT("CheckChapterUnlock");
    return {};
}
bool MenuPopManager::CheckZillionaireActivityReward(const Callback& close) {
    NOT_BUILT("CheckZillionaireActivityReward");
    return {};
}
bool MenuPopManager::CheckSinglePhotoActivityReward(const Callback& close) {
    NOT_BUILT("CheckSinglePhotoActivityReward");
    return {};
}
bool MenuPopManager::CheckSingleAdventureActivityReward(const Callback& close) {
    NOT_BUILT("CheckSingleAdventureActivityReward");
    return {};
}
// Takes a set of continuations instead of a single close. None of them is started from here, so on
// false the choice of where to go next stays with the caller.
bool MenuPopManager::CheckWinningStreakActivityMenu(const Continuations& ways) {
    NOT_BUILT("CheckWinningStreakActivityMenu");
    return {};
}
bool MenuPopManager::CheckPerfectColoringActivityMenu(const Continuations& ways) {
    NOT_BUILT("CheckPerfectColoringActivityMenu");
    return {};
}
bool MenuPopManager::CheckCookingSkillActivityMenu(const Callback& close) {
    NOT_BUILT("CheckCookingSkillActivityMenu");
    return {};
}
bool MenuPopManager::CheckFlowerMasterActivityMenu(const Continuations& ways) {
    NOT_BUILT("CheckFlowerMasterActivityMenu");
    return {};
}
bool MenuPopManager::CheckLotteryActivityMenu(const Callback& close) {
    NOT_BUILT("CheckLotteryActivityMenu");
    return {};
}
bool MenuPopManager::CheckChefRoadActivityMenu(const Callback& close) {
    NOT_BUILT("CheckChefRoadActivityMenu");
    return {};
}
// As with the other checks that take ways, the continuations are only borrowed by const reference
// for the length of the call, and nothing here stores them.
bool MenuPopManager::CheckPondTreasureActivityMenu(const Continuations& ways) {
    NOT_BUILT("CheckPondTreasureActivityMenu");
    return {};
}
bool MenuPopManager::CheckMotorBoatRaceActivityMenu(const Continuations& ways) {
    NOT_BUILT("CheckMotorBoatRaceActivityMenu");
    return {};
}
bool MenuPopManager::CheckMagicTaskkillerReStart(const Callback& close) {
    NOT_BUILT("CheckMagicTaskkillerReStart");
    return {};
}
bool MenuPopManager::CheckSurpriseChestReward(const Callback& close) {
    NOT_BUILT("CheckSurpriseChestReward");
    return {};
}
bool MenuPopManager::CheckLevelsGiftReward(const Callback& close) {
    NOT_BUILT("CheckLevelsGiftReward");
    return {};
}
bool MenuPopManager::CheckDailyTaskMenu(const Continuations& ways) {
    NOT_BUILT("CheckDailyTaskMenu");
    return {};
}
bool MenuPopManager::CheckPokeBallMenu(const Callback& close) {
    NOT_BUILT("CheckPokeBallMenu");
    return {};
}
bool MenuPopManager::CheckFreeCoins(const Callback& close) {
    NOT_BUILT("CheckFreeCoins");
    return {};
}
bool MenuPopManager::CheckFreeGift(const Callback& close) {
    NOT_BUILT("CheckFreeGift");
    return {};
}
// This and CheckNewUserGiftMenuForShopStay are two separate entry points. They share no helper, so
// a rule that should hold for both has to be written in both or moved to a common method.
bool MenuPopManager::CheckNewUserGiftMenu(const Callback& close) {
    NOT_BUILT("CheckNewUserGiftMenu");
    return {};
}
bool MenuPopManager::CheckNewUserGiftMenuForShopStay(const Callback& close) {
    NOT_BUILT("CheckNewUserGiftMenuForShopStay");
    return {};
}
bool MenuPopManager::CheckContinuousLoginGiftMenu(const Callback& close) {
    NOT_BUILT("CheckContinuousLoginGiftMenu");
    return {};
}
bool MenuPopManager::CheckNewBreakIceGiftMenu(const Callback& close) {
    NOT_BUILT("CheckNewBreakIceGiftMenu");
    return {};
}
bool MenuPopManager::CheckPrivateGiftMenu(const Callback& close) {
    NOT_BUILT("CheckPrivateGiftMenu");
    return {};
}
bool MenuPopManager::CheckBreakIceGiftMenu(const Callback& close) {
    NOT_BUILT("CheckBreakIceGiftMenu");
    return {};
}
bool MenuPopManager::CheckSpecialCustomizeGiftMenu(const Callback& close) {
    NOT_BUILT("CheckSpecialCustomizeGiftMenu");
    return {};
}
bool MenuPopManager::CheckGiftEconomyMenuView(const Callback& close) {
    NOT_BUILT("CheckGiftEconomyMenuView");
    return {};
}
bool MenuPopManager::CheckGiftDontPopInterstitialMenuView(const Callback& close) {
    NOT_BUILT("CheckGiftDontPopInterstitialMenuView");
    return {};
}
bool MenuPopManager::CheckConventionalGiftMenu(const Callback& close) {
    NOT_BUILT("CheckConventionalGiftMenu");
    return {};
}
bool MenuPopManager::CheckGoldGiftMenu(const Callback& close) {
    NOT_BUILT("CheckGoldGiftMenu");
    return {};
}
bool MenuPopManager::CheckPiggyMenu(const Callback& close) {
    NOT_BUILT("CheckPiggyMenu");
    return {};
}
bool MenuPopManager::CheckMysticShopMenu(const Callback& close) {
    NOT_BUILT("CheckMysticShopMenu");
    return {};
}
// Needs the full set of ways, while CheckLevelsGiftReward takes a single close, so the two cannot
// be swapped for each other at a call site.
bool MenuPopManager::CheckLevelsGiftMenu(const Continuations& ways) {
    NOT_BUILT("CheckLevelsGiftMenu");
    return {};
}
// The CanShow questions take no callback and are const, so they suit code that only wants an
// answer. The Check methods with similar names do not consult them here.
bool MenuPopManager::CanShowGiftMenu() const {
    NOT_BUILT("CanShowGiftMenu");
    return {};
}
bool MenuPopManager::CanShowNewUserGiftMenu() const {
    NOT_BUILT("CanShowNewUserGiftMenu");
    return {};
}
bool MenuPopManager::CanShowPrivateGiftMenu() const {
    NOT_BUILT("CanShowPrivateGiftMenu");
    return {};
}
bool MenuPopManager::CanShowGiftBreakIceMenu() const {
    NOT_BUILT("CanShowGiftBreakIceMenu");
    return {};
}
bool MenuPopManager::CanShowGiftEnergy() const {
    NOT_BUILT("CanShowGiftEnergy");
    return {};
}
bool MenuPopManager::CanShowGiftGold() const {
    NOT_BUILT("CanShowGiftGold");
    return {};
}
// The chapter number is not examined, so there is no range to respect, and the result is
// independent of CanShowGiftGold.
bool MenuPopManager::CanChapterOpenGiftGold(int chapter) const {
    NOT_BUILT("CanChapterOpenGiftGold");
    return {};
}
bool MenuPopManager::CanShowPiggyMenu() const {
    NOT_BUILT("CanShowPiggyMenu");
    return {};
}
bool MenuPopManager::CanShowMysticShopMenu() const {
    NOT_BUILT("CanShowMysticShopMenu");
    return {};
}
bool MenuPopManager::CanShowLevelsGiftMenu() const {
    NOT_BUILT("CanShowLevelsGiftMenu");
    return {};
}
bool MenuPopManager::CanShowAdReward() const {
    NOT_BUILT("CanShowAdReward");
    return {};
}
bool MenuPopManager::CheckNewVersion(const Callback& close) {
    NOT_BUILT("CheckNewVersion");
    return {};
}
// The flag with_pc_tips has no influence on the result, and HasWin32GooglePCTips is not asked.
// Both values give false with close not run.
bool MenuPopManager::CheckWelcomeMenu(const Callback& close, bool with_pc_tips) {
    NOT_BUILT("CheckWelcomeMenu");
    return {};
}
bool MenuPopManager::CheckEmailMenu(const Callback& close) {
    NOT_BUILT("CheckEmailMenu");
    return {};
}
bool MenuPopManager::CheckChurnGiftMenu(const Callback& close) {
    NOT_BUILT("CheckChurnGiftMenu");
    return {};
}
bool MenuPopManager::CheckDaySignPop(const Callback& close) {
    NOT_BUILT("CheckDaySignPop");
    return {};
}
bool MenuPopManager::CheckPlayerLevelUp(const Callback& close) {
    NOT_BUILT("CheckPlayerLevelUp");
    return {};
}
bool MenuPopManager::CheckChapterWorkTips(const Callback& close) {
    NOT_BUILT("CheckChapterWorkTips");
    return {};
}
bool MenuPopManager::CheckPushMenu(const Callback& close) {
    NOT_BUILT("CheckPushMenu");
    return {};
}
bool MenuPopManager::CheckFacebookFollowMenu(const Callback& close) {
    NOT_BUILT("CheckFacebookFollowMenu");
    return {};
}
bool MenuPopManager::CheckFeedbackTipsMenu(const Callback& close) {
    NOT_BUILT("CheckFeedbackTipsMenu");
    return {};
}
bool MenuPopManager::CheckRateMenu(const Callback& close) {
    NOT_BUILT("CheckRateMenu");
    return {};
}
bool MenuPopManager::CheckSharePhotoInfo(const Callback& close) {
    NOT_BUILT("CheckSharePhotoInfo");
    return {};
}
bool MenuPopManager::CheckGuildPopMenu(const Callback& close) {
    NOT_BUILT("CheckGuildPopMenu");
    return {};
}
bool MenuPopManager::CheckSocialMenuPop(const Callback& close) {
    NOT_BUILT("CheckSocialMenuPop");
    return {};
}
bool MenuPopManager::CheckNewMiniChapter(const Callback& close) {
    NOT_BUILT("CheckNewMiniChapter");
    return {};
}
bool MenuPopManager::CheckNewMiniEscape(const Callback& close) {
    NOT_BUILT("CheckNewMiniEscape");
    return {};
}
// The one Check method here that takes neither a callback nor ways, so a caller has to continue
// from the return value alone.
bool MenuPopManager::CheckDatabaseDiscoverResult() {
    NOT_BUILT("CheckDatabaseDiscoverResult");
    return {};
}
bool MenuPopManager::CheckFirstLevelTaskkillerMenu(const Callback& close) {
    NOT_BUILT("CheckFirstLevelTaskkillerMenu");
    return {};
}
bool MenuPopManager::CheckClipboardContent(const Callback& close) {
    NOT_BUILT("CheckClipboardContent");
    return {};
}
bool MenuPopManager::CanShowVipDayInfo() const {
    NOT_BUILT("CanShowVipDayInfo");
    return {};
}
bool MenuPopManager::IsPlayerFulfilLevelUp() const {
    NOT_BUILT("IsPlayerFulfilLevelUp");
    return {};
}
bool MenuPopManager::CanShowRate() const {
    NOT_BUILT("CanShowRate");
    return {};
}
bool MenuPopManager::CanShowPush() const {
    NOT_BUILT("CanShowPush");
    return {};
}
bool MenuPopManager::CanShowFacebookFollow() const {
    NOT_BUILT("CanShowFacebookFollow");
    return {};
}
bool MenuPopManager::CanShowSharePhotoMenu() const {
    NOT_BUILT("CanShowSharePhotoMenu");
    return {};
}
bool MenuPopManager::CanShowMenuGuildPopView() const {
    NOT_BUILT("CanShowMenuGuildPopView");
    return {};
}
bool MenuPopManager::CanPopSubcribeMenu() const {
    NOT_BUILT("CanPopSubcribeMenu");
    return {};
}
// Const, unlike most methods named Check in this class, so it can be asked through a const
// MenuPopManager.
bool MenuPopManager::CheckIsNewSubcribeUser() const {
    NOT_BUILT("CheckIsNewSubcribeUser");
    return {};
}
bool MenuPopManager::CanShowSubcribeMenuForBtn() const {
    NOT_BUILT("CanShowSubcribeMenuForBtn");
    return {};
}
bool MenuPopManager::HasWelcome() const {
    NOT_BUILT("HasWelcome");
    return {};
}
bool MenuPopManager::HasActiveRewardWelcome() const {
    NOT_BUILT("HasActiveRewardWelcome");
    return {};
}
bool MenuPopManager::HasChurnGift() const {
    NOT_BUILT("HasChurnGift");
    return {};
}
bool MenuPopManager::HasWin32GooglePCTips() const {
    NOT_BUILT("HasWin32GooglePCTips");
    return {};
}
// The result does not depend on purchase_id or on how. As next is not run, a caller must not wait
// for it after getting false.
bool MenuPopManager::RecoverPurchasedItem(int purchase_id, const Callback& next, PurchaseRecovery how) {
    NOT_BUILT("RecoverPurchasedItem");
    return {};
}
// Neither callback is run, not even on_none, so "nothing found" reaches the caller through the
// returned false and not through on_none.
bool MenuPopManager::CheckIosStorePromotePurchaseResult(const Callback& on_done, const Callback& on_none) {
    NOT_BUILT("CheckIosStorePromotePurchaseResult");
    return {};
}
// Has one callback where the check above has two, and does not call that check, so the order of
// the two is up to the caller.
bool MenuPopManager::ProcessIosStorePromotePurchaseResult(const Callback& next) {
    NOT_BUILT("ProcessIosStorePromotePurchaseResult");
    return {};
}
