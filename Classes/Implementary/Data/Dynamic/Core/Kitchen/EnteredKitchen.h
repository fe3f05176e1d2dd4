// Which kitchen a chapter is played with. Foods, dishes and machines name one chapter for each kind of party
// beside their main one; endless and dice-board chapters borrow the kitchen of a main chapter.
//
// All answers are for the kind of chapter that is being entered, see ChapterList.
#pragma once

#include <algorithm>
#include <map>
#include <vector>

enum EKitchen {
    kMainKitchen,
    kParty5Kitchen,
    kParty5eKitchen,
    kParty9Kitchen,
    kParty15Kitchen,
    kMiniKitchen,
    kKitchens
};

struct EnteredKitchen {
    EKitchen kitchen = kMainKitchen;
    int borrowed = 0;       // the chapter's id, less the id of the chapter whose kitchen it borrows
    int levels_before = 0;  // levels of the main chapter that count as passed

    static EnteredKitchen Get();
};

template <class Row>
int ChapterIn(const Row& row, EKitchen kitchen) {
    switch (kitchen) {
        case kParty5Kitchen:
            return row.party5_chapter_id();
        case kParty5eKitchen:
            return row.party5e_chapter_id();
        case kParty9Kitchen:
            return row.party9_chapter_id();
        case kParty15Kitchen:
            return row.party15_chapter_id();
        case kMiniKitchen:
            if constexpr (requires { row.mini_chapter_id(); }) return row.mini_chapter_id();
            [[fallthrough]];
        default:
            return row.chapter_id();
    }
}

template <class Row>
int EnteredChapterOf(const Row& row) {
    const EnteredKitchen entered = EnteredKitchen::Get();
    return entered.borrowed + ChapterIn(row, entered.kitchen);
}

// The number of the level that unlocks the food or machine; 0: open.
template <class Row>
int EnteredConditionOf(const Row& row) {
    const EnteredKitchen entered = EnteredKitchen::Get();
    switch (entered.kitchen) {
        case kParty5Kitchen:
        case kParty5eKitchen:
            return row.party5_condition_level_id();
        case kParty9Kitchen:
            return row.party9_condition_level_id();
        case kParty15Kitchen:
            return row.party15_condition_level_id();
        case kMiniKitchen:
            return 0;
        default:
            return std::max(0, row.condition_level_id() - entered.levels_before);
    }
}

// Foods, dishes or machines by their chapters.
template <class Info>
class ChapterIndex {
public:
    template <class Row>
    void Add(Info* info, const Row& row) {
        for (int kitchen = 0; kitchen < kKitchens; ++kitchen)
            if (const int chapter = ChapterIn(row, EKitchen(kitchen)); chapter > 0)
                infos_[kitchen][chapter].push_back(info);
    }
    void Clear() {
        for (auto& chapters : infos_) chapters.clear();
    }
    // The chapter's items in the kitchen that the player is entering.
    const std::vector<Info*>& Entered(int chapter) const {
        const EnteredKitchen entered = EnteredKitchen::Get();
        return Of(entered.kitchen, chapter - entered.borrowed);
    }
    // The items of this main chapter, whatever the player is entering.
    const std::vector<Info*>& Main(int chapter) const { return Of(kMainKitchen, chapter); }

private:
    const std::vector<Info*>& Of(EKitchen kitchen, int chapter) const {
        static const std::vector<Info*> none;
        const auto at = infos_[kitchen].find(chapter);
        return at == infos_[kitchen].end() ? none : at->second;
    }

    std::map<int, std::vector<Info*>> infos_[kKitchens];
};
