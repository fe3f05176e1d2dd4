/*
 * Builds the announcement list by merging the notice table with what the save remembers, then
 * picks the one to show. Load reads the table first, because the filter on stored notices looks
 * each one up there. It then carries seen marks and dates over to rows with the same texts, and
 * saves the result. GetSingleGameNotice walks that list in order and returns the first notice that
 * may be shown. Reading, merging and picking share one time test, IsMeetTime.
 */
#include "Implementary/Data/Dynamic/System/Social/GameNoticeList.h"

#include <algorithm>
#include <optional>

#include "Core/Built.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Dynamic/Growth/FeatureInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticGameNoticeTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsSort.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"

REGISTER_BUILT(GameNoticeList)

namespace {

constexpr RecordForm kForm{.prefix = "<",
                           .suffix = ">",
                           .separator = ".",
                           .rows_prefix = "[",
                           .rows_suffix = "]",
                           .row_separator = "|"};

StaticGameNoticeTbl& Table() { return *StaticGameNoticeTbl::SharedStaticGameNoticesTbl(); }

// Reads or writes one notice, depending on the mode of `fields`. The order is the stored format,
// and the eight fields must agree with kFields in ReadGameNotices.
void Fields(RecordFields& fields, GameNoticeInfo& notice) {
    fields.Int(notice.id)
        .Flag(notice.is_seen)
        .Flag(notice.is_open)
        .Text(notice.start_date)
        .Text(notice.end_date);
    fields.Int(notice.title).Int(notice.sub_title).Int(notice.description);
}

// Hours since 1970.
std::optional<int64_t> HourOf(const std::string& date) {
    RecordFields fields(date);
    const int year = fields.NextInt(), month = fields.NextInt(), day = fields.NextInt(),
              hour = fields.NextInt();
    // A date whose year is not positive sets no limit; IsMeetTime treats that side of the period
    // as open.
    if (year <= 0) return std::nullopt;
    // The 64-bit factor widens the product. Day 10 at hour 5 gives 10 * 24 + 5 = 245.
    return Utils::DayNumber(year, Utils::DayOfYear(year, month, day)) * int64_t{24} + hour;
}

}  // namespace

const StaticGameNotice* GameNoticeInfo::static_game_notice() const { return Table().static_notice(id); }

GameNoticeList::GameNoticeList() : StoredList(RecordId::kGameNotices) {}

void GameNoticeList::Load() {
    constexpr EConfigTblID kNoticeTable = 72;
    if (!Table().Load(BuildersDirector::SharedBuildersDirector()->GetDataBuilder()->ConfigFile(kNoticeTable)))
        return LogFault("GameNoticeList: its table did not load");
    ReadGameNotices();
    std::vector<Ref<GameNoticeInfo>> listed;
    for (const auto& [id, row] : Table().static_notices()) {
        Ref<GameNoticeInfo> notice = Make<GameNoticeInfo>();
        // Searches the notices just read from the record, so notices_ may be replaced only after
        // the loop.
        const GameNoticeInfo* same = IsExistSameItem(*row);
        // Last or next year's fair may have the same texts, but keeps its own dates and gift.
        if (same && same->id != id && !IsMeetTime(row->start_date(), row->end_date())) same = nullptr;
        notice->id = id;
        notice->is_seen = same && same->is_seen;
        notice->is_open = row->is_open();
        // A carried-over notice keeps its stored dates, so new dates in the row take effect only
        // once the stored notice has dropped out.
        notice->start_date = same ? same->start_date : row->start_date();
        notice->end_date = same ? same->end_date : row->end_date();
        notice->title = row->title();
        notice->sub_title = row->sub_title1();
        notice->description = row->sub_desc1();
        listed.push_back(notice);
    }
    notices_ = std::move(listed);
    SaveGameNotices();
}

// Forgets notices that are closed or out of their time, so that the live team can show them again.
void GameNoticeList::ReadGameNotices() {
    constexpr int kFields = 8;
    notices_.clear();
    const auto read = [this](RecordFields& fields) {
        if (fields.Left() < kFields) return;
        Ref<GameNoticeInfo> notice = Make<GameNoticeInfo>();
        Fields(fields, *notice);
        // The lookup drops notices whose row is gone from the table.
        if (notice->static_game_notice() && notice->is_open &&
            IsMeetTime(notice->start_date, notice->end_date))
            notices_.push_back(notice);
    };
    RecordFields::ReadRows(Stored(), read, kForm);
}

void GameNoticeList::SaveGameNotices() {
    Store(RecordFields::WriteRows(
        notices_, [](RecordFields& fields, auto& notice) { Fields(fields, *notice); }, kForm));
}

GameNoticeInfo* GameNoticeList::notice_info(int id) const {
    for (const auto& notice : notices_)
        if (notice->id == id) return notice.get();
    return nullptr;
}

// Compares the texts and not the id, so the result can belong to another row.
GameNoticeInfo* GameNoticeList::IsExistSameItem(const StaticGameNotice& row) const {
    for (const auto& notice : notices_)
        if (notice->title == row.title() && notice->sub_title == row.sub_title1() &&
            notice->description == row.sub_desc1())
            return notice.get();
    return nullptr;
}

// Two rows may have the same texts, such as a fair's of this year and the next: the player sees only one of
// them at a time.
GameNoticeInfo* GameNoticeList::GetSingleGameNotice() const {
    const auto is_in_time = [](const auto& notice) {
        return IsMeetTime(notice->start_date, notice->end_date);
    };
    // A notice also meets itself here, so one search covers both its own seen mark and that of a
    // twin that is due now.
    const auto was_seen = [&](const auto& notice) {
        return std::ranges::any_of(notices_, [&](const auto& other) {
            return other->is_seen && other->title == notice->title && other->sub_title == notice->sub_title &&
                   other->description == notice->description && is_in_time(other);
        });
    };
    for (const auto& notice : notices_)
        if (notice->is_open && is_in_time(notice) && !was_seen(notice) && IsPurchaseInShop(*notice))
            return notice.get();
    return nullptr;
}

// A notice shows after the hour of `start` and before that of `end`. Developers see it before `start`, too.
bool GameNoticeList::IsMeetTime(const std::string& start, const std::string& end) {
    // Whole hours are compared: with start 100 and end 200, the notice shows from hour 101 through
    // 199.
    const int64_t now = Clock::Get().Seconds() / 3600;
    const std::optional<int64_t> first = HourOf(start), last = HourOf(end);
    if (last && now >= *last) return false;
    // The early view for developers needs an end date; a notice without one waits for its start
    // even for them.
    return !first || *first < now || (last && User().is_debug_);
}

// Notice 0 is only for players whose purchase failed lately.
bool GameNoticeList::IsPurchaseInShop(const GameNoticeInfo& notice) {
    constexpr int kDays = 7, kResult = 2;
    if (notice.id != 0) return true;
    const FeatureInfo* purchases = Growth().feature(FeatureId::kPurchase);
    const int today = User().game_login_days_;
    // On login day 20 the search runs from day 13 to day 20.
    return purchases && purchases->GetFeatureDataParamCount({today - kDays, today},
                                                            {{ParamId::kPurchaseResult, kResult}}) > 0;
}

bool GameNoticeList::IsMeetLangue(const std::string& languages) {
    std::vector<int> ids;
    Utils::SplitStringToInt(languages, ids);
    // The numbers in the list are one higher than GetCurLangue's: language 0 matches an entry of
    // 1.
    return Utils::ExistVectorElement(ids, User().GetCurLangue() + 1);
}
