/*
 * Turns text ids into strings in the current language, fills in values and writes durations. Rows
 * come from the language's file, and online rows are then written over them; LoadTblFunc tells the
 * two apart by `is_modify`. Lookups go through game_string(), which keeps trying to merge online
 * texts until `has_online_` is set. str() hands out a copy, and the sign and time functions edit
 * such copies, so the rows keep their signs for the next call.
 */
#include "Implementary/Data/Static/Core/GameStringTbl.h"

#include <rapidjson/document.h>

#include <cmath>

#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsText.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"

SHARED_TABLE(GameStringTbl)

namespace {

// These are text ids, not amounts: Hour is 501, Minute 502 and Second 503. time_str() passes them
// to str() to get the unit's word in the player's language.
enum Units { Day = 500, Hour, Minute, Second };
constexpr float kMinute = 60, kDay = 86400;

// Changes `text` in place and returns the same reference, so callers can return the result
// directly as a copy.
std::string& Fill(std::string& text, const SignValue& value, const std::string& sign) {
    Utils::replaceSignString(text, sign.c_str(), value.text.c_str(), static_cast<int>(sign.size()));
    return text;
}

// Reads `into` from the first of `keys` that the row has.
template <class Cell>
void ReadFirst(const rapidjson::Value& row, std::initializer_list<std::string> keys, Cell& into) {
    for (const std::string& key : keys) {
        const auto cell = row.FindMember(key.c_str());
        // Only a missing key moves on to the next one. A key that is there but can't be read is
        // logged and ends the search.
        if (cell == row.MemberEnd()) continue;
        // Reads into a copy, so a cell that fails halfway leaves the old value whole.
        if (Cell fresh = into; ReadCell(cell->value, fresh))
            into = std::move(fresh);
        else
            LogWrongCell("GameStringTbl", row, key);
        return;
    }
}

}  // namespace

void GameString::Read(const rapidjson::Value& json, const char* table) {
    text_.clear();
    // Cells that are missing leave a field as it was, so both fields get their defaults before the
    // row is read.
    is_fit_ = true;
    ReadOverride(json, nullptr);
}

// With the suffix "EN" the keys are "Text" and then "Text_EN", so a text for all languages wins
// over the language's own. Without a suffix both keys are "Text". A row that has neither keeps its
// present text, which lets an override change only the fit.
void GameString::ReadOverride(const rapidjson::Value& json, const std::string* suffix) {
    const std::string own = suffix ? "_" + *suffix : std::string();
    // Starts from the current value, so a row without the cell writes the same value back.
    OnUnlessSet fit{is_fit_};
    ReadFirst(json, {"Text", "Text" + own}, text_);
    ReadFirst(json, {"IsFit", "IsFit" + own}, fit);
    is_fit_ = fit;
}

void GameStringTbl::LoadTblFunc(const rapidjson::Value& rows, bool is_modify) {
    const Langue* spoken = langue();
    ForEachRow(rows, is_modify, [&](int id, const rapidjson::Value& json) {
        GameString* text = Find(id);
        // The parameter hides the member function rows(), hence `this->`. A row that exists is
        // changed in place, and an override with an unknown id adds a new one.
        if (!text) text = this->rows().Put(id, Make<GameString>());
        if (is_modify)
            text->ReadOverride(json, spoken ? &spoken->suffix() : nullptr);
        else
            text->Read(json, source().tag.c_str());
    });
}

bool GameStringTbl::ReplaceOnlineParam() {
    // After a success the base isn't asked again until ForgetOnline() resets the flag; after a
    // failure each call tries again.
    if (!has_online_) has_online_ = LangueTable::ReplaceOnlineParam();
    return has_online_;
}

// Online texts have replaced those of the file in the rows, so the only way back is to read the
// file again. Without online texts there is nothing to undo.
void GameStringTbl::ForgetOnline() {
    if (!std::exchange(has_online_, false)) return;
    // Lets the next lookup check at once, even at a clock reading of 0: the distance from -1 to 0
    // is already 1.
    last_online_check_ = -1;
    ReadAgain();
}

