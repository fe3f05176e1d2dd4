// Announcements on the title screen of the Windows 10 build.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

// One row is one announcement: a switch, a start date with a duration, and string ids for its
// texts and links. The table does no date arithmetic; the date stays text, so a reader of the row
// has to split it before the duration can be added.
class StaticAnnouncement final : public Row<StaticAnnouncement> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    COLUMN(std::string, date, "Date");  // "year|month|day"
    // 86400 makes one day.
    COLUMN(int, duration, "Duration");  // seconds
    COLUMN(EStringId, title_id, "TitleID");
    COLUMN(EStringId, content_id, "ContentID");
    COLUMN(EStringId, fb_name_id, "FBNameID");
    COLUMN(EStringId, dc_name_id, "DCNameID");
    // The links are string ids like the names, so an address is looked up as a text and not stored
    // in the row.
    COLUMN(EStringId, fb_link_id, "FBLinkID");
    COLUMN(EStringId, dc_link_id, "DCLinkID");
    COLUMN(EStringId, share_name_id, "ShareNameID");
    COLUMN(EStringId, share_link_id, "ShareLinkID");
};

class StaticAnnouncementTbl final : public RowTable<StaticAnnouncement> {
public:
    StaticAnnouncementTbl() : RowTable({.tag = "StaticAnnouncementTbl"}) {}
    static StaticAnnouncementTbl* SharedStaticAnnouncementTbl();

    // Null if no row has this id.
    const StaticAnnouncement* static_announcement(int id) const { return Find(id); }
    const Rows& static_announcement_tbl() const { return rows(); }
};
