/*
 * Listens for the loading events of ads and passes them on to the growth engine as numbers. Init
 * registers one listener for each row of kEvents, and the row decides which outcome and which kind
 * of SDK are reported. The JSON that comes with an event supplies the network and the format,
 * which two static functions turn into indexes by searching for parts of names.
 */
#include "Services/ADAnalyticsHelper.h"

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Core/Singleton.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Platform/Native/AdTools.h"

namespace {

// These values go into the reports as the numbers 0 to 2, so changing their order changes what the
// reports say.
enum Load { Started, Succeeded, Failed };

const struct {
    const char* name;
    Load load;
    bool is_admob;
} kEvents[] = {{"ADMOB_AD_LOAD", Started, true},
               {"ADMOB_AD_LOAD_SUCCESS", Succeeded, true},
               {"ADMOB_AD_LOAD_FAILED", Failed, true},
               {"OSTREL_AD_LOAD", Started, false},
               {"OSTREL_AD_LOAD_SUCCESS", Succeeded, false},
               {"OSTREL_AD_LOAD_ERROR", Failed, false},
               {"OSTREL_AD_LOAD_NO_FOUND", Failed, false}};

// The growth engine gets the index of the first entry that an ad network's name contains. On purpose: "du"
// catches every name with these letters, "dunative" too.
const char* const kNetworks[] = {
    "admob",    "adnative",    "toutiao",    "ttnative",  "chartboost", "upltv",   "adcolony",    "applovin",
    "alnative", "appnext",     "annative",   "avocarrot", "avonative",  "batmobi", "centrixlink", "du",
    "dunative", "facebook",    "fbnative",   "fbidding",  "tarnlight",  "heyzap",  "hznative",    "inmobi",
    "imnative", "inneractive", "ironsource", "mobvista",  "tapjoy",     "unity",   "vungle",      "sen",
    "smaato",   "cps",         "gdtbidding", "a4g",       "gdt"};

bool Holds(const std::string& text, const char* part) { return text.find(part) != text.npos; }

}  // namespace

ADAnalyticsHelper* ADAnalyticsHelper::SharedHelper() { return Singleton<ADAnalyticsHelper>::Get(); }
void ADAnalyticsHelper::Purge() { Singleton<ADAnalyticsHelper>::Purge(); }

void ADAnalyticsHelper::Init() {
    // A second round of listeners would report each load twice.
    if (!events_.IsEmpty()) return;
    Logger::Dev("ADAnalyticsHelper", "Admob sdk version %s", QORAdmob::GetVersion().c_str());
    for (const auto& event : kEvents)
        events_.OnText(event.name, [event](const std::string& json) {
            const Value ad = ZRJSONUtils::JSONStringToValueMap(json);
            const Value& format = ad["adType"];
            // A missing format is sent as -1, which keeps it apart from 3, the value of a format
            // that is given but matches nothing.
            Growth().Report(FeatureId::kAdLoad,
                            {{ParamId::kAdNetwork,
                              AdPlatformToGrowthParamValueIndexAdPlatform(ad["adPlatform"].AsText())},
                             {ParamId::kAdFormat,
                              format.IsNone() ? -1 : AdTypeToGrowthParamValueIndexAdType(format.AsText())},
                             {ParamId::kAdLoadEvent, event.load},
                             {ParamId::kAdSdk, event.is_admob}});
        });
}

int ADAnalyticsHelper::AdPlatformToGrowthParamValueIndexAdPlatform(std::string network) {
    for (char& letter : network) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    // The first match wins, so "gdtbidding" gives 34 and not the 36 of "gdt", which it contains
    // too. A name without a match gives the length of the list, 37. Inserting an entry shifts
    // every index after it.
    return static_cast<int>(
        std::ranges::find_if(kNetworks, [&](const char* key) { return Holds(network, key); }) - kNetworks);
}

// Case matters here, unlike for networks, and so does the order of the tests:
// "REWARDED_INTERSTITIAL" holds both "REWARDED" and "INTER", and gives 0.
int ADAnalyticsHelper::AdTypeToGrowthParamValueIndexAdType(const std::string& format) {
    if (Holds(format, "video") || Holds(format, "REWARDED")) return 0;
    if (Holds(format, "interstitial") || Holds(format, "INTER")) return 1;
    return Holds(format, "splash") ? 2 : 3;
}
