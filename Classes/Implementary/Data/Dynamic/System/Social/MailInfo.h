// One mail. MailManager holds them all, and saves them.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/Purchase/Transaction.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EasyRewards.h"
#include "engine/base/Object.h"

class RecordFields;

enum EMailType : int {
    EMailType_None,
    EMailType_Purchase,  // paid, and not handed out
    EMailType_LocalReward,
    EMailType_Operation,  // tells what the live team took from the account
    EMailType_LocalText,
    EMailType_OperationReward,
    EMailType_OperationText
};

class MailInfo : public Object {
public:
    using Pairs = std::vector<std::pair<int, int>>;  // id and amount

    MailInfo();  // create_time is now
    void Fields(RecordFields& fields);

    int id() const { return kind == EMailType_Purchase ? purchase_id : mail_id; }
    std::string GetMailTitleStr() const;
    std::string GetContentStr() const;

    // --- What it holds
    bool IsRewardEmail() const;
    bool IsTextEmail() const { return !IsRewardEmail(); }
    bool HasUncollectedReward() const { return IsRewardEmail() && !is_reward_got; }
    RewardInfo* GetRewardInfo() const;
    Pairs GetCoins() const;  // by city
    Pairs GetProps() const;
    Pairs GetRewards() const;
    std::vector<EasyRewards::Data> GetItems() const;  // all that the mail holds, to pay it
    // What the player gets for collecting the mail, or has got.
    EasyRewards::CombineData GetGoods() const;
    void KeepAsPaid(const EasyRewards::CombineData& goods);

    // --- Its life. A mail with an uncollected reward never expires.
    bool IsExpired() const { return !HasUncollectedReward() && LeftSecs() <= 0; }
    std::string GetCurLeftTimeStr() const;
    void RestartLife();

    // --- Encode texts and lists for the record, without the signs that separate its fields
    static std::string EncodeText(const std::string& text);
    static std::string EncodePairs(const Pairs& pairs);

    EMailType kind = EMailType_None;
    int purchase_id = 0;
    std::string order_id;
    Seller seller;
    int mail_id = 0;             // of its reward or operation
    std::string title, content;  // a text's number, or an encoded text
    int gems = 0;
    std::string coins, props, rewards;
    std::string paid;  // what the mail paid when collected; computed again, it would lack an offer's bonus
    bool is_new = true, is_read = false, is_reward_got = false;
    bool is_collecting = false;  // the reward panel shows its reward
    float create_time = 0;       // seconds since 1970; on purpose stored with six digits

private:
    float LeftSecs() const;
    std::string TakenList() const;
};
