// Every test starts with the same random numbers, so that one which passes does so every time.
#include <gtest/gtest.h>

#include "engine/base/Random.h"

namespace {

struct SameChance : testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        Random::Get().Seed(1);
        Random::Get().SeedC(1);
    }
};

const bool has_same_chance = (testing::UnitTest::GetInstance()->listeners().Append(new SameChance), true);

}  // namespace
