// The card of a food or a machine: what it does now and with its next level, and the buttons that buy or
// borrow that level.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"
#include "Implementary/Screen/Menu/Map/Chapter/KitchenUpgrade.h"

class UpgradeTab;

class UpgradeDetail final : public ChapterPart {
public:
    explicit UpgradeDetail(GameChapterView& view);

    void Show(KitchenUpgrade item, bool with_sound);
    void Refresh() const;
    int shown_id() const { return item_ ? item_.id() : 0; }
    // Does what the upgrade button does, without the sparkles.
    void HandleLevelUp(KitchenUpgrade item) const;

private:
    void ShowValues() const;
    void ShowValue(std::string_view row, const std::string& now, const std::string& next) const;
    void ShowButtons() const;
    void PressLevelUp() const;
    void PressVideo() const;
    void Admire(KitchenUpgrade item) const;
    void Changed(KitchenUpgrade item) const;
    UpgradeTab& TabOf(KitchenUpgrade item) const;

    Node* node_;
    Button *level_up_ = nullptr, *video_ = nullptr;
    KitchenUpgrade item_;
};
