#include "Implementary/Data/Dynamic/User/Permissions.h"

#include "engine/base/Log.h"

void Permissions::ReadAttMenuInfo() { NOT_BUILT("Permissions"); }

void Permissions::SaveAttMenuInfo() { NOT_BUILT("Permissions"); }

void Permissions::UpdateAttMenuInfo(bool shown) { NOT_BUILT("Permissions"); }

void Permissions::CheckShowAttMenuView(int kind, Callback done) { NOT_BUILT("Permissions"); }

void Permissions::ReadRejectInfo() { NOT_BUILT("Permissions"); }

void Permissions::SaveRejectInfo() { NOT_BUILT("Permissions"); }

void Permissions::UpdateRejectInfo(bool rejected) { NOT_BUILT("Permissions"); }

void Permissions::Fields(RecordFields& fields) { NOT_BUILT("Permissions"); }
