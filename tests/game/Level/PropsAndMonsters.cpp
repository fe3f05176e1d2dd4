// Props and monsters as table rows describe them, and what they do to each other.
#include <fstream>

#include "Implementary/Data/Dynamic/Core/Items/MonsterList.h"
#include "Implementary/Data/Dynamic/Core/Items/PropList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/AniTbl.h"
#include "Implementary/GameObject/Monster/GameInvisibilityMonster.h"
#include "Implementary/GameObject/Monster/GameLivelyMonster.h"
#include "Implementary/GameObject/Monster/GameSkinMonster.h"
#include "Implementary/GameObject/Monster/MonsterCollection.h"
#include "Implementary/GameObject/Prop/GameCellsProp.h"
#include "Implementary/GameObject/Prop/GameLivelyProp.h"
#include "Implementary/GameObject/Prop/PropCollection.h"
#include "engine/input/Keys.h"
#include "engine/render/Effects.h"
#include "engine/widgets/ImageView.h"
#include "tests/game/WholeGame.h"

namespace {

// Builds props and monsters from table rows that the test writes, so that the game's own loaders
// and classes do the work. Prop() and Monster() only collect: JSON rows go into four strings, and
// a maker for the object goes into a list. Begin() writes the strings to files, loads the tables,
// runs the makers and makes the objects active; after it, TheProp() and TheMonster() reach them.
// Ids count from 1 in the rows and in the tests but from 0 in the collections, hence the id - 1 in
// many places.
class PropsAndMonsters : public WholeGame {
protected:
    void SetUp() override {
        ASSERT_TRUE(StartToTitle());
        ConfigManager::SharedConfigManager()->LoadGame(User().cur_langue_id_);
    }
    void TearDown() override {
        LevelProps().ClearGameProps();
        LevelMonsters().ClearGameMonsters();
    }

