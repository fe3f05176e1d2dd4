// Views show figures by their id in a table: skeletons, armatures, particles.
#include <rapidjson/document.h>

#include "Implementary/Data/Static/Assets/AniTbl.h"
#include "Implementary/Data/Static/Assets/ParticleTbl.h"
#include "Implementary/Screen/AnimationTools.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/ViewAdapterUtils.h"
#include "Implementary/Screen/ViewLogic.h"
#include "engine/animation/Skeleton.h"
#include "engine/render/Particles.h"
#include "tests/TempRoot.h"
#include "tests/engine/scene/OnStage.h"

namespace {

// IDs of rows in the animation table below. Type 2 rows are skeletons, type 1 armatures and type 3
// timelines of layouts. kLid and kLidOnce name the same movement and differ in their number alone.
constexpr int kWave = 1, kNod = 2, kLid = 3, kPuff = 4, kLidOnce = 947;
constexpr int kBow = 5, kOpen = 6;  // in the animation table, but not in the figures' files

// Puts a few tiny figures on a stage: files in a temporary folder, table rows that point to them,
// and one parent node to hold them.
class Figures : public OnStage {
protected:
    Figures() {
        // The hand is a square of 10 by 10 on a bone at (20, 100). "wave" turns that bone for 60
        // frames; "nod" lasts 30 and moves nothing, which keeps the hand's place easy to work out.
        folder_.Put("cook.json", R"({
            "bones": [{"name": "body"}, {"name": "arm", "parent": "body", "x": 20, "y": 100}],
            "slots": [{"name": "hand", "bone": "arm", "attachment": "hand"}],
            "skins": {"default": {"hand": {"hand": {"polygon": [0, 0, 10, 0, 10, 10, 0, 10]}}}},
            "animations": {"wave": {"frames": 60, "bones": {"arm": {"rotate": [[0, 0], [60, 90]]}}},
                           "nod": {"frames": 30, "bones": {"body": {"move": [[0, [0, 0]], [30, [0, 0]]]}}}}})");
        folder_.Put("box.json", R"({"bones": [{"name": "lid"}], "slots": [], "skins": {"default": {}},
            "animations": {"turn": {"frames": 90, "loop": true, "bones": {"lid": {"rotate": [[0, 0], [90, 90]]}}}}})");
        // Moves 60 to the right in 30 frames, so 2 per frame at normal speed.
        folder_.Put("puff.json", R"({"size": [0, 0], "children": [{"name": "Node_puff"}],
            "timeline": {"tracks": {"Node_puff": {"move": [[0, [0, 0]], [30, [60, 0]]]}}}})");
        folder_.Put("particles/steam.json", "{}");
        Load(*AniTbl::SharedAniTbl(), R"([
            {"ID": 1, "Type": 2, "AniFilePath": "cook.json", "AniFileName": "", "AniName": "wave"},
            {"ID": 2, "Type": 2, "AniFilePath": "cook.json", "AniFileName": "", "AniName": "nod"},
            {"ID": 3, "Type": 1, "AniFilePath": "box.json", "AniFileName": "box", "AniName": "turn"},
            {"ID": 4, "Type": 3, "AniFilePath": "puff.json"},
            {"ID": 5, "Type": 2, "AniFilePath": "cook.json", "AniFileName": "", "AniName": "bow"},
            {"ID": 6, "Type": 1, "AniFilePath": "box.json", "AniFileName": "box", "AniName": "open"},
            {"ID": 947, "Type": 1, "AniFilePath": "box.json", "AniFileName": "box", "AniName": "turn"}])");
        Load(*ParticleTbl::SharedParticalTbl(),
             R"([{"ID": 1, "Name": "steam", "ResFilePath": "particles/steam.json"}])");
        // Size and anchor put the parent's anchor point at (100, 50), where figures stand unless
        // they are told otherwise.
        parent->SetSize({200, 100});
        parent->SetAnchor({0.5f, 0.5f});
        scene->AddChild(parent);
    }
    // Tables and registered armatures are shared, and would carry these rows and files into later
    // tests.
    ~Figures() override {
        AniTbl::SharedAniTbl()->Clear();
        ParticleTbl::SharedParticalTbl()->Clear();
        Armature::Unregister("box.json");
    }
    // Takes rows as JSON text, so that a test needs no table file.
    template <class Table>
    static void Load(Table& table, const char* rows) {
        rapidjson::Document json;
        json.Parse(rows);
        table.LoadTblFunc(json, false);
    }

    TempRoot folder_;
    Ref<Node> parent = Make<Node>();
    SpineTools spine;
    AnimationTools armatures;
};

