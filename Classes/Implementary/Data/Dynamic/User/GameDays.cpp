#include "Implementary/Data/Dynamic/User/GameDays.h"

#include "engine/base/Log.h"

int DaysBetween(const std::string& from, const std::string& to) {
    NOT_BUILT("GameDays");
    return {};
}

int DaysSince(const std::string& date) {
    NOT_BUILT("GameDays");
    return {};
}

int GrowthRange(int count, std::initializer_list<int> starts) {
    NOT_BUILT("GameDays");
    return {};
}

void GameDays::ReadUsrGameInfo() { NOT_BUILT("GameDays"); }

void GameDays::SaveUsrGameInfo() { NOT_BUILT("GameDays"); }

void GameDays::ClearUsrGameInfo() { NOT_BUILT("GameDays"); }

void GameDays::ResetGameDayCoreInfo() { NOT_BUILT("GameDays"); }

void GameDays::CheckUsrGameInfo() { NOT_BUILT("GameDays"); }

int GameDays::DistanceNowDays() const {
    NOT_BUILT("GameDays");
    return {};
}

bool GameDays::IsExceptionGameDate() const {
    NOT_BUILT("GameDays");
    return false;
}

bool GameDays::IsLastGameDateNow() const {
    NOT_BUILT("GameDays");
    return false;
}

bool GameDays::IsGameDateContinuous() const {
    NOT_BUILT("GameDays");
    return false;
}

void GameDays::ContinuousDayLogin() { NOT_BUILT("GameDays"); }

void GameDays::NextLoginDay() { NOT_BUILT("GameDays"); }

void GameDays::CheckGameEnterBackgroudEvent() { NOT_BUILT("GameDays"); }

void GameDays::UpdatePurchaseSum(int sum) { NOT_BUILT("GameDays"); }

int GameDays::GetGameMainLevelSucessParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetTotalGameMainLevelSucessParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetGamePartyLevelSucessParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetTotalGamePartyLevelSucessParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetGameLevelKeysParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetTotalGameLevelKeysParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetGameDayWorksParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetTotalGameDayWorksParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetActivityValueParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetTotalActivityValueParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetWatchAdsParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetTotalWatchAdsParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetClickAdsParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetTotalClickAdsParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetPurchaseSumParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetTotalPurchaseSumParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetReferralCountParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::GetTotalReferralCountParamIndex() const {
    NOT_BUILT("GameDays");
    return {};
}

void GameDays::RecordGameUnfinishedLevelDate() { NOT_BUILT("GameDays"); }

void GameDays::ResetGameUnfinishedLevelDate() { NOT_BUILT("GameDays"); }

int GameDays::GetSecFromGameUnfinishedLevelDate() const {
    NOT_BUILT("GameDays");
    return {};
}

int GameDays::ReadCNGemsVideoCount() {
    NOT_BUILT("GameDays");
    return {};
}

void GameDays::SaveCNGemsVideoCount() { NOT_BUILT("GameDays"); }

void GameDays::ResetCNGemsVideoCount() { NOT_BUILT("GameDays"); }

void GameDays::Fields(RecordFields& fields) { NOT_BUILT("GameDays"); }
