// Nothing is sold on a desktop. In developer mode each purchase succeeds, so that a shop can be tried out.
#include "host/Answers.h"

namespace {

// Each store answers a purchase with the result, the product, a token, and texts of its own.
void RegisterOne(const std::string& store, size_t own_texts, bool sells) {
    const HostMethod buy = [=](const HostCalls::Arguments& all) {
        enum { Success, Failure };
        static int number = 0;
        const std::string token = sells ? "test-" + std::to_string(++number) : "";
        HostAnswers::Arguments answer{sells ? Success : Failure, all[0].AsText(), token};
        answer.resize(answer.size() + own_texts, Value(""));
        HostAnswers::Get().Answer(store, "purchaseItemComplete", answer);
        return Value();
    };
    RegisterMethods(store, {{"checkBillEnvironment", Always(sells)},
                            {"purchaseItem", buy},
                            {"purchaseSub", buy},
                            {"consumeAsync", Always({})}});
}

}  // namespace

void RegisterStore(const HostOptions& options) {
    RegisterOne("PurchaseManager", 1, options.developer);
    RegisterOne("MerrowPurchaseManager", 4, options.developer);
    for (const char* store : {"AmazonPurchaseManager", "GlobalHuaweiPurchaseManager", "HXPurchaseManager"})
        RegisterOne(store, 0, options.developer);
    HostCalls::Get().Register("PurchaseManager", "consumeAsync", [](const HostCalls::Arguments& all) {
        HostAnswers::Get().Answer("PurchaseManager", "comsumeItemComplete", {0, all[0].AsText(), 0});
        return Value();
    });
}
