// Settles which of two saves counts: asks the cloud for the other save, then the player. GameRecordSelector
// starts a request, which lives as long as an answer may still come.
#pragma once

#include <memory>
#include <string>

#include "Implementary/SaveRecords/GameRecordSelector.h"
#include "Implementary/SaveRecords/PaidGoods.h"
#include "engine/base/Value.h"

class ArchiveRequest : public std::enable_shared_from_this<ArchiveRequest> {
public:
    using Selector = GameRecordSelector;

    ArchiveRequest(Selector::EArchive archive, Selector::EQuestion question, RecordScreen& screen,
                   std::shared_ptr<int> session, Callback begin, Selector::End end);
    bool Start();  // false: no other save waits for a choice

private:
    bool AskForOldAccount();
    bool AskForSocialArchive();
    void OnOldAccount(bool found, const Value::Map& account);
    void OnArchive(bool success, const Value::Map& archive);

    void AskPlayer(const Value::Map& archive);
    void Take(const Value::Map& archive, const PaidGoods::List& missing);
    void KeepLocal(const PaidGoods::List& missing);
    void Refuse();

    void Wait();          // for an answer, with a time limit
    bool IsAnswered();    // false: the request was stopped, or the answer is too late
    void Forget() const;  // the other save no longer waits for a choice
    void KeepUploading(bool enabled) const;
    Callback Label(bool force) const;
    void End(bool success, bool is_local) const;
    void EndSoon(bool is_local) const;
    void Log(const char* what) const;

    const bool is_old_, is_sure_;  // archive == OldAccount, question == Sure: see GameRecordSelector.h
    RecordScreen& screen_;
    std::shared_ptr<int> newest_session_;
    int session_ = 0;
    bool waits_ = false;
    bool was_uploading_ = false;
    Callback begin_;
    Selector::End end_;
    std::string old_user_, old_type_, old_id_;
};
