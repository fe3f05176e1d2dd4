// The season pass: a road of grades. Each grade has a reward on a free track and on one or two paid tracks.
// RoadForm says how the event's two forms differ.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/Road/RoadForm.h"
#include "Implementary/Screen/Menu/Shop/GiftTriggerFeatureBase.h"
#include "Implementary/Screen/View/RewardCells.h"

class GiftInfo;
class PurchaseInfo;
class RoleInfo;
class ScrollView;

class ChefRoadActivityMenuView final : public EventView, public GiftTriggerFeatureBase {
public:
    using EventView::EventView;

    void InitView(Node* root) override;
    bool Enter(const ActivityCall& call);

    static constexpr int kBoxesTag = 7333;  // of the node with the boxes, among the columns

private:
    enum : Id { kEntry, kTrack, kPass, kFinal, kEnd, kHelp, kUpgrade, kBadges };

    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override;
    void OnPlay(Id id) override;
    void OnClose(Id id) override;
    bool IsTimeOver(Id id) const override;
    void OnTimeOver(Id id) override;

    // --- The first pages, and help
    bool EnterNotice(const ActivityCall& call);
    bool EnterStart(const ActivityCall& call);
    bool EnterEnd();
    void EnterHelp();
    void ReportPage(bool has_popped, int page) const;

    // --- The track
    bool EnterTrack(const ActivityCall& call);
    void GoToTrack(Id from);
    void FillTrack(bool is_tutor, int outfit);
    void BuildColumns();
    void FillCell(Node* cell, const ChefRoadInfo& step);
    static void ShowFigure(Node* cell, const RoleInfo* role, int cloth);
    void ShowBuyers();
    void ShowHeader(int grade, int points, int of);
    void Climb(int outfit);
    void CountUp(std::vector<ChefRoadStage> stages);
    void Tick(int from, const ChefRoadStage& stage, const Callback& done);
    void LightColumn(int grade);
    void Settle();
    void DriveTo(int grade, float secs);
    void RefreshCards();
    void SetBusy(bool is_busy);
    void BeginClaim();  // busy until the reward is paid
    void ShowTip(Node* over, const std::string& text, const RewardIcons& icons = {});
    Node* Column(int grade) const;
    Node* Cell(const ChefRoadInfo& step) const;

    // --- Taking rewards
    void Tap(int index);
    void Claim(int index);
    void ClaimAll();
    void ClaimBoxes(const Callback& done);
    void CheckEnd();

    // --- The list of rewards: those due when the time is over, or those that buying the pass would open
    bool EnterFinal(const ActivityCall& call, bool is_offer);
    void FillFinal(bool is_offer);
    void LayOutDue();
    void ClaimFinal();

    // --- Sales
    bool EnterPass(const ActivityCall& call);
    void OpenPass();
    void FillPass();
    void ReportPassOffer(bool by_player);
    void ShowPassRewards();
    void Buy(int track, Id from);
    void EnterUpgrade();
    void Upgrade();
    void EnterBadges();
    void BuyBadges();
    GiftInfo* PassOf(int track) const;
    int UpgradePrice(int grade) const;

    const RoadForm& form() const { return RoadForm::Of(*event()); }

    ScrollView* strip_ = nullptr;
    Node *tip_ = nullptr, *van_ = nullptr;
    struct Due {
        bool is_offer = false;         // only shows what the pass would open
        std::vector<int> rewards;      // ids, also of the boxes' rewards
        std::vector<int> steps;        // to be marked as taken
        std::vector<int> box_rewards;  // ids, drawn at random when the panel opens
    } due_;
    bool is_busy_ = false;
    bool is_in_shop_ = false;  // the visit goes on when the shop closes
};
