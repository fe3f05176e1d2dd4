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
    int FindTutor() const;          // the first that doesn't count as passed; 0: none
    bool FulfilTutor(ETutorId id);  // false: it was passed before
    void ResetTutor(ETutorId id);   // doesn't save

    // --- -1 for what has none
    static int TutorId2FeatureParamValue(ETutorId id);
    static int GetTutorStartIndex(ETutorId id);
    static int GetTutorEndIndex(ETutorId id);
    static int GetTutorKeyStepIndex(ETutorId id);  // passed as soon as this step is

    std::vector<int> pass_tutor_ids_;  // in their order
};
