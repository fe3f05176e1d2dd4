/*
 * Fills the board that ends a party's level or asks before it is left. Bind comes first; then
 * ShowWon, ShowLost and ShowAtStake each take a picture from the table in LookOf and hand it to
 * Begin, which clears the board and draws it. Hearts are set afterwards, and then the movement
 * starts: the pin walks on after a win, while after a loss a heart falls or the pin walks back.
 * The strip takes part only if the picture was ShowLevels, which is why the code checks that
 * "Image_progress" is shown before it moves the pin.
 */
#include "Implementary/Screen/Play/Party/PartyBoard.h"

#include <string>

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyDishes.h"
#include "Implementary/Screen/Menu/Activity/Party/PartySkin.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/Menu/Activity/Progress/Stage.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/Play/Party/WayToGift.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

using namespace ActivityKinds;

namespace {

constexpr EStringId kLosesProgress = 60002, kLosesWay = 120002, kLosesHeart = 120018,
                    kLosesLastHeart = 120020, kLosesLastHeartAndAll = 120021;
// Also the largest number of gift boxes in ShowGifts.
constexpr int kHearts = 3;

// Parties whose "ResIds" are the pictures of a board.
constexpr KindSet kWithBoard{kOnlySingleParties, kDiningCarParty, kBranchParty, kMultipleParty};

}  // namespace

// One row of the table: the kinds it serves, and the member function that draws the board for each
// outcome. `warning` is what ShowAtStake says unless the party has its first gift still ahead or
// plays with hearts.
struct PartyBoard::Look {
    KindSet kinds;
    Picture won, lost, at_stake;
    EStringId warning = kLosesWay;
};

const PartyBoard::Look& PartyBoard::LookOf(const PartyPlay& play) {
    constexpr EStringId kLosesAll = 30508, kWalksBack = 30468;
    using Board = PartyBoard;
    static constexpr Look kLooks[] = {
        {{kDiningParty, kHeartParty, kBranchParty},
         &Board::ShowLevels,
         &Board::ShowLevels,
         &Board::ShowLevels},
        {kDiningCarParty, &Board::ShowWay, &Board::ShowPlace, &Board::ShowWay},
        {kPhotoResetParty, &Board::ShowWay, &Board::ShowPlace, &Board::ShowWay},
        {kMultipleParty, &Board::ShowGifts, &Board::ShowGifts, &Board::ShowGifts},
        {kCatParty, &Board::ShowCat, &Board::ShowPlace, &Board::ShowStake, kLosesAll},
        {kAdventureParty, &Board::ShowTreats, &Board::ShowPlace, &Board::ShowStake, kWalksBack},
        {kAny, &Board::ShowTreats, &Board::ShowPlace, &Board::ShowStake}};
    // The first matching row wins, so a special kind must stand above a more general one. The loop
    // has no end check and relies on the kAny row staying last. An extra chance skips straight to
    // that row: a cat party then shows treats instead of the cat.
    const Look* look = kLooks;
    while (play.is_extra ? !look->kinds.Has(kAny) : !play.party->Is(look->kinds)) ++look;
    return *look;
}

void PartyBoard::Bind(Widget* board) {
    board_ = board;
    tip_ = Find(board, "Node_info");
    // The strip's gift and the one in ShowWay share this tip, so `tip_` must be found first.
    strip_.Bind(Find(board, "Image_progress"), tip_);
}

void PartyBoard::Begin(const PartyPlay& play, Picture picture) {
    if (play.party->Is(kWithBoard)) DressPartyBoard(board_, *play.party);
    // The same board may have shown another picture before, and a picture shows just its own
    // parts, so the rest is hidden first. A layout may lack some of these parts.
    for (const char* name : {"Image_progress", "Image_way", "Image_reward", "Node_treats", "Image_cat",
                             "Image_stake", "Image_name"})
        if (Node* part = WidgetLookup::GetChild<Node>(board_, name, false)) part->Hide();
    tip_->Hide();
    (this->*picture)(play);
}

void PartyBoard::ShowWon(const PartyPlay& play) {
    constexpr float kUntilTitleIsUp = 1.1f;
    Begin(play, LookOf(play).won);
    ShowHearts(play, play.party->GetLovePrograss(), false);
    // Begin has just passed this play to the strip, whose pin stands on the level played. Winning
    // level 4 sends it to 5 once the title is up.
    if (IsShown(Find(board_, "Image_progress"))) strip_.WalkTo(play.level + 1, kUntilTitleIsUp);
}

