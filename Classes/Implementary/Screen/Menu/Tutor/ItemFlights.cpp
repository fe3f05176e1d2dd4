// Flights of rewards that have a picture and a target of their own.
#include "Core/GameAudioManager.h"
#include "Core/Names/BoosterIds.h"
#include "Core/Names/PictureIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/Menu/Tutor/Flight.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Shown.h"

namespace {

// Fields left out keep the defaults of FlightStyle. Here 15 frames of 1/45 s make a third of a
// second, against 0.4 s for the default 18.
constexpr FlightStyle kWithTrail{.scale = 0.6f, .frames = 15, .has_trail = true};
constexpr FlightStyle kQuick{.delay = 0.14f, .scale = 1};
constexpr FlightStyle kChest{.scale = 1.3f, .frames = 15, .has_trail = true, .float_area = {30, 30}};
enum { kTickSound = 10, kLaunchSound = 13 };
constexpr int kMostProps = 8;
const char kEnergyTarget[] = "Node_energy/Text_time";

// Gives null where there is no home HUD. A flight without a target shows only its amount.
Node* OnHud(std::string_view path) { return HomeHud() ? HomeHud()->FindWidget(path) : nullptr; }

// Up to 5 icons; 10 above `many`, and 15 above twice as many.
int IconsInFives(int amount, int many) {
    // With `many` at 50, an amount of 3 gives 3 icons, 50 gives 5, 100 gives 10 and 101 gives 15.
    return amount < 5 ? amount : amount <= many ? 5 : amount <= 2 * many ? 10 : 15;
}

struct Target {
    Node* node = nullptr;
    int hud_blocks = 0;
};

// The order of the checks matters. Energy is settled first, then a prop that can be found in the
// shop goes there even if the HUD exists. Without a HUD the prop's place in the level is used, and
// only then does the kind of prop choose between two HUD icons.
Target TargetOf(const FunctionPropInfo& prop) {
    // During a level there is no energy counter to fly to, so the pause button takes its place.
    if (prop.IsEnergyProp())
        return HomeHud() ? Target{OnHud(kEnergyTarget), HudBlock::kEnergy} : Target{PauseButton()};
    if (Node* in_shop = PropInShop(prop.function_prop()->id())) return {in_shop};
    if (!HomeHud()) return {PropInLevel(prop.function_prop()->id())};
    if (!prop.function_prop()->is_voucher_type()) return {OnHud("Image_shop"), HudBlock::kShop};
    // Vouchers go to the poke ball, but its HUD block slides in only after the player has passed
    // that tutorial.
    return {OnHud("Image_poke_ball"), User().IsPassTutor(TutorId::kPokeBall) ? HudBlock::kPokeBall : 0};
}

}  // namespace

float RewardFlights::RefreshPropGetAni(int prop_id, int amount, Callback on_end, Node* source) {
    const FunctionPropInfo* prop = PlayerLists::GetFunctionPropList()->function_prop_info_for_id(prop_id);
    // An unknown id still goes through Fly, with an amount of 0 and so no icons, in order to hand
    // on on_end. Callers may wait for it.
    if (!prop) return Fly({.on_end = std::move(on_end)});
    // GetPropRes would show coins in place of the badges that have just completed the chef's road.
    const ShopItemInfo* item = prop->GetShopItemInfo();
    const Target target = TargetOf(*prop);
    // A prop for which IsAttachKeepProp holds flies as one icon whatever the amount. Others fly
    // one icon each up to 8, so 20 props give 8 icons while the words still tell the full amount.
    // The launch sound is left out when there is no target to fly to.
    return Fly({.amount = amount,
                .icons = prop->IsAttachKeepProp() ? 1 : std::min(amount, kMostProps),
                .source = source,
                .target = target.node,
                .picture = item ? item->GetIconStaticRes() : nullptr,
                .count_template = "Text_prop",
                .words = prop->AmountStr(amount),
                .style = kWithTrail,
                .hud_blocks = target.hud_blocks,
                .launch_sound = target.node ? kLaunchSound : 0,
                .on_end = std::move(on_end)});
}

float RewardFlights::RefreshEnergyGetAni(int amount, Callback on_end, Node* source) {
    // The HUD is looked up when the flight ends, not when it starts, because the screen may have
    // changed by then. The counter is refreshed before the caller's on_end runs.
    const auto end = [on_end = std::move(on_end)] {
        if (HomeHud()) HomeHud()->RefreshPlayerEnergy();
        Run(on_end);
    };
    // The limit of 500 means 5 icons for 5 to 500 energy and 10 for up to 1000. Smaller gifts fly
    // one icon for each energy.
    return Fly({.amount = amount,
                .icons = IconsInFives(amount, 500),
                .source = source,
                .target = OnHud(kEnergyTarget),
                .picture = FindRes(PictureId::kEnergy),
                .count_template = "Text_prop",
                .style = kWithTrail,
                .hud_blocks = HudBlock::kEnergy,
                .arrival_sound = kTickSound,
                .launch_sound = kLaunchSound,
                .bumps = false,
                .on_end = end});
}

