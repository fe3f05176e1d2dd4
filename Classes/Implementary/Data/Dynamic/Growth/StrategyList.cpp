/*
 * Moves each strategy's tag through its life and answers whether the strategy may act now.
 * CheckStrategyTag starts, keeps or removes a tag; Settled repeats that and also ends windows and
 * pauses that are due. The questions that may change something, and HandleStrategyTag, work on the
 * settled tag, while the const ones read tags_ as it stands. Whatever changes a tag also has to
 * reach SaveStrategies, or the progress is lost at the next start.
 */
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"

#include "Core/Names/StrategyIds.h"
#include "Core/RecordInterface.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/Growth/SolutionInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Platform/ChannelInterface.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"

namespace {

const char kNewUserGiftBought[] = "isNewGiftBuy";

// IsBoughtOnPC and SwitchOfferedPurchase compare the row's own id, so they don't apply to an area's variant.
bool IsBoughtOnPC(const GrowthStrategy& row) {
    return row.id() == StrategyId::kNewUserGift && Channel().IsWin32GooglePlayChannel() &&
           RecordInterface::SharedRecordInterface()->GetBool(kNewUserGiftBought, false);
}

void SwitchOfferedPurchase(const GrowthStrategy& row) {
    if (row.id() != StrategyId::kBreakIceGift && row.id() != StrategyId::kCustomizeGift) return;
    // The guard above leaves two ids, so whatever isn't the one gift is the other.
    const EGiftID id = row.id() == StrategyId::kBreakIceGift ? GiftList::kBreakIce : GiftList::kCustomize;
    if (GiftInfo* gift = Gifts().gift(id)) gift->ChangeBreakIcePurchase();
}

}  // namespace

// --- Whether a strategy runs

StrategyTag* StrategyList::CheckStrategyTag(int id, bool report) {
    // A closed strategy answers null here without its tag being touched, so GetStrategyTag can
    // still find one. A strategy that fails Continue also answers null, and can start again at the
    // next call at the earliest. The exchange clears the local pointer before Remove runs, so the
    // caller doesn't get the removed tag.
    StrategyInfo* info = strategy(id);
    StrategyTag* tag = nullptr;
    if (info && info->IsOpen()) {
        tag = GetStrategyTag(id);
        if (!tag)
            tag = Start(*info, report);
        else if (!Continue(*tag, report))
            Remove(*std::exchange(tag, nullptr));
    }
    if (!tag && report) LogLine("StrategyList: strategy %d does not run", id);
    return tag;
}

// The conditions are asked last, so with report set they explain themselves only when nothing else
// rules the strategy out.
StrategyTag* StrategyList::Start(StrategyInfo& strategy, bool report) {
    SolutionInfo* solution = strategy.GetSampleSolutionInfo();
    if (!solution || strategy.CheckExcludeCurStrategyIds() || IsBoughtOnPC(*strategy.growth_strategy()) ||
        !solution->SolutionConditionFulfil(report))
        return nullptr;
    strategy.WriteDevLog("->Condition:AddSolution", solution->growth_solution()->name());

    const Settings::Batch together;
    // The tag must be in tags_ before SaveStrategies, which writes that map. The local Ref keeps
    // it alive through the calls below, even if one of them removes it.
    const Ref<StrategyTag> tag = tags_[strategy.id()] = Make<StrategyTag>(&strategy, solution);
    tag->StartStrategy();
    SwitchOfferedPurchase(*strategy.growth_strategy());
    SaveStrategies();
    return tag.get();
}

// With life_protected, neither an exclusion nor a failed condition ends the strategy, and a newly
// picked solution isn't taken over. Only a missing solution can end it then, unless
// label_protected holds too.
bool StrategyList::Continue(StrategyTag& tag, bool report) {
    const StrategyInfo& info = tag.strategy();
    const bool is_protected = info.real().life_protected();
    if (!is_protected && info.CheckExcludeCurStrategyIds()) return false;
    SolutionInfo* solution = info.GetSampleSolutionInfo();
    if (!solution) return info.real().label_protected();
    if (is_protected) return true;
    if (!solution->SolutionConditionFulfil(report)) return false;
    // Compares addresses, so a rebuilt SolutionInfo of the same solution counts as a change as
    // well. Its pause then goes on, because the unit is the same.
    if (solution != &tag.solution()) {
        tag.ChangeSolution(solution);
        SaveStrategies();
    }
    return true;
}

