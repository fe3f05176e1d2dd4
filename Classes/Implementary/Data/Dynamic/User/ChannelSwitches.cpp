// What each store offers until the live team says otherwise.
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/ChannelInterface.h"

namespace {

using Channel = ChannelInterface;

enum Offer {
    kGuild = 1,
    kHotUpdate = 2,
    kAssetDelivery = 4,
    kRating = 8,
    kFollow = 16,
    kSupport = 32,
    kWechat = 64,
    kGlobalShare = 128,
    kNoScreenshots = 256,
    kNoCodes = 512,
    kEverySocial = kRating | kFollow | kSupport | kWechat | kGlobalShare
};

template <bool (Channel::*... Is)() const>
bool AnyOf(const Channel& channel) {
    return ((channel.*Is)() || ...);
}

// The first row that fits decides; other stores are like the last.
const struct {
    bool (*is)(const Channel&);
    int offers;
} kStores[] = {{[](const Channel&) { return Channel::IsIosChannel(); },
                kGuild | kHotUpdate | kEverySocial | kNoScreenshots | kNoCodes},
               {AnyOf<&Channel::IsGooglePlayChannel>, kGuild | kAssetDelivery | kEverySocial},
               {AnyOf<&Channel::IsGooglePCChannel>, kAssetDelivery | kFollow | kSupport},
               {AnyOf<&Channel::IsAmazonChannel, &Channel::IsGlobalHuaweiChannel, &Channel::IsHXChannel>,
                kGuild | kFollow | kSupport | kWechat | kGlobalShare},
               {AnyOf<&Channel::IsOppoChannel>, kHotUpdate | kNoScreenshots},
               {AnyOf<&Channel::IsToutiaoChannel, &Channel::IsToutiaoReyunChannel, &Channel::IsDouyinChannel>,
                kSupport | kWechat},
               {AnyOf<&Channel::IsTaptapChannel, &Channel::IsKuaishouChannel, &Channel::IsMomoyuChannel,
                      &Channel::IsAliUCChannel, &Channel::IsWdjChannel>,
                kRating | kFollow | kSupport | kWechat},
               {AnyOf<&Channel::IsXiaoMiChannel, &Channel::IsYingYongBaoChannel, &Channel::IsBilibiliChannel,
                      &Channel::IsHuaweiChannel, &Channel::IsHonorChannel, &Channel::IsVivoChannel,
                      &Channel::Is4399Channel, &Channel::Is233Channel>,
                kNoScreenshots},
               {[](const Channel&) { return true; }, kGuild | kEverySocial}};

}  // namespace

void RemoteSwitches::InitChannelConfig() {
    const auto* store = kStores;
    while (!store->is(*Channel::SharedChannelInterface())) ++store;
    const auto has = [store](Offer offer) { return (store->offers & offer) != 0; };
    is_close_game_guild_ = !has(kGuild);
    are_hot_contents_off_ |= has(kHotUpdate);
    is_use_play_asset_delivery_ = has(kAssetDelivery);
    is_close_google_play_asset_delivery_ = !has(kAssetDelivery);
    is_enable_app_rate_guide_ = has(kRating);
    is_enable_social_follow_ = has(kFollow);
    is_enable_aihelp_ = has(kSupport);
    is_enable_share_to_wechat_ = has(kWechat);
    is_enable_share_to_weibo_ = false;
    is_enable_global_share_ = has(kGlobalShare);
    is_enable_screen_shot_ &= !has(kNoScreenshots);
    is_enable_cdkey_code_ &= !has(kNoCodes);
    UserInfo::SharedUserInfo()->is_enable_cloud_records_ = true;
}
