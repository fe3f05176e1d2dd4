/*
 * Runs a lucky draw on sixteen plates, some of which give pieces of an outfit. Start draws and
 * pays everything in one batch before anything moves. RunLight then replays the drawn slots: it
 * stops at one, ShowPrize shows what was won, and the rest goes back into RunLight until the list
 * is empty. pays_gems_ carries along what each turn paid, as the player's pieces have changed by
 * then. SetDrawing blocks the buttons and keeps the menu from timing out meanwhile. The static
 * methods at the end work without the view and settle what is left when the event is over.
 */
#include "Implementary/Screen/Menu/Activity/Luck/LotteryActivityMenuView.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <string>

#include "Core/GameAudioManager.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticClothTbl.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/Data/Static/Level/StaticMapTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Gift/RewardMenuView.h"
#include "Implementary/Screen/Menu/Player/Shared/RoleFigure.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/OpenTip.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/animation/Skeleton.h"
#include "engine/base/Settings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

REGISTER_VIEW(LotteryActivityMenuView)
REGISTER_ACTIVITY_MENU(LotteryActivityMenuView, 215, [](const ActivityCall& call) {
    // These two reasons are answered by static methods with message boxes, so they don't need the
    // menu. Every other reason opens it.
    if (call.reason == ActivityReason::Tips) return LotteryActivityMenuView::ShowStartLeftTimeTips(call);
    if (call.reason == ActivityReason::Reward) return LotteryActivityMenuView::ShowEndLifeReward(call);
    LotteryActivityMenuView* view = Views().GetLotteryActivityMenuView();
    return view && view->EnterInfo(call);
})

namespace {

constexpr int kPlates = 16, kFive = 5;
constexpr EAudioId kDrawMusic = 4007, kTick = 4008, kStop = 4009;

int Price() { return ConstantValue(ConstantId::kLotteryDrawCost); }
RewardInfo* GrandPrize() { return FindReward(ConstantValue(ConstantId::kLotteryGrandPrize)); }

// A prize of several things lies under a cover of bronze, silver or gold.
int CoverOf(const RewardInfo& reward) {
    // The cover follows from the reward's number, so the numbers of new rewards matter: up to 1200
    // gives the first picture, 1201 the second, 1202 and above the third.
    constexpr int kCovers[] = {20484, 20486, 20487};
    const int first = 1200, id = reward.static_reward()->id();
    return kCovers[std::clamp(id - first, 0, 2)];
}

// Looks at the first prop only. A reward that holds a piece behind another prop isn't treated as a
// piece slot.
bool IsPiece(const RewardInfo& reward) {
    const FunctionPropInfo* prop = reward.GetRewardProp(0, false);
    return prop && (prop->IsElementRoleChip() || prop->IsElementClothChip());
}

// Each month the pieces start from 0, also for a player who has the outfit from an earlier draw.
bool NeedsPieces() { return !Lottery().IsCollectEnoughChips() && !Lottery().IsPurchaseChips(); }

// A piece slot pays pieces or, once none is needed, its gems: never both.
Goods PrizeOf(const RewardInfo& reward, bool pays_gems) {
    Goods goods(&reward, Goods::OfLastCity);
    if (!IsPiece(reward)) return goods;
    // Everything but the gems is dropped. A piece slot whose reward has no gems then pays nothing,
    // and ShowPrize passes over it.
    if (pays_gems) return Goods().AddGems(goods.gems);
    goods.gems = 0;
    return goods;
}

// FillPlate, ShowPrize and TogglePreview all ask this, so a plate that hides its content is also
// the one that has a preview and shows its prize in a panel. Pieces stay open even if their reward
// has several parts.
bool HasCover(const RewardInfo& reward) { return !IsPiece(reward) && IconsOf(Goods(&reward)).size() > 1; }

// What the pieces make up: a guest's clothes, or a guest.
struct Outfit {
    RoleInfo* role = nullptr;
    RoleClothInfo* cloth = nullptr;
    int place = 0;  // index among the guest's clothes

