// Says whether a video, an interstitial, an offer or an easier level may be met now. Callers ask by
// StrategyId before they show something, and tell when they have shown it.
//
// A strategy runs, and has a tag, while a label of the player picks a solution for it whose conditions hold.
// Nothing remembers one that has ended: it starts again at the next question unless its conditions fail.
#pragma once

#include <functional>
#include <map>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class StrategyList : public StoredList {
public:
    // An event of ZREventDispatcher; its data is the address of the strategy's id.
    static constexpr const char* kActiveEndEvent = "Strategy_Active_End";
    enum State { kDelay, kRunning, kInterval };  // its trigger hasn't fired; it has run; it pauses
    using Handled = std::function<void(int state, int solution_data)>;

    StrategyList();
    ~StrategyList() override;

    StrategyInfo* strategy(int id) const;  // none without a row
    StrategyInfo* strategy_for_cls_id(int id) const;

    // --- Questions that start, switch and end strategies as is due. `log` is for the developer's notes,
    // `report` says in the log why not.
    StrategyTag* CheckStrategyTag(int strategy, bool report);        // it runs; perhaps it pauses
    bool CheckStrategyTagActive(int strategy, bool log);             // its window is open
    bool CanHandleStrategyTag(int strategy, bool log, bool report);  // and its trigger has fired
    void CheckAllStrategyTags();

    // --- Questions that change nothing
    StrategyTag* GetStrategyTag(int strategy) const;
    bool ExistActiveStrategyTagForID(int strategy) const;
    bool CheckStrategyTagInCD(int strategy, bool log) const;

    // --- What happened
    bool HandleStrategyTag(int strategy, const Handled& done);  // it was shown or taken; whether that counted
    void FinishStrategyTag(int strategy);  // no longer wanted; it may start again at once
    void PauseStrategyTag(int strategy);   // its offer was bought: its pause begins now
    void ResertStrategyTag(int strategy);  // pause and trigger begin anew
    void ResertADInterStrategy();
    static void MarkNewUserGiftBought();  // the PC store's build remembers that on the device
    void GameLogin() { Count(StrategySpan::kLogins); }
    void LevelPass() { Count(StrategySpan::kLevels); }

    void SaveStrategies();
    void ClearStrategies();
    void ClearOnlineInfo();  // the stored override; the strategies keep it until the next start

private:
    void Load() override;
    void Forget() override;
    void Count(StrategySpan::Unit unit);

    StrategyTag* Start(StrategyInfo& strategy, bool report);
    bool Continue(StrategyTag& tag, bool report);     // false: it must end
    StrategyTag* Settled(int strategy, bool report);  // in its window or in its pause
    void EndWindow(StrategyTag& tag);
    void EndLoop(StrategyTag& tag);
    void Remove(StrategyTag& tag);

    IdMap<StrategyInfo> strategies_;
    std::map<int, Ref<StrategyTag>> tags_;
    bool has_read_tags_ = false;  // before that, a save would lose them
};
