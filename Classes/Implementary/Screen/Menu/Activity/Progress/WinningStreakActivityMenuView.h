// A run of wins on a track with two halves: a loss falls back to the middle, or to the start. Each step pays
// a gift and brings a question of the quiz, which stays open after the last step.
#pragma once

#include <array>

#include "Implementary/Screen/Menu/Activity/EventView.h"

class GiftInfo;
class LoadingBar;
class Skeleton;
class StaticQuestion;

class WinningStreakActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override;
    bool EnterInfo(const ActivityCall& call);
    void InitQiXiInfo();  // shows hearts instead of the trophy, for a lovers' festival; no event uses it yet

private:
    enum : Id { kInfo, kHelp, kGift, kQuestion, kOver };
    static constexpr int kSteps = 4;  // at most, in each half

    bool IsTimeOver(Id id) const override;
    void SetBusy(bool is_busy);

    // --- The track. A streak that stands on the middle belongs to the second half.
    struct Half {
        int first, steps, from, to;  // `first`: an index of the objectives; `from`, `to`: streaks
        float Share(int streak) const {
            return static_cast<float>(streak - from) / static_cast<float>(to - from);
        }
    };
    Half HalfOf(int streak) const;
    void ShowTrack(int streak, bool slides_in);
    void ShowStreak(const Half& half, int streak);
    void ShowSteps();
    float PlaceAfter(int steps) const;
    void Play(const char* move, bool loop);

    void Grow(int streak);
    void Fall(int streak);
    void Arrive();
    void Hop();
    void Cheer();
    void OpenGift();
    void TakeGift();

    // --- Beside the track
    void ShowButtons();
    GiftInfo* Offer() const;
    void EnterOffer();

    // --- The quiz
    const StaticQuestion* Question() const;
    bool CanAsk() const;
    void EnterQuestion();
    void ShowQuestion();
    void ShowAnswers(const StaticQuestion& question);
    void Answer(int answer, const StaticQuestion& question);
    void Mark(int answer, bool is_right);
    void EnableAnswers(bool on);
    void Book(bool by_sharing = false);
    void PayQuestion(const StaticQuestion& question, int source, bool by_sharing);
    void Share(const StaticQuestion& question);
    void EnterOver();

    // Owned by the layout.
    LoadingBar* bar_ = nullptr;
    Node *flame_ = nullptr, *tip_ = nullptr;
    Skeleton* cook_ = nullptr;
    std::array<Node*, kSteps> gifts_{}, answers_{};
    Vec2 offer_place_, quiz_place_, lid_place_;
};
