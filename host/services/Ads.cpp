// Test ads: a sheet that plays for a moment and goes by itself, unless the player skips it.
#include "host/core/Host.h"

namespace host {

namespace {

constexpr int kNetwork = 0;  // AdMob, in the game's numbering
constexpr int kOfferCoins = 100;
// These go to the game as numbers, from Shown = 0 to NotShown = 4, so their order must not change.
enum AdResult { Shown, Closed, Clicked, Reward, NotShown };

// What sets one kind of ad apart: `entry` is the callback that gets its results, `has_texts` says
// whether that callback takes two more texts, and `pays` whether watching to the end earns a
// reward.
struct Format {
    const char *name, *title, *entry;
    float secs;
    bool has_texts, pays;
};
constexpr Format kVideo{"rewarded_video", "Test video", "handleVideoAdCallback", 3, true, true};
constexpr Format kInterstitial{"interstitial", "Test ad", "handlePopAdCallback", 2, true, false};
constexpr Format kSplash{"splash", "Test ad", "handleSplashAdCallback", 1.5f, false, false};
constexpr Format kGift{"gift", "Test ad", "handleGiftAdCallback", 2, false, false};

// Shared by all the handlers that AddAds registers, so the two public fields, which the script
// line "ads" sets, act on every kind of ad at once.
class Ads {
public:
    explicit Ads(Host& host) : host_(host) {}

    bool IsReady() const { return filled && host_.gate.online; }

    // Announces the attempt first and then its outcome. When no ad is ready, the GooglePlay
    // channel gets "ADMOB_AD_LOAD_FAILED" and other channels "OSTREL_AD_LOAD_NO_FOUND".
    void Load(const Format& format) const {
        const std::string ad = ToJson(Described(format));
        Announce("AD_LOAD", ad);
        Announce(IsReady() ? "AD_LOAD_SUCCESS" : IsAdMob() ? "AD_LOAD_FAILED" : "AD_LOAD_NO_FOUND", ad);
    }

    // Reports Shown at once and the rest when the sheet is done. If no ad is ready, NotShown is
    // the only result, so the game still gets an answer.
    void Play(const Call& call, const Format& format) const {
        if (!IsReady()) return Tell(call, format, NotShown);
        Tell(call, format, Shown);
        Announce("AD_SHOWED", ToJson(Described(format)));
        // Makes a function that reports later. It copies the call and the format, but holds a
        // plain pointer to this object, which the registered handlers keep alive.
        const auto tell = [=, this](AdResult result) { return [=, this] { Tell(call, format, result); }; };
        host_.sheets.Show(
            {.title = format.title,
             .icon = "icon/mobile-phone.png",
             .text = format.pays ? "Watch it to the end for your reward." : "An ad would show here.",
             .note = "This ad is a stand-in. No real money moves.",
             .choices = {{"Visit", tell(Clicked), true}, {"Skip", tell(Closed)}},
             .secs = format.secs,
             .played = [=, this] {
                 // The reward comes before Closed. Skipping sends Closed alone, and so earns
                 // nothing.
                 if (format.pays) Tell(call, format, Reward);
                 Tell(call, format, Closed);
             }});
    }

    // Outside China a reward for a video arrives as 0, 3 and two empty texts; in China, or for a
    // format without texts, only the two numbers are sent.
    void Tell(const Call& call, const Format& format, AdResult result) const {
        Value::List answer{kNetwork, result};
        if (format.has_texts && !host_.InChina()) answer.insert(answer.end(), {"", ""});
        call.Answer(format.entry, answer);
    }

    bool filled = true;
    std::string revenue = "0.004";

private:
    bool IsAdMob() const { return host_.options.channel == "GooglePlay"; }
    void Announce(const char* event, const std::string& ad) const {
        Host::Announce((IsAdMob() ? "ADMOB_" : "OSTREL_") + std::string(event), ad);
    }
    Value::Map Described(const Format& format) const {
        return {{"adId", "test"},
                {"adPlatform", IsAdMob() ? "AdMob" : "AppLovin"},
                {"adType", format.name},
                {"revenue", revenue},
                {"currencyCode", "USD"}};
    }

