// What each store offers until the live team says otherwise.
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/ChannelInterface.h"

namespace {

using Channel = ChannelInterface;
using Test = bool (*)(const Channel&);

template <bool (Channel::*... Is)() const>
bool AnyOf(const Channel& channel) {
    return ((channel.*Is)() || ...);
}

enum Switch { No, Yes, Same };

struct Row {
    Test is;
    Switch guild_closed, hot_update, close_delivery, use_delivery, rate, follow, support;
    Switch wechat, global_share, codes, screenshot;
};

// The first row that fits decides. Cloud records are on everywhere.
const Row kRows[] = {
    {[](const Channel&) { return Channel::IsIosChannel(); },  //
     No, Yes, Yes, No, Yes, Yes, Yes, Yes, Yes, No, No},
    {AnyOf<&Channel::IsGooglePlayChannel>,  //
     No, Same, No, Yes, Yes, Yes, Yes, Yes, Yes, Same, Same},
    {AnyOf<&Channel::IsGooglePCChannel>,  //
     Yes, Same, No, Yes, No, Yes, Yes, No, No, Same, Same},
    {AnyOf<&Channel::IsAmazonChannel, &Channel::IsGlobalHuaweiChannel, &Channel::IsHXChannel>,  //
     No, Same, Yes, No, No, Yes, Yes, Yes, Yes, Same, Same},
    {AnyOf<&Channel::IsXiaoMiChannel, &Channel::IsYingYongBaoChannel>,  //
     Yes, Same, Yes, No, No, No, No, No, No, Same, No},
    {AnyOf<&Channel::IsOppoChannel>,  //
     Yes, Yes, Yes, No, No, No, No, No, No, Same, No},
    {AnyOf<&Channel::IsBilibiliChannel>,  //
     Yes, Same, Yes, No, No, No, No, No, No, Same, No},
    {AnyOf<&Channel::IsToutiaoChannel, &Channel::IsToutiaoReyunChannel, &Channel::IsDouyinChannel>,  //
     Yes, Same, Yes, No, No, No, Yes, Yes, No, Same, Same},
    {AnyOf<&Channel::IsTaptapChannel, &Channel::IsKuaishouChannel, &Channel::IsMomoyuChannel,
           &Channel::IsAliUCChannel, &Channel::IsWdjChannel>,  //
     Yes, Same, Yes, No, Yes, Yes, Yes, Yes, No, Same, Same},
    {AnyOf<&Channel::IsHuaweiChannel, &Channel::IsHonorChannel, &Channel::IsVivoChannel,
           &Channel::Is4399Channel, &Channel::Is233Channel>,  //
     Yes, Same, Yes, No, No, No, No, No, No, Same, No},
    {[](const Channel&) { return true; },  //
     No, Same, Yes, No, Yes, Yes, Yes, Yes, Yes, Same, Same}};

}  // namespace

void RemoteSwitches::InitChannelConfig() {
    const Channel& channel = *Channel::SharedChannelInterface();
    const Row* row = kRows;
    while (!row->is(channel)) ++row;
    const auto set = [](bool& field, Switch to) {
        if (to != Same) field = to == Yes;
    };
    set(is_close_game_guild_, row->guild_closed);
    set(is_enable_hot_update_, row->hot_update);
    set(is_close_google_play_asset_delivery_, row->close_delivery);
    set(is_use_play_asset_delivery_, row->use_delivery);
    set(is_enable_app_rate_guide_, row->rate);
    set(is_enable_social_follow_, row->follow);
    set(is_enable_aihelp_, row->support);
    set(is_enable_share_to_wechat_, row->wechat);
    set(is_enable_global_share_, row->global_share);
    set(is_enable_cdkey_code_, row->codes);
    set(is_enable_screen_shot_, row->screenshot);
    is_enable_share_to_weibo_ = false;
    UserInfo::SharedUserInfo()->is_enable_cloud_records_ = true;
}
