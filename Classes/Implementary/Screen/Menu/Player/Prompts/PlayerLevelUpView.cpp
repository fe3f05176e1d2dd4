/*
 * Celebrates a new player level and pays its reward. CheckPlayerLevelUp decides whether there is
 * anything to show; EnterLevelUp then fills the pop-up and starts the effects. The get button
 * leads through a click effect to Collect, which asks the economy for the reward and closes the
 * pop-up when that is done. Only then do the caller's callback and the chapters' interface get
 * their turn.
 */
#include "Implementary/Screen/Menu/Player/Prompts/PlayerLevelUpView.h"

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/AnimationTools.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Gift/FireworksView.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "engine/animation/Armature.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(PlayerLevelUpView)

namespace {

constexpr int kHostCheers = 23;

// Sharing to Weibo depends on its own switch alone. Any other target needs the global switch and a
// channel that is neither of the two PC ones.
bool CanShare() {
    if (GameShareView::SharesToWeibo()) return User().is_enable_share_to_weibo_;
    return !Channel().IsGooglePCChannel() && !Channel().IsWin32GooglePlayChannel() &&
           User().is_enable_global_share_;
}

}  // namespace

void PlayerLevelUpView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_levelup",
                     .panel = "Node_bg",
                     .on_back = Popup::Swallow,
                     .closable = false,
                     .gives_up = false,
                     .closes_others = true,
                     .sound_in = kNoSound});
    Bind(panel(), {{"Button_get", get_},
                   {"Button_facebook", share_},
                   {"Image_reward/Image_gem", gem_},
                   {"ani_appear", appear_}});
    host_ = RefreshNpcAni(Find(panel(), "Node_npc"), nullptr, kHostCheers);
    // The place from the layout is kept because ShowButtons moves the button, and it must find its
    // way back when sharing is possible again.
    if (get_) get_beside_share_ = get_->Position().x;
}

// The conditions stop at the first that fails, so nothing opens during a tutorial, with the
// feature off or without a pending reward. On false `close` doesn't run.
bool PlayerLevelUpView::CheckPlayerLevelUp(Callback close) {
    return !RuntimeManagers::SharedTutorManager()->IsTutorRunning(0) && User().is_enable_player_level_ &&
           Player().is_grade_reward_pending() && EnterLevelUp(std::move(close));
}

bool PlayerLevelUpView::EnterLevelUp(Callback close) {
    constexpr float kBeforeFireworks = 0.4f;
    // The caller's callback goes first and the chapters' interface second, whichever way the
    // pop-up came to close.
    const auto gone = [close] {
        Run(close);
        Runtime().HandleAllChapterUIShow();
    };
    if (!ShowPopup("EnterLevelUp", gone)) return false;
    OnClick(get_, [this] {
        // The button is disabled at once, since Collect comes only after the click effect, and a
        // second press in between would collect twice. WhileAlive covers the view going away
        // during that effect.
        get_->SetEnabled(false);
        MapGuides::ShowClick(get_, WhileAlive(this, [this] { Collect(); }));
    });
    OnClick(share_, [] {
        GameShareView::ShareDirectly(GameShareView::UsualTarget(),
                                     {kSharePlayerLevel, Player().level(), ShareScene::LevelUp});
    });
    ShowButtons();
    RefreshNpcAni(nullptr, host_, kHostCheers);
    DelayTimeFunc(
        kBeforeFireworks, [this] { FireworksView::PlayFireworksWithParent(mask(), 0); }, mask());
    RefreshLevelUp();
    return true;
}

void PlayerLevelUpView::ShowButtons() {
    SetShown(share_, CanShare());
    ShowButtonIcon(share_, !GameShareView::SharesToWeibo());
    Breathe(Find(share_, "Image_icon"));
    // Alone, the get button moves to the middle: in a panel 600 wide its x becomes 300. Beside the
    // share button it returns to its place from the layout. This is worked out at each opening,
    // because the switches may have changed.
    if (get_) get_->SetX(CanShare() ? get_beside_share_ : panel()->Size().x / 2);
    PopIn({get_, share_});
}

// The gem is shown again here because Collect hid it the last time. A level without an economy
// entry shows 0 gems.
void PlayerLevelUpView::RefreshLevelUp() {
    constexpr int kAppears = 13;
    constexpr EAudioId kFanfare = 11;
    const EconomyInfo* reward = Player().GetCurLvEconomy();
    SetText(Find<Text>(panel(), "Image_info/Text_level"), Player().GetPlayerLvTitle());
    SetText(Find<Text>(gem_, "Text_gem"), std::to_string(reward ? reward->GetProduce(kWealthGem) : 0));
    SetShown(gem_, true);
    AnimationTools::SharedAnimationTools()->PlayAnimation(appear_, kAppears);
    Sounds().PlayEffect(kFanfare);
}

void PlayerLevelUpView::Collect() {
    // The view is held weakly, since it may be gone when the payment ends. The map's chapters and
    // the share feature don't belong to it and are updated either way.
    const auto paid = [view = Weak<PlayerLevelUpView>(this)] {
        if (view) view->ExitLevelUp();
        if (GameMapView* map = Views().GetCurMapView()) map->RefreshChapters();
        SocialSharedItemList::CollectSocialShareBtnFeature(false, kSharePlayerLevel, Player().level());
    };
    SetShown(gem_, false);
    // If the economy returns false, `paid` is called here, so that the pop-up, which the back key
    // can't close, still goes away.
    if (!Economy().GetPlayerGradeUpReward(paid, gem_)) paid();
}

bool OpenPlayerLevelUp(Callback closed) {
    PlayerLevelUpView* view = Views().GetPlayerLevelUpView();
    return view && view->CheckPlayerLevelUp(std::move(closed));
}
