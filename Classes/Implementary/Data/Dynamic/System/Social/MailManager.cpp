/*
 * Holds the mailbox: it loads the mails from the record, adds mails for purchases, table rows and
 * the live team's rewards, and carries out what the player does with them. The methods share
 * mails_, and a change to it is followed by a save of the whole box, which also sorts it. A save
 * has no effect before Initialize has run; Add runs it when needed. Collect normally hands the
 * payment to Economy together with a callback, and the mail counts as collected only once that
 * callback runs.
 */
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Purchase/Transaction.h"
#include "Implementary/Data/Dynamic/Core/Wallet/Collectible.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Social/MailInfo.h"
#include "Implementary/Data/Dynamic/System/Social/OperationReward.h"
#include "Implementary/Data/Dynamic/System/Social/OperationRewardList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/System/ResOperateTbl.h"
#include "Implementary/Data/Static/System/StaticEmailTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Settings.h"

namespace {

// How the growth engine tells new mails apart.
enum Source { kOperationReward, kOperationText, kPurchase, kLocal, kOperation };

// Lower ranks come first: new mails, unread ones with an uncollected reward, the same once read,
// unread texts, then the rest. A collected reward or a read text has rank 4.
int Rank(const MailInfo& mail) {
    if (mail.is_new) return 0;
    if (mail.HasUncollectedReward()) return mail.is_read ? 2 : 1;
    return mail.IsTextEmail() && !mail.is_read ? 3 : 4;
}

}  // namespace

MailManager* MailManager::SharedMailManager() {
    static MailManager box;
    return &box;
}

// --- The record: a row that holds its version, then the mails

void MailManager::Initialize() {
    constexpr int kPurchaseFields = 6, kAllFields = 14;
    Clear();
    // Clear resets this flag, so it is set afterwards.
    is_initialized_ = true;
    std::optional<bool> is_known;
    const auto read = [&](RecordFields& fields) {
        // The first row carries the version and must be 0. Otherwise is_known is false, and the
        // rows after it are parsed but not kept.
        if (!is_known) {
            is_known = fields.HasMore() && fields.NextInt() == 0;
            return;
        }
        // Counted before Fields uses the fields up. A purchase needs only the six leading ones.
        const int count = fields.Left();
        const Ref<MailInfo> mail = Make<MailInfo>();
        mail->Fields(fields);
        if (!*is_known || count < (mail->purchase_id != 0 ? kPurchaseFields : kAllFields)) return;
        if (!HasOrder(mail->order_id)) mails_.push_back(mail);
    };
    RecordFields::ReadRows(Records().GetStringRecord(RecordId::kEmails), read, kRowsBySemicolon);
}

void MailManager::Clear() {
    mails_.clear();
    is_initialized_ = false;
}

void MailManager::SaveMailInfo() {
    // Before loading, mails_ says nothing about the record, and saving it would wipe the stored
    // mails.
    if (!is_initialized_) return;
    // GetMailInfos does not sort while the box is within its limit, and relies on this order.
    SortMailInfo(mails_);
    std::vector<std::string> rows{"{0}"};
    for (const auto& mail : mails_)
        rows.push_back(
            RecordFields::Write([&](RecordFields& fields) { mail->Fields(fields); }, kRowsBySemicolon));
    Records().SetStringRecord(RecordId::kEmails, Utils::ToStringFromStringArray(rows, "[", "]", ";"));
}

// --- New mail

bool MailManager::HasOrder(const std::string& order) const {
    // Mails other than purchases have no order; without this test, loading would keep only the
    // first of them.
    return !order.empty() &&
           std::ranges::any_of(mails_, [&](const auto& mail) { return mail->order_id == order; });
}

void MailManager::Add(Ref<MailInfo> mail, int source) {
    if (!is_initialized_) Initialize();  // the end of an event may write before the mailbox is loaded
    // The report needs the mail's id, so it comes before the mail is moved into the list.
    Growth().Report(FeatureId::kMailArrived, {{ParamId::kMailKind, source}, {ParamId::kMail, mail->id()}});
    mails_.push_back(std::move(mail));
    SaveMailInfo();
}

