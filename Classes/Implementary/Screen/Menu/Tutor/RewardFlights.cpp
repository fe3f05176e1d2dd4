// The flights to any node and to the HUD's counters and entries. All flights use Fly.
#include "Implementary/Screen/Menu/Tutor/RewardFlights.h"

#include <algorithm>
#include <cmath>

#include "Core/GameAudioManager.h"
#include "Core/Names/PictureIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/ParticleTbl.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/Menu/Tutor/Flight.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Text.h"

namespace {

constexpr float kStagger = 0.03f, kWaitWithoutTarget = 0.7f;
constexpr Vec2 kScatter{150, 100};
constexpr int kTrail = 4, kTrailSize = 3, kBumpTag = 0xb0b0;
constexpr int kCountOrder = 100;  // in front of the icons

// Shared by all instances. The weak reference doesn't keep the sign alive, so once the menu's sign
// is gone, FlyMoney falls back to the HUD's counter.
Weak<Node> lent_gem_sign;

// Ends a flight that never starts: `on_end` still runs, and the caller passes on the 0 as the
// duration.
float Nothing(const Callback& on_end) {
    Run(on_end);
    return 0;
}

}  // namespace

const HudMoney HudMoney::kCoins{true, HudBlock::kCoin, "Node_coin/Image_icon", 8};
const HudMoney HudMoney::kGems{false, HudBlock::kGem, "Node_gem/Image_icon", 9};

// Sets `city` only for a map that exists and isn't in the current one. Otherwise the result equals
// `kCoins`.
HudMoney HudMoney::CoinsOf(int city) {
    MapList& cities = *PlayerLists::GetMapList();
    HudMoney coins = kCoins;
    if (const MapInfo* owner = cities.map(city); owner && !cities.IsInCurMap(owner)) coins.city = city;
    return coins;
}

// A `city` other than 0 must name an existing map, because the coins are read straight from the
// lookup. CoinsOf keeps to this.
int HudMoney::Balance() const {
    if (city != 0) return PlayerLists::GetMapList()->map(city)->GetMapCoin();
    EconomyList& wallet = Wallet();
    return is_coins ? wallet.coin() : wallet.gem();
}

void HudMoney::Refresh() const {
    if (FrameMenuView* hud = HomeHud()) is_coins ? hud->RefreshCoin(true) : hud->RefreshGem(true);
}

void HudMoney::Show(int count, bool is_gain) const {
    FrameMenuView* hud = HomeHud();
    if (!hud) return;
    if (city != 0) return hud->ShowCoinsOf(city, count);
    if (is_gain)
        is_coins ? hud->RefreshAddCoin(count) : hud->RefreshAddGem(count);
    else
        is_coins ? hud->RefreshLoseCoin(count) : hud->RefreshLoseGem(count);
}

// Leaves the node's other actions running.
void BumpNode(Node* node) {
    if (!node) return;
    // Measures from the rest scale, not the present one. A bump that cuts into another would
    // otherwise take the swollen size as its base, and the node would stay too large.
    const Vec2 rest = node->RestScale();
    node->StopActionsByTag(kBumpTag);
    Ref<Action> bump = Sequence({ScaleTo(rest + Vec2{0.14f, 0.14f}, 0.1f), ScaleTo(rest, 0.1f)});
    bump->SetTag(kBumpTag);
    node->Run(bump, rest);
}

void RewardFlights::BindFlights(Node* root) {
    WidgetLookup::Bind(root, {{"Panel_reward_tips", layer_}, {"Node_default_tips", default_source_}});
    if (layer_) layer_->Show();  // it draws nothing and takes no touch
}

