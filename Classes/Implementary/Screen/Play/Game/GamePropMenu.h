// Pop-ups over a level: the offer to go on after a loss, the sale of a booster that the player lacks, and the
// bubble with the streak of wins that is at stake.
#pragma once

#include "Implementary/Screen/Menu/Shop/GiftTriggerFeatureBase.h"
#include "Implementary/Screen/Play/Game/ButtonLock.h"
#include "Implementary/Screen/PopupView.h"

class GiftInfo;
class ImageView;

class GamePropMenu final : public PopupView, private GiftTriggerFeatureBase {
public:
    using PopupView::PopupView;
    using OnRevive = std::function<void(bool by_video, bool by_gift)>;

    // --- Exactly one of the two callbacks runs, when the menu has gone. If EnterLevelRevive returns false,
    // neither runs.
    bool EnterLevelRevive(OnRevive on_revive, Callback on_give_up);
    void ExitLevelRevive(Callback then = {});
    void RefreshLevelRevive();
    Widget* GetStockReviveButton() const;  // null unless the offer shows, with a revive in stock

    // --- `on_bought` only runs after a purchase
    bool EnterLevelProp(int booster_id, Callback on_bought = {});
    void RefreshLevelProp(int booster_id);
    void ExitLevelProp() { HidePopup(); }

    bool IsShown() const { return IsPopupShown(); }
    void RefreshShownPanel();               // call it after gems were bought
    void RefreshReviveTotalGem(int price);  // `price` above 0: the plus leads to the shop
    void RefreshReviveTotalGemAdd(int gems);

    static bool IsStreakAtStake();
    void EnterContinousTips(bool from_pause = false);
    void ExitContinousTips();

    void InitView(Node* root) override;
    void RefreshData() override;
    void Close() override;
    bool OnBackKeyPressed() override;
    bool IsCurUIShow() override;  // false in a level, where offers may cover the menu

private:
    enum EReviveAction { kByVideo, kPaid, kGaveUp, kShown };  // as they are reported

    bool ShowBoard(Widget* board, const std::string& operation);
    void ArrangeRevive(bool has_stock);
    void ReviveForStockOrGems();
    void ReviveForVideo();
    void GiveUp();
    void Revive(bool by_video, bool by_gift);
    static void Report(EReviveAction action);

    // --- The gift that revives (GamePropMenuGift.cpp)
    static GiftInfo* OfferedGift();
    void ShowGift(GiftInfo& gift);
    void ReportGiftEnd() const;
    void BuyGift(GiftInfo& gift);

    // The boards: for a revive in stock, for none in stock, and for the sale of a booster.
    Widget *stocked_ = nullptr, *no_item_ = nullptr, *sale_ = nullptr;
    Widget* board_ = nullptr;  // the board that shows
    Widget *gift_ = nullptr, *sale_close_ = nullptr, *gems_ = nullptr;
    Node* streak_ = nullptr;
    ButtonLock buttons_;
    OnRevive on_revive_;
    Callback on_give_up_;
};
