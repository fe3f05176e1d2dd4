// The game's texts in the player's language. Values replace signs in them: the first value "#", the next ones
// "^", "&" and "*". A "/" is a line break.
#pragma once

#include <string>

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/LangueTable.h"

class GameString final : public Object {
public:
    const std::string& text() const { return text_; }
    bool is_fit() const { return is_fit_; }  // labels choose a font size at which the text fits

    void Read(const rapidjson::Value& json, const char* table);
    // Rows of overrides have one text for all languages ("Text"), or one for each ("Text_" and its suffix).
    void ReadOverride(const rapidjson::Value& json, const std::string* suffix);

private:
    std::string text_;
    bool is_fit_ = false;
};

// A text or a whole number, to put in place of a sign. An empty text leaves the sign where it is.
struct SignValue {
    SignValue(std::string value) : text(std::move(value)) {}
    SignValue(const char* value) : text(value) {}
    SignValue(int value) : text(std::to_string(value)) {}
    std::string text;
};

class GameStringTbl final : public LangueTable<GameString> {
public:
    GameStringTbl()
        : LangueTable(
              {.tag = "GameStringTbl", .channel_files = {"_china"}, .online_name = "string_name_tbl_online"},
              &Langue::file) {}
    static GameStringTbl* SharedGameStringTbl();

    void ChangeLangue(int language) { Change(language); }  // `language`: the number that the platform uses

    // Adds the online texts, once in a run. On purpose: a later change of the language drops them.
    bool ReplaceOnlineParam() override;
    void ForgetOnline();  // drops the online texts when the player signs out

    const GameString* game_string(EStringId id);
    const Rows& game_strings() const { return rows(); }

    // --- Texts; empty without a row. `merge_online` insists on looking for online texts first.
    std::string str(EStringId id, bool merge_online = false);
    bool is_str_fit(EStringId id);
    std::string str_line_feed(EStringId id, bool merge_online = false);
    std::string str_without_sign(EStringId id, const std::string& sign);  // without the first `sign`

    // Values are put in one after the other, so a value that contains a later sign is changed again.
    using Sign = std::string;
    std::string sign_str(EStringId id, const SignValue& value, const Sign& sign = "#");
    std::string sign2_str(EStringId id, const SignValue& value1, const SignValue& value2,
                          const Sign& sign1 = "#", const Sign& sign2 = "^");
    std::string sign3_str(EStringId id, const SignValue& value1, const SignValue& value2,
                          const SignValue& value3, const Sign& sign1 = "#", const Sign& sign2 = "^",
                          const Sign& sign3 = "&");
    std::string sign4_str(EStringId id, const SignValue& value1, const SignValue& value2,
                          const SignValue& value3, const SignValue& value4, const Sign& sign1 = "#",
                          const Sign& sign2 = "^", const Sign& sign3 = "&", const Sign& sign4 = "*");

    // --- Durations
    std::string time_str(float seconds, bool minutes_seconds);  // two units: "01h 05m"
    std::string time_standard_str(float seconds);               // like a clock: "01:05:00"

    void LoadTblFunc(const rapidjson::Value& rows, bool is_modify) override;

private:
    bool has_online_ = false;
    double last_online_check_ = -1;
};
