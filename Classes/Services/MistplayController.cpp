/*
 * Sends a session event to Adjust at a fixed interval for players who were marked as coming from
 * the partner. The mark is kept in a record, so Init launches the reports again at later starts.
 * Init and SetMisplayInstall may come in either order: whichever is second does the launching.
 * Launch draws one session id and starts the timer, which builds fresh values for each event.
 */
#include "Services/MistplayController.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Core/Singleton.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Growth/GrowthAdjustEventTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AnalyticController.h"
#include "Platform/PlatformInterface.h"
#include "Platform/QORAnalytics.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Clock.h"
#include "engine/scene/Scheduler.h"

namespace {

const char kInstalled[] = "is_mistplay_install";
constexpr int kSessionEvent = 692;
constexpr float kEventSecs = 300, kDevelopersEventSecs = 30;

}  // namespace

MistplayController* MistplayController::SharedController() { return Singleton<MistplayController>::Get(); }
void MistplayController::Purge() { Singleton<MistplayController>::Purge(); }
MistplayController::~MistplayController() {
    // The timer exists only after a launch, and its callback uses this object.
    if (is_launched_) Scheduler::Get().CancelAll(this);
}

void MistplayController::Init() {
    is_supported_ = Platform().IsIOS();
    if (!is_supported_)
        return Logger::Event(LogTag::kMistplayController, "Init failed. Supported only on iOS.");
    // A mark set before Init could only be remembered, because is_supported_ was still false then.
    // It is stored and acted on here.
    if (is_marked_) return MarkAndLaunch();
    // The key's presence is enough; its value isn't looked at.
    if (ZRJSONUtils::JSONStringToValueMap(Records().GetStringRecord(RecordId::kMistplay))
            .contains(kInstalled))
        Launch();
}

void MistplayController::SetMisplayInstall(bool mark) {
    is_marked_ = mark;
    if (is_supported_) MarkAndLaunch();
}

void MistplayController::MarkAndLaunch() {
    Records().SetStringRecord(RecordId::kMistplay, ZRJSONUtils::ValueMapToJSONString({{kInstalled, true}}));
    Launch();
}

void MistplayController::Launch() {
    // A second launch would start a new session id in the middle of a session, so only the first
    // one counts.
    if (std::exchange(is_launched_, true)) return;
    const float secs = User().is_dev_ ? kDevelopersEventSecs : kEventSecs;
    session_id_ = QORAnalytics::GetGUID();
    Logger::Event(LogTag::kMistplayController, "Launch, session_id = %s, delay = %f", session_id_.c_str(),
                  secs);
    Scheduler::Get().Every(this, "session", {.interval = secs}, [this](float) {
        // The event's code comes from the table at each tick; without that row nothing is sent.
        if (const auto* event =
                GrowthAdjustEventTbl::SharedGrowthAdjustEventTbl()->growth_adjust_event(kSessionEvent))
            AnalyticController::SharedAnalyticController()->AnalyticForAdjustWithValues(event->event_code(),
                                                                                        SessionValues());
    });
}

// The partner expects this odd form of time: local but marked as UTC, microseconds without leading zeros.
std::string MistplayController::SessionValues() const {
    // The remainder is the part of a second in microseconds, written without padding: 5,000,042
    // leaves 42, so a local time of 14:05:09 ends in "T14:05:09.42+0000".
    const std::string time = Utils::LocalTimeText("%Y-%m-%dT%H:%M:%S") + "." +
                             std::to_string(Clock::Get().Microseconds() % 1'000'000) + "+0000";
    return ZRJSONUtils::ValueMapToJSONString(
        {{"TimeStamp", time}, {"Session", session_id_}, {"EventVersion", "2"}});
}