    const RoleClothInfo* Worn() const { return role ? role->GetClothInfo(place) : nullptr; }
};

Outfit GrandOutfit() {
    const RewardInfo* reward = GrandPrize();
    const FunctionPropInfo* piece = reward ? reward->GetRewardProp(0, false) : nullptr;
    if (!piece) return {};  // the live team may choose any reward
    // The same field names a guest's clothes or a guest, and the kind of the piece tells which.
    // For a guest cloth stays null and place stays 0, so Worn gives the guest's first clothes.
    const int id = reward->static_reward()->object_id();
    if (!piece->IsElementClothChip()) return {PlayerLists::GetRoleList()->role(id)};
    RoleClothInfo* cloth = Clothes().role_cloth_infos(id);
    return cloth ? Outfit{cloth->GetRoleInfo(), cloth, cloth->GetClothIndexInRole()} : Outfit{};
}

// Gives the player the outfit if all pieces are there, and doesn't use them up. Empty: some are missing, or
// the outfit was claimed before.
std::optional<Outfit> ClaimOutfit(const ActivityInfo& event) {
    const Outfit prize = GrandOutfit();
    const auto& [role, cloth, place] = prize;
    // IsPurchaseChips is what makes a second claim come back empty. Without that test the outfit
    // would be given again, because the pieces are still there.
    if (!role || !Lottery().IsCollectEnoughChips() || Lottery().IsPurchaseChips()) return {};
    {
        // The outfit, the choice of clothes and the choice of guest are written together, so that
        // no state is saved in which the player has the one without the other.
        const Settings::Batch together;
        if (cloth) {
            cloth->PurchaseCloth(-1);
            role->SetCurRoleId(place);
        } else {
            role->PurchaseRole(-1);
        }
        PlayerLists::GetRoleList()->SetCurRoleId(role->static_role()->role_id());
    }
    const RoleClothInfo* worn = prize.Worn();
    LotteryList::HandleFeaturActivityDiceGet(&event, role->static_role()->id(),
                                             worn ? worn->static_cloth()->id() : -1);
    return prize;
}

void ShowOutfit(const Outfit& outfit, const Callback& then) {
    RewardMenuView* window = Views().GetRewardMenuView();
    // If the window is missing or refuses to open, the callback still runs. It leads back to the
    // menu or on to the end of the event, and both would hang without it.
    if (!window || !window->EnterClothRewards(outfit.role->static_role()->id(), outfit.place, then))
        Run(then);
}

// Says what the player's tokens are good for once no more can be earned.
EStringId TextAfterEnd(int tokens) {
    // With a price of 10, 12 tokens give the first text, 4 the second and 0 the third.
    constexpr EStringId kPlayOn = 30451, kTurnIntoReward = 30453, kOver = 30465;
    return tokens >= Price() ? kPlayOn : tokens > 0 ? kTurnIntoReward : kOver;
}

// Both ways out of the box run the callback, and so does a missing box, so a chain of messages
// goes on in any case.
void Tell(EStringId text, const Callback& then) {
    MsgBoxView* box = Views().GetMsgBoxView();
    box ? box->EnterMsgWithOk(text, {.ok = then, .close = then}) : Run(then);
}

}  // namespace

void LotteryActivityMenuView::InitView(Node* root) {
    BindPanel(root, {.mask = "Panel_info"}, {.play = ""});
    BindPopup(root, {.mask = "Panel_Rule", .gives_up = false});
    preview_ = Find(panel(), "Node_preview");
}

void LotteryActivityMenuView::RefreshTexts() {
    constexpr EStringId kDrawOne = 30448, kDrawFive = 30449, kForDollar = 30443, kForYuan = 30466,
                        kFirstPurchase = 30442;
    // The same product as the cost in Start, so the label and the charge agree. There is no
    // discount for five.
    const std::string price = std::to_string(Price()), five = std::to_string(kFive * Price());
    Node* board = Find(panel(), "Panel_draws");
    SetText(Find<Text>(board, "Button_lottery/Text_words"), Texts().sign_str(kDrawOne, "1"));
    SetText(Find<Text>(board, "Button_continuous_lottery/Text_words"),
            Texts().sign_str(kDrawFive, std::to_string(kFive)));
    SetText(Find<Text>(board, "Button_lottery/Text_num"), price);
    SetText(Find<Text>(board, "Button_continuous_lottery/Text_num"), five);
    // The price in the products' table counts, whatever currency the store shows.
    const EStringId earn = Channel().IsChinaChannel() ? kForYuan : kForDollar;
    SetText(Find<Text>(board, "Text_earn"),
            Texts().sign_str(earn, std::to_string(ConstantValue(ConstantId::kLotteryTokensPerPrice))));
    SetText(Find<Text>(board, "Text_first"),
            Texts().sign_str(kFirstPurchase, Utils::ToText(Constants().constant_value_float(
                                                 ConstantId::kLotteryFirstPurchaseFactor))));
}

