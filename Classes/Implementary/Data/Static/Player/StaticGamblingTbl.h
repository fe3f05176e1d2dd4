// The prizes of a machine with three reels, and the draw among them.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticGambling final : public Row<StaticGambling> {
    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");
    COLUMN(IntList, group_types, "GroupType");        // what the reels show, 1 to 5
    COLUMN(IntList, weights, "Weight");               // for each of three stakes
    COLUMN(EGameEconomyId, economy_id, "EconomyID");  // 0: draws one of the kOutcome rows after this row

public:
    enum EType { kPrize = 1, kOutcome };

    int group_type(int reel) const { return EntryAt(group_types_, reel, "group_type"); }
    int gamebling_weight(int stake) const { return EntryAt(weights_, stake, "gamebling_weight"); }
};

class StaticGamblingTbl final : public RowTable<StaticGambling> {
public:
    StaticGamblingTbl() : RowTable({.tag = "StaticGamblingTbl"}) {}
    static StaticGamblingTbl* SharedStaticGamblingTbl();

    const StaticGambling* static_gambling(int id) const { return Find(id); }
    const Rows& static_gamblings() const { return rows(); }
    int static_gamblings_size() const { return size(); }
    void GetTypeGambling(int type, std::vector<const StaticGambling*>& out) const;
    int GetTypeGamblingNum(int type) const;

    int GetRandomGamblingID(int stake) const;  // 0: nothing can be drawn
    void GetGamblingGroupRandom(int id, IntList& reels) const;
    int GetRandomGambling(int stake, IntList& reels) const;  // draws a row and fills `reels`
    // Appends the indices of a reel's five pictures in turn, from the one that the reel shows.
    static void GetGablingResIndex(int group_type, IntList& out);
};
