/*
 * Shows the piggy bank's progress, sells the purchase that breaks it, and explains it in a help
 * panel. RefreshPiggyMenu redraws the menu from the player's data, so the amounts aren't stored
 * here. A purchase runs from HandlePiggyPurchase through the store to Break, which plays the
 * breaking figure, lets the gems fly and then refreshes. Late callbacks compare opening_ with the
 * number they started under, and is_busy_ holds off buying, closing and help meanwhile. InitView
 * must have bound both pop-ups before the other methods look up widgets in their panels.
 */
#include "Implementary/Screen/Menu/Shop/Offer/PiggyMenuView.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/Countdown.h"
#include "engine/animation/Skeleton.h"
#include "engine/widgets/Values.h"

REGISTER_VIEW(PiggyMenuView)
REGISTER_GIFT_MENU(PiggyMenuView, {StaticGift::kPiggy}, [](const GiftCall& call) {
    PiggyMenuView* view = Views().GetPiggyMenuView();
    return view && view->EnterPiggyMenu(call.by_player, call.on_close);
})

namespace {

constexpr int kIdle = 20123, kReady = 20124, kBreaking = 20125, kBroken = 20126;
constexpr int kLamps = 25676, kOtherLamps = 25675;
// In the order of their appearance. RevealHelp reads its delay table by the same index, so a name
// added here needs a delay there.
constexpr std::string_view kHelpSteps[] = {"Image_describe_1", "Image_describe_2", "Image_describe_3",
                                           "Image_describe_4", "Image_describe_5", "Text_tip",
                                           "Text_continue"};

}  // namespace

void PiggyMenuView::InitView(Node* root) {
    // Neither call names an id, so their order has to match kBank and kHelp.
    BindPopup(root, {.mask = "Panel_piggy", .closable = false, .gives_up = false, .hides_buttons = true});
    BindPopup(
        root,
        {.mask = "Panel_help", .panel = "Panel_bg", .counts = false, .closable = false, .gives_up = false});
    Bind(panel(), {{"Node_pig", pig_place_}, {"Button_buy", buy_}, {"Image_close", close_}});
}

void PiggyMenuView::ViewResume() {
    if (IsPopupShown()) RefreshPiggyTime();
}

bool PiggyMenuView::EnterPiggyMenu(bool by_player, Callback on_close) {
    // Both tests come before any state changes: if the menu shows already, a refused call leaves
    // opening_ alone, and the callbacks of the running opening stay valid.
    if (!Player().GetCurPiggyPurchaseInfo() || !ShowPopup("EnterPiggyMenu", std::move(on_close)))
        return false;
    ++opening_;
    by_player_ = by_player;
    is_busy_ = false;
    OnClick(buy_, [this] { HandlePiggyPurchase(); });
    // The close report is sent here and not in ExitPiggyMenu, so other callers of ExitPiggyMenu
    // close the menu without one.
    OnPress(close_, [this] {
        if (is_busy_) return;
        Report(kClosed, by_player_);
        ExitPiggyMenu();
    });
    OnPress(Find<Widget>(panel(), "Image_help"), [this] { EnterHelp(); });
    RefreshPiggyMenu();
    // Comes after the refresh, which decides whether buy_ is enabled. A disabled button is passed
    // as null and so isn't popped in.
    PopIn({Find<Widget>(panel(), "Image_over_gem"), buy_->Enabled() ? buy_ : nullptr}, close_);
    Twinkle(Find<ImageView>(panel(), "Image_tips/Image_light"), kLamps, kOtherLamps);
    Report(kShown, by_player);

    // Help opens unasked only after both tutorials are passed. Until then the first-open mark
    // stays as it is, so a later opening can still show the help.
    GiftInfo* gift = Gifts().gift(GiftList::kPiggy);
    if (gift && gift->IsPiggyFirstOpen() && User().IsPassTutor(TutorId::kPiggy) &&
        User().IsPassTutor(TutorId::kPiggyWalkthrough)) {
        gift->SetPiggyFirstOpen();
        EnterHelp();
    }
    return true;
}

void PiggyMenuView::ExitPiggyMenu(Callback then) {
    // Closing counts too, so pending callbacks go stale at once and not just at the next opening.
    // From 0, opening gives 1 and closing gives 2: a callback that holds 1 no longer runs.
    ++opening_;
    HidePopup(std::move(then));
}

