// The profile's record, and the player's picture files.
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"

#include <algorithm>
#include <tuple>

#include "Core/Built.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Player/PiggyGradeTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Files.h"

REGISTER_BUILT(PlayerInfo)

namespace {

std::string PhotoPath(const std::string& name) { return Files::Get().WritablePath() + name + ".png"; }

}  // namespace

PlayerState::PlayerState()
    : energy_(ConstantId::kEnergyRecoverSecs), activity_energy_(ConstantId::kActivityEnergyRecoverSecs) {}

PlayerInfo::PlayerInfo() : StoredList(RecordId::kPlayerInfo) {}

void PlayerInfo::Initialize() {
    if (!is_loaded()) StoredList::Initialize();
}

// Passes false, so loading the profile also charges the energy for a level that was never ended.
void PlayerInfo::Load() { ReadPlayerInfo(false); }

void PlayerInfo::Tick(float) {
    if (!ticks_.IsDue()) return;
    CheckEnergy();
    CheckNoLimitEnergy();
    CheckActivityEnergy();
    TickCake();
}

// Reading and writing share this one chain of calls, so its order is the record's format: a field
// put in the middle would shift those after it in saves already written. cake_secs_ isn't stored;
// CatchUpCake derives it from the grade.
void PlayerInfo::Fields(RecordFields& fields, PlayerState& state) {
    fields.Int(state.level_).Int(state.exp_).Flag(state.is_grade_reward_pending_);
    state.energy_.Fields(fields);
    fields.Int(state.cake_grade_).Text(state.cake_date_);
    fields.Text(state.no_limit_start_).Long(state.no_limit_secs_);
    fields.Int(state.piggy_grade_).Int(state.piggy_gems_);
    state.activity_energy_.Fields(fields);
}

void PlayerInfo::ReadPlayerInfo(bool in_level) {
    RecordFields fields(Stored());
    // Before loading, or with an empty record, the members keep their values and no catching up is
    // done.
    if (!is_loaded() || !fields.HasMore()) return;
    Fields(fields, *this);
    const int top_piggy = PiggyGradeTbl::SharedPiggyGradeTbl()->GetPiggyGradeMax();
    // The grade is held between 1 and the top of the table: with 5 grades, a stored 7 becomes 5.
    // The lower bound is applied last, so that even an empty table gives 1.
    piggy_grade_ = std::max(std::min(piggy_grade_, top_piggy), 1);
    // Both steps can save the whole profile, so they come after all the fields are read and the
    // grade is in range.
    CatchUpEnergy(!in_level);
    CatchUpCake();
}

void PlayerInfo::SavePlayerInfo() {
    Store(RecordFields::Write([this](RecordFields& fields) { Fields(fields, *this); }));
}

// Both records are read into temporary states, so the running profile isn't touched. An empty
// cloud record is never ahead; a filled one is ahead of an empty local one.
bool PlayerInfo::CheckPlayerNeedDiscover(const std::string& cloud) const {
    const std::string local = Stored();
    if (cloud.empty() || local.empty()) return !cloud.empty();
    PlayerState theirs, ours;
    RecordFields their_fields(cloud), our_fields(local);
    Fields(their_fields, theirs);
    Fields(our_fields, ours);
    // Points count only between equal levels: level 5 with 10 points beats level 4 with 90. One of
    // the three parts being ahead is enough, even if the others are behind.
    return std::tie(theirs.level_, theirs.exp_) > std::tie(ours.level_, ours.exp_) ||
           theirs.cake_grade_ > ours.cake_grade_ ||
           std::tie(theirs.piggy_grade_, theirs.piggy_gems_) > std::tie(ours.piggy_grade_, ours.piggy_gems_);
}

std::string PlayerInfo::LevelText(int level) {
    constexpr EStringId kLevel = 30014;
    return Texts().str(kLevel) + std::to_string(level);
}

std::string PlayerInfo::OutOf(int count, int total) {
    return std::to_string(count) + "/" + std::to_string(total);
}

std::string PlayerInfo::GetFacebookPhotoPath() { return PhotoPath("FBUserPhoto"); }
std::string PlayerInfo::GetStreakPhotoPath() { return PhotoPath("LarderfellStreakShare"); }
std::string PlayerInfo::GetSharePhotoPath() { return PhotoPath("LarderfellPhoto"); }
// The name holds the time of the call, so keep the returned path: asking again later gives another
// one.
std::string PlayerInfo::GetScreenshotSharePhotoPath() {
    return PhotoPath("LarderfellScreenshot" + Utils::getSystemTimeFormat());
}

void PlayerInfo::DeleteFacebookPhoto() { Files::Get().RemoveFile(GetFacebookPhotoPath()); }
void PlayerInfo::DeleteStreakPhoto() { Files::Get().RemoveFile(GetStreakPhotoPath()); }
void PlayerInfo::DeleteSharePhoto() { Files::Get().RemoveFile(GetSharePhotoPath()); }
