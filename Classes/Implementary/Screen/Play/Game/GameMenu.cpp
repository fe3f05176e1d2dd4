// Stand-ins until the level, the events and the lists that these ask have landed.
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/Play/Game/GamePlayMenu.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "Implementary/Screen/Play/Game/GameResult.h"
#include "Implementary/Screen/Play/Hud/HudBoosters.h"
#include "Implementary/Screen/Play/Hud/HudCombo.h"
#include "Implementary/Screen/Play/Hud/HudGoal.h"
#include "Implementary/Screen/Play/Hud/HudLimit.h"
#include "engine/base/Log.h"

void GameMenu::RefreshLeveInfo() { NOT_BUILT("RefreshLeveInfo"); }
void GameMenu::UpdateLevelLimitInfo(bool every_frame) { NOT_BUILT("UpdateLevelLimitInfo"); }
void GameMenu::EnterLevelInfo(bool with_props) { NOT_BUILT("EnterLevelInfo"); }
void GameMenu::ExitLevelInfo() { NOT_BUILT("ExitLevelInfo"); }
ImageView* GameMenu::CloneFeeNum(Vec2 place, int amount) {
    NOT_BUILT("CloneFeeNum");
    return {};
}
void GameMenu::StartGameTips(Callback done) {
    NOT_BUILT("StartGameTips");
    Run(done);
}
void GameMenu::StartGame(bool replay) { NOT_BUILT("StartGame"); }
void GameMenu::GameStart() { NOT_BUILT("GameStart"); }
void GameMenu::GameSuccess() { NOT_BUILT("GameSuccess"); }
void GameMenu::GameFaild(bool by_condition) { NOT_BUILT("GameFaild"); }
void GameMenu::GameReplay() { NOT_BUILT("GameReplay"); }
void GameMenu::GameNext() { NOT_BUILT("GameNext"); }
bool GameMenu::IsShowResult() const {
    NOT_BUILT("IsShowResult");
    return {};
}
void GameMenu::GamePause(Callback entered) { NOT_BUILT("GamePause"); }
void GameMenu::EnterGamePause(Callback entered) { NOT_BUILT("EnterGamePause"); }
void GameMenu::RefreshLevelPause() { NOT_BUILT("RefreshLevelPause"); }
void GameMenu::ExitGamePause(Callback closed) { NOT_BUILT("ExitGamePause"); }
void GameMenu::GameResume() { NOT_BUILT("GameResume"); }
void GameMenu::EnterEnergyLost() { NOT_BUILT("EnterEnergyLost"); }
void GameMenu::ExitEnergyLost() { NOT_BUILT("ExitEnergyLost"); }
void GameMenu::ExitGame() { NOT_BUILT("ExitGame"); }
void GameMenu::InitView(Node* root) { NOT_BUILT("InitView"); }
void GameMenu::RefreshTexts() { NOT_BUILT("RefreshTexts"); }
void GameMenu::RefreshData() { NOT_BUILT("RefreshData"); }
void GameMenu::AdjustUI() { NOT_BUILT("AdjustUI"); }
void GameMenu::RefreshDataOnScreenSizeChanged(Vec2 old_size) { NOT_BUILT("RefreshDataOnScreenSizeChanged"); }
void GameMenu::Open() { NOT_BUILT("Open"); }
void GameMenu::Close() { NOT_BUILT("Close"); }
void GameMenu::Tick(float dt) { NOT_BUILT("Tick"); }
void GameMenu::ViewResume() { NOT_BUILT("ViewResume"); }
bool GameMenu::OnBackKeyPressed() {
    NOT_BUILT("OnBackKeyPressed");
    return {};
}
void GameMenu::InitBigPartyUI() { NOT_BUILT("InitBigPartyUI"); }
void GameMenu::ResetTimers() { NOT_BUILT("ResetTimers"); }
void GameMenu::GiveUp(bool by_condition) { NOT_BUILT("GiveUp"); }
void GameMenu::ShowFailure() { NOT_BUILT("ShowFailure"); }
void GameMenu::AfterInterstitial(bool won, Callback then) { NOT_BUILT("AfterInterstitial"); }
bool GameMenu::CanPause() const {
    NOT_BUILT("CanPause");
    return {};
}
void GameMenu::AskToQuit() { NOT_BUILT("AskToQuit"); }
void GameMenu::TellOverlay(const char* what, int value) { NOT_BUILT("TellOverlay"); }
void GameResult::EnterResultSuccess() { NOT_BUILT("EnterResultSuccess"); }
void GameResult::RefreshResultData() { NOT_BUILT("RefreshResultData"); }
void GameResult::RefreshSuccessBtn(bool enabled) { NOT_BUILT("RefreshSuccessBtn"); }
void GameResult::Continue() { NOT_BUILT("Continue"); }
void GameResult::SuccessBack() { NOT_BUILT("SuccessBack"); }
bool GameResult::IsShowShareReward() {
    NOT_BUILT("IsShowShareReward");
    return {};
}
void GameResult::EnterResultFaild() { NOT_BUILT("EnterResultFaild"); }
void GameResult::Replay() { NOT_BUILT("Replay"); }
void GameResult::FailedBack() { NOT_BUILT("FailedBack"); }
void GameResult::Promote() { NOT_BUILT("Promote"); }
void GameResult::InitView(Node* root) { NOT_BUILT("InitView"); }
void GameResult::RefreshTexts() { NOT_BUILT("RefreshTexts"); }
void GameResult::Open() { NOT_BUILT("Open"); }
bool GameResult::OnBackKeyPressed() {
    NOT_BUILT("OnBackKeyPressed");
    return {};
}
void GameResult::AchieventAction() { NOT_BUILT("AchieventAction"); }
void GameResult::ShowButtons() { NOT_BUILT("ShowButtons"); }
void GameResult::AskToContinue() { NOT_BUILT("AskToContinue"); }
void GameResult::LeaveAfterShares() { NOT_BUILT("LeaveAfterShares"); }
void GameResult::ReportDeclinedDoubling() const { NOT_BUILT("ReportDeclinedDoubling"); }
void GameResult::DoubleReward() { NOT_BUILT("DoubleReward"); }
void GameResult::ShareReward() { NOT_BUILT("ShareReward"); }
void GameResult::ShowDoubled() { NOT_BUILT("ShowDoubled"); }
void GameResult::EndDoubling() { NOT_BUILT("EndDoubling"); }
void GameResult::ShowAdvice() { NOT_BUILT("ShowAdvice"); }
void GameResult::OpenReplayMenu(Callback shown) { NOT_BUILT("OpenReplayMenu"); }
bool GamePlayMenu::EnterPropPlayMenu(LevelInfo* level, int grade, Callback on_close, bool reset_boosters,
                                     bool skip_energy) {
    NOT_BUILT("EnterPropPlayMenu");
    return {};
}
bool GamePlayMenu::EnterReplayMenu(LevelInfo* level, int grade, Callback shown) {
    NOT_BUILT("EnterReplayMenu");
    return {};
}
bool GamePlayMenu::EnterPlayMenuForCost(LevelInfo* level, int grade, Callback on_close) {
    NOT_BUILT("EnterPlayMenuForCost");
    return {};
}
void GamePlayMenu::ExitPlayMenu(Callback done) {
    NOT_BUILT("ExitPlayMenu");
    Run(done);
}
void GamePlayMenu::RefreshPlayMenu(LevelInfo* level, int grade, bool reset_boosters) {
    NOT_BUILT("RefreshPlayMenu");
}
bool GamePlayMenu::CheckEnergy(Callback go_on, Callback cancelled, bool skip) {
    NOT_BUILT("CheckEnergy");
    return {};
}
void GamePlayMenu::StartLevel(const LevelInfo* level, Widget* pressed) { NOT_BUILT("StartLevel"); }
void GamePlayMenu::EffectRandomPropLevelIdle(ImageView* icon, int index, float secs, float delay) {
    NOT_BUILT("EffectRandomPropLevelIdle");
}
GameFunctionProp* GamePlayMenu::UpdateRandomPropImage(ImageView* icon, bool with_sound) {
    NOT_BUILT("UpdateRandomPropImage");
    return {};
}
void GamePlayMenu::EffectRandomPropLevelTrigger(int booster_id, Callback done) {
    NOT_BUILT("EffectRandomPropLevelTrigger");
    Run(done);
}
void GamePlayMenu::InitView(Node* root) { NOT_BUILT("InitView"); }
void GamePlayMenu::RefreshTexts() { NOT_BUILT("RefreshTexts"); }
void GamePlayMenu::RefreshData() { NOT_BUILT("RefreshData"); }
void GamePlayMenu::Close() { NOT_BUILT("Close"); }
bool GamePlayMenu::OnBackKeyPressed() {
    NOT_BUILT("OnBackKeyPressed");
    return {};
}
bool GamePlayMenu::Enter(EForm form, LevelInfo* level, int grade, bool reset_boosters, Callback on_close) {
    NOT_BUILT("Enter");
    return {};
}
void GamePlayMenu::Offer(std::initializer_list<Button*> buttons) { NOT_BUILT("Offer"); }
void GamePlayMenu::PlayWithVideoBooster(bool skip_energy, Callback start) {
    NOT_BUILT("PlayWithVideoBooster");
}
void GamePlayMenu::CountOfferDown(int secs) { NOT_BUILT("CountOfferDown"); }
void GamePlayMenu::RefreshPartyBox() { NOT_BUILT("RefreshPartyBox"); }
void GamePlayMenu::Report(EChoice choice) const { NOT_BUILT("Report"); }
Callback GamePlayMenu::Unlocking(Callback then) {
    NOT_BUILT("Unlocking");
    return {};
}
bool GamePropMenu::EnterLevelRevive(OnRevive on_revive, Callback on_give_up) {
    NOT_BUILT("EnterLevelRevive");
    return {};
}
void GamePropMenu::ExitLevelRevive(Callback then) { NOT_BUILT("ExitLevelRevive"); }
void GamePropMenu::RefreshLevelRevive() { NOT_BUILT("RefreshLevelRevive"); }
bool GamePropMenu::EnterLevelProp(int booster_id, Callback on_bought) {
    NOT_BUILT("EnterLevelProp");
    return {};
}
void GamePropMenu::RefreshLevelProp(int booster_id) { NOT_BUILT("RefreshLevelProp"); }
void GamePropMenu::RefreshShownPanel() { NOT_BUILT("RefreshShownPanel"); }
void GamePropMenu::RefreshReviveTotalGem(int price) { NOT_BUILT("RefreshReviveTotalGem"); }
void GamePropMenu::RefreshReviveTotalGemAdd(int gems) { NOT_BUILT("RefreshReviveTotalGemAdd"); }
void GamePropMenu::EnterContinousTips() { NOT_BUILT("EnterContinousTips"); }
void GamePropMenu::ExitContinousTips() { NOT_BUILT("ExitContinousTips"); }
void GamePropMenu::InitView(Node* root) { NOT_BUILT("InitView"); }
void GamePropMenu::RefreshTexts() { NOT_BUILT("RefreshTexts"); }
void GamePropMenu::RefreshData() { NOT_BUILT("RefreshData"); }
void GamePropMenu::Close() { NOT_BUILT("Close"); }
bool GamePropMenu::OnBackKeyPressed() {
    NOT_BUILT("OnBackKeyPressed");
    return {};
}
bool GamePropMenu::ShowBoard(Widget* board, const std::string& operation) {
    NOT_BUILT("ShowBoard");
    return {};
}
void GamePropMenu::ArrangeRevive(bool has_stock) { NOT_BUILT("ArrangeRevive"); }
void GamePropMenu::ReviveForStockOrGems() { NOT_BUILT("ReviveForStockOrGems"); }
void GamePropMenu::ReviveForVideo() { NOT_BUILT("ReviveForVideo"); }
void GamePropMenu::GiveUp() { NOT_BUILT("GiveUp"); }
void GamePropMenu::Revive(bool by_video, bool by_gift) { NOT_BUILT("Revive"); }
void GamePropMenu::Report(EReviveAction action) { NOT_BUILT("Report"); }
GiftInfo* GamePropMenu::OfferedGift() {
    NOT_BUILT("OfferedGift");
    return {};
}
void GamePropMenu::ShowGift(GiftInfo& gift) { NOT_BUILT("ShowGift"); }
void GamePropMenu::BuyGift(GiftInfo& gift) { NOT_BUILT("BuyGift"); }
void HudGoal::RefreshCurObjective() { NOT_BUILT("RefreshCurObjective"); }
void HudGoal::RefreshLevelInfoPropFlag() { NOT_BUILT("RefreshLevelInfoPropFlag"); }
void HudGoal::RefreshActivityGoodsNum() { NOT_BUILT("RefreshActivityGoodsNum"); }
void HudGoal::RefreshHardLevelReward(int step, Callback done) {
    NOT_BUILT("RefreshHardLevelReward");
    Run(done);
}
Node* HudGoal::GetEffectObjective() const {
    NOT_BUILT("GetEffectObjective");
    return {};
}
void HudGoal::EffectObjectiveIcon() { NOT_BUILT("EffectObjectiveIcon"); }
void HudGoal::EffectGoodsIcon() { NOT_BUILT("EffectGoodsIcon"); }
void HudGoal::EffectConditionFailed(int condition_type, Rect place, float secs, Callback done) {
    NOT_BUILT("EffectConditionFailed");
    Run(done);
}
void HudGoal::LevelEnd() { NOT_BUILT("LevelEnd"); }
void HudGoal::DoLevelEnd() { NOT_BUILT("DoLevelEnd"); }
void HudGoal::BindGoal(Node* strip) { NOT_BUILT("BindGoal"); }
void HudGoal::ResetGoal() { NOT_BUILT("ResetGoal"); }
void HudGoal::ShowGoal() { NOT_BUILT("ShowGoal"); }
void HudGoal::BeginGoal() { NOT_BUILT("BeginGoal"); }
void HudGoal::EmptyGoalBar() { NOT_BUILT("EmptyGoalBar"); }
void HudGoal::ShowHardMarks() { NOT_BUILT("ShowHardMarks"); }
void HudGoal::ShowGoods() { NOT_BUILT("ShowGoods"); }
void HudGoal::CheerOnce() { NOT_BUILT("CheerOnce"); }
void HudLimit::StartLevelLimitTips() { NOT_BUILT("StartLevelLimitTips"); }
void HudLimit::EndLevelLimitTips() { NOT_BUILT("EndLevelLimitTips"); }
void HudLimit::BindLimit(Node* strip) { NOT_BUILT("BindLimit"); }
void HudLimit::ResetLimit() { NOT_BUILT("ResetLimit"); }
void HudLimit::ShowLimit() { NOT_BUILT("ShowLimit"); }
void HudLimit::Warn(bool is_short, bool pulse) { NOT_BUILT("Warn"); }
void HudCombo::RefreshComboTips(int stage) { NOT_BUILT("RefreshComboTips"); }
void HudCombo::RefreshComboEffect(Vec2 place) { NOT_BUILT("RefreshComboEffect"); }
void HudCombo::RefreshComboEffect(int stage, Vec2 place) { NOT_BUILT("RefreshComboEffect"); }
void HudCombo::UpdateComboDuration(float secs) { NOT_BUILT("UpdateComboDuration"); }
void HudCombo::PauseComboTimer() { NOT_BUILT("PauseComboTimer"); }
void HudCombo::ResumeComboTimer() { NOT_BUILT("ResumeComboTimer"); }
void HudCombo::EffectComboProp() { NOT_BUILT("EffectComboProp"); }
void HudCombo::BindCombo(Node* root, Node* strip) { NOT_BUILT("BindCombo"); }
void HudCombo::ResetCombo() { NOT_BUILT("ResetCombo"); }
void HudCombo::EmptyComboRing() { NOT_BUILT("EmptyComboRing"); }
void HudCombo::Light(int lamps) { NOT_BUILT("Light"); }
void HudCombo::Dress(bool frozen) { NOT_BUILT("Dress"); }
void HudBoosters::RefreshLevelUsePropIcon() { NOT_BUILT("RefreshLevelUsePropIcon"); }
void HudBoosters::RefreshPropLevels() { NOT_BUILT("RefreshPropLevels"); }
void HudBoosters::ActivePropLevelsTimer() { NOT_BUILT("ActivePropLevelsTimer"); }
void HudBoosters::UpdatePropDuration(Callback on_end) { NOT_BUILT("UpdatePropDuration"); }
void HudBoosters::PausePropTimer() { NOT_BUILT("PausePropTimer"); }
void HudBoosters::ResumePropTimer() { NOT_BUILT("ResumePropTimer"); }
void HudBoosters::EffectPropLevelsMenu() { NOT_BUILT("EffectPropLevelsMenu"); }
void HudBoosters::EffectPropWarningBegin() { NOT_BUILT("EffectPropWarningBegin"); }
void HudBoosters::EffectPropWarningEnd() { NOT_BUILT("EffectPropWarningEnd"); }
void HudBoosters::EffectTimeTick(Node* node) { NOT_BUILT("EffectTimeTick"); }
void HudBoosters::RefreshSugarProp() { NOT_BUILT("RefreshSugarProp"); }
void HudBoosters::RefreshCakeProp() { NOT_BUILT("RefreshCakeProp"); }
void HudBoosters::CheckCakeTips() { NOT_BUILT("CheckCakeTips"); }
void HudBoosters::BindBoosters(Node* root, Node* strip) { NOT_BUILT("BindBoosters"); }
void HudBoosters::ResetBoosters() { NOT_BUILT("ResetBoosters"); }
void HudBoosters::CloseBoosters() { NOT_BUILT("CloseBoosters"); }
void HudBoosters::ShowBoosterButtons(bool shown) { NOT_BUILT("ShowBoosterButtons"); }
void HudBoosters::EnableCandy(bool has_time) { NOT_BUILT("EnableCandy"); }
void HudBoosters::StopPropTimer() { NOT_BUILT("StopPropTimer"); }
void HudBoosters::HidePropTimer() { NOT_BUILT("HidePropTimer"); }
std::vector<int> HudBoosters::AttachedBoosters() {
    NOT_BUILT("AttachedBoosters");
    return {};
}
void HudBoosters::WindTimer(float secs) { NOT_BUILT("WindTimer"); }
void HudBoosters::ShowEventBanner() { NOT_BUILT("ShowEventBanner"); }
