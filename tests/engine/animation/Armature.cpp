/*
 * Plays a small two-bone armature on the stage and checks its events, its frames and the nodes its
 * bones display. The fixture writes the figure and its pictures to a temporary root, registers the
 * file and then creates the armature from it. Its callbacks add words to `said` while Frames lets
 * time pass, so a test compares one string to check both which events came and in what order.
 * Expected places and turns follow from the numbers in kChest.
 */
#include "engine/animation/Armature.h"

#include "engine/render/Sprite.h"
#include "tests/TempRoot.h"
#include "tests/engine/scene/OnStage.h"

namespace {

// A lid on a chest: "open" ends, "shine" loops and shows another lid half the time.
constexpr const char* kChest = R"({
"bones": [{"name": "chest"}, {"name": "lid", "parent": "chest", "y": 50}],
"slots": [{"name": "lid", "bone": "lid", "attachment": "wood"}],
"skins": {"default": {"lid": {"wood": {"region": "wood.png", "x": 5, "w": 40, "h": 20}, "gold": {"region": "gold.png"}}}},
"animations": {
  "open": {"frames": 30, "bones": {"lid": {"rotate": [[0, 0], [30, -90]]}}, "events": [[20, "creak"]]},
  "shine": {"frames": 60, "loop": true, "slots": {"lid": {"attachment": [[0, "wood"], [30, "gold"]]}}}
}})";

class ArmatureTest : public OnStage {
protected:
    ArmatureTest() {
        folder_.Put("fx/chest.json", kChest);
        // 10 x 10 pixels of four bytes are 400 bytes.
        const Pixels pixels{10, 10, std::vector<uint8_t>(400), false};
        WritePng(folder_ / "wood.png", pixels);
        WritePng(folder_ / "gold.png", pixels);
        EXPECT_TRUE(Armature::Register("fx/chest.json"));
        chest_ = Armature::Create("chest");
        scene->AddChild(chest_);
        chest_->on_movement = [this](Armature*, Armature::Event event, const std::string& movement) {
            // Indexed by the event, so the words must stand in the order of Armature::Event.
            constexpr const char* kWords[] = {"start", "complete", "loop"};
            said += movement + " " + kWords[static_cast<int>(event)] + ", ";
        };
        chest_->on_frame = [this](auto&, const std::string& name, int frame, int) {
            said += name + " " + std::to_string(frame) + ", ";
        };
    }
    ~ArmatureTest() override {
        // Runs while folder_ still exists and is the root, since members are destroyed after this
        // body.
        Armature::Unregister("fx/chest.json");
        Pictures::Get().DropAll();
    }

    TempRoot folder_;
    Ref<Armature> chest_;
};

TEST_F(ArmatureTest, PlaysMovementsAndTellsTheirEvents) {
    // An unknown movement is refused and tells no event: `said` begins with "open" below.
    EXPECT_FALSE(chest_->Play("close"));
    EXPECT_TRUE(chest_->Play("open"));
    // Ten frames more than "open" has, to show that its end is told just once.
    Frames(40);
    EXPECT_EQ(std::exchange(said, {}), "open start, creak 20, open complete, ");
    EXPECT_FALSE(chest_->Playing());
    EXPECT_EQ(chest_->Frame(), 29) << "the last of 30";

    chest_->Play("shine");
    Frames(60);
    // The 0 overrides the file's "loop": the same 60 frames now end in "complete".
    chest_->Play("shine", 0);
    Frames(60);
    EXPECT_EQ(said, "shine start, shine loop, shine start, shine complete, ");
}

TEST_F(ArmatureTest, StandsStillWhereItIsPut) {
    chest_->Play("open");
    chest_->GoTo(15, false);
    Frames(10);
    EXPECT_EQ(chest_->Frame(), 15);
    EXPECT_TRUE(chest_->Paused());
    // Half of the way to -90, as frame 15 lies midway between the keys at 0 and 30.
    EXPECT_NEAR(chest_->Display("lid")->Rotation(), -45, 0.01);
    chest_->SetSpeed(2);
    chest_->ResumePlaying();
    // Five frames at double speed are ten: 15 + 10 = 25.
    Frames(5);
    EXPECT_EQ(chest_->Frame(), 25);
}