// Returns false and adds nothing while a mail with the same transaction key is in the box, so a
// repeated call makes no second mail.
bool MailManager::AddPurchaseMail(const MissedPurchase& missed) {
    if (HasOrder(missed.transaction.key())) return false;
    const Ref<MailInfo> mail = Make<MailInfo>();
    mail->kind = EMailType_Purchase;
    mail->purchase_id = missed.purchase;
    mail->order_id = missed.transaction.key();
    mail->seller = missed.seller;
    Add(mail, kPurchase);
    return true;
}

void MailManager::SetOperateEmailInfos(const std::vector<const ResOperate*>& rows) {
    // Add saves the box for each row; the batch holds these writes together.
    const Settings::Batch together;
    for (const ResOperate* row : rows) {
        const Ref<MailInfo> mail = Make<MailInfo>();
        mail->kind = EMailType_Operation;
        mail->mail_id = row->id();
        mail->title = std::to_string(row->mail_title());
        mail->content = std::to_string(row->mail_content());
        mail->gems = row->gem();
        // One plain number and not encoded pairs, because GetCoins reads this kind that way.
        mail->coins = std::to_string(row->coin());
        MailInfo::Pairs props = row->props();
        std::erase_if(props, [](const auto& prop) {
            return !PlayerLists::GetFunctionPropList()->function_prop_info_for_id(prop.first);
        });
        mail->props = MailInfo::EncodePairs(props);
        Add(mail, kOperation);
    }
}

void MailManager::SetLocalEmailInfos(const std::vector<const StaticEmail*>& rows) {
    const Settings::Batch together;
    for (const StaticEmail* row : rows) AddRewardMail(row->reward_id(), row->title_id(), row->content_id());
}

void MailManager::AddRewardMail(int reward, EStringId title, EStringId content) {
    const Ref<MailInfo> mail = Make<MailInfo>();
    // Without a reward the mail is text only, so it can expire, and be deleted once read.
    mail->kind = reward > 0 ? EMailType_LocalReward : EMailType_LocalText;
    mail->mail_id = reward;
    mail->title = std::to_string(title);
    mail->content = std::to_string(content);
    Add(mail, kLocal);
}

void MailManager::SetOperationRewardEmailInfos(const std::vector<OperationReward>& rewards) {
    const Settings::Batch together;
    for (const OperationReward& reward : rewards) {
        if (reward.title.empty() || reward.content.empty()) continue;
        const Ref<MailInfo> mail = Make<MailInfo>();
        mail->kind = reward.is_rewards() ? EMailType_OperationReward : EMailType_OperationText;
        mail->mail_id = reward.id;
        mail->title = MailInfo::EncodeText(reward.title);
        mail->content = MailInfo::EncodeText(reward.content);
        mail->gems = reward.gems;
        mail->coins = MailInfo::EncodePairs(reward.coins);
        mail->props = MailInfo::EncodePairs(reward.props);
        mail->rewards = MailInfo::EncodePairs(reward.rewards);
        Add(mail, reward.is_rewards() ? kOperationReward : kOperationText);
    }
}

// --- The list

bool MailManager::HasMailBrowse() const {
    return std::ranges::any_of(mails_, [](const auto& mail) { return mail->is_new; });
}

// A single mail must match both purchase and seller; once collected, it no longer counts.
bool MailManager::HoldsPurchase(int purchase, const Seller& seller) const {
    return std::ranges::any_of(mails_, [&](const auto& mail) {
        return mail->purchase_id == purchase && mail->seller == seller && mail->HasUncollectedReward();
    });
}

bool MailManager::HasNewPurchase() const {
    return std::ranges::any_of(
        mails_, [](const auto& mail) { return mail->is_new && mail->kind == EMailType_Purchase; });
}

void MailManager::SortMailInfo(Mails& mails) {
    std::stable_sort(mails.begin(), mails.end(), [](const auto& a, const auto& b) {
        // Negated times put the newest first within a rank. Mails added together can have equal
        // times, and the stable sort keeps their order.
        return std::pair{Rank(*a), -a->create_time} < std::pair{Rank(*b), -b->create_time};
    });
}

