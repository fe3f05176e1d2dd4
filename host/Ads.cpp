// No ad is ever ready. One that the game shows all the same passes in an instant.
#include <SDL.h>

#include "host/Answers.h"

namespace {

constexpr int kNetwork = 0;
// The game's callbacks get these as plain numbers, so changing a value changes what the game is
// told.
enum Result { Shown = 0, Closed = 1, Reward = 3 };

// Always closes at the end: the game is silent and deaf to the back key until then.
HostMethod Shows(const std::string& manager, const char* entry, std::initializer_list<Result> results,
                 bool with_texts) {
    // The method runs after this call has returned, so it owns a vector: the array behind an
    // initializer_list is gone by then. `entry` stays a bare pointer and has to outlive the
    // method, as a literal does.
    return [=, results = std::vector<Result>(results)](const HostCalls::Arguments&) {
        // The order matters: a video answers with 0, 3 and 1, so the reward comes before the
        // close.
        for (Result result : results) {
            HostAnswers::Arguments answer{kNetwork, static_cast<int>(result)};
            if (with_texts) answer.insert(answer.end(), {"", ""});
            HostAnswers::Get().Answer(manager, entry, answer);
        }
        return Value();
    };
}

// Blocks until the player answers. Escape gives 0 and Return gives 1; only 1 leaves.
bool PlayerWantsToLeave() {
    const SDL_MessageBoxButtonData buttons[] = {{SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, 0, "Stay"},
                                                {SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, 1, "Leave"}};
    const SDL_MessageBoxData box{
        .title = "Larderfell", .message = "Leave the game?", .numbuttons = 2, .buttons = buttons};
    int answer = 1;
    SDL_ShowMessageBox(&box, &answer);  // without a desktop's dialogs: leave
    return answer == 1;
}

// The request's number is the first argument here, so a call has to bring at least one.
Value StartAtOnce(const HostCalls::Arguments& arguments) {
    AnswerRequest(arguments[0].AsInt(), "{}");
    return {};
}

void RegisterManager(const std::string& manager, bool with_texts, bool ask) {
    // If the player stays, the game gets no answer at all. Without `ask` no dialog opens, since in
    // a headless run nobody could close it.
    const HostMethod leave = [=](const HostCalls::Arguments&) {
        if (!ask || PlayerWantsToLeave()) HostAnswers::Get().Answer(manager, "gameExitComplete", {});
        return Value();
    };
    for (const char* question :
         {"CanShowPop", "canPlayVideo", "hasSplash", "hasGift", "hasOffer", "hasMore", "hasIconAD"})
        RegisterMethods(manager, {{question, Always(false)}});
    RegisterMethods(
        manager,
        {{"init", StartAtOnce},
         {"exitAD", leave},
         {"showPopAD", Shows(manager, "handlePopAdCallback", {Shown, Closed}, with_texts)},
         {"playVideoAD", Shows(manager, "handleVideoAdCallback", {Shown, Reward, Closed}, with_texts)},
         {"PlaySplashAD", Shows(manager, "handleSplashAdCallback", {Shown, Closed}, false)}});
}

}  // namespace

void RegisterAds(const HostOptions& options) {
    // The two managers differ in what their callbacks take: for pop and video ads the first gets
    // two texts after the numbers, the second gets the numbers alone.
    RegisterManager("AdsManager", true, !options.headless);
    RegisterManager("MerrowAdsManager", false, !options.headless);  // of China channels
    for (const char* adapter : {"admob/AdMobAdsManager", "max/MaxAdsManager"})
        RegisterMethods(std::string("cn/zv/tessmoor/channel/adapter/") + adapter,
                        {{"initPlugin", StartAtOnce}});
}