float RewardFlights::RefreshExpGetAni(int amount, Callback on_end, Node* source) {
    // Moves the experience bar along with the icons: each step asks for the experience and the
    // level that fit this icon out of all. Mind the order, as the player's methods take the number
    // of icons before the index.
    const auto step = [amount](int icon, int icons) {
        const PlayerInfo& player = Player();
        if (HomeHud())
            HomeHud()->RefreshAddExp(player.GetPlayerTempExp(amount, icons, icon),
                                     player.GetPlayerTempLv(amount, icons, icon));
    };
    const auto end = [on_end = std::move(on_end)] {
        if (HomeHud()) HomeHud()->RefreshGem(true);  // a new player level may have paid gems
        Run(on_end);
    };
    // Here the limit is 50, so 60 experience flies as 10 icons. The arrival only ticks and does
    // not bump the text, since on_step already updates the bar.
    return Fly({.amount = amount,
                .icons = IconsInFives(amount, 50),
                .source = source,
                .target = OnHud("Node_player/Text_exp"),
                .picture = FindRes(PictureId::kExp),
                .count_template = "Text_exp",
                .style = kQuick,
                .hud_blocks = HudBlock::kPlayer,
                .arrival_sound = kTickSound,
                .launch_sound = kLaunchSound,
                .bumps = false,
                .on_step = step,
                .on_end = end});
}

float RewardFlights::RefreshCostumeCouponElementGetAni(int amount, Callback on_end, Node* source) {
    // The wardrobe icon serves as the target only outside a single activity's screen and after the
    // dress-up tutorial. Otherwise the target is null and only the amount shows.
    const bool has_wardrobe = !Screens().IsCurSingleActivityScreen() && User().IsPassTutor(TutorId::kDressUp);
    // The number of icons is left to the default, Steps::For: 30 coupons fly as 10 icons. Besides
    // the target, each step bumps the box of the chef's road.
    return Fly({.amount = amount,
                .source = source,
                .target = has_wardrobe ? OnHud("Image_dress") : nullptr,
                .picture = FindRes(PictureId::kCoupon),
                .hud_blocks = HudBlock::kDress,
                .launch_sound = kLaunchSound,
                .on_step = [](int, int) { BumpNode(ChefRoadBox()); },
                .on_end = std::move(on_end)});
}

float RewardFlights::RefreshComeoverDialGetAni(int amount, Callback on_end, Node* source) {
    // Held weakly, because the activity may end before the flight does.
    const Weak<ActivityInfo> dial = Events().GetActivity(ActivityType::kOvercomeDial);
    // Each link of this chain may be null: the activity, its prize and the prop in the prize.
    // Without a prop the flight has no picture and heads for the shop panel.
    const RewardInfo* reward = dial ? dial->GetDialPrize() : nullptr;
    const FunctionPropInfo* prop = reward ? reward->GetRewardProp(0, false) : nullptr;
    const bool is_energy = prop && prop->IsEnergyProp();
    // The list is cleared only when the flight is over, and before on_end, so the caller's code
    // finds it empty.
    const auto end = [dial, on_end = std::move(on_end)] {
        if (dial) dial->custom_list.clear();
        Run(on_end);
    };
    return Fly({.amount = amount,
                .source = source,
                .target = OnHud(is_energy ? kEnergyTarget : "Panel_shop"),
                .picture = prop ? prop->GetPropRes() : nullptr,
                .count_template = "Text_element_dial",
                .style = kQuick,
                .hud_blocks = is_energy ? HudBlock::kEnergy : HudBlock::kShop,
                .arrival_sound = 0,
                .launch_sound = kLaunchSound,
                .bumps = false,
                .on_end = end});
}

// Tokens fly to the mystic shop's gift icon. Without a home HUD there is no such icon, and the
// flight shows only its amount.
float RewardFlights::RefreshAmazonGetAni(int amount, Callback on_end, Node* source) {
    return Fly({.amount = amount,
                .source = source,
                .target = HomeHud() ? HomeHud()->GetNeedAniGift(HudTag::kMysticShop) : nullptr,
                .picture = FindRes(PictureId::kToken),
                .count_template = "Text_element_amazon",
                .style = kQuick,
                .hud_blocks = HudBlock::kGifts,
                .arrival_sound = kTickSound,
                .launch_sound = kLaunchSound,
                .bumps = false,
                .on_end = std::move(on_end)});
}

float RewardFlights::ShowToolsGetAni(int amount, Callback on_end, Node* source) {
    SurpriseChestList& chests = Chests();
    chests.SaveSurpriseChestList();
    LevelInfo* level = RuntimeManagers::SharedGameLevel()->level_info();
    // A missing level counts as type 0. The ordinary type picks the ordinary chest, any other type
    // above 0 the gold one.
    const int type = level ? level->surprise_chest_type : 0;
    const SurpriseChestInfo* chest = type == ESurpriseChestType_Ordinary ? chests.ordinary_chest()
                                     : type > 0                          ? chests.gold_chest()
                                                                         : nullptr;
    if (chest) level->ResetSurpriseChestType();  // the chest flies only once
    // The type has been reset by now, so a chest that is no longer running does not fly later
    // either. As with an unknown prop, the empty flight only passes on on_end.
    if (!chest || !chest->IsRunning()) return Fly({.on_end = std::move(on_end)});
    // The picture comes from the chest itself, and kChest draws it larger than other rewards, at a
    // scale of 1.3 against 0.6 for props.
    return Fly({.amount = amount,
                .source = source,
                .target = OnHud("Panel_shop"),
                .picture = chest->GetChestIcon(true),
                .style = kChest,
                .hud_blocks = HudBlock::kShop,
                .launch_sound = kLaunchSound,
                .on_end = std::move(on_end)});
}
