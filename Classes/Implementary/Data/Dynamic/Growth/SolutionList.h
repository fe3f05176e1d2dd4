// The growth engine's solutions (ways to run a strategy) that are meant for the player's area.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Growth/SolutionInfo.h"

class SolutionList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override { solutions_.Clear(); }
    void ClearOnlineInfo();  // deletes the stored override; the solutions keep it until the next start

    SolutionInfo* solution(int solution_id) const { return solutions_.Find(solution_id); }
    SolutionInfo* solution_for_clsid(int id) const;
    const IdMap<SolutionInfo>& solutions() const { return solutions_; }

private:
    IdMap<SolutionInfo> solutions_;
};
