// How boards, grids and tips show rewards.
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticEconomyTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/Screen/View/OpenTip.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "tests/engine/render/Screen.h"
#include "tests/game/Screen/GameFixture.h"

using testing::ElementsAre;

namespace {

// Props 1 to 3 are boosters, 9 gives 30 minutes of energy, 18 a booster for 60 minutes.
class Rewards : public GameFixture {
protected:
    Rewards() {
        AddView(1, "");
        ScreenManager::SharedSceneManager()->GoToLogoScreen();
        Frames(2);
        world.Write("props.json", R"([{"ID": 1}, {"ID": 2}, {"ID": 3}, {"ID": 9, "SubType": 3, "BuyNum": 30},
                                      {"ID": 18, "SubType": 5, "BuyNum": 60}])");
        FunctionPropTbl::SharedFunctionPropTbl()->Load("props.json");
        // The number takes the place of "#", so 30 minutes read "30m" and 60 read "1h".
        world.Write("texts.json", R"([{"ID": 511, "Text": "#m"}, {"ID": 512, "Text": "#h"}])");
        GameStringTbl::SharedGameStringTbl()->Load("texts.json");
        PlayerLists::GetFunctionPropList()->Initialize();
    }
    // Lists and tables are shared by the whole test program, so what one test loaded must not
    // reach the next.
    ~Rewards() override {
        PlayerLists::GetRewardList()->Clear();
        PlayerLists::GetFunctionPropList()->Clear();
        // The type is written out because the four pointers have different types and the list's
        // type could not be deduced from them.
        for (TableLoader* table : std::initializer_list<TableLoader*>{
                 FunctionPropTbl::SharedFunctionPropTbl(), GameStringTbl::SharedGameStringTbl(),
                 StaticRewardTbl::SharedStaticRewardTbl(), StaticEconomyTbl::SharedStaticEconomyTbl()})
            table->Clear();
    }

    template <class T>
    static Ref<T> Add(Node* parent, std::string name) {
        auto node = Make<T>();
        node->SetName(std::move(name));
        parent->AddChild(node);
        return node;
    }

    // Builds the nodes that the reward styles look up by name. Every place gets the same parts,
    // including eight numbered icons with a text each, so one board serves all styles.
    static Ref<Node> Board() {
        auto board = Add<Node>(Screen(), "Node_rewards");
        for (const char* name : {"Image_coin", "Image_gem", "Image_energy", "Image_props", "Image_prop1",
                                 "Image_prop2", "Image_prop3", "Image_prop_bg"}) {
            const Ref<Node> place = Add<ImageView>(board, name);
            Add<Text>(place, "Text_num");
            Add<ImageView>(place, "Image_light");
            Add<ImageView>(place, "Image_icon");
            for (int i = 1; i <= 8; ++i)
                Add<Text>(Add<ImageView>(place, "Image_icon" + std::to_string(i)).get(), "Text_num");
        }
        return board;
    }
    // The place and its text must exist; a wrong name would end in a null pointer.
    static std::string Words(const Node* board, const char* place) {
        return board->Child(place)->ChildAs<Text>("Text_num")->String();
    }

    // A reward of 40 coins, 5 gems and these props.
    const RewardInfo* Reward(const std::string& ids, const std::string& nums) {
        // Writes the tables, loads them and builds the wallet's and the reward list's data anew.
        // The lists of props come in the table's own form, such as "{9,1,18}". Each call replaces
        // what the one before had set up, so use the returned pointer before calling again.
        world.Write("economy.json", R"([{"ID": 7, "ProduceCoin": 40, "ProduceGem": 5}])");
        world.Write("reward.json", R"([{"ID": 1, "EconomyID": 7, "RewardPropIds": ")" + ids +
                                       R"(", "RewardPropNum": ")" + nums + R"("}])");
        StaticEconomyTbl::SharedStaticEconomyTbl()->Clear();  // it loads only once
        StaticEconomyTbl::SharedStaticEconomyTbl()->Load("economy.json");
        StaticRewardTbl::SharedStaticRewardTbl()->Load("reward.json");
        Wallet().Clear();
        Wallet().Initialize();
        PlayerLists::GetRewardList()->Initialize();
        return PlayerLists::GetRewardList()->reward(1);
    }
};

