// The panel that shows what the player gets, and the window of a role, clothes, avatar or frame just
// unlocked. It grants nothing itself: EconomyManager::PayReward opens it and pays what is collected.
#pragma once

#include <functional>
#include <string>

#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/Screen/PopupView.h"
#include "Implementary/Screen/View/RewardGrids.h"

class ImageView;
class Skeleton;

enum class ERewardMenuItemType { Coins, Gems, Energy, Prop, Coupons };

struct RewardPanel {
    RewardGoods goods = {};
    RewardForm form = {};
    // These run when the player collects, in this order. The panel then stays until ExitRewards; after a
    // video it has closed before `done` runs.
    std::function<void(bool doubled)> on_take = {};
    // For each thing shown. The tag of `item` names its prop or city, see RewardGrids.
    std::function<void(ERewardMenuItemType type, Node* item, int count, bool doubled)> on_item = {};
    Callback done = {};
    Callback double_late = {};  // for a video that ends after the player has collected: pays what it adds
};

class RewardMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterRewards(RewardPanel reward);        // false: another reward shows, and no callback runs
    void SetRewardText(const std::string& text);  // a line below the goods, until the next opening
    void ExitRewards(Callback gone = {});

    // False: the window shows already, or there is no such thing; `closed` doesn't run.
    bool EnterClothRewards(int role, int cloth_index, Callback closed);
    bool EnterHeadRewards(int icon, Callback closed);
    bool EnterHeadFrameRewards(int picture, Callback closed);
    void ExitClothRewards(Callback gone = {});

    void InitView(Node* root) override;
    void RefreshTexts() override;
    void Close() override;

private:
    enum : Id { kReward, kUnlock };

    void ShowButtons(Button* second);  // beside get_; null: only get_ shows
    void DisableButtons();
    void Collect();
    void Double();
    void Share();
    Callback HandOver(bool doubled);  // returns `done`, for the caller to run
    bool EnterUnlock(const char* operation, ImageView* picture, Callback closed);
    static void PlayEnterEffect(Node* place);

    RewardPanel reward_;
    bool is_shared_ = false, is_taken_ = false;

    // Owned by the layout.
    Node *effect_ = nullptr, *board_ = nullptr;
    Text *title_ = nullptr, *line_ = nullptr;
    Button *get_ = nullptr, *double_ = nullptr, *share_ = nullptr;
    struct Unlock {
        Node *effect = nullptr, *role = nullptr;
        ImageView *head = nullptr, *frame = nullptr, *light = nullptr;
        Button* get = nullptr;
    } unlock_;
};
