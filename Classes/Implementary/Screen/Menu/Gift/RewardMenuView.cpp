// The reward panel.
#include "Implementary/Screen/Menu/Gift/RewardMenuView.h"

#include <optional>
#include <utility>

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"
#include "Implementary/Data/Dynamic/User/AdShows.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "Implementary/Screen/PopupView.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/RewardGrids.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"
#include "engine/base/Log.h"
#include "engine/scene/Node.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(RewardMenuView)

namespace {

constexpr EStringId kRewards = 30037, kConfirm = 30575;
constexpr int kPlaceWithoutButton = 16;
constexpr size_t kFewItems = 3;
constexpr float kFewItemsScale = 1.25f;

// Tells the share list that an item was not shared, but only if the list knows an item of this
// kind and value.
void ReportUnshared(int kind, int value) {
    SocialSharedItemList& shares = SocialShares();
    if (shares.GetSocialSharedItemWithType(kind, value))
        shares.CollectSocialShareBtnFeature(false, kind, value);
}

// Counts the things shown, not their amounts: coins of two cities, 50 gems and no coupons make 2 +
// 0 + 1 + 0 = 3. EnterRewards picks the scale of the board by this.
size_t CountOf(const RewardGoods& goods) {
    return goods.coins.size() + goods.prop_ids.size() + (goods.gems > 0) + (goods.coupons > 0);
}

// Finds out from the tag of a shown item what it stands for. The fixed gem and coupon tags are
// tried first, then the coin tag of each city in the goods, and what is left is looked up as a
// prop id. The count of a prop comes from the tag of its "Text_num" label, not from the goods.
// Without a matching prop or a label the result is empty, and HandOver skips the item.
std::optional<std::pair<ERewardMenuItemType, int>> WhatIs(Node* item, const RewardGoods& goods) {
    const int tag = item->Tag();
    if (tag == RewardGrids::TAG_GEM) return std::pair{ERewardMenuItemType::Gems, goods.gems};
    if (tag == RewardGrids::TAG_COUPON) return std::pair{ERewardMenuItemType::Coupons, goods.coupons};
    for (const auto& [city, coins] : goods.coins)
        if (tag == RewardGrids::GetCoinTag(city)) return std::pair{ERewardMenuItemType::Coins, coins};
    const FunctionPropInfo* prop = PlayerLists::GetFunctionPropList()->function_prop_info_for_id(tag);
    const Node* count = WidgetLookup::GetChild<Node>(item, "Text_num");
    if (!prop || !count) return {};
    return std::pair{prop->IsEnergyProp() ? ERewardMenuItemType::Energy : ERewardMenuItemType::Prop,
                     count->Tag()};
}

}  // namespace

// Sets up two popups in one layout: the reward panel, which mask() and panel() mean without an
// argument, and the unlock window, reached with kUnlock. Both have a "Button_get", so each is
// looked up below its own panel.
void RewardMenuView::InitView(Node* root) {
    // Only collecting closes these panels: if anything else did, the reward would be lost.
    BindPopup(root,
              {.mask = "Panel_reward", .on_back = Popup::Swallow, .closable = false, .gives_up = false});
    // The reward panel swallows the back key, while here the key is tied to the button that closes
    // the window.
    BindPopup(
        root,
        {.mask = "Panel_reward_cloth", .back_keys = {"Button_get"}, .closable = false, .gives_up = false});
    Bind(mask(), {{"enter_effect_node", effect_}});
    Bind(panel(), {{"Image_title/Text_title", title_},
                   {"Node_rewards_new", board_},
                   {"Text_reward", line_},
                   {"Button_get", get_},
                   {"Button_double", double_},
                   {"Button_facebook", share_}});
    Bind(mask(kUnlock), {{"enter_effect_cloth", unlock_.effect}});
    Bind(panel(kUnlock), {{"Node_role", unlock_.role},
                          {"Image_icon", unlock_.head},
                          {"Image_icon2", unlock_.frame},
                          {"Image_light", unlock_.light},
                          {"Button_get", unlock_.get}});
}

void RewardMenuView::RefreshTexts() {
    const RewardForm::Words words = reward_.form.words;
    SetText(title_, words == RewardForm::Purchased ? TextId::kNoMoreAds : kRewards);
    SetTexts(panel(), {{"Button_get/Text_words", words == RewardForm::Purchased ? TextId::kCollectGift
                                                 : words == RewardForm::Confirm ? kConfirm
                                                                                : TextId::kCollectReward}});
}

// Drops the goods, the form and the callbacks that were not used, so that nothing they captured is
// held until the next opening. After a collect the callbacks are gone already, since HandOver took
// them out.
void RewardMenuView::Close() {
    reward_ = {};
    PopupView::Close();
}

// Shows the popup before it touches any member: if another reward is on show, the call is refused
// and that reward keeps its goods, callbacks and flags.
bool RewardMenuView::EnterRewards(RewardPanel reward) {
    if (!ShowPopup("EnterRewards")) return false;
    reward_ = std::move(reward);
    is_shared_ = is_taken_ = false;
    PlayEnterEffect(effect_);
    RefreshTexts();
    RefreshRewardWithScrollView(board_, reward_.goods);
    // Up to three things are drawn larger: 3 give a scale of 1.25, 4 give 1. The scale is set at
    // each opening, because the board keeps the one from the last reward.
    if (board_) board_->SetScale(CountOf(reward_.goods) <= kFewItems ? kFewItemsScale : 1);

    if (line_) line_->Hide();
    OnClick(get_, [this] { Collect(); });
    OnClick(double_, [this] { Double(); });
    OnClick(share_, [this] { Share(); });
    const RewardForm& form = reward_.form;
    // The second button depends on the ad place. -1 means no video, and only then may the share
    // button appear. 16 is a place whose panel offers no video button, and as it isn't -1 it rules
    // out sharing too, so get_ stands alone. Any other place shows double_.
    const bool doubles = form.ad_place != -1 && form.ad_place != kPlaceWithoutButton;
    ShowButtons(doubles                                                                      ? double_
                : form.ad_place == -1 && form.share && GameShareView::IsRewardShareOffered() ? share_
                                                                                             : nullptr);
    return true;
}

