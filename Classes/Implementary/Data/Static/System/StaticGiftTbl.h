// Offers: each bundles products for real money, and may add a reward for buying them all.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/System/FontStyle.h"

using EGiftID = int;

class StaticGift final : public Row<StaticGift> {
    COLUMN(EGiftID, id, "ID");
    COLUMN(int, type, "Type");  // 1: its purchases come in tiers, one for each strategy
    COLUMN(int, gift_type, "GiftType");
    COLUMN(EStringId, name_id, "GiftNameID");
    COLUMN(int, icon_id, "GiftIconID");
    COLUMN(IntList, purchase_ids, "GiftPurchaseIds");
    COLUMN(IntList, add_reward_ids, "AddRewardId");
    COLUMN(IntList, strategy_ids, "StrategyID");  // the lowest tier first
    COLUMN(IntLists, font_colors, "FontColors");  // for each group of texts: red, green, blue, alpha
    COLUMN(IntLists, font_outline_colors, "FontOutLineColors");  // red, green, blue, alpha, width

public:
    enum Kind {
        kNone,
        kSingle,
        kDouble,
        kTreble,
        kOptional,
        kOnceDoubleGem,
        kSingleOnce,
        kDayGot,
        kSpecial,
        kChefRoad,
        kContinueDoubleGem,
        kSpecialEnergy,
        kTemplateA,
        kTemplateB,
        kGold,
        kEnergy,
        kTemplateC,
        kChefRoadGift,
        kCityTea,
        kSpecialTune,
        kDiscountDessert,
        kCarnival,
        kSpecialNew,
        kPiggy
    };
    template <class... Kinds>
    bool is(Kinds... kinds) const {
        return ((gift_type_ == kinds) || ...);
    }
    bool is_gift() const { return gift_type_ > kNone && gift_type_ <= kPiggy && !is(kEnergy); }
    bool is_gift_template() const { return is(kTemplateA, kTemplateB, kTemplateC); }
    bool is_gift_single_once() const { return is(kSingleOnce) || is_gift_template(); }
    bool is_gift_single() const { return is(kSingle) || is_gift_single_once(); }
    bool is_gift_double_gem() const { return is(kOnceDoubleGem, kContinueDoubleGem); }
    bool is_gift_special() const { return is(kSpecial, kSpecialEnergy); }
    bool is_only_once_gift() const { return !is(kSingle, kChefRoad, kChefRoadGift, kCityTea); }
    bool is_strategy_purchase_gift() const { return type_ == 1; }

    // 0 if `index` is outside the list, or is_gift() is false.
    int gift_purchase_id(int index) const;
    int add_reward_id(int index) const;
    // The first id of the list, whatever the gift's kind; 0: the list is empty.
    int gift_purchase_id() const;
    int add_reward_id() const;
    int gift_purchase_ids_size() const { return static_cast<int>(purchase_ids_.size()); }
    int add_reward_ids_size() const { return static_cast<int>(add_reward_ids_.size()); }
    bool has_more_gifts() const { return purchase_ids_.size() > 1; }

    FontStyle font_color_index(int group) const;
};

class StaticGiftTbl final : public RowTable<StaticGift> {
public:
    StaticGiftTbl() : RowTable({.tag = "StaticGiftTbl", .online_name = "static_gift_tbl_online"}) {}
    static StaticGiftTbl* SharedStaticGiftTbl();

    const StaticGift* static_gift(EGiftID id) const { return Find(id); }
    const Rows& static_gift_tbl() const { return rows(); }
    int static_gift_tbl_size() const { return size(); }
};
