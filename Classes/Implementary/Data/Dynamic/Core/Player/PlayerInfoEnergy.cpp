// Ordinary energy, the energy of events, and the periods in which levels cost none.
#include <algorithm>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Settings.h"

namespace {

constexpr int kHour = 3600;

// Values of the growth engine's parameters.
constexpr int kEnergyResource = 4, kSpent = 0, kGot = 1, kByTheClock = 2, kOnALevel = 1;
constexpr int kFoundOnReading = 0, kFoundAfterNoLimit = 1;

void ReportGain(int feature, int source_param, int count_param, int count) {
    // The clock checks run every second, and those that bring no point must not send a report.
    if (count <= 0) return;
    Growth().Report(feature,
                    {{source_param, kByTheClock},
                     {count_param, count},
                     {ParamId::kResourceKind, kEnergyResource},
                     {ParamId::kResourceWay, kGot}},
                    true, count);
}

// Serves both kinds of energy. The values of the last level go along, so the report ties the spent
// point to that level.
void ReportLoss() {
    GrowthValues values = PlayerLists::GetLevelList()->LastLevelValues();
    values.insert({{ParamId::kEnergySink, kOnALevel},
                   {ParamId::kResourceKind, kEnergyResource},
                   {ParamId::kResourceWay, kSpent}});
    Growth().Report(FeatureId::kEnergySpent, values, true, 1);
}

std::string TwoUnits(float seconds) { return Texts().time_str(seconds, seconds < kHour); }

}  // namespace

// --- Catching up with the clock

void PlayerInfo::CatchUpEnergy(bool charge_unfinished) {
    const bool has_unfinished = charge_unfinished && User().ExistGameUnfinishedLevel();
    // This must be known before CheckNoLimitEnergy runs, because that clears the dates of a period
    // that is over, and WasUnfinishedLevelFree needs them.
    const bool is_due = has_unfinished && !WasUnfinishedLevelFree();
    Settings::Batch batch;
    CheckNoLimitEnergy();
    CheckActivityEnergy();
    const EnergyStock::Gain gain = CheckEnergy();
    // The seconds since the level began, less the time used up by the points that came back now.
    // With an interval of 600, a level begun 700 seconds ago and one point gained, 100 are left.
    const int ago = User().GetSecFromGameUnfinishedLevelDate() - gain.count * energy_.Interval();
    // Had the point been taken when the level began, it would have come back by now, so nothing is
    // charged. That holds if points overflowed, or if the stock is full and at least one interval
    // is left over: 700 seconds without a gain, at an interval of 600.
    const bool would_be_back = gain.overflowed || (energy_.IsFull() && ago >= energy_.Interval());
    // The seconds left over are passed as the offset, so the wait for the charged point counts
    // from the level's start and not from now. The shown number drops along with the real one, so
    // the charge adds no difference between them.
    if (is_due && !would_be_back && ConsumeEnergy(std::max(ago, 0))) --energy_.shown;
    // Cleared for free levels too, or the next reading would find the same level again.
    if (has_unfinished) User().ResetGameUnfinishedLevelDate();
    // Comes last, because the charge above may have taken the last point.
    CheckEnergyForException(kFoundOnReading);
}

bool PlayerInfo::WasUnfinishedLevelFree() const {
    if (no_limit_start_.empty() || no_limit_secs_ < 1) return false;
    const int64_t elapsed = Utils::getSecondsDistanceDate(no_limit_start_);
    const int64_t since_its_end = elapsed - no_limit_secs_;
    // A period still running makes the level free. One that is over does so if the level began
    // before its end: ended 100 seconds ago, it covers a level begun 150 seconds ago, but not one
    // begun 40 seconds ago. A start in the future covers none.
    return elapsed >= 0 && (since_its_end < 0 || User().GetSecFromGameUnfinishedLevelDate() >= since_its_end);
}

EnergyStock::Gain PlayerInfo::CheckEnergy() {
    const EnergyStock::Gain gain = energy_.CatchUp();
    // Saves only on a change, since Tick calls this every second. The gain is returned for
    // CatchUpEnergy, which needs it to judge an unfinished level.
    if (gain.changed) SavePlayerInfo();
    ReportGain(FeatureId::kEnergyGot, ParamId::kEnergySource, ParamId::kEnergyGot, gain.count);
    return gain;
}

void PlayerInfo::CheckActivityEnergy() {
    const EnergyStock::Gain gain = activity_energy_.CatchUp();
    if (gain.changed) SavePlayerInfo();
    ReportGain(FeatureId::kActivityEnergyGot, ParamId::kActivityEnergySource, ParamId::kActivityEnergyGot,
               gain.count);
}

void PlayerInfo::CheckEnergyForException(int reason) {
    // With no points and no clock running, energy would never come back by itself.
    if (energy() != 0 || energy_.IsRecovering()) return;
    // The clock is set as if all but one second of the wait had passed: 599 of 600.
    energy_.StartClock(energy_.Interval() - 1);
    Growth().Report(FeatureId::kEnergyTimerMissing, {{ParamId::kEnergyTimerReason, reason}});
}