// Call this after EnterRewards, which hides the line again at each opening.
void RewardMenuView::SetRewardText(const std::string& text) {
    SetText(line_, text);
    if (line_) line_->Show();
}

void RewardMenuView::ExitRewards(Callback gone) {
    // Taking the kind out of the form makes the report happen once at most, even if this runs
    // twice for one reward. A kind of 0 means there was nothing to share.
    const int share_kind = std::exchange(reward_.form.share_kind, 0);
    if (share_kind != 0 && !is_shared_) ReportUnshared(share_kind, reward_.form.share_value);
    HidePopup(std::move(gone));
}

// The more tempting button stands on the right.
void RewardMenuView::ShowButtons(Button* second) {
    // The layout below needs all three buttons; if one is missing, they stay as the layout has
    // them.
    if (!get_ || !double_ || !share_) return;
    const float width = panel()->Size().x;
    get_->SetEnabled(true);
    double_->SetEnabled(true);
    double_->SetVisible(second == double_);
    share_->SetVisible(second == share_);
    // With a panel 600 wide, get_ stands at 180 beside double_, at 420 beside share_ and at 300
    // when alone.
    get_->SetX(width * (second == double_ ? 0.3f : second == share_ ? 0.7f : 0.5f));
    PopIn({get_, second});
    if (!second) return;
    if (second == share_) ShowButtonIcon(share_, !GameShareView::SharesToWeibo());
    Animations().UIBtnIdle(Find(second, "Image_icon"));
}

void RewardMenuView::DisableButtons() {
    for (Button* button : {get_, double_, share_})
        if (button) button->SetEnabled(false);
}

// Pays the single reward. The flag keeps a second tap from paying again. A visible double_ means
// that a video was on offer, so taking the plain reward counts as passing it over; this is checked
// before HandOver changes anything. The panel isn't hidden here.
void RewardMenuView::Collect() {
    if (is_taken_) return;
    if (double_ && double_->Visible()) ReportVideoPassedOver(reward_.form.ad_place);
    Run(HandOver(false));
}

void RewardMenuView::Double() {
    DisableButtons();
    // Shared between the callbacks, because `rewarded` has to know whether hand_over really paid.
    // It does nothing if the panel is no longer open or the reward was already taken; then
    // double_late pays what the video adds.
    const auto is_doubled = std::make_shared<bool>(false);
    const Callback hand_over = WhileOpen([=, this] {
        if (is_taken_) return;
        *is_doubled = true;
        // HandOver runs first, as the argument, and pays the doubled goods while their items are
        // still on the board. The `done` it returns then runs after the panel has closed.
        ExitRewards(HandOver(true));
    });
    // double_late is copied before the video starts, since reward_ may be emptied by the time the
    // video ends.
    const auto rewarded = [=, double_late = reward_.double_late] {
        hand_over();
        if (!*is_doubled) Run(double_late);
    };
    // Without a reward from the video, the player gets the same choice again, with the buttons
    // enabled.
    const Callback not_rewarded = WhileOpen([this] {
        if (!is_taken_) ShowButtons(double_);
    });
    Economy().ForVideo(reward_.form.ad_place, {}, rewarded, not_rewarded);
}

void RewardMenuView::Share() {
    // Set at the tap, without waiting for a result, so ExitRewards won't report this item as
    // unshared.
    is_shared_ = true;
    GameShareView::ShareDirectly(GameShareView::UsualTarget(),
                                 {reward_.form.share_kind, reward_.form.share_value});
}

// Pays what the panel shows, for both Collect and Double. It first marks the reward as taken, then
// runs on_take once and on_item for each item it can identify. `done` is only returned, because
// Collect runs it at once while Double leaves it to the closing of the panel.
Callback RewardMenuView::HandOver(bool doubled) {
    is_taken_ = true;
    DisableButtons();
    // The callbacks move to a local, so they stay valid even if one of them closes the panel or
    // opens another reward. The form stays behind, because ExitRewards still needs its share kind
    // and value.
    const RewardPanel reward = std::exchange(reward_, {.form = reward_.form});
    if (reward.on_take) reward.on_take(doubled);

    Node* content = GetChild<Node>(board_, "Node_content");
    if (!content || content->Children().empty() || !reward.on_item) return reward.done;
    // The grid may have put its items into a scroll view; then they are children of its container
    // and not of "Node_content".
    if (auto* scroll = dynamic_cast<ScrollView*>(content->Children().front().get()))
        content = scroll->Container();
    // A copy of the list, whose references keep the items alive: on_item gets the node itself and
    // may move or remove it.
    for (const Ref<Node>& item : std::vector(content->Children()))
        if (const auto what = WhatIs(item, reward.goods))
            reward.on_item(what->first, item, what->second, doubled);
    return reward.done;
}

// Starts the burst of light behind either window. The place is emptied first, so that repeated
// openings don't pile up skeletons.
void RewardMenuView::PlayEnterEffect(Node* place) {
    if (!place) return;
    place->RemoveAllChildren();
    SpineTools& figures = *SpineTools::SharedSpineTools();
    Skeleton* burst = figures.AddAnimation("ani/spine/reward/js.json", "", place, 0);
    if (!burst) return;
    burst->Show();
    figures.PlayMixAnimation(burst, "idle1", "idle2", false, 0, true, {}, false);
}