    // The Ref made here ends with the call, so the returned raw pointer stays valid through its
    // parents: the frame holds the picture and the screen holds the frame. The anchor in the
    // middle makes `place` the centre of the 100 by 100 picture.
    static ImageView* Picture(Vec2 place) {
        const Ref<ImageView> node = Make<ImageView>();
        node->SetSize({100, 100});
        node->SetAnchor({0.5f, 0.5f});
        node->SetPosition(place);
        auto frame = Make<Node>();
        auto sign_frame = Make<ImageView>();
        sign_frame->SetName("Image_fufil");
        auto sign = Make<ImageView>();
        sign->SetName("Image_right");
        sign_frame->AddChild(sign);
        frame->AddChild(sign_frame);
        frame->AddChild(node);
        CurrentScreen()->AddChild(frame, 1000);
        return node.get();
    }
    // Entries in braces are joined by dots: "[{4,1}.{4,2}]" gives a prop two targets, found at
    // targets()[0] and targets()[1].
    struct Rows {
        std::string targets = {}, events = {}, second = {};  // second: events of the prop's second row
    };
    // Adds the rows of a prop. Begin() makes the prop, once all rows are known.
    template <class Kind = GameLivelyProp>
    void Prop(int id, Vec2 place, const Rows& rows, int sub_type = 1) {
        const std::string number = std::to_string(id);
        Add(props, "{\"ID\": " + number + ", \"SubType\": " + std::to_string(sub_type) +
                       ", \"SubID\": " + number + ", \"Targets\": \"" + rows.targets +
                       "\", \"HandleEvents\": \"" + rows.events + "\"}");
        // The second row goes to a different table by sub type: 1 to the handlers, anything else
        // to the cells. Its ClassID equals the SubID above, which ties the two rows together.
        Add(sub_type == 1 ? handlers : cells,
            "{\"ClassID\": " + number + ", \"HandleEvents\": \"" + rows.second + "\"}");
        // The maker copies its arguments, because it runs in Begin(), long after this call has
        // returned. It cannot run sooner: static_prop(id) finds its row only when the table has
        // been loaded.
        make.push_back([=] {
            PlayerLists::GetItemList()->Put(
                id - 1, Make<PropInfo>(StaticPropTbl::SharedStaticPropTbl()->static_prop(id)));
            const Ref<Kind> prop = Kind::Create();
            prop->InitProp(id - 1, Picture(place));
            if (sub_type == 1) prop->RegisterTouchListener();
            Place(LevelProps().game_props(), id, Ref<GameProp>(prop.get()));
        });
    }
    // `more` is pasted in as raw JSON after the events, so it must begin with a comma, as in `,
    // "AniID": "{...}"`.
    template <class Kind = GameLivelyMonster>
    void Monster(int id, Vec2 place, const std::string& events, const std::string& more = {}) {
        Add(monsters,
            "{\"ClassID\": " + std::to_string(id) + ", \"EventsParm\": \"" + events + "\"" + more + "}");
        make.push_back([=] {
            PlayerLists::GetMonsterList()->Put(
                id - 1, Make<MonsterInfo>(StaticMonsterTbl::SharedStaticMonsterTbl()->static_monster(id)));
            const Ref<Kind> monster = Kind::Create();
            monster->InitMonster(id - 1, Picture(place));
            Place(LevelMonsters().game_monsters(), id, Ref<GameMonster>(monster.get()));
        });
    }
    void Begin() {
        // Objects of an earlier round go before the tables under them are loaded anew.
        LevelProps().ClearGameProps();
        LevelMonsters().ClearGameMonsters();
        StaticPropTbl::SharedStaticPropTbl()->Load(File("props", props), File("handlers", handlers),
                                                   File("cells", cells));
        StaticMonsterTbl::SharedStaticMonsterTbl()->Load(File("monsters", monsters));
        for (const auto& one : make) one();
        // Emptying the makers and the rows lets a test describe and begin another round, as the
        // loops over events do; otherwise the old rows would be loaded again with the new ones.
        make.clear();
        props = handlers = cells = monsters = {};
        LevelMonsters().MonstersGoActive();
        LevelProps().PropsGoReady(kAllProps);
        LevelProps().PropsGoActive(kAllProps);
        Play(0.1f);
    }
    // Needs Begin() to have run. The cast is to a reference, so a Kind that does not fit throws
    // std::bad_cast instead of giving null.
    template <class Kind = GameLivelyProp>
    static Kind& TheProp(int id) {
        return dynamic_cast<Kind&>(*LevelProps().game_prop(id - 1));
    }
    template <class Kind = GameLivelyMonster>
    static Kind& TheMonster(int id) {
        return dynamic_cast<Kind&>(*LevelMonsters().game_monster(id - 1));
    }
    static Vec2 PlaceOf(const GameObject& object) { return object.node()->Position(); }

private:
    static void Add(std::string& rows, const std::string& row) { rows += (rows.empty() ? "" : ", ") + row; }
    std::string File(const std::string& name, const std::string& rows) {
        const std::string path = disk / (name + ".json");
        // The stream is a temporary that closes at the end of this statement, so the file is
        // complete before a loader opens it.
        std::ofstream(path) << "[" << rows << "]";
        return path;
    }
    template <class List, class Thing>
    static void Place(List& list, int id, Thing thing) {
        if (static_cast<int>(list.size()) < id) list.resize(static_cast<size_t>(id));
        list[static_cast<size_t>(id - 1)] = std::move(thing);
    }

