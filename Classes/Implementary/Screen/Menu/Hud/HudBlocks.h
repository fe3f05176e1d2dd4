// The numbers by which other views name parts of the home HUD.
#pragma once

// The blocks that slide, as bits of a mask.
namespace HudBlock {

enum : int {
    kPlayer = 0x1,
    kEnergy = 0x2,
    kGem = 0x4,
    kCoin = 0x8,
    kMenu = 0x10,
    kGuild = 0x20,
    kActivities = 0x40,
    kGifts = 0x80,
    kActivityEnergy = 0x100,
    kPokeBall = 0x200,
    kShop = 0x400,
    kObjective = 0x800,
    kDress = 0x1000,
    kInvite = 0x2000,
    kWorld = 0x8000,  // with the parties beside it
    kLongCollect = 0x10000,
    kPlayTime = 0x20000,  // only minors have it
    kAll = 0xfffff,
};

}  // namespace HudBlock

// The HUD's z-order among the views of its screen.
namespace HudLayer {

enum : int { kBelowRewards = 6, kUsual = 10, kOverParty = 13, kOverMenus = 1001 };

}  // namespace HudLayer

// Tags of the fixed entries in the HUD's lists. Other entries are tagged with the id of their event or gift.
namespace HudTag {

enum : int {
    kDailyTasks = 7345,
    kMonthCard = 435345000,
    kFreeGems = 435345221,
    kNoAdsGift = 435346222,
    kPiggy = 523434291,
    kEndless = 735457637,
    kMysticShop = 835457637,
    kCityTea = 855457630,
    kMinigame = 888952788,
};

}  // namespace HudTag
