/*
 * Keeps one number, the highest mail id already delivered, and picks the table's mails above it
 * that are meant for this account. MarkAllReaded raises that number and stores it. Load and Forget
 * pass on to MailManager, so the mailbox comes and goes with this list.
 */
#include "Implementary/Data/Dynamic/System/Social/EmailList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Static/System/StaticEmailTbl.h"
#include "Platform/AuthManager.h"
#include "Shared/Tools/RecordFields.h"

REGISTER_BUILT(EmailList)

EmailList::EmailList() : StoredList(RecordId::kEmailReadId) {}

void EmailList::Load() {
    MailManager::SharedMailManager()->Initialize();
    // A record without exactly one field leaves last_id_ as it was.
    if (RecordFields fields(Stored()); fields.Left() == 1) fields.Int(last_id_);
}

void EmailList::Forget() {
    MailManager::SharedMailManager()->Clear();
    last_id_ = -1;
}

void EmailList::GetAllUnreaded(std::vector<const StaticEmail*>& out) const {
    const std::string account = Accounts().GetUIDArchiveID();
    for (const auto& [id, mail] : StaticEmailTbl::SharedStaticEmailTbl()->static_emails())
        if (id > last_id_ && (mail->user_id().empty() || mail->user_id() == account))
            out.push_back(mail.get());
}

void EmailList::MarkAllReaded() {
    std::vector<const StaticEmail*> mails;
    GetAllUnreaded(mails);
    if (mails.empty()) return;
    // The ids ascend, so the last mail has the highest: after 4, 7 and 9, last_id_ becomes 9.
    last_id_ = mails.back()->id();
    Save();
}

void EmailList::Save() { Store(RecordFields().Int(last_id_).Finish(), true); }
