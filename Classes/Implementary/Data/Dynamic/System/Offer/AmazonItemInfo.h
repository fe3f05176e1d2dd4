// A real thing of one of Amazon's campaigns, which the mystic shop gives for its tokens.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Object.h"

class RecordFields;
class StaticAmazonShopItem;
class StaticRes;

class AmazonItemInfo : public Object {
public:
    using Answer = std::function<void(bool success, const std::string& message)>;

    explicit AmazonItemInfo(const StaticAmazonShopItem* row) : row_(row) {}
    const StaticAmazonShopItem* static_amazon_item() const { return row_; }
    void Fields(RecordFields& fields);
    void ClearItemInfo();

    int owned() const { return owned_; }
    const std::string& link() const { return link_; }  // to the reward exchanged last
    bool HasStock() const { return stock_ > 0; }
    bool IsOwnNumFull() const;
    bool CanConsume() const;
    int CostOfRest() const;  // tokens for all pieces that the player can still get
    bool CanExchange() const { return HasStock() && !IsOwnNumFull() && CanConsume(); }

    // --- Asking the campaign
    bool Exchange(Answer done);       // returns false, and never runs `done`, unless CanExchange()
    void GetRewardInfo(Answer done);  // asks for the item's stock; `done` runs only on success
    bool is_requested() const { return is_requested_; }
    void RequestStock();  // asks for the stock once in each run of the game, and saves it

    const StaticRes* GetIconRes() const;
    std::string GetName() const;
    std::string GetDescribe() const;
    std::string GetOwnStr() const;
    std::string GetTotalStr() const { return std::to_string(stock_); }
    std::string GetCostStr() const;

private:
    static constexpr int kUnknownStock = 1000;

    std::string RequestBody() const;
    bool Take(const std::string& link);

    const StaticAmazonShopItem* row_;
    int owned_ = 0, stock_ = kUnknownStock;
    std::string link_;
    bool is_requested_ = false;
};
