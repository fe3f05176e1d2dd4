/*
 * Sends the local records up in a fixed order: settle the choice between cloud and local records
 * if there is one, write the cached records, upload them, then save to the cloud. With no local
 * records it stops at once with a message.
 */
#include "Implementary/Screen/Menu/Develop/DevUpload.h"

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Platform/AuthManager.h"
#include "Platform/StorageInterface.h"

void DevUpload::Run() {
    constexpr EStringId kNothingToUpload = 92;
    constexpr int kLocalChosen = 29;  // a step of the workflow that analytics follow
    if (!Records().CheckOstrelLocalRecordsDiscover()) return Say(kNothingToUpload);
    if (Records().is_database_state_discoverdata() && Records().CheckOstrelRecordsSameAdjustMerrowID()) {
        Runtime().CollectStorageWorkflow(kLocalChosen);
        Storage().SelectOstrelCloudOrLocalRecord(false, Accounts().GetOstrelUserID(), {}, {});
        User().PostDatabase();
    }
    // The cache is written before the upload, so that changes still held in memory are in the
    // records that go up.
    Records().WriteAllRecordCache();
    Records().UploadLocalRecordsToOstrelRecords();
    // The outcome arrives through the two callbacks: one reports success, the other shows the
    // error's own text.
    Records().SaveOstrelStorageToCloud([] { Say(TextId::kAllDone); },
                                       [](const std::string& message) { Say(message); }, false, true);
}
