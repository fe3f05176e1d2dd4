/*
 * Holds one rules object for each kind of event, the default answers that follow the kind's row,
 * and the questions asked when a level is left early. The table is filled in two ways: kinds with
 * a class of their own are put in by Register during static initialization, and Of fills an empty
 * slot with plain EventRules on its first use. The defaults read the level being played and the
 * event found by Event(), so they answer for this moment and store nothing. On leaving,
 * AskForEvents asks all kinds what they would lose and chains the questions through the
 * continuations.
 */
#include "Implementary/GameObject/Activity/EventRules.h"

#include <algorithm>
#include <array>

#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"

namespace {

using AllRules = std::array<std::unique_ptr<EventRules>, ActivityType::kAny + 1>;

// The table is a local static because Register runs from static initializers in other source
// files, whose order isn't fixed. A plain global might not be constructed yet when the first kind
// registers.
AllRules& Rules() {
    static AllRules rules;
    return rules;
}

// After its end an event only pays a reward that this gain reaches.
bool StillPays(const ActivityInfo& event, int gain) {
    // The comparison is strict: after the end, a gain that stays at the index already reached pays
    // nothing.
    return !event.IsTimeOut() || event.static_activity()->objective_index(event.progress() + gain) >
                                     event.GetCurProgressOverIndex();
}

}  // namespace

bool Leaving::Leave() const {
    Run(then.finish);
    return true;
}

bool Leaving::Ask(ActivityReason reason, ActivityInfo* event, EViewId menu) const {
    return ActivityMenus::Open(
        {.reason = reason, .activity = event, .then = then, .menu = menu, .has_failed = has_failed});
}

// False means that no question is open and finish hasn't run, so the caller still has to decide
// how the player leaves.
bool Leaving::AskForEvents() const {
    std::vector<ActivityInfo*> at_stake;
    ActivityInfo* with_goods = nullptr;
    for (const ActivityKind& kind : ActivityKind::All()) {
        const EventRules& rules = EventRules::Of(kind.type);
        // IsAtStake may only be true while Event() isn't null, because the first entry is
        // dereferenced below.
        if (rules.IsAtStake()) at_stake.push_back(rules.Event());
        // Keeps the first kind with goods, in the order of the rows. A count above 0 implies that
        // Event() isn't null.
        if (!with_goods && rules.GoodsAtStake() > 0) with_goods = rules.Event();
    }
    // If only one event is at stake, it may ask a question of its own.
    if (at_stake.size() == 1 && !with_goods &&
        EventRules::Of(at_stake.front()->GetActivityType()).OnLeaving(*this))
        return true;
    // Also reached with a single event, if goods are at stake too or if its own question didn't
    // open.
    if (!at_stake.empty() && ActivityMenus::Open({.reason = ActivityReason::QuitLosesProgress,
                                                  .then = then,
                                                  .menu = ActivityMenu::kDetainment,
                                                  .activities = at_stake}))
        return true;
    // Other questions don't name the goods at stake, so a question about the goods follows them.
    Leaving before_goods = *this;
    // The callback runs after this method has returned, so it captures a copy of the whole
    // Leaving, which still has the original finish.
    if (with_goods)
        before_goods.then.finish = [leaving = *this, event = Ref(with_goods)] {
            // If the menu can't open, the original finish runs, or the player's choice to leave
            // would lead nowhere.
            if (!leaving.Ask(ActivityReason::QuitLosesGoods, event)) leaving.Leave();
        };
    // Parties are skipped because the dice and photo parties call this method from their own
    // OnLeaving, which would recurse.
    for (const ActivityKind& kind : ActivityKind::All())
        if (!ActivityKinds::kParties.Has(kind.type) && EventRules::Of(kind.type).OnLeaving(before_goods))
            return true;
    return with_goods && Ask(ActivityReason::QuitLosesGoods, with_goods);
}

const EventRules& EventRules::Of(EActivityType kind) {
    // Unknown kinds share the slot of kAny, the last one in the array. Register never fills it, so
    // it holds the defaults.
    if (kind < 0 || kind > ActivityType::kAny) kind = ActivityType::kAny;
    std::unique_ptr<EventRules>& rules = Rules()[kind];
    if (!rules) rules = std::make_unique<EventRules>(kind);
    return *rules;
}

