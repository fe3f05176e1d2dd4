/*
 * Compares an IdMap with a std::map by making the same random changes to both. After each change
 * one id is looked up in both, and each round ends by walking them side by side, which also
 * demands ascending ids. The generator has a fixed seed, so a failure repeats itself.
 */
#include "Implementary/Data/Static/Core/IdMap.h"

#include <map>
#include <random>

namespace {

struct Named : Object {
    int name = 0;
};

TEST(IdMap, HoldsWhatAnOrderedMapWould) {
    std::mt19937 chance(7);
    for (int span : {3, 40, 100'000}) {
        IdMap<Named> rows;
        std::map<int, int> plain;
        for (int step = 0; step < 400; ++step) {
            // Shifts the range so that negative ids occur too: a span of 40 gives -13 to 26. In a
            // small span ids are often replaced and removed, in the large one they lie far apart.
            const int id = static_cast<int>(chance() % span) - span / 3;
            if (chance() % 4 == 0) {
                rows.Remove(id);
                plain.erase(id);
            } else {
                rows.Put(id, Make<Named>())->name = plain[id] = step;
            }
            const int asked = static_cast<int>(chance() % span) - span / 3;
            const Named* found = rows.Find(asked);
            ASSERT_EQ(found != nullptr, plain.contains(asked)) << asked;
            ASSERT_TRUE(!found || found->name == plain[asked]) << asked;
        }
        ASSERT_EQ(rows.size(), plain.size());
        auto expected = plain.begin();
        for (const auto& [id, row] : rows) {
            ASSERT_EQ(id, expected->first);
            ASSERT_EQ(row->name, expected++->second);
        }
    }
}

}  // namespace
