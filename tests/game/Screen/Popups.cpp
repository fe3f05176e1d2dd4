/*
 * Tests what popups share: opening, closing, and the lock that a pressed button puts on the
 * screen. PrizeView is a small popup built on a layout of its own, and the fixture puts it in the
 * place of two real views. Closing takes time, and most tests act within that time: they tap
 * again, reopen the popup or lift a finger. They move the clock by hand with Secs and Frames, so
 * each checks an exact moment of an animation. The close callback must run once, after the popup
 * has gone or when it is opened again.
 */
#include "Implementary/Screen/PopupView.h"
#include "engine/input/Keys.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Panel.h"
#include "tests/game/Screen/GameFixture.h"

namespace {

constexpr EViewId kPrize = 7, kOther = 15;

// Closes in three ways, by its button, its close image and a tap on the mask. Just the first
// leaves a word in log, and it does so from the callback given to HidePopup, not at the press.
class PrizeView final : public PopupView {
public:
    using PopupView::PopupView;
    void InitView(Node* root) override {
        // Of the two views only kOther gives way when another popup already shows.
        BindPopup(root, {.mask = "Panel_prize", .gives_up = id() == kOther});
        take = GetChild<Button>(panel(), "Button_take");
    }
    bool EnterPrize(Callback on_close) {
        // ShowPopup comes first: it may refuse, and on a popup that is still closing it first
        // finishes what that closing had pending.
        if (!ShowPopup("EnterPrize", std::move(on_close))) return false;
        OnClick(take, [this] { HidePopup([this] { log += "taken "; }); });
        OnClick(GetChild<Button>(panel(), "Image_close", false), [this] { HidePopup(); });
        OnMaskTap([this] { HidePopup(); });
        return true;
    }
    using PopupView::OnPress;
    using PopupView::OnTap;

    // Belongs to the popup's nodes. It is also the tests' way to the panel, its parent, and to the
    // mask above that.
    Button* take = nullptr;
    std::string log;
};

class Popups : public GameFixture {
protected:
    Popups() {
        // Both ids must create a PrizeView, since Open casts what it gets without a check.
        StandFor<PrizeView>("ShopView");
        StandFor<PrizeView>("EnergyMenuView");
        // The mask and the panel both take touches, so a tap on the panel isn't taken for one on
        // the mask. Both ids use this same layout.
        const char kLayout[] = R"({"name": "Panel_prize", "back": "#00000080", "touch": true, "children": [
            {"name": "Image_bg", "size": [700, 500], "touch": true, "children": [
                {"name": "Button_take", "size": [200, 80], "pos": [350, 100]},
                {"name": "Image_close", "kind": "button", "size": [60, 60], "pos": [680, 480]}]}]})";
        AddView(kPrize, kLayout);
        AddView(kOther, kLayout);
        AddView(1, "");
        AddView(3, R"({"name": "Panel_lock", "touch": true}, {"name": "Panel_touch"},
                      {"name": "Panel_purchase_lock", "children": [{"name": "Image_loading"}, {"name": "Text_tips"}]})");
        ScreenManager::SharedSceneManager()->GoToLogoScreen();
        Frames(2);
    }
    static PrizeView* Open(EViewId id) {
        return static_cast<PrizeView*>(ViewManager::SharedSceneBuilder()->GetViewForce(id));
    }
};

TEST_F(Popups, TwoTapsOnTheMaskCloseOnce) {
    PrizeView* prize = Open(kPrize);
    int closed = 0;
    ASSERT_TRUE(prize->EnterPrize([&] { ++closed; }));
    Secs(1);
    Tap({20, 20});
    Secs(0.1f);
    // Something inside the mask now lies over the point and takes the touch. The mask itself can't
    // be what was hit, as its parent is another node.
    EXPECT_EQ(Touches::Get().At({20, 20})->Parent(), prize->take->Parent()->Parent());
    Tap({20, 20});
    EXPECT_EQ(closed, 0) << "it still goes";
    Secs(1);
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(prize->IsCurUIShow());
}

