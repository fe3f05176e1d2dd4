/*
 * Reads single entries out of an offer's lists of products, rewards and colours.
 */
#include "Implementary/Data/Static/System/StaticGiftTbl.h"

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Implementary/Data/Static/System/FontStyle.h"

SHARED_TABLE(StaticGiftTbl)

int StaticGift::gift_purchase_id(int index) const { return is_gift() ? EntryOr0(purchase_ids_, index) : 0; }
int StaticGift::add_reward_id(int index) const { return is_gift() ? EntryOr0(add_reward_ids_, index) : 0; }
// Skips the is_gift() test: for a kEnergy offer with purchases {7, 8}, gift_purchase_id(0) gives
// 0, but this gives 7.
int StaticGift::gift_purchase_id() const { return EntryOr0(purchase_ids_, 0); }
int StaticGift::add_reward_id() const { return EntryOr0(add_reward_ids_, 0); }

FontStyle StaticGift::font_color_index(int group) const {
    return FontStyle::Of(font_colors_, font_outline_colors_, group);
}
