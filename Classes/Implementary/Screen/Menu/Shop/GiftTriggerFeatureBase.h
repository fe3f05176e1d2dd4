// A base of every view that sells an offer: remembers how the player handled the one that shows, and tells
// the growth engine of its opening and its end.
#pragma once

// Kinds of offers as the growth engine counts them, which isn't as the gift table does.
enum EGiftType : int {
    EGiftType_Beginner,
    EGiftType_Event,
    EGiftType_Private,
    EGiftType_BreakIce,
    EGiftType_Customize,
    EGiftType_Energy,
    EGiftType_Gold,
    EGiftType_Economy,
    EGiftType_DoubleGem,
    EGiftType_ContinueDoubleGem,
    EGiftType_Conventional
};

class GiftTriggerFeatureBase {
public:
    enum Result : int { kGiftUntouched, kGiftBought, kGiftFailed, kGiftShopClosed };

    // `activity` is 0 for an offer of no event. A `type` that is no EGiftType counts as an event's.
    void TriggerFeatureGiftPop(bool by_player, int activity, int gift, int type);  // forgets the result
    void SetTriggerFeature(int result);                                            // a purchase is final
    void ResetTriggerFeature() { result_ = kGiftUntouched; }
    void SendTriggerFeature(bool by_player, int activity, int gift, int type) const;  // one of the next two

    static void TriggerFeatureGiftHandle(bool by_player, int activity, int gift, bool bought, int type);
    static void TriggerFeatureGiftClose(bool by_player, int activity, int gift, int type, int extra);

private:
    int result_ = kGiftUntouched;
};
