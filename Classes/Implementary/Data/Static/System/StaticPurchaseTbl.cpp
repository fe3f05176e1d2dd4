#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Implementary/Data/Static/Core/TableWorld.h"
#include "Platform/ChannelInterface.h"

SHARED_TABLE(StaticPurchaseTbl)

std::string StaticPurchase::ChannelSku() const {
    const ChannelInterface& channel = *ChannelInterface::SharedChannelInterface();
    if (channel.IsAmazonChannel() && !amazon_sku_.empty()) return amazon_sku_;
    if (TableWorld::Get().IsChinaChannel() && china_id_ != 0) return std::to_string(china_id_);
    if (channel.IsGlobalHuaweiChannel() && !huawei_sku_.empty()) return huawei_sku_;
    if (channel.IsHXChannel() && !hx_sku_.empty()) return hx_sku_;
    return android_sku_;
}

void StaticPurchase::Read(const rapidjson::Value& json, const char* table) {
    Row::Read(json, table);
    product_id_ = ChannelSku();
    price_ = global_price_;
    if (!TableWorld::Get().IsChinaChannel()) return;
    price_ = static_cast<float>(china_price_ / 100.0);
    product_name_ = china_name_;
    product_desc_ = china_desc_;
    product_category_ = china_category_;
}

bool StaticPurchaseTbl::Load(const std::string& path) {
    if (loaded()) return true;
    const bool read = RowTable::Load(path);
    ReplaceOnlineParam();
    return read;
}
