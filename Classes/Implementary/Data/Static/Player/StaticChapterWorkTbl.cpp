/*
 * Answers which step of a long goal a value counts for. Each step is a pair of key and parameter,
 * and is_number_work() decides how progress_index() compares the parameter.
 */
#include "Implementary/Data/Static/Player/StaticChapterWorkTbl.h"

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticChapterWorkTbl)

bool StaticChapterWork::is_number_work() const {
    using namespace ChapterWorkKind;
    // This relies on the order of the kinds: one added between kCombo and kNoDustbin counts as a
    // total unless it is excluded as kMapGrade is.
    return type_ == kDish || (type_ >= kCombo && type_ <= kNoDustbin && type_ != kMapGrade);
}

int StaticChapterWork::progress_id(int step) const {
    return EntryOr0(EntryAt(progress_, step, "progress_id"), 0);
}

int StaticChapterWork::progress_parm(int step) const {
    return EntryOr0(EntryAt(progress_, step, "progress_parm"), 1);
}

int StaticChapterWork::progress_index(int key, int value) const {
    for (int step = 0; step < progress_size(); ++step) {
        const int wanted = progress_parm(step);
        // With totals 10, 20 and 30 under one key, a value of 10 gives step 1, the first total
        // still above it, and 30 gives -1. Grades must match exactly: with 1, 2 and 3, a value of
        // 2 gives step 1.
        if (progress_id(step) == key && (is_number_work() ? wanted > value : wanted == value)) return step;
    }
    return -1;
}

EGameEconomyId StaticChapterWork::reward_economy_for_index(int step) const {
    return EntryAt(reward_economies_, step, "reward_economy_for_index");
}

EStringId StaticChapterWork::name_id(int step) const { return EntryAt(name_ids_, step, "name_id"); }
