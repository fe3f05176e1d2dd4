// The card of the entered level: what its next grade asks and gives, the boosters, and the button that starts
// it.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"
#include "Implementary/Screen/Menu/Map/Shared/BoosterRow.h"

class LevelDetail final : public ChapterPart {
public:
    explicit LevelDetail(GameChapterView& view);

    void EnterLevelDetail(bool with_sound) const;
    void RefreshChapterLevelDetail(const LevelInfo& level) const;
    void RefreshChapterLevelDetailProps(bool reset) const;
    void ScrollToLevelDetailProp(int booster) const;  // then unlocks the start button
    void LockLevelStartBtn() const;
    void UnlockLevelStartBtn() const;
    void HideButtons() const;
    void HideTips() const;
    // Sets the card's look. `difficulty`: 0 is ordinary, 1 hard, 2 harder.
    void RefreshChapterUI(int difficulty) const;

    // --- Starting (LevelDetailStart.cpp)
    void HandleChapterLevelStart(bool check_energy, const Callback& before_start) const;

private:
    void ShowOrdinary(const LevelInfo& level) const;
    void ShowHard(const LevelInfo& level) const;
    void ShowFinished(const LevelInfo& level) const;
    void ShowTitle(Node* title, const LevelInfo& level) const;
    void RefreshLevelDetailRewardView(const LevelInfo& level) const;
    void ShowEventMarks(const LevelInfo& level) const;
    void PopIn(Button* button) const;

    void WireButtons() const;
    void StartHardLevel() const;
    void OfferEndOfCoolDown() const;
    void FindLevelToPlay() const;

    Node* node_;
    Button *start_ = nullptr, *video_ = nullptr, *cool_down_ = nullptr, *find_ = nullptr;
    BoosterRow boosters_;
};
