/*
 * Builds the minigames from the static table, lays the stored progress over them and keeps the id
 * of the one on offer. Progress is saved as soon as it grows, but the offer isn't stored: it is
 * chosen again on loading. Passing levels doesn't move the offer by itself;
 * UpdateCurPlayMinigameId has to be called for that.
 */
#include "Implementary/Data/Dynamic/System/MinigameList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Player/StaticMinigameTbl.h"
#include "Shared/Tools/RecordFields.h"

REGISTER_BUILT(MinigameList)

MinigameList::MinigameList() : StoredList(RecordId::kMinigames) {}

// The order matters: stored rows are matched to games by id, so the games must exist first, and
// the choice of the offer depends on the progress read.
void MinigameList::Load() {
    for (const auto& [id, row] : StaticMinigameTbl::SharedStaticMinigameTbl()->static_minigame_tbl())
        games_.Put(id, Make<MinigameInfo>(row.get()))->CheckChapterLevelsInfo();
    ReadMinigames();
    UpdateCurPlayMinigameId();
}

void MinigameList::Forget() {
    games_.Clear();
    cur_id_ = 0;
}

void MinigameList::ReadMinigames() {
    const auto read = [this](RecordFields& fields) {
        // Rows whose id isn't in the table are skipped.
        if (MinigameInfo* game = minigame(fields.NextInt())) game->Fields(fields);
    };
    RecordFields::ReadRows(Stored(), read, kRowsBySemicolon);
}

void MinigameList::SaveMinigames() {
    // Returning here keeps a save before loading from replacing the record with an empty one.
    if (games_.empty()) return;
    const auto write = [](RecordFields& fields, const auto& game) {
        // The id goes first, as ReadMinigames takes it off before the other fields.
        game.second->Fields(fields.AddInt(game.first));
    };
    Store(RecordFields::WriteRows(games_, write, kRowsBySemicolon));
}

MinigameInfo* MinigameList::GetMinigames(int type) const {
    for (const auto& [id, game] : games_)
        if (type == kAnyType || game->static_minigame()->type() == type) return game.get();
    return nullptr;
}

void MinigameList::UpdateMinigameProgress(int id, int levels) {
    if (MinigameInfo* game = minigame(id)) game->AddProgress(levels);
}

// Adds to `out` without clearing it, in the order of the player's campaign.
void MinigameList::GetCanPlayMinigameIds(std::vector<int>& out) const {
    for (int id : GrowthSamples().GetCampaignMinigames())
        if (const MinigameInfo* game = minigame(id); game && game->CanPlayMinigame()) out.push_back(id);
}

void MinigameList::UpdateCurPlayMinigameId() {
    std::vector<int> ids;
    GetCanPlayMinigameIds(ids);
    const MinigameInfo* current = GetCurPlayMinigame();
    // If 7 is complete and the playable ids are 9 and 12, the offer becomes 9. An unfinished
    // current game keeps its place even when another comes first in the list.
    if (ids.empty())
        cur_id_ = 0;
    else if (!current || current->IsComplete())
        cur_id_ = ids.front();
}

int MinigameList::GetCurPlayMinigameIconId() const {
    const MinigameInfo* game = GetCurPlayMinigame();
    return game ? game->static_minigame()->icon_id() : 0;
}

LevelInfo* MinigameList::GetCurPlayMinigameProgressLevel(const ChapterInfo* chapter) const {
    const MinigameInfo* game = GetCurPlayMinigame();
    // Gives null for a chapter other than that of the minigame on offer.
    return game && game->GetChapter() == chapter ? game->GetCurLevel() : nullptr;
}

void MinigameList::CheckChapterLevels() {
    if (MinigameInfo* game = GetCurPlayMinigame()) game->CheckChapterLevelsInfo();
}
