// The animations that open and close menus.
#include "Core/Logger.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ActionPop.h"
#include "engine/scene/Node.h"

namespace {

// The beats are factors of the scale at rest, so the last one, 1 and 1, lands on it. They take
// 7/60 + 0.1 + 0.1 s, about 0.32 s. The fade ends after 1/15 s, so the panel is opaque before it
// reaches its largest size.
const Pop kMenuIn{
    {0.2f, 0.1f},
    0,
    1 / 15.f,
    SineIn,
    {{1.15f, 1.06f, 7 / 60.f, SineOut}, {0.97f, 0.97f, 0.1f, SineOut}, {1, 1, 0.1f, Linear, true}}};
// Takes 8/35 + 4 * 6/35 = 32/35 s, almost three times as long as kMenuIn. The flag sits on the
// third beat here, not on the last.
const Pop kMenuInSlowly{{0.2f, 0.1f},
                        0,
                        1 / 7.f,
                        SineOut,
                        {{1.2f, 1.05f, 8 / 35.f, SineOut},
                         {0.95f, 0.9f, 6 / 35.f, SineOut},
                         {1.05f, 1.02f, 6 / 35.f, SineOut, true},
                         {0.99f, 0.99f, 6 / 35.f, SineOut},
                         {1, 1, 6 / 35.f, QuadOut}}};

// Both members are Vec2, so a swapped pair would compile: scale comes first, then place.
struct Pose {
    Vec2 scale, place;
};

// Puts the node into one pose, waits, and brings it into another.
void Slide(Node* node, const Pose& from, float delay, Ref<Action> to, const Rest& rest, Callback done) {
    // The chain has to come before the pose: building it stops the node's earlier animation, which
    // could otherwise move the node out of the pose again.
    Chain chain(node);
    // Set now and not after the wait, so the node already stands in its first pose during `delay`.
    node->SetPosition(from.place);
    node->SetScale(from.scale);
    chain.Run({Wait(delay), std::move(to)}, rest, std::move(done));
}

}  // namespace

void ActionCollection::MenuIn(Node* node, Vec2 from_scale, Vec2 from, Vec2 to_scale, Vec2 to, Callback done,
                              float delay, float secs) {
    // Without a node nothing runs, and `done` isn't called.
    if (!node) return;
    node->Show();
    Slide(node, {from_scale, from}, delay,
          Together({::MoveTo(to, secs, ExpoOut), ::ScaleTo(to_scale, secs, BackOut)}), {.scale = to_scale},
          std::move(done));
}

void ActionCollection::MenuIn(Node* node, Vec2 from_scale, Vec2 from, float from_angle, Vec2 to_scale,
                              Vec2 to, float to_angle, Callback done, float delay, float secs) {
    if (!node) return;
    node->Show();
    node->SetRotation(from_angle);
    // `done` must be tested here, before it is moved away below. With a callback and `secs` of
    // 0.2, the turn goes on for 0.1 s after the move and the scaling have ended.
    const float turn_secs = done ? 0.3f : 0.5f;  // doesn't depend on `secs`
    Slide(node, {from_scale, from}, delay,
          Together({::MoveTo(to, secs, ExpoOut), ::ScaleTo(to_scale, secs, BackOut),
                    RotateTo(to_angle, turn_secs)}),
          {.scale = to_scale}, std::move(done));
}

void ActionCollection::MenuOut(Node* node, Vec2 from_scale, Vec2 from, Vec2 to_scale, Vec2 to, Callback done,
                               float delay, bool hide, float secs) {
    if (!node) return;
    // The eases mirror those of MenuIn: ExpoIn leaves slowly and gathers speed, and BackIn first
    // goes a little the wrong way, so a panel closing from 1 to 0.4 swells slightly before it
    // shrinks.
    Slide(node, {from_scale, from}, delay,
          Together({::MoveTo(to, secs, ExpoIn), ::ScaleTo(to_scale, secs, BackIn)}), {.hide = hide},
          std::move(done));
}

