/*
 * Runs four pop-ups: the choice between two saves, a question about a single save, a check that
 * wants a typed word, and a help panel. A tap on a save goes through Choose to EnterCheckMenu; the
 * right word enables confirm_, which closes the check, then the choice, and then runs the caller's
 * callback. Callbacks are handed to HidePopup or ShowPopup rather than called on the tap. When a
 * pop-up doesn't open, its Enter method returns early and runs no callback.
 */
#include "Implementary/Screen/Menu/Settings/RecordMenuView.h"

#include <algorithm>

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/RecordSnapshot.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/UtilsText.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/TextField.h"

REGISTER_VIEW(RecordMenuView)

namespace {

using MenuTools::kConfirmationWord;
constexpr int kChosenStep = 26;
constexpr float kCheckY = 340, kCheckYOverKeyboard = 450;
enum : EStringId { kCheckText = 30307, kPaidComesAlong = 30663, kCloudLacks = 30664, kAccountLacks = 30666 };

// 0 means no picture: type 2 has none, nor has a type outside 0 to 3, and EnterRecordMenu then
// hides the icon.
int TypeIcon(int online_type) {
    constexpr int kIcons[] = {20134, 20135, 0, 20206};
    return online_type >= 0 && online_type < std::ssize(kIcons) ? kIcons[online_type] : 0;
}

// Names two purchases at most and counts the rest: five ids give two names and " +3". An id
// without a purchase row or shop item adds no name.
std::string NamesOf(const std::vector<int>& purchases) {
    constexpr size_t kMost = 2;
    std::string names;
    for (size_t index = 0; index < std::min(purchases.size(), kMost); ++index) {
        const auto* row = StaticPurchaseTbl::SharedStaticPurchaseTbl()->static_purchase(purchases[index]);
        const auto* item =
            row ? StaticShopTbl::SharedStaticShopTbl()->static_shop_item(row->shop_item_id()) : nullptr;
        if (!item) continue;
        if (!names.empty()) names += User().IsCurLangueWithBlock() ? ", " : "、";
        names += item->name_str();
    }
    return purchases.size() > kMost ? names + " +" + std::to_string(purchases.size() - kMost) : names;
}

// No purchases give an empty text, which the callers still write, so a note from an earlier
// showing doesn't stay.
std::string LossNote(EStringId note, const std::vector<int>& purchases) {
    return purchases.empty() ? "" : Texts().sign_str(note, NamesOf(purchases));
}

// With `brings_paid` the running goods come along with either save, so one general note is enough,
// and none if neither save has any. Without it, the note names the orders that the local save has
// and the online one lacks, as taking the online save would lose them.
std::string PaidNote(const PaidGoods& online, const PaidGoods& local, bool brings_paid) {
    if (brings_paid)
        return online.running.empty() && local.running.empty() ? "" : Texts().str(kPaidComesAlong);
    std::vector<int> lost;
    for (const auto& [seller, order] : local.MissingIn(online)) lost.push_back(order.purchase);
    return LossNote(kCloudLacks, lost);
}

// Fills the card of `save`, and returns the card's button.
Button* FillSave(Node* card, const RecordSnapshot& save, const RecordSnapshot& other, bool with_time) {
    using V = ViewLogic;
    const auto text = [card](const char* name) { return V::GetChild<Text>(card, name); };
    V::SetText(text("Text_gem"), std::to_string(save.gem_));
    V::SetText(text("Text_coin"), std::to_string(save.map_coin_));
    V::SetText(text("Text_map"), save.map_name_);
    V::SetText(text("Text_level"), save.level_name_);
    V::SetText(text("Text_paid"), NamesOf(save.paid_.PurchasesBeside(other.paid_)));
    V::RefreshImageRes(V::GetChild<ImageView>(card, "Image_coin"), save.map_icon_);
    // A save without a time hides both time labels, even if the caller wants them.
    with_time = with_time && !save.last_time_.empty();
    SetShown({text("Text_time_words"), text("Text_time")}, with_time);
    if (with_time) {
        std::string time = Utils::getSystemTimeFormatForDisplay(save.last_time_, 1);
        if (!User().IsCurLangueWithBlock()) Utils::replace_all_distinct_str(time, ", ", " ");
        V::SetText(text("Text_time"), time);
    }
    return V::GetChild<Button>(card, "Button_save");
}

}  // namespace

void RecordMenuView::InitView(Node* root) {
    // Only an answer closes these pop-ups, and they lie over each other.
    BindPopup(root, {.mask = "Panel_record_choose",
                     .on_back = Popup::Ignore,
                     .counts = false,
                     .closable = false,
                     .gives_up = false});
    // Keep this order: after the choice, these become kSure, kCheck and kTips of the Id enum.
    for (const char* mask : {"Panel_record_sure", "Panel_check", "Panel_record_tips"})
        BindPopup(root, {.mask = mask, .counts = false, .closable = false, .gives_up = false});
    Bind(panel(kCheck), {{"TextField_content", word_}, {"Button_ok", confirm_}});
    if (!word_) return;
    word_->on_event = [this](TextField*, TextField::Event event) {
        // Moves to fixed heights, not by a difference, so a repeated focus event can't push the
        // panel further.
        if (event == TextField::Event::FocusGained) panel(kCheck)->SetY(kCheckYOverKeyboard);
        if (event == TextField::Event::FocusLost) {
            Platform().HideDeviceSystemUI();
            panel(kCheck)->SetY(kCheckY);
        }
        // Runs on each event of the field, so the button follows the text as it is typed.
        RefreshCheck();
    };
}