void RewardFlights::ShowCount(const Flight& flight) {
    const Text* pattern =
        flight.count_template ? WidgetLookup::GetChild<Text>(layer_, flight.count_template) : nullptr;
    if (!pattern) return;
    const Ref<Node> copy = pattern->Clone();
    static_cast<Text*>(copy.get())->SetString(flight.words);
    // Amounts from one place form a column: upwards, clear of a restaurant's sign, but downwards if they
    // start near the HUD. A column that reaches the HUD continues in a new one, towards the middle.
    constexpr float kHudHeight = 120, kNextColumn = 140;
    const Vec2 room = layer_->Size(), size = copy->Size();
    const Vec2 start = layer_->FromWorld(flight.source->ToWorld(flight.source->Size() / 2));
    const float step = start.y < room.y * 0.7f ? size.y : -size.y, aside = start.x < room.x / 2 ? 1 : -1;
    Vec2 place = start;
    // Two counts collide if their positions are closer than half their summed sizes on both axes;
    // just touching is allowed. The order tells counts from the layer's other children.
    const auto is_taken = [&](const Ref<Node>& other) {
        const Vec2 away = other->Position() - place, apart = (other->Size() + size) / 2;
        return other->Order() == kCountOrder && std::abs(away.x) < apart.x && std::abs(away.y) < apart.y;
    };
    // With counts 40 high in a layer 640 high, a start at y 400 lies below 448, so the column goes
    // up: 440, 480, 520. The next place, 560, is past 640 - 120 = 520, so x moves by 140 and y
    // returns to 400. Only a rising column wraps like this.
    while (std::ranges::any_of(layer_->Children(), is_taken)) {
        place.y += step;
        if (step > 0 && place.y > room.y - kHudHeight) place = {place.x + kNextColumn * aside, start.y};
    }
    copy->SetPosition(place);
    copy->Show({0, 0}, 0);
    layer_->AddChild(copy, kCountOrder);
    // The copy goes after 0.2 + 1 + 0.4 = 1.6 seconds, which frees its place in the column.
    copy->Run(Sequence({Together({FadeIn(0.2f), ScaleTo(1, 0.2f)}), Wait(1),
                        Together({FadeOut(0.4f), MoveBy({0, 50}, 0.4f)}), RemoveSelf()}));
}

// The amount and the launch sound come before the check for target and picture, so a flight
// without either still shows what was earned. `on_end` is run by Nothing on the early ways out,
// and otherwise handed to CollectNodeSprite.
float RewardFlights::Fly(Flight flight) {
    if (!flight.source) flight.source = default_source_;
    if (flight.amount < 1 || !layer_ || !flight.source) return Nothing(flight.on_end);
    ShowCount(flight);
    if (flight.launch_sound != 0) Sounds().PlayEffect(flight.launch_sound);
    if (!flight.target || !flight.picture) return Nothing(flight.on_end);

    // Holds a reference to the target, so that it still exists when the last icon lands, even if
    // its menu has closed.
    const auto arrive = [target = Ref<Node>(flight.target), on_step = flight.on_step, icons = flight.icons,
                         sound = flight.arrival_sound, bumps = flight.bumps](int icon) {
        if (sound != 0) Sounds().PlayEffect(sound);
        if (on_step) on_step(icon, icons);
        if (bumps) BumpNode(target);  // after `on_step`, whose shake would stop the bump
    };
    const FlightStyle& style = flight.style;
    const Particle* trail = style.has_trail ? ParticleTbl::SharedParticalTbl()->particle(kTrail) : nullptr;
    // Centres the scatter area on the source: a position of (400, 300) gives a corner at (325,
    // 250) and an area of 150 by 100.
    const Vec2 corner = flight.source->Position() - kScatter / 2;
    const float secs = Animations().CollectNodeSprite(
        flight.source, layer_, flight.picture->file(), flight.icons, kStagger,
        {corner.x, corner.y, kScatter.x, kScatter.y}, style.float_area, style.delay, flight.target, arrive,
        flight.on_end, 0, style.scale, style.frames, trail ? trail->res_file_path() : "", kTrailSize, false,
        flight.offset);
    if (FrameMenuView* hud = HomeHud(); hud && flight.hud_blocks != 0)
        hud->ShowBlocksFor(flight.hud_blocks, secs);
    return secs;
}

