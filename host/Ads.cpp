// No ad is ever ready. One that the game shows all the same passes in an instant.
#include <SDL2/SDL.h>

#include "host/Answers.h"

namespace {

constexpr const char* kAds = "AdsManager";
constexpr int kNetwork = 0;
enum Result { Shown = 0, Closed = 1, Reward = 3 };

// Always closes at the end: the game is silent and deaf to the back key until then.
HostMethod Shows(const char* entry, std::initializer_list<Result> results, bool with_texts) {
    return [=, results = std::vector<Result>(results)](const HostCalls::Arguments&) {
        for (Result result : results) {
            HostAnswers::Arguments answer{kNetwork, static_cast<int>(result)};
            if (with_texts) answer.insert(answer.end(), {"", ""});
            HostAnswers::Get().Answer(kAds, entry, answer);
        }
        return Value();
    };
}

bool PlayerWantsToLeave() {
    const SDL_MessageBoxButtonData buttons[] = {{SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, 0, "Stay"},
                                                {SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, 1, "Leave"}};
    const SDL_MessageBoxData box{
        .title = "Larderfell", .message = "Leave the game?", .numbuttons = 2, .buttons = buttons};
    int answer = 1;
    SDL_ShowMessageBox(&box, &answer);  // without a desktop's dialogs: leave
    return answer == 1;
}

}  // namespace

void RegisterAds(const HostOptions& options) {
    const HostMethod leave = [ask = !options.headless](const HostCalls::Arguments&) {
        if (!ask || PlayerWantsToLeave()) HostAnswers::Get().Answer(kAds, "gameExitComplete", {});
        return Value();
    };
    RegisterMethods(kAds, {{"CanShowPop", Always(false)},
                           {"canPlayVideo", Always(false)},
                           {"hasSplash", Always(false)},
                           {"hasGift", Always(false)},
                           {"hasOffer", Always(false)},
                           {"hasMore", Always(false)},
                           {"hasIconAD", Always(false)},
                           {"showPopAD", Shows("handlePopAdCallback", {Shown, Closed}, true)},
                           {"playVideoAD", Shows("handleVideoAdCallback", {Shown, Reward, Closed}, true)},
                           {"PlaySplashAD", Shows("handleSplashAdCallback", {Shown, Closed}, false)},
                           {"exitAD", leave}});
}