MailManager::Mails MailManager::GetMailInfos() {
    const int most = ConstantValue(ConstantId::kMailLimit), before = GetMailNum();
    if (most <= 0 || before <= most) return mails_;
    SortMailInfo(mails_);
    // Sorting has moved the least important mails to the end, and removal stops at the first that
    // is new or still holds a reward. Of 60 mails with a limit of 50, where 55 hold rewards and
    // the rest are read texts, 5 go, 50 are returned and 5 stay in the box.
    while (GetMailNum() > most && !mails_.back()->is_new && !mails_.back()->HasUncollectedReward())
        mails_.pop_back();
    if (GetMailNum() < before) SaveMailInfo();
    return {mails_.begin(), mails_.begin() + most};
}

void MailManager::CheckAllLifeOut() {
    if (std::erase_if(mails_, [](const auto& mail) { return mail->IsExpired(); })) SaveMailInfo();
}

// --- What the player does

void MailManager::Browse(MailInfo& mail) {
    if (std::exchange(mail.is_new, false)) SaveMailInfo();
}

void MailManager::Open(MailInfo& mail) {
    // Only the first opening goes on, so an operation mail restarts its life once and not at each
    // look.
    if (std::exchange(mail.is_read, true)) return;
    mail.is_new = false;
    if (mail.kind == EMailType_Operation) mail.RestartLife();
    SaveMailInfo();
}

bool MailManager::Collect(MailInfo& mail, Callback done) {
    if (!mail.HasUncollectedReward() || mail.is_collecting) return false;
    // The mail counts as being collected until the reward panel drops `collecting`: a second tap must not pay
    // again.
    mail.is_collecting = true;
    // The pointer is null, but its deleter still runs when the last copy goes. `mark` holds a
    // copy, so the flag falls once every holder of `mark` has let go, even if `mark` was never
    // called.
    const std::shared_ptr<void> collecting(nullptr,
                                           [held = Ref(&mail)](void*) { held->is_collecting = false; });
    const EasyRewards::CombineData goods = mail.GetGoods();
    // Holds the mail by Ref, since it may leave mails_ before the payment ends.
    const auto mark = [this, held = Ref(&mail), goods, collecting] {
        held->is_new = false;
        held->is_read = held->is_reward_got = true;
        held->KeepAsPaid(goods);
        held->RestartLife();
        SaveMailInfo();
    };
    if (mail.kind == EMailType_Purchase)
        return Economy().DeliverLate(
            {.purchase = mail.purchase_id, .seller = mail.seller, .mark = mark, .done = std::move(done)});
    const std::vector<EasyRewards::Data> items = mail.GetItems();
    const auto is_owned = [](const EasyRewards::Data& item) {
        const RewardInfo* reward = item.type == EasyRewards::Data::Reward ? FindReward(item.id) : nullptr;
        return reward && Collectible(*reward->static_reward()).IsOwned();
    };
    // Nothing is left to pay when each item is a reward the player already owns, so the mail is
    // marked without Economy. all_of is also true for an empty list, which is why that case is
    // excluded first.
    if (goods.IsEmpty() && !items.empty() && std::ranges::all_of(items, is_owned)) {
        mark();
        Run(done);
        return true;
    }
    return Economy().Receive(items, RewardSource::kMail, std::move(done), mark);
}

bool MailManager::ReadAllMailInfos() {
    bool is_changed = false;
    for (const auto& mail : mails_) {
        is_changed |= mail->is_new || !mail->is_read;
        mail->is_new = false;
        mail->is_read = true;
    }
    if (is_changed) SaveMailInfo();
    return is_changed;
}

void MailManager::DeleteAllReadMainInfos() {
    // Read mails that still hold a reward stay, so clearing the box can't cost the player anything
    // uncollected.
    if (std::erase_if(mails_,
                      [](const auto& mail) { return mail->is_read && !mail->HasUncollectedReward(); }))
        SaveMailInfo();
}
