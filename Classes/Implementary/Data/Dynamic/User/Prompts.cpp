#include "Implementary/Data/Dynamic/User/Prompts.h"

#include "engine/base/Log.h"

void Prompts::ReadRateInfo() { NOT_BUILT("Prompts"); }

void Prompts::SaveRateInfo() { NOT_BUILT("Prompts"); }

void Prompts::ReadRatePopLevels() { NOT_BUILT("Prompts"); }

void Prompts::SaveRatePopLevels() { NOT_BUILT("Prompts"); }

void Prompts::DecreaseRatePopLevels() { NOT_BUILT("Prompts"); }

int Prompts::GetFristRatePopLevel() const {
    NOT_BUILT("Prompts");
    return {};
}

bool Prompts::CanPopRate() const {
    NOT_BUILT("Prompts");
    return false;
}

void Prompts::RateGoto() { NOT_BUILT("Prompts"); }

void Prompts::RateClose() { NOT_BUILT("Prompts"); }

void Prompts::ReadIosSystemReviewCount() { NOT_BUILT("Prompts"); }

void Prompts::SaveIosSystemReviewCount() { NOT_BUILT("Prompts"); }

bool Prompts::CanPopIosSystemReview() const {
    NOT_BUILT("Prompts");
    return false;
}

void Prompts::ReadRateInfoOn48HourFristPurchase() { NOT_BUILT("Prompts"); }

void Prompts::SaveRateInfoOn48HourFristPurchase() { NOT_BUILT("Prompts"); }

void Prompts::ReadRateInfoOn50DollarPurchase() { NOT_BUILT("Prompts"); }

void Prompts::SaveRateInfoOn50DollarPurchase() { NOT_BUILT("Prompts"); }

bool Prompts::isAfter48HourOnFristPurchase() const {
    NOT_BUILT("Prompts");
    return false;
}

bool Prompts::isMore50DollarOnTotalPurchase() const {
    NOT_BUILT("Prompts");
    return false;
}

bool Prompts::CanPopRateAfter48HourFristPurchase() const {
    NOT_BUILT("Prompts");
    return false;
}

bool Prompts::CanPopRateAfter50DollarPurchase() const {
    NOT_BUILT("Prompts");
    return false;
}

void Prompts::RateGotoAfter48HourFristPurchase() { NOT_BUILT("Prompts"); }

void Prompts::RateGotoAfter50DollarPurchase() { NOT_BUILT("Prompts"); }

void Prompts::ReadPushInfo() { NOT_BUILT("Prompts"); }

void Prompts::SavePushInfo() { NOT_BUILT("Prompts"); }

void Prompts::ReadPushPopLevels() { NOT_BUILT("Prompts"); }

void Prompts::SavePushPopLevels() { NOT_BUILT("Prompts"); }

void Prompts::DecreasePushPopLevels() { NOT_BUILT("Prompts"); }

bool Prompts::CanPopPush() const {
    NOT_BUILT("Prompts");
    return false;
}

void Prompts::PushGoto() { NOT_BUILT("Prompts"); }

void Prompts::PushClose() { NOT_BUILT("Prompts"); }

void Prompts::ReadFacebookRewardInfo() { NOT_BUILT("Prompts"); }

void Prompts::SaveFacebookRewardInfo() { NOT_BUILT("Prompts"); }

bool Prompts::GetFacebookReward() {
    NOT_BUILT("Prompts");
    return false;
}

bool Prompts::CheckFacebookBtn() const {
    NOT_BUILT("Prompts");
    return false;
}

bool Prompts::CheckFacebookFollowMenu() const {
    NOT_BUILT("Prompts");
    return false;
}

bool Prompts::CanShowFacebookShare() const {
    NOT_BUILT("Prompts");
    return false;
}

bool Prompts::CanTriggeFacebookMenu(bool log) const {
    NOT_BUILT("Prompts");
    return false;
}

bool Prompts::TriggerFacebookMenu() {
    NOT_BUILT("Prompts");
    return false;
}