TEST_F(Popups, ASecondTapOnAPanelThatClosesReachesNothingBelow) {
    PrizeView* prize = Open(kPrize);
    ASSERT_TRUE(prize->EnterPrize({}));
    auto* panel = static_cast<Widget*>(prize->take->Parent());
    prize->OnTap(panel, [=] { prize->CloseAllUI(); });
    Secs(1);
    const Vec2 place = MiddleOf(panel);
    Tap(place);
    Secs(0.1f);
    ASSERT_TRUE(prize->IsCurUIShow());
    // The touch still ends within the popup, at a direct child of the mask, and not in whatever
    // lies below the popup.
    EXPECT_EQ(Touches::Get().At(place)->Parent(), panel->Parent());
}

TEST_F(Popups, ClosingWhileItStillComesClosesIt) {
    PrizeView* prize = Open(kPrize);
    int closed = 0;
    prize->EnterPrize([&] { ++closed; });
    // Three frames are far from enough for the opening animation, so the popup is closed halfway
    // in.
    Frames(3);
    EXPECT_TRUE(prize->CloseAllUI());
    Secs(1);
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(prize->IsCurUIShow());
    ASSERT_TRUE(prize->EnterPrize({}));
    Secs(1);
    // The opening that was cut short must not leave its scale behind: the panel is at full size
    // again the next time.
    EXPECT_EQ(prize->take->Parent()->Scale(), (Vec2{1, 1}));
}

TEST_F(Popups, WhatThePlayerChoseStillHappensWhenThePopupReturnsBeforeItHasGone) {
    PrizeView* prize = Open(kPrize);
    int closed = 0;
    ASSERT_TRUE(prize->EnterPrize([&] { ++closed; }));
    Secs(1);
    prize->take->Press();
    Secs(0.3f);
    ASSERT_EQ(closed, 0);
    // The first closing has not ended, so opening again must at once log the choice and run the
    // old callback. The new callback adds 10 instead of 1, so a closed of 1 shows that it has not
    // run.
    ASSERT_TRUE(prize->EnterPrize([&] { closed += 10; }));
    EXPECT_EQ(prize->log, "taken ");
    EXPECT_EQ(closed, 1);
    Secs(1);
    EXPECT_TRUE(prize->IsCurUIShow());
    EXPECT_EQ(closed, 1);
    // Whatever covered the closing popup has to be gone, or the button could no longer be touched.
    EXPECT_EQ(Touches::Get().At(MiddleOf(prize->take)), prize->take);
}

TEST_F(Popups, APopupThatClosesUnderAFingerFreesTheScreen) {
    PrizeView* prize = Open(kPrize);
    prize->EnterPrize({});
    Secs(1);
    // The finger goes down before the popup closes and comes up after it has gone. The lock taken
    // by the press must be given back even so.
    Touches::Get().Begin(1, MiddleOf(prize->take));
    ASSERT_TRUE(Screen()->IsLock());
    prize->CloseAllUI();
    Secs(1);
    Touches::Get().End(1);
    Secs(1);
    EXPECT_FALSE(Screen()->IsLock());
}

TEST_F(Popups, AScreenThatIsLeftLockedDoesNotLockTheNext) {
    Screen()->LockUi("for good");
    ScreenManager::SharedSceneManager()->GoToLogoScreen();
    // A frame of no length is enough to change screens, so this looks at the new screen before any
    // time has passed on it.
    Stage::Get().Frame(0);
    EXPECT_FALSE(Screen()->IsLock());
    Secs(1);
    EXPECT_FALSE(Screen()->IsLock());
}

TEST_F(Popups, WhatAFingerLetsGoOfWhileThePopupClosesIsNotPressedAfterwards) {
    PrizeView* prize = Open(kPrize);
    // Tries twenty moments for lifting the finger, from 0 to 38 frames after closing began, to
    // cover the whole animation and the time after it.
    for (int frames = 0; frames < 40; frames += 2) {
        std::string log;
        ASSERT_TRUE(prize->EnterPrize([&] { log += "closed "; }));
        // Set anew in each round, because it refers to that round's own log.
        prize->OnPress(prize->take, [&] { log += "pressed "; });
        Secs(1);
        Touches::Get().Begin(1, MiddleOf(prize->take));
        prize->CloseAllUI();
        Frames(frames);
        Touches::Get().End(1);
        Secs(1);
        // The press may count or be dropped, but it must not arrive after the popup has told its
        // owner that it closed.
        EXPECT_TRUE(log == "closed " || log == "pressed closed ") << frames << ": " << log;
    }
}

