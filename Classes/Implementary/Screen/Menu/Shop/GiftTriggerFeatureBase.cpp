/*
 * Turns the stages of a gift offer into growth reports. TriggerFeatureGiftPop clears the stored
 * result and reports the opening, SetTriggerFeature records what happened, and SendTriggerFeature
 * picks the closing report from that record. All of them end in the local Report, which fills in
 * the same set of values.
 */
#include "Implementary/Screen/Menu/Shop/GiftTriggerFeatureBase.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

namespace {

// These numbers are sent as kOfferResult. kNotYet also makes Report choose kGiftPop over
// kGiftHandle.
enum End { kNotYet = -1, kEndBought, kEndNotBought, kEndClosed };

void Report(End end, bool by_player, int activity, int gift, int type, int extra = -1) {
    // The check needs EGiftType_Beginner to stay first and EGiftType_Conventional last. A kind
    // added after the last would be reported as EGiftType_Event, just as -1 is.
    const bool is_known = type >= EGiftType_Beginner && type <= EGiftType_Conventional;
    Growth().Report(end == kNotYet ? FeatureId::kGiftPop : FeatureId::kGiftHandle,
                    {{ParamId::kGiftKind, is_known ? type : EGiftType_Event},
                     {ParamId::kOpenedBy, by_player ? 0 : 1},
                     {ParamId::kOfferResult, end},
                     {ParamId::kActivity, activity},
                     {ParamId::kGiftPlace, Runtime().IsGameSelectScreen() ? 0 : 1},
                     {ParamId::kGift, gift},
                     {ParamId::kOfferPurchaseResult, extra}});
}

}  // namespace

void GiftTriggerFeatureBase::TriggerFeatureGiftPop(bool by_player, int activity, int gift, int type) {
    ResetTriggerFeature();
    Report(kNotYet, by_player, activity, gift, type);
}

void GiftTriggerFeatureBase::SetTriggerFeature(int result) {
    if (result_ != kGiftBought) result_ = result;
}

// An untouched offer is reported as closed. The result isn't reset here, so a second call would
// report the same end again.
void GiftTriggerFeatureBase::SendTriggerFeature(bool by_player, int activity, int gift, int type) const {
    if (result_ == kGiftUntouched || result_ == kGiftShopClosed)
        TriggerFeatureGiftClose(by_player, activity, gift, type, 0);
    else if (result_ == kGiftBought || result_ == kGiftFailed)
        TriggerFeatureGiftHandle(by_player, activity, gift, result_ == kGiftBought, type);
}

void GiftTriggerFeatureBase::TriggerFeatureGiftHandle(bool by_player, int activity, int gift, bool bought,
                                                      int type) {
    Report(bought ? kEndBought : kEndNotBought, by_player, activity, gift, type);
}

void GiftTriggerFeatureBase::TriggerFeatureGiftClose(bool by_player, int activity, int gift, int type,
                                                     int extra) {
    Report(kEndClosed, by_player, activity, gift, type, extra);
}
