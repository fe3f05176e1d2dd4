// The PC store: its sign-in by OAuth, which checks challenge and redirect as the real one does, its payment
// page, and the relay that lists, verifies and consumes orders.
#include <algorithm>
#include <memory>

#include "engine/base/Files.h"
#include "host/core/Host.h"
#include "host/web/Web.h"

namespace host {

namespace {

const char kRefreshToken[] = "stand-in-refresh", kAccessToken[] = "stand-in-access";

// Decodes a challenge from base64 into hex digits.
std::string DigestIn(const std::string& challenge) {
    // A character's place here is its six-bit value, with - as 62 and _ as 63, as in the base64
    // made for addresses.
    const std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";
    std::string digest;
    // `bits` also keeps digits already written; `count` tells how many of its lowest bits are
    // still unread.
    unsigned bits = 0;
    int count = 0;
    // Each character brings six bits and each digit takes four. "TW" is 19 and 22, or 010011
    // 010110, which gives "4d6". The 43 characters of a SHA-256 digest hold 258 bits: 64 digits
    // come out and the last two bits are dropped.
    for (const char c : challenge)
        for (bits = bits << 6 | (alphabet.find(c) & 63), count += 6; count >= 4; count -= 4)
            digest += "0123456789abcdef"[bits >> (count - 4) & 15];
    return digest;
}

// Authorize files a sign-in under a new code, which Grant later exchanges for tokens. Pay files an
// order, which List and Verify report until Consume removes it. Both maps live in memory only.
struct PcStore {
    std::map<std::string, WebRequest> sign_ins;  // by their codes, each good once
    std::map<std::string, std::string> orders;   // products by token, until they are consumed
    // Codes and purchase tokens draw on the same counter, so no number comes twice.
    int numbers = 0;

    WebAnswer Authorize(const WebRequest& request) {
        const std::string back = request.Field("redirect_uri"), number = std::to_string(++numbers);
        if (request.Field("client_id") != kDevelopmentKey || !back.starts_with("http://127.0.0.1:") ||
            request.Field("state").empty() || request.Field("code_challenge_method") != "S256")
            return {400};
        // The whole request is kept because Grant compares its redirect and its challenge with
        // what the game sends later.
        sign_ins["4/a&b=" + number] = request;  // real codes hold such signs too
        // The same code, escaped: "4/a&b=1" travels as "4%2Fa%26b%3D1". Left plain, its & would
        // end the field early. A client must decode it before it calls Grant, which looks for the
        // plain form.
        return {302, "", back + "/?code=4%2Fa%26b%3D" + number + "&state=" + request.Field("state")};
    }

    WebAnswer Grant(const WebRequest& request) {
        if (request.Field("client_secret") != kDevelopmentKey) return {401};
        Value::Map tokens{{"access_token", kAccessToken}, {"expires_in", 3599}};
        // A refresh touches no sign-in and gets no new refresh token; that is added only for a
        // code.
        if (request.Field("grant_type") == "refresh_token")
            return request.Field("refresh_token") == kRefreshToken ? WebAnswer{200, ToJson(tokens)}
                                                                   : WebAnswer{400};
        // Taking the entry out comes before the checks, so a failed attempt uses up the code as
        // well. An unknown code gives an empty handle, which must be tested before `mapped()`.
        const auto sign_in = sign_ins.extract(request.Field("code"));
        // The challenge is the verifier's SHA-256 in base64. Both sides are brought to hex digits
        // to be compared.
        if (!sign_in || sign_in.mapped().Field("redirect_uri") != request.Field("redirect_uri") ||
            DigestIn(sign_in.mapped().Field("code_challenge")) != Sha256Hex(request.Field("code_verifier")))
            return {400};
        tokens["refresh_token"] = kRefreshToken;
        return {200, ToJson(tokens)};
    }

    WebAnswer Pay(const WebRequest& request) {
        // If a sign-in took number 1, this order becomes "pctoken1002". Starting from 1000 keeps
        // the map's text order equal to the order of payment while the numbers have four digits.
        orders["pctoken" + std::to_string(1000 + ++numbers)] = request.Field("sku");
        return {};
    }

