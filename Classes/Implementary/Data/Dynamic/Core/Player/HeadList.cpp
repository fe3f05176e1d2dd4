/*
 * Builds the heads from their static rows, reads the stored flags into them and shows a chosen
 * head in an image. Saving always writes every head. Show handles still pictures and animations
 * alike, and marks an animation's node so that the next call can recognise or remove it.
 */
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Dynamic/Core/Player/NumberedRows.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/StaticHeadTbl.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "engine/animation/Skeleton.h"
#include "engine/widgets/ImageView.h"

REGISTER_BUILT(HeadList)

HeadList::HeadList() : StoredList(RecordId::kHeads) {}

void HeadList::Load() {
    for (const auto& [id, row] : StaticHeadTbl::SharedStaticHeadTbl()->static_heads())
        heads_.Put(id, Make<HeadInfo>(row.get()));
    // Needs the filled map, since the stored rows are read into existing heads.
    ReadNumberedRows(Stored(), heads_);
}

void HeadList::SaveHeadInfo() { Store(WriteNumberedRows(heads_)); }

HeadInfo* HeadList::head_infos(const std::string& name) const {
    for (const auto& [id, head] : heads_)
        if (head->name() == name) return head.get();
    return nullptr;
}

// If several heads share an icon, the first in the map's order is returned.
HeadInfo* HeadList::GetHeadInfoForIconId(int icon_id) const {
    for (const auto& [id, head] : heads_)
        if (head->GetHeadIconId() == icon_id) return head.get();
    return nullptr;
}

int HeadList::GetHeadNumPurchase() const {
    return static_cast<int>(std::count_if(heads_.begin(), heads_.end(),
                                          [](const auto& head) { return head.second->IsPurchase(); }));
}

bool HeadList::IsDressPurchase(int id) const {
    const HeadInfo* head = heads_.Find(id);
    return head && head->IsPurchase();
}

void HeadList::SetHeadPurchase(int id) {
    // Unknown ids are ignored; a known head saves the list itself when it becomes owned.
    if (HeadInfo* head = heads_.Find(id)) head->SetHeadPurchase();
}

int HeadList::GetOpenLevelLimit() { return ConstantValue(ConstantId::kDressUpLevel); }

// Without an image or a head nothing changes, so an unknown id leaves the previous head visible.
void HeadList::Show(ImageView* image, const HeadInfo* head, bool adapt) {
    constexpr char kMovingHead[] = "spaine_head";
    if (!image || !head) return;
    const int icon = head->GetHeadIconId();
    if (Node* shown = image->Child(kMovingHead)) {
        // The same animation is already there, so it plays on and isn't started again. For another
        // icon, or a still head, the old node has to go first, or it would stay on top of the new
        // picture.
        if (head->IsSpineHead() && shown == image->ChildByTag(icon)) return;
        image->RemoveChild(shown);
    }
    if (!head->IsSpineHead()) return ViewImages::RefreshImageResId(image, icon, adapt);
    if (Skeleton* figure = SpineTools::SharedSpineTools()->AddAnimationAndPlay(icon, image)) {
        // The name says that a moving head is shown, and the tag says which one; the test above
        // needs both.
        figure->SetName(kMovingHead);
        figure->SetTag(icon);
    }
}
