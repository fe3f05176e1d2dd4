// Corrections of single accounts: gems are taken from the wallet, coins and boosters only reported, and a
// mail tells of each row.
#pragma once

#include <utility>

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class ResOperate final : public Row<ResOperate> {
    COLUMN(int, id, "ID");
    COLUMN(int, gem, "Gem");
    COLUMN(int, coin, "Coin");
    COLUMN(int, mail_title, "MailTitle");  // the id of a text, like `mail_content`
    COLUMN(int, mail_content, "MailContent");
    COLUMN(IntLists, prop_cell, "Props");
    COLUMN(std::string, account_id, "AccountID");

public:
    void Read(const rapidjson::Value& json, const char* table);
    // Pairs of a booster's id and a count.
    const std::vector<std::pair<int, int>>& props() const { return props_; }
    bool IsEmpty() const { return gem() == 0 && coin() == 0 && props().empty(); }

private:
    std::vector<std::pair<int, int>> props_;
};

// A row replaces the whole earlier row with its id. A row without gems, coins and boosters only removes the
// earlier one.
class ResOperateTbl final : public RowTable<ResOperate> {
public:
    using Item = ResOperate;
    ResOperateTbl()
        : RowTable(
              {.tag = "ResOperateTbl", .online_name = "res_operate_tbl_online", .online_adds_rows = true}) {}
    static ResOperateTbl* SharedResOperateTbl();

    bool Load(const std::string& path) override;
    void LoadTblFunc(const rapidjson::Value& rows, bool is_modify) override;

    const Item* GetItemById(int id) const { return Find(id); }
    // Appends the rows of the account.
    void GetItemsByUid(const std::string& account, std::vector<const Item*>& out) const {
        FindAll(&Item::account_id, account, out);
    }
};