// --- In and out

bool LotteryActivityMenuView::EnterInfo(const ActivityCall& call) {
    // The plates, the light and the preview go through slots 0 to 15 without asking whether they
    // exist, so a shorter list of prizes keeps the menu shut.
    if (!call.activity || Lottery().size() < kPlates || !OpenPanel("EnterInfo", call, kInfo)) return false;
    ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(), false);
    Fill();
    return true;
}

void LotteryActivityMenuView::Fill() {
    // Has to come first: it chooses prize_, which SetDrawing and ShowState use below. Fill runs
    // again after each return from the shop or the outfit's window.
    ArrangeForWidth();
    if (const Outfit prize = GrandOutfit(); prize.role)
        model_ = ShowRoleFigure(Find(panel(), "Node_table/Node_role"), *prize.role, prize.place);
    has_music_ = true;
    Sounds().PlayMusic(kDrawMusic);
    Append([this] { StopMusic(); }, kInfo);
    Node* draws = Find(panel(), "Panel_draws");
    OnClick(Find<Button>(draws, "Button_free"), [this] { Start(Draw::Free); });
    OnClick(Find<Button>(draws, "Button_lottery"), [this] { Start(Draw::Single); });
    OnClick(Find<Button>(draws, "Button_continuous_lottery"), [this] { Start(Draw::Five); });
    OnClick(Find<Button>(draws, "Button_purchase"), [this] { GoToShop(); });
    // Both cards get the callback although only one is visible, because a change of the window's
    // size can swap them while the menu is open.
    for (const char* card : {"Panel_prize", "Panel_prize_low"})
        OnClick(Find<Button>(Find(panel(), card), "Button_exchange"), [this] { SwapPieces(); });
    OnClick(Find<Button>(panel(), "Button_help"), [this] {
        if (!ShowPopup("EnterHelp", {}, kRule)) return;
        const auto leave = [this] { HidePopup({}, kRule); };
        OnMaskTap(leave, kRule);
        OnPress(Find<Widget>(panel(kRule), "Image_close"), leave);
    });
    preview_->Hide();
    for (int slot = 0; slot < kPlates; ++slot) {
        FillPlate(slot);
        OnTap(static_cast<Widget*>(Plate(slot)), [this, slot] { TogglePreview(slot); });
    }
    SetDrawing(false);
    ShowState();
}

// In a narrow window the table shrinks, and the prize's card lies below it.
void LotteryActivityMenuView::ArrangeForWidth() {
    constexpr EStringId kPiecesNeeded = 30440;
    constexpr float kLeastWidth = 1540, kNarrowTable = 0.67f, kY = -48, kNarrowY = 28;
    const bool is_narrow = panel()->Size().x < kLeastWidth;
    Node *tall = Find(panel(), "Panel_prize"), *low = Find(panel(), "Panel_prize_low"),
         *table = Find(panel(), "Node_table");
    tall->SetVisible(!is_narrow);
    low->SetVisible(is_narrow);
    prize_ = is_narrow ? low : tall;
    table->SetScale(is_narrow ? kNarrowTable : 1);
    table->SetY(panel()->Size().y / 2 + (is_narrow ? kNarrowY : kY));
    if (const RoleClothInfo* outfit = GrandOutfit().Worn())
        RefreshImageResId(Find<ImageView>(prize_, "Image_outfit"), outfit->static_cloth()->icon_id());
    SetText(Find<Text>(prize_, "Text_rule"),
            Texts().sign_str(kPiecesNeeded, std::to_string(ConstantValue(ConstantId::kChipsNeeded))));
}

