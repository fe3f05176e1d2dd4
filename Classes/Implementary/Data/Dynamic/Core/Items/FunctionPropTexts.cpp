// The names of props, and texts for the times that they work.
#include "Core/Names/BoosterIds.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Shared/Tools/TimeLeft.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsText.h"

namespace {

// All in seconds, the unit of `keep_left_`.
constexpr int kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;

// The text of a duration, not of a countdown.
std::string Minutes(int minutes) {
    constexpr EStringId kMinutes = 511, kHours = 512;
    if (minutes == 0) return "";
    // Only whole hours are given in hours: 120 minutes become 2 hours, while 90 stay 90 minutes.
    // Zero has given an empty text above, which AmountStr relies on.
    const bool in_hours = minutes % 60 == 0;
    return Texts().sign_str(in_hours ? kHours : kMinutes, in_hours ? minutes / 60 : minutes);
}

std::string ItemName(const FunctionPropInfo& prop) {
    // A prop without a shop item has an empty name.
    const ShopItemInfo* item = prop.GetShopItemInfo();
    return item ? item->GetItemName() : "";
}

// `text` is taken by value because the replacement works in place; the caller's string stays as it
// was.
std::string WithConstant(std::string text, EConstantID id) {
    const int value = ConstantTbl::SharedConstantTbl()->constant_value(id);
    Utils::replaceSignString(text, "#", std::to_string(value).c_str(), 1);
    return text;
}

}  // namespace

// --- Times

int FunctionPropInfo::GetEnergyMinutes() const { return IsEnergyProp() ? row_->buy_num() : 0; }
int FunctionPropInfo::GetAttachSeconds() const { return row_->is_attach_timer_type() ? row_->buy_num() : 0; }
int FunctionPropInfo::GetAttachKeepMinutes() const { return IsAttachKeepProp() ? row_->buy_num() : 0; }
std::string FunctionPropInfo::GetEnergyTimeStr(int count) const {
    return Minutes(count * GetEnergyMinutes());
}
std::string FunctionPropInfo::GetEnergyTimeNumStr(int count) const {
    const int minutes = count * GetEnergyMinutes();
    return minutes ? std::to_string(minutes) : "";
}
std::string FunctionPropInfo::GetAttachTimeStr(int count) const {
    // Seconds are never turned into minutes here: 2 props of 90 seconds give 180 with the sign for
    // seconds.
    const int seconds = count * GetAttachSeconds();
    return seconds ? std::to_string(seconds) + Texts().str(TextId::kSecondsSign) : "";
}
std::string FunctionPropInfo::GetAttachKeepTimeStr(int count) const {
    return Minutes(count * GetAttachKeepMinutes());
}

std::string FunctionPropInfo::AmountStr(int count) const {
    // Texts for kinds that don't apply are empty, so joining them leaves the one that does. If all
    // are empty, the plain count is shown: 3 props without a time give "x3". A count of 0 gives
    // "x0" even for a prop with a time.
    const std::string time = GetEnergyTimeStr(count) + GetAttachKeepTimeStr(count) + GetAttachTimeStr(count);
    return time.empty() ? "x" + std::to_string(count) : time;
}

std::string FunctionPropInfo::GetCurLeftAttachKeepTimeStr() const {
    // The largest unit that fits is chosen: 45 seconds are shown in seconds, 600 in minutes, 7200
    // in hours. Exactly one day already counts as days.
    const auto left = static_cast<float>(keep_left_);
    if (left < kMinute) return Utils::toStringForSecondTime(left) + Texts().str(TextId::kSecondsSign);
    if (left < kHour) return Utils::toStringForMinuteTime(left) + Texts().str(TextId::kMinutesSign);
    if (left < kDay) return Utils::toStringForHourTime(left, true) + Texts().str(TextId::kHoursSign);
    // Days are rounded up: 86400 seconds give 1, and 90000 give (90000 + 86399) / 86400 = 2.
    const int days = (static_cast<int>(keep_left_) + kDay - 1) / kDay;
    return std::to_string(days) + Texts().str(TextId::kDaysSign);
}

float FunctionPropInfo::GetCurLeftAttachKeepTimeUpdateDelta() const {
    // Works from the same `keep_left_` as the text above, so that a caller can time its next
    // update by it.
    return Utils::SecondsUntilTextChanges(keep_left_);
}

// --- Texts

std::string FunctionPropInfo::GetPropName() const {
    const std::string name = ItemName(*this);
    // The names of these two props contain a "#" in place of the amount, which comes from the
    // constants table.
    if (row_->id() == BoosterId::kMoreGuests) return WithConstant(name, ConstantId::kReviveGuests);
    if (row_->id() == BoosterId::kMoreTime) return WithConstant(name, ConstantId::kReviveSecs);
    return name;
}

std::string FunctionPropInfo::GetPropFreeName(bool prefixed) const {
    std::string name = ItemName(*this);
    // The free versions take their amounts from other constants than GetPropName, so the two names
    // may show different numbers.
    if (row_->id() == BoosterId::kMoreGuests) name = WithConstant(name, ConstantId::kVideoReviveGuests);
    if (row_->id() == BoosterId::kMoreTime) name = WithConstant(name, ConstantId::kVideoReviveSecs);
    return prefixed ? Texts().str(TextId::kFree) + "\n" + name : name;
}

std::string FunctionPropInfo::GetPropDescribe() const { return row_->describe(); }

std::string FunctionPropInfo::GetPropLevelOpenStr() const {
    constexpr EStringId kOpensAfter = 30093;
    const LevelInfo* level = GetOpenLevel();
    const ChapterInfo* chapter = level ? level->GetChapterInfo() : nullptr;
    // Without a level or its chapter there is nothing to name, and the text is empty.
    if (!chapter) return "";
    // Boosters chosen before a level open with the level itself: the level before it must be passed.
    const int to_pass = level->GetLevelId() - (row_->is_attach_type() ? 1 : 0);
    // For a prop that opens at level 12, this shows 11 if it is of the attach type and 12
    // otherwise.
    return Texts().sign2_str(kOpensAfter, chapter->GetChapterName(), std::to_string(to_pass));
}

std::string FunctionPropInfo::GetBuyNumStr() const {
    return Texts().sign_str(TextId::kGetNumber, row_->buy_num());
}

const StaticRes* FunctionPropInfo::GetPropRes() const {
    if (IsElementBadge() && !RuntimeInfo::SharedRuntimeInfo()->CanShowChefRoadBadge()) {
        const MapInfo* city = PlayerLists::GetMapList()->GetLastMap();
        // Null when there is no last map; callers must also expect null for a prop without a shop
        // item.
        return city ? city->GetMapIcon() : nullptr;  // badges become the city's coins now
    }
    const ShopItemInfo* item = GetShopItemInfo();
    return item ? item->GetIconStaticRes() : nullptr;
}
