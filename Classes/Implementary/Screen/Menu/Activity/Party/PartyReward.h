// Base of the parties' menus that pay rewards. The rewards stand on a cake stand, the layout part
// "party-reward"; with the last one come fireworks and an offer to share.
//
//     const Id reward = BindReward(root, ShareScene::SingleParty);
//     if (OpenPanel("EnterReward", call, reward)) Serve(reward, DueReward(*event()), [this] { EndVisit(); });
#pragma once

#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Play/Share/ShareRequest.h"

struct PartyServing {
    Goods goods = {};
    std::string words = {};  // under the title
    bool is_last = false;    // shows fireworks, and offers to share if the store allows it
    bool is_feted = false;   // fireworks alone
    // Pays `goods` and marks them as taken, in one write, and runs `paid` once the payment was shown. False:
    // nothing can be paid, and the panel closes.
    std::function<bool(Callback paid)> pay = {};
    // --- Set these to replace the usual offer to share, in every store and for every reward
    Callback share = {};
    std::string share_words = {};
    const RewardInfo* share_prize = nullptr;
};

class PartyRewardView : public EventView {
public:
    using EventView::EventView;

protected:
    void OnClose(Id id) override;
    Id BindReward(Node* root, ShareScene scene, std::string mask = "Panel_reward");
    // Fills the panel, which is open already. `then` runs when the panel has closed, and shows the next panel
    // or calls EndVisit.
    void Serve(Id id, PartyServing serving, Callback then);
    // The reward of the lowest objective that is reached and unpaid.
    static PartyServing DueReward(ActivityInfo& party);

private:
    void ShowGoods(Node* stand, Goods goods);
    void Collect();
    void Share();
    void CloseServing();

    ShareScene scene_ = ShareScene::RewardPanel;
    Id serving_id_ = -1;
    PartyServing serving_;
    Callback then_;
    bool is_share_clicked_ = false;
};
