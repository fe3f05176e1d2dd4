// Each city has coins of its own. Whatever is sold or given shows the coins that the player gets, also while
// they visit an earlier city.
#include <functional>
#include <map>
#include <regex>

#include "Core/Names/StrategyIds.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/MagicRun.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "OnOffer.h"
#include "engine/run/Sight.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

using Coins = std::map<int, int>;  // by city

// The count that lies on the picture, or beside it.
int CountAt(const Node& picture) {
    // The picture's own children come first, so a count lying on it wins over one beside it.
    for (const Node* place : {&picture, static_cast<const Node*>(picture.Parent())})
        for (const Ref<Node>& child : place->Children())
            if (const auto* text = dynamic_cast<const Text*>(child.get()); text && text->Visible())
                return std::stoi("0" + std::regex_replace(text->String(), std::regex("[^0-9]"), ""));
    return 0;
}

// The tests compare the coins of both cities each time, so coins paid to the wrong one are
// noticed.
constexpr int kCities[] = {1, 2};
MapInfo& City(int id) { return *PlayerLists::GetMapList()->map(id); }

// Adds up the coins shown at a node and below it. A coin is known by its picture's file, which
// tells the city, and several pictures of one city are summed. Hidden parts are skipped with all
// they contain.
void AddShown(const Node& node, Coins& coins) {
    if (!node.Visible()) return;
    const auto* picture = dynamic_cast<const ImageView*>(&node);
    for (const int city : kCities)
        if (picture && picture->File() == City(city).GetMapCoinIcon()->file()) coins[city] += CountAt(node);
    for (const Ref<Node>& child : node.Children()) AddShown(*child, coins);
}

// The members of the base fixtures are made public here, because the openers in the table are free
// functions and lambdas outside the class.
class CoinsOfCities : public OnOffer {
public:
    // One way of getting coins: open shows it, card names the node whose coins are counted, and
    // take is the script that accepts it. Unless a row says otherwise, it is tried in city 2 first
    // and then in city 1.
    struct Gift {
        const char* name;
        std::function<bool(CoinsOfCities&)> open;
        const char *card, *take;
        std::vector<int> cities = {2, 1};

        // Lets the test library print a row by its name.
        friend void PrintTo(const Gift& gift, std::ostream* out) { *out << gift.name; }
    };

    static Coins Held() {
        Coins held;
        // The current city's coins are in the wallet and the other's in its own record, so both
        // have to be asked to see where coins went.
        for (const int city : kCities)
            held[city] = PlayerLists::GetMapList()->IsInCurMap(&City(city)) ? Wallet().coin()
                                                                            : City(city).GetMapCoin();
        return held;
    }
    using InTheCity::Diner;
    using OnOffer::PopGift;
    using OnOffer::StartOnce;
    using WholeGame::Script;
};

class EachGift : public CoinsOfCities, public testing::WithParamInterface<CoinsOfCities::Gift> {};

TEST_P(EachGift, BringsTheCoinsThatItShows) {
    // City 2 has to be open before the player can be sent there, and it stays open when they go
    // back to visit city 1.
    City(2).is_open = true;
    for (const int city : GetParam().cities) {
        SCOPED_TRACE("in city " + std::to_string(city));
        PlayerLists::GetMapList()->GoMap(city);
        ASSERT_TRUE(GetParam().open(*this) && Script("wait 2.5"));
        const std::vector<Node*> cards = FindVisible(GetParam().card);
        ASSERT_FALSE(cards.empty());
        const Coins before = Held();
        // Starts from what is held and adds what the card shows: with 100 held and 50 shown, 150
        // must be held afterwards. The other city's coins have to stay as they were.
        Coins promised = before;
        AddShown(*cards.front(), promised);
        EXPECT_NE(promised, before) << "it shows no coins";
        ASSERT_TRUE(Script(GetParam().take) && Script("wait 5"));
        EXPECT_EQ(Held(), promised);
        // Whatever the gift left open is cleared, so the next city's search doesn't find the old
        // card.
        CurrentScreen()->CloseAllUI();
        ASSERT_TRUE(Script("wait 1"));
    }
}

// The event is started and its progress set before the menu opens. For event 20, progress 2 leads
// to a free treat and 3 to one that is bought.
bool OpenEvent(CoinsOfCities& test, int id, int progress) {
    const std::string event = "event " + std::to_string(id);
    return test.Script(event + "\n" + event + " progress " + std::to_string(progress)) &&
           ActivityMenus::Open({.activity = Events().activity(id)});
}
bool OpenMagicBoxes(CoinsOfCities& test) {
    constexpr int kMagic = 18, kCoins = 321011;
    if (!test.Script("event 18")) return false;
    MagicRun run(Events().activity(kMagic));
    run.Join(true);
    // The prize is won before the menu opens, so that there is something to show in the list and
    // to take home.
    run.Win(kCoins);
    return ActivityMenus::Open({.activity = Events().activity(kMagic)});
}

constexpr char kPay[] = "tap Button_buy\ntap Sheet_pay", kCollect[] = "tap Panel_reward/Button_get";

// Rows that name a single city are tried only there. The row's name becomes part of the test's
// name, so it has to be unique and made of letters and digits.
INSTANTIATE_TEST_SUITE_P(
    CoinsOfCities, EachGift,
    testing::ValuesIn(std::vector<CoinsOfCities::Gift>{
        {"Offer", [](auto& test) { return test.PopGift(6); }, "Panel_gift", kPay},
        {"OfferAtTheRateOfTheChapter",
         [](auto& test) { return test.StartOnce(StrategyId::kEconomyGift1) && OpenEconomyGift({}); },
         "Panel_gift", kPay},
        {"PotOfGold",
         [](auto& test) {
             return test.StartOnce(StrategyId::kGoldGift) &&
                    OpenGoldGift(Gifts().gift(GiftList::kGold), false);
         },
         "Panel_gift",
         kPay,
         {2}},
        {"GiftForComingBack", [](auto&) { return OpenWelcome(EUIWelcomeType::Churn, {}); }, "ListView_reward",
         "tap Panel_welcome/Button_start"},
        {"PackInTheShop", [](auto&) { return OpenShop(); }, "Image_gift_template",
         "tap Image_gift_template/Button_pay\ntap Sheet_pay"},
        {"FreeTreat", [](auto& test) { return OpenEvent(test, 20, 2); }, "Panel_treat0", "tap Button_free"},
        {"Treat", [](auto& test) { return OpenEvent(test, 20, 3); }, "Panel_treat0", kPay},
        {"SeasonPass",
         [](auto& test) { return OpenEvent(test, 25, 10); },
         "Panel_grade1/Panel_cell1",
         "tap Panel_grade1/Panel_cell1",
         {1}},
        {"MagicBoxes", OpenMagicBoxes, "ListView_won", "tap Button_take\ntap Button_take_home"},
        {"SignIn",
         [](auto&) { return OpenSignIn(); },
         "Panel_short_sign/Image_day1",
         "tap Panel_day_sign/Button_reward",
         {1}},
        {"Reward", [](auto&) { return Economy().GetSystemReward(FindReward(2), {}, nullptr, true); },
         "Panel_reward", kCollect},
        {"ChapterReward",
         [](auto&) { return Economy().GetChapterCompleteReward(&CoinsOfCities::Diner(), {}); },
         "Panel_reward", kCollect}}),
    [](const auto& test) { return std::string(test.param.name); });

}  // namespace
