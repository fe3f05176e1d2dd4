// No service knows gift codes on a desktop. In developer mode a typed code is taken for the content that the
// service would send: "REWARD_IDS:{1}", say.
#include "host/Answers.h"

void RegisterCodes(const HostOptions& options) {
    constexpr const char* kCodes = "GameCDKey";
    constexpr int kNoSuchCode = 201;
    RegisterMethods(kCodes,
                    {{"UseCdKey", [developer = options.developer](const HostCalls::Arguments& all) {
                          if (developer)
                              HostAnswers::Get().Answer(kCodes, "useCDKeySuccessCallBack", {all[1]});
                          else
                              HostAnswers::Get().Answer(kCodes, "useCDKeyFailedCallBack", {"", kNoSuchCode});
                          return Value();
                      }}});
}
