/*
 * Owns the HUD's parts and turns calls from other views into calls on one or a few of them.
 * InitView() builds the parts on the view's root, and the other methods use them without a check,
 * so it has to come first. RefreshData() brings the HUD up to date while it is locked and slid
 * out, Open() and Close() are passed on to the parts that need them, and ViewResume() catches up
 * on what may have changed in the meantime. The event and gift lists are refreshed from several of
 * these places.
 */
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"

#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/Menu/Shop/SignIn/SevenDaySignView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "engine/widgets/Widget.h"

REGISTER_VIEW(FrameMenuView)

FrameMenuView::FrameMenuView(EViewId id) : ViewLogic(id) {}
// Defined here, where HudParts is a complete type; the header only declares it, and the unique_ptr
// needs the full type to delete it.
FrameMenuView::~FrameMenuView() = default;

// --- Life

void FrameMenuView::InitView(Node* root) { parts_ = std::make_unique<HudParts>(root); }

void FrameMenuView::AddListeners() {
    // The event's argument is ignored, so both counters are refreshed whichever balance changed.
    // Passing true lets a spent amount count down.
    AddListener("CURRENCY_CHANGE", [this](void*) {
        RefreshGem(true);
        RefreshCoin(true);
    });
    AddListener("ACHIEVEMENT_REWARD", [this](void*) { CheckChapterWorksMark(); });
}

void FrameMenuView::RefreshTexts() {
    parts_->buttons.RefreshTexts();
    RefreshAntiAddictionTips();
}

// The order matters at the start: the blocks that fit the screen are chosen, touches are locked
// and the slides are reset and hidden, and only then are the contents filled in.
void FrameMenuView::RefreshData() {
    HudParts& hud = *parts_;
    const bool in_party = Screens().IsCurSingleActivityScreen();
    // A party screen swaps the usual energy for the activity energy and has no player or menu
    // block. Exactly one of the two energy blocks is shown.
    SetShown({FindWidget("Node_player"), FindWidget("Node_menu"), hud.energy.block()}, !in_party);
    SetShown(hud.activity_energy.block(), in_party);
    LockUI();
    hud.slides.Reset();
    // The blocks stay enabled although they are hidden. What keeps touches away from the counters,
    // buttons and energy is the lock above.
    hud.slides.Hide(HudBlock::kAll, HudLayer::kUsual, true, {});
    hud.counters.RefreshData();
    RefreshPlayerEnergy();
    hud.offers.RefreshShopGift();
    hud.buttons.RefreshData();
    hud.corner.RefreshData();
    RefreshActivityList();
    RefreshGiftsList();
    RefreshAntiAddictionTips();
}

void FrameMenuView::AdjustUI() {
    // While the tutor manager reports a running tutorial, the blocks are left where they are,
    // since a tutorial may be pointing at them.
    if (!RuntimeManagers::SharedTutorManager()->IsTutorRunning(TutorId::kNone)) parts_->slides.AdjustUI();
}

// The blocks are scaled to the new size first, then the slides get the difference. Growing from
// 1000 x 600 to 1200 x 600 passes on (200, 0), and a shrinking screen gives negative values.
void FrameMenuView::RefreshDataOnScreenSizeChanged(Vec2 old_size) {
    parts_->adapter.Adapt();
    parts_->slides.Resize(parts_->root->Size() - old_size);
}

void FrameMenuView::Open() {
    parts_->counters.Open();
    parts_->energy.Open();
    parts_->activity_energy.Open();
    parts_->buttons.Open();
    parts_->corner.Open();
}

// Stops both kinds of energy and clears the event list. The parts themselves live on until the
// view is destroyed, so Open() can follow again.
void FrameMenuView::Close() {
    parts_->energy.Stop();
    parts_->activity_energy.Stop();
    parts_->activities.Clear();
}

// What is unlocked is refreshed before the two lists. Unlike RefreshData(), this neither locks the
// HUD nor slides it out.
void FrameMenuView::ShowBtnsUI() {
    parts_->buttons.RefreshUnlocked();
    RefreshActivityList();
    RefreshGiftsList();
}

// A touch anywhere closes the level tips, so the position isn't needed.
void FrameMenuView::TouchScreen(Vec2) { parts_->counters.HideLevelTips(); }

void FrameMenuView::ViewResume() {
    // A new day may have brought a sign-in gift. While the sign-in board is open it still pays the old one,
    // so the mark stays as it is.
    SevenDaySignView* gifts = Views().GetExistSevenDaySignView();
    if (!gifts || !gifts->IsCurUIShow()) RefreshMenuMark();
    // The lists are left alone when there is no current screen, or when that screen reports that
    // its UI is showing.
    if (CurrentScreen() && !CurrentScreen()->IsCurUIShow()) {
        RefreshActivityList();
        RefreshGiftsList();
    }
    parts_->play_time.Resume();
    CloseCityPicker();
}