    // --- The relay. An empty value refuses the request.

    Value Details(const Value& body, const std::string& here) {
        Value::List details;
        for (const Value& sku : body["sku"].AsList()) {
            const Value row = ProductRow(sku.AsText());
            // An unknown product is left out, and the others are still answered.
            if (row.IsNone()) continue;
            // A price of 4.99 becomes "4990000" millionths. Rounding, not cutting off, keeps a
            // binary fraction just below the true price from losing one.
            const Value::Map price{
                {"priceMicros", std::to_string(std::llround(row["Price"].AsDouble() * 1e6))},
                {"formattedPrice", "$" + row["Price"].AsText()},
                {"currency", "USD"}};
            details.push_back(Value::Map{
                {"sku", sku}, {"deepLink", here + "/pay?sku=" + sku.AsText()}, {"localizedPrice", price}});
        }
        return body["userToken"] == Value(kAccessToken) ? Value::Map{{"skuDetails", details}} : Value();
    }

    // The second parameter is unused here, but `relay` passes the same two arguments to every
    // operation.
    Value List(const Value& body, const std::string&) {
        Value::List purchases;
        for (const auto& [token, product] : orders)
            purchases.push_back(Value::Map{{"purchaseToken", token}, {"productId", product}});
        return body["userToken"] == Value(kAccessToken) ? Value::Map{{"purchases", purchases}} : Value();
    }

    Value Verify(const Value& body, const std::string&) {
        const std::string token = body["purchaseToken"].AsText();
        // `orders` holds only what is not yet consumed, so a token found there gives
        // consumptionState 0 and any other gives 1.
        return Value::Map{{"purchaseState", 0},
                          {"consumptionState", int{!orders.contains(token)}},
                          {"orderId", "order" + token}};
    }

    Value Consume(const Value& body, const std::string&) {
        // An empty map is still an answer and goes out with status 200. A second try with the same
        // token erases nothing and is refused.
        return orders.erase(body["purchaseToken"].AsText()) ? Value::Map() : Value();
    }
};

}  // namespace

std::string Scrambled(std::string body) {
    const std::string_view key = kDevelopmentKey;
    // XOR with the repeated key undoes itself, so one function serves both ways: 'a' (0x61) with
    // 'd' (0x64) gives 0x05, and 0x05 with 'd' gives 'a' again. The result can contain zero bytes,
    // so its length must travel with it.
    for (size_t at = 0; at < body.size(); ++at) body[at] ^= key[at % key.size()];
    return body;
}

void AddPcStore(Routes& routes) {
    // Each handler holds a share of the store, which therefore lives as long as the routes do.
    const auto store = std::make_shared<PcStore>();
    routes["/o/oauth2/v2/auth"] = std::bind_front(&PcStore::Authorize, store);
    routes["/oauth2/v4/token"] = std::bind_front(&PcStore::Grant, store);
    routes["/oauth2/v3/userinfo"] = [](const WebRequest& request) {
        return request.Header("authorization") == std::string("Bearer ") + kAccessToken
                   ? WebAnswer{200, R"({"sub":"player1"})"}
                   : WebAnswer{401};
    };
    routes["/pay"] = std::bind_front(&PcStore::Pay, store);

    // Wraps an operation in what all four have in common: the key's check, decoding, and encoding
    // of the answer. Refusals go out with an empty body.
    const auto relay = [store](auto operation) {
        return [=](const WebRequest& request) -> WebAnswer {
            if (request.Header("bid") != kDevelopmentKey) return {403};
            // `get()` is needed because a shared_ptr has no ->* operator.
            const Value answer = (store.get()->*operation)(ParseJson(Scrambled(request.body)),
                                                           "http://" + request.Header("host"));
            return answer.IsNone() ? WebAnswer{400} : WebAnswer{200, Scrambled(ToJson(answer))};
        };
    };
    routes["/v1/getSkuDetails"] = relay(&PcStore::Details);
    routes["/v1/listPurchases"] = relay(&PcStore::List);
    routes["/v1/verifyPurchase"] = relay(&PcStore::Verify);
    routes["/v1/consumePurchase"] = relay(&PcStore::Consume);
}

}  // namespace host