TEST_F(Rewards, ABoardSpreadsWhatItShows) {
    const Ref<Node> board = Board();
    // Three things stand 210 apart around 430, at 220, 430 and 640, with the middle one 20 higher.
    // The coins are 0 and get no place.
    ViewLogic::RefreshRewardNode(board, 0, 5, {1, 2}, {3, 4});
    EXPECT_EQ(board->Child("Image_gem")->Position(), (Vec2{220, 290}));
    EXPECT_EQ(board->Child("Image_prop1")->Position(), (Vec2{430, 310}));
    EXPECT_EQ(board->Child("Image_prop2")->Position(), (Vec2{640, 290}));
    EXPECT_EQ(Words(board, "Image_prop2"), "x4");

    // With a third prop the props no longer stand singly but share Image_props. Two things remain,
    // 235 apart at 310 and 545, and the single places must be hidden again.
    ViewLogic::RefreshRewardNode(board, 0, 5, {1, 2, 3}, {3, 4, 2});
    EXPECT_EQ(board->Child("Image_gem")->Position(), (Vec2{310, 290}));
    EXPECT_EQ(board->Child("Image_props")->Position(), (Vec2{545, 290}));
    EXPECT_EQ(Words(board, "Image_props"), "x2") << "that many of each";
    EXPECT_FALSE(board->Child("Image_prop1")->Visible());
    // Gives the animation time to end; the place must then be at its normal size.
    Secs(2);
    EXPECT_EQ(board->Child("Image_props")->Scale(), (Vec2{1, 1}));
}

// Runs four styles with four mixtures of money and eight lists of props, 128 boards in all, and
// compares the positions of what is visible on each.
TEST_F(Rewards, NoTwoThingsLieOnOnePoint) {
    const Ref<Node> board = Board();
    // The lists mix ordinary props with prop 9, which has a place of its own for energy, at the
    // start, in the middle and at the end.
    const std::vector<std::vector<int>> props{{},  {1},    {1, 2},    {1, 2, 3},
                                              {9}, {9, 1}, {2, 9, 1}, {1, 2, 3, 9}};
    const std::vector<std::function<void(int, int, const std::vector<int>&)>> styles{
        [&](int coins, int gems, const auto& ids) {
            ViewLogic::RefreshRewardNode(board, coins, gems, ids, ids);
        },
        [&](int coins, int gems, const auto& ids) {
            ViewLogic::RefreshRewardNode(board, coins, gems, ids, ids, true);
        },
        [&](int coins, int gems, const auto& ids) {
            ViewLogic::RefreshRewardNode2(board, coins, gems, ids, ids);
        },
        [&](int coins, int gems, const auto& ids) {
            ViewLogic::RefreshRewardNode3(board, coins, gems, ids, ids);
        }};
    for (size_t style = 0; style < styles.size(); ++style)
        for (int money = 0; money < 4; ++money)
            for (const std::vector<int>& ids : props) {
                // The board is used again and again, so old positions are wiped. A place that is
                // shown but not moved then stays at zero and is found below.
                for (const Ref<Node>& place : board->Children()) place->SetPosition({});
                // The two bits of money switch coins and gems: 0 gives neither, 1 only coins, 2
                // only gems, and 3 both. The ids serve as the counts too.
                styles[style](money & 1, money & 2, ids);
                std::vector<Vec2> places;
                for (const Ref<Node>& place : board->Children())
                    if (place->Visible() && place->Name() != "Image_prop_bg") {
                        EXPECT_NE(place->Position(), Vec2()) << "not placed";
                        // Each place is compared with those recorded before it, so a pair is
                        // looked at once and no place is compared with itself.
                        EXPECT_EQ(std::ranges::count(places, place->Position()), 0)
                            << place->Name() << " in style " << style << ", money " << money << ", "
                            << ids.size() << " props";
                        places.push_back(place->Position());
                    }
            }
}

TEST_F(Rewards, APropListedTwiceShowsBothCounts) {
    const Ref<Node> board = Board();
    // The two entries of prop 1 keep places of their own with x3 and x7 instead of being added up.
    // Prop 9 between them goes to the energy, 2 * 30 = 60 minutes or "1h", and takes no place from
    // the others.
    ViewLogic::RefreshRewardNode(board, 0, 0, {1, 9, 1}, {3, 2, 7});
    EXPECT_EQ(Words(board, "Image_prop1"), "x3");
    EXPECT_EQ(Words(board, "Image_prop2"), "x7");
    EXPECT_EQ(Words(board, "Image_energy"), "1h");
    EXPECT_EQ(board->Child("Image_energy")->Tag(), 9);
}

