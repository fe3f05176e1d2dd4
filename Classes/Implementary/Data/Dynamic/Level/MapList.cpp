#include "Implementary/Data/Dynamic/Level/MapList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(MapList)

void MapList::CheckMapKeys() { NOT_BUILT("map progress"); }

void MapList::ReadMapInfo() { NOT_BUILT("map progress"); }

void MapList::SaveMapInfo() { NOT_BUILT("the list's records"); }

bool MapList::CheckMapInfoNeedDiscover(const std::string& cloud) const {
    NOT_BUILT("the list's records");
    return false;
}

void MapList::GetCurMapSnapshot(RecordSnapshot& snapshot, const std::string& maps) const {
    NOT_BUILT("summaries of saves");
}
