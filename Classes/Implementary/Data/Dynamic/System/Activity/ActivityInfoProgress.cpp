// How an event's progress is gained and lost, and how menus show it.
#include <algorithm>
#include <utility>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "engine/base/Settings.h"

using namespace ActivityKinds;

namespace {

// A photo row holds five levels and a picture three objectives. ProgressAfterLoss() rounds lost
// progress down to these sizes.
constexpr int kLevelsOfPhotoRow = 5, kObjectivesOfPicture = 3;

}  // namespace

// The kind's counts value decides how long an event goes on counting. kFromBirthUntilFinalReward
// needs no start: being alive is enough until the final reward is taken.
bool ActivityInfo::IsActivityProgress() const {
    if (!IsAlive()) return false;
    switch (row_->kind().counts) {
        case ActivityKind::kWhileRunning:
            return is_started_;
        case ActivityKind::kUntilFinalReward:
            return is_started_ && !IsGotFinalReward();
        case ActivityKind::kUntilAllRewards:
            return is_started_ && !IsGotAllReward();
        case ActivityKind::kFromBirthUntilFinalReward:
            return !IsGotFinalReward();
        case ActivityKind::kNever:
            break;
    }
    return false;
}

// Narrows IsActivityProgress() by what the kind takes. For kInAMatch a gain also needs a match in
// play, which tennis marks with is_continue_ and the two races work out for themselves.
bool ActivityInfo::CanAddProgress() const {
    if (!IsActivityProgress()) return false;
    switch (row_->kind().takes) {
        case ActivityKind::kUpToLastObjective:
            return !IsCurProgressFinalFulfil();
        case ActivityKind::kWithoutEnd:
            return true;
        case ActivityKind::kOnceStarted:
            return is_started_;
        case ActivityKind::kInAMatch:
            return Is(kTennisPK)       ? is_continue_
                   : Is(kPondTreasure) ? IsPondTreasureMatched()
                                       : IsMotorBoatRaceMatched();
        case ActivityKind::kNothing:
            break;
    }
    return false;
}

// --- Gains

bool ActivityInfo::AddProgress(int sub_type, int amount, bool force) {
    // A gain of 0 is turned away unless forced. A forced one still clears the flags below, runs
    // OnGain() and saves.
    if (amount == 0 && !force) return false;
    if ((sub_type != ActivitySubType::kAny && sub_type != row_->sub_type()) || !CanAddProgress())
        return false;
    Settings::Batch batch;
    is_give_up_ = false;
    if (!Is(kTennisPK)) is_continue_ = false;  // in tennis it means that a match is on
    progress_ += amount;
    // The rules are called with the gain already in progress_, and before Save(), so what they
    // change on the event is there when it is saved.
    EventRules::Of(GetActivityType()).OnGain(*this, amount);
    Save();
    return true;
}

// While is_continue_ is set, Fulfils() answers false, so the objective just reached no longer
// counts as fulfilled. The next gain clears the flag, except in tennis.
bool ActivityInfo::ContinueRun() {
    is_continue_ = true;
    if (Is(kLevels)) HandleFeatureActivtyProgress();
    Save();
    return true;
}

// --- Losses

int ActivityInfo::ProgressAfterLoss() const {
    // Someone testing levels in the editor loses nothing in a party, whatever the kind's loss rule
    // says.
    if (IsParty() && User().is_level_edit_) return progress_;
    switch (row_->kind().loss) {
        case ActivityKind::kLosesAll:
            return 0;
        case ActivityKind::kBackToReward:
            // Back to the objective of the last reward taken: with objectives 5, 10, 20 and two
            // rewards taken, progress 14 becomes 10. With none taken the index is -1, which
            // objective() has to accept.
            return row_->objective(reward_got_count_ - 1);
        case ActivityKind::kBackToFive:
            // Keeps full rows: 13 becomes 10, and 4 becomes 0.
            return progress_ - progress_ % kLevelsOfPhotoRow;
        case ActivityKind::kBackToHalf:
            return progress_ >= HalfWay() ? HalfWay() : 0;
        case ActivityKind::kBackToPicture:
            // Looks at the last objective of each picture, at index 2, 5, 8 and so on, and goes
            // back to the end of the picture before the first unfinished one. With objectives 1 to
            // 9, progress 7 is below objective(8) = 9 and falls to objective(5) = 6. Progress past
            // the last whole picture is kept.
            for (int last = kObjectivesOfPicture - 1; last < GetObjectiveSize(); last += kObjectivesOfPicture)
                if (progress_ < row_->objective(last)) return row_->objective(last - kObjectivesOfPicture);
            break;
        case ActivityKind::kKeepsAll:
            break;
    }
    return progress_;
}

