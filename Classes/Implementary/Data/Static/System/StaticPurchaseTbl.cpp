/*
 * Settles which channel's columns apply while a row is read, so that price() and product_id()
 * later need no channel test.
 */
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Implementary/Data/Static/Core/TableWorld.h"
#include "Platform/ChannelInterface.h"

SHARED_TABLE(StaticPurchaseTbl)

std::string StaticPurchase::ChannelSku() const {
    const ChannelInterface& channel = *ChannelInterface::SharedChannelInterface();
    const TableWorld& world = TableWorld::Get();
    if (ChannelInterface::IsIosChannel()) return ios_sku_.value_or(android_sku_);
    if (channel.IsAmazonChannel()) return amazon_sku_.value_or(android_sku_);
    // A row whose id is 0 goes on to the tests below, and may end with the Android id.
    if (world.IsChinaChannel() && china_id_ != 0) return std::to_string(china_id_);
    if (channel.IsGlobalHuaweiChannel()) return huawei_sku_.value_or(android_sku_);
    if (channel.IsHXChannel() || world.IsChannel("_win10")) return hx_sku_.value_or(android_sku_);
    return android_sku_;
}

void StaticPurchase::Read(const rapidjson::Value& json, const char* table) {
    // Must come first: the lines below work from the columns that it fills.
    Row::Read(json, table);
    product_id_ = ChannelSku();
    price_ = global_price_;
    if (!TableWorld::Get().IsChinaChannel()) return;
    // Dividing by 100.0 keeps the fraction: 1250 becomes 12.5, not 12.
    price_ = static_cast<float>(china_price_ / 100.0);
    product_name_ = china_name_;
    product_desc_ = china_desc_;
    product_category_ = china_category_;
}
