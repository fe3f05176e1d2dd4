// The platforms' texts for the emoji that notifications name by number.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class Emoji final : public Row<Emoji> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, ios, "IOS");
    COLUMN(std::string, android, "Android");

public:
    std::string emoji_str() const;
};

class EmojiTbl final : public RowTable<Emoji> {
public:
    EmojiTbl() : RowTable({.tag = "EmojiTbl"}) {}
    static EmojiTbl* SharedEmojiTbl();

    const Emoji* emoji(int id) const { return Find(id); }
    const Rows& emojis() const { return rows(); }
};
