// Countries, and the group that each belongs to wherever the game treats regions differently.
#pragma once

#include "Core/Names/OnlineIds.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class GrowthArea final : public Row<GrowthArea> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, area_code, "AreaCode");
    COLUMN(int, activation_group_type, "ActivationGroupType");
    COLUMN(int, revenue_group_type, "RevenueGroupType");
    COLUMN(int, referral_group_type, "ReferralGroupType");
    COLUMN(int, campaign_group_type, "CampaignGroupType");
    COLUMN(int, level_config_group_type, "LevelConfigGroupType");

public:
    // In China the revenue group depends on the store. A developer's test group replaces it in every country.
    void Read(const rapidjson::Value& json, const char* table);
};

class GrowthAreaTbl final : public RowTable<GrowthArea> {
public:
    GrowthAreaTbl()
        : RowTable({.tag = "GrowthAreaTbl", .online_id = OnlineId::kAreaTable, .online_adds_rows = true}) {}
    static GrowthAreaTbl* SharedGrowthAreaTbl();

    // The online table takes the place of the file.
    bool Load(const std::string& path) override;
    void LoadTblFunc(const rapidjson::Value& rows, bool is_modify) override;

    const GrowthArea* area(int id) const { return Find(id); }
    const Rows& areas() const { return rows(); }
    const GrowthArea* GetAreaFromCode(const std::string& code) const {
        return FindFirst(&GrowthArea::area_code, code);
    }
};
