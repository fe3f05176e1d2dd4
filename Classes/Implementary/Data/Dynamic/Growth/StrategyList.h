// Says whether a video, an interstitial, an offer or an easier level may come up now. Callers ask by
// StrategyId before they show something, and tell when they have shown it.
//
// A strategy runs, and has a tag, while a label of the player picks a solution for it whose conditions hold.
// A strategy that has ended is forgotten: it starts again when somebody asks, unless its conditions fail.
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
    // What HandleStrategyTag found: the trigger hasn't fired yet, the strategy has run, or it pauses.
    enum State { kDelay, kRunning, kInterval };
    using Handled = std::function<void(int state, int solution_data)>;

    StrategyList();
    ~StrategyList() override;

    StrategyInfo* strategy(int id) const;  // null without a row
    StrategyInfo* strategy_for_cls_id(int id) const;

    // --- Questions that also start, switch and end strategies when that's due. `log` writes the answer into
    // the developer's notes; `report` writes into the log why a strategy doesn't run.
    StrategyTag* CheckStrategyTag(int strategy, bool report);        // null: neither running nor pausing
    bool CheckStrategyTagActive(int strategy, bool log);             // true: active, not pausing
    bool CanHandleStrategyTag(int strategy, bool log, bool report);  // active, and the trigger has fired
    void CheckAllStrategyTags();

    // --- Questions that change nothing
    StrategyTag* GetStrategyTag(int strategy) const;
    bool ExistActiveStrategyTagForID(int strategy) const;
    bool CheckStrategyTagInCD(int strategy, bool log) const;

    // --- What happened
    // Call this when the ad or offer was shown or taken. True: that counted as a run of the strategy.
    bool HandleStrategyTag(int strategy, const Handled& done);
    void FinishStrategyTag(int strategy);  // ends an unwanted strategy; it may start again at once
    void PauseStrategyTag(int strategy);   // starts the pause at once: the offer was bought
    void ResertStrategyTag(int strategy);  // restarts the pause and the trigger
    void ResertADInterStrategy();
    static void MarkNewUserGiftBought();  // only in the PC store's build; stored on the device
    void GameLogin() { Count(StrategySpan::kLogins); }
    void LevelPass() { Count(StrategySpan::kLevels); }

    void SaveStrategies();
    void ClearStrategies();
    void ClearOnlineInfo();  // deletes the stored override; the strategies keep it until the next start

private:
    void Load() override;
    void Forget() override;
    void Count(StrategySpan::Unit unit);

    StrategyTag* Start(StrategyInfo& strategy, bool report);
    bool Continue(StrategyTag& tag, bool report);     // false: the strategy must end
    StrategyTag* Settled(int strategy, bool report);  // takes due steps until it is active or pauses
    void EndWindow(StrategyTag& tag);
    void EndLoop(StrategyTag& tag);
    void Remove(StrategyTag& tag);

    IdMap<StrategyInfo> strategies_;
    std::map<int, Ref<StrategyTag>> tags_;
    bool has_read_tags_ = false;  // false: a save would lose the stored tags
};
