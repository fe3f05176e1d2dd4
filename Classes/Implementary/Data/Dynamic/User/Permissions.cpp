#include "Implementary/Data/Dynamic/User/Permissions.h"

#include "Core/Names/RecordIds.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/Menu/Settings/ATTMenuView.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/PlatformInterface.h"

namespace {

bool MayAskToday(int kind) {
    const UserInfo* user = UserInfo::SharedUserInfo();
    if (kind == 1) return user->day_att_first_menu_times_ < 1;
    return kind != 2 || user->day_att_menu_times_ < 3;
}

}  // namespace

void Permissions::Fields(RecordFields& fields) {
    fields.Flag(is_att_menu_shown_);
    for (int& value : att_menu_values_) fields.Int(value);
}
void Permissions::ReadAttMenuInfo() {
    ReadFields(RecordId::kAttMenu, [this](RecordFields& fields) { Fields(fields); });
    att_menu_values_[1] = 5;
    SaveAttMenuInfo();
}
void Permissions::SaveAttMenuInfo() {
    StoreFields(
        RecordId::kAttMenu, [this](RecordFields& fields) { Fields(fields); }, true);
}
void Permissions::UpdateAttMenuInfo(bool shown) {
    if (!shown) return;
    is_att_menu_shown_ = true;
    SaveAttMenuInfo();
}

void Permissions::CheckShowAttMenuView(int kind, Callback done) {
    const int status = PlatformInterface::SharedPlatformInterface()->GetATTStatus();
    const bool is_open = status == 1 || status == 2;
    ATTMenuView* view =
        is_open && MayAskToday(kind) ? ViewManager::SharedSceneBuilder()->GetATTMenuView() : nullptr;
    if (view)
        view->EnterAttMenu(kind, std::move(done));
    else
        Run(done);
}

void Permissions::ReadRejectInfo() {
    throws_away_by_three_taps_ =
        GameRecordManager::SharedGameRecordManager()->GetBoolRecord(RecordId::kRejectInfo);
}
void Permissions::SaveRejectInfo() {
    GameRecordManager::SharedGameRecordManager()->SetBoolRecord(RecordId::kRejectInfo,
                                                                throws_away_by_three_taps_);
}
void Permissions::UpdateRejectInfo(bool three_taps) {
    throws_away_by_three_taps_ = three_taps;
    SaveRejectInfo();
}
