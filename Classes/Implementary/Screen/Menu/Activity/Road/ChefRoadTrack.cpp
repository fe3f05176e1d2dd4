// The track of the season pass: its columns, the header, and the climb to what was earned since the last
// visit.
#include <algorithm>
#include <string>

#include "Core/GameAudioManager.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/Collectible.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Activity/Road/ChefRoadActivityMenuView.h"
#include "Implementary/Screen/Menu/Player/Shared/RoleFigure.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferCard.h"
#include "Implementary/Screen/View/OpenTip.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ShaderCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

// Shows the season pass as a strip that scrolls sideways, one column for a grade and one cell in
// it for each track. EnterTrack and GoToTrack both lead to FillTrack, which brings the step data
// up to date, builds the columns and then starts the climb. Climb, CountUp and Tick hand over to
// each other through delayed callbacks until Settle marks the progress as seen and frees the
// controls. Columns and cells are found again by tag, and the van and the upgrade button by name,
// so BuildColumns has to run before anything that lights, fills or drives.
constexpr const char* kCards[] = {"Node_card_free", "Node_card_vip", "Node_card_svip"};
// The step list holds an entry for each grade on each track, so 90 steps on 3 tracks make 30
// grades.
int GradesOf(const RoadForm& form) { return static_cast<int>(ChefRoad().steps().size()) / form.tracks; }

}  // namespace

// --- Opening the track

bool ChefRoadActivityMenuView::EnterTrack(const ActivityCall& call) {
    if (!OpenPanel("EnterChefRoadInfo", call, kTrack)) return false;
    FillTrack(call.by_tutorial, call.value);
    return true;
}

// Comes without an outfit or tutorial, so what was earned meanwhile is played as a climb.
void ChefRoadActivityMenuView::GoToTrack(Id from) {
    TurnTo(
        [this] {
            if (ShowNext("EnterChefRoadInfo", kTrack)) FillTrack(false, 0);
        },
        from);
}

// An outfit above 0 asks for the strip to stop at the grade that gives it. The order matters: the
// columns and cards read the step list, so the refreshes come before them, and the climb moves
// what BuildColumns has made.
void ChefRoadActivityMenuView::FillTrack(bool is_tutor, int outfit) {
    ReportPage(false, 2);
    // A climb cut short by leaving never reaches Settle, and its flag would otherwise still block
    // buying here.
    is_busy_ = false;
    Node* track = panel(kTrack);
    OnPress(Find<Widget>(track, "Image_help"), [this] { EnterHelp(); });
    const auto to_shop = [this] {
        TurnTo(
            [this] {
                is_in_shop_ = true;
                const auto back = [this] {
                    is_in_shop_ = false;
                    if (ShowNext("EnterChefRoadInfo", kTrack)) FillTrack(false, 0);
                };
                // When the shop doesn't open, nothing will call on_close, so back runs at once to
                // clear the flag and bring the track back.
                if (!OpenShop({.on_close = back, .group = ShopGroup::Badges})) back();
            },
            kTrack);
    };
    OnPress(Find<Widget>(track, "Image_process"), to_shop);
    if (form().has_boxes) OnClick(Find<Button>(track, "Button_check_rewards"), [this] { ClaimAll(); });
    if (form().sells_by_page) {
        OnPress(Find<Widget>(track, "Image_gift"), [this] { EnterBadges(); });
        SetShown(track, {"Image_gift"},
                 ChefRoadList::IsShowBadgeGift(event()) &&
                     ChefRoadList::GetBadgeGift(event())->GetNotPrucasedGiftID() > 0);
    }
    // Track 0 has no card that sells it. Gifts count from 0, so track 2 asks for gift 1.
    for (int track_of = 1; track_of < form().tracks; ++track_of) {
        const auto buy = [this, track_of] {
            // Checked at the press and not while filling, because a purchase or a climb can change
            // the answer while the panel stays open.
            if (ChefRoadList::HasPurchasedGift(event(), track_of - 1) || is_busy_) return;
            form().sells_by_page ? OpenPass() : Buy(track_of, kTrack);
        };
        auto* card = Find<Widget>(track, kCards[track_of]);
        OnPress(card, buy);
        OnClick(Find<Button>(card, "Button_buy"), buy);
    }

    event()->SynChefRoadCurGrade(true);
    Events().SaveActivities();
    ChefRoad().RefreshChefRoadInfoVipState(event());
    ChefRoad().RefreshChefRoadInfo(event());
    if (is_tutor || outfit > 0) ChefRoad().SynChefRoadData(event());  // all points count as seen already
    BuildColumns();
    RefreshCards();
    if (is_tutor) {
        // The last stage is where the player stands now. The tutorial gets that header at once and
        // returns before the climb, so nothing moves beneath it.
        const ChefRoadStage now = ChefRoad().GetClimb(event()).back();
        return ShowHeader(now.grade, now.to, now.full);
    }
    Climb(outfit);
    Tutors().CheckTutor(form().tutor, {});
}

