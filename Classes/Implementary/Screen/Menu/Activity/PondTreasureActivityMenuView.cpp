// The pond: a hundred players set out over seven leaves, a leaf for each won level. Whoever loses a level
// falls in, and those who arrive share the prize.
#include <algorithm>
#include <map>
#include <optional>
#include <utility>

#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/RivalIdentities.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/Portrait.h"
#include "Implementary/Screen/Menu/Gift/RewardMenuView.h"
#include "Implementary/Screen/RichTextParser.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/ForWidth.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/TimeLeft.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

// Leads from the start panel over the matching panel to the pond, and pays the prize there. Enter
// picks the panel. OnPlay goes on to EnterMatch, whose Gather steps end in a tap, OnClose and
// ShowPond. ShowPond puts the faces on a leaf and either calls Arrive at once or runs Cross, which
// ends in Arrive or, after a fall, in the form that says so. The number of players left is static
// and shared by these steps, while leaf_ tells AdjustUI whether the faces may be moved.
class PondTreasureActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    bool Enter(const ActivityCall& call) {
        switch (call.reason) {
            case ActivityReason::New:
                // The start panel is for a match still to be made. With one already set, New opens
                // nothing.
                if (call.activity->IsPondTreasureMatched()) return false;
                break;
            case ActivityReason::Entry:
            case ActivityReason::Info:
            case ActivityReason::Reward:
                break;
            default:
                return false;
        }
        // Progress that has dropped means a lost level: 3 before and 0 now is a fall. ShowPond
        // clears progress_before, so the same fall isn't played at the next opening.
        const bool has_fallen = call.activity->progress_before > call.activity->progress();
        // Without a match, New and Entry lead to the start panel. Info and Reward go on to the
        // pond even then, so that a fall can still be shown there.
        const bool is_out = call.reason == ActivityReason::Entry && !call.activity->IsPondTreasureMatched();
        if (call.reason == ActivityReason::New || is_out) {
            if (!OpenPanel("EnterStart", call, kStart)) return false;
            ShowStart();
            return true;
        }
        if (!OpenPanel("EnterInfo", call, kPond)) return false;
        // Opened through Entry, the pond shows a won leaf as already reached, without the jump. A
        // fall is played whatever the reason.
        ShowPond(call.reason != ActivityReason::Entry, has_fallen);
        return true;
    }

    void InitView(Node* root) override {
        BindPanel(root, {.mask = "Panel_start"}, {.time = ""});
        BindPanel(root, {.mask = "Panel_match"}, {.play = "", .close = "Text_info"});
        BindPanel(root, {.mask = "Panel_info"});
        BindHelp(root, "Panel_help", "Image_bg", "Text_info_5");
        content_ = Find(panel(kPond), "Panel_content");
        heads_ = Find(content_, "Node_heads");
        // Remembers the scales of the layout before anything changes them. AdjustUI multiplies
        // these by fit_; if it took the current scales instead, the parts would shrink further
        // with each change of the window.
        for (const Ref<Node>& part : content_->Children()) scales_[part] = part->Scale();
    }

    void RefreshTexts() override {
        constexpr EStringId kSetOutTogether = 100099, kHopOrSplash = 100092;
        SetText(Find<Text>(panel(kHelp), "Text_info_1"), Texts().sign_str(kSetOutTogether, Players()));
        RichTextParser::ShowIn(Find<Text>(panel(kPond), "Image_rule/Text_rule"), Texts().str(kHopOrSplash));
    }

    // In a narrow window the leaves lie closer, and everything on the pond is smaller.
    void AdjustUI() override {
        constexpr float kLeafWidth = 1180;
        const float width = editor_root()->Size().x;
        fit_ = ForWidth(0.66f, 1);
        // heads_ keeps its own scale, because fit_ is already in the scale of each face and in the
        // spots they stand on. Scaling their parent too would shrink them twice.
        for (const auto& [part, scale] : scales_)
            if (part != heads_) part->SetScale(scale * fit_);
        // Puts the signs beside the title, or below it.
        constexpr float kBeside = 52, kBelow = 190, kWideEnough = 1300;
        // Measured down from the panel's top edge: on a panel 750 high, the signs sit at y 560 in
        // a window 1200 wide, and at 698 in one 1400 wide.
        for (const char* sign : {"Image_stage", "Image_player", "Image_time"})
            Find(panel(kPond), sign)->SetY(panel(kPond)->Size().y - (width < kWideEnough ? kBelow : kBeside));
        // The leaf shrinks with the window but isn't enlarged: a width of 885 gives 0.75, and
        // anything from 1180 on gives 1.
        for (const Id id : {kStart, kMatching})
            Find(panel(id), "Node_leaf")->SetScale(std::min(1.f, width / kLeafWidth));
        Find(panel(kPond), "Image_pan")->SetScale(fit_);
        // During a jump leaf_ is empty and the faces are left to their actions. Cross places them
        // anew when the jump is over.
        if (leaf_) Place(*leaf_);
    }