void LotteryActivityMenuView::RefreshDataOnScreenSizeChanged(Vec2) {
    if (!IsPopupShown(kInfo)) return;
    ArrangeForWidth();
    // prize_ may now be the other card, whose progress, bar and button haven't been filled yet.
    ShowState();
}

void LotteryActivityMenuView::StopMusic() {
    const MapInfo* city = PlayerLists::GetMapList()->GetCurMap();
    // The flag is taken back with the first call, so the several ways out can each call this and
    // the city's music starts only once. Fill sets the flag again. Without a current city no other
    // music is started.
    if (std::exchange(has_music_, false) && city) Sounds().PlayMusic(city->static_map()->bgm_id());
}

bool LotteryActivityMenuView::CloseAllUI() {
    const bool closed = EventView::CloseAllUI();
    StopMusic();
    return closed;
}

// The menu stays open for the grace period, and until a draw has been shown.
bool LotteryActivityMenuView::IsTimeOver(Id) const {
    // A draw holds the menu open even past the end, since its prizes are already paid and still
    // have to be shown. SetDrawing(false) lets the time count again.
    if (!event() || is_drawing_) return false;
    if (!event()->IsAlive() || Lottery().IsEndLife()) return true;
    // Lottery() measures the time of grace only once no menu shows the event. Until then it's measured here.
    return Utils::getSecondsDistanceDate(event()->GetActivityEndDate()) >=
           ConstantValue(ConstantId::kLotteryGraceSecs);
}

// --- What shows

Node* LotteryActivityMenuView::Plate(int slot) const {
    // Slots count from 0 and the nodes from 1: slot 0 is Image_step_1 and slot 15 is
    // Image_step_16.
    return Find(panel(), "Node_table/Image_step_" + std::to_string(slot + 1));
}

void LotteryActivityMenuView::FillPlate(int slot) {
    Node* plate = Plate(slot);
    const RewardInfo* reward = Lottery().GetRewardInfo(slot);
    const bool is_covered = reward && HasCover(*reward);
    SetShown(plate, {"Image_cover"}, is_covered);
    if (is_covered) RefreshImageResId(Find<ImageView>(plate, "Image_cover"), CoverOf(*reward), true);
    // A covered plate gets an empty icon, so its content can be seen in the preview only. A piece
    // slot shows its piece or its gems depending on whether pieces are still needed, which is why
    // ShowState fills all plates again after a draw.
    const RewardIcons icons =
        reward && !is_covered ? IconsOf(PrizeOf(*reward, !NeedsPieces())) : RewardIcons();
    FillRewardCell(Find(plate, "Image_reward"), icons.empty() ? RewardIcon() : icons.front());
    SetShown(plate, {"Image_piece"}, reward && IsPiece(*reward) && NeedsPieces());
    HideAll(plate, {"Image_lit"});
}

void LotteryActivityMenuView::ShowState() {
    const LotteryList& wheel = Lottery();
    Node* draws = Find(panel(), "Panel_draws");
    SetText(Find<Text>(draws, "Text_tokens"), std::to_string(event()->lottery_tokens()));
    // The shop is offered only while neither of the two flags holds. TellOfTooFewTokens tests the
    // same pair, so the button and the message must be changed together.
    const bool is_free = wheel.free_draws() > 0, sells = !wheel.is_show_start_end_tip() && !wheel.IsAlive();
    SetShown(draws, {"Button_free"}, is_free);
    SetShown(draws, {"Button_lottery", "Button_continuous_lottery"}, !is_free);
    SetShown(draws, {"Button_purchase", "Text_earn", "Image_earn"}, sells);
    SetShown(draws, {"Text_first"}, sells && wheel.is_first_purchase());

    const bool has_all = wheel.IsCollectEnoughChips(), is_owned = wheel.IsPurchaseChips();
    // At least 1, so that a constant of 0 can't lead to a division by zero. More pieces than
    // needed leave the bar at 100: 12 of 10 would otherwise be 120.
    const int needed = std::max(ConstantValue(ConstantId::kChipsNeeded), 1);
    SetText(Find<Text>(prize_, "Image_pieces/Text_progress"), wheel.GetChipProcessStr());
    Find<LoadingBar>(prize_, "Image_pieces/LoadingBar_pieces")
        ->SetPercent(
            std::min(100.f, 100.f * static_cast<float>(wheel.pieces()) / static_cast<float>(needed)));
    constexpr EStringId kClaim = 30447, kAlreadyYours = 30463;
    auto* swap = Find<Button>(prize_, "Button_exchange");
    SetText(Find<Text>(swap, "Text_words"), Texts().str(is_owned ? kAlreadyYours : kClaim));
    swap->SetEnabled(has_all && !is_owned);
    for (int slot = 0; slot < kPlates; ++slot) {
        // Read before FillPlate, which puts out the light. Otherwise the plate where the last draw
        // stopped would go dark with each refresh.
        const bool was_lit = IsShown(Find(Plate(slot), "Image_lit"));
        FillPlate(slot);
        SetShown(Plate(slot), {"Image_lit"}, was_lit);
    }
}