void ActivityInfo::GiveUpProgress() {
    Settings::Batch batch;
    if (!IsActivityProgressNull()) {
        is_give_up_ = true;
        is_continue_ = false;
    }
    // ProgressAfterLoss() is worked out from the old progress_ before exchange() overwrites it.
    // The old value then goes to OnLoss(), which could not find it on the event any more.
    const int before = std::exchange(progress_, ProgressAfterLoss());
    EventRules::Of(GetActivityType()).OnLoss(*this, before);
    CheckPartyChapterLevelsInfo(false);
    Save();
}

void ActivityInfo::GiveUpProgressComplete() {
    is_give_up_ = false;
    if (HasLostPrize()) SetCustomData(0);
}

// A loss in a sub-chapter of a branch party leaves progress_ alone and has just that chapter's
// levels checked. Any other loss goes through GiveUpProgress().
void ActivityInfo::GiveUpBranchPartyProgress(ChapterInfo* chapter) {
    if (!IsBranchParty() || !IsBranchPartySubChapter(chapter))
        GiveUpProgress();
    else if (!User().is_level_edit_)
        CheckPartyChapterLevelsInfo(false, chapter);
}

// --- As menus show it

EventStanding ActivityInfo::Standing(int progress) const {
    return EventRules::Of(GetActivityType()).StandingAt(*this, progress);
}

int ActivityInfo::GetRealCurProgress() const {
    if (IsBranchParty()) return progress_ + GetBranchPartySubChaptersProgressCount();
    return IsChefRoadActivity() ? std::min(progress_, GetLastObjective()) : progress_;
}

// Both lookups must name the same objective, and -1 stands for none reached.
bool ActivityInfo::Fulfils(int progress) const {
    const int reached = row_->objective_index(progress);
    return reached != -1 && reached == row_->objective_fufil_index(progress) && !is_continue_;
}

bool ActivityInfo::IsLastGroupProgress() const {
    const int left = row_->reward_size() - progress_;
    return left >= 0 && left <= 6;
}

// Held at the last reward, so that a finished event goes on showing its last stage instead of an
// index past the end.
int ActivityInfo::StageIndex() const { return std::min(GetCurProgressRunningIndex(), GetLastRewardIndex()); }

// Counts from the end of the previous stage. At stage index 2 of objectives 5, 10, 20, progress 12
// gives 2, and GetCurStageProgess() gives the stage's length, 10.
int ActivityInfo::GetCurStageCurProgress() const {
    return std::min(progress_, GetLastObjective()) - row_->objective(StageIndex() - 1);
}

int ActivityInfo::GetCurStageProgess() const {
    return row_->objective(StageIndex()) - row_->objective(StageIndex() - 1);
}

// Each objective gets an equal part of the bar, however far apart they are. With objectives 5, 10,
// 20 and progress 15, two are reached and half of the third is done: (2 + 0.5) / 3, about 0.83.
// The check for all fulfilled comes first, because there is no next objective to divide by after
// the last.
float ActivityInfo::GetProgressRatio(int less) const {
    const int progress = progress_ - less;
    if (row_->objective_all_fufil(progress)) return 1;
    if (progress <= 0) return 0;
    const int stage = row_->objective_index(progress) + 1, start = row_->objective(stage - 1);
    const float inside =
        static_cast<float>(progress - start) / static_cast<float>(row_->objective(stage) - start);
    return (static_cast<float>(stage) + inside) * GetReward1Ratio();
}

// Unlike GetProgressRatio(), this measures against the last objective alone: 15 of 20 is 75, on a
// scale to 100.
float ActivityInfo::GetProgressRealPercent() const {
    if (IsCurProgressFinalFulfil()) return 100;
    return static_cast<float>(progress_) / static_cast<float>(GetLastObjective()) * 100;
}

float ActivityInfo::GetReward1Ratio() const {
    return 1 / static_cast<float>(std::max(GetObjectiveSize(), 1));
}

// Where the third objective stands on the way to the last: 20 of 40 gives 0.5. Fewer than three
// objectives, or a last one of 0, give the full 1.
float ActivityInfo::GetRewardLastRatio() const {
    if (GetObjectiveSize() < 3 || GetLastObjective() <= 0) return 1;
    return std::min(static_cast<float>(row_->objective(2)) / static_cast<float>(GetLastObjective()), 1.f);
}
