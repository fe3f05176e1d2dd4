// An event's record, its guests, and values that only some kinds have.
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"

#include <algorithm>

#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsSort.h"

using namespace ActivityKinds;

void ActivityInfo::Save() { Events().SaveActivities(); }

// No names are passed, so only the order tells the fields apart. A field inserted or moved among
// them would make stored records load into the wrong members.
void ActivityInfo::Fields(RecordFields& fields) {
    fields.Text(life_date_).Int(reward_got_count_).Int(progress_).Flag(is_continue_).Flag(is_started_);
    fields.Int(life_count_).Int(custom_data_).Int(custom_data2_).Int(day_pop_count).Int(custom_data4_);
    fields.Flag(is_taskkiller_).Int(extra_data1).Int(extra_data2).Int(extra_data3).Long(time_stamp);
    fields.Ints(custom_list2).Ints(custom_list);
}

// A pond treasure never counts as untouched. For other kinds, a single past life is enough to make
// the event worth storing, as life_count_ is then above 0.
bool ActivityInfo::IsUntouched() const {
    return !Is(kPondTreasure) && !IsAlive() && !is_continue_ && !is_started_ && IsUnplayed() &&
           life_count_ == 0 && custom_data_ == 0 && custom_data2_ == 0 && custom_data4_ == 0 &&
           day_pop_count == 0;
}

void ActivityInfo::SetIsTaskkiller(bool is_playing) {
    is_taskkiller_ = is_playing;
    Save();
}

// --- Guests

int ActivityInfo::GetActRoleId(int role) {
    const StaticRole* row = StaticRoleTbl::SharedStaticRoleTbl()->static_role(role);
    // A row that names its own id is a base guest and not a variant, so it replaces nobody.
    if (!row || row->role_id() == role) return 0;
    for (const ActivityInfo* event : Events().GetUIActivities())
        if (Utils::ExistVectorElement(event->row_->role_ids(), role)) return row->role_id();
    return 0;
}

void ActivityInfo::GetRoleIds(std::vector<int>& roles) const {
    if (!IsAlive()) return;
    for (const int role : row_->role_ids()) {
        const int base = GetActRoleId(role);
        // The variant takes the place of its base, which keeps the order: with base 2 and variant
        // 12, {1, 2, 3} becomes {1, 12, 3}. If the base isn't in the list, the variant is
        // appended.
        if (base != 0 && Utils::ExistVectorElement(roles, base))
            std::replace(roles.begin(), roles.end(), base, role);
        else
            roles.push_back(role);
    }
}

// --- Single kinds

int ActivityInfo::GetCurProgressAdd() const { return Is(kLongCollects) ? custom_data2_ : 0; }

void ActivityInfo::RecordCurProgressAdd(int amount) {
    if (Is(kLongCollects)) custom_data2_ += amount;
}

// The amount isn't clamped: more than GetCurProgressAdd() would leave a negative rest. With `save`
// false the change stays in memory, as it does in RecordCurProgressAdd().
void ActivityInfo::ConsumeCurProgressAdd(int amount, bool save) {
    if (!Is(kLongCollects)) return;
    custom_data2_ -= amount;
    if (save) Save();
}

int ActivityInfo::GetZillionaireDiceCount(int progress) const {
    // A negative argument stands for the current progress. 20 gets the amount for a tenth level
    // and 21 the ordinary one; 0 counts as a tenth, too.
    const bool is_tenth = (progress < 0 ? progress_ : progress) % 10 == 0;
    return ConstantValue(is_tenth ? ConstantId::kDicePerTenthLevel : ConstantId::kDicePerLevel);
}

// Other kinds answer 1, which keeps CheckHasLoveChangance() false for them, since it asks for more
// than 1.
int ActivityInfo::GetLovePrograss() const { return Is(kHeartParty) ? custom_data2_ : 1; }

void ActivityInfo::ReduceLovePrograss() {
    if (Is(kHeartParty)) SetCustomData2(std::max(custom_data2_ - 1, 0));
}

void ActivityInfo::ResetLovePrograss() {
    if (Is(kHeartParty)) custom_data2_ = ConstantValue(ConstantId::kHeartPartyLove);
}

void ActivityInfo::SynChefRoadCurGrade(bool reset) {
    if (reset) custom_data2_ = 0;
    int reached = GetCurProgressOverIndex();
    const bool goes_on = Is(kChefRoad3) && reached >= 0 && reached == GetLastRewardIndex();
    // Past the last objective, each further value(0) of progress is one more grade. With last
    // index 9, last objective 100, value(0) 30 and progress 170, `reached` is 9 + 70 / 30 = 11,
    // and 13 is stored. The check for 0 prevents a division by zero. With no objective reached, -1
    // + 2 gives grade 1.
    if (goes_on && row_->value(0) != 0) reached += (progress_ - GetLastObjective()) / row_->value(0);
    custom_data_ = reached + 2;
}

int ActivityInfo::GetActivityVipGotGrade() const {
    // The units digit is dropped: 47 gives 4. From 50 up the answer stays 5, and -10 or less gives
    // 5 as well.
    const int tens = custom_data_ / 10;
    return tens >= 0 && tens <= 4 ? tens : 5;
}

// custom_data_ holds the chances left, and custom_data2_ the number of questions already ended.
// EndQuizQuestion() uses up one chance and moves on by one question, so with a single chance this
// turns false even if questions remain.
bool ActivityInfo::HasQuizQuestion() const {
    return Is({kWinningStreak, kPerfectColoring}) && custom_data_ >= 1 &&
           custom_data2_ < static_cast<int>(row_->custom_record().size());
}

void ActivityInfo::EndQuizQuestion() {
    custom_data_ = std::max(custom_data_ - 1, 0);
    ++custom_data2_;
    custom_data4_ = 0;
    Save();
}

// The place of the mark depends on the kind. This and SetHelpRead() must choose the same one, or
// the help would count as unread after it was shown.
bool ActivityInfo::IsHelpRead() const { return (Is(kChefRace) ? custom_data4_ : custom_data2_) != 0; }
void ActivityInfo::SetHelpRead() { Is(kChefRace) ? SetCustomData4(1) : SetCustomData2(1); }

void ActivityInfo::TreasureChestSynData() {
    if (Is(kTreasureChest)) SetCustomData(progress_);
}

bool ActivityInfo::HasDialTurn() const {
    // custom_data2_ counts the turns taken, and OvercomeDialSynData2() raises it. With two turns
    // earned and one taken this is true; after the next turn, 2 < 2 ends it.
    return Is(kOvercomeDial) && IsRunning() && custom_data2_ < row_->objective_award_level(progress_);
}

void ActivityInfo::OvercomeDialSynData() {
    if (Is(kOvercomeDial)) SetCustomData(progress_);
}

void ActivityInfo::OvercomeDialSynData2() {
    if (Is(kOvercomeDial)) SetCustomData2(custom_data2_ + 1);
}

// Past the end of the list, the last paid item and the free ones after it repeat.
int ActivityInfo::GetCityTeaStartRewardId(int item) const {
    const int at = GetCityTeaItemProgress(item), size = GetObjectiveSize();
    if (at < size || size == 0) return at;
    // `tail` is the length of the repeating end. For objectives {3, 0, 5, 0, 0} it grows to 3, so
    // items 5, 6, 7 and 8 map to 2, 3, 4 and 2. It starts at 1, which keeps the modulo valid, and
    // reaches the whole list if no later objective is above 0.
    int tail = 1;
    while (tail < size && row_->objective(size - tail) <= 0) ++tail;
    return size - tail + (at - size) % tail;
}
