/*
 * Shows the boosters of a running level and keeps the clock of a timed one. BindBoosters must come
 * first, then ResetBoosters clears what the last level left. RefreshPropLevels winds the clock
 * without starting it, and ActivePropLevelsTimer sets it going once; at its end the booster is
 * taken off and the icons are laid out again. The field timer_secs_ ties these steps together: it
 * decides whether the clock is shown, whether it may start and which icon comes first. Candy and
 * cake are separate buttons whose look comes from their booster objects.
 */
#include "Implementary/Screen/Play/Hud/HudBoosters.h"

#include "Core/GameAudioManager.h"
#include "Core/Names/BoosterIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "Implementary/Screen/View/EffectNodes.h"
#include "Implementary/Screen/View/ViewBars.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Effects.h"
#include "engine/render/Particles.h"
#include "engine/run/Stage.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

using namespace BoosterId;

// The icons keep this order from left to right, whatever order the boosters were attached in; just
// the one passed as `first` may jump ahead.
constexpr int kIconOrder[] = {kNoBurn, kDoubleIncome, kInstantCook, kSlowCombo, kAutoServe};
// A booster that lasts some seconds, and the one that does the same for the whole level.
constexpr std::pair<int, int> kTimed[] = {
    {kInstantCookTimer, kInstantCook}, {kAutoServeTimer, kAutoServe}, {kSlowComboTimer, kSlowCombo}};

constexpr int kBannerEffect = 44;
constexpr float kBannerSecs = 1.8f;
constexpr EAudioId kBannerSound = 137, kMenuCue = 138, kTickSound = 131, kEndSound = 132;

// A missing booster counts as a stock of 0, so callers can pass a lookup's result unchecked.
int StockOf(const GameFunctionProp* booster) { return booster ? booster->prop_info()->GetProp() : 0; }

}  // namespace

void HudBoosters::BindBoosters(Node* root, Node* strip) {
    root_ = root;
    strip_ = strip;
    WidgetLookup::Bind(root, {{"Image_warning", warning_}});
    WidgetLookup::Bind(strip, {{"Panel_props", icons_},
                               {"Panel_props/Image_prop_1/Progress_prop", timer_},
                               {"Image_sugar", candy_},
                               {"Image_cake", cake_},
                               {"Node_cakes", cakes_}});
}

// Needs the level to be set already, because its objective decides whether the cake hint is due.
void HudBoosters::ResetBoosters() {
    icons_->Hide();
    ShowBoosterButtons(false);
    HidePropTimer();
    timer_secs_ = 0;
    cake_tip_due_ = Level().IsLevelObjectiveLove();
}

void HudBoosters::CloseBoosters() {
    Boosters().ClearPropsRes();
    StopPropTimer();
    // The banner is a child of root_, so it would stay on the screen if the level closed while it
    // plays.
    if (Node* banner = root_->ChildByTag(kBannerEffect)) banner->Remove();
}

void HudBoosters::ShowBoosterButtons(bool shown) {
    candy_->SetVisible(shown);
    cake_->SetVisible(shown);
}

// --- Icons

int HudBoosters::EndOutlastedTimer() {
    // Without time on the clock there is no timed booster to replace.
    if (timer_secs_ <= 0) return 0;
    for (const auto& [timed, lasting] : kTimed) {
        // The pair counts when both are attached: with kInstantCookTimer on the clock and
        // kInstantCook for the whole level, the timed one adds nothing. It is taken off, the clock
        // goes back to 0 and kInstantCook inherits its first place.
        if (!Boosters().IsAttachProp(timed) || !Boosters().IsAttachedForLevel(lasting)) continue;
        Boosters().ResetAttachTimerProps(false);
        timer_secs_ = 0;
        HidePropTimer();
        return lasting;
    }
    return 0;
}

// The timed booster has to come first, because the clock's bar is a child of the first icon place.
// A nonzero `first`, from EndOutlastedTimer, takes that place instead. With kSlowComboTimer
// running and kNoBurn and kAutoServe attached, the list is kSlowComboTimer, kNoBurn, kAutoServe.
std::vector<int> HudBoosters::AttachedBoosters(int first) const {
    for (const auto& [timed, lasting] : kTimed)
        if (first == 0 && timer_secs_ > 0 && Boosters().IsAttachProp(timed)) first = timed;
    std::vector<int> ids;
    if (first != 0) ids.push_back(first);
    for (int id : kIconOrder)
        if (id != first && Boosters().IsAttachedForLevel(id)) ids.push_back(id);
    return ids;
}

