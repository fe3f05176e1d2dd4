// Sends requests to the relay service of Google Play Games for PC, and reads the prices in its answers.
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include "Core/RecordInterface.h"
#include "Platform/Web/ServiceSettings.h"
#include "Shared/GPPC/GooglePCInterface.h"
#include "engine/base/Value.h"
#include "engine/net/Http.h"

std::string StrByXOR_GooglePC(std::string body, const std::string& key) {
    for (size_t at = 0; at < body.size() && !key.empty(); ++at) body[at] ^= key[at % key.size()];
    return body;
}

// The body's members are texts and lists of texts. A member without a value is sent as the access token.
void GooglePCInterface::AskRelay(const char* path, const Value& body, Hear hear) {
    const ServiceSettings& settings = ServiceSettings::Get();
    rapidjson::StringBuffer text;
    rapidjson::Writer<rapidjson::StringBuffer> json(text);
    json.StartObject();
    json.Key("packageName");
    json.String(settings.application_id.c_str());
    for (const auto& [name, member] : body.AsMap()) {
        json.Key(name.c_str());
        if (member.GetKind() != Value::Kind::List) {
            json.String(
                (member.IsNone() ? LocalStore().GetString(kAccessToken, {}) : member.AsText()).c_str());
            continue;
        }
        json.StartArray();
        for (const Value& item : member.AsList()) json.String(item.AsText().c_str());
        json.EndArray();
    }
    json.EndObject();
    Send(path,
         {.method = "POST",
          .url = settings.relay + path,
          .headers = {"bid:" + settings.relay_client_id, "content-type:application/json",
                      "Accept: text/html,application/xhtml+xml,application/json;q=0.9,*/*;q=0.8"},
          .body = text.GetString()},
         settings.relay_client_id, std::move(hear));
}

void GooglePCInterface::GetAllShopDetail(const std::vector<std::string>& products,
                                         std::function<void(text, text)> on_price,
                                         std::function<void(text)> on_currency,
                                         std::function<void(int)> failed) {
    Value::List asked;
    for (text product : products)
        if (product != ServiceSettings::Get().placeholder_product) asked.push_back(product);
    AskRelay("/v1/getSkuDetails", Value::Map{{"sku", asked}, {"userToken", {}}},
             [=](const Value& answer, int status) {
                 if (answer.IsNone()) return failed ? failed(status) : void();
                 std::string currency = "USD";
                 for (const Value& product : answer["skuDetails"].AsList()) {
                     const Value& price = product["localizedPrice"];
                     if (product["sku"].AsText().empty() || price["priceMicros"].AsText().empty()) continue;
                     if (on_price)
                         on_price(product["sku"].AsText(),
                                  std::to_string(price["priceMicros"].AsDouble() / 1e6));
                     currency = price["currency"].AsText();
                 }
                 if (on_currency) on_currency(currency);
             });
}
