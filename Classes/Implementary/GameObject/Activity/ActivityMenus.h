// Opens the menus of events and gifts. The HUD, the chapter screen and the pop-up chains needn't include
// their views: each view registers an opener beside its code.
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

// Why a menu is opened. Each menu chooses its panel by this.
enum class ActivityReason {
    Entry,    // the player tapped the event's button
    Preview,  // the player tapped the tip of an event still to come
    New,      // the event has just been started
    Help,     // how the event is played
    Info,     // where the player stands, as after a level
    Reward,   // a reward is due
    Keep,     // take the reward, or play on for a better one
    Rank,     // the player has moved up, or the ranking is over
    Due,      // a result waits, like a finished match's; without one, the menu doesn't open
    Offer,    // the pass of a chef road
    Won,      // a won level has earned boosters, or a turn of the dial
    Lost,     // the boosters lent for wins in a row are lost
    Tips,     // in a level: what a loss would cost; after a lottery: what its tokens are good for
    Startover,
    Close,     // closes the menu's information panel; false if that isn't open
    Link,      // a link from outside asks for the party
    LastChip,  // a photo is complete
    NewChip,

    // Warnings before a level is quit: `next` stays, `finish` quits.
    Quit,
    QuitLosesProgress,  // of all events in ActivityCall::activities
    QuitLosesGoods,
    QuitLosesEnergy,
    QuitLosesParty,
};

struct ActivityCall {
    ActivityReason reason = ActivityReason::Entry;
    ActivityInfo* activity = nullptr;
    Continuations then = {};  // without a `finish`, `next` runs in its place
    EViewId menu = 0;         // 0: the menu of the event's kind

    // --- What only some panels need
    bool in_branch = false;         // in a party with side paths: the player is on one of them
    bool by_tutorial = false;       // a lesson shows the chef road
    bool has_many_rewards = false;  // many rewards wait for whoever buys the pass
    bool warns = false;             // for Tips: the boosters are at stake
    bool has_failed = false;        // for warnings: the level is already lost
    int value = 0;                  // for Offer: the gift; for Entry: the outfit to show on the chef road
    ChapterInfo* chapter = nullptr;
    std::vector<ActivityInfo*> activities = {};
};

struct GiftCall {
    ActivityInfo* activity = nullptr;
    GiftInfo* gift = nullptr;
    Callback on_close = {};
    bool by_player = false;  // false: it pops up by itself
};

// Menus that belong to no single kind of event.
namespace ActivityMenu {

enum : EViewId {
    kSingleParty = 46,
    kSinglePartyInLevel = 47,
    kWelcome = 62,  // runs `finish` if the player accepts the invitation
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

    // Whether the menu exists. Ask before changing anything that only makes sense with the menu.
    static bool Has(EViewId menu);
    static bool Has(const ActivityInfo* activity);
    static bool HasGift(int gift_type);

    // Of the continuations passed to the menu, only the first one called runs.
    static bool Open(ActivityCall call);
    static bool OpenGift(GiftCall call);  // by the gift's type

    // Replaces the earlier opener, and returns that. An empty `opener` only removes it.
    static Opener Register(EViewId menu, Opener opener);
    static GiftOpener RegisterGift(int gift_type, GiftOpener opener);
    static bool RegisterGifts(std::initializer_list<int> gift_types, const GiftOpener& opener);
};

#define REGISTER_ACTIVITY_MENU(Class, ...) \
    static const bool Class##_opens = (ActivityMenus::Register(__VA_ARGS__), true);
#define REGISTER_GIFT_MENU(Class, ...) \
    static const bool Class##_opens = ActivityMenus::RegisterGifts(__VA_ARGS__);