// Static, so that a payment can be reported after the view has gone. An opening goes out as
// kPiggyPop; the other outcomes go out as kPiggyHandle, with the energy and the enum's number
// (kPaid 1, kClosed 2), so reordering Outcome would change the reported values. In the piggy state
// the total test comes first: a bank that passes both tests reports 2, not 1.
void PiggyMenuView::Report(Outcome outcome, bool by_player) {
    const PlayerInfo& player = Player();
    GrowthValues values{{ParamId::kOpenedBy, by_player ? 0 : 1},
                        {ParamId::kPiggyGrade, player.piggy_grade()},
                        {ParamId::kPiggyState, player.IsCurPiggyProgrssTotalFulfil() ? 2
                                               : player.IsCurPiggyProgressFulfil()   ? 1
                                                                                     : 0}};
    if (outcome != kShown)
        values.insert(
            {{ParamId::kEnergy, player.GetCurEnergyAnalytiscData()}, {ParamId::kPiggyResult, outcome}});
    Growth().Report(outcome == kShown ? FeatureId::kPiggyPop : FeatureId::kPiggyHandle, values);
}

// --- What the menu shows

void PiggyMenuView::RefreshPiggyMenu() {
    const PlayerInfo& player = Player();
    const auto write = [this](std::string_view path, const std::string& words) {
        SetText(Find<Text>(panel(), path), words);
    };
    write("Image_progress/Image_sign/Text_progress", player.GetCurPiggyProgressSignStr());
    write("Image_progress/Image_end/Text_progress", player.GetCurPiggyProgressMaxStr());
    write("Image_cur_gem/Text_cur", player.GetCurPiggyProgressCurStr());
    write("Image_over_gem/Text_over", "+" + player.GetCurPiggyProgressOverStr());
    write("Text_tips", player.GetCurPiggyProgressTips());

    Node* bar = Find(panel(), "Image_progress");
    Find<LoadingBar>(bar, "LoadingBar_progress")
        ->SetPercent(static_cast<float>(player.GetCurPiggyProgressPercent()));
    // The sign and its line move along the bar by their share of its width: with a width of 400
    // and a ratio of 0.5 they stand at x = 200. Their height stays as the layout has it.
    for (Node* mark : {Find(bar, "Image_sign"), Find(bar, "Image_line")})
        mark->SetPosition(bar->Size().x * player.GetCurPiggyProgressSignRatio(), mark->Position().y);
    Node* saved = Find(panel(), "Image_cur_gem");
    // The menu can be refreshed several times in one opening; without the stop, a further endless
    // pulse would be added each time.
    saved->StopAllActions();
    saved->Run(
        RepeatForever(Sequence({ScaleTo({1.07f, 0.93f}, 0.45f, SineInOut), ScaleTo(1, 0.45f, SineInOut)})));

    SetShown(panel(), {"Image_over_gem"}, player.IsCurPiggyProgressOver());
    SetShown(panel(), {"Image_tips"}, player.IsCurPiggyProgrssTotalFulfil());
    SetShown(panel(), {"Image_di"}, !player.IsCurPiggyProgressFulfil());
    // Without a current purchase, the button keeps the price that it had. Whether it is enabled
    // depends on the progress alone.
    if (const PurchaseInfo* purchase = player.GetCurPiggyPurchaseInfo()) FillPrice(buy_, *purchase);
    buy_->SetEnabled(player.IsCurPiggyProgressFulfil());
    ShowPig();
    RefreshPiggyTime();
}

void PiggyMenuView::ShowPig() {
    // This drops the old figure, so pig_ must be set anew right after it. It may become null,
    // which Break() also allows for.
    pig_place_->RemoveAllChildren();
    pig_ = Figures().AddAnimation(kIdle, pig_place_);
    if (!pig_) return;
    pig_->SetSkin(std::to_string(Player().GetCurPiggyAniSkinIndex()));
    if (Player().IsCurPiggyProgressFulfil())
        Figures().PlayMixAnimation(pig_, kIdle, kReady, true, 1, true, {}, false);
    else
        Figures().PlayAnimation(pig_, kIdle);
}

void PiggyMenuView::RefreshPiggyTime() {
    Text* time = Find<Text>(panel(), "Image_time/Text_time");
    // Looks up the event anew on each run and keeps no pointer to it, so the clock hides and the
    // countdown ends once no event is running.
    Countdown(time, [time] {
        const ActivityInfo* event = Events().GetRunningGiftActivity(StaticGift::kPiggy);
        time->Parent()->SetVisible(event != nullptr);
        if (!event) return kCountdownOver;
        SetText(time, event->GetCurLeftTimeStr());
        return event->GetGiftTimeUpdateDelta();
    });
}

// --- Breaking the bank

Callback PiggyMenuView::WhileOpen(Callback run) {
    // Holds the view weakly and the opening by number: `run` is skipped if the view is gone, or if
    // the menu was closed or opened again since.
    return [view = Weak<PiggyMenuView>(this), opening = opening_, run = std::move(run)] {
        if (view && view->opening_ == opening) Run(run);
    };
}

