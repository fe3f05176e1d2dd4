// The tables of this folder that are nothing but their columns.
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Implementary/Data/Static/Player/CakeGradeTbl.h"
#include "Implementary/Data/Static/Player/DaySignTbl.h"
#include "Implementary/Data/Static/Player/GameRandomTbl.h"
#include "Implementary/Data/Static/Player/LevelsGiftTbl.h"
#include "Implementary/Data/Static/Player/PiggyGradeTbl.h"
#include "Implementary/Data/Static/Player/PlayerGradeTbl.h"
#include "Implementary/Data/Static/Player/StaticAnnouncementTbl.h"
#include "Implementary/Data/Static/Player/StaticQuestionTbl.h"
#include "Implementary/Data/Static/Player/StaticRedeemTbl.h"

// Defines the shared instances of tables that need no code beyond their headers, and enters
// DaySignTbl under its own accessor. That accessor is called SharedDaysSignTbl, which isn't
// "Shared" plus the class name, so it is passed by name and written out by hand.
SHARED_TABLE(CakeGradeTbl)
SHARED_TABLE(GameRandomTbl)
SHARED_TABLE(LevelsGiftTbl)
SHARED_TABLE(PiggyGradeTbl)
SHARED_TABLE(PlayerGradeTbl)
SHARED_TABLE(StaticAnnouncementTbl)
SHARED_TABLE(StaticQuestionTbl)
SHARED_TABLE(StaticRedeemTbl)

REGISTER_TABLE_AS(DaySignTbl, SharedDaysSignTbl)

DaySignTbl* DaySignTbl::SharedDaysSignTbl() {
    // Built on the first call, so it is ready even if another static object asks for it during
    // startup.
    static DaySignTbl table;
    return &table;
}