TEST_F(ArmatureTest, BonesShowTheirDisplays) {
    Node* wood = chest_->Display("lid");
    ASSERT_TRUE(wood);
    EXPECT_EQ(chest_->KindOf("lid"), Armature::DisplayKind::Sprite);
    // The size comes from "w" and "h" in the file, not from the picture of 10 x 10.
    EXPECT_EQ(wood->Size(), (Vec2{40, 20}));
    EXPECT_EQ(wood->AnchorToWorld(), (Vec2{5, 50}));
    // The lid is centred on (5, 50), so its left edge is 5 - 20 = -15 and its lower one 50 - 10 =
    // 40.
    EXPECT_EQ(chest_->ToWorld().Bounds({0, 0, chest_->Size().x, chest_->Size().y}), (Rect{-15, 40, 40, 20}))
        << "can be touched where it shows something";
    chest_->SetAnchor({});
    EXPECT_EQ(wood->AnchorToWorld(), (Vec2{5, 50})) << "its origin is always at the anchor";

    chest_->Play("shine");
    Frames(30);
    EXPECT_NE(chest_->Display("lid"), wood);
    // Swapped out at frame 30, the node loses its parent but must stay alive: the next pass shows
    // the same one again.
    EXPECT_FALSE(wood->Parent());
    Frames(30);
    EXPECT_EQ(chest_->Display("lid"), wood);

    // A new skin becomes the only picture; what code hides stays hidden.
    const auto skin = Make<Sprite>();
    chest_->SetDisplay("lid", skin, 1);
    chest_->ShowDisplay("lid", 1);
    chest_->SetDisplay("lid", {}, 0);
    EXPECT_EQ(chest_->Display("lid"), skin);
    skin->SetVisible(false);
    skin->SetOpacity(0);
    // "shine" is still playing, and its updates must not undo what code has set on the display.
    Frames(2);
    EXPECT_FALSE(skin->Visible());
    EXPECT_EQ(skin->Opacity(), 0);
}

TEST_F(ArmatureTest, ABoneStaysWhereCodeMovesIt) {
    chest_->MoveBone("lid", chest_->BonePlace("lid") + Vec2{100, -20});
    chest_->Play("shine");
    Frames(10);
    // The display keeps its offset of 5 from the bone: 0 + 100 + 5 = 105, and 50 - 20 = 30.
    EXPECT_EQ(chest_->Display("lid")->AnchorToWorld(), (Vec2{105, 30}));
}

TEST_F(ArmatureTest, BorrowedDisplaysGoOnFollowingTheirBone) {
    const Ref<Node> lid(chest_->Display("lid"));
    lid->Remove(false);
    chest_->Play("open");
    Frames(15);
    EXPECT_NEAR(lid->Rotation(), -45, 0.01);
    chest_->AddChild(lid);
    EXPECT_EQ(chest_->Display("lid"), lid);
}

TEST_F(ArmatureTest, RemovesItselfWhenItIsDone) {
    // Both the scene and the fixture let go of the armature inside its own callback, so its update
    // must survive that.
    chest_->on_movement = [this](Armature* armature, Armature::Event event, auto&) {
        if (event != Armature::Event::Complete) return;
        armature->Remove();
        chest_ = nullptr;
    };
    chest_->Play("open");
    Frames(31);
    EXPECT_FALSE(chest_);
    EXPECT_EQ(scene->Children().size(), 1u) << "the fixture's own node";
}

TEST_F(ArmatureTest, ClonesPlayTheSame) {
    chest_->SetDisplay("lid", Make<Sprite>(), 0);
    chest_->AddChild(Make<Node>(), 0, "label");
    chest_->Play("shine");
    const Ref<Node> clone = chest_->Clone();
    auto* copy = dynamic_cast<Armature*>(clone.get());
    ASSERT_TRUE(copy);
    EXPECT_EQ(copy->Movement(), "shine");
    // The replaced lid must not be joined by a copy of the old one, which would make three.
    EXPECT_EQ(copy->Children().size(), 2u) << "the lid and the label";
    EXPECT_NE(copy->Display("lid"), chest_->Display("lid"));
}

}  // namespace
