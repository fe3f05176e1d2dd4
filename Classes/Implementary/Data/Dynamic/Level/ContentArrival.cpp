/*
 * Works out how many days remain until announced content is due, and checks whether a layout's
 * file is on the device. A ContentDate is computed once from the current day and doesn't change
 * later, so it shouldn't be kept overnight.
 */
#include "Implementary/Data/Dynamic/Level/ContentArrival.h"

#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/HotUpdate/HotContentManager.h"
#include "Implementary/Screen/ViewManager.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Files.h"

ContentDate::ContentDate(const std::string& text, int id) {
    // The length is tested first because substr(8) throws on a shorter text. If the id doesn't
    // match, the date stays unknown: HasCome is false and DaysToGo is 0.
    if (text.size() < 8 || Utils::ToInt(std::string_view(text).substr(8)) != id) return;
    const int year = Utils::ToInt(text.substr(0, 4)), month = Utils::ToInt(text.substr(4, 2)),
              day = Utils::ToInt(text.substr(6, 2));
    const std::string now = Utils::getSystemTimeFormatForDay(0);
    is_known_ = true;
    // Day numbers are subtracted so that the turn of a year doesn't matter. On 10 March, an
    // announcement for 15 March gives 5.
    days_ = Utils::DayNumber(year, Utils::DayOfYear(year, month, day)) -
            Utils::DayNumber(Utils::getYearFromDate(now), Utils::getDayFromDate(now));
}

bool ContentComesInPacks() { return User().is_use_play_asset_delivery_ || HotContentManager::IsOn(); }

bool ContentLayoutExists(const char* tag, const char* caller, const char* kind, int id, int view_id) {
    Logger::Dev(tag, "%s %s.id = %d, view_id = %d", caller, kind, id, view_id);
    const std::string file = ViewManager::SharedViewManager()->GetLayerFilePath(view_id);
    if (!file.empty() && Files::Get().FileExists(file)) return true;
    Logger::Dev(tag, "%s return false %s.id = %d, view_id = %d", caller, kind, id, view_id);
    return false;
}
