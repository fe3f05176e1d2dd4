#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"

#include <rapidjson/document.h>

#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Implementary/Data/Static/Core/TableWorld.h"
#include "Platform/ChannelInterface.h"

SHARED_TABLE(StaticPurchaseTbl)

namespace {

template <class Value>
bool ReadColumn(const rapidjson::Value& row, const char* key, Value& value) {
    const auto cell = row.FindMember(key);
    return cell != row.MemberEnd() && ReadCell(cell->value, value);
}

bool IsChina() { return TableWorld::Get().IsChinaChannel(); }

// The first column that this channel reads and the row has. None: the id stays.
void ReadProductId(const rapidjson::Value& row, std::string& id) {
    const ChannelInterface& channel = *ChannelInterface::SharedChannelInterface();
    if (channel.IsGooglePlayChannel() && ReadColumn(row, "AndroidSku", id)) return;
    if (channel.IsAmazonChannel() && ReadColumn(row, "AmazonSku", id)) return;
    if (int number = 0; IsChina() && ReadColumn(row, "MerrowProductId", number)) {
        id = std::to_string(number);
        return;
    }
    if (channel.IsGlobalHuaweiChannel() && ReadColumn(row, "GlobalHuaweiSku", id)) return;
    if (channel.IsHXChannel() && ReadColumn(row, "HXSku", id)) return;
    ReadColumn(row, "AndroidSku", id);
}

}  // namespace

void StaticPurchase::Read(const rapidjson::Value& json, const char* table) {
    Row::Read(json, table);
    ReadProductId(json, product_id_);
    if (!IsChina()) {
        ReadColumn(json, "Price", price_);
        return;
    }
    if (int hundredths = 0; ReadColumn(json, "MerrowPrice", hundredths))
        price_ = static_cast<float>(hundredths / 100.0);
    ReadColumn(json, "MerrowProductName", product_name_);
    ReadColumn(json, "MerrowProductDesc", product_desc_);
    ReadColumn(json, "MerrowProductCategory", product_category_);
}

bool StaticPurchaseTbl::Load(const std::string& path) {
    if (loaded()) return true;
    const bool read = RowTable::Load(path);
    ReplaceOnlineParam();
    return read;
}