void LotteryActivityMenuView::SetDrawing(bool is_drawing) {
    is_drawing_ = is_drawing;
    for (const char* button :
         {"Panel_draws/Button_free", "Panel_draws/Button_lottery", "Panel_draws/Button_continuous_lottery",
          "Panel_draws/Button_purchase", "Button_help", "Image_close"})
        Find<Widget>(panel(), button)->SetEnabled(!is_drawing);
    auto* swap = Find<Widget>(prize_, "Button_exchange");
    // This button doesn't simply follow the others: after a draw it may come back only if all
    // pieces are there and the outfit isn't claimed yet.
    swap->SetEnabled(!is_drawing && Lottery().IsCollectEnoughChips() && !Lottery().IsPurchaseChips());
}

// --- A draw. Its cost, its prizes and the turns are one write; the light only shows them.

void LotteryActivityMenuView::Start(Draw draw) {
    // With a price of 10 a single draw costs 10 and five cost 50. A free draw costs 0 and so
    // passes the test for tokens; the next test makes sure that one is left.
    const int count = draw == Draw::Five ? kFive : 1, cost = draw == Draw::Free ? 0 : count * Price();
    if (event()->lottery_tokens() < cost) return TellOfTooFewTokens();
    if (draw == Draw::Free && Lottery().free_draws() <= 0) return;
    SetDrawing(true);
    preview_->Hide();
    std::vector<int> slots;
    pays_gems_.clear();
    {
        // Holds the charge, the prizes and the counters of all turns together, so that leaving in
        // the middle of the light neither loses a prize nor gives back the cost.
        const Settings::Batch together;
        if (draw == Draw::Free)
            Lottery().AddFreeLotteryData(-1);
        else
            LotteryList::ConsumeTreasureTokens(event(), cost, false);  // reports don't tell 1 draw from 5
        for (int turn = 0; turn < count; ++turn) {
            const int slot = slots.emplace_back(Lottery().DrawSlot());
            const RewardInfo* reward = Lottery().GetRewardInfo(slot);
            // Noted before the payment, which may bring the last piece. If 10 are needed and the
            // player has 9, the first piece slot of five draws still pays its piece, and a second
            // one in the same draw already pays gems. ShowPrize asks this list, because
            // NeedsPieces would then answer for the state after all five.
            pays_gems_.push_back(!NeedsPieces());
            // A slot without a reward still counts as a turn and is reported with 0, so the slots
            // and pays_gems_ keep the same length.
            if (reward)
                Economy().PayReward({.goods = PrizeOf(*reward, pays_gems_.back()),
                                     .sources = RewardSource::kLuckyDraw,
                                     .context = event()->GetActivityID(),
                                     .way = Payout::Silent});
            Lottery().AddLotteryTurnsData(1);
            event()->HandleFeatureActivtyProgress();
            Lottery().HandleFeaturLotteryProcess(event(), static_cast<int>(draw),
                                                 reward ? reward->static_reward()->id() : 0);
        }
    }
    // Only the tokens are refreshed here. ShowState would already show the new pieces and give
    // away the result before the light stops.
    SetText(Find<Text>(panel(), "Panel_draws/Text_tokens"), std::to_string(event()->lottery_tokens()));
    RunLight(std::move(slots), draw == Draw::Five);
}

