// Placeholders for a feature that would learn from what players do. Nothing is learnt: every operation
// answers at once, and nobody calls them.
#pragma once

#include <vector>

class MLFeature {};
class MLLabel {};

class MachineLearning {
public:
    using Features = std::vector<MLFeature>;

    void Train(const Features&, const MLLabel&) {}
    void Test(const Features&, const MLLabel&) {}
    void Verify(const Features&, const MLLabel&) {}
    int Predict(const Features&) { return 0; }
};

class MachineLearningManager {
public:
    static MachineLearningManager* SharedMachineLearningManager() {
        static MachineLearningManager manager;
        return &manager;
    }
    static void PurgeMachineLearningManager() {}

    bool AddMachineLearning(int) { return false; }
    bool RemoveMachineLearning(int) { return false; }
    MachineLearning* GetMachineLearning(int) { return nullptr; }
    void ReadMachineLearningSet(int) {}
    void SaveMachineLearningSet(int) {}
};
