// Announcements to the player, each with its time and a reward.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticGameNotice final : public Row<StaticGameNotice> {
    COLUMN(int, id, "ID");
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    COLUMN(std::string, start_date, "StartDate");  // "{year,month,day,hour}" in UTC; year -1: no limit
    COLUMN(std::string, end_date, "EndDate");
    COLUMN(EStringId, title, "Title");
    COLUMN(EStringId, sub_title1, "SubTitle1");
    COLUMN(EStringId, sub_desc1, "SubDesc1");
    COLUMN(int, reward_id, "RewardId");

public:
    void Close() { is_open_.on = false; }
};

class StaticGameNoticeTbl final : public RowTable<StaticGameNotice> {
public:
    StaticGameNoticeTbl()
        : RowTable({.tag = "StaticGameNotice", .online_name = "static_game_notice_online"}) {}
    static StaticGameNoticeTbl* SharedStaticGameNoticesTbl();

    // Reads the file, then the online notices, which may add new ones.
    bool Load(const std::string& path) override;
    void LoadTblFunc(const rapidjson::Value& notices, bool is_modify) override;

    const StaticGameNotice* static_notice(int id) const { return Find(id); }
    const Rows& static_notices() const { return rows(); }
    int static_notices_size() const { return size(); }
};