// Runs the light from where it stopped last, almost four times round; fastest half-way.
void LotteryActivityMenuView::RunLight(std::vector<int> slots, bool is_quick) {
    // The end of the replay, reached after the last prize has been shown. Buttons come back first,
    // then the screen catches up with what Start has written.
    if (slots.empty()) {
        SetDrawing(false);
        return ShowState();
    }
    const float slow = is_quick ? 0.1f : 0.2f, fast = is_quick ? 0.03f : 0.04f;
    const int to = slots.front(), steps = LotteryList::GetStepNums(light_, to);
    slots.erase(slots.begin());
    float at = 0;
    for (int step = 0; step < steps; ++step) {
        // Goes on past plate 15 to plate 0: from 14, step 3 lights plate 1. The last step has to
        // light the drawn plate, which holds only if the number of steps fits: from 14 to 3, 54
        // steps end at (14 + 53) % 16 = 3.
        const int plate = (light_ + step) % kPlates;
        const float along = static_cast<float>(step + 1) / static_cast<float>(steps);
        // The wait shrinks towards the middle and grows again. In a single draw it is 0.1 seconds
        // after a sixth of the way, the least 0.04 half-way and about 0.2 at the end. The sum is
        // kept because all steps are scheduled at once, each counted from now.
        at += std::max(fast, slow - slow * std::sin(3.1415f * along));
        const auto light = [this, plate] {
            for (int each = 0; each < kPlates; ++each)
                SetShown(Find(Plate(each), "Image_lit"), each == plate);
            Sounds().PlayEffect(kTick);
        };
        DelayTimeFunc(at, WhileOpen(light, kInfo), panel());
    }
    const auto stop = [this, slots, to, is_quick] {
        // The next run starts from here, so in a draw of five the light goes on from one prize to
        // the next without a jump.
        light_ = to;
        Sounds().PlayEffect(kStop);
        SpineTools::SharedSpineTools()->PlayAnimation(model_, "order_received", "idle", -1);
        Animations().NodeCuteLightly(Find(Plate(to), "Image_lit"), {}, false);
        // The remaining slots travel in the callback, so the next run waits until this prize has
        // been shown. Every path in ShowPrize has to pass the callback on, or the buttons would
        // stay off.
        ShowPrize(to, WhileOpen([=, this] { RunLight(slots, is_quick); }, kInfo));
    };
    DelayTimeFunc(at + 0.5f, WhileOpen(stop, kInfo), panel());
}

void LotteryActivityMenuView::ShowPrize(int slot, const Callback& next) {
    // Takes one entry for each slot shown, in the order in which Start noted them. Leaving one out
    // would shift the answers of all later prizes.
    const bool pays_gems = !pays_gems_.empty() && pays_gems_.front();
    if (!pays_gems_.empty()) pays_gems_.erase(pays_gems_.begin());
    const RewardInfo* reward = Lottery().GetRewardInfo(slot);
    const Goods goods = reward ? PrizeOf(*reward, pays_gems) : Goods();
    Node* from = Find(Plate(slot), "Image_reward");
    // Also covers a missing reward, which gives empty goods, so the reward can be used without a
    // test below.
    if (goods.IsEmpty()) return next();
    // Nothing is paid here or below: Start has done that, and this only shows it. Several things
    // open a panel, a single prop or a sum of money gets a short tip at the plate.
    if (HasCover(*reward)) return Economy().PayReward({.goods = goods, .way = Payout::Shown, .done = next});
    if (!goods.props.empty()) {
        const auto& [prop, count] = goods.props.front();
        return EconomyManager::GetPropRewardTips(prop, count, next, from);
    }
    Economy().GetTokenRewardTips(goods.Money(), next, from);
}

void LotteryActivityMenuView::TellOfTooFewTokens() {
    constexpr EStringId kGetTokens = 30454;
    MsgBoxView* box = Views().GetMsgBoxView();
    if (!box) return;
    // Once tokens can't be bought any more, the text depends on what is left. With a price of 10,
    // a player with 30 tokens who asks for five draws is told to play on, as single ones are still
    // possible.
    if (Lottery().is_show_start_end_tip() || Lottery().IsAlive())
        return box->EnterMsgWithOk(TextAfterEnd(event()->lottery_tokens()));
    box->EnterMsgWithOk(kGetTokens, {.ok = WhileOpen([this] { GoToShop(); }, kInfo)});
}