// --- The columns

Node* ChefRoadActivityMenuView::Column(int grade) const { return strip_->ChildByTag(grade); }

// Cell tags start at 1, so track 0 is the child with tag 1. The result is null for a grade without
// a column, and callers test for that.
Node* ChefRoadActivityMenuView::Cell(const ChefRoadInfo& step) const {
    const Node* column = Column(step.grade);
    return column ? column->ChildByTag(step.track + 1) : nullptr;
}

// Rebuilds the whole strip from hidden patterns in the panel, which are cloned and never shown
// themselves. Columns come first, then the boxes and the van, and the cells are filled last
// because Cell finds them through the strip.
void ChefRoadActivityMenuView::BuildColumns() {
    const Node* pattern = Find(panel(kTrack), "Panel_template");
    const float width = pattern->Size().x;
    const int grades = GradesOf(form());
    strip_->RemoveAllChildren();
    // The tip stands over a cell or box of the old strip, which has just been removed.
    tip_->Hide();
    // The size comes first: setting it later would move what the list holds.
    const float end = width * static_cast<float>(grades);
    const Node* boxes_pattern = form().has_boxes ? Find(panel(kTrack), "Panel_boxes") : nullptr;
    strip_->SetContainerSize({end + (boxes_pattern ? boxes_pattern->Size().x : 0), strip_->Size().y});
    for (int grade = 1; grade <= grades; ++grade) {
        const Ref<Node> column = pattern->Clone();
        column->Show();
        column->SetTag(grade);
        column->SetName("Panel_grade" + std::to_string(grade));
        // Grade 1 starts at 0 and grade 3 at two widths. The boxes follow at the end of the last
        // column.
        column->SetPosition(width * static_cast<float>(grade - 1), 0);
        SetText(Find<Text>(column.get(), "Image_mile/Text_grade"), std::to_string(grade));
        // The first column has no stretch of road leading to it from an earlier one.
        SetShown(column.get(), {"Image_way"}, grade > 1);
        // The order falls as the grade rises: of 30 grades the first gets 29 and the last 0, so a
        // column lies over the one after it. The van gets 31 and stays above them all.
        strip_->AddChild(column, grades - grade);
        // LightColumn looks the column up in the strip, so it works only after AddChild. Later
        // grades stay dark until the climb reaches them.
        if (grade <= ChefRoad().last_grade()) LightColumn(grade);
    }
    if (boxes_pattern) {
        const Ref<Node> boxes = boxes_pattern->Clone();
        boxes->Show();
        boxes->SetTag(kBoxesTag);
        boxes->SetPosition(end, 0);
        for (int track = 0; track < form().tracks; ++track) {
            Node* box = Find(boxes.get(), "Image_box_" + std::to_string(track));
            OnTap(static_cast<Widget*>(box), [this, box, track] {
                constexpr EStringId kOneOfThese = 100135;
                RewardIcons icons;
                // The icons are gathered at the tap. Rewards that share a picture show once, and
                // the amounts stay blank, since the tip lists what a box may hold.
                for (const int reward : ChefRoadList::GetBoxRewards(event(), track))
                    for (const RewardIcon& icon : IconsOf(Goods(FindReward(reward), Goods::OfLastCity)))
                        if (std::ranges::find(icons, icon.res, &RewardIcon::res) == icons.end())
                            icons.push_back({icon.res, ""});
                ShowTip(box, Texts().str(kOneOfThese), icons);
            });
        }
        strip_->AddChild(boxes);
    }
    const Ref<Node> van = van_->Clone();
    van->SetName("van");
    van->Show();
    strip_->AddChild(van, grades + 1);
    for (const ChefRoadInfo& step : ChefRoad().steps())
        if (Node* cell = Cell(step)) FillCell(cell, step);
    // Zero seconds puts the van in place without a drive. The limit keeps it on the last column
    // when the grade runs past the end of the strip.
    DriveTo(std::min(ChefRoad().last_grade(), grades), 0);
}