TEST_F(Figures, StandOnTheirParentsAnchorAndHideUntilTheyPlay) {
    Skeleton* cook = spine.AddAnimation(kWave, parent);
    ASSERT_TRUE(cook);
    EXPECT_EQ(cook->Position(), (Vec2{100, 50}));
    EXPECT_FALSE(cook->Visible());
    EXPECT_TRUE(spine.PlayAnimation(cook, kWave));
    EXPECT_TRUE(cook->Visible());
    // A position given by the caller replaces the anchor point instead of being added to it.
    EXPECT_EQ(spine.AddAnimation(kWave, parent, {0, 1})->Position(), (Vec2{0, 1}));
    EXPECT_FALSE(spine.AddAnimation(kLid, parent)) << "an armature";
    EXPECT_FALSE(spine.PlayAnimation(cook, 77)) << "no such row";
}

// Plays one animation, then another as idle, and starts over with the first. Stopping has to end
// that round for good.
TEST_F(Figures, PlayOnceThenIdleAndBeginAgain) {
    Skeleton* cook = spine.AddAnimation(kWave, parent);
    int idled = 0;
    EXPECT_TRUE(spine.PlayAnimation(cook, kWave, kNod, 2, {.complete = [&] { ++idled; }}));
    std::string played;
    // Looks every 6 frames, 45 times: 270 frames or 4.5 s in all, enough to see the round begin
    // again.
    for (int tenth = 0; tenth < 45; ++tenth) {
        const std::string now = cook->Current() ? cook->Current()->animation : "";
        // Notes a name only when it differs from the last one, so an idle that loops appears once.
        if (!played.ends_with(now + " ")) played += now + " ";
        Frames(6);
    }
    EXPECT_EQ(played, "wave nod wave nod ");
    EXPECT_GE(idled, 3) << "the caller hears of the idle loops";

    spine.StopAnimation(cook);
    cook->Hide();
    // Playing makes a figure visible, so a restart still pending after the stop would show itself
    // within these 3 s.
    Frames(180);
    EXPECT_FALSE(cook->Visible()) << "stopped for good";
}

TEST_F(Figures, GoWhenTheyHavePlayedOnce) {
    bool was_there = false;
    // The callback looks for the figure, which proves that it runs before the figure is taken off
    // its parent.
    spine.PlayAndRemoveAnimation(kNod, parent, {}, 3, [&] { was_there = !parent->Children().empty(); });
    // "nod" has 30 frames: the figure is still there after 29 and gone by 33.
    Frames(29);
    EXPECT_EQ(parent->Children().size(), 1u);
    Frames(4);
    EXPECT_TRUE(was_there);
    EXPECT_TRUE(parent->Children().empty());

    int gone = 0;
    // The table has these rows, but their files have no such animation. The callback must run all
    // the same, or a caller that waits for it would hang.
    spine.PlayAndRemoveAnimation(kBow, parent, {}, 3, [&] { ++gone; });
    armatures.PlayAndRemoveAnimation(kOpen, parent, {}, 0, 3, [&] { ++gone; });
    Frames(4);
    EXPECT_EQ(gone, 2) << "also without the animation";
    EXPECT_TRUE(parent->Children().empty());
}

TEST_F(Figures, TimelinesOfLayoutsPlayOnceOnANode) {
    int done = 0;
    // The last argument is the speed. At 2, the 30 frames take 15.
    const Node* puff = ViewLogic::PlayEffectNode(
        parent, kPuff, {10, 20}, 3, 0, [&] { ++done; }, 2);
    ASSERT_TRUE(puff);
    EXPECT_EQ(puff->Tag(), kPuff);
    Frames(11);
    // 11 frames at double speed reach about frame 22, where x is 44; the tolerance allows for a
    // frame or two.
    EXPECT_NEAR(puff->Child("Node_puff")->Position().x, 40, 5) << "at double speed";
    Frames(6);
    EXPECT_EQ(done, 1);
    EXPECT_TRUE(parent->Children().empty());

    // Plays frames 10 to 20 and stays, since `goes` is false. It rests on frame 20, where x is 20
    // * 2 = 40, however long the test waits.
    const Node* kept = ViewLogic::PlayEffectNode(parent, kPuff, {.first = 10, .last = 20, .goes = false}, {});
    Frames(40);
    EXPECT_EQ(kept->Child("Node_puff")->Position().x, 40);
    EXPECT_FALSE(ViewLogic::PlayEffectNode(parent, kLid, {})) << "an armature";
    // Armatures are refused by PlayEffectNode above, but PlayAniNode takes them.
    EXPECT_TRUE(ViewLogic::PlayAniNode(parent, kLidOnce, {}));
}

