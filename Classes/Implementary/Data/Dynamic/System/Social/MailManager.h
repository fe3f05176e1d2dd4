// The mailbox. EmailList fills it from its record and empties it. Every change is saved at once.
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

    // --- New mail. The caller marks its source as delivered in the same write.
    bool AddPurchaseMail(const MissedPurchase& missed);                  // false: that payment has its mail
    void AddRewardMail(int reward, EStringId title, EStringId content);  // 0: a letter without one
    void SetOperateEmailInfos(const std::vector<const ResOperate*>& rows);
    void SetLocalEmailInfos(const std::vector<const StaticEmail*>& rows);
    void SetOperationRewardEmailInfos(const std::vector<OperationReward>& rewards);

    // --- The list: new ones, rewards to collect, unread ones, the rest; of each the latest first
    int GetMailNum() const { return static_cast<int>(mails_.size()); }
    bool HasMailBrowse() const;  // one is new
    bool HasNewPurchase() const;
    bool HoldsPurchase(int purchase, const Seller& seller) const;  // paid, and not collected
    Mails GetMailInfos();  // as many as the box shows; old ones beyond that go
    static void SortMailInfo(Mails& mails);
    void CheckAllLifeOut();

    // --- What the player does
    void Browse(MailInfo& mail);  // saw it in the list
    void Open(MailInfo& mail);
    // Pays it. False: it holds nothing that can be paid, and stays as it is; `done` doesn't run.
    bool Collect(MailInfo& mail, Callback done);
    bool ReadAllMailInfos();  // whether any wasn't read
    void DeleteAllReadMainInfos();

private:
    bool HasOrder(const std::string& order) const;
    void Add(Ref<MailInfo> mail, int source);

    Mails mails_;
    bool is_initialized_ = false;
};