void ChefRoadActivityMenuView::LightColumn(int grade) {
    Node* column = Column(grade);
    if (!column) return;
    SetShown(column, {"Image_mile/Image_reached", "Image_way/Image_driven"}, true);
}

// Shows a guest or an outfit as a figure in place of its picture; the caption stays.
void ChefRoadActivityMenuView::ShowFigure(Node* cell, const RoleInfo* role, int cloth) {
    constexpr float kAboveCaption = 10;
    Node *icon = Find(cell, "Image_icon"), *holder = Find(cell, "Node_role");
    holder->RemoveAllChildren();
    // Counts from the icon's place, so FillCell must move the icon first. For an icon 100 high the
    // holder lands 40 below that place, 10 - 50.
    holder->SetPosition(icon->Position() + Vec2{0, kAboveCaption - icon->Size().y / 2});
    // Only the opacity changes, because hiding the icon would hide its caption too. Cells are
    // filled more than once, so 255 has to bring the picture back when there's no figure.
    icon->SetOpacity(role && ShowRoleFigure(holder, *role, cloth) ? 0 : 255);
}

// Runs when the strip is built and again in Settle on the same cells, so each state is set both
// ways. A step without a reward leaves its cell hidden.
void ChefRoadActivityMenuView::FillCell(Node* cell, const ChefRoadInfo& step) {
    const RewardInfo* reward = ChefRoad().getRewardInfo(step.index);
    cell->SetVisible(reward != nullptr);
    if (!reward) return;
    // A step can be claimable before the climb has shown its grade. Its button then waits for
    // CountUp.
    const bool is_ready = step.IsCanGetReward() && step.grade <= ChefRoad().last_grade();
    const Collectible thing(*reward->static_reward());
    // A collectible shows as itself while the player lacks it, and also once this step has been
    // claimed. If it's owned but the step is still unclaimed, the cell shows what Goods makes of
    // the reward instead.
    const bool is_thing = thing.Exists() && (step.IsRewardOver() || !thing.IsOwned());
    Node* icon = Find(cell, "Image_icon");
    if (is_thing)
        FillRewardCell(icon, {FindRes(thing.icon_id()), Texts().str(thing.kind_name())});
    else
        ShowReward(icon, Goods(reward, Goods::OfLastCity));
    icon->SetY(cell->Size().y * (is_ready ? 0.74f : 0.6f));  // clear of the button
    ShowFigure(cell, is_thing ? PlayerLists::GetRoleList()->role(thing.role_id()) : nullptr,
               thing.cloth_index());
    SetShown(cell, {"Image_receive", "Image_glow"}, is_ready);
    SetShown(cell, {"Image_lock"}, step.IsLock());
    SetShown(cell, {"Image_taken"}, step.IsRewardOver());
    const Color tint = step.IsRewardOver() ? Color{160, 160, 160, 255} : kWhite;
    for (const char* picture : {"Image_card", "Image_icon"}) Find(cell, picture)->SetColor(tint);
    // Comes after ShowFigure, which replaces these children; tinting earlier would miss the new
    // figure.
    for (const Ref<Node>& figure : Find(cell, "Node_role")->Children()) figure->SetColor(tint);
    // The handlers keep the index and not the step, which is only a reference into the list.
    OnTap(static_cast<Widget*>(cell), [this, index = step.index] { Tap(index); });
    OnPress(Find<Widget>(cell, "Image_receive"), [this, index = step.index] { Claim(index); });
}

