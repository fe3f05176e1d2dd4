// A base of every view that sells an offer: remembers how the player handled the offer shown, and reports its
// opening and its end to the growth engine.
#pragma once

// Kinds of offers as the growth engine numbers them. The gift table has other numbers.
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

    // `activity`: the offer's event, or 0. A `type` that is no EGiftType counts as EGiftType_Event.
    void TriggerFeatureGiftPop(bool by_player, int activity, int gift, int type);  // forgets the result
    void SetTriggerFeature(int result);  // after a purchase, the result stays kGiftBought
    void ResetTriggerFeature() { result_ = kGiftUntouched; }
    // Calls TriggerFeatureGiftHandle or TriggerFeatureGiftClose, depending on the result.
    void SendTriggerFeature(bool by_player, int activity, int gift, int type) const;

    static void TriggerFeatureGiftHandle(bool by_player, int activity, int gift, bool bought, int type);
    static void TriggerFeatureGiftClose(bool by_player, int activity, int gift, int type, int extra);

private:
    int result_ = kGiftUntouched;
};
