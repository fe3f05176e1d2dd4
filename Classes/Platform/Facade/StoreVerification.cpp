// Google Play's check of a purchase whose goods the player has already.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformCallbackManager.h"
#include "Platform/PlatformInterface.h"

using namespace host_facts;

namespace {

constexpr int kVerified = 0, kNoVerdict = -1;

// Code 200 with state 0 is reported as result 0 and detail 1: states -1 to 1 move up to 0 to 2,
// and any other state becomes 3, as does any unlisted code in the result.
void ReportVerdict(const std::string& order, int code, int state) {
    const int kind = code == 200 ? 0 : code == 100 ? 1 : code == 400 ? 2 : 3;
    Growth().ReportTexts(
        FeatureId::kPurchaseVerify,
        {{ParamId::kOrder, order},
         {ParamId::kVerifyResult, std::to_string(kind)},
         {ParamId::kVerifyDetail, std::to_string(state >= -1 && state <= 1 ? state + 1 : 3)}});
}

}  // namespace

void StoreProducts::VerifyPurchaseUtil(text transaction, text product) {
    if (!verifying_.empty() || !Channel().IsGooglePlayChannel()) return;
    if (!Tell(kPlayStore, "verifyAsync", transaction, product)) return;
    // Set only after the host has been told, so that a failed request doesn't block later checks.
    verifying_ = transaction;
    verifying_product_ = product;
    // Without an answer `verifying_` would stay filled and each later check would return at once.
    // The timer compares the transaction, so it does nothing when the answer has come or another
    // check is running.
    PlatformCallbackManager::Async(
        [transaction, product] {
            StoreProducts& store = Platform();
            if (store.verifying_ == transaction)
                store.HearPlayVerdict(kNoVerdict, product, transaction, 0, 0, {});
        },
        PlatformCallbackManager::kAnswerSecs);
}

void StoreProducts::HearPlayVerdict(int result, text product, text transaction, int code, int state,
                                    text order) {
    if (product.empty() || transaction.empty()) return;  // VerifyPurchaseUtil's time limit ends the check
    // Cleared before VerifyNextPurchase is called below, since VerifyPurchaseUtil refuses to start
    // while a check is noted. An answer about another transaction leaves the running check alone.
    if (transaction == verifying_) verifying_.clear();
    PurchaseList& book = Purchases();
    const PurchaseInfo* item = book.GetPurchaseInfoForSku(product);
    const std::string own_order = item ? PurchaseInfo::ReportedOrder(item->transaction()) : std::string();
    // Read before the verdict goes to the book, so it tells whether this transaction was verified
    // earlier. The time limit's -1 is never news, so it isn't reported as a verdict.
    const bool is_news = result >= 0 && !book.IsExistVerifiedTranscationInfo(transaction);
    if (is_news) ReportVerdict(order.empty() ? own_order : order, code, state);

    // If the purchase was made in this run, its own callback reports the success.
    const OnVerified hear = result == kVerified ? on_verified_ : OnVerified();
    if (hear && is_news) hear(product, true, transaction);
    book.VerifyNextPurchase(result, transaction, product);
    if (!item || !is_news || hear) return;
    if (result == kVerified) item->SendValidFeature(PurchaseInfo::kPaid, transaction, own_order);
    // Only real verdicts get here: a result of 1 is reported as NotValid, while a check that ran
    // out of time has returned above.
    item->ReportStep(result == kVerified ? PurchaseInfo::Step::Valid : PurchaseInfo::Step::NotValid);
}
