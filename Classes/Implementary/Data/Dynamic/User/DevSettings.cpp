#include "Implementary/Data/Dynamic/User/DevSettings.h"

#include "engine/base/Log.h"

void DevSettings::ReadDevInfo() { NOT_BUILT("DevSettings"); }

void DevSettings::SaveDevInfo() { NOT_BUILT("DevSettings"); }

void DevSettings::SetCurDevPartyId(int party) { NOT_BUILT("DevSettings"); }

void DevSettings::RecordDevBtnPos(Vec2 position) { NOT_BUILT("DevSettings"); }

void DevSettings::WriteDevLogInfo(const std::string& text, const std::string& detail) {
    NOT_BUILT("DevSettings");
}

bool DevSettings::CheckConditionForDevAssert(bool condition) const {
    NOT_BUILT("DevSettings");
    return false;
}

void DevSettings::PostHttpLog(const std::string& text) { NOT_BUILT("DevSettings"); }

void DevSettings::Fields(RecordFields& fields) { NOT_BUILT("DevSettings"); }

void DevSettings::ResetStored() { NOT_BUILT("DevSettings"); }
