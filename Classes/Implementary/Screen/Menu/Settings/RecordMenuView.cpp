#include "Implementary/Screen/Menu/Settings/RecordMenuView.h"

#include "engine/base/Log.h"

void RecordMenuView::EnterRecordMenu(const RecordSnapshot& online, const RecordSnapshot& local,
                                     Callback on_online, Callback on_local, int online_type) {
    NOT_BUILT("the choice between saves");
}
void RecordMenuView::EnterSureMenu(const RecordSnapshot& online, Callback on_accept, Callback on_refuse) {
    NOT_BUILT("the choice between saves");
}
