// Every product that is sold for real money.
#pragma once

#include <string>

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticPurchase final : public Row<StaticPurchase> {
    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");
    COLUMN(float, old_price, "OldPrice");             // crossed out beside the price
    COLUMN(int, discounts, "Discounts");              // percent
    COLUMN(EShopItemId, shop_item_id, "ShopItemID");  // the purchase pays this item's gems and coins
    COLUMN(int, reward_id, "RewardID");
    COLUMN(int, token_reward, "AmazonTokenReward");  // tokens of the mystic shop
    // Of the columns below, each channel uses its own price, name and product id.
    COLUMN(float, global_price, "Price");
    COLUMN(int, china_price, "MerrowPrice");  // hundredths
    COLUMN(std::string, android_sku, "AndroidSku");
    // A store whose column is missing uses "AndroidSku"; one whose column is empty doesn't sell the product.
    COLUMN(std::optional<std::string>, ios_sku, "IOSSku");
    COLUMN(std::optional<std::string>, amazon_sku, "AmazonSku");
    COLUMN(std::optional<std::string>, huawei_sku, "GlobalHuaweiSku");
    COLUMN(std::optional<std::string>, hx_sku, "HXSku");  // also on Windows
    COLUMN(int, china_id, "MerrowProductId");
    COLUMN(std::string, china_name, "MerrowProductName");
    COLUMN(std::string, china_desc, "MerrowProductDesc");
    COLUMN(std::string, china_category, "MerrowProductCategory");

public:
    void Read(const rapidjson::Value& json, const char* table);
    float price() const { return price_; }  // in the currency of the channel's stores
    // The id by which this channel's store knows the product; empty: it isn't sold there.
    const std::string& product_id() const { return product_id_; }
    // Shown by the stores of China; elsewhere empty.
    const std::string& product_name() const { return product_name_; }
    const std::string& product_desc() const { return product_desc_; }
    const std::string& product_category() const { return product_category_; }

    bool is_shop_type() const { return type_ == 0; }
    bool is_gift_type() const { return type_ == 1; }
    bool is_discount_type() const { return type_ == 2; }
    bool is_activity_type() const { return type_ == 3; }
    bool is_piggy_type() const { return type_ == 5; }  // breaks the piggy bank, and pays its gems
    bool is_non_consumables_type() const { return type_ == 6; }
    bool is_subscription_type() const { return type_ >= 7 && type_ <= 9; }  // for a week, a month, a year
    bool is_function_type() const { return is_non_consumables_type() || is_subscription_type(); }

private:
    std::string ChannelSku() const;

    float price_ = 0;

    std::string product_id_, product_name_, product_desc_, product_category_;
};

class StaticPurchaseTbl final : public RowTable<StaticPurchase> {
public:
    StaticPurchaseTbl()
        : RowTable({.tag = "StaticPurchaseTbl",
                    .channel_files = {"_win10", "_china"},
                    .online_name = "static_purchase_tbl_online",
                    .loads_once = true}) {}
    static StaticPurchaseTbl* SharedStaticPurchaseTbl();

    const StaticPurchase* static_purchase(int id) const { return Find(id); }
    const Rows& static_purchase_tbl() const { return rows(); }
    int static_purchase_tbl_size() const { return size(); }
};