TEST_F(Rewards, TextsTellWhatIsInThem) {
    // The flag in the calls below leaves energy out of the counting. Without it index 0 is prop 9,
    // with it index 0 is prop 1 and index 1 is prop 18.
    const RewardInfo* reward = Reward("{9,1,18}", "{1,2,3}");
    EXPECT_EQ(reward->GetRewardPropNumStr(0, false), "30m");
    EXPECT_EQ(reward->GetRewardPropNumStr(0, true), "x2") << "without energy";
    // Three of a booster that lasts 60 minutes make 180 minutes, or 3 hours.
    EXPECT_EQ(reward->GetRewardPropNumStr(1, true), "3h");
    // With the energy left out only indexes 0 and 1 remain; one past the end gives an empty text.
    EXPECT_EQ(reward->GetRewardPropNumStr(2, true), "");
    EXPECT_EQ(reward->GetRewardEnergyTimeStr(), "30m");
    EXPECT_EQ(reward->GetRewardMainPropNum(), 2);
    EXPECT_EQ(reward->GetRewardPropIndex(18, true), 1);
    EXPECT_EQ(reward->GetRewardItemNumStr(), "x40") << "of the coins, whose icon stands beside it";
}

TEST_F(Rewards, TagsTellACitysCoinsFromTheRest) {
    for (int city : {1, 7, 30}) {
        // A coin's tag carries its city, and the way back must give the same number.
        const int tag = ViewLogic::GetCoinTag(city);
        EXPECT_TRUE(ViewLogic::IsCoinTag(tag));
        EXPECT_EQ(ViewLogic::GetCoinMapIdByTag(tag), city);
    }
    // Adding 0 turns the constants into plain int values, so all items of the list have one type.
    // For tags that aren't coins the city is 0.
    for (int tag : {ViewLogic::TAG_GEM + 0, ViewLogic::TAG_COUPON + 0, 0, 5}) {
        EXPECT_FALSE(ViewLogic::IsCoinTag(tag));
        EXPECT_EQ(ViewLogic::GetCoinMapIdByTag(tag), 0);
    }
}

class RewardGrid : public Rewards {
protected:
    // Adds the item that the grid copies for each reward. It lies beside Node_content, so the
    // content holds nothing but the copies that the tests count.
    RewardGrid() {
        const Ref<Node> item = Add<ImageView>(board, "Image_item");
        for (const char* name : {"Image_icon", "Image_light"}) Add<ImageView>(item, name);
        Add<Text>(item, "Text_num");
    }
    // Made after the base class has brought up the screen, and before content, which needs it as
    // its parent. Keep the two in this order.
    const Ref<Node> board = Add<Node>(Screen(), "Node_rewards");
    const Ref<Node> content = Add<Node>(board, "Node_content");
};

TEST_F(RewardGrid, ItemsStandInRowsOfFive) {
    // City 3 has 0 coins and must be left out, so seven entries give six items: gems, coupons, the
    // coins of city 2 and three props.
    ViewLogic::RefreshRewardNodeEx(board, {.coins = {{2, 10}, {3, 0}},
                                           .gems = 4,
                                           .coupons = 5,
                                           .prop_ids = {1, 2, 18},
                                           .prop_nums = {1, 2, 3}});
    std::vector<int> tags;
    std::vector<std::string> words;
    for (const Ref<Node>& item : content->Children()) {
        tags.push_back(item->Tag());
        words.push_back(item->ChildAs<Text>("Text_num")->String());
    }
    EXPECT_THAT(tags,
                ElementsAre(ViewLogic::TAG_GEM, ViewLogic::TAG_COUPON, ViewLogic::GetCoinTag(2), 1, 2, 18));
    EXPECT_THAT(words, ElementsAre("4", "5", "10", "x1", "x2", "3h"));
    // The fifth item ends the first row at x 380. The sixth starts the next one at -380, lower by
    // 180.
    EXPECT_EQ(content->Children()[4]->Position(), (Vec2{380, 160}));
    EXPECT_EQ(content->Children()[5]->Position(), (Vec2{-380, -20}));
}