void ChefRoadActivityMenuView::RefreshCards() {
    for (int track = 1; track < form().tracks; ++track) {
        Node* card = Find(panel(kTrack), kCards[track]);
        const bool is_bought = ChefRoadList::HasPurchasedGift(event(), track - 1);
        const GiftInfo* gift = PassOf(track);
        const PurchaseInfo* purchase = gift ? gift->GetGiftPurchase() : nullptr;
        // A track without a gift, or whose gift has no purchase, shows no button, and then no
        // price is filled in either.
        SetShown(card, {"Button_buy"}, !is_bought && purchase);
        SetShown(card, {"Image_bought"}, is_bought);
        SetShown(card, {"Text_title"}, is_bought || !form().has_boxes);  // small cards show title or price
        if (purchase) FillPrice(Find<Button>(card, "Button_buy"), *purchase);
    }
    if (!form().has_boxes) return;
    auto* all = Find<Button>(panel(kTrack), "Button_check_rewards");
    // Gone once everything has been taken, but only greyed while there's nothing to claim at the
    // moment.
    all->SetVisible(!ChefRoad().IsGetAllReward());
    all->SetEnabled(std::ranges::any_of(ChefRoad().steps(), &ChefRoadInfo::IsCanGetReward));
}

// --- The header, and the climb

void ChefRoadActivityMenuView::ShowHeader(int grade, int points, int of) {
    Node* head = Find(panel(kTrack), "Image_process");
    // A stage with nothing to fill has no header. The level shown is the one being worked towards:
    // at grade 4 it reads 5.
    head->SetVisible(of > 0);
    if (of <= 0) SetShown(GetChild<Node>(panel(kTrack), "Image_gift", false), false);  // no badges are needed
    SetText(Find<Text>(head, "Text_process"), std::to_string(points) + "/" + std::to_string(of));
    SetText(Find<Text>(head, "Image_level/Text_level"), std::to_string(grade + 1));
    // 30 of 120 points fill 25 percent. The test keeps a hidden header from dividing by zero.
    Find<LoadingBar>(head, "LoadingBar_badge")
        ->SetPercent(of > 0 ? 100.f * static_cast<float>(points) / static_cast<float>(of) : 0);
    ShowBuyers();
}

// Shows in China's stores how many players have bought the pass: the live team sets a figure for each day.
void ChefRoadActivityMenuView::ShowBuyers() {
    constexpr EStringId kHaveIt = 30435;
    IntList counts;
    Constants().constant_value_vector(ConstantId::kPassPurchaseCounts, counts);
    // A negative day would turn into a huge index, so it counts as day 0. With three figures in
    // the list, day 3 and later hide the text, and counts[day] is read only while it shows.
    const size_t day = static_cast<size_t>(std::max(event()->GetChefRoadPassDay(), 0));
    Text* buyers = GetChild<Text>(panel(kTrack), "Text_purchase_num", false);
    SetShown(buyers, Channel().IsChinaChannel() && day < counts.size());
    if (IsShown(buyers)) SetText(buyers, Texts().sign_str(kHaveIt, std::to_string(counts[day])));
}

