// Notifications that the device shows while the game doesn't run.
#pragma once

#include <utility>

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class Notification final : public Row<Notification> {
    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");
    COLUMN(int, time_data, "TimeData");      // seconds or hours, depending on the notification
    COLUMN(IntList, title_ids, "TitleIds");  // each belongs to the text at its index
    COLUMN(IntList, text_ids, "TextIds");

public:
    int text_size() const { return static_cast<int>(text_ids().size()); }
    int text_index() const;              // -1 without texts
    std::string title(int index) const;  // its emoji are still numbers
    std::string content(int index) const;

    // A title and its text, drawn at random, with their emoji. `value` takes the place of `sign` in the text.
    std::pair<std::string, std::string> text(const std::string& sign, const std::string& value) const;
    // Puts emoji in place of their numbers, such as "^05", and `value` in place of `sign`.
    static void GetEmojiString(std::string& text, const std::string& sign, const std::string& value);
};

class NotificationTbl final : public RowTable<Notification> {
public:
    NotificationTbl() : RowTable({.tag = "NotificationTbl"}) {}
    static NotificationTbl* SharedNotificationTbl();

    const Notification* notification(int id) const { return Find(id); }
    const Rows& notifications() const { return rows(); }
};