// --- To any node

float RewardFlights::FlyToNode(Flight flight, const Callback& on_start) {
    // Comes before `on_start`, which may therefore rely on the HUD, as the one in
    // RefreshPiggyGetAni does.
    if (!HomeHud() || flight.amount < 1) return Nothing(flight.on_end);
    Run(on_start);
    if (flight.target || !flight.on_end || !layer_) return Fly(std::move(flight));
    // Leaves time to read the amount.
    ViewDelays::DelayTimeFunc(kWaitWithoutTarget, std::exchange(flight.on_end, {}), layer_);
    Fly(std::move(flight));
    return kWaitWithoutTarget;
}

float RewardFlights::RefreshGetAni(int amount, Node* source, Node* target, int picture, Callback on_start,
                                   OnStepOf on_step, Callback on_end, Vec2 offset) {
    return FlyToNode({.amount = amount,
                      .source = source,
                      .target = target,
                      .picture = FindRes(picture),
                      .offset = offset,
                      .on_step = std::move(on_step),
                      .on_end = std::move(on_end)},
                     on_start);
}

float RewardFlights::RefreshGetAniNoShowNum(int amount, Node* source, Node* target, int picture,
                                            Callback on_start, OnStepOf on_step, Callback on_end) {
    return FlyToNode({.amount = amount,
                      .source = source,
                      .target = target,
                      .picture = FindRes(picture),
                      .count_template = nullptr,
                      .offset = {280, 0},
                      .on_step = std::move(on_step),
                      .on_end = std::move(on_end)},
                     on_start);
}

// --- To the HUD

void RewardFlights::LendGemSign(Node* sign) { lent_gem_sign = sign; }

// The balance already holds the reward, so the counter is first set back and then counts up. With
// a balance of 120 after a gain of 20 it starts at 100, and each step shows 120 less what is still
// to arrive.
float RewardFlights::FlyMoney(HudMoney money, int amount, Node* source, int picture, Callback on_start,
                              OnStep on_step, Callback on_end) {
    if (!HomeHud() || amount < 1) return Nothing(on_end);
    // Only gems use the lent sign, and only while it is on show. The callbacks keep a reference to
    // it, so it outlasts a menu that closes in mid-flight.
    const Ref<Node> lent = money.is_coins ? nullptr : lent_gem_sign.get();
    const Ref<Node> sign = lent && lent->ShownInScene() ? lent : nullptr;
    const auto show = [money, sign](int count) {
        if (sign)
            ViewTexts::SetText(sign->ChildAs<Text>("Text_gem"), std::to_string(count));
        else
            money.Show(count, true);
    };
    show(money.Balance() - amount);
    // Reads the balance anew at each step, so money that comes or goes during the flight is
    // counted in.
    const auto step = [money, amount, show, on_step = std::move(on_step)](int icon, int icons) {
        show(money.Balance() - Steps::Left(amount, icons, icon));
        Sounds().PlayEffect(money.sound);
        if (on_step) on_step(icon);
    };
    // Brings the HUD's counter up to date before the caller goes on; with a lent sign, the steps
    // have left that counter alone.
    const auto end = [money, on_end = std::move(on_end)] {
        money.Refresh();
        Run(on_end);
    };
    return FlyToNode({.amount = amount,
                      .source = source,
                      .target = sign ? sign.get() : HomeHud()->FindWidget(money.icon),
                      .picture = FindRes(picture),
                      .hud_blocks = sign ? 0 : money.block,
                      .on_step = step,
                      .on_end = end},
                     on_start);
}

float RewardFlights::RefreshGemGetAni(int amount, Node* source, int picture, Callback on_start,
                                      OnStep on_step, Callback on_end) {
    return FlyMoney(HudMoney::kGems, amount, source, picture, on_start, on_step, on_end);
}

