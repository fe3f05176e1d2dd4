#include "Implementary/Data/Dynamic/User/ChurnGift.h"

#include "engine/base/Log.h"

void ChurnGift::CheckCurActiveRewardID() { NOT_BUILT("ChurnGift"); }

const ActiveReward* ChurnGift::GetCurActiveRewardData() const {
    NOT_BUILT("ChurnGift");
    return {};
}

void ChurnGift::ReadChurnGiftInfo() { NOT_BUILT("ChurnGift"); }

void ChurnGift::SaveChurnGiftInfo() { NOT_BUILT("ChurnGift"); }

bool ChurnGift::IsChurnGiftCountFree() const {
    NOT_BUILT("ChurnGift");
    return false;
}

bool ChurnGift::CanGetChurnGift() const {
    NOT_BUILT("ChurnGift");
    return false;
}

void ChurnGift::GetChurnGift() { NOT_BUILT("ChurnGift"); }

void ChurnGift::TickChurnGift(float dt) { NOT_BUILT("ChurnGift"); }

void ChurnGift::CheckChurnGiftTimeOut() { NOT_BUILT("ChurnGift"); }

void ChurnGift::CheckChurnGiftLeftTime() { NOT_BUILT("ChurnGift"); }

void ChurnGift::ResetChurnGiftDayCount() { NOT_BUILT("ChurnGift"); }

void ChurnGift::Fields(RecordFields& fields) { NOT_BUILT("ChurnGift"); }

void ChurnGift::EndChurnGift() { NOT_BUILT("ChurnGift"); }
