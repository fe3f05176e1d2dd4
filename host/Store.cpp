// Nothing is sold on a desktop. In developer mode each purchase succeeds, so that a shop can be tried out.
#include "host/Answers.h"

void RegisterStore(const HostOptions& options) {
    constexpr const char* kStore = "PurchaseManager";
    const HostMethod buy = [developer = options.developer](const HostCalls::Arguments& all) {
        enum { Success, Failure };
        static int number = 0;
        const std::string token = developer ? "test-" + std::to_string(++number) : "";
        HostAnswers::Get().Answer(kStore, "purchaseItemComplete",
                                  {developer ? Success : Failure, all[0].AsText(), token, ""});
        return Value();
    };
    const HostMethod consume = [](const HostCalls::Arguments& all) {
        HostAnswers::Get().Answer(kStore, "comsumeItemComplete", {0, all[0].AsText(), 0});
        return Value();
    };
    RegisterMethods(kStore, {{"checkBillEnvironment", Always(options.developer)},
                             {"purchaseItem", buy},
                             {"purchaseSub", buy},
                             {"consumeAsync", consume}});
}
