// The fields that a class stores in one record text. The class lists them once, and the same list writes
// and reads them:
//
//     void MonthCards::Fields(RecordFields& fields) {
//         fields.Text(gold_pay_date_).Text(gold_gift_date_).Int(gifts_).Flag(is_open_);
//     }
//     void MonthCards::Save() { Store(104, RecordFields::Write([&](auto& fields) { Fields(fields); })); }
//     void MonthCards::Read() { RecordFields fields(Stored(104)); Fields(fields); }
//
// Reading stops at the text's end: fields that an older text lacks keep their values. An empty item is 0 or
// an empty text. Lists store one row for each entry, see WriteRows and ReadRows.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// The signs around and between fields; in a text of rows, also those around and between rows.
struct RecordForm {
    std::string_view prefix = "{", suffix = "}", separator = ",";
    std::string_view rows_prefix = "", rows_suffix = "", row_separator = "";
};
inline constexpr RecordForm kRowsByDot{.rows_prefix = "[", .rows_suffix = "]", .row_separator = "."};
inline constexpr RecordForm kRowsBySemicolon{.rows_prefix = "[", .rows_suffix = "]", .row_separator = ";"};
inline constexpr RecordForm kRowsByBar{.rows_prefix = "[", .rows_suffix = "]", .row_separator = "|"};

class RecordFields {
public:
    // Begins to write a text.
    explicit RecordFields(const RecordForm& form = {}) : form_(form) {}
    // Begins to read `text`.
    explicit RecordFields(std::string_view text, const RecordForm& form = {});

    bool IsReading() const { return reading_; }
    // Whether the text holds a further field.
    bool HasMore() const { return at_ != std::string::npos; }
    int Left() const;  // how many fields are left

    RecordFields& Int(int& value);
    RecordFields& Long(int64_t& value);
    RecordFields& Float(float& value);  // not with kRowsByDot: the decimal point would end the row
    // Texts from outside may hold anything, so the form's own signs are written as blanks.
    RecordFields& Text(std::string& value);
    RecordFields& Ints(std::vector<int>& values);  // "(3|4)"
    // Stored inverted: 0 is set.
    RecordFields& Flag(bool& value);
    template <class Enum>
    RecordFields& Enumerator(Enum& value) {
        // A damaged record may hold any number, and only an enum with a fixed type can take it.
        static_assert(
            requires { Enum{0}; }, "give it a type: enum EState : int");
        int number = static_cast<int>(value);
        Int(number);
        value = static_cast<Enum>(number);
        return *this;
    }

    // One field at a time, for records in which a field decides what follows. After the last field: 0 or "".
    int NextInt();
    std::string NextText();
    RecordFields& AddInt(int64_t value);
    RecordFields& AddText(std::string_view value);
    RecordFields& AddFlag(bool value) { return AddInt(value ? 0 : 1); }

    // Returns the written text.
    std::string Finish() const;

    template <class Run>
    static std::string Write(Run run, const RecordForm& form = {}) {
        RecordFields fields(form);
        run(fields);
        return fields.Finish();
    }
    // Calls run(fields, entry) to write each entry's row. An entry for which `run` writes nothing gets no
    // row.
    template <class List, class Run>
    static std::string WriteRows(List&& list, Run run, const RecordForm& form = kRowsByDot) {
        std::string text(form.rows_prefix);
        bool first = true;
        for (auto& entry : list) {
            RecordFields fields(form);
            run(fields, entry);
            if (!fields.wrote_) continue;
            if (!first) text += form.row_separator;
            first = false;
            text += fields.Finish();
        }
        return text += form.rows_suffix;
    }
    // Calls run(fields) for each row, also for empty ones. Returns false if the text holds no rows.
    template <class Run>
    static bool ReadRows(std::string_view text, Run run, const RecordForm& form = kRowsByDot) {
        RecordFields rows(
            text, {.prefix = form.rows_prefix, .suffix = form.rows_suffix, .separator = form.row_separator});
        if (!rows.HasMore()) return false;
        while (rows.HasMore()) {
            RecordFields fields(rows.Next(), form);
            run(fields);
        }
        return true;
    }

private:
    std::string_view Next();
    RecordFields& Add(std::string_view item);
    template <class T, class Convert>
    RecordFields& Take(T& value, Convert convert);

    RecordForm form_;
    std::string text_;  // the items with their separators, without prefix and suffix
    size_t at_ = std::string::npos;
    bool reading_ = false, wrote_ = false;
};
