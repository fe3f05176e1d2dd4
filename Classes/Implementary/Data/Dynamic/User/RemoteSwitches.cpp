#include "Implementary/Data/Dynamic/User/RemoteSwitches.h"

#include "engine/base/Log.h"

void RemoteSwitches::InitChannelConfig() { NOT_BUILT("RemoteSwitches"); }

void RemoteSwitches::ReadEnableAppRateGuide() { NOT_BUILT("RemoteSwitches"); }

void RemoteSwitches::ReadEnableSocialFollow() { NOT_BUILT("RemoteSwitches"); }

void RemoteSwitches::ReadEnableAihelp() { NOT_BUILT("RemoteSwitches"); }

bool RemoteSwitches::IsCloseMiniGame() const {
    NOT_BUILT("RemoteSwitches");
    return false;
}

bool RemoteSwitches::IsCloseMiniEscapeGame() const {
    NOT_BUILT("RemoteSwitches");
    return false;
}

bool RemoteSwitches::IsCloseLevelsKFlow() {
    NOT_BUILT("RemoteSwitches");
    return false;
}

bool RemoteSwitches::IsCloseRewardKFlow() {
    NOT_BUILT("RemoteSwitches");
    return false;
}

int RemoteSwitches::GetConsumeEnergyType() {
    NOT_BUILT("RemoteSwitches");
    return {};
}

bool RemoteSwitches::IsLevelRandomSort() const {
    NOT_BUILT("RemoteSwitches");
    return false;
}

int RemoteSwitches::GetCoinLessTutorTriggerCount() const {
    NOT_BUILT("RemoteSwitches");
    return {};
}

int RemoteSwitches::GetPropTutorLevelFailedCount() const {
    NOT_BUILT("RemoteSwitches");
    return {};
}

std::string RemoteSwitches::GetNewChapterDate() const {
    NOT_BUILT("RemoteSwitches");
    return {};
}

std::string RemoteSwitches::GetNewMapDate() const {
    NOT_BUILT("RemoteSwitches");
    return {};
}

int RemoteSwitches::GetSubcriptionLevelLimit() const {
    NOT_BUILT("RemoteSwitches");
    return {};
}

bool RemoteSwitches::IsSubcriptionLevelLimit() const {
    NOT_BUILT("RemoteSwitches");
    return false;
}

int RemoteSwitches::GetNewSubcriptionUserShowDay() const {
    NOT_BUILT("RemoteSwitches");
    return {};
}

void RemoteSwitches::ReadShowDaysAboutSubcribeMenu() { NOT_BUILT("RemoteSwitches"); }

void RemoteSwitches::AddShowDaysAboutSubcribeMenu() { NOT_BUILT("RemoteSwitches"); }

void RemoteSwitches::Read(EOnlineParamId id, bool& field) { NOT_BUILT("RemoteSwitches"); }
