// The one way into the menus of events and gifts. The HUD, the chapter screen and the pop-up chains include
// none of these views: each view enters its opener beside its code.
//
//     REGISTER_ACTIVITY_MENU(GoodsActivityMenuView, 35, [](const ActivityCall& call) { ... })
//     REGISTER_GIFT_MENU(GiftDoubleMenuView, {2}, [](const GiftCall& call) { ... })
//
// An opener that answers true runs one continuation later; one that answers false has shown nothing and runs
// none. Without an opener the answer is false.
#pragma once

#include <functional>
#include <vector>

#include "Core/Continuations.h"
#include "Core/Ids.h"

class ActivityInfo;
class ChapterInfo;
class GiftInfo;

// Why a menu is opened. Each menu knows the panel that it has for that.
enum class ActivityReason {
    Entry,    // the player tapped the event's button
    Preview,  // or the tip of one that is still to come
    New,      // the event has just been started
    Help,     // how it is played
    Info,     // where the player stands, as after a level
    Reward,   // one is due
    Keep,     // take the reward, or play on for a better one
    Rank,     // the player has moved up, or the ranking is over
    Due,      // something of the menu's own, like a finished match; it refuses when nothing is
    Offer,    // the pass of a chef road
    Won,      // a streak of boosters has grown
    Lost,     // or is gone
    Tips,     // in a level: what a loss would cost
    Startover,
    Close,     // its information panel goes; it refuses when that isn't showing
    Link,      // a party's welcome, asked for from outside
    LastChip,  // a photo is complete
    NewChip,

    // Warnings before a level is quit: `next` stays, `finish` quits.
    Quit,
    QuitLosesProgress,  // of `activities`
    QuitLosesGoods,
    QuitLosesEnergy,
    QuitLosesParty,
};

struct ActivityCall {
    ActivityReason reason = ActivityReason::Entry;
    ActivityInfo* activity = nullptr;
    Continuations then = {};  // without a `finish`, its `next` runs either way
    EViewId menu = 0;         // 0: the menu of the event's kind

    // --- What some panels need beside
    bool in_branch = false;         // of a party with side paths: there, not on the main one
    bool by_tutorial = false;       // a lesson shows the chef road
    bool has_many_rewards = false;  // they wait behind the pass that is offered
    bool warns = false;             // of tips: the boosters are at stake
    bool has_failed = false;        // of warnings: the level is lost
    int value = 0;                  // the gift of an offer
    ChapterInfo* chapter = nullptr;
    std::vector<ActivityInfo*> activities = {};
};

struct GiftCall {
    ActivityInfo* activity = nullptr;
    GiftInfo* gift = nullptr;
    Callback on_close = {};
    bool by_player = false;  // else it pops up by itself
};

// Menus that belong to no single kind.
namespace ActivityMenu {

enum : EViewId {
    kSingleParty = 46,
    kSinglePartyInLevel = 47,
    kWelcome = 62,  // `finish`: the invitation is taken
    kBranchPartyInLevel = 80,
    kPropLevelsInLevel = 101,
    kPhotoAlbum = 119,
    kResultInLevel = 196,
    kNotice = 205,
    kSubsidiary = 226,  // ranking and rewards of the big single parties
    kDetainment = 21001,
};

}  // namespace ActivityMenu

class ActivityMenus {
public:
    using Opener = std::function<bool(const ActivityCall& call)>;
    using GiftOpener = std::function<bool(const GiftCall& call)>;

    // Ask before changing anything that only makes sense with the menu.
    static bool Has(EViewId menu);
    static bool Has(const ActivityInfo* activity);
    static bool HasGift(int gift_type);

    // Of the continuations handed on, only the first one called runs.
    static bool Open(ActivityCall call);
    static bool OpenGift(GiftCall call);  // by the gift's type

    // A later opener takes the place of an earlier, which is answered; an empty one takes it away.
    static Opener Register(EViewId menu, Opener opener);
    static GiftOpener RegisterGift(int gift_type, GiftOpener opener);
    static bool RegisterGifts(std::initializer_list<int> gift_types, const GiftOpener& opener);
};

#define REGISTER_ACTIVITY_MENU(Class, ...) \
    static const bool Class##_opens = (ActivityMenus::Register(__VA_ARGS__), true);
#define REGISTER_GIFT_MENU(Class, ...) \
    static const bool Class##_opens = ActivityMenus::RegisterGifts(__VA_ARGS__);