TEST_F(RewardGrid, CoinsShowTheirCity) {
    world.Write("maps.json",
                R"([{"ID": 1, "IconID": 61}, {"ID": 2, "IconID": 62}, {"ID": 3, "IconID": 63}])");
    world.Write("pictures.json", R"([{"ID": 61, "File": "one.png"}, {"ID": 62, "File": "two.png"},
                                     {"ID": 63, "File": "three.png"}])");
    // The pictures have to be there as real PNG files, since the grid puts them into its image
    // views.
    for (const char* picture : {"one.png", "two.png", "three.png"})
        world.Write(picture, EncodePng(Filled(2, 2, kWhite)));
    StaticMapTbl::SharedStaticMapTbl()->Clear();  // it loads only once
    StaticMapTbl::SharedStaticMapTbl()->Load("maps.json");
    StaticResTbl::SharedStaticResTbl()->Load("pictures.json");
    UserInfo::SharedUserInfo()->are_hot_contents_off_ = true;  // no city waits for a pack
    MapList& cities = *PlayerLists::GetMapList();
    cities.Initialize();
    cities.map(2)->is_open = true;
    cities.map(3)->is_open = false;
    const RewardGoods goods{.coins = {{1, 10}, {2, 10}, {3, 10}}};
    ViewLogic::RefreshRewardNodeEx(board, goods);
    std::vector<std::string> shown;
    for (const Ref<Node>& each : content->Children())
        shown.push_back(each->ChildAs<ImageView>("Image_icon")->File());
    // City 3 is closed, so its coins borrow the picture of city 2.
    EXPECT_THAT(shown, ElementsAre("one.png", "two.png", "two.png")) << "a closed city has none yet";
    // The fixture's destructor doesn't clear these, so the test does it itself.
    cities.Clear();
    StaticMapTbl::SharedStaticMapTbl()->Clear();
    StaticResTbl::SharedStaticResTbl()->Clear();
}

TEST_F(RewardGrid, ManyItemsScroll) {
    RewardGoods goods;
    // Fills the grid with that many copies of prop 1 and returns the scroll view it made. A
    // further call replaces that view, so a pointer from an earlier call must not be used any
    // more.
    const auto view = [&](size_t count) {
        goods.prop_ids.assign(count, 1);
        goods.prop_nums.assign(count, 1);
        ViewLogic::RefreshRewardWithScrollView(board, goods);
        return dynamic_cast<ScrollView*>(content->Children().at(0).get());
    };
    const ScrollView* six = view(6);
    EXPECT_FALSE(six->TouchOn());
    // Six items fit in two rows of three, 210 apart and 160 from row to row, so there is nothing
    // to scroll.
    EXPECT_EQ(six->Children()[0]->Position(), (Vec2{210, 256}));
    EXPECT_EQ(six->Children()[5]->Position(), (Vec2{630, 96}));
    const ScrollView* twelve = view(12);
    // The new scroll view must take the place of the old one and not be added to it.
    EXPECT_EQ(content->Children().size(), 1);
    EXPECT_TRUE(twelve->TouchOn());
    // More items make the container wider, so the grid scrolls sideways.
    EXPECT_GT(twelve->ContainerSize().x, 900);
}

// Sets up a bubble with an item to copy, in the parts that the tips functions take. The copies
// become the bubble's children, and Places reads where they stand from left to right.
class Tips : public Rewards {
protected:
    Tips() {
        parts.tips = tips;
        parts.bubble = bubble;
        parts.item = item;
        bubble->SetSize({300, 100});
        item->SetSize({80, 80});
        item->SetPins({.place = {0.5f, 0.5f}});  // as in layouts
        Add<Text>(Add<ImageView>(item, "Image_num").get(), "Text_num");
    }
    std::vector<float> Places() const {
        std::vector<float> places;
        for (const Ref<Node>& each : bubble->Children()) places.push_back(each->Position().x);
        return places;
    }
    // Looks at the last copy, which is the last reward in the bubble.
    std::string LastWords() const {
        return bubble->Children().back()->Child("Image_num")->ChildAs<Text>("Text_num")->String();
    }
    const Ref<Node> tips = Add<Node>(Screen(), "Node_info");
    const Ref<ImageView> bubble = Add<ImageView>(tips, "Image_info");
    const Ref<ImageView> item = Add<ImageView>(tips, "Image_template");
    RewardTipsParts parts;
};