void StrategyList::Remove(StrategyTag& tag) {
    Pooled(Ref<StrategyTag>(&tag));  // callers that have just asked for the tag may still use it
    // Forgets the three spans, so whoever still holds the tag sees it neither active nor pausing.
    tag.ResetStrategy();
    // A newer tag may already stand under this id, and must survive the removal of the old one.
    if (GetStrategyTag(tag.strategy().id()) == &tag) tags_.erase(tag.strategy().id());
    SaveStrategies();
}

void StrategyList::CheckAllStrategyTags() {
    const Settings::Batch together;
    // Goes by rising id: if 3 and 5 exclude each other and neither runs, 3 starts first and its
    // running window keeps 5 out.
    for (int id = 1; id <= GrowthStrategy::kCount; ++id) CheckStrategyTag(id, false);
}

// --- Loops

void StrategyList::EndWindow(StrategyTag& tag) {
    const Settings::Batch together;
    // A listener of the event may remove the tag, which is still used afterwards.
    const Ref<StrategyTag> kept(&tag);
    // The event carries the address of this local, which is valid only until the function returns.
    int id = tag.strategy().id();
    tag.strategy().WriteDevLog("", "ActiveEnd");
    tag.pause_.Restart();  // before the event: a listener that checks the strategy would end its window again
    ZREventDispatcher::DispatchEvent(kActiveEndEvent, &id);
    // A listener may have removed or replaced the tag, or restarted its window; then there is
    // nothing left to end.
    if (GetStrategyTag(tag.strategy().id()) != &tag || tag.CheckActive()) return;
    // Take a window of 3600 seconds and a pause of 600. If the end is noticed 400 seconds late,
    // the pause has 200 left and is saved. If it is noticed 700 seconds late, the pause is over as
    // well and the loop ends at once.
    tag.CheckInterval() ? SaveStrategies() : EndLoop(tag);
}

void StrategyList::EndLoop(StrategyTag& tag) {
    // Asks the solution that the tag holds, even for a life-protected strategy. A switch to
    // another solution is left to Continue at the next check.
    if (!tag.HasNextLoop() || !tag.solution().SolutionConditionFulfil(false)) return Remove(tag);
    tag.StartStrategy();
    SaveStrategies();
}

StrategyTag* StrategyList::Settled(int strategy, bool report) {
    // At most, a window ends, then its pause, and a new loop starts. Only loops without length take more
    // steps, and would never end.
    constexpr int kMostSteps = 4;
    for (int step = 0; step < kMostSteps; ++step) {
        // Checks anew in each step, because the last one may have removed the tag; the strategy
        // can then start afresh here. Reports only once, so that the log doesn't repeat the
        // reason.
        StrategyTag* tag = CheckStrategyTag(strategy, report && step == 0);
        if (!tag || tag->CheckActive() || tag->CheckInterval()) return tag;
        // A started pause that no longer runs is over, so the loop ends. Without a started pause,
        // it is the window that has just run out.
        tag->IsStartInterval() ? EndLoop(*tag) : EndWindow(*tag);
    }
    return nullptr;
}

bool StrategyList::CheckStrategyTagActive(int strategy, bool log) {
    const StrategyTag* tag = Settled(strategy, false);
    const bool is_active = tag && tag->CheckActive();
    // The parameter hides the method of the same name, hence the this->.
    if (const StrategyInfo* info = log ? this->strategy(strategy) : nullptr)
        info->WriteDevLog("->CheckStrategyTagActive", !info->IsOpen() ? "Close"
                                                      : !tag          ? "null"
                                                      : is_active     ? "Active"
                                                                      : "Interval");
    return is_active;
}

