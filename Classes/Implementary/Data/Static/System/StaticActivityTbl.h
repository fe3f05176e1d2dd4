// Timed events: their kind, their dates, and the objectives with their rewards.
#pragma once

#include <array>

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/Data/Static/System/FontStyle.h"

using EActivityResIndex = int;  // a place in "ResIds"; what stands there depends on the kind's menus

class StaticActivity final : public Row<StaticActivity> {
    COLUMN(int, id, "ID");
    COLUMN(EActivityType, type, "Type");
    COLUMN(int, sub_type, "SubType");    // what the event counts; for a party, its map
    COLUMN(EViewId, view_id, "ViewID");  // only for chef roads
    COLUMN(std::string, name, "Name");
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    COLUMN(int, progress_level_limit, "ProgressLevelLimit");  // a level that must have been passed
    COLUMN(int, date_type, "DateType");
    COLUMN(std::string, date, "Date");
    COLUMN(int, duration, "Duration");  // seconds from the first day's midnight
    COLUMN(IntList, objectives, "Objectives");
    COLUMN(IntList, reward_ids, "RewardIds");
    COLUMN(IntList, values, "Values");
    COLUMN(int, icon_id, "IconID");
    COLUMN(int, element_res_id, "ElementResID");
    COLUMN(IntList, gift_ids, "GiftIds");
    COLUMN(EStringId, activity_string_id, "ActivityNameID");
    COLUMN(EStringId, activity_tips_id, "ActivityTipsID");
    COLUMN(IntList, role_ids, "RoleIds");
    COLUMN(IntList, notify_ids, "NotifyIds");  // two reminders: of the event's first day, and of its end
    COLUMN(IntList, res_ids, "ResIds");
    COLUMN(std::string, font_outline_color, "FontOutLineColor");
    COLUMN(IntList, custom_record, "CustomRecord");
    COLUMN(IntLists, font_colors, "FontColorsEx");                 // r, g, b, a
    COLUMN(IntLists, font_outline_colors, "FontOutLineColorsEx");  // r, g, b, a, width

public:
    // --- Kind
    const ActivityKind& kind() const { return ActivityKind::Of(type_); }
    bool is(KindSet kinds) const { return kinds.Has(type_); }
    EViewId menu() const { return is(ActivityKinds::kChefRoads) && view_id_ != 0 ? view_id_ : kind().menu; }
    // What the event counts: combos, customers, dishes or drinks. 0 for kinds that leave no choice.
    int goods() const { return is(ActivityKinds::kNamingTheirGoods) ? sub_type_ : 0; }

    // --- Dates
    enum EDateType {
        kWeekly,   // "0|weekday", Monday is 1
        kRota,     // "slot|weekday": similar events take turns, week by week
        kMonthly,  // "0|day"
        kYearly,   // "month|day"
        kOnce      // "year|month|day"
    };
    std::array<int, 3> date_numbers() const;  // -1 for each number that `date` lacks

    // --- Entries of the lists; 0 for an index outside
    int reward_size() const { return static_cast<int>(reward_ids_.size()); }
    int reward_id(int index) const;
    int value(int index) const;
    int gift_size() const { return static_cast<int>(gift_ids_.size()); }
    int gift_id(int index) const;
    int role_size() const { return static_cast<int>(role_ids_.size()); }
    int role_id(int index) const;
    int date_notify_id() const;
    int reward_notify_id() const;

    // --- Objectives as thresholds, as most kinds have them. Index -1: no such objective.
    int objectives_size() const { return static_cast<int>(objectives_.size()); }
    int objective(int index) const;
    int objective_final() const { return objective(objectives_size() - 1); }
    int objective_index(int progress) const;        // the last objective reached
    int objective_index_equal(int progress) const;  // the objective that equals `progress`
    int objective_fufil_index(int progress) const;  // the kind decides which of the two above
    int objective_pre_index(int progress) const;    // the next objective; the last if `progress` equals it
    bool is_objective_fufil(int index, int progress) const;
    bool objective_all_fufil(int progress) const { return progress >= objective_final(); }

    // --- Objectives as steps that add up, of which the last repeats. -1: beyond all repeats.
    int objectives_fufil_count() const { return objectives_accumulate_count(objectives_size()); }
    int objectives_accumulate_count(int steps) const;
    int objective_award_level(int progress) const;  // how many steps are complete
    int objective_next_count(int progress) const;   // what the current step still needs
    // The progress inside the current step. If a step was just completed: its full size with `whole`, else 0.
    int objective_cur_progress(int progress, bool whole) const;
    bool is_fill_next_obj(int progress) const;  // `progress` has just completed a step

    // --- Pictures and fonts
    std::string GetResourceUIPath() const { return "activity/" + name_ + "/ui"; }
    std::string GetResourceAniPath() const { return "activity/" + name_ + "/ani"; }
    int res_ids_size() const { return static_cast<int>(res_ids_.size()); }
    int get_activity_ui_res(EActivityResIndex index) const;
    int get_welcome_close_res() const { return SheetRes(1, 45); }
    int get_day_work_ui_res() const { return SheetRes(2, 20); }
    int get_menu_ui_res() const { return SheetRes(3, 21); }
    int get_friend_icon_ui_res() const { return SheetRes(4, 23); }
    int get_shop_res() const { return SheetRes(12, 46); }
    int get_welcome_bg_res(bool alternative) const { return SheetRes(15 + alternative, 50 + alternative); }
    int get_homepage_bg_res(bool alternative) const;  // -1: none
    int color_ids_size() const { return static_cast<int>(font_colors_.size()); }
    int color_outline_ids_size() const { return static_cast<int>(font_outline_colors_.size()); }
    FontStyle font_color_index(int index) const {
        return FontStyle::Of(font_colors_, font_outline_colors_, index);
    }
    Color font_outline_color_4b() const;

private:
    friend class StaticActivityTbl;
    int SheetRes(EActivityResIndex of_photo_party, EActivityResIndex of_others) const;
    struct Step {
        int index = -1, done = 0, size = 0;
    };
    Step StepAt(int progress, int repeats) const;
};

class StaticActivityTbl final : public RowTable<StaticActivity> {
public:
    StaticActivityTbl()
        : RowTable({.tag = "StaticActivityTbl",
                    .channel_files = {"_china", "_amazon", "_gp"},
                    .online_name = "static_activity_tbl_online"}) {}
    static StaticActivityTbl* SharedStaticActivityTbl();

    const StaticActivity* static_activity(int id) const { return Find(id); }
    const Rows& static_activity_tbl() const { return rows(); }
    int static_activity_tbl_size() const { return size(); }
    // After how many weeks the row's rota begins again; with null, how many different slots there are.
    int GetWeekNumDayActivityCount(const StaticActivity* activity) const;

    // Of several ranked parties of one kind that a file opens, only the one with the highest id stays open.
    void LoadTblFunc(const rapidjson::Value& rows, bool is_modify) override;
};