void PartyBoard::ShowLost(const PartyPlay& play, int hearts) {
    constexpr float kLastHeart = 0.5f, kSpareHeart = 1.5f;
    Begin(play, LookOf(play).lost);
    // Has to follow Begin, because ShowLevels lights the gift when the lost level was the last one
    // before it.
    HideAll(board_, {"Image_progress/Image_gift_light"});
    ShowHearts(play, hearts, false);
    // With two hearts the fall starts after 1.5 seconds, with the last one after 0.5.
    ShowLoss(play, hearts, hearts > 1 ? kSpareHeart : kLastHeart);
}

void PartyBoard::ShowAtStake(const PartyPlay& play, int hearts) {
    Begin(play, LookOf(play).at_stake);
    ShowHearts(play, hearts, true);
    const bool has_gift = play.group > 0;  // a gift is won, and a loss leads back to it
    EStringId warning = LookOf(play).warning;
    // Parties with a warning of their own in the table keep it; just the default one depends on
    // the gift.
    if (warning == kLosesWay && !has_gift) warning = kLosesProgress;
    if (play.party->Is(kHeartParty))
        warning = hearts > 1 ? kLosesHeart : has_gift ? kLosesLastHeart : kLosesLastHeartAndAll;
    ViewTexts::SetText(board_, "Text_info", warning);
}

// Works on what the board already shows, so ShowLost or ShowAtStake must have run for the same
// play. Returns 0 where there is no strip.
float PartyBoard::ShowLoss(const PartyPlay& play, int hearts, float before_heart) {
    constexpr float kFall = 100, kHeartSecs = 0.7f, kBeforeWalk = 1;
    if (!IsShown(Find(board_, "Image_progress"))) return 0;
    if (!play.party->Is(kHeartParty)) return strip_.WalkTo(play.first);
    // Boxes count from 1, so the falling heart is the one numbered `hearts`; a count of 0 is
    // raised to 1, since there is no box 0.
    Node* heart = Find(board_, "Image_heart_add/CheckBox_level" + std::to_string(std::max(hearts, 1)));
    Animations().DelayTimeFunc(heart, before_heart, [heart] {
        for (const char* name : {"img_selected", "img_lost_mark"})
            Animations().MoveOut(Find(heart, name), heart->Size() / 2 - Vec2{0, kFall});
    });
    // With hearts to spare the pin stays: 2 hearts and a wait of 0.5 give 1.2 seconds. Losing the
    // last one also walks the pin back to the start of the group.
    return hearts > 1 ? before_heart + kHeartSecs : strip_.WalkTo(play.first, kBeforeWalk);
}

void PartyBoard::ShowHearts(const PartyPlay& play, int hearts, bool marks_last) {
    Node* row = Find(board_, "Image_heart_add");
    row->SetVisible(play.party->Is(kHeartParty));
    for (int number = 1; number <= kHearts; ++number) {
        Node* heart = Find(row, "CheckBox_level" + std::to_string(number));
        // Cancels a fall that ShowLoss has scheduled on this heart but that hasn't begun. The loop
        // below brings back parts that an earlier fall moved away or faded.
        heart->StopAllActions();
        for (const char* name : {"img_selected", "img_lost_mark"}) {
            Node* part = Find(heart, name);
            part->StopAllActions();
            part->Show({1, 1}, 255);
            part->SetPosition(heart->Size() / 2);
        }
        SetShown(heart, {"img_selected"}, number <= hearts);
        // With `hearts` 2 and `marks_last` set, boxes 1 and 2 are filled and box 2 bears the mark.
        SetShown(heart, {"img_lost_mark"}, marks_last && number == hearts);
    }
}

// --- What stands on the board

void PartyBoard::ShowLevels(const PartyPlay& play) {
    ShowAll(board_, {"Image_progress"});
    strip_.Show(play);
}

