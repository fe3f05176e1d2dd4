// Decorations of the restaurants, also those that are still being built.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateInfo.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class DecorateList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override { infos_.Clear(); }
    void Reset();
    void Tick(float dt) override;
    void ReadDecorationInfo();  // called again when the player returns to the game
    void SaveDecorationInfo() const;

    int decorate_infos_size() const { return static_cast<int>(infos_.size()); }
    DecorateInfo* decorate_info(int id) const { return infos_.Find(id); }
    DecorateInfo* decorate_info_for_index(int index) const;
    bool IsAllLevelUpMax() const;

    // --- Of a chapter
    int GetChapterDecorationsNum(int chapter) const;
    DecorateInfo* GetChapterDecorate(int chapter, int index) const;
    void GetChapterDecorations(int chapter, std::vector<DecorateInfo*>& out) const;
    int GetChapterDecorationsLvNum(int chapter, int level) const;
    DecorateInfo* GetCanLevelUpChapterDecorate(int chapter) const;
    void GetLevelUpItems(int chapter, std::vector<ShopItemInfo*>& out) const;
    void GetCurLevelItems(int chapter, std::vector<ShopItemInfo*>& out) const;
    int GetAddLove(int chapter) const;  // what the chapter's decorations add to tips

private:
    std::vector<DecorateInfo*> Of(int chapter) const;

    IdMap<DecorateInfo> infos_;
};
