#include "Implementary/Data/Dynamic/User/Tutorials.h"

#include "engine/base/Log.h"

void Tutorials::ReadPassTutorIds() { NOT_BUILT("Tutorials"); }

void Tutorials::SavePassTutorIds() { NOT_BUILT("Tutorials"); }

bool Tutorials::IsPassTutor(ETutorId id) const {
    NOT_BUILT("Tutorials");
    return false;
}

bool Tutorials::IsPassLevelReviveTutor() const {
    NOT_BUILT("Tutorials");
    return false;
}

int Tutorials::FindTutor() const {
    NOT_BUILT("Tutorials");
    return {};
}

bool Tutorials::FulfilTutor(ETutorId id) {
    NOT_BUILT("Tutorials");
    return false;
}

void Tutorials::ResetTutor(ETutorId id) { NOT_BUILT("Tutorials"); }

int Tutorials::TutorId2FeatureParamValue(ETutorId id) {
    NOT_BUILT("Tutorials");
    return {};
}

int Tutorials::GetTutorStartIndex(ETutorId id) {
    NOT_BUILT("Tutorials");
    return {};
}

int Tutorials::GetTutorEndIndex(ETutorId id) {
    NOT_BUILT("Tutorials");
    return {};
}
