// The things of Amazon's campaigns. Their table isn't loaded, so the list is empty and writes nothing. Once
// the table has rows, the list needs a record of its own: now it shares that of SocialSharedItemList.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/System/Offer/AmazonItemInfo.h"

class AmazonItemList : public StoredList {
public:
    AmazonItemList();
    void ReadAmazonItemsInfo();
    void SaveAmazonItemsInfo();
    void ClearAmazonItemsInfos();  // call it when the shop that sells them has ended

    int amazon_items_size() const { return static_cast<int>(items_.size()); }
    AmazonItemInfo* amazon_item_for_index(int index) const;
    AmazonItemInfo* amazon_item(int id) const;
    // Adds the things with these ids to `out`, beginning with those that the player has the fewest of.
    void GetSortAmazonItemsInfos(std::vector<AmazonItemInfo*>& out, const std::vector<int>& ids) const;

    bool NeedToBeUpdated() const { return NextToRequest() != nullptr; }
    void UpdateDataFromAmazon();  // asks for the stock of one thing
    static bool CanShowRewardMessage();

private:
    void Load() override;
    void Forget() override { items_.clear(); }
    AmazonItemInfo* NextToRequest() const;

    std::vector<Ref<AmazonItemInfo>> items_;
};
