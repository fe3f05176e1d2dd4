#include "Implementary/Data/Static/Core/LanguesTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

REGISTER_TABLE(LanguesTbl)

LanguesTbl* LanguesTbl::SharedLanguesTbl() {
    static LanguesTbl table;
    return &table;
}

const Langue* LanguesTbl::enabled_langue(int id) const {
    const Langue* langue = Find(id);
    return langue && langue->is_enabled() ? langue : nullptr;
}

const Langue* LanguesTbl::WithCurrency(const std::string& code) const {
    for (const auto& [id, langue] : rows())
        if (langue->currency_code() == code) return langue;
    return nullptr;
}

std::string LanguesTbl::GetLangueMoneySymbol(const std::string& currency_code) const {
    const Langue* langue = WithCurrency(currency_code);
    return langue ? langue->money_symbol() : "$";
}

bool LanguesTbl::IsLangueMoneySymbolFront(const std::string& currency_code) const {
    const Langue* langue = WithCurrency(currency_code);
    return !langue || langue->is_front();
}
