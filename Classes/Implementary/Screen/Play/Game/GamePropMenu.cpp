/*
 * Sells a booster on a popup and shows the win streak that the player stands to lose. ShowBoard
 * makes one of three boards visible and keeps it in board_, from which the back key and
 * RefreshShownPanel tell what to press or redraw. A sale runs from EnterLevelProp through
 * ShowBoard and RefreshLevelProp to the economy, whose callback updates gems and booster before
 * the popup hides. The id on sale is kept as the tag of sale_, so a redraw needs no argument. The
 * streak is independent of the boards and has its own enter and exit.
 */
#include "Implementary/Screen/Play/Game/GamePropMenu.h"

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Play/Game/LeaveQuestion.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/PopupView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/UtilsNumber.h"
#include "engine/render/Sprite.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(GamePropMenu)

namespace {

// Groups digits by threes, for the player's gem total; the price on the sale is written without
// groups.
std::string Grouped(int number) { return Utils::toStringFromIntForDigits(number, 3); }

}  // namespace

void GamePropMenu::InitView(Node* root) {
    BindPopup(
        root,
        {.mask = "level_prop", .panel = "Node_bg", .counts = false, .closable = false, .gives_up = false});
    // Bound from the root and not from the panel like the boards, because the streak can be shown
    // while no board is.
    Bind(root, {{"Node_continue_tips", streak_}});
    Bind(panel(), {{"Image_revive", stocked_},
                   {"NoItem", no_item_},
                   {"NoItem/giftNode", gift_},
                   {"Image_prop", sale_},
                   {"Image_close", sale_close_},
                   {"Image_totalgem", gems_}});
}

void GamePropMenu::RefreshData() {
    PopupView::RefreshData();
    streak_->Hide();
}

void GamePropMenu::Close() {
    PopupView::Close();
    Boosters().ClearPropsRes();
}

// False during the play scene even with a board open, so use IsShown to ask about the popup
// itself.
bool GamePropMenu::IsCurUIShow() { return IsShown() && !Screens().IsCurSceneGamePlay(); }

bool GamePropMenu::OnBackKeyPressed() {
    // Presses the close button of the visible board, so the key takes the same way out as a tap,
    // with its questions. When nothing is shown the key is left to others.
    if (IsShown()) (board_ == sale_ ? sale_close_ : Find<Widget>(board_, "Image_close"))->Press();
    return IsShown();
}

bool GamePropMenu::ShowBoard(Widget* board, const std::string& operation) {
    // On failure board_ and the visible board stay as they were, so callers must stop there.
    if (!ShowPopup(operation)) return false;
    board_ = board;
    for (Widget* each : {stocked_, no_item_, sale_}) each->SetVisible(each == board);
    // This button is bound from the panel and not looked up in the sale's board, so it is switched
    // separately.
    sale_close_->SetVisible(board == sale_);
    buttons_.Unlock();
    return true;
}

void GamePropMenu::RefreshShownPanel() {
    // The sale's tag holds the booster id that EnterLevelProp stored.
    if (IsShown()) board_ == sale_ ? RefreshLevelProp(sale_->Tag()) : RefreshLevelRevive();
}

// --- The player's gems

void GamePropMenu::RefreshReviveTotalGem(int price) {
    SetText(Find<Text>(gems_, "Text_gem"), Grouped(Wallet().gem()));
    // With a price of 0 only the total is renewed and the add button keeps its binding, as after a
    // purchase.
    if (price < 1) return;
    buttons_.OnPress(Find<Widget>(gems_, "Image_add"), [this] {
        // Unlocked at once, because the board stays open and has to work again after the shop.
        buttons_.Unlock();
        OpenRecommendedShop();
    });
}

// `gems` is the total to show, not an amount to add to it.
void GamePropMenu::RefreshReviveTotalGemAdd(int gems) {
    SetText(Find<Text>(gems_, "Text_gem"), Grouped(gems));
    Node* icon = Find(gems_, "Image_gem");
    // Shakes only an icon at rest. In the middle of a shake its position would be off, and the new
    // shake would take that as its base.
    if (icon->RunningActions() == 0) Animations().VibrateNode(icon, icon->Position());
}

// --- The sale of a booster

