// The scripted tutorials that the player has finished, and where each has its steps.
#pragma once

#include <vector>

using ETutorId = int;  // 1 to 68

class Tutorials {
public:
    void ReadPassTutorIds();
    void SavePassTutorIds();
    bool IsPassTutor(ETutorId id) const;
    bool IsPassLevelReviveTutor() const;
    int FindTutor() const;          // kNextMap if passed, else 0: IsPassTutor is always false for kNextMap
    bool FulfilTutor(ETutorId id);  // false if the tutorial was passed before
    void ResetTutor(ETutorId id);   // doesn't save

    // --- A tutorial's value in reports, and its steps; -1: it has none
    static int TutorId2FeatureParamValue(ETutorId id);
    static int GetTutorStartIndex(ETutorId id);
    static int GetTutorEndIndex(ETutorId id);
    static int GetTutorKeyStepIndex(ETutorId id);  // the tutorial counts as passed once this step is done

    std::vector<int> pass_tutor_ids_;  // in the order of passing
};
