/*
 * Walks through the stages and asks their checks until one opens a view, then rests until that
 * view calls back. Each question gets a turn number, and a call-back counts only while its number
 * is current and the screen is the same. The continuations share ownership of the chain, which
 * keeps it alive after RunPopChain has returned.
 */
#include "Implementary/GameObject/Popups/PopChain.h"

#include <memory>
#include <set>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Shortcuts.h"
#include "Implementary/Screen/GameScreen.h"

namespace {

// Lives as long as a view holds one of its continuations.
class Chain : public std::enable_shared_from_this<Chain> {
public:
    Chain(std::vector<PopStage> stages, PopCap& cap, Continuations ends)
        : stages_(std::move(stages)), cap_(cap), ends_(std::move(ends)), screen_(CurrentScreen()) {}

    void GoOn() {
        for (; stage_ < stages_.size(); ++stage_) {
            const PopStage& stage = stages_[stage_];
            Logger::Dev(LogTag::kMenuPopManager, "%s", stage.name);
            if (AskAll(stage)) return;
        }
        Run(ends_.next);
    }

private:
    enum class Outcome { Nothing, Shows, Ended };

    // False: the stage has nothing more to show.
    bool AskAll(const PopStage& stage) {
        for (const PopCheck& check : stage.checks) {
            if (stage.capped && cap_.IsCurPopNumMax()) break;
            if (shown_.contains(&check)) continue;
            const Outcome outcome = Ask(check);
            if (outcome == Outcome::Nothing) continue;
            if (outcome == Outcome::Shows) {
                Logger::Dev(LogTag::kMenuPopManager, "%s shows", check.name);
                if (!check.is_queue) shown_.insert(&check);
                if (stage.counts) cap_.CountCurPopNum(1);
                // A stage that doesn't repeat is left behind now, so the next GoOn starts with the
                // one after it.
                if (!stage.repeats) ++stage_;
            }
            return true;
        }
        return false;
    }

    Outcome Ask(const PopCheck& check) {
        const int turn = ++turn_;
        const auto self = shared_from_this();
        Continuations ways;
        ways.next = [self, turn] {
            if (self->Take(turn) && !self->asking_) self->GoOn();
        };
        ways.finish = [self, turn] {
            if (!self->Take(turn)) return;
            self->finished_ = true;
            Run(self->ends_.finish);
        };
        asking_ = true;
        const bool opened = check.ask(ways);
        asking_ = false;
        if (finished_ || !IsOnItsScreen()) return Outcome::Ended;
        // A check that calls next at once has already raised turn_, so it counts as Nothing and
        // the loop in AskAll goes on instead of a nested GoOn. Raising turn_ again after a refusal
        // makes late call-backs stale.
        return opened && turn_ == turn ? Outcome::Shows : (++turn_, Outcome::Nothing);
    }

    // True for the first call-back of the check that was asked last.
    bool Take(int turn) { return turn == turn_ && IsOnItsScreen() && ++turn_; }
    bool IsOnItsScreen() const { return screen_.get() == CurrentScreen(); }

    const std::vector<PopStage> stages_;
    // Only a reference, so the counter must outlive the chain.
    PopCap& cap_;
    const Continuations ends_;
    const Weak<GameScreen> screen_;
    // Points into stages_, which never changes, so the addresses stay valid.
    std::set<const PopCheck*> shown_;
    size_t stage_ = 0;
    int turn_ = 0;
    bool asking_ = false, finished_ = false;
};

}  // namespace

void RunPopChain(std::vector<PopStage> stages, PopCap& cap, Continuations ends) {
    std::make_shared<Chain>(std::move(stages), cap, std::move(ends))->GoOn();
}
