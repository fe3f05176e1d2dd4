/*
 * Loads the countries from the online table if it can be used and from the file otherwise, and
 * corrects each row's revenue group as it's read.
 */
#include "Implementary/Data/Static/Growth/GrowthAreaTbl.h"

#include <rapidjson/document.h>

#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Platform/ChannelInterface.h"

SHARED_TABLE(GrowthAreaTbl)

void GrowthArea::Read(const rapidjson::Value& json, const char* table) {
    Row::Read(json, table);
    // This comes before the rules for China, so the test group wins there too; a group of 0 leaves
    // the row as the table has it.
    if (const UserInfo* user = UserInfo::SharedUserInfo(); user->is_dev_ && user->dev_ab_test_group_) {
        revenue_group_type_ = user->dev_ab_test_group_;
        return;
    }
    if (area_code_ != "cn") return;
    const ChannelInterface* channel = ChannelInterface::SharedChannelInterface();
    if (channel->IsChinaChannel())
        revenue_group_type_ = 4;
    else if (ChannelInterface::IsIosChannel() || channel->IsAmazonChannel() ||
             channel->IsGlobalHuaweiChannel())
        revenue_group_type_ = 1;
}

bool GrowthAreaTbl::Load(const std::string& path) {
    const UserInfo* user = UserInfo::SharedUserInfo();
    // Debug and sample users get the file, without a try at the online table.
    const bool local = user->is_debug_ || user->is_growth_sample_;
    Clear();
    return (!local && ReplaceOnlineParam()) || RowTable::Load(path);
}

void GrowthAreaTbl::LoadTblFunc(const rapidjson::Value& rows, bool is_modify) {
    ForEachRow(rows, false, [this](int id, const rapidjson::Value& json) {
        // A row without this column is left out altogether, not stored with a group of 0.
        if (!json.HasMember("LevelConfigGroupType")) return;
        this->rows().Put(id, Make<GrowthArea>())->Read(json, "GrowthAreaTbl");
    });
}