const GameString* GameStringTbl::game_string(EStringId id) {
    // Online texts may arrive at any moment. But each check is a call to the host, and a screen asks for
    // hundreds of texts in a frame: so check once a second.
    const double now = Clock::Get().Steady();
    if (!has_online_ && std::abs(now - last_online_check_) >= 1) {
        // Set before the request, so a failed check also waits: after one at 10.0, a lookup at
        // 10.9 skips it and one at 11.0 tries again.
        last_online_check_ = now;
        ReplaceOnlineParam();
    }
    return Find(id);
}

std::string GameStringTbl::str(EStringId id, bool merge_online) {
    // Gets past the limit of one check a second in game_string().
    if (merge_online) ReplaceOnlineParam();
    const GameString* row = game_string(id);
    // Id 0 and a table without rows are ordinary cases and give an empty text without a log entry.
    if (!row && id > 0 && size() > 0) LogFault("no text has the number %d", id);
    return row ? row->text() : std::string();
}

bool GameStringTbl::is_str_fit(EStringId id) {
    const GameString* row = game_string(id);
    return row && row->is_fit();
}

std::string GameStringTbl::str_line_feed(EStringId id, bool merge_online) {
    std::string text = str(id, merge_online);
    return Fill(text, "\n", "/");
}

std::string GameStringTbl::str_without_sign(EStringId id, const std::string& sign) {
    std::string text = str(id);
    Utils::removeSignString(text, sign.c_str(), 1);
    return text;
}

std::string GameStringTbl::sign_str(EStringId id, const SignValue& value, const Sign& sign) {
    std::string text = str(id);
    return Fill(text, value, sign);
}

// Builds on sign_str(): "# of ^" with 3 and 10 becomes "3 of ^", then "3 of 10". The versions for
// three and four values extend the chain in the same way.
std::string GameStringTbl::sign2_str(EStringId id, const SignValue& value1, const SignValue& value2,
                                     const Sign& sign1, const Sign& sign2) {
    std::string text = sign_str(id, value1, sign1);
    return Fill(text, value2, sign2);
}

std::string GameStringTbl::sign3_str(EStringId id, const SignValue& value1, const SignValue& value2,
                                     const SignValue& value3, const Sign& sign1, const Sign& sign2,
                                     const Sign& sign3) {
    std::string text = sign2_str(id, value1, value2, sign1, sign2);
    return Fill(text, value3, sign3);
}

std::string GameStringTbl::sign4_str(EStringId id, const SignValue& value1, const SignValue& value2,
                                     const SignValue& value3, const SignValue& value4, const Sign& sign1,
                                     const Sign& sign2, const Sign& sign3, const Sign& sign4) {
    std::string text = sign3_str(id, value1, value2, value3, sign1, sign2, sign3);
    return Fill(text, value4, sign4);
}

// Picks the two units by size: 59 gives minutes and seconds, 3900 hours and minutes, 86400 days
// and hours. `minutes_seconds` forces the first form for any length.
std::string GameStringTbl::time_str(float seconds, bool minutes_seconds) {
    using namespace Utils;
    const char* between = UserInfo::SharedUserInfo()->IsCurLangueWithBlock() ? " " : "";
    if (seconds < kMinute || minutes_seconds)
        return toStringGetTimeMinutesFromMinuteSeconds(seconds) + str(Minute) + between +
               toStringGetTimeSecondsFromMinuteSeconds(seconds) + str(Second);
    if (seconds < kDay)
        return toStringGetTimeHoursFromHourMinute(seconds) + str(Hour) + between +
               toStringGetTimeMinutesFromHourMinute(seconds) + str(Minute);
    return toStringGetTimeDaysFromDayHour(seconds) + str(Day) + between +
           toStringGetTimeHoursFromDayHour(seconds) + str(Hour);
}

// Has two fields below a minute, three below a day and four from 86400 seconds on, with days in
// front.
std::string GameStringTbl::time_standard_str(float seconds) {
    using namespace Utils;
    std::string text = toStringForMinuteTime(seconds) + ":" + toStringForSecondTime(seconds);
    if (seconds < kMinute) return text;
    if (seconds < kDay) return toStringForHourTime(seconds) + ":" + text;
    return toStringGetTimeDaysFromDayHour(seconds) + ":" + toStringGetTimeHoursFromDayHour(seconds) + ":" +
           text;
}
