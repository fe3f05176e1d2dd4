// The mailbox. EmailList loads and clears it. Every change is saved at once.
#pragma once

#include <vector>

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "Implementary/Data/Dynamic/System/Social/MailInfo.h"

class ResOperate;
class StaticEmail;
struct MissedPurchase;
struct OperationReward;

class MailManager {
public:
    using Mails = std::vector<Ref<MailInfo>>;

    static MailManager* SharedMailManager();
    void Initialize();
    void Clear();
    void SaveMailInfo();

    // --- New mail. The caller marks its source as delivered, in the same Settings::Batch.
    bool AddPurchaseMail(const MissedPurchase& missed);  // false: this payment has a mail already
    void AddRewardMail(int reward, EStringId title, EStringId content);  // `reward` 0: only a text
    void SetOperateEmailInfos(const std::vector<const ResOperate*>& rows);
    void SetLocalEmailInfos(const std::vector<const StaticEmail*>& rows);
    void SetOperationRewardEmailInfos(const std::vector<OperationReward>& rewards);

    // --- The mails, in this order: new ones, those with a reward to collect, unread ones, all others; of
    // each the latest first
    int GetMailNum() const { return static_cast<int>(mails_.size()); }
    bool HasMailBrowse() const;  // true: some mail is new
    bool HasNewPurchase() const;
    bool HoldsPurchase(int purchase, const Seller& seller) const;  // paid, and not collected
    Mails GetMailInfos();  // as many as the box shows; deletes old ones beyond that
    static void SortMailInfo(Mails& mails);
    void CheckAllLifeOut();

    // --- What the player does
    void Browse(MailInfo& mail);  // the player has seen the mail in the list
    void Open(MailInfo& mail);
    // Pays what the mail holds. False if nothing can be paid now, or if the mail is being collected already;
    // then `done` doesn't run.
    bool Collect(MailInfo& mail, Callback done);
    bool ReadAllMailInfos();  // true if some were new or unread
    void DeleteAllReadMainInfos();

private:
    bool HasOrder(const std::string& order) const;
    void Add(Ref<MailInfo> mail, int source);

    Mails mails_;
    bool is_initialized_ = false;
};
