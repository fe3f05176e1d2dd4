/*
 * Finds the channel at start-up and derives from it what differs between stores. InitCheckChannel
 * asks the host row by row through kChannels and stores the channel, its name and the China flag;
 * the other methods combine these with the row's kind. On iOS the table isn't asked, channel_
 * stays None, and the user's area decides the name.
 */
#include "Platform/ChannelInterface.h"

#include "Core/Logger.h"
#include "Core/Singleton.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/PlatformInterface.h"
#include "Platform/Web/ServiceSettings.h"

namespace {

using StoreId = ChannelInterface::Channel;

// Both China kinds count for IsChinaChannel; only IsSelfAccountChinaChannel tells them apart.
enum Kind { kOverseas, kChina, kChinaOwnAccount };

struct ChannelRow {
    StoreId channel;
    const char* method;
    const char* name;
    Kind kind;
};

// The host is asked in this order; the first yes decides.
const ChannelRow kChannels[] = {
    {StoreId::GooglePlay, "isGooglePlayChannel", "google_play", kOverseas},
    {StoreId::GooglePC, "isGooglePCChannel", "google_pc", kOverseas},
    {StoreId::Amazon, "isAmazonChannel", "amazon", kOverseas},
    {StoreId::Vivo, "isVivoChannel", "vivo", kChinaOwnAccount},
    {StoreId::Oppo, "isOppoChannel", "oppo", kChinaOwnAccount},
    {StoreId::Huawei, "isHuaweiChannel", "huawei", kChinaOwnAccount},
    {StoreId::Taptap, "isTaptapChannel", "taptap", kChina},
    {StoreId::Toutiao, "isToutiaoChannel", "toutiao", kChina},
    {StoreId::ToutiaoReyun, "isToutiaoReyunChannel", "", kChina},  // named by its application id
    {StoreId::Douyin, "isDouyinChannel", "douyin", kChina},
    {StoreId::Honor, "isHonorChannel", "honor", kChinaOwnAccount},
    {StoreId::Kuaishou, "isKuaishouChannel", "kuaishou", kChina},
    {StoreId::M4399, "is4399Channel", "m4399", kChinaOwnAccount},
    {StoreId::M233, "is233Channel", "m233", kChinaOwnAccount},
    {StoreId::Momoyu, "isMomoyuChannel", "momoyu", kChina},
    {StoreId::AliUC, "isAliChannel", "ucsingle", kChinaOwnAccount},
    {StoreId::Wdj, "isWdjChannel", "wdj", kChinaOwnAccount},
    {StoreId::Bilibili, "isBilibiliChannel", "bilibili", kChinaOwnAccount},
    {StoreId::GlobalHuawei, "isGlobalHuaweiChannel", "global_huawei", kOverseas},
    {StoreId::HX, "isHXChannel", "hx", kOverseas},
    {StoreId::XiaoMi, "isXiaomiChannel", "xiaomi", kChinaOwnAccount},
    {StoreId::YingYongBao, "isYingyongbaoChannel", "yingyongbao", kChinaOwnAccount},
};

// None has no row and so counts as overseas, which covers iOS and a host that says yes to nothing.
Kind KindOf(StoreId channel) {
    for (const ChannelRow& row : kChannels)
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
        for (const ChannelRow& row : kChannels) {
            // A method that the host lacks reads as false, so an older host simply falls through
            // to the next row.
            if (!host_facts::AskFlag(host_classes::kCommon, row.method)) continue;
            channel_ = row.channel;
            name_ = row.name;
            break;
        }
        // This channel is shared by two application ids, so the package name settles which name it
        // gets. The check for an empty id keeps an unknown package name from matching a setting
        // that is empty too.
        if (channel_ == StoreId::ToutiaoReyun) {
            const std::string id = PlatformInterface::SharedPlatformInterface()->GetPackageName();
            const ServiceSettings& build = ServiceSettings::Get();
            if (!id.empty() && id == build.reyun_application_id) name_ = "ToutiaoReyun";
            if (!id.empty() && id == build.reyun2_application_id) name_ = "ToutiaoReyun2";
        }
    }
    // IsChinaChannel reads the flag that is set here, so a flag that was already true stays true
    // whatever channel was found.
    china_flag = IsChinaChannel();
    Logger::Dev("ChannelInterface", "InitCheckChannel is_china_channel = %s, channel = %s",
                china_flag ? "true" : "false", name_.c_str());
}

// The flag wins over the channel: with it set, even GooglePlay counts as China. Without it iOS
// never does.
bool ChannelInterface::IsChinaChannel() const {
    return china_flag || (!IsIosChannel() && KindOf(channel_) != kOverseas);
}

// Goes by the table alone and ignores china_flag: Vivo gives true, Taptap false, and GooglePlay
// false even with the flag set.
bool ChannelInterface::IsSelfAccountChinaChannel() const { return KindOf(channel_) == kChinaOwnAccount; }

// On iOS the area is asked anew at each call, so the result can differ from name_, which keeps the
// area of start-up.
std::string ChannelInterface::GetCurChannel() const {
    if (!IsIosChannel()) return name_;
    return UserInfo::SharedUserInfo()->IsCnAreaUser() ? "china_ios" : "ios";
}

ChannelInterface::HostClasses ChannelInterface::Classes() const {
    using namespace host_classes;
    // Comes before the switch so that china_flag overrides the store: GooglePlay with the flag set
    // gets the China classes and no adapter.
    if (IsChinaChannel()) return {kChinaStore, kChinaAds, kChinaRealName, nullptr};
    switch (channel_) {
        case StoreId::GooglePlay:
            return {kPlayStore, kAds, kRealName, kAdMobAdapter};
        case StoreId::Amazon:
            return {kAmazonStore, kAds, kRealName, kMaxAdapter};
        case StoreId::GlobalHuawei:
            // The ads class is its own adapter here, which is why AdServices can start it through
            // ad_adapter as it does the others.
            return {kHuaweiStore, kAds, kRealName, kAds};
        case StoreId::HX:
            return {kHXStore, kAds, kRealName, nullptr};
        // Takes in GooglePC, None and iOS without the flag.
        default:
            return {kPlayStore, kAds, kRealName, nullptr};
    }
}

bool ChannelInterface::IsIosChannel() { return PlatformInterface::SharedPlatformInterface()->IsIOS(); }
bool ChannelInterface::IsChinaUser() { return PlatformInterface::SharedPlatformInterface()->IsChinaLocale(); }
