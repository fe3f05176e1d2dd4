// A ranking that lasts as long as its event, against one group of opponents.
#pragma once

#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"

class RankPlayerList : public Ranking {
public:
    void Clear() override;
    void RankActive(int activity) override;               // does nothing if a ranking exists
    void SynRankStateInfo(const ActivityInfo* activity);  // starts again if `activity` is another event
    std::string GetActivityEndDate() const override;
    virtual int GetRankGroup() const;  // -1: none

protected:
    using Ranking::Ranking;
    // Records of an early form hold no ids: the position of a row tells its opponent.
    virtual void ReadLegacyRival(RecordFields& fields, int position);
    void RivalFields(RecordFields& fields, RankPlayerInfo& rival) override;

private:
    Rivals Participants() const override;
    std::string StartDate() const override;
    void Activate(RankPlayerInfo& rival) override;
    bool PlayUntil(RankPlayerInfo& rival, const std::string& date, bool after_absence) override;
    static void EarlyFields(RecordFields& fields, RankPlayerInfo& rival);
    void StateFields(RecordFields& fields) override;
    void ReadRival(RecordFields& fields, int position) override;
    void BeforeSavingRivals() override;
    static void InitPLayerInfoData(RankPlayerInfo& rival);

    int players_record_version_ = 0;
};
