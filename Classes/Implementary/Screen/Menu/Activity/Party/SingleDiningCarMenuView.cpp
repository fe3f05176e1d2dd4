// A party that drives from stop to stop: the car waits beside the level to play, and after each win goes on
// to the next. Its row of levels lies on the counter below.
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Screen/Menu/Activity/Party/ChapterPartyView.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyDishes.h"
#include "Implementary/Screen/View/ForWidth.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Action.h"
#include "engine/scene/Ease.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

// Shows a party as a road with stops, and moves the car when the progress differs from the one
// last shown. ShowInfo leads: it draws the way so far, then parks the car if a reward is due or
// else lets ShowScene choose between driving in, driving on and standing still, and last fills the
// row of levels. Both drives start from the state that Park restores. Roll sets `drives_` for the
// length of a drive, and the code that fills levels or follows a win reads it to keep the card
// hidden meanwhile.
class SingleDiningCarMenuView final : public ChapterPartyView {
public:
    using ChapterPartyView::ChapterPartyView;

    void InitView(Node* root) override {
        constexpr float kFade = 0.3f, kHold = 0.2f;
        BindMenu(root,
                 {.mask = "Panel_info", .counts = false, .hides_buttons = true, .fade = kFade, .hold = kHold},
                 {.title = "Node_board/Image_title/Text_title",
                  .time = "Node_board/Image_time/Text_time",
                  .close = "Node_board/Image_close"},
                 ShareScene::DiningCar);
        BindHelp(root, "Panel_help", "Image_bg");
        BindPanel(root, {.mask = "Panel_tip"});
        car_ = Find(board(), "Panel_car/Node_car");
        // Remembers the layout's place before a drive moves the car. Park puts the car back here,
        // and the drive in ends here.
        parked_ = car_->Position();
        way_ = Find(board(), "Image_progress_bg");
    }

    // In a narrow window the car is smaller.
    void AdjustUI() override {
        constexpr float kTop = 720;
        Find(board(), "Panel_car")->SetScale(ForWidth(0.62f, 1));
        card_->SetScale(ForWidth(0.9f, 1));
        // In a narrow window the card hangs up to 54 lower, at 666 instead of 720.
        card_->SetY(kTop - ForWidth(54, 0));
        for (const char* road : {"Image_lu1", "Image_lu2"})
            Find(board(), std::string("Panel_ani_bg/") + road + "/Image_zp")->SetScale(ForWidth(0.74f, 1));
    }

    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override {
        ChapterPartyView::RefreshDataOnScreenSizeChanged(old_size);
        // A narrower window would hide the level to play.
        if (event() && level_) ScrollToItem(levels_, CellOf(*level_), false);
    }

    // Opens by itself once, when the party begins.
    bool EnterNewActiveInfo(const ActivityCall& call) {
        // The order of the tests matters: event() must still be empty, and a successful OpenPanel
        // sets it for the line below.
        if (event() || !call.activity || !OpenPanel("EnterNewActiveInfo", call, kNews)) return false;
        ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(), true,
                                                  0);
        return true;
    }