// --- Spending and getting it

bool PlayerInfo::ConsumeEnergy(int offset) {
    // False also while energy is unlimited, when nothing is taken or reported. Whether a level can
    // be played is for HasEnergy to say.
    if (IsEnergyNoLimit() || !energy_.Consume(offset)) return false;
    User().CheckEnergyFullNotification();
    SavePlayerInfo();
    ReportLoss();
    return true;
}

bool PlayerInfo::ConsumeActivityEnergy(int offset) {
    // Unlimited energy isn't asked about here: a running period doesn't spare the energy of
    // events.
    if (!activity_energy_.Consume(offset)) return false;
    SavePlayerInfo();
    ReportLoss();
    return true;
}

bool PlayerInfo::RecoverEnergy(int count, bool keep_clock, int offset) {
    if (!energy_.Recover(count, keep_clock, offset)) return false;
    SavePlayerInfo();
    return true;
}

bool PlayerInfo::RecoverActivityEnergy(int count, bool keep_clock, int offset) {
    if (!activity_energy_.Recover(count, keep_clock, offset)) return false;
    SavePlayerInfo();
    return true;
}

void PlayerInfo::SetCurEnergyNum(int count) {
    energy_.Set(count);
    SavePlayerInfo();
}

void PlayerInfo::SetCurActivityEnergyNum(int count) {
    activity_energy_.Set(count);
    SavePlayerInfo();
}

int PlayerInfo::GetRecoverEnergyGem() {
    constexpr EGameEconomyId kRefill = 13001;
    return Wallet().GetEconomyConsumePackage(kRefill).gems;
}

// --- Unlimited energy

void PlayerInfo::AddNoLimitEnergy(int seconds) {
    // The check comes first because it clears a period that is over; added to an old start, the
    // new seconds could already have passed. A running period is extended from its own start: with
    // 600 of 1800 seconds left, 3600 more make 5400 in all and 4200 left.
    if (!CheckNoLimitEnergy()) {
        no_limit_start_ = Utils::getSystemTimeFormatForDay(0);
        no_limit_secs_ = 0;
    }
    no_limit_secs_ += seconds;
    SavePlayerInfo();
}

// A clock set back to before the period's start ends the period. If that's by less than a day (another time
// zone), the period starts again instead.
bool PlayerInfo::CheckNoLimitEnergy() {
    if (no_limit_start_.empty() || no_limit_secs_ < 1) return false;
    // Must come before the time left is worked out, or a period moved by a time zone would fail
    // the test below and end.
    if (Utils::BeginAnewAfterFlight(no_limit_start_)) SavePlayerInfo();
    const int64_t left = GetNolimitEnergySecsLeft();
    // More time left than the whole length means that the start is in the future. With the clock
    // two days back, a period of 3600 seconds would have up to 176400 left, so it ends.
    if (left > 0 && left <= no_limit_secs_) return true;
    no_limit_start_.clear();
    no_limit_secs_ = 0;
    // Ordinary energy counts again from here, and may stand at zero with no clock running. The
    // save comes after this, so that it includes a clock started here.
    CheckEnergyForException(kFoundAfterNoLimit);
    SavePlayerInfo();
    return false;
}

// --- Texts

std::string PlayerInfo::GetRecoverEnergyCost() {
    constexpr EStringId kRefillFor = 30087;
    return Texts().sign_str(kRefillFor, GetRecoverEnergyGem());
}

std::string PlayerInfo::GetRecorverEnergyTimeStr() const {
    return Utils::toStringForMinSecTime(GetEnergySecsLeft());
}

std::string PlayerInfo::GetRecorverActivityEnergyTimeStr() const {
    return Utils::toStringForMinSecTime(GetActivityEnergySecsLeft());
}

std::string PlayerInfo::GetRecorverEnergyTimeStrByNum() const { return TwoUnits(GetEnergySecsLeft()); }

std::string PlayerInfo::GetNolimitEnergyTimeStrByNum() const {
    return TwoUnits(static_cast<float>(GetNolimitEnergySecsLeft()));
}

std::string PlayerInfo::GetNolimitEnergyTimeStr() const {
    const auto left = static_cast<float>(GetNolimitEnergySecsLeft());
    return left < kHour ? Utils::toStringForMinSecTime(left) : TwoUnits(left);
}

// Looks at the unlimited period while one runs, and otherwise at the wait for the next point.
bool PlayerInfo::IsNearlyEnergyTimeOut() const {
    return Utils::IsLastMinute(IsEnergyNoLimit() ? static_cast<double>(GetNolimitEnergySecsLeft())
                                                 : GetEnergySecsLeft());
}

float PlayerInfo::GetEnergyTimeUpdateDelta() const {
    const auto left = static_cast<double>(GetNolimitEnergySecsLeft());
    // Below an hour the text shows seconds and needs a refresh every second; without a period the
    // time is 0 and the same holds. Above that, the next refresh can wait until the text changes.
    return left < kHour ? 1 : Utils::SecondsUntilTextChanges(left);
}