private:
    // The values follow the order in which InitView binds the panels, so a new panel has to be put
    // at the same place in both.
    enum : Id { kStart, kMatching, kPond, kHelp };
    // These numbers go into the report as they are. Renumbering them would mix up what has been
    // counted under the old ones.
    enum Told { kTellStart = 0, kTellMatching = 1, kTellPond = 2, kTellPause = 3, kTellFall = 5 };
    // PlaceOn needs a spot for the player and for each of the others, so its tables hold kOthers +
    // 1 = 10 places. The table in Fall holds kFallers = 3.
    static constexpr int kLeaves = 7, kOthers = 9, kFallers = 3, kFacesOnLeaf = 37;

    // How many players are still in the game, as last shown, and on which leaf. After a restart, or if the
    // player has reached a leaf unseen, it's computed again.
    static inline int still_in = 0, counted_leaf = -1;

    static int Players() { return ConstantValue(ConstantId::kPondPlayers); }
    static bool PaysCoins() { return ConstantValue(ConstantId::kPondPaysCoins) == 1; }
    static std::string Of(int value, int total) {
        return std::to_string(value) + "/" + std::to_string(total);
    }

    // A player who has arrived is paid first, even after the event's end.
    bool IsTimeOver(Id id) const override { return EventView::IsTimeOver(id) && !event()->CanGetReward(); }

    // --- Before the crossing, or in the pause after a fall

    void ShowStart() {
        constexpr EStringId kEndsIn = 100089, kOpensIn = 100105;
        Report(event()->IsPondTreasureFreezing() ? kTellPause : kTellStart,
               call().reason == ActivityReason::New);
        Text* time = Find<Text>(panel(kStart), "Image_time/Text_time");
        Countdown(
            time,
            [=, this] {
                // While the panel is busy the countdown goes on, and a later tick closes it.
                if (IsTimeOver(kStart) && !IsBusy(kStart)) {
                    OnTimeOver(kStart);
                    return kCountdownOver;
                }
                // Asked anew at each tick, so the button comes back by itself when the pause ends
                // while the panel is open.
                const bool rests = event()->IsPondTreasureFreezing();
                const int pause = static_cast<int>(event()->GetPondTreasureFreezeEndTime() -
                                                   static_cast<double>(Clock::Get().Seconds()));
                // A pause that outlasts the event isn't worth waiting for. With 600 seconds of
                // pause and 300 of the event left, the panel counts the 300 down to the event's
                // end, still without a button.
                const bool opens_again = rests && pause < event()->life_left_secs();
                SetShown(panel(kStart), {"Button_start"}, !rests);
                SetTexts(panel(kStart), {{"Text_describe_tips", opens_again ? kOpensIn : kEndsIn}});
                const int left = opens_again ? pause : event()->life_left_secs();
                SetText(time, Texts().time_str(static_cast<float>(left), rests));
                // In the pause the text is renewed every second. Otherwise the next tick waits
                // until the text would read differently.
                return rests ? 1 : Utils::SecondsUntilTextChanges(left);
            },
            kStart);
    }

    void OnPlay(Id id) override {
        if (id != kStart) return EventView::OnPlay(id);
        TurnTo([this] { EnterMatch(); }, id);
    }

    void EnterMatch() {
        // The event can end while the start panel stands open, so this is checked again before a
        // match is set.
        if (event()->IsTimeOut() || !event()->IsActivityProgress()) return EndVisit();
        if (!ShowNext("EnterMatch", kMatching)) return;
        // Set after the panel has opened: if it can't, the event stays unmatched and the player
        // can start again from the start panel.
        event()->SetPondTreasureMatched(true);
        Report(kTellMatching);
        // Everybody is on the bank, leaf 0. With counted_leaf at 0, ShowPond takes this number
        // over instead of computing it.
        still_in = Players(), counted_leaf = 0;
        ShowPool(kMatching);
        ShowOwnPortrait(Find<ImageView>(panel(kMatching), "Node_leaf/Image_head"));
        // Faces from an earlier match may still show on this panel. Gather brings them back one by
        // one.
        for (int face = 1; face <= kFacesOnLeaf; ++face) FaceOnLeaf(face)->Hide();
        // This text is also the panel's close button. Hidden, it can't be used to leave before all
        // players are found.
        SetShown(panel(kMatching), {"Text_info"}, false);
        // One pace for the whole gathering, drawn by chance: a fraction of 0.5 gives 1.5 / 37,
        // about 0.04 seconds a step. With 100 players that makes 34 steps, or some 1.4 seconds.
        Gather(0, 0, (1 + Random::Get().Fraction()) / kFacesOnLeaf);
    }

    ImageView* FaceOnLeaf(int number) const {
        return Find<ImageView>(panel(kMatching), "Node_leaf/Image_head" + std::to_string(number));
    }

    // Finds some more players in each step, and shows one more face.
    void Gather(int found, int faces, float step_secs) {
        SetText(Find<Text>(panel(kMatching), "Image_display/Text_progress"), Of(found, Players()));
        if (found >= Players()) {
            SetShown(panel(kMatching), {"Text_info"}, true);
            Animations().NodeCute(Find(panel(kMatching), "Image_display"));
            return OnTapAnywhere([this] { OnClose(kMatching); }, kMatching);
        }
        if (++faces <= kFacesOnLeaf) {
            ImageView* face = FaceOnLeaf(faces);
            RefreshImageResId(face, RivalIdentities::GetRandomUserHeadIcon(0));
            face->Show();
            Animations().FadeInNode(face, true, 0.08f);
        }
        Animations().DelayTimeFunc(panel(kMatching), step_secs,
                                   WhileOpen(
                                       [=, this] {
                                           // The added 1 makes up for the rounded division and
                                           // keeps the steps going with fewer than 37 players. For
                                           // 100 players a step finds 100 / 37 + 1 = 3, so the
                                           // count runs 0, 3, 6 up to 99, and the minimum turns
                                           // the last step into 100.
                                           Gather(std::min(Players(), found + Players() / kFacesOnLeaf + 1),
                                                  faces, step_secs);
                                       },
                                       kMatching));
    }

    void OnClose(Id id) override {
        // Closing the matching panel doesn't end the visit but leads on to the pond. The other
        // panels close in the usual way.
        if (id != kMatching) return EventView::OnClose(id);
        TurnTo(
            [this] {
                if (!ShowNext("EnterInfo", kPond)) return;
                ShowPond(false, false);
                // The help opens by itself until it has been read. It's marked as read if it
                // really opened, so a failed try is made up for next time.
                if (!event()->IsPondTreasureRead() && ShowHelp(kHelp))
                    event()->SetPondTreasureRead(true, true);
            },
            id);
    }

    // --- The crossing

    int leaves() const { return event()->GetLastObjective(); }
    int StillInAfter(int leaf) const { return event()->GetPondTreasurePassNum(leaf, PaysCoins(), Players()); }

    // `plays`: shows what the last level has changed. Leaf 0 is the bank.
    void ShowPond(bool plays, bool has_fallen) {
        const int leaf = event()->progress();
        // A win is played if the progress has just grown and the player stands on a leaf, not on
        // the bank.
        const bool has_passed = plays && !has_fallen && leaf >= 1 && event()->progress_add > 0;
        // The leaf on which the faces stand at first. A win that makes the progress 3 starts from
        // 2 and jumps to 3. A fall from 3 starts from 3 and jumps towards 4. With nothing to play
        // they stand on the current leaf.
        const int from = has_fallen ? event()->progress_before : has_passed ? leaf - 1 : leaf;
        // Cleared once `from` is known and before anything plays, so that opening the pond again
        // doesn't repeat the jump.
        event()->progress_add = event()->progress_before = 0;
        // Stores the new leaf in any case, but computes the number again just when the leaf
        // differs. The number has to fit `from`, because Cross takes its losses from it.
        if (std::exchange(counted_leaf, from) != from) still_in = StillInAfter(from);
        Report(has_fallen ? kTellFall : kTellPond, plays && !has_fallen);
        ShowPool(kPond);
        ShowForm(false);
        OnPress(Find<Widget>(panel(kPond), "Image_help"), [this] { ShowHelp(kHelp); });
        for (Node* head : Heads()) Dress(head);
        ShowCounts(from);
        StandOn(from);
        if (!has_fallen && !has_passed) return Arrive();
        SetShown(panel(kPond), {"Button_start"}, false);
        // Cross unlocks the panel when the jump is over. Arrive then decides whether the button
        // returns.
        Lock(kPond);
        Cross(from, has_fallen);
    }

    void ShowForm(bool has_fallen) {
        SetShown(panel(kPond),
                 {"Image_stage", "Image_player", "Image_rule", "Image_time", "Image_help", "Button_start",
                  "Image_pan"},
                 !has_fallen);
        SetShown(panel(kPond), {"Image_fail", "Text_continue"}, has_fallen);
        if (has_fallen) OnTapAnywhere([this] { Leave(Way::Next, kPond); }, kPond);
    }

    void ShowCounts(int leaf) {
        SetText(Find<Text>(panel(kPond), "Image_stage/Text_progress"), Of(leaf, leaves()));
        SetText(Find<Text>(panel(kPond), "Image_player/Text_progress"), Of(still_in, Players()));
        // On leaf 3, pads 1 and 2 are passed, 3 is here, 4 to 6 are ahead and 7 has the sign of
        // the last. On leaf 7 that sign gives way to the one for here.
        for (int each = 1; each <= kLeaves; ++each) {
            Node* pad = Pad(each);
            SetShown(Find(pad, "Image_last"), each == kLeaves && each != leaf);
            SetShown(Find(pad, "Image_here"), each == leaf);
            SetShown(Find(pad, "Image_passed"), each < leaf);
            SetShown(Find(pad, "Image_ahead"), each > leaf && each < kLeaves);
            SetShown(Find(pad, "Text_number"), each != leaf);
        }
    }

    Node* Pad(int leaf) const {
        // A fall starting on the last leaf aims at one beyond it. The clamp turns leaf 8 into pad
        // 7, so that a pad is still found.
        return Find(content_, "Image_check" + std::to_string(std::clamp(leaf, 1, kLeaves)));
    }
    // Spot 0 is the player's; the others stand around it.
    Vec2 PlaceOn(int leaf, int spot) const {
        // Places on the bank count from the origin of the faces' parent, those on a leaf from the
        // middle of its pad. With fit_ at 0.66, spot 1 on a leaf lies about 26 to the left of the
        // pad's position and 18 above it.
        constexpr Vec2 kOnBank[] = {{172, 53},  {116, 111}, {205, 108}, {98, 129},  {169, 136},
                                    {237, 127}, {81, 141},  {258, 142}, {133, 162}, {216, 157}};
        constexpr Vec2 kOnLeaf[] = {{0, -22}, {-40, 28}, {40, 26}, {-68, 44}, {8, 46},
                                    {70, 46}, {-82, 62}, {90, 61}, {-24, 70}, {58, 70}};
        return leaf < 1 ? kOnBank[spot] * fit_ : Pad(leaf)->Position() + kOnLeaf[spot] * fit_;
    }

    // All faces, also hidden ones: the player's first, then the others.
    std::vector<Node*> Heads() const {
        // The index in this list is the spot for PlaceOn, and Cross takes the front one for the
        // player, so the order must stay.
        std::vector<Node*> heads{Find(heads_, "Image_head")};
        for (int other = 1; other <= kOthers; ++other)
            heads.push_back(Find(heads_, "Image_head" + std::to_string(other)));
        return heads;
    }
    void Dress(Node* head) {
        // Whatever is passed in has to be an ImageView, the faces as well as the fallers.
        auto* face = static_cast<ImageView*>(head);
        if (head->Name() == "Image_head")
            ShowOwnPortrait(face);
        else
            RefreshImageResId(face, RivalIdentities::GetRandomUserHeadIcon(0));
        // Ends a jump or fall left from an earlier showing. Fall also flattens a face to height 0,
        // which the scale below undoes.
        head->StopAllActions();
        head->SetScale(fit_);
    }

    void Place(int leaf) {
        leaf_ = leaf;
        for (int spot = 0; Node * head : Heads()) {
            head->SetPosition(PlaceOn(leaf, spot++));
            head->SetScale(fit_);
        }
    }

    void StandOn(int leaf) {
        Place(leaf);
        for (int spot = 0; Node * head : Heads()) {
            // The player's own face shows in any case, the others as far as there are players
            // left: with still_in at 4, spots 0 to 3 are taken. From 10 on all faces show.
            head->SetVisible(spot == 0 || spot < still_in);
            ++spot;
        }
        for (int faller = 0; faller < kFallers; ++faller) Faller(faller)->Hide();
    }

    Node* Faller(int number) const { return Find(heads_, "Image_fall" + std::to_string(number + 1)); }

    // Everybody still in the game jumps, one after the other. Some fall, and so does the player after a lost
    // level.
    void Cross(int from, bool has_fallen) {
        constexpr float kWait = 0.5f, kJump = 0.5f, kHeight = 40, kStagger = 0.05f, kRest = 1.7f;
        // Three at most are seen falling, however many are lost: from 12 to 10 players two fall,
        // from 50 to 30 three. The lower bound makes a number that hasn't dropped give none.
        const int to = from + 1, after = StillInAfter(to), lost = std::clamp(still_in - after, 0, kFallers);
        leaf_.reset();
        int spot = 0;
        // Hidden faces count as spots too, so each visible one lands on its own place. Spot 9 sets
        // out after 0.95 seconds and lands at 1.45.
        for (Node* head : Heads()) {
            const float delay = kWait + kStagger * static_cast<float>(spot);
            if (head->Visible())
                head->Run(Sequence({Wait(delay), JumpTo(PlaceOn(to, spot), kHeight, 1, kJump)}));
            ++spot;
        }
        // The fallers are figures of their own, set on spots 1 to 3 of the old leaf. The regular
        // faces jump on, so the group on the new leaf stays complete.
        for (int faller = 0; faller < lost; ++faller) {
            Node* head = Faller(faller);
            Dress(head);
            head->SetPosition(PlaceOn(from, 1 + faller));
            head->Show();
            Fall(head, to, faller, kWait + 0.1f * static_cast<float>(faller + 1));
        }
        // The player's face already has its jump from the loop above and lands after 1 second.
        // This second jump must start later than that: it begins at 1.5 seconds and ends in the
        // water at 2.
        if (has_fallen) Fall(Heads().front(), to, kFallers - 1, kWait + 2 * kJump);
        // Runs after 2.7 seconds, when the last face has landed and the player, sinking until 2.3,
        // is gone.
        Animations().DelayTimeFunc(content_, kWait + kJump + kRest,
                                   WhileOpen(
                                       [=, this] {
                                           const int before = std::exchange(still_in, after);
                                           counted_leaf = to;
                                           Unlock(kPond);
                                           Place(to);  // the window's size may have changed during the jump
                                           if (has_fallen)
                                               ShowForm(true);
                                           else
                                               ShowCounts(event()->progress());
                                           // Has to follow ShowCounts, which writes the final
                                           // number on the sign at once. This sets it back near
                                           // the old number and counts down from there.
                                           CountDown(before);
                                           if (!has_fallen) Arrive();
                                       },
                                       kPond));
    }

    void Fall(Node* head, int leaf, int spot, float delay) {
        constexpr int kSplash = 1125;
        constexpr Vec2 kIntoWater[] = {{-96, -58}, {100, -52}, {10, -78}};
        constexpr float kJump = 0.5f, kHeight = 40;
        // `spot` must be below kFallers. The third place is also the player's, who gets there
        // after the third faller has sunk.
        const Vec2 water = Pad(leaf)->Position() + kIntoWater[spot] * fit_;
        const auto splash = [=, this] { PlayEffectNode(heads_, kSplash, water); };
        head->Run(Sequence({Wait(delay), JumpTo(water, kHeight, 1, kJump), Call(splash),
                            ScaleTo(Vec2{fit_, 0}, 0.3f), Vanish()}));
    }

    // Counts down only the number on the sign: `still_in`, by which the prize is shared, is final already.
    void CountDown(int shown) {
        // A tenth of the way in each step, but at least 1, so it slows towards the end and still
        // arrives. From 100 to 60 it shows 96, 93, 90 and so on; the maximum below keeps it from
        // passing 60.
        const int step = std::min((still_in - shown) / 10, -1);
        shown = std::max(shown + step, still_in);
        SetText(Find<Text>(panel(kPond), "Image_player/Text_progress"), Of(shown, Players()));
        if (shown > still_in)
            Animations().DelayTimeFunc(Find(panel(kPond), "Image_player"), 0.03f,
                                       [=, this] { CountDown(shown); });
    }

    void Arrive() {
        Node* play = Find(panel(kPond), "Button_start");
        play->SetVisible(!event()->CanGetReward());
        if (event()->CanGetReward()) ShareThePrize();
    }

    // --- The prize, which those who are still in share

    int Pool() const {
        const RewardInfo* prize =
            PlayerLists::GetRewardList()->reward(EntryOr0(event()->static_activity()->reward_ids(), 0));
        // An event without a prize row has an empty pool, shown as 0.
        return !prize ? 0 : PaysCoins() ? prize->GetRewardCoin() : prize->GetRewardGem();
    }
    static Goods PrizeOf(int amount) {
        return PaysCoins() ? Goods(Goods::OfLastCity).AddCoins(amount) : Goods().AddGems(amount);
    }
    void ShowPool(Id id) {
        Node* pool = Find(panel(id), "Image_pan");
        SetText(Find<Text>(pool, "Text_coin"), std::to_string(Pool()));
        for (const RewardIcon& icon : IconsOf(PrizeOf(Pool())))
            RefreshImageRes(Find<ImageView>(pool, "Image_icon"), icon.res);
    }

    void ShareThePrize() {
        constexpr EStringId kSharedWith = 100106;
        // At least one winner, the player, so the division below can't be by zero.
        const int winners = std::max(still_in, 1);
        // Rounded up, so nobody loses a fraction: 1000 shared by 7 gives 1006 / 7 = 143 each.
        const int share = (Pool() + winners - 1) / winners;
        TurnTo(
            [=, this] {
                PayPrize({.goods = PrizeOf(share),
                          .sources = RewardSource::kPond,
                          .mark = [=, pond = Ref(event())] {
                              // The lambda holds its own Ref, so the event is still there when the
                              // payment calls it, even if the view has moved on.
                              pond->GetReward();
                              pond->AddPondTreasureShare(share, PaysCoins());
                              Growth().Report(FeatureId::kPondTreasureReward,
                                              {{ParamId::kActivity, pond->GetActivityID()},
                                               {ParamId::kWinners, winners}});
                          }});
                // The text counts the others without the player: of 12 winners it names 11.
                if (RewardMenuView* panel = Views().GetRewardMenuView())
                    panel->SetRewardText(Texts().sign_str(kSharedWith, winners - 1));
            },
            kPond);
    }

    // `by_itself`: the map has opened the panel, and not because of a fall.
    void Report(Told what, bool by_itself = false) const {
        Growth().Report(FeatureId::kPondTreasureMenu, {{ParamId::kActivity, event()->GetActivityID()},
                                                       {ParamId::kOpenedBy, by_itself ? 0 : 1},
                                                       {ParamId::kActivityPanel, what}});
    }

    Node *content_ = nullptr, *heads_ = nullptr;
    std::map<Node*, Vec2> scales_;
    float fit_ = 1;
    std::optional<int> leaf_;  // on which the players stand; empty while they jump
};

REGISTER_VIEW(PondTreasureActivityMenuView)
REGISTER_ACTIVITY_MENU(PondTreasureActivityMenuView, 21000, [](const ActivityCall& call) {
    // Enter reads the activity straight away, so a call without one has to be stopped here.
    PondTreasureActivityMenuView* view = Views().GetPondTreasureActivityMenuView();
    return view && call.activity && view->Enter(call);
})
