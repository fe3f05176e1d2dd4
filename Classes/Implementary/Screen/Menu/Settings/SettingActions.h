// The actions behind the buttons of the settings. Answers may come long after the view has closed.
#pragma once

#include <string>

#include "Core/Callback.h"
#include "Core/Ids.h"

enum class CheckPurchaseRetType;

namespace SettingActions {

// --- The store and the installation
void RestorePurchases();
EStringId RestoreMessage(CheckPurchaseRetType owned, CheckPurchaseRetType subscriptions);
void CheckVersion();
void AskToRepair();
void EnterCode();
// Closes all views, drops those that are kept hidden, and loads the screen anew.
void Reload(int screen);

// --- The account
void Connect(Callback channel_logged_in);
void SaveToCloud();
void CopyId();
void DeleteArchive();       // the account itself stays with the publisher
void AskToDeleteAccount();  // for developers
enum EDeletion { kDeletionOpened, kWordTyped, kAccountDeleted, kAccountNotDeleted };
void CollectDeleteAccountHandle(EDeletion step);

// --- Support
void GotoAihelp();
void ExportLog();
void SendRecordsDump();

}  // namespace SettingActions