bool StrategyList::CanHandleStrategyTag(int strategy, bool log, bool report) {
    const StrategyTag* tag = Settled(strategy, report);
    if (!tag) return false;
    // Settled returns a tag that is active or pausing, so a tag that isn't active is in its pause.
    const bool is_active = tag->CheckActive(), is_ready = is_active && tag->CheckTrigger();
    if (log)
        tag->strategy().WriteDevLog("->CanHandleStrategyTag", is_ready    ? "Trigger"
                                                              : is_active ? "Active"
                                                                          : "Interval");
    if (!is_ready && report) LogLine("StrategyList: strategy %d waits", strategy);
    return is_ready;
}

bool StrategyList::HandleStrategyTag(int strategy, const Handled& done) {
    const Ref<StrategyTag> tag = Settled(strategy, false);
    if (!tag) return false;
    // Read before the run, since ending the window can switch the tag to another solution.
    const int data = tag->solution().real().modify_data();
    const State state = !tag->CheckActive() ? kInterval : tag->CheckTrigger() ? kRunning : kDelay;
    if (state == kRunning) {
        tag->RunSolution();
        // A window of 3 runs ends with the third: its count becomes 3, and 3 < 3 is false. It ends
        // here and not at the next question.
        tag->CheckActive() ? SaveStrategies() : EndWindow(*tag);
    }
    // Comes after the change is stored, so the callback may ask the list again. It isn't called
    // when there is no tag.
    if (done) done(state, data);
    return state == kRunning;
}

void StrategyList::FinishStrategyTag(int strategy) {
    StrategyTag* tag = GetStrategyTag(strategy);
    if (!tag) return;
    if (tag->cur_life_count_ != -1) return Remove(*tag);
    // Skips the pause. The check that follows takes over a changed solution, or starts the
    // strategy again if EndLoop removed it.
    EndLoop(*tag);
    CheckStrategyTag(strategy, false);
}

void StrategyList::PauseStrategyTag(int strategy) {
    StrategyTag* tag = GetStrategyTag(strategy);
    if (!tag || !tag->CheckActive()) return;
    // A forgotten window has no seconds over, so the pause counts from now. No end event is sent
    // on this path.
    tag->window_.Forget();
    tag->pause_.Restart();
    SaveStrategies();
}

void StrategyList::ResertStrategyTag(int strategy) {
    StrategyTag* tag = GetStrategyTag(strategy);
    if (!tag) return;
    tag->pause_.Restart();
    tag->trigger_.Restart();
    SaveStrategies();
}

void StrategyList::ResertADInterStrategy() {
    const Settings::Batch together;
    // Covers each id between the two constants, so an id inserted there is reset too.
    for (int id = StrategyId::kSuccessInterstitial; id <= StrategyId::kReturnInterstitial; ++id)
        ResertStrategyTag(id);
}

void StrategyList::MarkNewUserGiftBought() {
    if (Channel().IsWin32GooglePlayChannel())
        RecordInterface::SharedRecordInterface()->SetBool(kNewUserGiftBought, true);
}

void StrategyList::Count(StrategySpan::Unit unit) {
    bool has_counted = false;
    // Uses |= because it doesn't short-circuit: the other tags must still count after one has.
    for (const auto& [id, tag] : tags_) has_counted |= tag->Count(unit);
    if (has_counted) SaveStrategies();
}

// --- Questions that change nothing

StrategyTag* StrategyList::GetStrategyTag(int strategy) const {
    // Indexing the map would add an empty Ref, which SaveStrategies would then dereference.
    const auto found = tags_.find(strategy);
    return found == tags_.end() ? nullptr : found->second.get();
}

bool StrategyList::ExistActiveStrategyTagForID(int strategy) const {
    const StrategyTag* tag = GetStrategyTag(strategy);
    return tag && tag->CheckActive();
}

// A window that ran out unnoticed is neither active nor in its pause, since the pause starts only
// in EndWindow.
bool StrategyList::CheckStrategyTagInCD(int strategy, bool) const {
    const StrategyTag* tag = GetStrategyTag(strategy);
    return tag && !tag->CheckActive() && tag->CheckInterval();
}
