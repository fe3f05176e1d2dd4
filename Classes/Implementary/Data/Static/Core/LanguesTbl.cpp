/*
 * Answers which languages players may choose and how a currency is written, searching the rows by
 * id or by currency code.
 */
#include "Implementary/Data/Static/Core/LanguesTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(LanguesTbl)

const Langue* LanguesTbl::enabled_langue(int id) const {
    const Langue* langue = Find(id);
    return langue && langue->is_enabled() ? langue : nullptr;
}

std::string LanguesTbl::GetLangueMoneySymbol(const std::string& currency_code) const {
    const Langue* langue = FindFirst(&Langue::currency_code, currency_code);
    return langue ? langue->money_symbol() : "$";
}

// Must agree with GetLangueMoneySymbol() on unknown currencies: "$" there goes with true here.
bool LanguesTbl::IsLangueMoneySymbolFront(const std::string& currency_code) const {
    const Langue* langue = FindFirst(&Langue::currency_code, currency_code);
    return !langue || langue->is_front();
}
