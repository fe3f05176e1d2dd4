/*
 * Opens and closes pop-ups that consist of a mask and a panel, either with an eased movement or
 * behind a picture that fades over the screen. Opening first makes room on the current screen,
 * then shows the widgets and leaves the rest to callbacks of the animation. Closing stores its
 * remaining work in a Going component on the mask. The end of the animation, or a reopening that
 * comes sooner, takes the component off and runs that work once. The HUD returns after a closing
 * only if no other pop-up is up and no chain of them is running.
 */
#include "Implementary/Screen/View/MenuTransitions.h"

#include "Core/Common.h"
#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewManager.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Sprite.h"
#include "engine/run/Stage.h"
#include "engine/scene/Action.h"
#include "engine/scene/Component.h"
#include "engine/widgets/Panel.h"

namespace {

constexpr int kDimmed = 210;  // opacity of a mask's colour
constexpr int kCoverTag = 555, kCoverPicture = 20324;
constexpr int kHudLayer = 10;
constexpr float kCoverSize = 3;  // times the screen

// A request for one closing: the next MenuOut takes and clears it. MenuFadeOut doesn't look at it.
bool keep_hud_away = false;

bool IsChainRunning() { return RuntimeInfo::SharedMenuPopManager()->IsPoping(); }

// Marks a mask while its pop-up closes. Taps and the back key no longer reach the pop-up, and a cover keeps
// the taps from what lies below. Runs `end` when the pop-up has closed.
class Going final : public Component {
public:
    static constexpr char kName[] = "MenuGoing";
    explicit Going(Callback end) : Component(kName), end_(std::move(end)) {}