// The first stage is where the last visit ended, so the header starts there and not at the current
// points. With a sought outfit the strip goes straight to its grade and settles without counting.
void ChefRoadActivityMenuView::Climb(int outfit) {
    constexpr float kBeforeScroll = 0.5f, kScroll = 0.5f;
    ChefRoad().RefreshChefRoadInfo(event());
    const std::vector<ChefRoadStage> stages = ChefRoad().GetClimb(event());
    ShowHeader(stages.front().grade, stages.front().from, stages.front().full);
    const int sought = outfit > 0 ? ChefRoad().getRoleGrade(outfit) : 0;
    const float width = Find(panel(kTrack), "Panel_template")->Size().x;
    const auto scroll_to = [&](int grade, Callback done) {
        // Half a column back from the grade's right edge is its middle: at a width of 200, grade 3
        // spans 400 to 600 and gives 500. Capturing by reference works because scroll_to is called
        // only inside Climb; what runs later is done, with its own copies.
        ScrollToPos(strip_, {width * (static_cast<float>(grade) - 0.5f), 0}, true, kBeforeScroll, kScroll,
                    WhileOpen(std::move(done), kTrack));
    };
    if (sought > 0) return scroll_to(sought, [this] { Settle(); });
    // From here until Settle the strip can't be dragged and the passes can't be bought.
    SetBusy(true);
    scroll_to(std::min(stages.front().grade, GradesOf(form())), [this, stages] { CountUp(stages); });
}

// Takes the first stage off its own copy of the list and passes the rest on, so the list must not
// be empty. With grade 4 from 30 to 100 and then grade 5 from 0 to 20, it counts to 100, lights
// column 5, drives there, and a second later counts to 20 and settles.
void ChefRoadActivityMenuView::CountUp(std::vector<ChefRoadStage> stages) {
    constexpr float kBetween = 1;
    const ChefRoadStage stage = stages.front();
    stages.erase(stages.begin());
    Tick(stage.from, stage,
         WhileOpen(
             [=, this] {
                 if (stages.empty()) return Settle();
                 LightColumn(stages.front().grade);
                 // The drive takes half the pause, so the van stands still for half a second
                 // before counting goes on.
                 DriveTo(std::min(stages.front().grade, GradesOf(form())), kBetween / 2);
                 for (const ChefRoadInfo& step : ChefRoad().steps())
                     if (step.grade == stages.front().grade && step.IsCanGetReward())
                         ShowAll(Cell(step), {"Image_receive", "Image_glow"});
                 DelayTimeFunc(kBetween, WhileOpen([=, this] { CountUp(stages); }, kTrack), panel(kTrack));
             },
             kTrack));
}

// Counts up by a tenth of what is left, rounded up.
void ChefRoadActivityMenuView::Tick(int from, const ChefRoadStage& stage, const Callback& done) {
    constexpr EAudioId kCount = 10;
    constexpr float kTick = 0.02f;
    ShowHeader(stage.grade, from, stage.full);
    if (from >= stage.to) return Run(done);
    // From 0 to 25 the first steps are 3, 6 and 8. With one point left the step is (1 + 9) / 10 =
    // 1, so it neither stalls nor passes the end.
    const int next = from + (stage.to - from + 9) / 10;
    if (next < stage.to) Sounds().PlayEffect(kCount, false, true);
    // The capture copies the stage, although it came by reference, so it's still there at the next
    // tick.
    DelayTimeFunc(kTick, WhileOpen([=, this] { Tick(next, stage, done); }, kTrack), panel(kTrack));
}

// The climb now counts as seen. If the player leaves earlier, the next visit shows it again.
void ChefRoadActivityMenuView::Settle() {
    // Must come first: it moves last_grade on, and both FillCell and the place of the upgrade
    // button read that.
    ChefRoad().SynChefRoadData(event());
    SetBusy(false);
    for (const ChefRoadInfo& step : ChefRoad().steps())
        if (Node* cell = Cell(step)) FillCell(cell, step);
    const int grade = ChefRoad().last_grade();
    Node* upgrade = GetChild<Node>(panel(kTrack), "Image_upgrade", false);
    // Null when the pass isn't sold by page or when no column follows the current grade, and then
    // no button is made.
    Node* next = form().sells_by_page ? Column(grade + 1) : nullptr;
    if (upgrade) upgrade->Hide();
    // Settle can run again on the same strip, so the earlier copy goes before a new one is added.
    if (Node* old = strip_->Child("upgrade")) old->Remove();
    if (next && UpgradePrice(grade) > 0) {
        Ref<Node> button = upgrade->Clone();
        button->SetName("upgrade");
        // The milestone's place counts from its column, so the column's own place is added to get
        // a place in the strip.
        button->SetPosition(next->Position() + Find(next, "Image_mile")->Position());
        button->Show();
        // With 30 grades the columns lie at 0 to 29 and the van at 31, so 30 puts the button
        // between them.
        strip_->AddChild(button, GradesOf(form()));
        SetText(Find<Text>(button.get(), "Text_num"), std::to_string(UpgradePrice(grade)));
        OnPress(static_cast<Widget*>(button.get()), [this] { EnterUpgrade(); });
    }
    ClaimBoxes([this] { CheckEnd(); });
}

