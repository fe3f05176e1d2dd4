// A purchase: its page opens, the relay is asked until it lists the order, and the order is verified,
// consumed and handed out.
#include "Core/Once.h"
#include "Core/RecordInterface.h"
#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Shared/GPPC/GooglePCInterface.h"
#include "engine/net/Http.h"
#include "engine/scene/Scheduler.h"

namespace {

const char kPoll[] = "Win32GooglePCSearchOrder", kEndOfWait[] = "StopSearchOrder";
constexpr float kPollSecs = 3, kWaitSecs = 30;

void HideWaiting() {
    if (GameScreen* screen = CurrentScreen()) screen->HideWaiting();
}

void CloseTips(Callback done = {}) {
    if (MsgBoxView* box = Views().GetExistMsgBoxView()) box->ExitGoogleTips(std::move(done));
}

bool IsZero(const Value& state) {
    return !state.IsNone() && state.GetKind() != Value::Kind::Text && state.AsText() == "0";
}

// The relay forgets a consumed order, so each one is noted here first, by its token, until its goods are
// booked.
const char kNotes[] = "google_pc_undelivered";

Value::Map Notes() {
    return ZRJSONUtils::JSONStringToValueMap(RecordInterface::SharedRecordInterface()->GetString(kNotes, {}));
}

void SetNote(const std::string& token, const Value& note) {
    Value::Map notes = Notes();
    notes[token] = note;
    if (note.IsNone()) notes.erase(token);
    RecordInterface::SharedRecordInterface()->SetString(kNotes, ZRJSONUtils::ValueMapToJSONString(notes));
}

void MissWhatIsNoted() {
    for (const auto& [token, note] : Notes()) {
        const std::string order = note["order"].AsText();
        if (Purchases().IsExistFinishTranscationInfo(token) ||
            (!order.empty() && Purchases().IsExistFinishTranscationInfo(order)))
            SetNote(token, {});
        else
            Purchases().SetMissPurchase(token, note["product"].AsText(), {});
    }
}

}  // namespace

void GooglePCInterface::GetShopDetail(text product, OnPaid paid, Callback failed) {
    const PurchaseRef purchase = purchase_ =
        std::make_shared<Purchase>(Purchase{product, std::move(paid), Once(std::move(failed))});
    const Value::List asked(product.empty() ? 0 : 1, product);
    AskRelay("/v1/getSkuDetails", Value::Map{{"sku", asked}, {"userToken", {}}},
             [this, purchase](const Value& answer, int) {
                 for (const Value& details : answer["skuDetails"].AsList()) {
                     if (details["sku"].AsText() != purchase->product) continue;
                     OpenUrl(details["deepLink"].AsText());
                     SearchOrder(purchase);
                     return StopSearchOrder(0);
                 }
                 Fail(purchase);
             });
}

// --- Looking for the order

void GooglePCInterface::ListPurchases(Hear hear) {
    AskRelay("/v1/listPurchases", Value::Map{{"userToken", {}}}, std::move(hear));
}

void GooglePCInterface::SearchOrder(const PurchaseRef& purchase) {
    Scheduler::Get().Every(this, kPoll, {.interval = kPollSecs}, [this, purchase](float) {
        ListPurchases([this, purchase](const Value& listing, int) { VerifyOrdersOf(purchase, listing); });
    });
}

// Verifies the purchase's orders from the first listing that has any.
bool GooglePCInterface::VerifyOrdersOf(const PurchaseRef& purchase, const Value& listing) {
    if (purchase->is_found) return true;
    for (const Value& order : listing["purchases"].AsList()) {
        if (order["productId"].AsText() != purchase->product) continue;
        purchase->is_found = true;
        VerifyPurchase(order["purchaseToken"].AsText(), purchase->product, purchase);
        if (purchase == purchase_) StopSearchOrderRightNow();
    }
    return purchase->is_found;
}

void GooglePCInterface::StopSearchOrder(float delay) {
    Scheduler::Get().Once(this, kEndOfWait, delay > 1 ? delay : kWaitSecs, [this](float) {
        StopSearchOrderRightNow();
        HideWaiting();
        const Callback failed = purchase_ ? purchase_->failed : Callback();
        MsgBoxView* box = CurrentScreen() ? Views().GetMsgBoxView() : nullptr;
        box ? box->EnterGoogleTips(failed,
                                   [failed] { SharedInstance()->SearchOrderOnce(false, true, failed); })
            : Run(failed);
    });
}

void GooglePCInterface::StopSearchOrderRightNow() {
    for (const char* timer : {kPoll, kEndOfWait}) Scheduler::Get().Cancel(this, timer);
}

void GooglePCInterface::SearchOrderOnce(bool hide_waiting, bool match_current, Callback none) {
    const auto listed = [=, this](const Value& listing, int) {
        if (hide_waiting) HideWaiting();
        if (match_current) {
            if (!purchase_ || !VerifyOrdersOf(purchase_, listing)) CloseTips(none);
            return;
        }
        MissWhatIsNoted();
        for (const Value& order : listing["purchases"].AsList())
            VerifyPurchase(order["purchaseToken"].AsText(), order["productId"].AsText(), nullptr);
    };
    Scheduler::Get().Once(this, "SearchOrderOnce", 1, [this, listed](float) { ListPurchases(listed); });
}

// --- An order that was found

void GooglePCInterface::VerifyPurchase(text token, text product, const PurchaseRef& purchase) {
    if (token.empty() || product.empty()) return Fail(purchase);
    const auto verified = [=, this](const Value& states, int) {
        // Both are 0 if the order is paid and not consumed yet.
        if (!IsZero(states["purchaseState"]) || !IsZero(states["consumptionState"])) return Fail(purchase);
        const std::string order = states["orderId"].AsText();
        SetNote(token, Value::Map{{"product", product}, {"order", order}});
        if (!purchase) MissWhatIsNoted();
        ConsumePurchase(token, product, order, purchase);
    };
    AskRelay("/v1/verifyPurchase", Value::Map{{"purchaseToken", token}, {"productId", product}}, verified);
}

void GooglePCInterface::ConsumePurchase(text token, text product, text order, const PurchaseRef& purchase) {
    const auto consumed = [=, this](const Value&, int status) {
        if (!purchase) return;
        if (status != 200 || !Purchases().GetPurchaseInfoForSku(product) ||
            Purchases().IsExistFinishTranscationInfo(token))
            return Fail(purchase);
        purchase->failed = {};
        End(purchase, [&] {
            if (purchase->paid) purchase->paid(order, product, order, order, {}, {});
            SetNote(token, {});
        });
    };
    AskRelay("/v1/consumePurchase", Value::Map{{"purchaseToken", token}, {"productId", product}}, consumed);
}

void GooglePCInterface::End(const PurchaseRef& purchase, const Callback& outcome) {
    if (purchase == purchase_) {
        StopSearchOrderRightNow();
        CleanSuccessAndFaildFunc();
        CloseTips();
        HideWaiting();
    }
    Run(outcome);
}

void GooglePCInterface::Fail(const PurchaseRef& purchase) {
    if (purchase) End(purchase, Callback(purchase->failed));
}
