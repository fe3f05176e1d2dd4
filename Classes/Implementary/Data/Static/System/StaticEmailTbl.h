// Mails that come with the game's tables.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticEmail final : public Row<StaticEmail> {
    COLUMN(int, id, "ID");
    COLUMN(EStringId, title_id, "TitleID");
    COLUMN(EStringId, content_id, "ContentID");
    COLUMN(int, reward_id, "RewardID");      // 0: only a text
    COLUMN(std::string, user_id, "UserID");  // the account that gets the mail; empty: all

public:
    void Read(const rapidjson::Value& json, const char* table);
};

// An online row adds a mail, or replaces the whole mail with its id.
class StaticEmailTbl final : public RowTable<StaticEmail> {
public:
    StaticEmailTbl()
        : RowTable({.tag = "StaticEmailTbl", .online_name = "email_tbl_online", .online_adds_rows = true}) {}
    static StaticEmailTbl* SharedStaticEmailTbl();

    const StaticEmail* static_email(int id) const { return Find(id); }
    const Rows& static_emails() const { return rows(); }
    int static_emails_size() const { return size(); }
};
