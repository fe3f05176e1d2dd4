/*
 * Checks the node tree: how points pass between a node and the world, in what order nodes are
 * drawn, what children take over from parents, and how hooks, clones and components follow a
 * node's life. Some tests build loose nodes; those that need a running scene use OnStage, where
 * Frames drives drawing and updates. Brush and Badge write the calls they get into a string, so
 * one comparison checks both the calls and their order.
 */
#include "engine/scene/Node.h"

#include "engine/render/Painter.h"
#include "engine/scene/Component.h"
#include "tests/engine/scene/OnStage.h"

namespace {

// Tells its name, place and opacity when it is drawn.
class Brush : public Node {
public:
    Brush(std::string name, std::string* drawn) : drawn_(drawn) { SetName(std::move(name)); }
    void Draw(Painter&, const Transform& world, float opacity) override {
        *drawn_ += Name();
        last_place = {world.tx, world.ty};
        last_opacity = opacity;
    }
    Vec2 last_place;
    float last_opacity = -1;

private:
    std::string* drawn_;
};

void ExpectNear(Vec2 a, Vec2 b, const char* what) {
    EXPECT_NEAR(a.x, b.x, 1e-3) << what;
    EXPECT_NEAR(a.y, b.y, 1e-3) << what;
}

TEST(Node, PlacesPointsAsOnPaper) {
    Node parent, node;
    parent.SetPosition(100, 50);
    parent.SetAnchor({0.5f, 0.5f});
    parent.SetSize({40, 20});
    parent.AddChild(&node);
    node.SetPosition(10, 10);
    node.SetSize({20, 10});
    node.SetAnchor({0, 1});

    // The parent's corner lies at 80, 40; the node's upper left one at 90, 50.
    ExpectNear(node.ToWorld({0, 0}), {90, 40}, "corner");
    ExpectNear(node.AnchorToWorld({0, 0}), {90, 50}, "anchor");
    ExpectNear(node.AnchorFromWorld({95, 50}), {5, 0}, "from the anchor");
    node.SetRotation(90);
    // The point lies 20 to the right of the anchor at 90, 50. A quarter turn takes it to 20 below,
    // and y grows upwards, hence 30.
    ExpectNear(node.ToWorld({20, 10}), {90, 30}, "clockwise: what pointed right points down");
    node.SetScale({2, 1});
    ExpectNear(node.ToWorld({20, 10}), {90, 10}, "stretched along its own axis");
    ExpectNear(node.FromWorld({90, 10}), {20, 10}, "and back");
    node.SetRotation(0);
    node.SetRotation3d({0, 60, 0});
    // The scale of 2 still holds, so the 20 became 40, and the cosine of 60 degrees halves it: 90
    // + 20.
    ExpectNear(node.ToWorld({20, 10}), {110, 50}, "turned away it is half as wide");
}

TEST_F(OnStage, DrawsByOrderThenAge) {
    std::string drawn;
    const auto add = [&](Node* parent, const char* name, int order) {
        const Ref<Brush> brush = Make<Brush>(name, &drawn);
        parent->AddChild(brush, order);
        return brush;
    };
    const Ref<Brush> middle = add(scene, "m", 0);
    add(middle, "a", 1);
    const Ref<Brush> b = add(middle, "b", 0);
    add(middle, "c", 0);
    add(middle, "d", -1);
    const auto draw = [&] {
        drawn.clear();
        Frames(1);
        return drawn;
    };
    // b and c share order 0 and keep the order in which they were added; a was added first but has
    // order 1.
    EXPECT_EQ(draw(), "dmbca") << "negative orders lie behind the node itself";
    b->SetOrder(1);
    EXPECT_EQ(draw(), "dmcab") << "added after a";
    b->SetOrder(0);
    EXPECT_EQ(draw(), "dmbca") << "the order of adding holds";
    // A global order lifts b and its child out of the tree's order, beyond even z with order 100.
    // The walk below has to agree with the drawing; the scene has no name and adds nothing to it.
    b->SetGlobalOrder(10);
    add(b, "x", 0);
    add(scene, "z", 100);
    EXPECT_EQ(draw(), "dmcazbx") << "drawn with its children after the rest of the scene";
    std::string walked;
    scene->InDrawingOrder([&](Node* node) { walked += node->Name(); });
    EXPECT_EQ(walked, "dmcazbx");
    b->SetGlobalOrder(-1);
    EXPECT_EQ(draw(), "bxdmcaz");
    // b has a global order of its own but still goes with its hidden parent.
    middle->Hide();
    EXPECT_EQ(draw(), "z");
}

TEST_F(OnStage, PassesOpacityAndPlaceOn) {
    std::string drawn;
    const Ref<Brush> mask = Make<Brush>("m", &drawn), panel = Make<Brush>("p", &drawn);
    scene->AddChild(mask);
    mask->AddChild(panel);
    // 51 of 255 is 0.2, which the panel takes over until the cascade is turned off; then it is
    // drawn at its own full 1.
    mask->SetOpacity(51);
    mask->SetPosition(10, 0);
    panel->SetPosition(5, 5);
    Frames(1);
    EXPECT_FLOAT_EQ(panel->last_opacity, 0.2f);
    EXPECT_EQ(panel->last_place, (Vec2{15, 5}));
    mask->SetCascadesOpacity(false);
    Frames(1);
    EXPECT_FLOAT_EQ(mask->last_opacity, 0.2f);
    EXPECT_FLOAT_EQ(panel->last_opacity, 1);
}

TEST_F(OnStage, ChildrenEnterAndLeaveWithTheirParents) {
    const Ref<Node> child = Make<Node>();
    child->on_enter = Say("enter ");
    child->on_exit = Say("exit ");
    Ref<Node> parent = Make<Node>();
    parent->AddChild(child);
    EXPECT_EQ(said, "");
    scene->AddChild(parent);
    // Moving a running node counts as an exit and an entry, while adding a child to a node outside
    // the scene calls no hook.
    parent->MoveUnder(node);
    EXPECT_EQ(said, "enter exit enter ");
    EXPECT_EQ(parent->Parent(), node.get());
    node->RemoveAllChildren();
    EXPECT_EQ(said, "enter exit enter exit ");
    EXPECT_FALSE(child->Running());
}

TEST_F(OnStage, HooksMayRemoveNodes) {
    const Ref<Node> first = Make<Node>(), second = Make<Node>();
    const Ref<Node> parent = Make<Node>();
    parent->AddChild(first);
    parent->AddChild(second);
    // The hook changes the parent's children while they are being entered; second, removed before
    // its turn, must not enter.
    first->on_enter = [&] { second->Remove(); };
    second->on_enter = Say("second");
    scene->AddChild(parent);
    EXPECT_EQ(said, "");
    EXPECT_EQ(parent->Children().size(), 1u);
    first->on_exit = [&] { first->Remove(); };
    parent->Remove();
    EXPECT_FALSE(first->Running());
}

TEST(Node, IsNoChildOfItself) {
    const Ref<Node> parent = Make<Node>(), child = Make<Node>();
    parent->AddChild(child);
    // This would close a ring of owners in which a walk up or down has no end, so the call changes
    // nothing.
    child->AddChild(parent);
    EXPECT_TRUE(child->Children().empty());
    EXPECT_EQ(parent->Parent(), nullptr);
}

TEST(Node, MembersMayDieBeforeTheirParent) {
    const Ref<Node> parent = Make<Node>();
    {
        // Lives on the stack, so its destructor has to take it out of the parent's list, which
        // would otherwise point to a dead node.
        Node member;
        parent->AddChild(&member);
    }
    EXPECT_TRUE(parent->Children().empty());
}

TEST(Node, ClonesTheWholeTreeButNothingThatRuns) {
    const Ref<Node> source = Make<Node>(), child = Make<Node>();
    source->SetName("row");
    source->SetTag(7);
    source->SetPosition(3, 4);
    source->SetScale({2, 3});
    source->SetRotation3d({10, 20, 30});
    source->Hide();
    child->SetOpacity(9);
    child->SetColor({1, 2, 3, 255});
    source->AddChild(child, -5, "icon");
    source->on_enter = [] {};
    source->Run(Wait(1));

    const Ref<Node> copy = source->Clone();
    EXPECT_EQ(copy->Name(), "row");
    EXPECT_EQ(copy->Tag(), 7);
    EXPECT_EQ(copy->ToParent(), source->ToParent());
    EXPECT_EQ(copy->Rotation3d(), (Vec3{10, 20, 30}));
    EXPECT_FALSE(copy->Visible());
    EXPECT_EQ(copy->RunningActions(), 0);
    EXPECT_FALSE(copy->on_enter);
    const Node* icon = copy->Child("icon");
    ASSERT_TRUE(icon);
    EXPECT_NE(icon, child.get());
    EXPECT_EQ(icon->Order(), -5);
    EXPECT_EQ(icon->Opacity(), 9);
    EXPECT_EQ(icon->Tint(), (Color{1, 2, 3, 255}));
}

class Badge : public Component {
public:
    Badge(std::string name, std::string* told) : Component(std::move(name)), told_(told) {}
    void OnAdded() override { *told_ += "added "; }
    // Owner() tells whether the component can still reach its node at this point.
    void OnRemoved() override { *told_ += Owner() ? "removed " : "lost "; }
    void OnEnter() override { *told_ += "enter "; }
    void OnExit() override { *told_ += "exit "; }
    void Update(float) override { *told_ += "update "; }

private:
    std::string* told_;
};

TEST_F(OnStage, ComponentsLiveWithTheirNode) {
    Ref<Node> owner = Make<Node>();
    owner->AddComponent(Make<Badge>("mail", &said));
    Frames(1);
    scene->AddChild(owner);
    Frames(1);
    owner->Pause();
    Frames(1);
    owner->Resume();
    owner->Remove();
    Frames(1);
    // No update comes before entering, none while paused and none after removal, so three of the
    // four frames add nothing.
    EXPECT_EQ(said, "added enter update exit ");
    said.clear();
    owner = nullptr;
    // The last reference goes, and the dying node takes its component off while it still counts as
    // the owner; otherwise this would read lost.
    EXPECT_EQ(said, "removed ");
}

}  // namespace
