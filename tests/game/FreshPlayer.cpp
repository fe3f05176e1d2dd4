// The player's object and the red dots live as long as the process. Tests launch many times in one
// process, so each leaves a new player to the next.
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
