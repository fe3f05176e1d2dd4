// Reports some of the player's events to an attribution service. A composite event is reported when all its
// features have occurred often enough.
#pragma once

#include <map>
#include <set>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Static/Growth/AttributionEvent.h"

struct GrowthFeatureData;

class AttributionList : public StoredList {
public:
    struct Progress {
        int report_count = 0;
        std::map<int, int> trigger_counts;  // by feature; never reset, so each further event reports again
        bool is_done = false;
    };

    void CheckUsedInfos();  // finds the player's composite events, which count from now on
    void Attribute(int feature, const GrowthFeatureData& event);
    const std::map<int, Progress>& progress() const { return progress_; }  // by event

protected:
    AttributionList(ERecordId record, const AttributionTable* table) : StoredList(record), table_(table) {}

    virtual bool IsForPlayer(const AttributionEvent& composite) const { return true; }
    virtual void Send(const std::string& code) = 0;

private:
    void Load() override;
    void Forget() override;
    void Save() const;
    void SendSimple(const AttributionEvent& row, int feature, double amount);
    bool Count(const AttributionEvent& row, int feature, const GrowthFeatureData& event);

    const AttributionTable* table_;
    std::map<int, Progress> progress_;
    std::set<int> used_;     // the composite events of this player
    std::set<int> linking_;  // features whose links are being followed
};