// --- Slides

void FrameMenuView::MenuUIHideAction(int blocks, int layer, bool enabled, Callback done) {
    // Each block gets its own call of `done`, so it is passed on as a copy that can run several
    // times, not moved as in the energy methods.
    parts_->slides.Hide(blocks, layer, enabled, done);
}
void FrameMenuView::MenuUIShowAction(int blocks, int layer, bool enabled, bool immediate, Vec2 offset) {
    parts_->slides.Show(blocks, layer, enabled, immediate, offset);
}
void FrameMenuView::SetShowOverride(int blocks, int layer) { parts_->slides.SetOverride(blocks, layer); }
// Unlike an ordinary show, this is temporary: the slides part returns the blocks by itself, and
// the caller needn't hide them.
void FrameMenuView::ShowBlocksFor(int blocks, float secs) { parts_->slides.BorrowForFlight(blocks, secs); }
bool FrameMenuView::IsBlockIn(int block) const { return parts_->slides.IsIn(block); }
// Searches below the HUD's root only, so widgets of other views are not found.
Node* FrameMenuView::FindWidget(std::string_view path) const { return FindBelow(parts_->root, path); }

void FrameMenuView::LockUI() { SetTouchOn(false); }
void FrameMenuView::UnlockUI() { SetTouchOn(true); }

// The single place that switches touches for the lock. A new part that must be locked has to be
// added here, or it would stay open to touches while the HUD is slid out.
void FrameMenuView::SetTouchOn(bool on) {
    parts_->counters.SetTouchOn(on);
    parts_->buttons.SetTouchOn(on);
    parts_->energy.SetTouchOn(on);
    parts_->activity_energy.SetTouchOn(on);
}

// --- Counters

void FrameMenuView::RefreshExp() { parts_->counters.RefreshExp(); }
// Reads the real balance again, and so ends whatever amount the methods below have set for an
// animation.
void FrameMenuView::RefreshCoin(bool show_loss) { parts_->counters.Refresh(kWealthCoin, show_loss); }
void FrameMenuView::RefreshGem(bool show_loss) { parts_->counters.Refresh(kWealthGem, show_loss); }
// The bar needs a share of the level, not points, so the points are converted for the level that
// is passed in. That may differ from the player's current level while the gain is still being
// shown.
void FrameMenuView::RefreshAddExp(int exp, int level) {
    parts_->counters.ShowExp(level, Player().GetPlayerExpPercent(exp, level));
}
void FrameMenuView::RefreshAddCoin(int coins) { parts_->counters.ShowGain(kWealthCoin, coins); }
void FrameMenuView::ShowCoinsOf(int city, int coins) { parts_->counters.ShowCoinsOf(city, coins); }
void FrameMenuView::RefreshAddGem(int gems) { parts_->counters.ShowGain(kWealthGem, gems); }
// Takes the number to display during the countdown, and changes no balance. Gains go through
// ShowGain() instead.
void FrameMenuView::RefreshLoseCoin(int coins) { parts_->counters.ShowCount(kWealthCoin, coins); }
void FrameMenuView::RefreshLoseGem(int gems) { parts_->counters.ShowCount(kWealthGem, gems); }

// --- Energy

void FrameMenuView::RefreshPlayerEnergy() {
    // Both kinds are refreshed on any screen, even though only one block is visible, so the hidden
    // one isn't out of date when the screen changes.
    RefreshPlayerActivityEnergy();
    parts_->energy.Refresh();
}
void FrameMenuView::RefreshPlayerActivityEnergy() { parts_->activity_energy.Refresh(); }
// The callback is moved into the part, which from then on has the duty to run it.
void FrameMenuView::ConsumeEnergy(Callback done) { parts_->energy.Consume(std::move(done)); }
void FrameMenuView::ConsumeActivityEnergy(Callback done) { parts_->activity_energy.Consume(std::move(done)); }
void FrameMenuView::ShowConsumeActivityEnergyAni(Callback done) {
    parts_->activity_energy.ShowSpent(std::move(done));
}
void FrameMenuView::EffectRecoverAllEnergy(int slots, Callback done) {
    parts_->energy.ShowRefill(slots, std::move(done));
}
void FrameMenuView::EffectRecoverAllActivityEnergy(int slots, Callback done) {
    parts_->activity_energy.ShowRefill(slots, std::move(done));
}
Node* FrameMenuView::GetLastEnergyItem() const { return parts_->energy.GetLastItem(); }
void FrameMenuView::RefreshAntiAddictionTips() { parts_->play_time.RefreshAntiAddictionTips(); }