void ActionCollection::MenuOut2(Node* node, Vec2 from_scale, Vec2 from, Vec2 to_scale, Vec2 to, Callback done,
                                float delay, bool hide) {
    if (!node) return;
    // Here the place has the BackIn, so the node draws back from `to` before it sets off.
    Slide(node, {from_scale, from}, delay, Together({::MoveTo(to, 0.5f, BackIn), ::ScaleTo(to_scale, 0.5f)}),
          {.hide = hide}, std::move(done));
}

void ActionCollection::UIMenuIn(Node* mask, Node* panel, Callback done) {
    if (mask) mask->Show();
    // The same place is given twice, so the panel only grows where it stands. It ends at scale 1,
    // whatever its scale was before.
    if (panel)
        MenuIn(panel, {0.4f, 0.4f}, panel->Position(), {1, 1}, panel->Position(), std::move(done), 0, 0.3f);
}

void ActionCollection::UIMenuOut(Node* mask, Node* panel, Callback done) {
    if (!panel) return;
    MenuOut(
        panel, {1, 1}, panel->Position(), {0.4f, 0.4f}, panel->Position(),
        [mask = Weak(mask), done = std::move(done)] {
            // The mask stays up until the panel is gone. It may be destroyed during those 0.3 s,
            // so it is held weakly and tested again here.
            if (mask) mask->Hide();
            Run(done);
        },
        0, true, 0.3f);
}

void ActionCollection::UIMenuEaseInSlowly(Node* mask, Node* panel, Callback middle, Callback done) {
    if (mask) {
        mask->SetOpacity(Chain(mask).opacity);  // stops a closing animation, which would hide the mask
        mask->SetCascadesOpacity(false);
        mask->Show();
    }
    // The empty options hold a negative delay, which makes PopIn use the pop's own wait of 0.
    if (panel) PopIn(panel, kMenuInSlowly, {}, std::move(middle), std::move(done));
}

void ActionCollection::UIMenuEaseIn(Node* mask, Node* panel, Callback middle, Callback done) {
    if (mask) {
        mask->SetCascadesOpacity(false);
        // Over after about 0.22 s, before the panel's beats end at 0.32 s.
        FadeInNode(mask, true, 2 / 9.f);
    }
    if (panel) PopIn(panel, kMenuIn, {}, std::move(middle), std::move(done));
}

void ActionCollection::UIMenuEaseOut(Weak<Node> mask, Weak<Node> panel, Callback done) {
    // Both ways out end here, so `done` is also called when there is no panel, and the mask is
    // hidden before it runs. The panel's chain keeps a copy, which is why everything is captured
    // by value.
    const auto finish = [mask, done = std::move(done)](const char* way) {
        if (mask) mask->Hide();
        Logger::Dev("ActionCollection", "---cpp----check1--ActionCollection::UIMenuEaseOut %s", way);
        Run(done);
    };
    if (!panel) return finish(" func 2");

    const Beats beats{{1.1f, 1.1f, 1 / 12.f, SineInOut}, {0.1f, 0.2f, 2 / 15.f, SineIn}};
    if (mask) {
        // The mask would need 1/3 s to fade out, but is hidden when the panel is.
        const float secs = beats[0].secs + beats[1].secs;
        // The beats take 1/12 + 2/15 = 13/60 s, which leaves 1 - 39/60 = 0.35 of the opacity: 255
        // fades to 89. If the beats took more than 1/3 s, this would turn negative.
        const float left = static_cast<float>(mask->Opacity()) * (1 - 3 * secs);
        Chain(mask.get()).Run({FadeTo(static_cast<int>(left), secs)}, {.opacity = 255, .hide = true});
    }
    // The panel is transparent after 2/15 + 1/18 s, about 0.19 s, just before the beats end at
    // 0.22 s. The rest gives back scale and opacity as it hides the panel, so the next pop-in
    // reads the right values.
    Chain chain(panel.get());
    chain.Run({Together({ScaleTimes(chain.scale, beats),
                         Sequence({Wait(2 / 15.f), FadeOut(1 / 18.f, SineInOut)})})},
              {.scale = chain.scale, .opacity = chain.opacity, .hide = true}, [finish] { finish("func 1"); });
}