private:
    // The id of "Panel_tip", which InitView doesn't keep from BindPanel. It counts on that panel
    // being bound right after the help.
    enum : Id { kNews = kHelp + 1 };
    static constexpr float kStep = 151, kFirst = 102, kHeight = 102;
    static constexpr float kRoad = 1600;  // from stop to stop

    bool KeepsLevels() const override { return true; }
    void ShowInfo() override {
        ShowHearts();
        ShowWay();
        if (!chapter()) return;
        won_ = chapter()->GetChapterGradeUpLevel();
        // Due rewards come first; the car drives on when they were taken.
        if (event()->CanGetReward())
            Park();
        else
            ShowScene();
        const int count = chapter()->GetPartyChapterProgressSize(event());
        levels_->Clear();
        // The first and the last cell stand kFirst from the row's ends, the others kStep apart:
        // five levels need 2 * 102 + 4 * 151 = 808.
        levels_->SetContainerSize({2 * kFirst + kStep * static_cast<float>(count - 1), levels_->Size().y});
        auto* cell = Find<Widget>(board(), "Node_levels/Panel_template");
        AddScrollItemsForSubstepOneByOne(
            levels_, {.count = count,
                      .interval = 0.01f,
                      .make = [=](int) { return cell; },
                      .place =
                          [this](int position, Widget* cell) {
                              Fill(position, cell);
                              // Cells are still being placed when the drive begun by ShowScene is
                              // under way. Whatever Fill does to the card, it must stay hidden
                              // until Roll's timer shows it.
                              if (drives_) card_->Hide();
                              return Vec2{kFirst + kStep * static_cast<float>(position), kHeight};
                          },
                      .locate = [this] { return AfterServing(); }});
    }

    void TellGift(int position, int gift) override {
        // Relies on each cell in the scroll view having its position as its tag.
        PointAtGift(levels_->ChildByTag(position), gift, kTipInTheMiddle);
    }

    void AfterWin(LevelInfo& won) override {
        ChapterPartyView::AfterWin(won);
        // Comes after the base class, so that nothing done there leaves the card visible during a
        // drive.
        if (drives_) card_->Hide();
    }

    // --- The way so far

    void ShowWay() {
        constexpr int kGifts = 3, kMostMarks = 100;
        const int progress = event()->progress(), last = event()->GetLastObjective();
        // Without a last objective there is no way to draw, and `place` would divide by zero.
        if (last <= 0) return;
        // Turns a progress value into an x on the way: with a last objective of 8 and a way 400
        // wide, 2 lies at 100.
        const auto place = [=, this](int value) {
            return way_->Size().x * static_cast<float>(value) / static_cast<float>(last);
        };
        Find<LoadingBar>(way_, "LoadingBar_progress")->SetPercent(event()->GetProgressRealPercent());
        Node *car = Find(way_, "Image_progress"), *marks = Find(way_, "Node_marks");
        // If the progress passes the last objective, the car stops at the end of the way, while
        // its number still shows the real count.
        car->SetX(place(std::min(progress, last)));
        SetText(Find<Text>(car, "Image_num/Text_num"), std::to_string(progress));
        marks->RemoveAllChildren();
        const Node* pattern = Find(way_, "Image_mark_1");
        // Marks stand strictly between the start and the last objective, so an objective of 5 gets
        // four of them. However long the party is, no more than 99 are made.
        for (int value = 1; value < std::min(last, kMostMarks); ++value) {
            const Ref<Node> mark = pattern->Clone();
            mark->Show();
            marks->AddChild(mark);
            mark->SetPosition({place(value), 0});
        }
        for (int gift = 0; gift < kGifts; ++gift) {
            const int objective = event()->static_activity()->objective(gift);
            auto* box = Find<Widget>(way_, "Image_gift" + std::to_string(gift + 1));
            box->SetVisible(objective > 0 && !event()->IsRewardGot(gift));
            if (!box->Visible()) continue;
            box->SetX(place(objective));
            SetText(Find<Text>(box, "Image_num/Text_num"), std::to_string(objective));
            // `is_ready_` is read at the press and not here, so a handler set during a refresh
            // still ignores presses until the menu is ready.
            OnPress(box, [=, this] {
                if (is_ready_) PointAtGift(box, gift, kTipInTheMiddle);
            });
        }
    }

    // --- The car

    void ShowStop(const char* road, const std::string& title) {
        Node* stop = Find(board(), std::string("Panel_ani_bg/") + road + "/Image_zp");
        SetText(Find<Text>(stop, "Text_words"), title);
        RefreshImageRes(Find<ImageView>(stop, "Image_icon"), chapter()->GetChapterElementRes());
        // The stop shows a gift if the next win earns one.
        const int next = event()->progress() + 1;
        // The index is negative when no objective equals `next`. With an objective of 3 the gift
        // shows at a progress of 2 and not at 1.
        SetShown(stop, {"Image_cur_gift_bg"}, event()->static_activity()->objective_index_equal(next) >= 0);
    }

    // Puts everything where it stands between two drives.
    void Park() {
        drives_ = false;
        const LevelInfo* level = PartyLevel();
        // The starting places for DiningCarForward, whose table of targets must fit this one: the
        // first stretch of road is in view, and the second waits one kRoad to the right.
        const std::pair<const char*, float> layers[] = {
            {"Image_dao", -700}, {"Image_shu", 0}, {"Image_lu1", 0}, {"Image_lu2", kRoad}};
        for (const auto& [name, x] : layers) {
            Node* layer = Find(board(), std::string("Panel_ani_bg/") + name);
            // A move still running from a drive that was cut short would carry the layer away from
            // the place set next.
            layer->StopAllActions();
            layer->SetX(x);
        }
        ShowAll(board(), {"Panel_ani_bg/Image_lu1"});
        HideAll(board(), {"Panel_ani_bg/Image_lu2"});
        for (const char* part : {"Image_wheel1", "Image_wheel2", "Image_dining_car_bg"}) {
            Find(car_, part)->StopAllActions();
            Find(car_, part)->SetRotation(0);
        }
        Find(car_, "Image_dining_car_bg")->SetPosition({0, 0});
        car_->StopAllActions();
        car_->SetPosition(parked_);
        // Without a level to play, the stops keep the words they had.
        if (!level) return;
        // Both stops get the current level. When the car drives on, DiningCarForward then gives
        // the first one the title of the level before.
        ShowStop("Image_lu1", level->GetLevelTitle());
        ShowStop("Image_lu2", level->GetLevelTitle());
    }

    LevelInfo* PartyLevel() const { return event()->GetSinglePartyCurLevel(); }

    void ShowScene() {
        // Stores the progress and compares it with the one shown before. As `shown_progress_`
        // starts at -1, a first showing at 0 drives in and one at 3 drives on, while a refresh
        // with the same progress only parks, which also ends a drive under way.
        const int progress = event()->progress(), stood_at = std::exchange(shown_progress_, progress);
        Park();
        if (stood_at == progress) return;
        if (progress > 0) return DiningCarForward();
        if (ActivityList::ReadDiningCarSingleParty()) {
            OpenHelp();
            ActivityList::SaveDiningCarSingleParty();
        }
        DiningCarDrivein();
    }

    void DiningCarDrivein() {
        constexpr float kWait = 0.6f, kSecs = 1.6f, kOutside = 1100;
        // Here the car itself moves, from 1100 left of its parking place, and the road stands
        // still. In DiningCarForward it is the other way round.
        car_->SetX(parked_.x - kOutside);
        car_->Run(Sequence({Wait(kWait), MoveTo(parked_, kSecs, SineOut)}));
        Roll(kWait, kSecs);
    }

    void DiningCarForward() {
        constexpr float kWait = 0.5f, kSecs = 2;
        const auto pass = [this](bool passed) {
            SetShown(board(), {"Panel_ani_bg/Image_lu1"}, !passed);
            ShowAll(board(), {"Panel_ani_bg/Image_lu2"});
        };
        // Both stretches of road are visible during the drive. When it ends, the first one has
        // left the view and is hidden.
        pass(false);
        After(kWait + kSecs, [=] { pass(true); });
        // Measured from where Park put them, both roads move by -1600, "Image_shu" by -500 and
        // "Image_dao" by only -50. The slower layers seem further away.
        const std::pair<const char*, float> moves[] = {
            {"Image_dao", -750}, {"Image_shu", -500}, {"Image_lu1", -kRoad}, {"Image_lu2", 0}};
        // Must follow Park, which wrote the current level on both stops: the car leaves the stop
        // of the level before and arrives at the current one.
        if (const LevelInfo* level = PartyLevel()) ShowStop("Image_lu1", level->GetPreLevelTitle());
        for (const auto& [name, x] : moves) {
            Node* layer = Find(board(), std::string("Panel_ani_bg/") + name);
            layer->Run(Sequence({Wait(kWait), MoveTo({x, layer->Position().y}, kSecs, SineOut)}));
        }
        Roll(kWait, kSecs);
    }

    // Hides the card while the car drives. A timer shows the card again, even if the drive is cut short.
    void Roll(float wait, float secs) {
        constexpr float kTurn = 1080, kBob = 4;
        constexpr int kBobs = 9;
        drives_ = true;
        card_->Hide();
        // The wheels make three full turns with the same wait, length and easing as the move they
        // go with, so they slow down and stop together with it.
        for (const char* wheel : {"Image_wheel1", "Image_wheel2"})
            Find(car_, wheel)->Run(Sequence({Wait(wait), RotateBy(kTurn, secs, SineOut)}));
        Find(car_, "Image_dining_car_bg")->Run(Sequence({Wait(wait), JumpTo({0, 0}, kBob, kBobs, secs)}));
        After(wait + secs, [this] {
            drives_ = false;
            card_->SetVisible(level_ != nullptr);
            Animations().FadeInNode(card_, true, 0.2f);
        });
    }

    void ShowHow() override {}

    static constexpr int kTipInTheMiddle = 2;
    Node *car_ = nullptr, *way_ = nullptr;
    Vec2 parked_;
    int shown_progress_ = -1;  // the progress at which the car was last shown
    // Set by Roll, and cleared by its timer or by Park.
    bool drives_ = false;
};

REGISTER_VIEW(SingleDiningCarMenuView)
REGISTER_ACTIVITY_MENU(SingleDiningCarMenuView, 179, [](const ActivityCall& call) {
    // A new party opens its tip panel, and every other reason opens the usual menu. Without a view
    // the call is refused.
    SingleDiningCarMenuView* view = Views().GetSingleDiningCarMenuView();
    return view && (call.reason == ActivityReason::New ? view->EnterNewActiveInfo(call) : view->Enter(call));
})
