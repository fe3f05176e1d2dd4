// Whether the store has a newer version than this build, as the live team says for each store.
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/User/GameVersion.h"
#include "Implementary/Data/Dynamic/User/OnlineValues.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

constexpr int kNoIosUpdates = 2'000'000, kLowestSupported = 1000;

// True on stores that report updates themselves.
bool TellsByItself() {
    return Channel().IsDouyinChannel() || Channel().IsToutiaoChannel() || Channel().IsToutiaoReyunChannel() ||
           Channel().IsKuaishouChannel();
}

// The newest version in this build's store, which the live team sets online.
std::optional<int> StoreNumber() {
    if (Channel().IsChinaChannel()) return OnlineInt(OnlineId::kVersionChina);
    if (Channel().IsGlobalHuaweiChannel()) return OnlineInt(OnlineId::kVersionGlobalHuawei);
    if (Channel().IsGooglePlayChannel() || Channel().IsGooglePCChannel())
        return OnlineInt(OnlineId::kVersionGoogle);
    if (Channel().IsAmazonChannel()) return OnlineInt(OnlineId::kVersionAmazon);
    // Other channels have no number of their own: IsStoreNewer then says no, and
    // GetLastVersionCode turns to kLatestVersion.
    return std::nullopt;
}

// Compares the first `digits` digits of both codes, so a long build code can be held against a
// short store number. With 3770 here and 3775 in the store, four digits say newer, while three
// compare 377 with 377 and say no. A 0 on either side gives false; an absent store value counts as
// 0, so *store is read only if it exists.
bool IsStoreNewer(std::optional<int> store, int digits) {
    const int own = Utils::getIntFirstNDigits(Platform().GetAndroidVersionCode(), digits);
    return store.value_or(0) != 0 && own != 0 && own < Utils::getIntFirstNDigits(*store, digits);
}

}  // namespace

bool GameVersion::HasNewVersion() const {
    if (ChannelInterface::IsIosChannel())
        if (const auto latest = OnlineInt(OnlineId::kVersionIos)) {
            Logger::Dev(LogTag::kUserInfo, "iOSVersion HasNewVersion new_version_code = %d", *latest);
            // A number above the limit ends the check at once: the store and kLatestVersion aren't
            // asked either.
            if (*latest > kNoIosUpdates) return false;
            // Version "3.77.5086" becomes 3775086 and then 3775. The online number isn't cut here,
            // so it needs four digits as well; 3780 would count as newer.
            const int own = Utils::getIntFirstNDigits(GetBuildVersionNumber(), 4);
            Logger::Dev(LogTag::kUserInfo, "iOSVersion HasNewVersion cur_version_code = %d", own);
            if (*latest != 0 && own < *latest) return true;
        }
    // iOS gets here too if its online number is absent, 0 or not newer.
    if (TellsByItself()) return Platform().CheckNewAppVersion();
    if (IsStoreNewer(StoreNumber(), 4)) return true;
    const std::string code = OnlineText(OnlineId::kLatestVersion).value_or("");
    return !code.empty() && code != version_code_ && GetCurVersionNumber() < GetVersionNumber(code);
}

bool GameVersion::HasNewBigVersion() const {
    if (ChannelInterface::IsIosChannel())
        if (const auto latest = OnlineInt(OnlineId::kVersionIos)) {
            Logger::Dev(LogTag::kUserInfo, "iOSVersion HasNewBigVersion new_version_code_online = %d",
                        *latest);
            const int own = Utils::getIntFirstNDigits(GetBuildVersionNumber(), 3);
            Logger::Dev(LogTag::kUserInfo, "iOSVersion HasNewVersion cur_version_code = %d", own);
            // Both sides are cut to three digits here. For an own number of 377, an online 3775 is
            // also 377 and not newer, but 3780 becomes 378 and is.
            if (*latest != 0 && own < Utils::getIntFirstNDigits(*latest, 3)) return true;
        }
    return !TellsByItself() && IsStoreNewer(StoreNumber(), 3);
}

bool GameVersion::TapTapHasNewVersion() const {
    return Channel().IsTaptapChannel() && IsStoreNewer(OnlineInt(OnlineId::kVersionChina), 4);
}

std::string GameVersion::GetLastVersionCode() const {
    std::optional<int> latest =
        ChannelInterface::IsIosChannel() ? OnlineInt(OnlineId::kVersionIos) : std::nullopt;
    if (!latest) latest = StoreNumber();
    // Presence decides, not the value: an online 0 is formatted as well, and kLatestVersion isn't
    // asked.
    if (latest) return FormatVersionCode(*latest);
    const std::string code = OnlineText(OnlineId::kLatestVersion).value_or("");
    // A main version of 3 and a sub version of 77 make 3 * 1000 + 77 * 10 = 3770.
    return FormatVersionCode(code.empty() ? kLowestSupported
                                          : GetMainVersion(code) * 1000 + GetSubVersion(code) * 10);
}

// Dots and spaces are dropped, so "3.77.5086" gives 3775086. The leading digits of two versions
// line up only while their parts keep the same widths.
int GameVersion::GetBuildVersionNumber() const {
    std::string digits = game_version_;
    std::erase_if(digits, [](char sign) { return sign == '.' || sign == ' '; });
    return Utils::ToInt(digits);
}

int GameVersion::GetCurVersionNumberNew() const {
    const size_t start = game_version_.find_first_of("0123456789.");
    // Text before the first digit or dot is skipped; if there is neither, the number is 0.
    if (start == std::string::npos) return 0;
    std::string_view rest = std::string_view(game_version_).substr(start);
    rest = rest.substr(0, rest.find_first_not_of("0123456789."));
    int number = 0;
    // Only pieces that a dot follows count: the third of "3.77.5086" doesn't.
    for (int worth : {1000, 10, 1}) {
        const size_t dot = rest.find('.');
        if (dot == rest.npos) break;
        // For "3.77.5086" this adds 3 * 1000, then 77 * 10, and the loop ends with 3770.
        number += Utils::ToInt(rest.substr(0, dot)) * worth;
        rest.remove_prefix(dot + 1);
    }
    return number;
}

int GameVersion::GetSupportVersionNumber() const {
    return OnlineInt(OnlineId::kLowestSupportedVersion).value_or(kLowestSupported);
}

bool GameVersion::CanGrowthConfigUsed() const {
    const std::string version = OnlineText(OnlineId::kGrowthConfigVersion).value_or("");
    return !version.empty() && Utils::ToInt(version) == GetGrowthConfigMainVersion(version_code_);
}
