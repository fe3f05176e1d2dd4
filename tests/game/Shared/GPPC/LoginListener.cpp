#include "Shared/GPPC/LoginListener.h"

#include "engine/base/Random.h"

namespace {

TEST(LoginListener, TakesAnotherPortWhenTheFirstIsTaken) {
    Random::Get().Seed(1);
    const auto first = LoginListener::Start({}, {});
    Random::Get().Seed(1);  // so that the second one draws the same port at first
    const auto second = LoginListener::Start({}, {});
    ASSERT_TRUE(first && second);
    EXPECT_NE(first->Address(), second->Address());
}

}  // namespace
