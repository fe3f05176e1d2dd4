/*
 * Turns an event's due reward into a filled panel and pays it when the player leaves. DueReward
 * reads from the activity what to pay and how, Serve stores that serving and fills the panel, and
 * Collect, reached by the get button or the back key, pays and then has CloseServing clear the
 * state and go on to `then_`. BindReward must come first: it sets the id by which Collect,
 * CloseServing and Share find the panel.
 */
#include "Implementary/Screen/Menu/Activity/Party/PartyReward.h"

#include <algorithm>

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/Menu/Gift/FireworksView.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr int kShareOfEvent = 2;

// Objectives minus rewards taken, plus side paths whose own reward is still open. With 3
// objectives, 2 taken and one side path unpaid, 3 - 2 + 1 = 2 are left, so the next reward isn't
// the last yet.
int RewardsLeft(const ActivityInfo& party) {
    const PartyChapters::Chapters side_paths = party.GetBranchPartySubChapters();
    return party.GetObjectiveSize() - party.reward_got_count() +
           static_cast<int>(std::ranges::count(side_paths, false, &ChapterInfo::is_reward_got));
}

void DropIn(Node* cell, float delay) {
    constexpr float kLightTurn = 5;
    Animations().UIRewardBtnEaseIn(cell, delay);
    Animations().NodeRotate(Find(cell, "Image_light"), kLightTurn);
}

}  // namespace

PopupView::Id PartyRewardView::BindReward(Node* root, ShareScene scene, std::string mask) {
    scene_ = scene;
    serving_id_ = BindPanel(
        root, {.mask = std::move(mask), .gives_up = false},
        {.title = "", .time = "", .play = "", .close = "Button_get", .time_out = EventPanel::Stays});
    return serving_id_;
}

PartyServing PartyRewardView::DueReward(ActivityInfo& party) {
    // Two different ends count here. `ends_all` means that one reward is left over all paths,
    // `ends_main_path` that the last objective's reward is due while side paths may still be open.
    // Both set `is_last`, but only `ends_all`, or a party out of time, replaces the text that the
    // party goes on.
    const bool is_of_side_path = party.CanGetBranchPartySubChapterGift(), ends_all = RewardsLeft(party) == 1,
               ends_main_path = !is_of_side_path && party.GetNextRewardIndex() == party.GetLastRewardIndex();
    return {
        .goods = Goods(party.GetCurRewardInfoExt(), Goods::OfLastCity),
        .words = ends_all || party.IsTimeOut() ? party.GetCurRewardTips() : Texts().str(TextId::kPartyGoesOn),
        .is_last = ends_all || ends_main_path,
        .is_feted = is_of_side_path,
        .pay = [&party](Callback paid) {
            // The lambda holds the activity by reference, so the activity must live until Collect
            // has called it.
            return Economy().GetLevelsActivityProgressReward(&party, std::move(paid), nullptr);
        }};
}

void PartyRewardView::Serve(Id id, PartyServing serving, Callback then) {
    serving_ = std::move(serving);
    then_ = std::move(then);
    is_share_clicked_ = false;
    Button *get = Find<Button>(panel(id), "Button_get"), *share = Find<Button>(panel(id), "Button_facebook");
    // A `share` callback of the serving shows the button for any reward; the usual offer needs
    // both the last reward and IsRewardShareOffered. Without a share button the get button moves
    // to the place for one alone.
    const bool shares = serving_.share || (serving_.is_last && GameShareView::IsRewardShareOffered());
    share->SetVisible(shares);
    ShowButtonIcon(share, !GameShareView::SharesToWeibo());
    PlaceAt(get, shares ? "Node_get_beside_share" : "Node_get_alone");
    OnClick(share, [this] { Share(); });
    OnClick(get, [this] { Collect(); });
    PopIn({share, get});
    SetText(Find<Text>(panel(id), "Text_info"), serving_.words);
    ShowGoods(Find(panel(id), "Node_rewards"), serving_.goods);
    SetText(GetChild<Text>(panel(id), "Text_share_tips", false), serving_.share_words);
    if (Node* tip = GetChild<Node>(panel(id), "Node_info", false))
        ShowPrizeTip(tip, share, serving_.share_prize);
    if (serving_.is_last || serving_.is_feted) FireworksView::PlayFireworks();
}