TEST_F(Popups, OneStaysAwayWhileAnotherShows) {
    PrizeView *prize = Open(kPrize), *other = Open(kOther);
    ASSERT_TRUE(prize->EnterPrize({}));
    EXPECT_FALSE(other->EnterPrize([] { FAIL(); }));
    EXPECT_FALSE(other->IsCurUIShow());
}

TEST_F(Popups, TheBackKeyPressesTheCloseButton) {
    PrizeView* prize = Open(kPrize);
    int closed = 0;
    prize->EnterPrize([&] { ++closed; });
    Secs(1);
    // The return value tells whether the key was used: true while a popup can close, false once
    // nothing is left.
    EXPECT_TRUE(Screen()->OnBackKeyPressed());
    Secs(1);
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(Screen()->OnBackKeyPressed());
}

TEST_F(Popups, AButtonSwellsRunsItsCallbackAndLocksTheScreenMeanwhile) {
    PrizeView* prize = Open(kPrize);
    prize->EnterPrize({});
    Secs(1);
    Widget* button = prize->take;
    int clicks = 0;
    button->SetScale(0.8f);
    ViewLogic::AddTouchListener(button, [&] { ++clicks; });

    Touches::Get().Begin(1, MiddleOf(button));
    EXPECT_TRUE(Screen()->IsLock());
    Secs(0.3f);
    // A press scales the button to nine tenths of its own size, 0.8 * 0.9 = 0.72, and not of full
    // size. Afterwards it returns to 0.8.
    EXPECT_FLOAT_EQ(button->Scale().x, 0.72f);
    Touches::Get().End(1);
    // The click waits for the button's animation: 0.1 seconds after the release it hasn't run and
    // the screen is still locked, at 0.3 seconds both are done.
    Secs(0.1f);
    EXPECT_EQ(clicks, 0);
    EXPECT_TRUE(Screen()->IsLock());
    Secs(0.2f);
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(Screen()->IsLock());
    EXPECT_FLOAT_EQ(button->Scale().x, 0.8f);
}

TEST_F(Popups, AReleaseIsAnsweredAtOnce) {
    PrizeView* prize = Open(kPrize);
    prize->EnterPrize({});
    Secs(1);
    int releases = 0;
    // This listener is for the release itself. No frame passes between End and the check, so it
    // must run inside End.
    ViewLogic::AddTouchListener(prize->take, {}, [&] { ++releases; }, {}, {});
    Touches::Get().Begin(1, MiddleOf(prize->take));
    Touches::Get().End(1);
    EXPECT_EQ(releases, 1);
}

TEST_F(Popups, AWidgetThatGoesWhilePressedFreesTheScreen) {
    PrizeView* prize = Open(kPrize);
    prize->EnterPrize({});
    Secs(1);
    // Holds a reference, since the button is used again after its popup's nodes might have dropped
    // it.
    const Ref<Widget> button = prize->take;
    ViewLogic::AddClickListener(button, [] { FAIL(); });
    Touches::Get().Begin(1, MiddleOf(button));
    ASSERT_TRUE(Screen()->IsLock());
    button->SetEnabled(false);
    Touches::Get().End(1);
    EXPECT_FALSE(Screen()->IsLock()) << "disabled meanwhile";

    button->SetEnabled(true);
    Touches::Get().Begin(1, MiddleOf(button));
    Touches::Get().End(1);
    // Stops the animation that would have run the click and freed the screen. The lock must go
    // without it, and the click must not come.
    button->StopAllActions();
    Secs(2);
    EXPECT_FALSE(Screen()->IsLock()) << "its animation was stopped";

    button->SetEnabled(true);
    Touches::Get().Begin(1, MiddleOf(button));
    ASSERT_TRUE(Screen()->IsLock());
    button->Remove();
    // No finger was lifted here, so removing the button has to free the screen by itself.
    EXPECT_FALSE(Screen()->IsLock()) << "removed meanwhile";
}

}  // namespace