    static bool Is(Node* mask) { return mask && mask->GetComponent(kName); }
    static void Begin(Widget* mask, Callback end) {
        mask->AddComponent(Make<Going>(std::move(end)));
        mask->SetEnabled(false);
        // A mask that takes no touches lets them through anyway, so it needs no cover.
        if (!mask->TouchOn()) return;
        constexpr int kAboveAll = 10000;
        const Ref<Widget> cover = Make<Widget>();
        cover->SetAnchor({});
        cover->SetSize(mask->Size());
        cover->SetTouchOn(true);
        mask->AddChild(cover, kAboveAll, kName);
    }
    static void End(const Weak<Widget>& mask) {
        Going* going = mask ? static_cast<Going*>(mask->GetComponent(kName)) : nullptr;
        // Already finished, for example by a reopening that came before the animation's end. This
        // makes a second call harmless.
        if (!going) return;
        // Moved out first, because removing the component destroys it along with its callback.
        const Callback end = std::move(going->end_);
        mask->RemoveComponent(kName);
        if (Node* cover = mask->Child(kName)) cover->Remove();
        mask->SetEnabled(true);
        mask->Hide();
        // Comes last, so the callback finds the mask unmarked and hidden and may open it again.
        Run(end);
    }

private:
    Callback end_;
};

bool MakeRoom(const MenuEntry& entry) {
    if (!CurrentScreen()) return true;
    // Closing comes before the check below, so `gives_up` refuses only if something is still shown
    // after it. Others may thus have been closed even when the result is false.
    if (entry.closes_others) CurrentScreen()->CloseAllUI();
    if (entry.gives_up && CurrentScreen()->IsCurUIShow()) return false;
    if (entry.hides_buttons) CurrentScreen()->HideBtnsUI();
    return true;
}

void ShowPanel(Widget* panel) {
    // Resets scale and opacity, whatever the last animation left.
    if (panel) panel->Show({1, 1}, 255);
}

void HideHud(FrameMenuView* hud, int blocks) {
    // While a chain of pop-ups runs, the HUD is left as it is.
    if (hud && !IsChainRunning()) hud->MenuUIHideAction(blocks, kHudLayer, true);
}

void ShowHud(FrameMenuView* hud, int blocks) {
    if (hud) hud->MenuUIShowAction(blocks, kHudLayer, true);
}

bool MayHudReturn() {
    return CurrentScreen() && !CurrentScreen()->IsCurUIShow() &&
           CurrentScreen()->screen_id() != EGameScreenID_Loading && !IsChainRunning();
}

void PlayAndKeepHandTipAway(EAudioId sound) {
    Common::SharedAudio()->PlayEffect(sound);
    if (GameMapView* map = Views().GetCurMapView()) map->ResetHandTipsIntervalTime();
}

void EnableMask(const Weak<Widget>& mask) {
    if (mask) mask->SetEnabled(true);
}

void ShowWhatWaited(const MenuExit& exit, bool hud_stays, bool opens_hud) {
    // The buttons don't depend on `hud_stays`, so they can come back while the HUD is kept away.
    if (exit.shows_buttons && CurrentScreen() && !CurrentScreen()->IsCurUIShow())
        CurrentScreen()->ShowBtnsUI();
    if (hud_stays || !MayHudReturn()) return;
    ShowHud(opens_hud ? Views().GetFrameMenuView() : Views().GetExistFrameMenuView(), exit.hud_blocks);
}

Sprite* Cover(Node* mask, bool make) {
    if (Node* cover = mask->ChildByTag(kCoverTag)) return dynamic_cast<Sprite*>(cover);
    if (!make) return nullptr;
    const StaticRes* res = FindRes(kCoverPicture);
    // Made even if the table has no such picture, since the fade and its callbacks run as actions
    // of this sprite.
    Ref<Sprite> cover = Make<Sprite>(res ? res->file() : std::string());
    const Vec2 screen = Stage::Get().VisibleSize();
    // On a screen 1580 wide the cover is 4740 wide and, being centred, reaches 1580 past each
    // side.
    cover->SetSize(screen * kCoverSize);
    cover->SetAnchor({0.5f, 0.5f});
    cover->SetPosition(screen / 2);
    cover->SetTag(kCoverTag);
    mask->AddChild(cover, 1);
    return cover;
}

bool PopIn(Widget* mask, Widget* panel, Callback shown, const MenuEntry& entry, bool slowly) {
    if (!MakeRoom(entry)) return false;
    if (mask) {
        // This must precede the visibility check: it hides a mask that is still closing, which
        // would otherwise count as open and refuse the new opening.
        Going::End(mask);  // finishes the last closing if it's still under way
        if (mask->Visible()) return false;
        // A mask with a fully transparent background stays that way.
        if (Panel* dark = dynamic_cast<Panel*>(mask); dark && !slowly && dark->BackOpacity() != 0)
            dark->SetBackOpacity(kDimmed);
        mask->Show();
    }
    ShowPanel(panel);
    const auto middle = [mask = Weak<Widget>(mask), shown = std::move(shown)] {
        EnableMask(mask);
        Run(shown);
    };
    // The slow way leaves the HUD and the interval of the hand tips alone.
    if (slowly) {
        Animations().UIMenuEaseInSlowly(mask, panel, middle, entry.end);
        Sounds().PlayEffect(entry.sound);
    } else {
        Animations().UIMenuEaseIn(mask, panel, middle, entry.end);
        HideHud(Views().GetExistFrameMenuView(), entry.hud_blocks);
        PlayAndKeepHandTipAway(entry.sound);
    }
    return true;
}

}  // namespace

void MenuTransitions::BlockRefreshFrameMenuWhenMenuOutOnce() { keep_hud_away = true; }

bool MenuTransitions::MenuIn(Widget* mask, Widget* panel, Callback shown, const MenuEntry& entry) {
    return PopIn(mask, panel, std::move(shown), entry, false);
}

bool MenuTransitions::MenuInSlowly(Widget* mask, Widget* panel, Callback shown, const MenuEntry& entry) {
    return PopIn(mask, panel, std::move(shown), entry, true);
}

