// One event in a feature's history. Stored as "(day|login|amount|value|value...)".
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"

class GrowthFeature;

struct GrowthParamData {
    int id = 0, value = 0;
    std::string text;  // only of a text parameter, whose `value` is 0

    std::string GetParamValueStr() const;  // as analytics get it
};

struct GrowthFeatureData {
    int cur_game_days_ = 0;
    int day_times_ = 0;  // the player's logins on that day, up to the event
    double sum_ = 0;     // a whole number after reading it from the record
    std::vector<GrowthParamData> params_;

    // Removes from `text` the signs that separate stored values.
    void AddParamData(int id, std::string text);
    void AddParamData(int id, int value) { params_.push_back({id, value, {}}); }
    const GrowthParamData* GetParamData(int id) const;

    // A parameter that the event lacks matches, and so does any value where -1 is wanted.
    bool Matches(const GrowthValues& wanted) const;
    // Stricter than Matches: the event has each of these parameters, with its value.
    bool HasValues(const std::vector<int>& ids, const std::vector<int>& values) const;

    void ReadParamData(const GrowthFeature& feature, const std::string& text);
    std::string SaveParamData() const;
    std::string GetParamDataStr(const GrowthFeature& feature) const;  // for the editor
};
