/*
 * Checks the level before it touches the save, then builds the new progress as a small JSON
 * document for a LostRecord to read. With the screen locked, it writes out the cached records,
 * resets records and user values, sets up a new game, puts the progress into it, and saves and
 * reloads.
 */
#include "Implementary/Screen/Menu/Develop/LevelJump.h"

#include <rapidjson/document.h>

#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Level/StaticChapter.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Data/Static/System/LostRecordTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Services/FetchCustomRewardsByCDKey.h"
#include "engine/base/Settings.h"

void LevelJump::To(int level, int wealth) {
    const StaticLevel* row = StaticLevelTbl::SharedStaticLevelTbl()->static_level(level);
    // An unknown id gives no row and so no chapter, and ends in the same message as a level
    // outside the main chapters.
    const StaticChapter* chapter = row ? row->GetStaticChapter() : nullptr;
    if (!chapter || !chapter->is_main_chapter())
        return Say("No main level has the id " + std::to_string(level) + ".");

    const Ref<LostRecord> progress = Make<LostRecord>();
    progress->Read(
        *ZRJSONUtils::ValueMapToRapidDocument(
            {{"LevelProgress", level}, {"CurCoin", wealth}, {"CurGem", wealth}, {"IsFullGrade", 0}}),
        "LevelJump");
    CurrentScreen()->LockUi("LevelJump");
    // The batch lasts until the function returns, so it also covers SaveAndReload.
    const Settings::Batch together;  // if the game is killed here, it has either the old save or the new one
    Records().WriteAllRecordCache();
    Records().ResetAllRecord();
    User().ResetAllValue();
    User().InitializeGame();
    // Comes after the reset and the new game's setup, which would otherwise overwrite the
    // recovered level and wallet.
    User().RecoverLostRecord(progress, false);
    FetchCustomRewardsByCDKey::SaveAndReload();
}
