// The game's languages and how each store currency is written.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class Langue final : public Row<Langue> {
    COLUMN(int, id, "ID");                        // the platform's number of the language plus 1
    COLUMN(OnUnlessSet, is_enabled, "Join");      // players may choose it
    COLUMN(std::string, file, "File");            // its texts
    COLUMN(std::string, res, "Res");              // its resources, searched first while it's chosen
    COLUMN(std::string, logo, "Logo");            // a picture
    COLUMN(std::string, sensitive, "Sensitive");  // its forbidden words
    COLUMN(std::string, suffix, "Suffix");        // in overrides, its text's key is "Text_" and this suffix
    COLUMN(std::string, currency_code, "CurrencyCode");
    COLUMN(std::string, money_symbol, "MoneySymbol");
    COLUMN(OnUnlessSet, is_front, "IsFront");  // the symbol stands before the amount
};

class LanguesTbl final : public RowTable<Langue> {
public:
    LanguesTbl() : RowTable({.tag = "LanguesTbl"}) {}
    static LanguesTbl* SharedLanguesTbl();

    const Langue* langue(int id) const { return Find(id); }
    const Langue* enabled_langue(int id) const;  // null also for a language that players can't choose
    const Rows& langues() const { return rows(); }

    // A currency that no language has gets "$" in front of the amount.
    std::string GetLangueMoneySymbol(const std::string& currency_code) const;
    bool IsLangueMoneySymbolFront(const std::string& currency_code) const;
};