bool GamePropMenu::EnterLevelProp(int booster_id, Callback on_bought) {
    // The booster is looked up before the board is shown, so an unknown id does not open an empty
    // sale.
    if (!Boosters().game_prop(booster_id) || !ShowBoard(sale_, "EnterLevelProp")) return false;
    sale_->SetTag(booster_id);
    RefreshLevelProp(booster_id);

    const Callback unlock = LevelFlow::WhileAlive(this, [this] { buttons_.Unlock(); });
    const Callback bought = LevelFlow::WhileAlive(this, [this, booster_id, on_bought = std::move(on_bought)] {
        RefreshReviveTotalGem(0);
        GameFunctionProp* booster = Boosters().GetGamePropWithCheckKeepProp(booster_id);
        // The booster may have no node on screen; then there is no picture to renew, and the
        // purchase still counts.
        if (booster->widget_node())
            booster->RefreshPropRes(booster->widget_node(),
                                    booster->prop_info()->function_prop()->is_moment_type());
        HidePopup(on_bought);
    });
    auto* buy = Find<Button>(sale_, "Button_get");
    buttons_.OnPress(buy, [=, this] {
        // When the purchase does not start, `unlock` is called by hand; otherwise it is handed
        // over for the economy to use.
        if (!Economy().BuyFunctionProp(booster_id, bought, unlock, Find(sale_, "Image_prop"))) unlock();
    });
    buttons_.OnPress(sale_close_, [=, this] {
        const Callback leave = LevelFlow::WhileAlive(this, [this] { ExitLevelRevive(); });
        // Turning down an ordinary booster just hides the sale. Turning down a revive means
        // leaving the level, so the activity may ask first; if it has nothing to ask, `leave` runs
        // directly.
        if (!Boosters().game_prop(booster_id)->prop_info()->function_prop()->is_revive_type())
            return HidePopup();
        if (!ActivityManager::CheckActivityQuit(unlock, leave, true, false)) leave();
    });
    PopIn({buy}, sale_close_);
    return true;
}

void GamePropMenu::RefreshLevelProp(int booster_id) {
    const GameFunctionProp* booster = Boosters().GetGamePropWithCheckKeepProp(booster_id);
    const ShopItemInfo* item = booster ? booster->prop_info()->GetShopItemInfo() : nullptr;
    // Without a shop item the board keeps its former contents and no price is set.
    if (!item) return;
    const int count = booster->prop_info()->function_prop()->buy_num();
    // No economy entry gives a price of 0, and RefreshReviveTotalGem then leaves the add button
    // unbound.
    const int price = item->GetEconomyInfo() ? item->GetEconomyInfo()->GetConsume(kWealthGem) : 0;
    RefreshImageRes(Find<ImageView>(sale_, "Image_prop"), item->GetIconStaticRes());
    SetText(GetChild<Text>(sale_, "Image_title/Text_title"), item->GetItemName());
    SetText(Find<Text>(sale_, "Text_num"), "+" + std::to_string(count));
    SetText(GetChild<Text>(sale_, "Image_gem/Text_gem"), std::to_string(price));
    SetText(GetChild<Text>(sale_, "Button_get/Text_words"), Texts().sign_str(TextId::kGetNumber, count));
    Animations().NodeRotate(Find(sale_, "Image_light"), 5);
    gems_->Show();
    RefreshReviveTotalGem(price);
}

// --- The streak

bool GamePropMenu::IsStreakAtStake() {
    const LevelInfo* level = Level().level_info();
    return PlayerLists::GetLevelList()->IsGlobalContinuousSuccess() && level && level->IsMainlineLevel() &&
           !level->IsHardLevel();
}

void GamePropMenu::EnterContinousTips(bool from_pause) {
    constexpr int kWords = 20175, kChineseWords = 20176;
    streak_->SetVisible(IsStreakAtStake());
    // Set even when there is no streak to show, so that an order raised by an earlier pause does
    // not linger. From the pause the strip has to lie above the question about leaving.
    editor_root()->SetOrder(from_pause ? kOverLeaveQuestion : SceneBuilder::ZOrder(id()));
    if (!streak_->Visible()) return;
    Node* plate = Find(streak_, "Image_bg");
    Node* flame = Find(plate, "image_bubble");
    RefreshSpriteResId(Find<Sprite>(plate, "streak_tips"),
                       User().GetCurLangue() == Language::ELangueType_Chinese ? kChineseWords : kWords);
    SetText(Find<Text>(flame, "Text_tips"), std::to_string(PlayerLists::GetLevelList()->mainline_win_streak));
    Animations().NodeAppear(plate, {}, true, 0.2f);
    // The idle motion begins when the flame has finished easing in, so the two do not move it at
    // once.
    Animations().UIRewardBtnEaseIn(flame, 0.4f, true, [flame] { Animations().UIBtnIdle(flame, 0, 1.5f); });
}

void GamePropMenu::ExitContinousTips() {
    // The order goes back at once, also without a visible streak, while streak_ is hidden only
    // after its plate has disappeared.
    editor_root()->SetOrder(SceneBuilder::ZOrder(id()));
    if (streak_->Visible())
        Animations().NodeDisAppear(Find(streak_, "Image_bg"), [this] { streak_->Hide(); });
}

// Returns null when the menu does not exist or the booster is not found, so callers have to check
// the node.
Node* PropInLevel(int prop) {
    const GameFunctionProp* booster =
        Views().GetExistGamePropMenu() ? Boosters().GetGamePropWithCheckKeepProp(prop) : nullptr;
    return booster ? booster->node() : nullptr;
}
