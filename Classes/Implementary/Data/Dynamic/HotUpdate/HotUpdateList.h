// The resource packs of this build. The list is stored, so that installed packs are found before the platform
// has listed any.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/HotUpdate/HotUpdateInfo.h"

class HotUpdateList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override { items_.clear(); }
    void ReadHotUpdateInfos();
    void DropOutdated();
    void SaveHotUpdateInfos() const;

    std::vector<Ref<HotUpdateInfo>> getHotUpdateInfos() const { return items_; }
    size_t hot_contents_size() const { return items_.size(); }
    // The list's item or, while the table isn't loaded, a new one that isn't in the list.
    Ref<HotUpdateInfo> hot_content(const std::string& key) const;
    HotUpdateInfo* GetHotUpdateItemWithKey(const std::string& key) const;
    HotUpdateInfo* GetHotUpdateItemWithSubType(int build, EHotContentSubType type, int number) const;
    bool IsNeedHotUpdateWithType(EHotContentSubType type, int number) const;
    static bool isCurHotGameVersion(const HotUpdateInfo& item);
    // True: `item` may join the list. An older revision of its pack has then been removed.
    bool CheckStaticHotUpdateContent(const HotUpdateInfo& item);
    void DeleteExistHotUpdateContent(std::string key);

private:
    std::vector<Ref<HotUpdateInfo>> items_;
};
