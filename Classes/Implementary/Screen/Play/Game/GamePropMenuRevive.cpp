// The offer to go on after a loss. Its two boards, with a revive in stock and without, work alike.
#include "Implementary/Screen/Play/Game/GamePropMenu.h"

#include "Core/Names/BoosterIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Level/StaticLevel.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Play/Game/GameContent.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

// Null when the level has no booster that revives; EnterLevelRevive and RefreshLevelRevive then
// return without showing anything.
const FunctionPropInfo* ReviveProp() {
    const GameFunctionProp* booster = Level().GetLevelReviveProp();
    return booster ? booster->prop_info() : nullptr;
}

void ShowProp(Node* column, const FunctionPropInfo& prop, const std::string& name) {
    ViewImages::RefreshImageRes(Find<ImageView>(column, "Image_time"), prop.GetPropRes());
    ViewTexts::SetText(Find<Text>(column, "Text_name"), name);
    Animations().NodeRotate(Find(column, "Image_light"), 12);
}

// Only the stores of China with accounts of their own have these shortcuts. The menu stays open below.
void ShowShortcuts(Node* board, bool with_piggy) {
    const bool shown = Channel().IsSelfAccountChinaChannel();
    const auto offer = [&](const char* name, bool wanted, Callback open) {
        auto* shortcut = Find<Widget>(board, name);
        shortcut->SetVisible(wanted);
        ClickListeners::AddTouchListener(shortcut, std::move(open), false);
    };
    offer("Image_pig", shown && with_piggy, [] { OpenPiggyBank(true); });
    offer("Image_gift", shown, [] { OpenReplayGift(7); });
    offer("Image_gift2", shown, [] { OpenReplayGift(9); });
}

}  // namespace

// The stock at this moment picks the board. ArrangeRevive then places what is fixed for this
// opening, and RefreshLevelRevive fills in texts, stock and price, which may be repeated while the
// board shows. The callbacks are stored only once a board shows, so a call that returns false
// keeps neither.
bool GamePropMenu::EnterLevelRevive(OnRevive on_revive, Callback on_give_up) {
    const FunctionPropInfo* prop = ReviveProp();
    const bool has_stock = prop && prop->GetProp() > 0;
    if (!prop || !ShowBoard(has_stock ? stocked_ : no_item_, "EnterLevelRevive")) return false;
    on_revive_ = std::move(on_revive);
    on_give_up_ = std::move(on_give_up);
    Report(kShown);
    ArrangeRevive(has_stock);
    RefreshLevelRevive();

    auto* close = Find<Widget>(board_, "Image_close");
    buttons_.OnPress(Find<Widget>(board_, "Button_ok"), [this] { ReviveForStockOrGems(); });
    buttons_.OnPress(Find<Widget>(board_, "Button_free"), [this] { ReviveForVideo(); });
    buttons_.OnPress(close, [this] { GiveUp(); });
    Animations().UICloseBtnEaseIn(close);
    return true;
}

Widget* GamePropMenu::GetStockReviveButton() const {
    // ExitLevelRevive empties `on_revive_` before it hides the popup, so a board on its way out
    // gives null.
    return IsShown() && board_ == stocked_ && on_revive_ ? Find<Widget>(board_, "Button_ok") : nullptr;
}

void GamePropMenu::ArrangeRevive(bool has_stock) {
    ShowShortcuts(board_, !has_stock);
    // The video has the left half, if it is offered.
    const bool with_video = Level().NeedFreeRevive();
    Node* free = Find(board_, "Button_free");
    // The paid button mirrors the free one about the middle of the board: at width 600, with the
    // free one at 180, it goes to 420. Without a video it goes to 300.
    const float width = board_->Size().x, paid_x = with_video ? width - free->Position().x : width / 2;
    free->SetVisible(with_video);
    Find(board_, "Button_ok")->SetX(paid_x);
    if (has_stock) return;

    for (const char* name : {"Node_prop1", "Image_line "}) Find(board_, name)->SetVisible(with_video);
    Find(board_, "Node_prop2")->SetX(paid_x);
    GiftInfo* gift = OfferedGift();
    gift_->SetVisible(gift);
    // Board and gift are centred as a pair: in a panel 1000 wide, a gift of 300 moves the board
    // from 500 to 350.
    board_->SetX((panel()->Size().x - (gift ? gift_->Size().x : 0)) / 2);
    if (gift) ShowGift(*gift);
}

