#include "Platform/StoreProducts.h"

#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/ChannelInterface.h"
#include "Platform/HostFacts.h"
#include "engine/base/HostAnswers.h"

namespace {

std::string Json(const StoreProducts::Ids& ids) {
    std::string json;
    for (const std::string& id : ids) json += (json.empty() ? "" : ",") + (R"({"sku":")" + id) + R"("})";
    return "[" + json + "]";
}

}  // namespace

std::string StoreProducts::GetPurchaseManagerPath() {
    const ChannelInterface& channel = *ChannelInterface::SharedChannelInterface();
    if (channel.IsGooglePlayChannel() || channel.IsGooglePCChannel()) return "PurchaseManager";
    if (channel.IsAmazonChannel()) return "AmazonPurchaseManager";
    if (channel.IsChinaChannel()) return "MerrowPurchaseManager";
    if (channel.IsGlobalHuaweiChannel()) return "GlobalHuaweiPurchaseManager";
    return channel.IsHXChannel() ? "HXPurchaseManager" : "PurchaseManager";
}

void StoreProducts::CheckPurchaseInfo(const Ids& consumables, const Ids& subscriptions,
                                      const Ids& non_consumables, OnPrice on_price, OnCurrency on_currency) {
    const std::string store = GetPurchaseManagerPath();
    HostAnswers& answers = HostAnswers::Get();
    answers.Listen(store, "checkPurchaseItemPrice", [on_price](const HostCalls::Arguments& all) {
        if (on_price && all.size() > 1) on_price(all[0].AsText(), all[1].AsText());
    });
    answers.Listen(store, "checkPurchaseCurrencyComplete", [on_currency](const HostCalls::Arguments& all) {
        if (on_currency && !all.empty()) on_currency(all[0].AsText());
    });
    host_facts::Tell(store.c_str(), "init", "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V",
                     {Json(consumables), Json(subscriptions), Json(non_consumables)});
}

void StoreProducts::UpdateProductPrices(const std::string& prices) {
    host_facts::Tell(GetPurchaseManagerPath().c_str(), "UpdateProductPrices", "(Ljava/lang/String;)V",
                     {prices});
}

void StoreProducts::FinishTransactionWithId(const std::string& transaction, const std::string& product,
                                            const std::string& order, const std::string& channel_order,
                                            const std::string& product_name, const std::string& payload,
                                            bool was_missing) {
    constexpr char kMethod[] = "consumeAsync";
    const ChannelInterface& channel = *ChannelInterface::SharedChannelInterface();
    const std::string store = GetPurchaseManagerPath();
    if (channel.IsChinaChannel()) {
        host_facts::Tell(store.c_str(), kMethod,
                         "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;"
                         "Ljava/lang/String;Ljava/lang/String;Z)V",
                         {transaction, product, order, channel_order, product_name, payload, was_missing});
        return;
    }
    host_facts::Tell(store.c_str(), kMethod, "(Ljava/lang/String;)V", {transaction});
    if (channel.IsGooglePlayChannel())
        UserInfo::GetGrowthFeatureList()->ReportTexts(188, {{341, channel_order}, {369, "0"}, {370, "0"}});
}
