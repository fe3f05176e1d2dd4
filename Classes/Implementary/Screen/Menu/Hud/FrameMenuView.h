// The home screen's HUD: the player, money and energy, events, offers, and the ways to every menu. Other
// views reach it by Views().GetExistFrameMenuView(), and do nothing when there is none.
//
// A full refresh leaves the HUD slid out and locked: the chain of pop-ups slides it in, and the map unlocks
// it.
//
// This class passes most calls on to its parts. Functions that only few callers need are called on the part
// itself, see parts().
#pragma once

#include <memory>
#include <string>

#include "Core/Callback.h"
#include "Implementary/Screen/Menu/Hud/HudBlocks.h"
#include "Implementary/Screen/ViewLogic.h"

class ActivityInfo;
struct HudParts;

class FrameMenuView final : public ViewLogic {
public:
    explicit FrameMenuView(EViewId id);
    ~FrameMenuView() override;

    // --- Slides the blocks of a HudBlock mask, at a HudLayer. A hide enables or disables them, and calls
    // `done` once for each block, and with kWorld once more for each party. A show can only disable them.
    void MenuUIHideAction(int blocks, int layer = HudLayer::kUsual, bool enabled = true, Callback done = {});
    void MenuUIShowAction(int blocks, int layer = HudLayer::kUsual, bool enabled = true,
                          bool immediate = false, Vec2 offset = {});
    // For a menu that covers the HUD but wants some blocks over it: any show now uses these blocks and this
    // layer.
    void SetShowOverride(int blocks = HudBlock::kAll, int layer = HudLayer::kUsual);
    // Shows the blocks above the menus for `secs`; then they go to where the last hide or show wanted them.
    void ShowBlocksFor(int blocks, float secs);
    bool IsBlockIn(int block) const;
    Node* FindWidget(std::string_view path) const;  // "Image_dress", "Node_gem/Image_icon": at any depth

    // --- While the HUD is locked, gems, shop, vouchers and energy take no touches
    void LockUI();
    void UnlockUI();

    // --- Counters. With `show_loss`, a balance below the one shown counts down.
    void RefreshExp();
    void RefreshCoin(bool show_loss);
    void RefreshGem(bool show_loss);
    // Set what a counter shows while something flies in, or while it counts down.
    void RefreshAddExp(int exp, int level);
    void RefreshAddCoin(int coins);
    void ShowCoinsOf(int city, int coins);  // until the next refresh
    void RefreshAddGem(int gems);
    void RefreshLoseCoin(int coins);
    void RefreshLoseGem(int gems);

    // --- Energy. Each `done` runs once.
    void RefreshPlayerEnergy();  // both kinds
    void RefreshPlayerActivityEnergy();
    void ConsumeEnergy(Callback done);
    void ConsumeActivityEnergy(Callback done);
    void ShowConsumeActivityEnergyAni(Callback done);
    void EffectRecoverAllEnergy(int slots, Callback done);
    void EffectRecoverAllActivityEnergy(int slots, Callback done);
    Node* GetLastEnergyItem() const;
    void RefreshAntiAddictionTips();

    // --- Buttons and their badges
    void MenuBtnsOut();  // closes the drop-down menu
    void RefreshMenuMark();
    void RefreshEmailBtn();
    void RefreshMessageBtn();
    void RefreshDressBtn();
    void RefreshGuildBtn();
    void RefreshGuildUserEditBtn();  // the player's avatar
    void RefreshRealNamtBtn();
    void RefreshShopGift();
    void CheckShopMark();
    void CheckChapterWorksMark();
    void CheckFaceboookReceivedEnergyMark();

    // --- Events, by their ids or a HudTag
    void RefreshActivityList();
    Node* GetActivityBtnByName(const std::string& name) const;
    void RefreshZillionaireProgress(ActivityInfo* activity);
    // Returns a copy of the entry. The copy stays in sight while the list is slid out, until the last
    // highlight ends.
    Node* GetActionNode(int tag);
    void HighlightOffActivityBtn(int tag);
    bool IsFlyActionNode() const;
    void ClearActionNode();
    void RegisHandleShowActionFrame();  // from now on the HUD slides in when the last highlight ends

    // --- The long collect's bar. The animation pays one completed stage, then runs `done`, once.
    void RefreshLongCollectActivity(ActivityInfo* activity = nullptr);
    void SetLongCollectActivityEntryEnable(bool enabled);
    void SetLongCollectBusy(bool busy);  // true: the bar stays, even if its event is over
    void DoBeforeRunLongCollectActivityProgressAddAnim(ActivityInfo* activity);
    void RunLongCollectActivityProgressAddAnim(ActivityInfo* activity, Callback done);

    // --- Offers, by their gifts' ids or a HudTag
    void RefreshGiftsList();
    void RefreshDotPopAdGift();
    void updateContinuousLoginCountdown();
    Node* GetNeedAniGift(int tag) const;
    void HighlightOnGift(int tag);
    void HighlightOffGift(int tag);
    void HandleGameGiftPop();  // call it when the shop has closed: may offer a gift

    HudParts& parts() const { return *parts_; }

    void InitView(Node* root) override;
    void AddListeners() override;
    void RefreshTexts() override;
    void RefreshData() override;
    void AdjustUI() override;
    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override;
    void Open() override;
    void Close() override;
    bool CloseAllUI() override { return false; }
    void ShowBtnsUI() override;
    void TouchScreen(Vec2 point) override;
    void ViewResume() override;

private:
    void SetTouchOn(bool on);

    std::unique_ptr<HudParts> parts_;
};
