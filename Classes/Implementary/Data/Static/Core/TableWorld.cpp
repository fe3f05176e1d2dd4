/*
 * Each answer is fetched from the game's singletons at the time of the call and not kept here, so
 * a table that loads again sees the account and parameters as they are then. The only changeable
 * state is the pointer behind Current(), which Set writes and Get reads. While it is null, Get
 * falls back to a single GameTableWorld.
 */
#include "Implementary/Data/Static/Core/TableWorld.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ABTestGroupTbl.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/Data/Static/Growth/GrowthAreaTbl.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

// Answers what tables ask, from the platform, the account and the online parameters.
class GameTableWorld final : public TableWorld {
public:
    // A suffix that isn't listed here answers false, so a file for a further channel needs a line
    // here before its suffix can match.
    bool IsChannel(const std::string& suffix) const override {
        const ChannelInterface* channel = ChannelInterface::SharedChannelInterface();
        if (suffix == "_china") return channel->IsChinaChannel();
        if (suffix == "_amazon") return channel->IsAmazonChannel();
        if (suffix == "_gp") return channel->IsGooglePlayChannel();
        return suffix == "_win10" && PlatformInterface::SharedPlatformInterface()->IsWin10();
    }

    bool IsChinaChannel() const override {
        return ChannelInterface::SharedChannelInterface()->IsChinaChannel();
    }

    int PlatformType() const override {
        using Test = bool (ChannelInterface::*)() const;
        // The rows are tried from top to bottom and the first test that passes decides, so the
        // order matters if a build answers to more than one. The numbers must agree with those in
        // the override rows; 3 and 8 have no entry and are never returned.
        static const struct {
            int type;
            Test test;
        } kTypes[] = {
            {1, &ChannelInterface::IsGooglePlayChannel},    {2, &ChannelInterface::IsAmazonChannel},
            {4, &ChannelInterface::IsGlobalHuaweiChannel},  {5, &ChannelInterface::IsHXChannel},
            {6, &ChannelInterface::IsGooglePCChannel},      {7, &ChannelInterface::IsBilibiliChannel},
            {9, &ChannelInterface::IsDouyinChannel},        {10, &ChannelInterface::IsHuaweiChannel},
            {11, &ChannelInterface::IsKuaishouChannel},     {12, &ChannelInterface::Is233Channel},
            {13, &ChannelInterface::Is4399Channel},         {14, &ChannelInterface::IsMomoyuChannel},
            {15, &ChannelInterface::IsOppoChannel},         {16, &ChannelInterface::IsTaptapChannel},
            {17, &ChannelInterface::IsToutiaoChannel},      {18, &ChannelInterface::IsAliUCChannel},
            {19, &ChannelInterface::IsVivoChannel},         {20, &ChannelInterface::IsWdjChannel},
            {21, &ChannelInterface::IsXiaoMiChannel},       {22, &ChannelInterface::IsYingYongBaoChannel},
            {23, &ChannelInterface::IsToutiaoReyunChannel}, {24, &ChannelInterface::IsHonorChannel}};
        const ChannelInterface* channel = ChannelInterface::SharedChannelInterface();
        // This comes before the table, so an iOS build gets 0 whatever the other tests would say.
        if (ChannelInterface::IsIosChannel()) return 0;
        for (const auto& row : kTypes)
            if ((channel->*row.test)()) return row.type;
        // A build that no test recognizes counts as type 1, and so gets the same override rows as
        // Google Play.
        return 1;
    }

    std::string UserId() const override { return AuthManager::SharedAuthManager()->GetOstrelUserID(); }
    bool IsNewUserForVersion(int version) const override {
        return UserInfo::SharedUserInfo()->IsNewUserForVersion(version);
    }
    std::string GameVersion() const override {
        return PlatformInterface::SharedPlatformInterface()->GetGameVersion();
    }
    // A player without an area code, or with one that GrowthAreaTbl doesn't know, gets the default
    // Area with id 0 and group type 0. Callers therefore never have to deal with a missing area.
    Area PlayerArea() const override {
        const std::string code = UserInfo::SharedUserInfo()->GetUserAreaCode();
        const GrowthArea* area =
            code.empty() ? nullptr : GrowthAreaTbl::SharedGrowthAreaTbl()->GetAreaFromCode(code);
        return area ? Area{area->id(), area->level_config_group_type()} : Area();
    }

    std::string OnlineName(const std::string& name) const override {
        return OnlineParams().GetOnlineParamNameWithString(name);
    }
    // Nullopt means that the check found no such parameter, which lets the caller tell this case
    // from a parameter whose text is empty.
    std::optional<std::string> OnlineText(const std::string& name) const override {
        if (!OnlineParams().CheckOnlineParam(name)) return std::nullopt;
        return OnlineParams().GetOnlineParamStrByName(name);
    }
    std::optional<std::string> OnlineTable(EOnlineParamId id) const override {
        if (!OnlineParams().CheckOnlineParam(id, OnlineParamTable)) return std::nullopt;
        return OnlineParams().GetOnlineParamTbl(id);
    }
    // Nothing is sorted here: the ascending order that the header promises is that of the
    // container being walked. It matters because the last writer of a cell wins, so the order of
    // groups decides which one prevails.
    std::vector<int> TestGroups() const override {
        std::vector<int> ids;
        for (const auto& [id, group] : ABTestGroupTbl::SharedABTestGroupTbl()->ab_test_group_infos())
            ids.push_back(id);
        return ids;
    }
    bool TestsGroupFilesOnly() const override {
        return UserInfo::SharedUserInfo()->IsDevTestingABTestGroupData();
    }
};

// Returns a reference to the pointer itself, so that Set can assign through it.
TableWorld*& Current() {
    static TableWorld* current = nullptr;
    return current;
}

}  // namespace

// Callers should ask again rather than keep the reference, since a later Set doesn't redirect one
// handed out before.
TableWorld& TableWorld::Get() {
    static GameTableWorld game;
    return Current() ? *Current() : game;
}

// Only the pointer is stored and nothing is ever deleted, so the caller keeps ownership and must
// set null or another world before destroying this one.
void TableWorld::Set(TableWorld* world) { Current() = world; }
