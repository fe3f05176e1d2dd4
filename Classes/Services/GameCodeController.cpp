/*
 * Redeems incoming gift codes one at a time and keeps their contents until CheckRewards hands them
 * out. A code enters the queue through the host's event, and UseNext sends it to the platform once
 * no content is waiting. The answer goes through AddContent into both memory and the record, so it
 * outlasts a restart. Handing out the last content lets the timer redeem the next code.
 */
#include "Services/GameCodeController.h"

#include <algorithm>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Core/Singleton.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Settings.h"
#include "engine/scene/Scheduler.h"

namespace {

const char kTurn[] = "next code";

}  // namespace

GameCodeController* GameCodeController::SharedController() { return Singleton<GameCodeController>::Get(); }
void GameCodeController::Purge() { Singleton<GameCodeController>::Purge(); }
GameCodeController::~GameCodeController() {
    // The timer calls into this object and runs only while codes are waiting, so an empty queue
    // leaves nothing to cancel.
    if (!codes_.empty()) Scheduler::Get().CancelAll(this);
}

void GameCodeController::Init() {
    if (!events_.IsEmpty()) return;
    events_.OnText("GAME_CODE_ACTIVATED", [this](const std::string& code) {
        if (code.empty()) return;
        codes_.push_back(code);
        Scheduler::Get().Every(this, kTurn, {.interval = 1}, [this](float) { UseNext(); });
        // Tries at once; if that isn't possible yet, the timer tries again every second.
        UseNext();
    });
}

void GameCodeController::UseNext() {
    const std::string user = Accounts().GetOstrelUserID();
    Read();
    // The code stays in the queue while content waits, nobody is logged in, or another code is
    // being redeemed.
    if (!contents_.empty() || user.empty() || Platform().IsUsingCdKey()) return;
    const std::string code = codes_.front();
    // Removed before the answer is known: a code that fails is reported but not tried again.
    codes_.pop_front();
    if (codes_.empty()) Scheduler::Get().Cancel(this, kTurn);
    // The answers may come late, so they look the controller up instead of holding a pointer to
    // this one.
    Platform().UseCdKey(
        user, code,
        [code](const std::string& content) {
            if (content.empty()) return;
            SharedController()->AddContent(content);
            SharedController()->CollectHandleResult(code, "Auto: success");
        },
        [code](const std::string& message, int error) {
            SharedController()->CollectHandleResult(
                code, "Auto: msg = " + message + ", error_code = " + std::to_string(error));
        });
}

void GameCodeController::Read() {
    // Contents in memory are at least as new as the record, and reading again would also lose
    // is_from_service_.
    if (!contents_.empty()) return;
    contents_ = Records().GetStringRecord(RecordId::kRedeemContent);
    is_from_service_ = false;
}

// Contents are stored one a line. Their own line feeds mean nothing, and are dropped.
void GameCodeController::AddContent(const std::string& content) {
    Read();
    std::string line = content;
    std::erase(line, '\n');
    if (line.empty()) return;
    // Becomes true only if nothing was waiting. Behind a line from the record the flag stays
    // false, since it covers all lines together.
    is_from_service_ |= contents_.empty();
    Save(contents_.empty() ? line : contents_ + '\n' + line);
}

void GameCodeController::Save(const std::string& contents) {
    contents_ = contents;
    Records().SetStringRecord(RecordId::kRedeemContent, contents);
}

bool GameCodeController::CheckRewards(Callback done) {
    // Looks only at memory, so Read must have run before stored content can be found. Without a
    // box the content stays for a later call.
    MsgBoxView* box = contents_.empty() ? nullptr : Views().GetMsgBoxView();
    if (!box) return false;
    // Content that can't be understood is removed too, or its message would come back for ever.
    const Settings::Batch with_its_grant;
    // For "a" and "b" on two lines, `end` is 1, "a" is granted and "b" is saved. For "a" alone,
    // both limits stop at the length 1, and nothing remains.
    const size_t end = std::min(contents_.find('\n'), contents_.size());
    const std::string content = contents_.substr(0, end);
    Save(contents_.substr(std::min(end + 1, contents_.size())));
    box->HandleCDKeyContent(content, {}, done, is_from_service_);
    return true;
}

void GameCodeController::CollectHandleResult(const std::string& code, const std::string& outcome) {
    // Parameters of the feature other than the code and its result are answered with "0".
    const auto answer = [&](const ParamInfo* param) -> std::string {
        const int id = param->growth_param()->id();
        return id == ParamId::kGiftCode ? code : id == ParamId::kGiftCodeResult ? outcome : "0";
    };
    Growth().CollectStringData(FeatureId::kGiftCode, answer, 1, true, false);
}
