// Ordering, shuffling and sharing out, for lists of anything.
#pragma once

#include <algorithm>
#include <deque>
#include <functional>
#include <utility>
#include <vector>

namespace Utils {

// swap_them(pass, earlier, later) answers whether the two change places, so "earlier > later" sorts upwards.
// Equal elements keep their order. `swap_them` may contradict itself: the sort ends all the same. Returns
// whether anything moved. For the few entries of a menu; a long list is better off with std::sort.
template <class List, class Compare, class Swap>
bool ExchangeSort(const List& keys, Compare swap_them, Swap swap_at) {
    bool any = false;
    const int size = static_cast<int>(keys.size());
    for (int pass = 0; pass < size - 1; ++pass) {
        bool moved = false;
        for (int i = size - 1; i > pass; --i) {
            if (!swap_them(pass, keys[i - 1], keys[i])) continue;
            swap_at(i - 1, i);
            moved = any = true;
        }
        if (!moved) break;
    }
    return any;
}

template <class List, class Compare>
bool SortVector(List& list, Compare swap_them) {
    return ExchangeSort(list, swap_them, [&](int a, int b) { std::swap(list[a], list[b]); });
}

template <class T, class Compare>
bool SortDeque(std::deque<T>& list, Compare swap_them) {
    return SortVector(list, swap_them);
}

// Sorts the keys, and moves the items along with them. There must be as many items as keys.
template <class T, class Compare>
bool SortVector2(std::vector<T>& items, std::vector<int>& keys, Compare swap_them) {
    return ExchangeSort(keys, swap_them, [&](int a, int b) {
        std::swap(keys[a], keys[b]);
        std::swap(items[a], items[b]);
    });
}

// Where each element of a shuffled list comes from.
std::vector<int> ShuffledOrder(int size, int method, int first);

// Shuffles from index `first` on. Methods: 1 by a generator that starts the same in each run; 2 always the
// same way; 3 by the clock; 4 by the shared plain generator; 5 like 4, but pairs (0,1), (2,3)... stay
// together and `first` counts pairs. Any other method leaves the list alone.
template <class T>
void RandomSortVector(std::vector<T>& list, int method, int first = 0) {
    std::vector<T> shuffled;
    shuffled.reserve(list.size());
    for (int from : ShuffledOrder(static_cast<int>(list.size()), method, first))
        shuffled.push_back(std::move(list[from]));
    list = std::move(shuffled);
}

// Indexes of `count` items whose worths add up to `total`, as near as they get. An item may be picked again.
std::vector<int> PickWorths(const std::vector<int>& worths, int count, int total);

// Sorts the items if `swap_them` is set, then appends PickWorths' choice to `out`, and calls
// on_pick(number, item) for each.
template <class T>
void DistributeAvgWorth(std::vector<T>& items, const std::function<bool(int, const T&, const T&)>& swap_them,
                        std::vector<T>& out, int count, int total, const std::function<int(const T&)>& worth,
                        const std::function<void(int, const T&)>& on_pick = {}) {
    if (count <= 0 || total <= 0 || items.empty()) return;
    if (swap_them) SortVector(items, swap_them);
    std::vector<int> worths;
    for (const T& item : items) worths.push_back(worth(item));
    int number = 0;
    for (int pick : PickWorths(worths, count, total)) {
        out.push_back(items[pick]);
        if (on_pick) on_pick(number++, items[pick]);
    }
}

template <class List, class T>
bool ExistVectorElement(const List& list, const T& value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

// Removes only the first equal element.
template <class T>
bool RemoveVectorElement(std::vector<T>& list, const T& value) {
    const auto at = std::find(list.begin(), list.end(), value);
    if (at == list.end()) return false;
    list.erase(at);
    return true;
}

}  // namespace Utils
