// What plays on the list of levels while the guard keeps the player out: a new grade with its key and gems,
// the opening of a group, and the chapter's reward.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"

class LevelSequences final : public ChapterPart {
public:
    using ChapterPart::ChapterPart;

    // Celebrates each level with a new grade, one after the other. Its reward was paid when the level was
    // won.
    void TriggerNewGradeLevelEffect() const;
    // If the level has no cell on the screen, `done` runs at once.
    void TriggerLevelKeyTipsEffect(const LevelInfo* level, const Callback& done, float speed) const;
    void HandleChapterLevelOpen(ChapterInfo& chapter) const;
    void HandleChapterLevelReward(ChapterInfo& chapter) const;

private:
    void FlyKey(const LevelInfo& level, const Callback& done) const;
    void TriggerNewGradeLevelComplete(ChapterInfo& chapter, LevelInfo& level) const;
    void Sparkle(std::string_view particles, const Node* at) const;
    void TeachBooster() const;
    void OpenChest(Widget* chest, int animation, const Callback& opened) const;
    void LeadOnAfterReward(const ChapterInfo& chapter) const;
};