void PartyBoard::ShowWay(const PartyPlay& play) {
    if (play.is_endless) return ShowPlace(play);  // an endless level leads to no gift
    Node* way = Find(board_, "Image_way");
    way->Show();
    // `at` counts a level just won: the level with index 3 gives 4 after a win and 3 otherwise.
    ShowWayToGift(way, {.from = play.first, .to = play.first + play.size, .at = play.LevelsWon()});
    auto* gift = Find<Widget>(way, "Image_gift");
    // The handler outlives this call, so it keeps its own copy of `play`. It asks for the gift at
    // each touch, so a gift taken meanwhile comes back as null.
    ClickListeners::AddTouchListener(gift, [=, this] { TogglePrizeTip(tip_, gift, play.Gift()); });
}

void PartyBoard::ShowGifts(const PartyPlay& play) {
    Node* bar = Find(board_, "Image_reward");
    bar->Show();
    RewardTrack track;
    track.Bind(bar);
    track.Show(*play.party);
    // A party with five gifts shows the first three, one with two shows two.
    for (int gift = 0; gift < std::min(play.party->GetObjectiveSize(), kHearts); ++gift)
        ShowPartyBox(track.box(gift), *play.party, gift);
}

// Shows what the win has brought, each on a stand: the energy that wasn't lost, a piece of the photo or dice,
// points for the ranking.
void PartyBoard::ShowTreats(const PartyPlay& play) {
    constexpr EActivityResIndex kDicePicture = 19;
    constexpr int kPieceOfPhoto = 20533;
    constexpr float kBetween = 290;
    const ActivityInfo& party = *play.party;
    Node* treats = Find(board_, "Node_treats");
    treats->Show();
    const bool is_ranked = party.Is(kSingleRanks) && !play.is_extra,
               has_dice = party.Is(kDiceParty) && !play.is_endless && !party.IsTimeOut();
    // A level won again, after a loss or in another year, brings no second piece.
    const bool has_piece = has_dice || Level().level_info()->photo_pending;
    SetShown(treats, {"Node_energy"}, party.Is(kLostEnergyParty));
    SetShown(treats, {"Node_piece"}, has_piece);
    SetShown(treats, {"Node_points"}, is_ranked);
    ViewImages::RefreshImageResId(
        Find<ImageView>(treats, "Node_piece/Image_icon"),
        party.Is(kDiceParty) ? party.static_activity()->get_activity_ui_res(kDicePicture) : kPieceOfPhoto);
    // The number of dice depends on the levels won, this one included; a photo comes one piece at
    // a time.
    const int pieces = party.Is(kDiceParty) ? party.GetZillionaireDiceCount(play.LevelsWon()) : 1;
    ViewTexts::SetText(Find<Text>(treats, "Node_piece/Text_num"), "x" + std::to_string(pieces));
    ViewTexts::SetText(Find<Text>(treats, "Node_points/Text_num"),
                       "x" + std::to_string(Level().GetTurnover()));
    // Piece and points stand 145 to either side when both are shown; one without the other takes
    // the middle.
    const float aside = has_piece && is_ranked ? kBetween / 2 : 0;
    Find(treats, "Node_piece")->SetX(-aside);
    Find(treats, "Node_points")->SetX(aside);
}

void PartyBoard::ShowCat(const PartyPlay& play) {
    ShowAll(board_, {"Image_cat"});
    play.party->SetCatAction(kCatWalks);
}

void PartyBoard::ShowPlace(const PartyPlay& play) {
    ShowAll(board_, {"Image_name"});
    // Indices start at 0, so index 4 in a party of 20 levels reads "5/20". An endless level lies
    // beyond that total and shows its name instead.
    const std::string place =
        play.is_endless
            ? LevelFlow::LevelName(*Level().level_info(), play.is_won)
            : Texts().sign_str(TextId::kLevelNumber, std::to_string(play.level + 1) + "/" +
                                                         std::to_string(play.party->GetTotalProgress()));
    ViewTexts::SetText(Find<Text>(board_, "Image_name/Text_name"), place);
    ViewImages::RefreshImageRes(Find<ImageView>(board_, "Image_name/Image_icon"), play.party->GetIconRes());
}

void PartyBoard::ShowStake(const PartyPlay& play) {
    auto* picture = Find<ImageView>(board_, "Image_stake");
    picture->Show();
    ViewImages::RefreshImageResId(picture,
                                  EventRules::Of(play.party->GetActivityType()).StakePicture(*play.party));
}