bool MenuTransitions::MenuOut(Widget* mask, Widget* panel, Callback gone, const MenuExit& exit) {
    // Taken before any return, so the request is used up even if there is nothing to close.
    const bool hud_stays = std::exchange(keep_hud_away, false);
    // The closing under way keeps its own callback, and this call's `gone` doesn't run.
    if (Going::Is(mask)) return false;
    // The mask decides if there is one. A panel alone counts as open without a look at its
    // visibility.
    if (mask ? !mask->Visible() : !panel) {
        Run(gone);
        return false;
    }
    const auto end = [=, panel = Weak<Widget>(panel), gone = std::move(gone)] {
        if (panel) panel->Hide();
        ShowWhatWaited(exit, hud_stays, false);
        Run(gone);
    };
    // With a mask, `end` waits in the component and the animation only triggers it. Without one
    // the animation runs `end` itself, and a reopening can't finish it early.
    if (mask) Going::Begin(mask, end);
    Animations().UIMenuEaseOut(Weak<Node>(mask), Weak<Node>(panel),
                               mask ? Callback([mask = Weak<Widget>(mask)] { Going::End(mask); }) : end);
    PlayAndKeepHandTipAway(exit.sound);
    return true;
}

bool MenuTransitions::MenuFadeIn(Widget* mask, Widget* panel, MenuFade fade, Callback covered,
                                 const MenuEntry& entry, Callback already_shown) {
    if (!mask || !MakeRoom(entry)) return false;
    Going::End(mask);
    if (mask->Visible()) {
        // The pop-up was already open, so nothing fades and `covered` doesn't run.
        Run(already_shown);
        return false;
    }
    mask->Show();
    // Stays hidden until the cover is opaque, so its appearance isn't seen.
    if (panel) panel->Hide();
    Sprite* cover = Cover(mask, true);
    // Also drops the callbacks of a fade that was still running on this cover.
    cover->StopAllActions();
    cover->SetOpacity(0);
    const auto middle = [weak_mask = Weak<Widget>(mask), weak_panel = Weak<Widget>(panel), covered] {
        ShowPanel(weak_panel.get());
        if (!IsChainRunning()) HideHud(Views().GetFrameMenuView(), kAllHudBlocks);
        EnableMask(weak_mask);
        Run(covered);
    };
    // With `secs` 0.3 and `hold` 0.2, the panel appears at 0.3 seconds, the cover starts to clear
    // at 0.5, and `end` runs at 0.8.
    cover->Run(Sequence({FadeTo(255, fade.secs), Call(middle), Wait(fade.hold), FadeTo(0, fade.secs),
                         Call([end = entry.end] { ::Run(end); })}));
    PlayAndKeepHandTipAway(entry.sound);
    return true;
}

bool MenuTransitions::MenuFadeOut(Widget* mask, Widget* panel, MenuFade fade, Callback gone,
                                  const MenuExit& exit) {
    // Unlike MenuOut, a refusal here doesn't run `gone`.
    if (!mask || !mask->Visible() || Going::Is(mask)) return false;
    // The mark must be set before the fade starts or `end` is called, since Going::End does
    // nothing without it.
    Going::Begin(mask, [=, panel = Weak<Widget>(panel), gone = std::move(gone)] {
        if (panel) panel->Hide();
        ShowWhatWaited(exit, false, true);
        ::Run(gone);
    });
    PlayAndKeepHandTipAway(exit.sound);
    const Weak<Widget> weak_mask = mask, weak_panel = panel;
    const auto end = [weak_mask] { Going::End(weak_mask); };
    Sprite* cover = Cover(mask, false);
    if (!cover) {  // the pop-up wasn't opened by MenuFadeIn
        // Closes at once without a fade, so `gone` has run before this function returns.
        end();
        return true;
    }
    // If the opening fade hasn't finished, its remaining steps are dropped, the entry's `end`
    // among them.
    cover->StopAllActions();
    // The panel disappears under the opaque cover, but the mask stays until the cover has cleared,
    // because hiding it would hide the cover too.
    cover->Run(Sequence({FadeTo(255, fade.secs), Call([weak_panel] {
                             if (weak_panel) weak_panel->Hide();
                         }),
                         Wait(fade.hold), FadeTo(0, fade.secs), Call(end)}));
    return true;
}
