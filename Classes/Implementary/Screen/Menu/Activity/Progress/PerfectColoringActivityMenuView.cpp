// Levels colour a picture, part by part. Each part has a reward; the menu shows three parts at a time.
#include <array>
#include <optional>

#include "Core/GameAudioManager.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/Menu/Activity/Progress/ColouringPicture.h"
#include "Implementary/Screen/Menu/Activity/Progress/Stage.h"
#include "Implementary/Screen/Play/Game/LeaveQuestion.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Files.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

// The main panel shows the picture beside a group of three parts on a scale, and a second panel
// asks before the player leaves a level. When a part is new, EnterInfo draws the picture without
// it and locks the buttons; then the brush flies, the part is coloured, and its reward is paid if
// one is due. After the last part the visit goes on to the share menu. ShowGroup draws the scale
// for both panels and must run before FlyBrush, which looks up the mark it has made.
class PerfectColoringActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override {
        BindPanel(root, {.mask = "Panel_info"});
        BindHelp(root, "Panel_help", "Image_bg", "Text_notice");
        BindPanel(root, {.mask = "Panel_quit", .on_back = Popup::Swallow, .closable = false},
                  {.title = "", .play = "", .close = ""});
        // The sprite lies behind the easel's other children and stays empty until ShowPicture.
        // Without an easel canvas_ stays null, and ShowPicture then does nothing.
        if (Node* easel = Find(panel(), "Panel_drawing")) {
            canvas_ = Make<Sprite>();
            canvas_->SetAnchor({0, 0});
            easel->AddChild(canvas_, -1, "Sprite_full_dest");
        }
    }

    bool EnterInfo(const ActivityCall& call) {
        constexpr float kHelpAfter = 0.3f;
        if (!OpenPanel("EnterInfo", call)) return false;
        ShineLamps(panel());
        const bool is_due = event()->CanGetReward();
        const bool has_popped =
            is_due || call.reason == ActivityReason::Info || call.reason == ActivityReason::Reward;
        const StaticActivity& row = *event()->static_activity();
        // Several rewards may be due: the lowest comes first.
        const int part =
            is_due ? event()->reward_got_count() : row.objective_index_equal(event()->progress());
        // The lookup for an exact objective gives a negative part when progress stands between two
        // objectives, and then there is nothing to paint.
        const bool paints = has_popped && part >= 0;
        // The argument is how many parts are coloured from the start. To paint part 2, only parts
        // 0 and 1 are coloured now and FlyBrush adds the third; otherwise all parts reached so far
        // show at once.
        picture().ColourOnly(paints ? part : row.objective_index(event()->progress()) + 1);
        ShowPicture();
        SetShown(panel(), {"Image_paint_brush", "Panel_drawing/Panel_effect"}, false);
        // A new part is shown in its own group, even if it completes that group. GroupAhead would
        // already have moved on to the next one.
        ShowGroup(kInfo, paints ? part / kGroup : GroupAhead());
        OnMaskTap([this] { SetShown(Find(panel(), "Panel_progress_gift/Node_info"), false); });
        OnPress(Find<Widget>(panel(), "Image_help"), [this] { ShowHelp(kHelp); });

        ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(),
                                                  has_popped);
        Report(FeatureId::kStreakActivityPop, {ParamId::kStreakPop, event()->progress()});
        // The buttons stay locked while the brush is at work. FlyBrush unlocks them at its end if
        // there is nothing to pay; otherwise the payment takes over from there.
        SetBusy(paints);
        if (paints) {
            FlyBrush(part, is_due);
        } else if (!event()->IsHelpRead()) {
            const auto explain = [this] {
                // Marked as read only if the help has really opened, so a refused opening is tried
                // again on the next visit.
                if (ShowHelp(kHelp)) event()->SetHelpRead();
            };
            DelayTimeFunc(kHelpAfter, WhileOpen(explain), panel());
        }
        return true;
    }

    // Shows what leaving the level would cost. `next` stays in the level, `finish` leaves it.
    bool EnterQuit(const ActivityCall& call) {
        if (!OpenPanel("EnterQuit", call, kQuit)) return false;
        ShowGroup(kQuit, GroupAhead());
        auto *quit = Find<Button>(panel(kQuit), "Button_quit"),
             *keep = Find<Button>(panel(kQuit), "Button_keep");
        OnClick(keep, [this] { Leave(Way::Next, kQuit); });
        OnClick(quit, [=, this] {
            // Both buttons are locked at once: GiveUp must run only once, and the player can't
            // choose to stay while the loss is being shown.
            for (Button* button : {quit, keep}) button->SetTouchOn(false);
            GiveUp();
        });
        ShowPlayEnergy(quit);
        PopIn({keep, quit});
        return true;
    }

