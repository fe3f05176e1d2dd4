// The heads among which the player picks an avatar.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/Player/HeadInfo.h"
#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class ImageView;

class HeadList : public StoredList {
public:
    HeadList();
    void SaveHeadInfo();

    const IdMap<HeadInfo>& head_infos() const { return heads_; }
    HeadInfo* head_infos(int id) const { return heads_.Find(id); }
    HeadInfo* head_infos(const std::string& name) const;
    HeadInfo* GetHeadInfoForIconId(int icon_id) const;
    int GetHeadListSize() const { return static_cast<int>(heads_.size()); }
    int GetHeadNumPurchase() const;
    bool IsDressPurchase(int id) const;
    void SetHeadPurchase(int id);
    static int GetOpenLevelLimit();

    // Show a head, still or moving, in place of the previous head. With `id`, the image keeps its size.
    void RefreshHeadRes(ImageView* image, int id, float = 1) const { Show(image, head_infos(id), false); }
    void RefreshHeadRes(ImageView* image, const HeadInfo* head, float = 1) const { Show(image, head, true); }

private:
    void Load() override;
    void Forget() override { heads_.Clear(); }
    static void Show(ImageView* image, const HeadInfo* head, bool adapt);

    IdMap<HeadInfo> heads_;
};