void GamePropMenu::RefreshLevelRevive() {
    const FunctionPropInfo* prop = ReviveProp();
    if (!prop || !board_ || board_ == sale_) return;
    const bool stocked = board_ == stocked_;
    constexpr EStringId kUseOne = 30004, kWatch = 30625, kAnyRevive = 30590, kInviteGuests = 13073,
                        kGuestsWillCome = 30621, kGetTime = 13072, kSomeExtraTime = 30622;
    const int id = prop->function_prop()->id();
    SetText(GetChild<Text>(board_, "Image_title/Text_title"), Level().GetLevelReviveTitleStr());
    SetText(board_, "Text_info",
            id == BoosterId::kMoreGuests ? (stocked ? kInviteGuests : kGuestsWillCome)
            : id == BoosterId::kMoreTime ? (stocked ? kGetTime : kSomeExtraTime)
                                         : kAnyRevive);
    SetText(GetChild<Text>(board_, "Button_free/Text_words"),
            stocked ? prop->GetPropFreeName(true) : Texts().str(kWatch));
    Node* paid = Find(board_, stocked ? "Node_prop" : "Node_prop2");
    ShowProp(paid, *prop, prop->GetPropName());
    if (!stocked) ShowProp(Find(board_, "Node_prop1"), *prop, prop->GetPropFreeName(false));

    // The board decides the wording above, but the stock is read afresh. If it grows while
    // `no_item_` shows, the next refresh turns the gem price on the button into the use of one and
    // hides the gem total.
    const int stock = prop->GetProp(), price = Level().level_info()->GetCurReviveCost();
    Find(paid, "Image_num")->SetVisible(stock > 0);
    SetText(GetChild<Text>(paid, "Image_num/Text_num"), std::to_string(stock));
    Node* button = Find(board_, "Button_ok");
    Text* words = Find<Text>(button, "Text_words");
    Find(button, "Image_gem")->SetVisible(stock == 0);
    SetText(words, stock > 0 ? Texts().str(kUseOne) : std::to_string(price));
    // The price moves 24 to the right to make room for the gem icon: on a button 200 wide it
    // stands at 124, the words without a gem at 100.
    words->SetX(button->Size().x / 2 + (stock > 0 ? 0 : 24));
    gems_->SetVisible(stock == 0);
    RefreshReviveTotalGem(price);
}

// The lock and the emptied callbacks come before HidePopup, so that a late answer cannot revive
// while the board leaves. `then` is a copy, which is why GiveUp can pass `on_give_up_` although
// the member is emptied here.
void GamePropMenu::ExitLevelRevive(Callback then) {
    buttons_.Lock();
    on_revive_ = {};
    on_give_up_ = {};
    HidePopup(std::move(then));
    ExitContinousTips();
}

// Stock or gems, the video and the gift all end here. The first call empties `on_revive_` through
// ExitLevelRevive, so a later one, such as a gift delivered after the player gave up, returns at
// once.
void GamePropMenu::Revive(bool by_video, bool by_gift) {
    if (!on_revive_) return;
    RefreshReviveTotalGem(0);
    // The lambda takes its copy before ExitLevelRevive empties the member. It is passed on to
    // HidePopup, so the level goes on only when the popup has gone.
    ExitLevelRevive([=, revive = on_revive_] { revive(by_video, by_gift); });
    ActivityManager::ExitPropLevelsActivityInfo({});
}

void GamePropMenu::ReviveForStockOrGems() {
    const auto bought = [this] {
        // kPaid covers a revive from stock as well as one for gems, since `Button_ok` leads here
        // on both boards. The report goes first because it reads the fail reason and the time and
        // guests left, which describe the loss until the level goes on.
        Report(kPaid);
        Revive(false, false);
    };
    Economy().LevelReviveForBuy(bought, LevelFlow::WhileAlive(this, [this] { buttons_.Unlock(); }));
}

void GamePropMenu::ReviveForVideo() {
    const Callback watched = LevelFlow::WhileAlive(this, [this] {
        if (!on_revive_) return;  // the video came after the player gave up
        Report(kByVideo);
        Revive(true, false);
    });
    const Callback failed = LevelFlow::WhileAlive(this, [this] {
        buttons_.Unlock();
        GameContent::KeepBgm();
    });
    Economy().LevelReviveForFree(watched, failed);
}

void GamePropMenu::GiveUp() {
    // With a revive in stock ArrangeRevive returns before it sets `gift_`, so the visibility of
    // the gift says something only on `no_item_`.
    if (board_ == no_item_ && gift_->Visible()) ReportGiftEnd();
    // CheckActivityQuit below gets both answers, and if it returns false `leave` runs at once.
    // Once holds `leave` to a single run, though it is both handed over and called here. The
    // callbacks stay stored until ExitLevelRevive, so after `stay` the offer works as before.
    const Callback leave = Once(LevelFlow::WhileAlive(this, [this] {
        Report(kGaveUp);
        ActivityManager::CheckFlowerMasterActivityLevelFailed({});
        ActivityManager::CheckPropLevelsActivityLevelFailed(
            LevelFlow::WhileAlive(this, [this] { ExitLevelRevive(on_give_up_); }));
    }));
    const Callback stay = LevelFlow::WhileAlive(this, [this] { buttons_.Unlock(); });
    if (!ActivityManager::CheckActivityQuit(stay, leave, true, false)) leave();
}

// Sends the state of the level as it is at the time of the call. A revive by gift is not reported
// here, as BuyGift goes straight to Revive.
void GamePropMenu::Report(EReviveAction action) {
    const GameLevel& play = Level();
    Growth().Report(FeatureId::kRevive,
                    LevelFlow::PlayValues(
                        {{ParamId::kReviveAction, action},
                         {ParamId::kObjective, play.GetLevelObjective()},
                         {ParamId::kFailReason, play.GetLevelReviveFailReasonIndex()},
                         {ParamId::kReviveScore, play.GetLevelCurProgress()},
                         {ParamId::kReviveTimeLeft, play.GetCurLevelLimitCountByType(kLimitDuration)},
                         {ParamId::kReviveGuestsLeft, play.GetCurLevelLimitCountByType(kLimitGuests)}}));
}
