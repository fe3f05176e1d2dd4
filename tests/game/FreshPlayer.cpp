// Replaces the player's object and the red dots after each test. The game makes them only once
// in a process, and tests launch it many times in the same process.
#include <gtest/gtest.h>

#include <memory>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/RedDot/RedDotMgr.h"

namespace {

template <class Shared>
void MakeAnew(Shared& shared) {
    std::destroy_at(&shared);
    std::construct_at(&shared);
}

class FreshPlayer : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override {
        MakeAnew(User());
        RedDotMgr::Purge();
        MakeAnew(*RedDotConstructor::GetInstance());
    }
};

const bool registered = (testing::UnitTest::GetInstance()->listeners().Append(new FreshPlayer), true);

}  // namespace
