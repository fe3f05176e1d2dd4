// The store that this build runs in. Decided once at start-up; nearly every rule that differs between
// stores asks here.
#pragma once

#include <string>

#include "engine/base/Object.h"

// Answers questions about the store from the state that InitCheckChannel fills in: channel_, name_
// and china_flag. Until it has run, the questions that compare channel_ say no and the name is
// empty, so it has to come before the code that branches on the store. The comparisons look at
// channel_ alone, while IsChinaChannel and Classes also heed china_flag.
class ChannelInterface : public Object {
public:
    // A build has one value at a time. None is also what remains on iOS, so it doesn't mean that
    // the check has yet to run.
    enum class Channel {
        None,
        GooglePlay,
        GooglePC,
        Amazon,
        Vivo,
        Oppo,
        Huawei,
        Taptap,
        Toutiao,
        ToutiaoReyun,
        Douyin,
        Honor,
        Kuaishou,
        M4399,
        M233,
        Momoyu,
        AliUC,
        Wdj,
        Bilibili,
        GlobalHuawei,
        HX,
        XiaoMi,
        YingYongBao
    };

    static ChannelInterface* SharedChannelInterface();
    static void PurgeChannelInterface();

    void InitCheckChannel();

    bool IsGooglePlayChannel() const { return channel_ == Channel::GooglePlay; }
    bool IsGooglePCChannel() const { return channel_ == Channel::GooglePC; }
    bool IsAmazonChannel() const { return channel_ == Channel::Amazon; }
    bool IsVivoChannel() const { return channel_ == Channel::Vivo; }
    bool IsOppoChannel() const { return channel_ == Channel::Oppo; }
    bool IsHuaweiChannel() const { return channel_ == Channel::Huawei; }
    bool IsTaptapChannel() const { return channel_ == Channel::Taptap; }
    bool IsToutiaoChannel() const { return channel_ == Channel::Toutiao; }
    bool IsToutiaoReyunChannel() const { return channel_ == Channel::ToutiaoReyun; }
    bool IsDouyinChannel() const { return channel_ == Channel::Douyin; }
    bool IsHonorChannel() const { return channel_ == Channel::Honor; }
    bool IsKuaishouChannel() const { return channel_ == Channel::Kuaishou; }
    bool Is4399Channel() const { return channel_ == Channel::M4399; }
    bool Is233Channel() const { return channel_ == Channel::M233; }
    bool IsMomoyuChannel() const { return channel_ == Channel::Momoyu; }
    bool IsAliUCChannel() const { return channel_ == Channel::AliUC; }
    bool IsWdjChannel() const { return channel_ == Channel::Wdj; }
    bool IsBilibiliChannel() const { return channel_ == Channel::Bilibili; }
    bool IsGlobalHuaweiChannel() const { return channel_ == Channel::GlobalHuawei; }
    bool IsHXChannel() const { return channel_ == Channel::HX; }
    bool IsXiaoMiChannel() const { return channel_ == Channel::XiaoMi; }
    bool IsYingYongBaoChannel() const { return channel_ == Channel::YingYongBao; }
    // Reads a flag of its own, not channel_, so it can be true beside any channel.
    bool IsWin32GooglePlayChannel() const { return win32_google_play; }

    bool IsChinaChannel() const;
    bool IsSelfAccountChinaChannel() const;
    // Compares the name stored at start-up; a later change of the user's area shows in
    // GetCurChannel but not here.
    bool IsChinaIOSChannel() const { return name_ == "china_ios"; }
    std::string GetCurChannel() const;
    static bool IsIosChannel();
    static bool IsChinaUser();

    // The host's classes that serve this channel.
    struct HostClasses {
        // These point at the constants of host_classes, which live as long as the program, so
        // nobody frees them.
        const char *store, *ads, *real_name;
        // Null where there is none, so check the channel or the pointer before a call through it.
        const char* ad_adapter;  // loads each kind of ads by itself; most channels have none
    };
    HostClasses Classes() const;

    // InitCheckChannel also sets it for the China channels of its table, and never takes it back.
    bool china_flag = false;         // makes the build a China channel by itself
    bool win32_google_play = false;  // set by the launch

private:
    Channel channel_ = Channel::None;
    std::string name_;
};
