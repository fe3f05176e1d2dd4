// What each store offers until the live team says otherwise.
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/ChannelInterface.h"

namespace {

using Store = ChannelInterface;

// Each offer is one bit, so a row can join them with |. The two kNo values work the other way
// round: having the bit takes something away.
enum StoreOffer {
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

// Makes a plain function out of one or more member checks, so that it fits the `is` pointer of a
// row. IsIosChannel is called without an object and therefore has a lambda of its own.
template <bool (Store::*... Is)() const>
bool AnyOf(const Store& channel) {
    return ((channel.*Is)() || ...);
}

// The first row whose `is` holds counts; the last one is for all other stores.
const struct {
    // Order matters where two checks could hold for the same channel: the earlier row wins.
    bool (*is)(const Store&);
    int offers;
} kStores[] = {{[](const Store&) { return Store::IsIosChannel(); },
                kGuild | kHotUpdate | kEverySocial | kNoScreenshots | kNoCodes},
               {AnyOf<&Store::IsGooglePlayChannel>, kGuild | kAssetDelivery | kEverySocial},
               {AnyOf<&Store::IsGooglePCChannel>, kAssetDelivery | kFollow | kSupport},
               {AnyOf<&Store::IsAmazonChannel, &Store::IsGlobalHuaweiChannel, &Store::IsHXChannel>,
                kGuild | kFollow | kSupport | kWechat | kGlobalShare},
               {AnyOf<&Store::IsOppoChannel>, kHotUpdate | kNoScreenshots},
               {AnyOf<&Store::IsToutiaoChannel, &Store::IsToutiaoReyunChannel, &Store::IsDouyinChannel>,
                kSupport | kWechat},
               {AnyOf<&Store::IsTaptapChannel, &Store::IsKuaishouChannel, &Store::IsMomoyuChannel,
                      &Store::IsAliUCChannel, &Store::IsWdjChannel>,
                kRating | kFollow | kSupport | kWechat},
               {AnyOf<&Store::IsXiaoMiChannel, &Store::IsYingYongBaoChannel, &Store::IsBilibiliChannel,
                      &Store::IsHuaweiChannel, &Store::IsHonorChannel, &Store::IsVivoChannel,
                      &Store::Is4399Channel, &Store::Is233Channel>,
                kNoScreenshots},
               {[](const Store&) { return true; }, kGuild | kEverySocial}};

}  // namespace

// Plain assignments overwrite what was set before, so values from the live team have to be applied
// after this call.
void RemoteSwitches::InitChannelConfig() {
    // The loop has no end check. It relies on the last row, whose `is` is true for every store.
    const auto* store = kStores;
    while (!store->is(*Store::SharedChannelInterface())) ++store;
    // For example, Oppo has 2 | 256 = 258: the bit 256 is found, the bit 1 for the guild isn't.
    const auto has = [store](StoreOffer offer) { return (store->offers & offer) != 0; };
    is_close_game_guild_ = !has(kGuild);
    // With |= a flag that is already true stays true, whatever the row says.
    are_hot_contents_off_ |= has(kHotUpdate);
    is_use_play_asset_delivery_ = has(kAssetDelivery);
    is_close_google_play_asset_delivery_ = !has(kAssetDelivery);
    is_enable_app_rate_guide_ = has(kRating);
    is_enable_social_follow_ = has(kFollow);
    is_enable_aihelp_ = has(kSupport);
    is_enable_share_to_wechat_ = has(kWechat);
    is_enable_share_to_weibo_ = false;
    is_enable_global_share_ = has(kGlobalShare);
    // With &= the row can only switch these two off; a false from before stays.
    is_enable_screen_shot_ &= !has(kNoScreenshots);
    is_enable_cdkey_code_ &= !has(kNoCodes);
    UserInfo::SharedUserInfo()->is_enable_cloud_records_ = true;
}