float RewardFlights::RefreshCoinGetAni(int amount, Node* source, int picture, Callback on_start,
                                       OnStep on_step, Callback on_end, int city) {
    return FlyMoney(HudMoney::CoinsOf(city), amount, source, picture, on_start, on_step, on_end);
}

// Counts up as FlyMoney does: with 50 gems after a gain of 10, ShowPiggyGems first gets 40. The
// callbacks ask for the HUD again, because it may have gone since the flight began.
float RewardFlights::RefreshPiggyGetAni(int amount, Node* source, Callback on_end) {
    if (!HomeHud() || amount < 1) return Nothing(on_end);
    const auto show_but = [](int missing) {
        if (HomeHud()) HomeHud()->parts().offers.ShowPiggyGems(Player().piggy_gems() - missing);
    };
    show_but(amount);
    const auto step = [amount, show_but](int icon, int icons) {
        show_but(Steps::Left(amount, icons, icon));
        Sounds().PlayEffect(HudMoney::kGems.sound);
    };
    const auto end = [show_but, on_end = std::move(on_end)] {
        show_but(0);
        if (HomeHud()) HomeHud()->HighlightOffGift(HudTag::kPiggy);
        Run(on_end);
    };
    // The highlight goes on in `on_start`, which FlyToNode runs only after finding the HUD. `end`
    // puts it out, even if there is no target and nothing flies.
    return FlyToNode({.amount = amount,
                      .source = source,
                      .target = HomeHud()->GetNeedAniGift(HudTag::kPiggy),
                      .picture = FindRes(PictureId::kGemItem),
                      .on_step = step,
                      .on_end = end},
                     [] { HomeHud()->HighlightOnGift(HudTag::kPiggy); });
}

// The two highlight flags let several flights share one highlight: the first passes true and
// false, the last false and true. An activity's own id replaces `tag`; a `tag` of -1 leaves
// nowhere to fly.
float RewardFlights::RefreshElementGetAni(ActivityInfo* activity, int amount, Node* source, int picture,
                                          Callback on_start, OnStep on_step, Callback on_end, int tag,
                                          bool highlight_at_start, bool highlight_off_at_end) {
    if (activity) tag = activity->GetActivityID();
    if (!HomeHud() || tag == -1 || amount < 1) return Nothing(on_end);
    const bool to_bar = activity && activity->Is(ActivityKinds::kLongCollects);
    const bool lights_bar = to_bar && highlight_at_start;
    if (lights_bar) HomeHud()->SetLongCollectActivityEntryEnable(false);
    // Without `highlight_off_at_end`, the bar stays up until the caller lowers it.
    if (lights_bar && !highlight_off_at_end)
        HomeHud()->MenuUIShowAction(HudBlock::kLongCollect, HudLayer::kOverMenus);
    Node* entry = HomeHud()->GetActionNode(tag);
    // A party's entry stands in the corner, which slides in for the flight.
    Node* party = entry ? nullptr : HomeHud()->parts().activities.GetActivityBtn(tag, true);
    const int corner = party ? HudBlock::kWorld | HudBlock::kGuild : 0;
    const auto step = [on_step = std::move(on_step)](int icon, int) {
        if (on_step) on_step(icon);
    };
    const auto end = [=, on_end = std::move(on_end)] {
        if (FrameMenuView* hud = HomeHud(); hud && highlight_off_at_end) {
            hud->HighlightOffActivityBtn(tag);
            if (to_bar) hud->SetLongCollectActivityEntryEnable(true);
        }
        Run(on_end);
    };
    // A bar that goes down by itself is shown through `hud_blocks` for the length of the flight;
    // one that stays has been raised above. Otherwise a party's entry gets its corner, and other
    // entries get 0, which leaves the HUD alone.
    return FlyToNode({.amount = amount,
                      .source = source,
                      .target = entry ? entry : party,
                      .picture = FindRes(picture),
                      .hud_blocks = lights_bar && highlight_off_at_end ? HudBlock::kLongCollect : corner,
                      .on_step = step,
                      .on_end = end},
                     on_start);
}