// A later registration for the same kind replaces the object and frees the old one, so a reference
// taken from Of before that would dangle. The name is kept as a pointer and must outlive the
// rules, as the macro's string literal does.
bool EventRules::Register(const char* name, KindSet kinds, Maker make) {
    for (EActivityType kind = 0; kind < ActivityType::kAny; ++kind) {
        if (!kinds.Has(kind)) continue;
        Rules()[kind] = make(kind);
        Rules()[kind]->name_ = name;
    }
    // The value only lets the macro run this call as the initializer of a static constant.
    return true;
}

ActivityInfo* EventRules::Event() const { return Events().GetProgressActivity(kind_); }

ActivityInfo* EventRules::Showable(EViewId menu) const {
    ActivityInfo* event = Event();
    return event && (menu ? ActivityMenus::Has(menu) : ActivityMenus::Has(event)) ? event : nullptr;
}

EventRules::TimeShown EventRules::TimeLeft(const ActivityInfo& event) const {
    return {event.GetCurLeftTimeStr(), event.GetActivityTimeUpdateDelta()};
}

int EventRules::StakePicture(const ActivityInfo& event) const {
    constexpr EActivityResIndex kStake = 32;
    return event.static_activity()->get_activity_ui_res(kStake);
}

// An objective equal to the progress counts as reached. With objectives 3, 6 and 10, progress 6
// gives 6 and 10, while progress 10 gives 10 and 10, as nothing is ahead. The list must ascend,
// since the first larger entry is taken.
EventStanding EventRules::StandingAt(const ActivityInfo& event, int progress) const {
    const IntList& objectives = event.static_activity()->objectives();
    const auto ahead = std::ranges::find_if(objectives, [=](int objective) { return objective > progress; });
    return {progress, ahead == objectives.end() ? progress : *ahead};
}

bool EventRules::WantsMarkedLevel() const { return Events().CanAddActivityProgress(kind_); }

bool EventRules::CountsLevel() const {
    const ChapterInfo* chapter = Level().chapter_info();
    switch (ActivityKind::Of(kind_).levels) {
        case ActivityKind::kMarkedLevel:
            return Level().IsActivityLevel();
        case ActivityKind::kNewestChapter:
            return chapter && chapter->activity_level &&
                   chapter == PlayerLists::GetChapterList()->GetCurProgressChapter();
        // Kinds that count goods or follow their own rules end here, so LosesProgress is false for
        // them unless CountsLevel is overridden.
        default:
            return false;
    }
}

int EventRules::CollectedGoods() const {
    const ActivityInfo* event = ActivityKind::Of(kind_).levels == ActivityKind::kByGoods ? Event() : nullptr;
    return event && event->IsRunning() && event->CanAddProgress()
               ? Level().Goods(event->static_activity()->sub_type())
               : 0;
}

int EventRules::GoodsAtStake() const {
    const int goods = CollectedGoods();
    const bool by_rewards = KindSet{ActivityKinds::kPlainGoods, ActivityKinds::kLongCollects}.Has(kind_);
    // Testing the goods first matters: only a count above 0 guarantees that Event() can be
    // dereferenced. Kinds outside the two sets keep their full count, even after the event's end.
    return goods > 0 && by_rewards && !StillPays(*Event(), goods) ? 0 : goods;
}

void EventRules::OnWin() const {
    ActivityInfo* event = Event();
    if (!event) return;
    const auto add = [event](int amount) {
        event->AddProgress(event->static_activity()->sub_type(), amount, false);
    };
    switch (ActivityKind::Of(kind_).levels) {
        case ActivityKind::kMarkedLevel:
            if (Level().IsActivityLevel()) add(1);
            break;
        case ActivityKind::kNewestChapter:  // older chapters with a marked level count too, but lose nothing
            if (Level().chapter_info()->IsTheSameChapterAsActivityLevel(Level().level_info())) add(1);
            break;
        case ActivityKind::kByGoods:
            add(CollectedGoods());
            break;
        // Nothing is added by default, so such a kind has to count its wins in an override.
        case ActivityKind::kByItsRules:
            break;
    }
}

bool EventRules::LosesProgress() const {
    const ActivityInfo* event = Event();
    if (!event || !event->CanAddProgress() || !CountsLevel()) return false;
    // A loss matters only if winning this level, a gain of 1, would still have paid something.
    return StillPays(*event, 1) && event->ProgressAfterLoss() < event->progress();
}
