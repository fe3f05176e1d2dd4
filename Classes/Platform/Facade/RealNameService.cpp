/*
 * Passes questions and orders about the player's identity and limits to the real-name class of the
 * current channel, with a fallback for the checks and limits that get no answer. Registration,
 * logout and certification are answered later through slots, which are filled before the host is
 * told. The certification dialog belongs to a class of its own, `kChinaRealName`.
 */
#include "Platform/Facade/RealNameService.h"

#include <cmath>

#include "Core/Shortcuts.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/ChannelInterface.h"

using namespace host_facts;

namespace {

constexpr int kNoLimit = 50000;

const char* Service() { return Channel().Classes().real_name; }

// China's services count whole yuan, the others hundredths.
int Counted(float amount) {
    // The cast cuts off the fraction, so 6.5 becomes 6 in China. Elsewhere 0.99 becomes 99;
    // without the rounding a product just under 99 would end as 98.
    return static_cast<int>(Channel().IsChinaChannel() ? amount : std::round(amount * 100));
}

}  // namespace

std::string RealNameService::GetRealNameAntiaddictionPath() { return Service(); }
bool RealNameService::IsEnableAntiAddiction() const { return Channel().IsChinaChannel(); }

void RealNameService::RegOnAntiAddiction(const std::string& name, const std::string& identity_number,
                                         RealNameAnswer done) {
    Slot::Once(Entry::RealNameRegistered, std::move(done));
    Tell(Service(), "regOnAntiAddiction", name, identity_number);
}

// The slot serves one answer, so the listener arms it again and `is_logged_out_` also follows
// logouts that nobody here asked for. This happens before `done` runs: if `done` starts another
// logout, its callback must not be replaced by the empty one.
void RealNameService::AwaitLogout(RealNameAnswer done) {
    Slot::Once(Entry::RealNameLoggedOut, [this, done](bool success) {
        is_logged_out_ = success;
        AwaitLogout({});
        if (done) done(success, {}, 0);
    });
}
void RealNameService::LoginOutOnAntiAddiction(RealNameAnswer done) {
    AwaitLogout(std::move(done));
    Tell(Service(), "loginOutOnAntiAddiction");
}

bool RealNameService::IsRegOnAntiAddiction() const { return AskFlag(Service(), "isRegOnAntiAddiction"); }
bool RealNameService::IsAdultOnAntiAddiction() const { return AskFlag(Service(), "isAdultOnAntiAddiction"); }
int RealNameService::GetAntiAddictionUserType() const {
    return AskNumber(Service(), "getAntiAddictionUserType");
}
std::string RealNameService::GetAntiAddictionUserId() const {
    return AskText(Service(), "getAntiAddictionUserId");
}

bool RealNameService::IsMerrowRealNameCertification() const {
    return AskOr(true, kChinaRealName, "IsRealNameCertification");
}
void RealNameService::MerrowRealNameCertification(std::function<void(bool, int)> done) {
    Slot::Once(Entry::Certification, std::move(done));
    // If the host can't be told, no dialog will ever answer, so the slot is answered here and the
    // caller isn't left waiting.
    if (!Tell(kChinaRealName, "RealNameCertificationDialog")) Slot::Answer(Entry::Certification, {false});
}

bool RealNameService::CanPayOnAntiAddiction(float amount) const {
    return AskOr(true, Service(), "canPayOnAntiAddiction", Counted(amount));
}
void RealNameService::ReportPayOnAntiAddiction(float amount) {
    Tell(Service(), "payOnAntiAddiction", Counted(amount));
}
int RealNameService::MaxAmountOnAntiAddiction() const {
    return AskOr(kNoLimit, Service(), "maxAmountOnAntiAddiction");
}
int RealNameService::LeftAmountOnAntiAddiction() const {
    return AskOr(kNoLimit, Service(), "leftAmountOnAntiAddiction");
}
int RealNameService::MaxTimeOnAntiAddiction() const {
    return AskOr(kNoLimit, Service(), "maxTimeOnAntiAddiction");
}
int RealNameService::LeftTimeOnAntiAddiction() const {
    return AskOr(kNoLimit, Service(), "leftTimeOnAntiAddiction");
}
