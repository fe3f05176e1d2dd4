/*
 * Keeps the list of finished tutorials and looks up each tutorial's report value and steps in a
 * fixed table. FulfilTutor is the way in: it adds the id, stores the whole list and reports the
 * tutorial by its table value. kNextMap is treated apart, as it can be fulfilled again and again;
 * FindTutor tells whether it is in the list.
 */
#include "Implementary/Data/Dynamic/User/Tutorials.h"

#include <algorithm>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

// A tutorial's value in reports, and its first and last step, which some tutorials share. kScripts starts
// with the tutorial of id 1.
struct Script {
    int value, first, last;
};
// The position gives the id: id 3 is the third row, with value 2 and steps 7 to 8. The value is
// mostly the id less 1, but ids 62, 63 and 64 report 33, 14 and 42 like ids 34, 15 and 43, so a
// value doesn't always lead back to one id. New rows belong at the end, or later ids would shift.
constexpr Script kScripts[] = {
    {0, 0, 0},    {1, 1, 6},    {2, 7, 8},    {3, 9, 9},    {4, 10, 10},  {5, 11, 17},  {6, 18, 19},
    {7, 20, 20},  {8, 21, 21},  {9, 22, 22},  {10, 23, 24}, {11, 25, 25}, {12, 26, 27}, {13, 28, 28},
    {14, -1, -1}, {15, 29, 30}, {16, 31, 32}, {17, 33, 33}, {18, 34, 34}, {19, 35, 36}, {20, 37, 37},
    {21, 35, 36}, {22, 37, 37}, {23, 35, 36}, {24, 37, 37}, {25, 39, 39}, {26, 40, 40}, {27, 41, 41},
    {28, 42, 42}, {29, 42, 42}, {30, 42, 42}, {31, 43, 43}, {32, 44, 44}, {33, -1, -1}, {34, 35, 36},
    {35, 37, 37}, {36, 35, 36}, {37, 37, 37}, {38, 42, 42}, {39, 42, 42}, {40, 46, 47}, {41, 48, 48},
    {42, -1, -1}, {43, 51, 53}, {44, 54, 55}, {45, 56, 56}, {46, 57, 57}, {47, 58, 58}, {48, -1, -1},
    {49, -1, -1}, {50, -1, -1}, {51, -1, -1}, {52, -1, -1}, {53, 59, 59}, {54, -1, -1}, {55, 60, 60},
    {56, 61, 63}, {57, -1, -1}, {58, 64, 64}, {59, 65, 65}, {60, 66, 69}, {33, 45, 45}, {14, 38, 38},
    {42, 49, 49}, {64, 70, 75}, {65, 76, 76}, {66, 81, 81}, {67, 77, 80}};
static_assert(std::size(kScripts) == 68);

// Reads one column of the tutorial's row, so Get(3, &Script::first) is 7. Ids outside the table
// give -1.
int Get(ETutorId id, int Script::*column) {
    return id >= 1 && id <= static_cast<int>(std::size(kScripts)) ? kScripts[id - 1].*column : -1;
}

}  // namespace

int Tutorials::TutorId2FeatureParamValue(ETutorId id) { return Get(id, &Script::value); }
int Tutorials::GetTutorStartIndex(ETutorId id) { return Get(id, &Script::first); }
int Tutorials::GetTutorEndIndex(ETutorId id) { return Get(id, &Script::last); }
int Tutorials::GetTutorKeyStepIndex(ETutorId id) { return id == TutorId::kPokeBall ? 73 : -1; }

void Tutorials::ReadPassTutorIds() {
    const std::string text =
        GameRecordManager::SharedGameRecordManager()->GetStringRecord(RecordId::kFinishedTutors);
    // An empty record leaves the list in memory as it is, so a change of player has to clear it
    // first, as UserInfo::Clear does.
    if (text.empty()) return;
    pass_tutor_ids_.clear();
    Utils::SplitStringToInt(text, pass_tutor_ids_);
}
void Tutorials::SavePassTutorIds() {
    GameRecordManager::SharedGameRecordManager()->SetStringRecord(
        RecordId::kFinishedTutors, Utils::ToStringFromIntArray(pass_tutor_ids_));
}

bool Tutorials::IsPassTutor(ETutorId id) const {
    return id != TutorId::kNextMap && std::ranges::find(pass_tutor_ids_, id) != pass_tutor_ids_.end();
}
bool Tutorials::IsPassLevelReviveTutor() const {
    return IsPassTutor(TutorId::kReviveCondition) && IsPassTutor(TutorId::kReviveGuests) &&
           IsPassTutor(TutorId::kReviveTime);
}
int Tutorials::FindTutor() const {
    return std::ranges::find(pass_tutor_ids_, TutorId::kNextMap) == pass_tutor_ids_.end() ? 0
                                                                                          : TutorId::kNextMap;
}

bool Tutorials::FulfilTutor(ETutorId id) {
    // IsPassTutor is false for kNextMap even when it is in the list, so that tutorial gets past
    // this check each time.
    if (IsPassTutor(id)) return false;
    pass_tutor_ids_.push_back(id);
    SavePassTutorIds();
    Growth().Report(FeatureId::kTutorPassed, {{ParamId::kTutor, TutorId2FeatureParamValue(id)}});
    return true;
}

// The tutorial can then be fulfilled again, and the save in FulfilTutor stores the changed list.
void Tutorials::ResetTutor(ETutorId id) {
    if (const auto found = std::ranges::find(pass_tutor_ids_, id); found != pass_tutor_ids_.end())
        pass_tutor_ids_.erase(found);
}
