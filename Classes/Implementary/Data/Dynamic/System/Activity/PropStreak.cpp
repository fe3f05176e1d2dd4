/*
 * Turns a run of won levels into props lent to the player, for two kinds of event. A win lengthens
 * the streak and a loss sets it to 0, and the event's progress holds its length. Prop levels lend
 * their props right after a win, while flower master waits for a separate call; both go through
 * LendProps. custom_data keeps the streak from before the last change, so that a change can be
 * shown and then acknowledged by the Adjust methods.
 */
#include "Implementary/Data/Dynamic/System/Activity/PropStreak.h"

#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "engine/base/Settings.h"

using ActivityType::kFlowerMaster;
using ActivityType::kPropLevels;

namespace {

// CurElement looks these up by the number of props lent, so 0 and 1 share a picture and 2 gives
// the third entry.
const IntList kElements = {20169, 20169, 20170, 20171};  // pictures, by the length of the streak

}  // namespace

ActivityInfo& PropStreak::Event() { return static_cast<ActivityInfo&>(*this); }
const ActivityInfo& PropStreak::Event() const { return static_cast<const ActivityInfo&>(*this); }
bool PropStreak::IsPropLevels() const { return Event().Is(kPropLevels); }
bool PropStreak::IsFlowerMaster() const { return Event().Is(kFlowerMaster); }

// `of_first` limits the index to the props that count for the caller: with 2, index 1 finds a prop
// and index 2 gives null. A limit of 0 gives null for every index.
FunctionPropInfo* PropStreak::Prop(int index, int of_first) const {
    if (index < 0 || index >= of_first) return nullptr;
    const int id = EntryOr0(Event().static_activity()->reward_ids(), index);
    return PlayerLists::GetFunctionPropList()->function_prop_info_for_id(id);
}

// The old progress must be read before it is overwritten. From 2 to 3, custom_data becomes 2,
// which IsPropLevelsActivityPropsChanged reports until it is adjusted.
void PropStreak::SetStreak(int streak) {
    const int before = Event().progress();
    Event().SetProgress(streak);
    Event().SetCustomData(before);
}

void PropStreak::Lengthen() {
    // A full streak stays as it is, and custom_data isn't touched either, so no new change is
    // reported.
    if (Event().IsCurProgressFinalFulfil()) return;
    SetStreak(Event().progress() + 1);
    Event().HandleFeatureActivtyProgress();
}

// Lends one more of each of the first `count` props; 0 takes all away.
void PropStreak::LendProps(int count) {
    // Groups the changes of all the props. Props from `count` on are left alone unless `count` is
    // 0, so a shorter streak takes nothing away by itself.
    Settings::Batch batch;
    const int size = Event().GetObjectiveSize();
    for (int index = 0; index < size; ++index) {
        FunctionPropInfo* prop = Prop(index, size);
        if (prop && count == 0) prop->ClearProp();
        if (prop && index < count) prop->AddProp(1);
    }
}

int PropStreak::GetPropLevelsActivityPropSize(EActivityType kind) const {
    return Event().Is(kind) ? Event().GetObjectiveSize() : 0;
}

// Adding 1 turns the index of the objective reached into a number of props: index 1 means the
// first 2. An event of another kind has 0, which makes the prop queries below return null.
int PropStreak::GetPropLevelsActivityCurPropSize(EActivityType kind) const {
    return Event().Is(kind) ? Event().static_activity()->objective_index_equal(Event().progress()) + 1 : 0;
}

FunctionPropInfo* PropStreak::GetPropLevelsActivityProp(int index, EActivityType kind) const {
    return Prop(index, GetPropLevelsActivityPropSize(kind));
}

FunctionPropInfo* PropStreak::GetPropLevelsActivityCurProp(int index, EActivityType kind) const {
    return Prop(index, GetPropLevelsActivityCurPropSize(kind));
}

// --- Prop levels

bool PropStreak::IsPropLevelsActivityLevelsFull() const {
    return IsPropLevels() && Event().IsCurProgressFinalFulfil();
}

void PropStreak::HandlePropLevelsActivityLevelSuccess() {
    if (!IsPropLevels()) return;
    // Spans the streak as well as the props. With a full streak Lengthen does nothing, but the
    // props are still lent once more.
    Settings::Batch batch;
    Lengthen();
    CheckPropLevelsActivityLevelCurProps();
}

void PropStreak::HandlePropLevelsActivityLevelFailed() {
    // Without a streak there is nothing to lose, so neither the event nor the props are touched.
    if (!IsPropLevels() || Event().progress() <= 0) return;
    Settings::Batch batch;
    SetStreak(0);
    CheckPropLevelsActivityLevelCurProps();
}

// More than a check: each call with props due lends one more of each, so call it once per result.
// With none due it takes all away.
void PropStreak::CheckPropLevelsActivityLevelCurProps() {
    if (IsPropLevels()) LendProps(GetPropLevelsActivityCurPropSize(kPropLevels));
}

bool PropStreak::HasPropLevelsActivityCurProps() const {
    return GetPropLevelsActivityCurPropSize(kPropLevels) > 0;
}

bool PropStreak::IsPropLevelsActivityPropsChanged() const {
    return IsPropLevels() && Event().custom_data() != Event().progress();
}

int PropStreak::GetPropLevelsActivityPropsPreProgress() const {
    return IsPropLevels() ? Event().custom_data() : -1;
}

void PropStreak::AdjustPropLevelsActivityPropsProgress() {
    if (IsPropLevels()) Event().SetCustomData(Event().progress());
}

// Compares with a second marker, custom_data2, which SetStreak leaves alone. Only a rise counts
// here: a marker of 3 and a progress of 0 report no change.
bool PropStreak::IsPropLevelsActivityPropsChanged2() const {
    return IsPropLevels() && Event().custom_data2() < Event().progress();
}

int PropStreak::GetPropLevelsActivityPropsPreProgress2() const {
    return IsPropLevels() ? Event().custom_data2() : -1;
}

void PropStreak::AdjustPropLevelsActivityPropsProgress2() {
    if (IsPropLevels()) Event().SetCustomData2(Event().progress());
}

const StaticRes* PropStreak::GetPropLevelsActivityElement(int streak) const {
    return IsPropLevels() ? FindRes(EntryOr0(kElements, streak)) : nullptr;
}

const StaticRes* PropStreak::GetPropLevelsActivityCurElement() const {
    return GetPropLevelsActivityElement(GetPropLevelsActivityCurPropSize(kPropLevels));
}

// --- Flower master: a win grants nothing; its props come when the next level starts.

bool PropStreak::IsFlowerMasterActivityLevelsFull() const {
    return IsFlowerMaster() && Event().IsCurProgressFinalFulfil();
}

void PropStreak::HandleFlowerMasterActivityLevelSuccess() {
    if (IsFlowerMaster()) Lengthen();
}

// Clearing relies on the order: the streak is set to 0 first, because the call below reads its
// count from the new progress.
void PropStreak::HandleFlowerMasterActivityLevelFailed() {
    if (!IsFlowerMaster() || Event().progress() <= 0) return;
    Settings::Batch batch;
    SetStreak(0);
    CheckFlowerMasterActivityLevelCurProps();
}

void PropStreak::CheckFlowerMasterActivityLevelCurProps() {
    if (IsFlowerMaster()) LendProps(Event().GetCurProgressRunningIndex());
}

// Uses the same limit that LendProps gets as its count, so an index finds a prop only if it is
// among those lent.
FunctionPropInfo* PropStreak::GetFlowerMasterActivityCurProp(int index) const {
    return Prop(index, Event().GetCurProgressRunningIndex());
}