void ChefRoadActivityMenuView::DriveTo(int grade, float secs) {
    Node *van = strip_->Child("van"), *column = Column(grade);
    if (!van || !column) return;
    // The middle of the column, at the height of the van's pattern. The disc shows the new grade
    // as soon as the drive starts.
    const Vec2 place{column->Position().x + column->Size().x / 2, van_->Position().y};
    SetText(Find<Text>(van, "Image_disc/Text_grade"), std::to_string(grade));
    if (secs <= 0) return van->SetPosition(place);
    Animations().MoveTo2(van, place, 0, secs);
    ScrollToPos(strip_, {place.x, 0}, true, 0, secs);
}

// Switches off dragging, help and the shop entry. The buy handlers test is_busy_ themselves,
// because their widgets stay enabled. Freeing the panel also refreshes the cards.
void ChefRoadActivityMenuView::SetBusy(bool is_busy) {
    is_busy_ = is_busy;
    strip_->SetTouchOn(!is_busy);
    for (const char* widget : {"Image_help", "Image_process"})
        Find<Widget>(panel(kTrack), widget)->SetEnabled(!is_busy);
    if (is_busy) return;
    ShowAll(panel(kTrack), {"Image_time"});
    RefreshCards();
}

// A second tap on the same place hides the tip.
void ChefRoadActivityMenuView::ShowTip(Node* over, const std::string& text, const RewardIcons& icons) {
    constexpr float kLine = 84, kWithIcons = 158, kGap = 10, kTail = 4;
    if (!OpenTip::Toggle(tip_, over)) return;
    const float height = icons.empty() ? kLine : kWithIcons, half = tip_->Size().x / 2;
    tip_->SetSize({tip_->Size().x, height});
    auto* words = Find<Text>(tip_, "Text_tips");
    SetText(words, text);
    // Keeps the text in the middle of the top line: 42 in a tip 84 high, 116 in one of 158, with
    // the icons below.
    words->SetY(height - kLine / 2);
    ShowRewardCells(Find(tip_, "Panel_icons"), icons);

    // The place goes through world space because the cell sits in a strip that may have scrolled.
    const Vec2 top = panel(kTrack)->FromWorld(over->ToWorld({over->Size().x / 2, over->Size().y}));
    const float bottom = panel(kTrack)->FromWorld(over->ToWorld({})).y;
    const float most = panel(kTrack)->Size().x - half - kGap;
    // In a panel 1000 wide, a tip 300 wide keeps its middle between 160 and 840. The inner min
    // keeps the lower bound from passing the upper one in a narrow panel, which clamp doesn't
    // allow.
    const float x = std::clamp(top.x, std::min(half + kGap, most), most);
    // In a panel 600 high, a cell whose top is at 500 would put a tip of 158 up to 668, past 590,
    // so it goes below the cell.
    const bool is_below = top.y + kGap + height > panel(kTrack)->Size().y - kGap;  // no room above
    tip_->SetPosition(x, is_below ? bottom - kGap - height : top.y + kGap);
    Node* tail = Find(tip_, "Image_tail");
    // The tail keeps pointing at the cell when the tip is pushed inwards: for a cell at 60 and a
    // tip held at 160 it sits at 150 + 60 - 160 = 50. Below the cell it's flipped.
    tail->SetPosition(half + top.x - x, is_below ? height + kTail : -kTail);
    tail->SetScale({1, is_below ? -1.f : 1.f});
    Animations().ScaleToNode(tip_, 0.5f, 1, 0.1f);
}