private:
    // The values follow the order in which InitView binds the panels, with the help in second
    // place.
    enum : Id { kInfo, kHelp, kQuit };
    static constexpr int kGroup = 3;

    bool IsTimeOver(Id id) const override {
        // A reward still due keeps the main panel open after the end of the event, and the other
        // two panels never close for lack of time.
        return id == kInfo && EventView::IsTimeOver(id) && !event()->CanGetReward();
    }

    void SetBusy(bool is_busy) {
        for (const char* name : {"Button_start", "Image_close", "Image_help"})
            if (auto* button = Find<Widget>(panel(), name)) button->SetTouchOn(!is_busy);
    }

    void Report(int feature, std::pair<int, int> value) const {
        Growth().Report(feature, {{ParamId::kActivityKind, event()->GetActivityType()},
                                  {ParamId::kActivity, event()->GetActivityID()},
                                  {value.first, value.second}});
    }

    // --- The picture

    ColouringPicture& picture() {
        const auto load = [](const char* file) { return DecodePicture(Files::Get().Read(file)); };
        // Both pictures are read and decoded at the first use and then kept with the view, so
        // later visits only change which parts are coloured.
        if (!picture_) picture_.emplace(load("scene/colouring-blank.png"), load("scene/colouring-full.png"));
        return *picture_;
    }

    void ShowPicture() {
        // ColourOnly and Colour change only the pixels in memory; the sprite shows the change
        // after this call. An empty canvas leaves the sprite as it was.
        if (canvas_ && !picture().canvas().Empty())
            canvas_->SetPicture(Picture::FromPixels(picture().canvas()));
    }

    // --- The parts of a group, one above the other

    int GroupAhead() const {
        const StaticActivity& row = *event()->static_activity();
        const int last = row.objectives_size() / kGroup - 1;
        // The group of the next part to win. With nine parts, two reached give group 0, and the
        // third moves on to group 1; with all nine reached the result would be 3, so it's held at
        // the last group, 2. Only full groups of three count.
        return std::min((row.objective_index(event()->progress()) + 1) / kGroup, last);
    }

    void ShowGroup(Id id, int group) {
        constexpr int kAbove = 20, kMostMarks = 100;
        const StaticActivity& row = *event()->static_activity();
        Node* area = Find(panel(id), "Panel_progress_gift");
        Node *marks = Find(area, "Panel_degree_scale_container"), *pattern = Find(area, "Panel_degree_scale");
        Node *tube = Find(area, "Panel_tube"), *tip = Find(area, "Node_info");
        if (!marks || !pattern || !tube) return;
        SetShown({pattern, tip}, false);
        marks->RemoveAllChildren();
        // A group starts at the last objective of the one before. For group 0 this asks for
        // objective(-1), so the table has to accept that index.
        const int from = row.objective(group * kGroup - 1), to = row.objective(group * kGroup + kGroup - 1);
        // Height in whole units for one point of progress. An area 620 high with objectives from 5
        // to 20 gives 600 / 15 = 40. The lower bound of 1 avoids a division by zero.
        const int distance = static_cast<int>(area->Size().y - kAbove) / std::max(to - from, 1);
        for (int value = from + 1; value <= std::min(to, from + kMostMarks); ++value) {
            const Ref<Node> mark = pattern->Clone();
            // The tag is the distance from the start of the group, counted from 1. FlyBrush works
            // out the same number to find the mark, so the two must change together.
            mark->SetTag(value - from);
            mark->SetPosition({mark->Position().x, static_cast<float>(distance * (value - from))});
            mark->Show();
            marks->AddChild(mark);
            FillMark(mark, row.objective_index_equal(value), tip);
        }
        // Progress outside the group counts as empty or full. In the example of 5 to 20, progress
        // 12 gives 7 points and a tube 280 high, which ends exactly at the mark for 12.
        const int gained = std::clamp(event()->progress() - from, 0, to - from);
        tube->SetSize({tube->Size().x, static_cast<float>(gained * distance)});
    }

    void FillMark(Node* mark, int part, Node* tip) {
        // Only a value that is itself an objective gets a gift and a number; the values between
        // are plain lines on the scale.
        const bool is_stage = part >= 0;
        SetShown(Find(mark, "Image_scale"), !is_stage);
        SetShown(mark, {"Image_gift", "Image_value"}, is_stage);
        if (!is_stage) return;
        constexpr const char* kGifts[] = {"icon/step-gift-1.png", "icon/step-gift-2.png",
                                          "icon/step-gift-3.png"};
        const bool is_taken = event()->IsRewardGot(part);
        auto* gift = Find<ImageView>(mark, "Image_gift/Image_gift_icon");
        RefreshImageResFromFile(gift, kGifts[part % kGroup]);
        SetText(Find<Text>(mark, "Image_value/Text_scale"),
                std::to_string(event()->static_activity()->objective(part)));
        SetShown(Find(mark, "Image_gift/Image_gift_received"), is_taken);
        SetShown(Find(mark, "Image_gift/Image_pen"), !is_taken);
        OnPress(gift, [=, this] { TogglePrizeTip(tip, gift, event()->GetRewardInfo(part)); });
    }

    // --- A new part

    void FlyBrush(int part, bool pays) {
        constexpr float kWaitSecs = 0.2f, kFlightSecs = 0.5f, kDabSecs = 0.3f;
        Node* brush = Find(panel(), "Image_paint_brush");
        Node* easel = Find(panel(), "Panel_drawing");
        const StaticActivity& row = *event()->static_activity();
        Node* marks = Find(panel(), "Panel_progress_gift/Panel_degree_scale_container");
        // Rounding down finds the group's start: for part 4 it's 4 / 3 * 3 - 1 = 2, so the tag is
        // objective(4) - objective(2).
        Node* mark = marks
                         ? marks->ChildByTag(row.objective(part) - row.objective(part / kGroup * kGroup - 1))
                         : nullptr;
        // If the mark, its pen, the brush or the easel is missing, only the flight is left out.
        // The part is still coloured and paid below.
        if (Node* pen = Find(mark, "Image_gift/Image_pen"); pen && brush && easel) {
            pen->Hide();
            // The pen, the easel and the brush have different parents, so both ends of the flight
            // are converted to the coordinates of the brush's parent.
            brush->SetPosition(brush->Parent()->FromWorld(pen->ToWorld(pen->Size() / 2)));
            brush->Show();
            const Vec2 middle = brush->Parent()->FromWorld(easel->ToWorld(easel->Size() / 2));
            brush->Run(Sequence({Wait(kWaitSecs), MoveTo(middle, kFlightSecs, SineInOut),
                                 RotateBy(-24, kDabSecs / 2), RotateBy(24, kDabSecs / 2), Vanish()}));
        }
        const auto paint = [=, this] {
            constexpr int kPainted = 148, kComplete = 149;
            constexpr float kLookAtIt = 0.8f;
            const bool is_last = part == event()->GetLastRewardIndex();
            picture().Colour(part);
            ShowPicture();
            Sounds().PlayEffect(is_last ? kComplete : kPainted);
            SetShown(Find(panel(), "Panel_drawing/Panel_effect"), true);
            SetShown(panel(), {"Panel_drawing/Panel_effect/Particle_effect_photo"}, is_last);
            DelayTimeFunc(kLookAtIt, WhileOpen([=, this] { pays ? Pay(is_last) : SetBusy(false); }), panel());
        };
        // The delay adds up the same three times as the brush's sequence, 0.2 + 0.5 + 0.3 = 1
        // second, so the colour appears as the brush vanishes.
        DelayTimeFunc(kWaitSecs + kFlightSecs + kDabSecs, WhileOpen(paint), panel());
    }

    void Pay(bool is_last) {
        TurnTo([=, this] {
            // Only the last part passes a callback. The visit then isn't over with the payment,
            // and Share has to end it on each of its ways out.
            PayPrize(event()->GetCurRewardInfoExt(), RewardSource::kColouring, {},
                     is_last ? Callback([this] { Share(); }) : Callback());
        });
    }

    void Share() {
        constexpr int kPicture = 133017, kPictureChinaAndroid = 133016, kPictureChina = 133015, kKind = 8;
        constexpr int kLeft = 0, kShared = 2;
        const int picture = !Channel().IsChinaChannel() ? kPicture
                            : Platform().IsAndroid()    ? kPictureChinaAndroid
                                                        : kPictureChina;
        // The share menu may close after this view has gone, so the callback holds it weakly and
        // does nothing without it.
        const auto closed = [=, view = Weak<PerfectColoringActivityMenuView>(this)](bool shared) {
            if (!view) return;
            view->Report(FeatureId::kColoringPicture, {ParamId::kPictureAction, shared ? kShared : kLeft});
            view->EndVisit();
        };
        GameShareView* share = Views().GetGameShareView();
        // If the share menu can't be had or doesn't open, no closing will be reported, so the
        // visit ends here.
        if (!share ||
            !share->EnterCNShareMenuOnce(picture, {.kind = kKind, .scene = ShareScene::Colouring}, closed))
            EndVisit();
    }

    void GiveUp() {
        constexpr float kDrainSecs = 0.5f, kPause = 0.1f;
        constexpr int kSound = 150;
        // The loss is booked before the animation, so it stands even if the panel goes away early.
        // The tube was drawn on opening and still shows the old progress, which can now drain.
        EventRules::Of(event()->GetActivityType()).GiveUp();
        Sounds().PlayEffect(kSound);
        if (Node* tube = Find(panel(kQuit), "Panel_progress_gift/Panel_tube")) {
            const Vec2 full = tube->Size();
            tube->Run(Over(kDrainSecs, [=](float t) { tube->SetSize({full.x, full.y * (1 - t)}); }));
        }
        // Waits for the drain and a short pause, 0.6 seconds in all, and leaves the level even if
        // there is no tube to empty.
        DelayTimeFunc(kDrainSecs + kPause, WhileOpen([this] { Leave(Way::Finish, kQuit); }, kQuit),
                      panel(kQuit));
    }

    std::optional<ColouringPicture> picture_;
    Ref<Sprite> canvas_;
};

REGISTER_VIEW(PerfectColoringActivityMenuView)
REGISTER_ACTIVITY_MENU(PerfectColoringActivityMenuView, 203, [](const ActivityCall& call) {
    PerfectColoringActivityMenuView* view = Views().GetPerfectColoringActivityMenuView();
    // Only the Quit reason opens the question about leaving; every other reason goes to the main
    // panel. Without a view the call counts as refused.
    return view && (call.reason == ActivityReason::Quit ? view->EnterQuit(call) : view->EnterInfo(call));
})