void RecordMenuView::RefreshTexts() {
    SetText(GetChild<Text>(panel(kCheck), "Image_title/Text_title"),
            Texts().sign_str(TextId::kTypeIt, kConfirmationWord));
    SetText(GetChild<Text>(panel(kCheck), "Text_describe"), Texts().sign_str(kCheckText, kConfirmationWord));
}

void RecordMenuView::EnterRecordMenu(const RecordSnapshot& online, const RecordSnapshot& local,
                                     Callback on_online, Callback on_local, int online_type,
                                     bool brings_paid) {
    if (!ShowPopup("EnterRecordMenu", {}, kChoice)) return;
    Widget* board = panel(kChoice);
    ImageView* icon = GetChild<ImageView>(board, "Image_icon");
    SetShown(icon, TypeIcon(online_type) != 0);
    RefreshImageResId(icon, TypeIcon(online_type));
    OnPress(GetChild<Widget>(board, "Image_help"), [this] { EnterTipsMenu(); });

    Node *here = GetChild<Node>(board, "Image_local"), *there = GetChild<Node>(board, "Image_online");
    // Each card also gets the other save, because the paid goods it lists depend on both.
    Button *keep = FillSave(here, local, online, true), *take = FillSave(there, online, local, true);
    OnClick(keep, [this, on_local] { Choose(on_local); });
    OnClick(take, [this, on_online] {
        // CheckMapVersion comes after on_online, since the online save can bring other map data.
        // Keeping the local save skips it.
        Choose([on_online] {
            Run(on_online);
            PlayerLists::GetMapList()->CheckMapVersion();
        });
    });
    PopIn({keep, take});

    SetText(GetChild<Text>(board, "Text_paid_note"), PaidNote(online.paid_, local.paid_, brings_paid));

    Node* marker = GetChild<Node>(board, "Image_tips");
    // Pairs compare the map first and the level second, so map 3, level 1 is ahead of map 2, level
    // 40. Equal places give null, and the marker stays hidden.
    const auto place = [](const RecordSnapshot& save) { return std::pair(save.map_id_, save.level_id_); };
    const Node* ahead = place(local) == place(online) ? nullptr : place(local) < place(online) ? there : here;
    SetShown(marker, ahead != nullptr);
    if (!marker || !ahead) return;
    marker->SetX(ahead->Position().x);
    Animations().UIRewardBtnEaseIn(marker);
}

// The tap itself takes nothing. `take` runs when the word has been confirmed and both pop-ups have
// closed; closing the check leaves the choice open, so the player can pick again.
void RecordMenuView::Choose(const Callback& take) {
    Runtime().CollectStorageWorkflow(kChosenStep);
    EnterCheckMenu([this, take] { HidePopup(take, kChoice); });
}

void RecordMenuView::EnterCheckMenu(Callback on_confirm, Callback on_close) {
    if (!ShowPopup("EnterCheckMenu", {}, kCheck)) return;
    // Set anew for each showing, so a word typed earlier doesn't count again. Developers find it
    // filled in.
    if (word_) word_->SetString(User().is_dev_ ? kConfirmationWord : "");
    Widget* close = GetChild<Widget>(panel(kCheck), "Image_close");
    OnClick(confirm_, [this, on_confirm] { HidePopup(on_confirm, kCheck); });
    OnPress(close, [this, on_close] { HidePopup(on_close, kCheck); });
    // Called directly, so the button fits the text just set whether or not SetString raises an
    // event.
    RefreshCheck();
    PopIn({}, close);
}

void RecordMenuView::RefreshCheck() {
    // Without a text field the button stays disabled, so no save can be replaced unconfirmed.
    if (confirm_) confirm_->SetEnabled(word_ && word_->String() == kConfirmationWord);
}

void RecordMenuView::EnterSureMenu(const RecordSnapshot& online, const std::vector<int>& lost_purchases,
                                   Callback on_accept, Callback on_refuse) {
    if (!ShowPopup("EnterSureMenu", {}, kSure)) return;
    // There is no second save here, so the online one stands in as its own counterpart, and the
    // time is left out.
    Button* take = FillSave(GetChild<Node>(panel(kSure), "Image_online"), online, online, false);
    SetText(GetChild<Text>(panel(kSure), "Text_paid_note"), LossNote(kAccountLacks, lost_purchases));
    Widget* close = GetChild<Widget>(panel(kSure), "Image_close");
    // The two ways out carry different callbacks, so each goes to HidePopup with its own button,
    // not to ShowPopup.
    OnClick(take, [this, on_accept] { HidePopup(on_accept, kSure); });
    OnPress(close, [this, on_refuse] { HidePopup(on_refuse, kSure); });
    PopIn({take}, close);
}

void RecordMenuView::EnterTipsMenu(Callback on_close) {
    if (!ShowPopup("EnterTipsMenu", std::move(on_close), kTips)) return;
    OnPress(GetChild<Widget>(panel(kTips), "Image_close"), [this] { HidePopup({}, kTips); });
}