// Gems stand on a tier of their own above the other rewards; without others they stand in the row.
void PartyRewardView::ShowGoods(Node* stand, Goods goods) {
    constexpr float kBetween = 250, kWidest = 690, kGemDelay = 0.3f, kDelay = 0.5f;
    constexpr int kStands = 3;
    Goods gems;
    // Splits the gems off, so that `goods` holds only the rest. If the rest has no icons, the
    // second swap returns the gems to the row, and the tier above stays hidden.
    std::swap(gems.gems, goods.gems);
    if (IconsOf(goods).empty()) std::swap(gems.gems, goods.gems);
    // Energy props go first. The partition is stable, so the others keep their order, and a prop
    // that FindProp doesn't find counts as another one.
    std::stable_partition(goods.props.begin(), goods.props.end(), [](const auto& prop) {
        const FunctionPropInfo* info = FindProp(prop.first);
        return info && info->IsEnergyProp();
    });
    const RewardIcons icons = IconsOf(goods);
    const int count = static_cast<int>(icons.size());

    Node* gem = Find(stand, "Image_gem");
    SetShown({gem, Find(stand, "Image_tier")}, gems.gems > 0);
    if (gems.gems > 0) {
        FillRewardCell(gem, IconsOf(gems).front());
        DropIn(gem, kGemDelay);
    }
    // One stand picture is shown, by the number of icons: none or one takes size 1, five take size
    // 3.
    for (int size = 1; size <= kStands; ++size)
        SetShown(stand, {"Image_stand" + std::to_string(size)}, size == std::clamp(count, 1, kStands));

    Node *row = Find(stand, "Node_items"), *pattern = Find(stand, "Image_prop_template");
    pattern->Hide();
    // The panel may be filled again for the next reward, so the cells of the last one must go.
    row->RemoveAllChildren();
    // Cells stand 250 apart until the row would grow too wide: two keep 250, three get 690 / 3 =
    // 230, four 172.5. The lower bound of 1 avoids a division by zero when there are no icons.
    const float step = std::min(kBetween, kWidest / static_cast<float>(std::max(count, 1)));
    for (int index = 0; index < count; ++index) {
        const Ref<Node> cell = pattern->Clone();
        row->AddChild(cell);
        FillRewardCell(cell, icons[static_cast<size_t>(index)]);
        // Centres the row on x = 0: three cells with a step of 230 stand at -230, 0 and 230.
        cell->SetPosition({step * (static_cast<float>(index) - static_cast<float>(count - 1) / 2), 0});
        DropIn(cell, kDelay);
    }
}

// The back key takes the reward too.
void PartyRewardView::OnClose(Id id) {
    if (id == serving_id_)
        Collect();
    else
        EventView::OnClose(id);
}

void PartyRewardView::Collect() {
    // Disabled before paying, so that another tap on them doesn't start the payment again while it
    // is shown.
    for (const char* name : {"Button_get", "Button_facebook"})
        Find<Widget>(panel(serving_id_), name)->SetEnabled(false);
    const Callback close = WhileOpen([this] { CloseServing(); }, serving_id_);
    // `close` is handed to `pay`, which runs it after the payment. Without a `pay`, or when it
    // returns false, nobody else would close the panel, so it is run here. A `pay` function must
    // therefore not run its callback and also return false.
    if (!serving_.pay || !serving_.pay(close)) close();
}

void PartyRewardView::CloseServing() {
    const int party = event() ? event()->GetActivityID() : 0;
    const bool was_offered = IsShown(Find(panel(serving_id_), "Button_facebook"));
    // Reports only an offer that was visible, was not clicked, and has a shared item for this
    // party. Without an event the id is 0.
    if (was_offered && !is_share_clicked_ && SocialShares().GetSocialSharedItemWithType(kShareOfEvent, party))
        SocialSharedItemList::CollectSocialShareBtnFeature(false, kShareOfEvent, party);
    ActivityHud::RefreshList();
    serving_ = {};
    // `then_` is moved out and the serving cleared before going on, because the next step may call
    // Serve again and set both anew.
    TurnTo(std::exchange(then_, {}), serving_id_);
}

void PartyRewardView::Share() {
    // Set first, so that CloseServing doesn't report the offer as unused. A serving's own callback
    // then takes over completely; the usual way needs an event and otherwise does nothing.
    is_share_clicked_ = true;
    if (serving_.share) {
        SetShown(GetChild<Node>(panel(serving_id_), "Node_info", false), false);
        return serving_.share();
    }
    if (event())
        GameShareView::ShareDirectly(
            GameShareView::UsualTarget(),
            {.kind = kShareOfEvent, .value = event()->GetActivityID(), .scene = scene_});
}
