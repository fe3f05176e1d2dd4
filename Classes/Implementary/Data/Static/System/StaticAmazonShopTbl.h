// The goods of Amazon's reward campaigns that the mystic shop gives for its tokens. The table has no file.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

// One article on offer, with its price, its texts and the campaign it belongs to.
class StaticAmazonShopItem final : public Row<StaticAmazonShopItem> {
    COLUMN(int, id, "ID");
    COLUMN(int, own_num_limit, "OwnNumLimit");
    COLUMN(int, icon_id, "IconID");
    // Name and description are ids of texts, not the texts themselves.
    COLUMN(EStringId, name_id, "NameID");
    COLUMN(EStringId, describe_id, "DescribeID");
    COLUMN(int, cost, "Cost");
    // The three campaign ids are strings, unlike the numeric `id` by which the table finds its
    // rows.
    COLUMN(std::string, moment_id, "MomentID");
    COLUMN(std::string, campaign_id, "CampaignID");
    COLUMN(std::string, reward_group_id, "RewardGroupID");
};

class StaticAmazonShopTbl final : public RowTable<StaticAmazonShopItem> {
public:
    // Only a tag is set, with neither channel files nor an online name.
    StaticAmazonShopTbl() : RowTable({.tag = "StaticAmazonShopTbl"}) {}
    static StaticAmazonShopTbl* SharedStaticAmazonShopTbl();

    // Can be null, so check the result before use.
    const StaticAmazonShopItem* static_amazon_shop_item(int id) const { return Find(id); }
    const Rows& static_amazon_shop_items_tbl() const { return rows(); }
    int static_amazon_shop_items_size() const { return size(); }
};
