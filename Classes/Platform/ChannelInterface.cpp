#include "Platform/ChannelInterface.h"

#include "Core/Logger.h"
#include "Core/Singleton.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/PlatformInterface.h"

namespace {

using Channel = ChannelInterface::Channel;

enum Kind { kOverseas, kChina, kChinaOwnAccount };

struct Row {
    Channel channel;
    const char* method;
    const char* name;
    Kind kind;
};

// In the order of asking: the first yes decides.
const Row kChannels[] = {
    {Channel::GooglePlay, "isGooglePlayChannel", "google_play", kOverseas},
    {Channel::GooglePC, "isGooglePCChannel", "google_pc", kOverseas},
    {Channel::Amazon, "isAmazonChannel", "amazon", kOverseas},
    {Channel::Vivo, "isVivoChannel", "vivo", kChinaOwnAccount},
    {Channel::Oppo, "isOppoChannel", "oppo", kChinaOwnAccount},
    {Channel::Huawei, "isHuaweiChannel", "huawei", kChinaOwnAccount},
    {Channel::Taptap, "isTaptapChannel", "taptap", kChina},
    {Channel::Toutiao, "isToutiaoChannel", "toutiao", kChina},
    {Channel::ToutiaoReyun, "isToutiaoReyunChannel", "", kChina},  // named by its application id
    {Channel::Douyin, "isDouyinChannel", "douyin", kChina},
    {Channel::Honor, "isHonorChannel", "honor", kChinaOwnAccount},
    {Channel::Kuaishou, "isKuaishouChannel", "kuaishou", kChina},
    {Channel::M4399, "is4399Channel", "m4399", kChinaOwnAccount},
    {Channel::M233, "is233Channel", "m233", kChinaOwnAccount},
    {Channel::Momoyu, "isMomoyuChannel", "momoyu", kChina},
    {Channel::AliUC, "isAliChannel", "ucsingle", kChinaOwnAccount},
    {Channel::Wdj, "isWdjChannel", "wdj", kChinaOwnAccount},
    {Channel::Bilibili, "isBilibiliChannel", "bilibili", kChinaOwnAccount},
    {Channel::GlobalHuawei, "isGlobalHuaweiChannel", "global_huawei", kOverseas},
    {Channel::HX, "isHXChannel", "hx", kOverseas},
    {Channel::XiaoMi, "isXiaomiChannel", "xiaomi", kChinaOwnAccount},
    {Channel::YingYongBao, "isYingyongbaoChannel", "yingyongbao", kChinaOwnAccount},
};

Kind KindOf(Channel channel) {
    for (const Row& row : kChannels)
        if (row.channel == channel) return row.kind;
    return kOverseas;
}

}  // namespace

ChannelInterface* ChannelInterface::SharedChannelInterface() { return Singleton<ChannelInterface>::Get(); }

void ChannelInterface::PurgeChannelInterface() { Singleton<ChannelInterface>::Purge(); }

void ChannelInterface::InitCheckChannel() {
    if (IsIosChannel()) {
        name_ = UserInfo::SharedUserInfo()->GetUserAreaCode() == "cn" ? "china_ios" : "ios";
    } else {
        for (const Row& row : kChannels) {
            if (!host_facts::AskFlag(host_classes::kCommon, row.method)) continue;
            channel_ = row.channel;
            name_ = row.name;
            break;
        }
        if (channel_ == Channel::ToutiaoReyun) {
            const std::string id = PlatformInterface::SharedPlatformInterface()->GetPackageName();
            if (!id.empty() && id == reyun_application_id) name_ = "ToutiaoReyun";
            if (!id.empty() && id == reyun2_application_id) name_ = "ToutiaoReyun2";
        }
    }
    china_flag = IsChinaChannel();
    Logger::Dev("ChannelInterface", "InitCheckChannel is_china_channel = %s, channel = %s",
                china_flag ? "true" : "false", name_.c_str());
}

bool ChannelInterface::IsChinaChannel() const {
    return china_flag || (!IsIosChannel() && KindOf(channel_) != kOverseas);
}

bool ChannelInterface::IsSelfAccountChinaChannel() const { return KindOf(channel_) == kChinaOwnAccount; }

std::string ChannelInterface::GetCurChannel() const {
    if (!IsIosChannel()) return name_;
    return UserInfo::SharedUserInfo()->IsCnAreaUser() ? "china_ios" : "ios";
}

ChannelInterface::HostClasses ChannelInterface::Classes() const {
    using namespace host_classes;
    if (IsChinaChannel()) return {kChinaStore, kChinaAds, kChinaRealName, nullptr};
    switch (channel_) {
        case Channel::GooglePlay:
            return {kPlayStore, kAds, kRealName, kAdMobAdapter};
        case Channel::Amazon:
            return {kAmazonStore, kAds, kRealName, kMaxAdapter};
        case Channel::GlobalHuawei:
            return {kHuaweiStore, kAds, kRealName, kAds};
        case Channel::HX:
            return {kHXStore, kAds, kRealName, nullptr};
        default:
            return {kPlayStore, kAds, kRealName, nullptr};
    }
}

bool ChannelInterface::IsIosChannel() { return PlatformInterface::SharedPlatformInterface()->IsIOS(); }
bool ChannelInterface::IsChinaUser() { return PlatformInterface::SharedPlatformInterface()->IsChinaLocale(); }