void PiggyMenuView::SetBusy(bool busy) {
    is_busy_ = busy;
    close_->SetEnabled(!busy);
    // Ending the busy state doesn't enable the button by itself: a bank that has just been emptied
    // stays unsellable.
    buy_->SetEnabled(!busy && Player().IsCurPiggyProgressFulfil());
}

// The purchase's delivery pays the gems and empties the bank in one write. Break() only shows it.
void PiggyMenuView::HandlePiggyPurchase() {
    // The busy test is needed besides the disabled button, since a refresh during a purchase
    // enables buy_ by progress alone.
    if (is_busy_ || !Player().IsCurPiggyProgressFulfil()) return;
    // The menu may have closed before the store answers: the gems then fly without it.
    const auto shown = [view = Weak<PiggyMenuView>(this), opening = opening_] {
        if (view && view->opening_ == opening) return view->Break();
        if (view && view->IsPopupShown()) view->RefreshPiggyMenu();
        Economy().ProduceEconomyAni(
            [] {
                if (FrameMenuView* hud = HomeHud()) hud->RefreshGiftsList();
            },
            nullptr);
    };
    // `paid` copies by_player, so its report doesn't depend on the view. `failed` is bound to this
    // opening, so a late failure can't unlock a later one. `flies` is off because `shown` starts
    // the flight itself.
    StorePurchase::Start({.purchase = Player().GetCurPiggyPurchaseInfo(),
                          .from = pig_place_,
                          .lock = [this] { SetBusy(true); },
                          .paid = [by_player = by_player_] { Report(kPaid, by_player); },
                          .shown = shown,
                          .failed = WhileOpen([this] { SetBusy(false); }),
                          .flies = false});
}

void PiggyMenuView::Break() {
    SetBusy(true);
    HideAll(panel(), {"Image_tips", "Image_over_gem"});
    // Once, because both the figure's completion and the fallback below can call it. The inner
    // WhileOpen checks again when the flight ends, as the menu may have closed in the meantime.
    const Callback pour = Once(WhileOpen([this] {
        Economy().ProduceEconomyAni(WhileOpen([this] {
                                        SetBusy(false);
                                        RefreshPiggyMenu();
                                    }),
                                    pig_place_);
    }));
    // Pours in the next frame: the figure's own event calls `broken`, and the refresh replaces the figure.
    const auto broken = [pour] { DelayNextTickFunc(pour); };
    // With no figure, or one that can't play, nothing would call `broken`: the menu would stay
    // busy, with its close button disabled.
    if (!pig_ ||
        !Figures().PlayMixAnimation(pig_, kBreaking, kBroken, false, 0, true, {.complete = broken}, false))
        pour();
}

// --- Help

void PiggyMenuView::EnterHelp() {
    if (is_busy_ || !ShowPopup("EnterHelp", {}, kHelp)) return;
    RevealHelp(false);
    // The first tap during the reveal shows all steps at once; a tap after that closes the help.
    const auto go_on = [this] { is_help_ready_ ? EixtHelp() : RevealHelp(true); };
    OnMaskTap(go_on, kHelp);
    OnTap(panel(kHelp), go_on);
    OnPress(Find<Widget>(panel(kHelp), "Image_close"), [this] { EixtHelp(); });
}

void PiggyMenuView::RevealHelp(bool at_once) {
    constexpr float kDelays[] = {0.5f, 0.7f, 0.9f, 1.1f, 1.3f, 1.6f, 1.9f}, kGrows = 0.2f;
    // The delays run side by side from the same start. The last step waits 1.9 s and grows for 0.2
    // s, so the help counts as ready after 2.1 s, and a tap then closes it.
    is_help_ready_ = at_once;
    for (size_t step = 0; step < std::size(kHelpSteps); ++step) {
        Node* shown = Find(panel(kHelp), kHelpSteps[step]);
        // Also cancels the steps still waiting after a tap: their final call would set
        // is_help_ready_ back to false, and the next tap wouldn't close the help.
        shown->StopAllActions();
        shown->SetScale(at_once ? 1 : 0);
        const bool is_last = step + 1 == std::size(kHelpSteps);
        if (!at_once)
            shown->Run(Sequence({Wait(kDelays[step]), ScaleTo(1, kGrows),
                                 Call([this, is_last] { is_help_ready_ = is_last; })}));
    }
}

// --- Doors

bool OpenPiggyBank(bool by_player, Callback closed) {
    PiggyMenuView* view = Views().GetPiggyMenuView();
    return view && view->EnterPiggyMenu(by_player, std::move(closed));
}
