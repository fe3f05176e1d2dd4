// A won level pays once more for a video, and in the stores of China once more for a share.
#include "Implementary/Screen/Play/Game/GameResult.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

bool GameResult::IsShowShareReward() {
    const SocialSharedItemList& shares = *PlayerLists::GetSocialSharedItemList();
    return Channel().IsChinaChannel() && !shares.IsCurDayOpenShareForDoubleCoin() &&
           shares.IsOpenChinaShare();
}

void GameResult::OfferDoubling(Button* offer) {
    Node* flag = Find(offer, "Image_double");
    SetText(Find<Text>(flag, "Text_double"), "+" + std::to_string(Level().GetTotalReward()));
    RefreshImageRes(Find<ImageView>(flag, "Image_icon"), Level().GetLevelCoinRes());
    Animations().UIBtnIdle(Find(offer, "Image_icon"));
    offer->Show();
    continue_->SetX(continue_x_);
}

void GameResult::EndDoubling() {
    double_->Hide();
    share_->Hide();
    continue_->SetX(panel(kWon)->Size().x / 2);
    continue_->Show();
    buttons_.Unlock();
}

void GameResult::DoubleReward() {
    const auto pay = [] {
        Level().HandleAdIncome();
        Level().GetLevelAdIncome();
    };
    const Callback paid = LevelFlow::WhileAlive(this, [this] {
        sums_.ShowDoubling(Level().GetTotalReward());
        EndDoubling();
        if (IsShowShareReward() && User().is_enable_share_to_wechat_) OfferDoubling(share_);
    });
    const Callback unpaid = LevelFlow::WhileAlive(this, [this] { EndDoubling(); });
    LevelFlow::AfterClick(double_, [=] { Economy().ForVideo(kDoublingVideo, pay, paid, unpaid); });
}

void GameResult::ShareReward() {
    const auto answered = [this, alive = Weak<Object>(this)](bool shared) {
        if (!alive || !share_->Visible()) return;
        if (!shared) return buttons_.Unlock();
        Level().HandleShareIncome(Level().GetTotalReward());
        Level().GetLevelRewardIncome();
        sums_.ShowDoubling(Level().GetTotalReward());
        EndDoubling();
    };
    LevelFlow::AfterClick(share_, [answered] {
        if (!ShareForCoins(answered)) answered(false);
    });
}