TEST_F(Figures, StartNothingWhileTheGameExits) {
    // After Stop the figure is still created, so callers get no null, but it stays hidden and has
    // no current animation.
    spine.Stop();
    Skeleton* cook = spine.AddAnimationAndPlay(kWave, parent);
    ASSERT_TRUE(cook);
    EXPECT_FALSE(cook->Visible());
    EXPECT_FALSE(cook->Current());
}

// Places and boxes of slots have to include the figure's own scale.
TEST_F(Figures, ShrunkOnesKnowWhereTheirHandsAre) {
    Skeleton* cook = spine.AddAnimationAndPlay(kNod, parent);
    cook->SetScale(0.5f);
    Frames(1);
    // The bone's (20, 100) halves to (10, 50), and the figure stands at (100, 50): together (110,
    // 100).
    const Vec2 hand = parent->ToWorld({110, 100});
    EXPECT_EQ(spine.GetSlotWorldPos(cook, "hand"), hand);
    // The square shrinks from 10 to 5, so 4 along is inside and 6 is outside.
    EXPECT_TRUE(spine.IsPosInBoundingBox(cook, "hand", hand + Vec2{4, 4}));
    EXPECT_FALSE(spine.IsPosInBoundingBox(cook, "hand", hand + Vec2{6, 4}));
    EXPECT_EQ(spine.GetBoundingBox(cook, "hand").w, 5);
}

TEST_F(Figures, SlotsDisappearAndComeBackAsTheyWere) {
    Skeleton* cook = spine.AddAnimation(kWave, parent);
    cook->SetScale(0.5f);
    const Bone* arm = cook->FindBone("arm");
    // A scale other than 1 on the bone shows later whether it was remembered.
    spine.UpdateSlotScale(cook, "hand", {2, 2});
    spine.SlotDisappearAction(cook, "hand", {}, 0, true);
    Frames(30);
    // With the last argument true the whole figure is hidden, while its own scale of 0.5 stays
    // untouched.
    EXPECT_FALSE(cook->Visible());
    EXPECT_EQ(cook->Scale(), (Vec2{0.5f, 0.5f}));
    spine.SlotAppearAction(cook, "hand", {}, 0, true);
    Frames(40);
    // Appearing with the flag brings back the scale from before, 2; the call below without it ends
    // at 1.
    EXPECT_EQ(arm->scale, (Vec2{2, 2}));
    spine.SlotAppearAction(cook, "hand");
    Frames(40);
    EXPECT_EQ(arm->scale, (Vec2{1, 1}));
}

// Both IDs play a movement marked as looping, yet 947 stops after one pass.
TEST_F(Figures, ArmaturesLoopAsTheirMovementSaysButForOneNumber) {
    for (const int id : {kLid, kLidOnce}) {
        Armature* box = armatures.AddAnimation(id, parent);
        EXPECT_TRUE(armatures.PlayAnimation(box, id));
        EXPECT_EQ(armatures.GetAnimationDuration(box, id), 1.5f);
        // The movement has 90 frames, 1.5 s at 60 per second; 100 frames go past its end.
        Frames(100);
        EXPECT_EQ(armatures.IsAnimationPlay(box, id), id == kLid);
    }
}

TEST_F(Figures, ParticlesOfOneNameTakeEachOthersPlace) {
    Particles* first = armatures.AddParticle(1, parent);
    EXPECT_EQ(first->Position(), (Vec2{100, 50}));
    armatures.AddParticle(1, parent, {5, 5}, true);
    // Still one child, now at the new place. Don't use `first` from here on.
    EXPECT_EQ(parent->Children().size(), 1u);
    EXPECT_EQ(armatures.GetParticle(1, parent)->Position(), (Vec2{5, 5}));
}

// The scale depends on width over height. It is 1 from a ratio of 1.87 upwards and falls in a
// straight line to `smallest` at a ratio of 1.
TEST(ViewAdapterUtils, NarrowNodesShrink) {
    auto node = Make<Node>();
    const auto scale = [&](Vec2 size, float smallest = 0.45f) {
        node->SetSize(size);
        return ViewAdapterUtils::GetBestScale(node, 1.87f, smallest);
    };
    EXPECT_EQ(scale({1580, 720}), 1);
    EXPECT_FLOAT_EQ(scale({1000, 1000}), 0.45f);
    // 1024 / 768 is 1.3333, so 0.45 + 0.55 * 0.3333 / 0.87 = 0.6607.
    EXPECT_NEAR(scale({1024, 768}), 0.6607, 0.0001);
    // A smallest scale above 1 doesn't enlarge the node.
    EXPECT_EQ(scale({1000, 1000}, 1.2f), 1);
}

}  // namespace
