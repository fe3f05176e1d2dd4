// Levels that a chapter offers once more after their last grade: which, how many and when.
//
// There are as many as "ReplayGroupLevelsNum" has entries; each entry says after how many levels at the top
// grade one more is offered.
#include <algorithm>
#include <array>

#include "Core/Logger.h"
#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Random.h"

namespace {

using Levels = std::vector<LevelInfo*>;

LevelInfo* TakeAny(Levels& levels) {
    const auto at = levels.begin() + Random::Get().Int(0, static_cast<int>(levels.size()) - 1);
    LevelInfo* level = *at;
    levels.erase(at);
    return level;
}

// Marks a random level to be offered again. With `prefer_hard`, a level that was hard to pass, if there is
// any.
bool Offer(Levels& levels, bool prefer_hard) {
    if (levels.empty()) return false;
    Levels hard;
    if (prefer_hard)
        std::copy_if(levels.begin(), levels.end(), std::back_inserter(hard), [](const LevelInfo* level) {
            return level->IsLevelHardRevive(level->progress) || level->IsLevelHarderRevive(level->progress);
        });
    LevelInfo* level = TakeAny(hard.empty() ? levels : hard);
    Utils::RemoveVectorElement(levels, level);
    level->replay_mark = true;
    return true;
}

struct Candidates {
    Levels turnover, others;
    Levels& Pick(bool wants_turnover) {
        const bool takes_turnover = wants_turnover ? !turnover.empty() : others.empty();
        return takes_turnover ? turnover : others;
    }
};

}  // namespace

bool ChapterInfo::CheckReplayLevels() {
    const std::vector<int>& thresholds = static_chapter_->replay_group_levels_num();
    const int most = static_cast<int>(thresholds.size());
    if (most == 0) return false;
    // Early levels are those of the first two groups, or of the only group.
    const int groups = static_chapter_->open_levels_num_size();
    const int early = static_chapter_->GetOpenLevelsAllNum(std::min(groups, 2) - 1);
    int marked = 0, at_top = 0;
    bool early_marked = false;
    std::array<Levels, 2> candidates;  // early and late ones
    for (int i = 0; i < GetLevelSize(); ++i) {
        LevelInfo* level = GetLevel(i);
        if (!level) continue;
        const bool is_late = level->GetLevelId() > early;
        if (level->IsLevelProgressMax()) ++at_top;
        if (level->replay_mark) {
            ++marked;
            early_marked |= !is_late;
        } else if (level->IsLevelProgressMax()) {
            candidates[is_late].push_back(level);
        }
    }
    const int last = GetLevelSize() - 1;
    const auto reached = std::count_if(thresholds.begin(), thresholds.end(), [&](int threshold) {
        return (threshold < 0 ? last : std::min(threshold, last)) <= at_top;
    });
    const int wanted = static_cast<int>(reached) - marked;
    const size_t count = candidates[0].size() + candidates[1].size();
    if (marked >= most || wanted <= 0 || count == 0) return false;

    if (static_cast<size_t>(wanted) >= count) {
        for (const Levels& levels : candidates)
            for (LevelInfo* level : levels) level->replay_mark = true;
        return true;
    }
    // The level that was replayed last isn't offered again while there are others.
    std::array<Candidates, 2> sorted;
    for (size_t late = 0; late < 2; ++late)
        for (LevelInfo* level : candidates[late])
            if (level->GetLevelId() != last_replay_level_id)
                (level->IsRelplayLevelObjectiveTurnoverType() ? sorted[late].turnover : sorted[late].others)
                    .push_back(level);

    // Offers an early level if none is marked yet, then late ones; if these are too few, any others.
    const int turnover_percent = ConstantValue(ConstantId::kReplayTurnoverPercent);
    bool takes_early = !early_marked;
    int offered = 0;
    for (int i = 0; i < wanted; ++i) {
        const int random = Random::Get().Int(1, 100);
        Logger::Dev("ChapterInfo", "OpenReplayLevel randomNum = %d, ", random);
        if (!Offer(sorted[takes_early ? 0 : 1].Pick(random <= turnover_percent), !takes_early)) continue;
        takes_early = false;
        ++offered;
    }
    Levels rest;
    for (const Levels& levels : candidates)
        std::copy_if(levels.begin(), levels.end(), std::back_inserter(rest), [this](const LevelInfo* level) {
            return !level->replay_mark && level->GetLevelId() != last_replay_level_id;
        });
    for (; offered < wanted && !rest.empty(); ++offered) TakeAny(rest)->replay_mark = true;
    return offered > 0;
}

int ChapterInfo::GetReplayLevelNum() const {
    int count = 0;
    for (int i = 0; i < GetLevelSize(); ++i) {
        const LevelInfo* level = GetLevel(i);
        if (!level) continue;
        if (level->IsLevelClose()) break;
        if (level->replay_mark) ++count;
    }
    return count;
}

LevelInfo* ChapterInfo::GetReplayLevel() const {
    LevelInfo* level =
        First([](const LevelInfo& level) { return level.IsLevelClose() || level.replay_mark; });
    return level && !level->IsLevelClose() ? level : nullptr;
}

LevelInfo* ChapterInfo::GetLastReplayLevel() const {
    return Last([](const LevelInfo& level) { return level.replay_mark; });
}

bool ChapterInfo::CheckChapterPinkLevels() {
    if (!is_open || !IsMainLineChapter()) return false;
    int kept = 0, open_until = -1;
    bool changed = false;
    for (int i = 0; i < GetLevelSize(); ++i) {
        LevelInfo* level = GetLevel(i);
        if (!level) continue;
        level->progress = std::min<int>(level->progress, LevelInfo::kTopGrade);
        if (level->IsLevelClose()) {
            // The group of the first closed level opens as a whole.
            if (open_until < 0)
                open_until = static_chapter_->GetOpenLevelsAllNum(GetChapterLevelsGroupIndex(i));
            if (i < open_until) level->LevelOpen();
        }
        if (!level->IsLevelProgressMax()) level->replay_mark = false;
        if (!level->replay_mark) continue;
        if (++kept > static_cast<int>(static_chapter_->replay_group_levels_num().size())) {
            level->replay_mark = false;
            changed = true;
        }
    }
    if (changed) SaveLevels();
    return changed;
}

LevelInfo* ChapterInfo::FindReplayLevel(const std::vector<LevelInfo*>& levels) const {
    if (levels.empty()) return nullptr;
    Levels choice = levels;
    LevelInfo* level = TakeAny(choice);
    level->replay_mark = true;
    return level;
}
