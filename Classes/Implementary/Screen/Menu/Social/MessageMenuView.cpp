/*
 * Shows the player's messages in a scrolling list and lets them open the link that a message
 * carries. EnterMessages brings the energy counter over the menu, and each way of closing undoes
 * that. Each opened reward is reported, and so is a visit that the player ends without opening
 * one; acted_ tells the two apart.
 */
#include "Implementary/Screen/Menu/Social/MessageMenuView.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Offer/AmazonItemInfo.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/PlatformInterface.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(MessageMenuView)

namespace {

// Shows the energy counter over the menu: gifts of energy fly there.
void KeepEnergyInSight() {
    FrameMenuView* hud = Views().GetExistFrameMenuView();
    if (!hud) return;
    hud->SetShowOverride(HudBlock::kEnergy, HudLayer::kOverMenus);
    hud->MenuUIShowAction(HudBlock::kEnergy, HudLayer::kOverMenus);
}

// Hides the HUD until the last pop-up closes.
void ReleaseHud() {
    FrameMenuView* hud = Views().GetExistFrameMenuView();
    if (!hud) return;
    hud->RefreshMessageBtn();
    // Drops what KeepEnergyInSight has set; the energy counter then hides with the rest.
    hud->SetShowOverride();
    hud->MenuUIHideAction(HudBlock::kAll);
}

}  // namespace

void MessageMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_message", .gives_up = false, .hides_buttons = true});
    Bind(panel(),
         {{"ScrollView_messages", list_}, {"Image_message_template", model_}, {"Image_close", close_}});
}

bool MessageMenuView::EnterMessages(bool by_player, Callback on_close) {
    if (!ShowPopup("EnterMessages", std::move(on_close))) return false;
    by_player_ = by_player;
    acted_ = false;
    KeepEnergyInSight();
    OnMaskTap([this] {
        // While the close button is disabled, a tap on the mask mustn't get round it. If the
        // layout has no such button, the mask closes the menu freely.
        if (!close_ || close_->Enabled()) Dismiss();
    });
    OnPress(close_, [this] { Dismiss(); });
    PopIn({}, close_);
    RefreshMessages();
    return true;
}

// For closing by the player. ExitMessages alone sends no report.
void MessageMenuView::Dismiss() {
    ExitMessages();
    if (!acted_) Report(nullptr);
}

void MessageMenuView::ExitMessages() {
    // Asks before HidePopup, while the answer still tells whether this menu is open. If it isn't,
    // the HUD belongs to others and is left alone.
    if (IsPopupShown()) ReleaseHud();
    HidePopup();
}

bool MessageMenuView::CloseAllUI() {
    if (IsPopupShown()) ReleaseHud();
    return PopupView::CloseAllUI();
}

void MessageMenuView::Close() {
    // Only the override is dropped here; the HUD is neither hidden nor refreshed as in ReleaseHud.
    if (FrameMenuView* hud = IsPopupShown() ? Views().GetExistFrameMenuView() : nullptr)
        hud->SetShowOverride();
    PopupView::Close();
}

void MessageMenuView::RefreshMessages() {
    Messages().ClearInvalidGuildMessages();  // their rows would be empty
    std::vector<Ref<MsgInfo>> listed;        // Messages() may lose some while they show
    for (int index = 0; index < Messages().msgs_size(); ++index)
        listed.push_back(Messages().msg_for_index(index));
    // `fill` owns a copy of `listed`, so a row filled during later scrolling still finds its
    // message, even if Messages() has dropped it.
    const auto fill = [this, listed](int index, Widget* row) { RefreshMessage(listed[index], row); };
    InitScrollDynamicItemsList(list_, model_, {.count = Messages().msgs_size(), .fill = fill});
    RefreshEnergyTips();
}

void MessageMenuView::RefreshEnergyTips() {
    // With 3 gifts of energy and room for 20 this reads "3/20".
    SetText(GetChild<Text>(panel(), "Text_energy_tip"), std::to_string(Messages().EnergyMsgsSize()) + "/" +
                                                            std::to_string(Guilds().GetEnergyMsgMaxNum()));
}

void MessageMenuView::RefreshMessage(const Ref<MsgInfo>& message, Widget* row) {
    // Pairs a test for a kind of message with the method that fills its row. A new kind needs an
    // entry here, else its row stays blank, as all parts are hidden first.
    constexpr struct {
        bool (MsgInfo::*is_of_kind)() const;
        void (MessageMenuView::*fill)(const Ref<MsgInfo>&, Widget*);
    } kFillers[] = {{&MsgInfo::IsAmazonType, &MessageMenuView::RefreshAmazonTypeMessages},
                    {&MsgInfo::IsGamGuildType, &MessageMenuView::RefreshGameGuildTypeMessages}};
    // The row may have shown another message before. Each filler shows what it uses.
    for (const Ref<Node>& part : row->Children()) part->Hide();
    for (const auto& filler : kFillers)
        if ((message.get()->*filler.is_of_kind)()) (this->*filler.fill)(message, row);
}

void MessageMenuView::RefreshAmazonTypeMessages(const Ref<MsgInfo>& message, Widget* row) {
    ImageView* icon = nullptr;
    Text *name = nullptr, *describe = nullptr;
    Button* button = nullptr;
    Bind(row,
         {{"Image_icon", icon}, {"Text_name", name}, {"Text_decribe", describe}, {"Button_reward", button}});
    // RefreshMessage has just hidden these parts, so they must be shown again.
    SetShown({icon, name, describe, button}, true);
    RefreshImageRes(icon, message->GetIconRes());
    SetText(name, message->GetName());
    SetText(describe, message->GetDescribe(), {.line_feeds = true});
    SetText(button, "Text_words", TextId::kCollectGift);
    // The listener holds a Ref, which keeps the message alive for as long as the row can be
    // tapped.
    AddClickListener(button, [this, message] { OpenReward(*message); });
}

// On purpose: the message stays unread, and can open its link again.
void MessageMenuView::OpenReward(MsgInfo& message) {
    // Keeps Dismiss from reporting later that nothing was opened.
    acted_ = true;
    // A message without an item opens no link, but is reported all the same.
    if (const AmazonItemInfo* item = message.GetAmazonItemInfo()) Platform().OpenUrl(item->link());
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->RefreshMessageBtn();
    Report(&message);
}

void MessageMenuView::Report(const MsgInfo* used) const {
    // Opening message 12 in a menu that the player opened reports 0, 12 and 0. Leaving a menu that
    // came up by itself, with nothing opened, reports 1, 0 and 1.
    Growth().Report(FeatureId::kMessages, {{ParamId::kOpenedBy, !by_player_},
                                           {ParamId::kMessageKind, used ? used->id() : 0},
                                           {ParamId::kMessageAction, !used}});
}

bool OpenInbox(bool by_player, Callback closed) {
    constexpr int kOverEnergyMenu = 15;
    MessageMenuView* view = Views().GetMessageMenuView();
    // Set before the menu opens, and only when the player asked for it; otherwise the order stays
    // as it was.
    if (view && by_player) view->editor_root()->SetOrder(kOverEnergyMenu);
    return view && view->EnterMessages(by_player, std::move(closed));
}