    std::string props, handlers, cells, monsters;
    std::vector<std::function<void()>> make;
};

constexpr const char* kMovable = "[{50}.{53}.{54}.{55}]";
// The places are 400 and 500 apart and the pictures 100 wide, so nothing overlaps until a test
// moves it.
constexpr Vec2 kHere{300, 300}, kThere{700, 300}, kAside{1200, 300};

TEST_F(PropsAndMonsters, EachMoveOverAMonsterIsAHitUntilItIsDone) {
    Prop(1, kHere, {"[{4,1}]", kMovable, "[{119,6}]"});
    Monster(1, kThere, "[{107,3}]");
    Begin();
    GameLivelyProp& sponge = TheProp(1);
    GameLivelyMonster& spot = TheMonster(1);
    ASSERT_TRUE(sponge.IsOnActive() && spot.IsOnActive());

    Touches& touches = Touches::Get();
    touches.Begin(1, kHere);
    // This first move brings the sponge over but scores nothing. The loop then moves by one more
    // unit each time, and the monster, whose row asks for 3 hits, must be unfinished before the
    // third of those moves and done right after it.
    touches.Move(1, kThere);  // the sponge arrives only after this move
    for (int hits = 1; hits <= 3; ++hits) {
        EXPECT_FALSE(spot.info()->IsHitDone()) << hits;
        touches.Move(1, kThere + Vec2{static_cast<float>(hits), 0});
    }
    EXPECT_TRUE(spot.info()->IsHitDone());
    touches.End(1);
    Play(0.1f);
    EXPECT_TRUE(spot.IsOnDone());
    // One second is enough for the released sponge to travel home, unlock and show its sign.
    Play(1);
    EXPECT_EQ(PlaceOf(sponge), kHere);
    EXPECT_TRUE(sponge.IsOnActive() && !sponge.is_locked());
    EXPECT_TRUE(sponge.GetFulfilSign()->Visible());

    // No frame passes between the two calls, so a reset that was merely planned for later would
    // come too late and fail the checks below.
    LevelProps().PropsGoReady(kAllProps);
    LevelProps().PropsGoActive(kAllProps);
    Play(0.05f);
    EXPECT_TRUE(sponge.IsOnActive());
    EXPECT_FALSE(sponge.IsTargetsAllClear()) << "ready forgets, also right before active";
    EXPECT_FALSE(sponge.GetFulfilSign()->Visible());
}

// The two targets show two ways of forgetting. The refused hit drops the mark of its own target at
// once, and since the finger is still down the sponge goes back to being dragged, unlocked. The
// mark of the second target is left for the release to drop.
TEST_F(PropsAndMonsters, ARefusedHitEndsAtOnceAndAReleaseForgetsWhatWasMet) {
    Prop(1, kHere, {"[{4,1}.{4,2}]", kMovable, "[{119,6}]"});
    Monster(1, kThere, "[{107,1}]");
    Monster(2, kThere, "[{107,1}]");
    Begin();
    GameLivelyProp& sponge = TheProp(1);
    sponge.UserTouchBegin(0, kHere);
    TheMonster(1).GoGone();  // refuses hits from now on
    // Marks both monsters as met by hand, so the test needs no real collision.
    sponge.targets()[0].hit = sponge.targets()[1].hit = true;
    sponge.OnHit(&TheMonster(1));
    EXPECT_EQ(sponge.state(), GamePhaseObject::kControl);
    EXPECT_FALSE(sponge.is_locked() || sponge.targets()[0].hit);
    sponge.UserTouchEnd(0, kHere);
    Play(0.6f);
    EXPECT_FALSE(sponge.targets()[1].hit);
}

// Unlike in the test before, no finger holds the prop, so no release will follow to send it home.
// The refused hit itself has to bring it back from kThere.
TEST_F(PropsAndMonsters, APropWhoseMonsterHasGoneComesHome) {
    Prop(1, kHere, {"[{4,1}]", kMovable});
    Monster(1, kThere, "[{107,3}]");
    Begin();
    GameLivelyProp& sponge = TheProp(1);
    sponge.OnTouch();
    sponge.OnTrigger(&TheMonster(1));
    sponge.GoPos(kThere);
    TheMonster(1).GoGone();  // refuses hits from now on
    sponge.targets()[0].hit = true;
    sponge.OnHit(&TheMonster(1));
    Play(3);
    EXPECT_EQ(PlaceOf(sponge), kHere);
}

TEST_F(PropsAndMonsters, TwoPropsThatWaitForAThirdBothComeFree) {
    // Props 1 and 2 differ in place alone, and both name prop 3 in their last event.
    for (const int id : {1, 2}) Prop(id, id == 1 ? kHere : kThere, {"", "[{53}.{54}.{55}.{56,3}]", ""});
    Prop(3, kAside, {"[{4,1}]", kMovable, ""});
    Monster(1, {1200, 600}, "[{107,1}]");
    Begin();
    GameProp &a = TheProp(1), &b = TheProp(2);
    EXPECT_FALSE(a.UserTouchBegin(0, kHere));
    // The second touch comes 0.2 seconds after the first, so the two waits overlap. Both must end:
    // if the end of one wait cancelled the other, a prop would stay locked after the 1.5 seconds
    // below.
    Play(0.2f);
    EXPECT_FALSE(b.UserTouchBegin(0, kThere));
    EXPECT_TRUE(a.is_locked() && b.is_locked());
    Play(1.5f);
    EXPECT_FALSE(a.is_locked() || b.is_locked());
}

TEST_F(PropsAndMonsters, AWindowCoversThePropWhereverItGoes) {
    Prop(1, kHere, {"", kMovable, ""});
    Monster<GameInvisibilityMonster>(1, kThere, "[{500,1,1,1}]");
    Begin();
    auto& ghost = TheMonster<GameInvisibilityMonster>(1);
    Node* node = ghost.node();
    const Ref<Node> picture = Make<ImageView>();
    node->AddChild(picture);
    // The second turn reuses the same monster and node after Clear(), which shows whether the
    // first turn was fully undone.
    for (int turn = 0; turn < 2; ++turn) {
        ghost.GoReady();
        ghost.GoActive();
        Play(0.1f);
        auto* clip = dynamic_cast<ClipNode*>(picture->Parent());
        ASSERT_TRUE(clip);
        // Between the clip and the monster's node there is one layer. Wrapping the picture again
        // without unwrapping it first would put the clip deeper.
        EXPECT_EQ(clip->Parent()->Parent(), node) << "one window, also after the second turn";
        // The target differs by turn, (700, 320) and then (730, 320), so a window left where it
        // was in the first turn would miss the prop by 30.
        TheProp(1).GoPos(kThere + Vec2{static_cast<float>(turn * 30), 20});
        Play(0.05f);
        const Vec2 middle = clip->Mask()->Position();
        // The mask's position is local to the clip, so it is turned into world coordinates before
        // it is compared with the middle of the prop. The small tolerance allows for float
        // rounding.
        EXPECT_NEAR((clip->ToWorld(middle) - TheProp(1).GetObjAreaInWorld().Middle()).Length(), 0, 0.01);
        ghost.Clear();
        EXPECT_EQ(picture->Parent(), node);
        ghost.InitMonster(0, node);
    }
}

TEST_F(PropsAndMonsters, ADressedMonsterShowsHoweverSoonItWasUndressed) {
    constexpr int kGem = 20000, kCoin = 20104;
    // Sub type 2 sends the second row to the cells table and leaves out the touch listener; the
    // test dresses the doll by calling the cell directly.
    Prop<GameCellsProp>(1, kHere, {"[{4,1}]", "", "[{302,-1}]"}, 2);
    Monster<GameSkinMonster>(1, kThere, "[{200}.{201}]");
    Begin();
    auto& cell = TheProp<GameCellsProp>(1);
    auto& doll = TheMonster<GameSkinMonster>(1);
    cell.DressUp(kGem);
    const std::string dressed = doll.image_node()->File();
    EXPECT_FALSE(dressed.empty());
    cell.DressDown();
    // The new look comes 0.1 seconds after the undressing began. Half a second later nothing of
    // the undressing may show: the doll is visible at full opacity.
    Play(0.1f);
    cell.DressUp(kCoin);
    Play(0.5f);
    EXPECT_TRUE(doll.IsVisible() && doll.node()->Opacity() == 255);
    EXPECT_NE(doll.image_node()->File(), dressed);
    // A look of -1 must leave the doll as it is, with kCoin still on.
    cell.DressUp(-1);
    EXPECT_EQ(doll.info()->look, kCoin);
}

// Prop 1 or monster 1 handles the event, which may act on the other props and monsters.
TEST_F(PropsAndMonsters, EveryEventDoesWhatItsRowSays) {
    // Tells how far a prop is from its starting x. The 500 in the rows below takes prop 2 from x
    // 700 to x 1200, where monster 1 stands.
    const auto moved = [](int id) { return PlaceOf(TheProp(id)).x - TheProp(id).initial_pos().x; };
    const auto clear = [] { TheProp(1).targets()[0].clear = true; };
    using Test = std::function<bool()>;
    // The arrays `props` and `monsters` in this test hide the fixture's strings of the same names;
    // Prop() and Monster() still fill the strings.
    const struct {
        int event;
        std::string row;
        float secs;  // to play before `changed` is asked
        Test changed;
        // Brings about the state that the event needs or is to undo. Rows that need none leave it
        // empty.
        Callback before = {};
    } props[] = {
        {102, "{102,2}", 0, [] { return !TheProp(2).IsVisible(); }},
        {103, "{103,2}", 0, [] { return TheProp(2).IsVisible(); }, [] { TheProp(2).Sleep(); }},
        {109, "{109}", 0.1f, [&] { return moved(1) == 0; }, [] { TheProp(1).GoPos({}); }},
        {120, "{120,2}", 0, [&] { return moved(2) == 500; }},
        {121, "{121,2}", 0.6f, [&] { return moved(2) == 500; }},
        {123, "{123,2,300}", 0, [&] { return moved(2) == -300; }},
        {124, "{124,2,300}", 0.6f, [&] { return !TheProp(2).IsVisible() && moved(2) == 300; }},
        {125, "{125,2}", 0, [] { return TheProp(2).IsOnHit(); }},
        {126, "{126,2}", 0, [] { return TheProp(2).IsOnDone(); }},
        {127, "{127}", 0, [] { return TheProp(1).IsOnHit(); }},
        {128, "{128,2}", 0, [] { return TheProp(2).IsOnTrigger(); }},
        {131, "{131,2}", 0, [] { return TheProp(2).IsOnHit(); }, [] { TheProp(2).OnTrigger(nullptr); }},
        {132, "{132,2}", 0, [] { return TheProp(2).is_locked(); }},
        {133, "{133,2}", 0, [] { return !TheProp(2).IsOnHit(); }, [] { TheProp(2).OnHit(nullptr); }},
        {136, "{136}", 0, [] { return TheProp(1).IsOnHit(); }, [] { TheProp(1).OnTrigger(nullptr); }},
        {140, "{140,2}", 0, [] { return TheProp(2).is_locked(); }, clear},
        {141, "{141,1}", 0, [] { return TheMonster(1).IsOnDone(); }, clear},
        {145, "{145,2,300}", 0.6f, [] { return !TheProp(2).IsVisible(); }}};
    for (const auto& [event, row, secs, changed, before] : props) {
        Prop(1, kHere, {"[{4,1}]", kMovable, "[" + row + "]"});
        Prop(2, kThere, {"", "[{51}]", ""});
        Monster(1, kAside, "[{107,1}]");
        Begin();
        ::Run(before);
        // Asked before the event too, so a row whose condition held from the start cannot pass.
        EXPECT_FALSE(changed()) << event;
        TheProp(1).HandleFsmEvent(event);
        if (secs > 0) Play(secs);
        EXPECT_TRUE(changed()) << event;
    }

    const auto has_picture = [](int id) { return !TheMonster(id).image_node()->File().empty(); };
    // These events must take effect within the call, as no frame is played before the check.
    const struct {
        int event;
        std::string row;
        Test changed;
    } monsters[] = {{16, "{16,2,20000}", [&] { return has_picture(2); }},
                    {104, "{104,2,1}", [&] { return has_picture(1); }},
                    {116, "{116,1}", [] { return !TheMonster(1).touchable(); }},
                    {119, "{119}", [] { return TheMonster(1).info()->IsHitDone(); }},
                    {121, "{121,1}", [] { return TheProp(1).IsOnHit(); }}};
    for (const auto& [event, row, changed] : monsters) {
        Prop(1, kHere, {"", kMovable, ""});
        Monster(1, kThere, "[{107,1}." + row + "]");
        // Monster 2 carries a row that names monster 1, {16,1,20000}. Event 104 needs it: it is
        // handled by monster 1, names monster 2, and is judged by the picture on monster 1.
        Monster(2, kAside, "[{107,1}.{102}.{16,1,20000}]");
        Begin();
        TheMonster(1).HandleFsmEvent(event);
        EXPECT_TRUE(changed()) << event;
    }
}

TEST_F(PropsAndMonsters, AThrownMonsterHangsUnderThePropThatTakesIt) {
    Prop(1, kHere, {"[{4,1}]", kMovable, "[{119,6}]"});
    Monster(1, kThere, "[{107,1}.{116,1}]");
    Begin();
    // Right after Begin() the monster is still on its way, so the hit may not count yet.
    EXPECT_FALSE(TheMonster(1).info()->IsHitDone());
    Play(1);
    EXPECT_EQ(TheMonster(1).node()->Parent(), TheProp(1).node());
    EXPECT_TRUE(TheMonster(1).info()->IsHitDone() && TheProp(1).IsTargetsAllClear());
    // The prop gets its target cleared without going through a hit of its own.
    EXPECT_FALSE(TheProp(1).IsOnHit());
}

TEST_F(PropsAndMonsters, ATriggerRepeatsByItselfAndItsPropHearsOfOne) {
    std::ofstream(disk / "bell.json")
        << R"({"bones": [{"name": "root"}], "slots": [], "skins": {"default": {}}, "animations": {"ring":
             {"frames": 12, "events": [{"frame": 2, "name": "trigger_start"}, {"frame": 6, "name": "trigger_sign"},
             {"frame": 10, "name": "trigger_end"}]}}})";
    // The same number stands as text in the animation row and in the monster's AniID below; the
    // three must change together.
    constexpr int kRings = 999001;
    SetRows(*AniTbl::SharedAniTbl(), R"([{"ID": 999001, "Type": 1, "AniFilePath": ")" + disk / "bell.json" +
                                         R"(", "AniFileName": "bell", "AniName": "ring"}])");
    Prop(1, kHere, {"[{4,1}]", "[{51}.{53}.{54}.{55}]", ""});
    Monster(1, kAside, "[{101,1}.{115,2}.{114,1}]", R"(, "AniID": "{999001,0,0,0,0}")");
    Begin();
    GameLivelyMonster& bell = TheMonster(1);
    Armature* figure = AnimationTools::SharedAnimationTools()->AddAnimation(kRings, CurrentScreen());
    ASSERT_TRUE(figure);
    // The monster came with a plain picture from Monster(). It is cleared and set up again on the
    // animated figure, whose frame events drive the trigger; the figure could be made only after
    // its row was in the table.
    bell.Clear();
    bell.InitMonster(0, figure);
    Play(0.1f);
    ASSERT_TRUE(bell.OnCollision(&TheProp(1)));
    // After half a second the trigger is still running, so the prop may not have been told yet.
    // After two seconds in total it is over and the prop's one target is clear.
    Play(0.5f);
    EXPECT_TRUE(bell.IsOnTrigger());
    EXPECT_FALSE(TheProp(1).IsTargetsAllClear());
    Play(1.5f);
    EXPECT_TRUE(bell.IsOnActive() && bell.info()->IsTriggerDone());
    EXPECT_TRUE(TheProp(1).IsTargetsAllClear());
}

// There is no expectation at the end: the test passes if the two seconds after the clearing run
// through. Anything the prop or the monster had planned must have gone with them, or it would call
// into destroyed objects.
TEST_F(PropsAndMonsters, ObjectsAreGoneWithAllThatTheyHadPlanned) {
    Prop(1, kHere, {"[{4,1}]", kMovable, "[{115}.{119,6}]"});
    Monster(1, kThere, "[{107,1}.{116,1}]");
    Begin();
    TheProp(1).OnTrigger(&TheMonster(1));
    Play(0.1f);
    LevelProps().ClearGameProps();
    LevelMonsters().ClearGameMonsters();
    // A shake sent after the clearing reaches any listener that was left behind.
    Accelerometer::Get().Inject({2, 2, 2, 1});
    Play(2);
}

}  // namespace