TEST_F(Tips, TheBubbleGrowsAroundItsItems) {
    ViewLogic::RefreshRewardTips(Goods(Reward("{1,18,2}", "{1,1,1}")), parts, {700, 300}, 1);
    // The first item's middle lies half its width of 80 plus a margin of 30 from the edge, at 70.
    // The next ones follow every 85, which is the width and a gap of 5.
    const float first = 80 / 2 + 30, step = 80 + 5;
    // Extra room for wide texts: 35 after the coins, 20 after the gems and 20 after prop 18, which
    // lasts for a time. The middles are thus at 70, 190, 295, 380 and 485.
    const float money = 35 + 20, lasting = 20;
    EXPECT_THAT(Places(), ElementsAre(first, first + step + 35, first + 2 * step + money,
                                      first + 3 * step + money, first + 4 * step + money + lasting));
    // In numbers 70 + 400 + 20 + 55 + 20 = 565.
    EXPECT_EQ(bubble->Size().x, first + 5 * 80 + 4 * 5 + money + lasting);
    EXPECT_FLOAT_EQ(bubble->Position().x, -0.35f * bubble->Size().x);

    // This form adds no extra room, so the items stand at 70, 155, 240 and 325. Two of prop 9 are
    // one item that shows 2 * 30 minutes as "1h".
    ViewLogic::RefreshRewardTips2(Goods(Reward("{1,9}", "{1,2}")), parts, {700, 300}, 2);
    EXPECT_THAT(Places(), ElementsAre(first, first + step, first + 2 * step, first + 3 * step));
    EXPECT_EQ(LastWords(), "1h") << "the time of both";
}

TEST_F(Tips, TheScreensEdgesPushTheBubbleBack) {
    const Goods goods(Reward("{1,2,3}", "{1,1,1}"));
    const float width = Stage::Get().VisibleSize().x;
    tips->SetScale(0.5f);  // as an animation may begin
    // One place is 20 from the left edge and one 20 from the right, where half of the bubble would
    // stick out.
    for (float place : {20.f, width - 20}) {
        ViewLogic::RefreshRewardTips3(goods, parts, {place, 300}, 2);
        // The bubble's ends are measured in the world, which takes in the half scale of its
        // parent. A shift worked out without that scale would miss the screen's edge.
        const float left = bubble->ToWorld(Vec2{}).x;
        const float right = bubble->ToWorld(Vec2{bubble->Size().x, 0}).x;
        EXPECT_NEAR(place < 100 ? left : right, place < 100 ? 0 : width, 0.01f);
    }
}

TEST_F(Tips, UnderTheScreensTitlesTheBubbleHangsBelow) {
    bubble->SetAnchor({0.5f, 0.5f});
    bubble->SetPosition(0, 70);
    // The high place comes between two equal low ones, so the last round shows that the bubble
    // goes back up after it has hung below.
    for (const float top : {300.f, 560.f, 300.f}) {
        parts.below = Vec2{700, top - 100};
        ViewLogic::RefreshRewardTips3(Goods(Reward("{1}", "{1}")), parts, {700, top}, 2);
        // The anchor is in the middle, so the lower edge is 50 under it. At 300 the bubble stands
        // above, with its edge at 300 + 70 - 50 = 320. At 560 it hangs from the point below, at
        // 460 - 70 - 50 = 340.
        EXPECT_FLOAT_EQ(bubble->ToWorld(Vec2{}).y, top == 560 ? top - 100 - 70 - 50 : top + 70 - 50);
    }
}

TEST_F(Tips, OneIsOpenUntilItsThingOrAnythingElseIsTouched) {
    const Ref<Node> box = Add<Node>(Screen(), "Image_box"), other = Add<Node>(Screen(), "Image_other");
    for (Node* thing : {box.get(), other.get()}) thing->SetSize({100, 100});
    // Moves the second thing clear of the first, so a touch in the middle of one never counts as a
    // touch on the other.
    other->SetPosition(200, 0);
    // Follows the order of a real tap: the touch is told to the open tip first, then the thing
    // toggles it. The result is whether the tip is open now.
    const auto tap = [&](Node* thing) {
        OpenTip::TouchScreen(thing->ToWorld(Vec2{50, 50}));
        return OpenTip::Toggle(tips, thing);
    };
    EXPECT_TRUE(tap(box) && tips->Visible());
    EXPECT_FALSE(tap(box) || tips->Visible());
    // The touch on the other thing closes the tip of the first, so the toggle opens it again. If
    // the tip stayed open through the touch, the toggle might close it instead.
    EXPECT_TRUE(tap(box) && tap(other) && tips->Visible());
    OpenTip::TouchScreen({500, 500});
    EXPECT_FALSE(tips->Visible());
}

}  // namespace
