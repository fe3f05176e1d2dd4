// What a won play does for the timed events.
#include "Implementary/GameObject/Level/GameLevel.h"
#include "engine/base/Log.h"

void GameLevel::TellEventsOfPass() { NOT_BUILT("events"); }
void GameLevel::RewardParty() { NOT_BUILT("events"); }
void GameLevel::AddEventProgress() { NOT_BUILT("events"); }

int GameLevel::GetChefRoadBadgeNum() const {
    NOT_BUILT("events");
    return 0;
}