void HudBoosters::RefreshLevelUsePropIcon() {
    // Ends an outlasted timer before the list is made, as this changes both timer_secs_ and the
    // first icon. Mini-games show no icons.
    const std::vector<int> ids =
        Level().IsMiniGameLevel() ? std::vector<int>() : AttachedBoosters(EndOutlastedTimer());
    icons_->SetVisible(!ids.empty());
    timer_->SetVisible(timer_secs_ > 0);

    // The icons stand at the screen's left edge, in as many columns as there is room for beside the strip.
    constexpr int kPlaces = 5;
    const Vec2 window = Stage::Get().DesignSize();
    const bool wide = window.x / window.y > 1.55f;
    const float step = wide ? 49 : 41, inset = wide ? 12 : 6, width = wide ? 245 : icons_->Size().x;
    // The free width on one side of the strip, taking the strip to stand in the middle of the
    // window.
    const float beside = (window.x - strip_->Size().x) / 2;
    // How much width is missing for five columns; each started step costs one. In a 1280 by 720
    // window with a strip of 700, `beside` is 290, and 290 - 12 - 245 - 52 is -19. So 19 are
    // lacking, 19 / 49 rounds up to 1, and four columns remain. With room to spare the value is
    // negative and the clamp holds the result at five.
    const float lacking = -std::trunc(beside - inset - width - 52);
    const int columns = std::clamp(kPlaces - static_cast<int>(std::ceil(lacking / step)), 1, kPlaces);
    // The icons are placed in the strip's space, whose left edge lies `beside` from the screen's.
    // In the example above x becomes 12 - 290 = -278.
    icons_->SetX(inset - beside);

    for (int i = 0; i < kPlaces; ++i) {
        Node* place = Find(icons_, "Image_prop_" + std::to_string(i + 1));
        // Places past the end of the list get a null booster and are hidden, as is one whose
        // booster can't be found.
        const GameFunctionProp* booster =
            i < std::ssize(ids) ? Boosters().GetGamePropWithCheckKeepProp(ids[i]) : nullptr;
        place->SetVisible(booster);
        if (!booster) continue;
        const FunctionPropInfo* info = booster->prop_info();
        place->SetScale(wide ? 1.2f : 1);
        // Fills a row, then goes down one step: with four columns of 49, the fifth icon stands at
        // x 0 and y 90 - 49 = 41.
        place->SetPosition(step * (i % columns), 90 - step * (i / columns));
        ViewImages::RefreshImageRes(Find<ImageView>(place, "Image_icon"), info->GetPropRes());
        Find(place, "Image_bg")->SetVisible(!info->function_prop()->is_attach_timer_type());
        Find(place, "Sprite_flag")->SetVisible(info->IsAttachKeepTime());
    }
}

// --- The clock

void HudBoosters::WindTimer(float secs) {
    // Winding only fills the bar and notes the seconds; clearing timer_started_ lets
    // ActivePropLevelsTimer start it later.
    timer_->SetPercent(100);
    timer_started_ = false;
    timer_secs_ = secs;
}

// Without an event the booster's seconds are taken at once. With one of the two events they are
// handed out after kBannerSecs, and the icons are refreshed then.
void HudBoosters::RefreshPropLevels() {
    const bool with_banner = ActivityManager::CheckPropLevelsActivityAttachTimerProps();
    if (!with_banner && !ActivityManager::CheckFlowerMasterActivityAttachTimerProps()) {
        if (Boosters().CheckAttachTimerProps()) WindTimer(Boosters().UseAttachTimerProps());
        return;
    }
    // With 0 seconds the clock can't start before the booster is handed out.
    WindTimer(0);
    if (with_banner) ShowEventBanner();
    const auto hand_out = [this] {
        // Looks the banner up again by its tag, since it may be gone by now and isn't shown for
        // every event.
        if (Node* banner = root_->ChildByTag(kBannerEffect))
            for (const Ref<Node>& child : banner->Children())
                if (auto* sparks = dynamic_cast<Particles*>(child.get())) sparks->Show(), sparks->Restart();
        timer_secs_ = Boosters().UseAttachTimerProps();
        RefreshLevelUsePropIcon();
    };
    ViewDelays::DelayTimeFunc(kBannerSecs, hand_out, root_);
}

void HudBoosters::ShowEventBanner() {
    Node* banner = EffectNodes::PlayEffectNode(root_, kBannerEffect, root_->Size() / 2, 100);
    if (const ActivityInfo* event = Events().GetRunningPropLevelsActivity())
        ViewImages::RefreshImageRes(WidgetLookup::GetChild<ImageView>(banner, "Node_info/Image_info"),
                                    event->GetPropLevelsActivityCurElement());
    Sounds().PlayEffect(kBannerSound);
}

