// All frames that the player's avatar can have.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/Player/HeadFrameInfo.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Static/Core/IdMap.h"

// Holds the frame objects, which call back into SaveHeadFrameInfo when they change. Initialize
// makes new objects, so look a frame up again afterwards and don't keep the old pointer.
class HeadFrameList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override { frames_.Clear(); }
    void SaveHeadFrameInfo();

    const IdMap<HeadFrameInfo>& head_frame_infos() const { return frames_; }
    // Null for an unknown id. IsDressPurchase and SetHeadFramePurchase cover that case for their
    // callers.
    HeadFrameInfo* head_frame_infos(int id) const { return frames_.Find(id); }
    HeadFrameInfo* head_frame_infos(const std::string& name) const;
    int GetFrameListSize() const { return static_cast<int>(frames_.size()); }

    int GetHeadFrameNumPurchase() const;
    bool IsDressPurchase(int id) const;
    void SetHeadFramePurchase(int id);
    static int GetOpenLevelLimit();

private:
    IdMap<HeadFrameInfo> frames_;
};