    Host& host_;
};

void ShowOfferWall(Host& host, const Call& call) {
    // Closing the sheet answers as well, with 0 coins, so the game isn't left waiting.
    const auto credit = [call](int coins) { return [=] { call.Answer("handleOfferComplete", {coins}); }; };
    host.sheets.Show({.title = "Test offers",
                      .icon = "icon/mobile-phone.png",
                      .text = "Finish an offer for " + std::to_string(kOfferCoins) + " coins.",
                      .note = "These offers are a stand-in. No real money moves.",
                      .choices = {{"Finish", credit(kOfferCoins)}, {"Close", credit(0)}}});
}

void AskToLeave(Host& host, const Call& call) {
    const auto leave = [call] { call.Answer("gameExitComplete"); };
    // Only "Leave" answers the game; "Stay" has no function to run.
    host.sheets.Show({.title = "Larderfell",
                      .icon = "icon/app.png",
                      .text = "Leave the game?",
                      .note = "Your progress is saved.",
                      .choices = {{"Leave", leave}, {"Stay", {}}}});
}

}  // namespace

void AddAds(Host& host) {
    // The handlers copy this pointer, so the object lives as long as any of them does.
    const auto ads = std::make_shared<Ads>(host);
    const auto ready = [ads](const Call&) { return ads->IsReady(); };
    const auto started = [](const Call& call) { call.AnswerRequest({}); };
    // Builds one table entry for a format. The format is copied into the handler, as the reference
    // ends with this call.
    const auto loads = [ads](const char* name, const Format& format) {
        return Method(name, [=](const Call&) { ads->Load(format); });
    };
    // When the call is refused, whatever the code, the game gets NotShown through the same
    // callback as for a played ad.
    const auto plays = [ads](const char* name, const Format& format) {
        return Method(
            name, [=](const Call& call) { ads->Play(call, format); },
            [=](const Call& call, int) { ads->Tell(call, format, NotShown); });
    };

    const std::string manager = host.InChina() ? "MerrowAdsManager" : "AdsManager";
    host.gate.Add(
        manager,
        {{"CanShowPop", ready},
         {"canPlayVideo", ready},
         {"hasGift", ready},
         {"hasOffer", ready},
         {"hasMore", false},
         {"hasIconAD", false},
         {"setPolicyResult", [&host](const Call& call) { host.device.Set("ads", "has_consent", call[0]); }},
         loads("LoadAdsOnSdk", kVideo),
         plays("playVideoAD", kVideo),
         plays("showPopAD", kInterstitial),
         plays("showGift", kGift),
         {"showOffer", [&host](const Call& call) { ShowOfferWall(host, call); }},
         {"checkOfferReward", [](const Call& call) { call.Answer("handleOfferComplete", {0}); }},
         {"exitAD", [&host](const Call& call) { AskToLeave(host, call); }}});
    // A new game doesn't begin with an ad: splash ads wait until the player has accepted the privacy policy.
    const auto may_splash = [ads, &host](const Call&) {
        return ads->IsReady() && host.device.Get("ads", "has_consent").AsBool();
    };
    // Gate entries can be added to one class in several steps; these three are left out in China.
    if (!host.InChina())
        host.gate.Add(manager,
                      {{"init", started}, {"hasSplash", may_splash}, plays("PlaySplashAD", kSplash)});

    const std::string adapters = "cn/zv/tessmoor/channel/adapter/";
    // The manager is in this list, too, so it gets the loading methods besides those above.
    for (const std::string& adapter :
         {adapters + "admob/AdMobAdsManager", adapters + "max/MaxAdsManager", manager})
        host.gate.Add(adapter, {{"initPlugin", started},
                                {"getVersion", "stand-in"},
                                loads("loadRewardedAd", kVideo),
                                loads("loadInterstitialAd", kInterstitial),
                                loads("loadSplashAd", kSplash)});

    host.AddLine("ads", "ads ready | ads none | ads earn DOLLARS", 1, 2, [ads](const Words& words) {
        // The new revenue appears in the announcements of later loads and plays. The comma runs
        // the assignment and then returns an empty text, which means success.
        if (words[0] == "earn" && words.size() == 2) return ads->revenue = words[1], "";
        ads->filled = words[0] != "none";
        return words[0] == "none" || words[0] == "ready" ? "" : Host::kMiswritten;
    });
}

}  // namespace host