void HudBoosters::ActivePropLevelsTimer() {
    // Makes repeated calls harmless: the clock starts once for each winding, and not at all
    // without seconds.
    if (timer_started_ || timer_secs_ <= 0) return;
    timer_started_ = true;
    UpdatePropDuration([this] {
        Boosters().ResetAttachTimerProps(true);
        RefreshLevelUsePropIcon();
    });
}

void HudBoosters::UpdatePropDuration(Callback on_end) {
    ViewBars::RunProgressTimer(timer_, 100, 0, timer_secs_, [this, on_end = std::move(on_end)] {
        // Cleared before on_end, which refreshes the icons and would otherwise still find time on
        // the clock.
        timer_secs_ = 0;
        Run(on_end);
        EffectPropWarningEnd();
        Sounds().PlayEffect(kEndSound);
        timer_->StopAllActions();  // stops the ticking
    });
    const auto warn = [this] {
        EffectPropWarningBegin();
        EffectTimeTick(timer_);
    };
    // The warning covers the last quarter, cut to whole seconds: of 30 seconds trunc(7.5) = 7
    // remain, so it begins after 23.
    ViewDelays::DelayTimeFunc(timer_secs_ - std::trunc(timer_secs_ / 4), warn, timer_);
}

void HudBoosters::PausePropTimer() { ViewBars::PauseProgressTimer(timer_); }
void HudBoosters::ResumePropTimer() { ViewBars::ResumeProgressTimer(timer_); }

// Stops the bar and the warning but leaves timer_secs_ alone; callers that end the booster set it
// to 0 themselves.
void HudBoosters::StopPropTimer() {
    timer_->StopAllActions();
    warning_->StopAllActions();
    warning_->Hide();
}

void HudBoosters::HidePropTimer() {
    StopPropTimer();
    timer_->SetPercent(100);
    timer_->Hide();
}

void HudBoosters::EffectPropLevelsMenu() {
    if (timer_started_ && timer_secs_ > 0) Sounds().PlayEffect(kMenuCue);
}

void HudBoosters::EffectPropWarningBegin() {
    warning_->Show();
    Animations().FadeFromTo(warning_, 50, 180, true, -1, 0.5f);
}

void HudBoosters::EffectPropWarningEnd() { Animations().FadeOutNode(warning_, 0.2f, {}, true, 0, true); }

void HudBoosters::EffectTimeTick(Node* node) {
    // The sound comes before the wait, so the first tick is heard at once and the next ones a
    // second apart.
    node->Run(RepeatForever(Sequence({Call([] { Sounds().PlayEffect(kTickSound); }), Wait(1)})));
}

// --- Candy and cake

void HudBoosters::RefreshSugarProp() {
    GameFunctionProp* candy = Boosters().GetSugarProp();
    if (!candy) return;
    // The press captures just the id and looks the booster up again, so it sees the stock of that
    // moment. The purchase menu opens when the stock is empty and the candy is unused, and only
    // after the game has been paused.
    candy->RegisterFunc([](Widget*, int id) {
        const GameFunctionProp* touched = Boosters().GetGamePropWithCheckKeepProp(id);
        GameMenu* hud = Hud();
        if (!hud || !touched || touched->is_used() || StockOf(touched) > 0) return;
        hud->GamePause([id] {
            if (GamePropMenu* menu = Views().GetGamePropMenu()) menu->EnterLevelProp(id);
        });
    });
    candy->RefreshPropRes(candy_, false);
    if (candy->IsTrigger()) candy_->SetEnabled(false);
}

void HudBoosters::EnableCandy(bool has_time) {
    const GameFunctionProp* candy = Boosters().GetSugarProp();
    if (candy_->Held()) return;  // disabled until the animation of its press ends
    candy_->SetEnabled(has_time && !(candy && candy->IsTrigger()));
}

void HudBoosters::RefreshCakeProp() {
    if (GameFunctionProp* cake = Boosters().GetCakeProp()) cake->RefreshPropRes(cake_, false);
}

void HudBoosters::CheckCakeTips() {
    // The hint waits for normal play and for a cake in stock, so this may be called again and
    // again until both hold.
    if (!cake_tip_due_ || !User().is_enable_cake_tips_ || !Runtime().IsNormalPlaying()) return;
    if (StockOf(Boosters().GetCakeProp()) < 1) return;
    // Stays due when the hint couldn't be shown, so a later call tries again.
    cake_tip_due_ = !ShowCakeHint(cake_->AnchorToWorld() - Vec2{0, 10});
}
