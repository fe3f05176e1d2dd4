#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"

#include "engine/base/Log.h"

// Not registered: nobody meets this view before its parts stand.
struct HudParts {};
FrameMenuView::FrameMenuView(EViewId id) : ViewLogic(id) { NOT_BUILT("the home HUD"); }
FrameMenuView::~FrameMenuView() = default;
void FrameMenuView::MenuUIHideAction(int blocks, int layer, bool enabled, Callback done) {}
void FrameMenuView::MenuUIShowAction(int blocks, int layer, bool enabled, bool immediate, Vec2 offset) {}
void FrameMenuView::SetShowOverride(int blocks, int layer) {}
void FrameMenuView::ShowBlocksFor(int blocks, float secs) {}
bool FrameMenuView::IsBlockIn(int block) const { return {}; }
Node* FrameMenuView::FindWidget(std::string_view path) const { return {}; }
void FrameMenuView::LockUI() {}
void FrameMenuView::UnlockUI() {}
void FrameMenuView::RefreshExp() {}
void FrameMenuView::RefreshCoin(bool show_loss) {}
void FrameMenuView::RefreshGem(bool show_loss) {}
void FrameMenuView::RefreshAddExp(int exp, int level) {}
void FrameMenuView::RefreshAddCoin(int coins) {}
void FrameMenuView::RefreshAddGem(int gems) {}
void FrameMenuView::RefreshLoseCoin(int coins) {}
void FrameMenuView::RefreshLoseGem(int gems) {}
void FrameMenuView::RefreshPlayerEnergy() {}
void FrameMenuView::RefreshPlayerActivityEnergy() {}
void FrameMenuView::ConsumeEnergy(Callback done) { Run(done); }
void FrameMenuView::ConsumeActivityEnergy(Callback done) { Run(done); }
void FrameMenuView::ShowConsumeActivityEnergyAni(Callback done) { Run(done); }
void FrameMenuView::EffectRecoverAllEnergy(int slots, Callback done) { Run(done); }
void FrameMenuView::EffectRecoverAllActivityEnergy(int slots, Callback done) { Run(done); }
Node* FrameMenuView::GetLastEnergyItem() const { return {}; }
void FrameMenuView::RefreshAntiAddictionTips() {}
void FrameMenuView::MenuBtnsOut() {}
void FrameMenuView::RefreshMenuMark() {}
void FrameMenuView::RefreshEmailBtn() {}
void FrameMenuView::RefreshMessageBtn() {}
void FrameMenuView::RefreshDressBtn() {}
void FrameMenuView::RefreshGuildBtn() {}
void FrameMenuView::RefreshGuildUserEditBtn() {}
void FrameMenuView::RefreshRealNamtBtn() {}
void FrameMenuView::RefreshShopGift() {}
void FrameMenuView::CheckShopMark() {}
void FrameMenuView::CheckChapterWorksMark() {}
void FrameMenuView::CheckFaceboookReceivedEnergyMark() {}
void FrameMenuView::RefreshActivityList() {}
Node* FrameMenuView::GetActivityBtnByName(const std::string& name) const { return {}; }
void FrameMenuView::RefreshZillionaireProgress(ActivityInfo* activity) {}
Node* FrameMenuView::GetActionNode(int tag) { return {}; }
void FrameMenuView::HighlightOffActivityBtn(int tag) {}
bool FrameMenuView::IsFlyActionNode() const { return {}; }
void FrameMenuView::ClearActionNode() {}
void FrameMenuView::RegisHandleShowActionFrame() {}
void FrameMenuView::RefreshLongCollectActivity(ActivityInfo* activity) {}
void FrameMenuView::SetLongCollectActivityEntryEnable(bool enabled) {}
void FrameMenuView::SetLongCollectBusy(bool busy) {}
void FrameMenuView::DoBeforeRunLongCollectActivityProgressAddAnim(ActivityInfo* activity) {}
void FrameMenuView::RunLongCollectActivityProgressAddAnim(ActivityInfo* activity, Callback done) {
    Run(done);
}
void FrameMenuView::RefreshGiftsList() {}
void FrameMenuView::RefreshDotPopAdGift() {}
void FrameMenuView::updateContinuousLoginCountdown() {}
Node* FrameMenuView::GetNeedAniGift(int tag) const { return {}; }
void FrameMenuView::HighlightOnGift(int tag) {}
void FrameMenuView::HighlightOffGift(int tag) {}
void FrameMenuView::HandleGameGiftPop() {}
void FrameMenuView::InitView(Node* root) {}
void FrameMenuView::AddListeners() {}
void FrameMenuView::RefreshTexts() {}
void FrameMenuView::RefreshData() {}
void FrameMenuView::AdjustUI() {}
void FrameMenuView::RefreshDataOnScreenSizeChanged(Vec2 old_size) {}
void FrameMenuView::Open() {}
void FrameMenuView::Close() {}
void FrameMenuView::ShowBtnsUI() {}
void FrameMenuView::TouchScreen(Vec2 point) {}
void FrameMenuView::ViewResume() {}
