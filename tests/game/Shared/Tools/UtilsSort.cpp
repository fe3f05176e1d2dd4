/*
 * Checks sorting with a caller's comparison, five ways of shuffling, and the choice of items whose
 * worths add up towards a total. Small helpers build the lists and return the results, so each
 * check compares whole lists, order included.
 */
#include "Shared/Tools/UtilsSort.h"

#include <numeric>

#include "engine/base/Random.h"

using Ints = std::vector<int>;

namespace {

// True means that a must stand behind b; equal values give false and so need no move.
const auto kUpwards = [](int, int a, int b) { return a > b; };

Ints InOrder(int size) {
    Ints list(size);
    std::iota(list.begin(), list.end(), 0);
    return list;
}

// Elements before the index first keep their places; with first equal to size nothing is left to
// shuffle.
Ints Shuffled(int size, int method, int first = 0) {
    Ints list = InOrder(size);
    Utils::RandomSortVector(list, method, first);
    return list;
}

Ints Shared(Ints worths, int count, int total) {
    Ints picks;
    Utils::DistributeAvgWorth<int>(worths, kUpwards, picks, count, total, [](int worth) { return worth; });
    return picks;
}

}  // namespace

TEST(UtilsSort, SortsAndTellsWhetherAnythingMoved) {
    // Of the two empty or short lists here, none shows that an empty list counts as unmoved, and
    // keys is the order for the strings below.
    Ints list = {3, 1, 2}, none, keys = {2, 1};
    EXPECT_TRUE(Utils::SortVector(list, kUpwards));
    EXPECT_EQ(list, (Ints{1, 2, 3}));
    EXPECT_FALSE(Utils::SortVector(list, kUpwards));
    EXPECT_FALSE(Utils::SortVector(none, kUpwards));

    std::vector<std::string> items = {"two", "one"};
    EXPECT_TRUE(Utils::SortVector2(items, keys, kUpwards));
    EXPECT_EQ(items, (std::vector<std::string>{"one", "two"}));
}

TEST(UtilsSort, ShufflesKeepEveryElement) {
    for (int method = 1; method <= 5; ++method) {
        for (int size : {0, 1, 2, 7, 20}) {
            Ints list = Shuffled(size, method);
            // Sorting must give back 0 to size - 1, which reveals lost as well as doubled
            // elements.
            std::sort(list.begin(), list.end());
            EXPECT_EQ(list, InOrder(size)) << "method " << method;
            EXPECT_EQ(Shuffled(size, method, size), InOrder(size)) << "nothing behind the first index";
        }
        EXPECT_NE(Shuffled(20, method), InOrder(20)) << "method " << method;
    }
    // Method 2 gives the same order on each call, so it can be repeated.
    EXPECT_EQ(Shuffled(20, 2), Shuffled(20, 2));
    EXPECT_EQ(Shuffled(20, 6), InOrder(20)) << "no such method";
}

TEST(UtilsSort, PairsStayTogether) {
    // These numbers swap pairs 0 and 2 and turn pair 0, then swap pairs 1 and 2 and turn pair 2.
    Random::Get().ScriptC({1, 0, 0, 1, 2});
    // From 01 23 45 the first swap and turn give 54 23 01; the second swap gives 54 01 23, and the
    // last turn makes 23 into 32.
    EXPECT_EQ(Shuffled(6, 5), (Ints{5, 4, 0, 1, 3, 2}));
}

TEST(UtilsSort, SharesAWorthOverPicks) {
    // A pick may exceed the total: 5 is nearer to 4 than 1 is.
    EXPECT_EQ(Shared({10, 5, 1}, 1, 4), Ints{5});
    EXPECT_EQ(Shared({1, 10}, 2, 11), (Ints{1, 10})) << "no item leaves a rest between the bounds";
    // A total of 0 gives no picks, whatever the count.
    EXPECT_EQ(Shared({1, 2}, 2, 0), Ints{});
    // The count comes before the total: two picks of 3 make only 6 of 100, but no third is added.
    EXPECT_EQ(Shared({3}, 2, 100), (Ints{3, 3}));
    // Levels share their income over dishes in this way, and their dishes over orders.
    EXPECT_EQ(Shared({5, 8}, 5, 34), (Ints{5, 8, 8, 5, 8}));
    // The picks add up to the total exactly: 10 + 50 + 20 + 40 + 10 + 20 = 150.
    EXPECT_EQ(Shared({10, 20, 30, 40, 50}, 6, 150), (Ints{10, 50, 20, 40, 10, 20}));
    EXPECT_EQ(Shared({10, 20, 30, 40, 50}, 6, 100), (Ints{10, 20, 30, 10, 10, 20}));
    EXPECT_EQ(Shared({1, 2}, 6, 8), (Ints{1, 2, 1, 1, 1, 2}));
    EXPECT_EQ(Shared({1, 2, 3}, 6, 12), (Ints{1, 3, 2, 1, 3, 2}));
    // Every small case ends, with as many picks as asked for.
    for (int total = 1; total < 60; ++total)
        for (int count = 1; count < 5; ++count)
            EXPECT_EQ(Shared({2, 3, 5, 9}, count, total).size(), static_cast<size_t>(count));
}
