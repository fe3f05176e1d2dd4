#include "Shared/Tools/UtilsSort.h"

#include <numeric>
#include <random>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"

namespace Utils {
namespace {

template <class Generator>
void Shuffle(std::vector<int>& order, int first, Generator&& generator) {
    const int last = static_cast<int>(order.size()) - 1;
    for (int i = first; i < last; ++i)
        std::swap(order[i], order[i + std::uniform_int_distribution<int>(0, last - i)(generator)]);
}

int Draw(int count) { return Random::Get().C() % count; }

void ShufflePairs(std::vector<int>& order, int first) {
    const int size = static_cast<int>(order.size()), pairs = (size + 1) / 2;
    for (int pair = first; pair < size / 2; ++pair) {
        int* here = &order[2 * pair];
        if (pair != pairs - 1) {
            const int other = pair + 1 + Draw(pairs - pair - 1);
            std::swap(here[0], order[2 * other]);
            // The single last element of an odd list has no partner to give.
            if (2 * other + 1 < size) std::swap(here[1], order[2 * other + 1]);
        }
        if (Random::Get().C() % 2 == 0) std::swap(here[0], here[1]);
    }
}

}  // namespace

std::vector<int> ShuffledOrder(int size, int method, int first) {
    std::vector<int> order(size);
    std::iota(order.begin(), order.end(), 0);
    first = std::max(first, 0);
    if (method == 1) {
        static std::mt19937 generator;
        Shuffle(order, first, generator);
    } else if (method == 2) {
        Shuffle(order, first, std::minstd_rand(1));
    } else if (method == 3) {
        Shuffle(order, first, std::minstd_rand(static_cast<uint32_t>(Clock::Get().Microseconds())));
    } else if (method == 4) {
        for (int i = first; i < size - 1; ++i) std::swap(order[i], order[i + Draw(size - i)]);
    } else if (method == 5) {
        ShufflePairs(order, first);
    }
    return order;
}

std::vector<int> PickWorths(const std::vector<int>& worths, int count, int total) {
    std::vector<int> picks;
    if (worths.empty() || total <= 0) return picks;
    const int last = static_cast<int>(worths.size()) - 1;
    const int middle = static_cast<int>(worths.size()) / 2;
    const int64_t least = worths.front(), most = worths.back();
    int64_t left = total;
    int previous = -1;

    // Alternates between the two ends of the list, and narrows it until the remaining picks can add up to
    // what is left. Each try goes on from the previous try, not from the last pick.
    const auto between = [&](int rest_picks) {
        for (int low = 0, high = last;;) {
            int next = 0;
            if (previous >= 0 && previous != middle) {
                next = last - previous;
                if (previous > middle) next += next < middle ? 1 : -1;
            }
            previous = std::min(std::max(next, low), high);  // the bounds may have crossed
            const int64_t rest = left - worths[previous];
            if (rest <= rest_picks * least) {
                if (high-- == 0) return previous;
            } else if (rest < rest_picks * most || low++ == last) {
                return previous;
            }
        }
    };
    // The first item that is worth enough; otherwise the previous pick again, not the largest.
    const auto final_pick = [&] {
        for (int i = 0; i <= last; ++i)
            if (worths[i] >= left) return i;
        return std::max(previous, 0);
    };
    for (int i = 0; i < count; ++i) {
        const int rest_picks = count - i - 1;
        previous = rest_picks > 0 ? between(rest_picks) : final_pick();
        picks.push_back(previous);
        left -= worths[previous];
    }
    return picks;
}

}  // namespace Utils
