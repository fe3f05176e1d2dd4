// The store of Google Play Games for PC: the player signs in and pays in a browser, and the game learns of it
// through a relay service. No channel uses it yet. No log line holds a token, a code or a body.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "Core/Callback.h"
#include "Shared/GPPC/LoginListener.h"

struct HttpAnswer;
struct HttpRequest;
class Value;

// Scrambles a request to the relay service, or unscrambles its answer. That hides nothing: the key travels
// with each request.
std::string StrByXOR_GooglePC(std::string body, const std::string& key);

class GooglePCInterface {
    using text = const std::string&;

public:
    using OnPaid = std::function<void(text order, text product, text, text, text, text)>;

    static GooglePCInterface* SharedInstance();
    static void Purge();  // answers that arrive later are ignored
    ~GooglePCInterface();

    // --- Signing in. `done` runs when the tokens are there. LoginGooglePC returns false if the sign-in can't
    // begin.
    bool LoginGooglePC(Callback done);
    void RefreshWin32GooglePCToken(int expires_in);  // shortly before expiry, and again until that works
    void RefreshTokenNow();                          // also looks for orders that were never handed out

    // --- Prices, in units of the currency
    void GetAllShopDetail(const std::vector<std::string>& products,
                          std::function<void(text product, text price)> on_price,
                          std::function<void(text code)> on_currency, std::function<void(int status)> failed);

    // --- Buying. `failed` runs once, whichever step fails, and the waiting sign is hidden.
    void GetShopDetail(text product, OnPaid paid, Callback failed);
    void CleanSuccessAndFaildFunc() { purchase_.reset(); }
    // Stops after `delay` seconds (after 30 if it's 1 or less), then asks the player whether they have paid.
    void StopSearchOrder(float delay);
    void StopSearchOrderRightNow();
    // Asks for paid orders a second later. With `match_current` it looks among them for the current purchase,
    // and runs `none` if that isn't there. Without `match_current` every paid order becomes a missed
    // purchase.
    void SearchOrderOnce(bool hide_waiting, bool match_current, Callback none);

private:
    static constexpr char kTag[] = "GooglePCInterface";
    static constexpr char kAccessToken[] = "win32PCTokenKey", kRefreshToken[] = "win32PCRefreshTokenKey";

    struct Purchase {
        std::string product;
        OnPaid paid;
        Callback failed;
        bool is_found = false;
    };
    using PurchaseRef = std::shared_ptr<Purchase>;  // null: an order of an earlier run
    // `answer` is empty unless a JSON object came with the status 200.
    using Hear = std::function<void(const Value& answer, int status)>;

    void Send(const char* what, HttpRequest request, text key, Hear hear);
    void AskTokens(text form, std::function<void(const Value& tokens)> granted);
    void HearRedirect(const LoginListener::Query& query);
    void TakeTokens(const Value& tokens);
    void Refresh(Callback refreshed);

    void AskRelay(const char* path, const Value& body, Hear hear);
    void ListPurchases(Hear hear);
    void SearchOrder(const PurchaseRef& purchase);
    bool VerifyOrdersOf(const PurchaseRef& purchase, const Value& listing);
    void VerifyPurchase(text token, text product, const PurchaseRef& purchase);
    void ConsumePurchase(text token, text product, text order, const PurchaseRef& purchase);
    void End(const PurchaseRef& purchase, const Callback& outcome);
    void Fail(const PurchaseRef& purchase);

    std::shared_ptr<const int> life_ = std::make_shared<int>();
    std::unique_ptr<LoginListener> listener_;
    std::string state_, verifier_;  // of the sign-in under way; `state_` is empty once the browser is back
    Callback on_login_;
    PurchaseRef purchase_;
};