// --- Ways out that lead back

void LotteryActivityMenuView::GoToShop() {
    const auto come_back = [this] {
        if (ShowNext("EnterInfo", kInfo)) Fill();
    };
    StopMusic();
    TurnTo(
        [come_back] {
            // If the shop doesn't open, its closing callback can't be relied on, so the way back
            // is taken at once and the player isn't left without a menu.
            if (!OpenShop({.on_close = come_back})) come_back();
        },
        kInfo);
}

void LotteryActivityMenuView::SwapPieces() {
    // The outfit is given before the menu turns away, so it doesn't depend on the window that
    // shows it. An empty answer leaves the menu as it is.
    const std::optional<Outfit> outfit = ClaimOutfit(*event());
    if (!outfit) return;
    StopMusic();
    TurnTo(
        [this, outfit] {
            ShowOutfit(*outfit, [this] {
                if (ShowNext("EnterInfo", kInfo)) Fill();
            });
        },
        kInfo);
}

void LotteryActivityMenuView::TogglePreview(int slot) {
    constexpr int kMiddle = 2;
    const RewardInfo* reward = Lottery().GetRewardInfo(slot);
    const Node* plate = Plate(slot);
    // The toggle is tested last because it already changes the preview. A plate without a cover
    // must not open or close it.
    if (!reward || !HasCover(*reward) || !OpenTip::Toggle(preview_, plate)) return;
    RefreshRewardTips(
        Goods(reward, Goods::OfLastCity),
        {preview_, Find<ImageView>(preview_, "Image_info"), Find<ImageView>(preview_, "Image_template")},
        panel()->FromWorld(plate->ToWorld({plate->Size().x / 2, plate->Size().y})), kMiddle);
    Animations().ScaleToNode(preview_, 0.4f, 1, 0.12f);
}

// --- The end. Only players with tokens get a message.

bool LotteryActivityMenuView::ShowStartLeftTimeTips(const ActivityCall& call) {
    const int tokens = call.activity->lottery_tokens();
    // Set for players without tokens too, although they see no message: it also takes the shop's
    // button away in ShowState.
    Lottery().SetIsShowStartEndTip(true);
    tokens > 0 ? Tell(TextAfterEnd(tokens), call.then.next) : Run(call.then.next);
    return true;
}

bool LotteryActivityMenuView::ShowEndLifeReward(const ActivityCall& call) {
    constexpr EStringId kTokensLeft = 30452;
    const Ref<ActivityInfo> event(call.activity);
    // The next event begins without pieces: an outfit that was won but never claimed is given now.
    if (const std::optional<Outfit> outfit = ClaimOutfit(*event)) {
        // Calls itself once the outfit has been shown, to go on with the tokens. The second pass
        // gets past this point only because a claimed outfit isn't given again.
        ShowOutfit(*outfit, [call] { ShowEndLifeReward(call); });
        return true;
    }
    // Keeps its own reference to the event, because it may run long after this method has
    // returned, when the message is closed and the reward paid.
    const auto end = [event] {
        Lottery().SetIsShowEndLifeReward(true);
        event->EndLife(true);
    };
    // One fixed reward for the rest, however many tokens there are. Without tokens, or if the
    // constant names no reward, the event is closed without a message.
    const RewardInfo* reward =
        event->lottery_tokens() > 0 ? FindReward(ConstantValue(ConstantId::kLotteryConsolation)) : nullptr;
    if (!reward) {
        end();
        Run(call.then.next);
        return true;
    }
    // The event is closed along with the payment and not when the message opens, so it doesn't
    // count as settled before the player has got the reward.
    Tell(kTokensLeft, [=, next = call.then.next] {
        Economy().PayReward({.goods = Goods(reward, Goods::OfLastCity),
                             .sources = RewardSource::kDiceParty,  // on purpose not the lottery's own source
                             .context = event->GetActivityID(),
                             .mark = end,
                             .done = next});
    });
    return true;
}