// --- Buttons

void FrameMenuView::MenuBtnsOut() { parts_->buttons.MenuBtnsOut(); }
// The marks behind static functions don't belong to this object's parts, so these calls go to the
// class instead of to parts_.
void FrameMenuView::RefreshMenuMark() { HudButtons::RefreshMenuMark(); }
void FrameMenuView::RefreshEmailBtn() { HudButtons::RefreshEmailBtn(); }
void FrameMenuView::RefreshMessageBtn() { HudButtons::RefreshMessageMark(); }
void FrameMenuView::RefreshDressBtn() { parts_->buttons.RefreshDressBtn(); }
void FrameMenuView::RefreshGuildBtn() { parts_->corner.RefreshGuildBtn(); }
// The avatar sits with the counters, not with the guild button.
void FrameMenuView::RefreshGuildUserEditBtn() { parts_->counters.RefreshAvatar(); }
void FrameMenuView::RefreshRealNamtBtn() { parts_->buttons.RefreshRealNamtBtn(); }
void FrameMenuView::RefreshShopGift() { parts_->offers.RefreshShopGift(); }
void FrameMenuView::CheckShopMark() { HudButtons::CheckShopMark(); }
void FrameMenuView::CheckChapterWorksMark() { HudButtons::CheckChapterWorksMark(); }
void FrameMenuView::CheckFaceboookReceivedEnergyMark() { parts_->counters.RefreshFriendsMark(); }

// --- Events

void FrameMenuView::RefreshActivityList() { parts_->activities.RefreshActivityList(); }
Node* FrameMenuView::GetActivityBtnByName(const std::string& name) const {
    return parts_->activities.GetActivityBtnByName(name);
}
void FrameMenuView::RefreshZillionaireProgress(ActivityInfo* activity) {
    parts_->activities.RefreshZillionaireProgress(activity);
}
// Adds to the highlights that are running, so each call needs a matching HighlightOffActivityBtn()
// or a final ClearActionNode(); otherwise the copy stays in sight.
Node* FrameMenuView::GetActionNode(int tag) { return parts_->highlights.GetActionNode(tag); }
void FrameMenuView::HighlightOffActivityBtn(int tag) { parts_->highlights.HighlightOffActivityBtn(tag); }
bool FrameMenuView::IsFlyActionNode() const { return parts_->highlights.IsFlyActionNode(); }
void FrameMenuView::ClearActionNode() { parts_->highlights.ClearActionNode(); }
void FrameMenuView::RegisHandleShowActionFrame() { parts_->highlights.ShowHudAfterwards(); }

void FrameMenuView::RefreshLongCollectActivity(ActivityInfo* activity) {
    parts_->long_collect.Refresh(activity);
}
void FrameMenuView::SetLongCollectActivityEntryEnable(bool enabled) {
    parts_->long_collect.SetEnabled(enabled);
}
void FrameMenuView::SetLongCollectBusy(bool busy) { parts_->long_collect.SetBusy(busy); }
// Call this before RunLongCollectActivityProgressAddAnim(), so that the bar shows the state before
// the gain when the animation starts.
void FrameMenuView::DoBeforeRunLongCollectActivityProgressAddAnim(ActivityInfo* activity) {
    parts_->long_collect.ShowBeforeGain(activity);
}
void FrameMenuView::RunLongCollectActivityProgressAddAnim(ActivityInfo* activity, Callback done) {
    parts_->long_collect.RunGain(activity, std::move(done));
}

// --- Offers

void FrameMenuView::RefreshGiftsList() { parts_->gifts.RefreshGiftsList(); }
void FrameMenuView::RefreshDotPopAdGift() { parts_->offers.RefreshDotPopAdGift(); }
void FrameMenuView::updateContinuousLoginCountdown() { parts_->gifts.updateContinuousLoginCountdown(); }
// Returns the entry in the list itself, not a copy as GetActionNode() does, so it slides out with
// the list. A refresh of the gifts may replace it, so look it up again rather than keep it.
Node* FrameMenuView::GetNeedAniGift(int tag) const { return parts_->gifts.list().Find(tag); }
void FrameMenuView::HighlightOnGift(int tag) { parts_->gifts.HighlightOnGift(tag); }
void FrameMenuView::HighlightOffGift(int tag) { parts_->gifts.HighlightOffGift(tag); }
void FrameMenuView::HandleGameGiftPop() { parts_->offers.HandleGameGiftPop(); }
