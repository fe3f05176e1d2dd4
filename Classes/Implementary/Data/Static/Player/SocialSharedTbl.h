// What a share posts and pays. The first row that fits is taken, so rows for any data id go last.
#pragma once

#include <optional>

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

// A cell that may be missing; a number counts as an empty link.
struct ShareLink {
    std::optional<std::string> url;
};
bool ReadCell(const rapidjson::Value& cell, ShareLink& link);

class SocialSharedItem final : public Row<SocialSharedItem> {
    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");  // 1 a text, 2 and 3 a picture
    COLUMN(int, image_id, "ImageID");
    COLUMN(EStringId, title_id, "TitleID");
    COLUMN(int, ios_content_id, "IosContentResID");
    COLUMN(int, android_content_id, "AndroidContentResID");
    COLUMN(EStringId, describe_id, "DescribeID");
    COLUMN(ShareLink, plain_link, "Link");
    COLUMN(ShareLink, amazon_link, "LinkForAmazon");
    COLUMN(int, data_type, "DataType");
    COLUMN(IntList, data_ids, "DataID");  // empty: any
    COLUMN(int, reward_id, "RewardID");

public:
    // --- The content and link for this build's channel
    int content_id() const;  // a text for text shares, a picture for shares in China
    std::string link() const;
};

class SocialSharedTbl final : public RowTable<SocialSharedItem> {
public:
    SocialSharedTbl() : RowTable({.tag = "SocialSharedTbl"}) {}
    static SocialSharedTbl* SharedSocialSharedTbl();

    const SocialSharedItem* social_shared_item(int id) const { return Find(id); }
    const Rows& static_social_shared_items_tbl() const { return rows(); }
    int social_shared_items_size() const { return size(); }
};
