/*
 * Greets the player with one of several forms, each a title, a message and usually a gift. FormOf
 * turns the welcome type and the player's state into a Form, EnterWelcomeMenu opens the pop-up and
 * fills it from that form, and Start pays the gift and closes. The same widgets serve every
 * opening, so RefreshWelcomeMenu has to set again whatever an earlier form may have changed.
 */
#include "Implementary/Screen/Menu/Player/Prompts/WelcomeView.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/RecordInterface.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Function/ActiveRewardTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Player/Prompts/RewardRow.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(WelcomeView)

struct WelcomeView::Form {
    // Stays 0 for a form without a gift, such as PcNote.
    int reward = 0;
    // A title of 0 marks an empty form, which EnterWelcomeMenu refuses to open.
    EStringId title = 0, message = 0;
    // The EconomyManager method that pays the gift. Null means there is nothing to pay, and Start
    // then leaves at once.
    bool (EconomyManager::*pay)(Callback done, Node* from) = nullptr;
    // `leads_to_level` makes Start look for a level after closing. `tells_news` lets the news list
    // replace the message.
    bool leads_to_level = false, tells_news = false;
};

namespace {

constexpr int kHostGreets = 24;

// Stores and reports that a form is shown.
void NoteShown(EUIWelcomeType type, bool has_reward) {
    // The reward stays owed until the player takes it, even after a restart.
    if (type == EUIWelcomeType::NewVersion && has_reward) User().SetVersionUpdateReward(true);
    // Set on showing, not on the button press, so it holds even if the player never presses start.
    if (type == EUIWelcomeType::PcNote)
        RecordInterface::SharedRecordInterface()->SetBool("googlePCTips", true);
    if (const ActiveReward* row = User().GetCurActiveRewardData(); row && type == EUIWelcomeType::Comeback)
        Growth().Report(FeatureId::kWelcome, {{ParamId::kWelcome, row->id()}});
}

}  // namespace

WelcomeView::Form WelcomeView::FormOf(EUIWelcomeType type) {
    using E = EconomyManager;
    switch (type) {
        case EUIWelcomeType::NewVersion:
            // The first case that fits wins: a player who is owed both the online-again gift and
            // the thanks gets the online-again form, and the version gift comes last.
            if (User().NeedGameOnlineAgainMail())
                return {70, 700030, 700031, &E::GetGameOnlineAgainReward, true};
            if (User().NeedThankUser()) return {2, 41, 42, &E::GetUserThanksReward, true};
            return {.reward = 1,
                    .title = 30158,
                    .message = 30159,
                    .pay = &E::GetVersionReward,
                    .tells_news = true};
        case EUIWelcomeType::SpecialDay:
            return {3, 319720, 319721, &E::GetSpacialDayReward, true};
        case EUIWelcomeType::Comeback:
            if (const ActiveReward* row = User().GetCurActiveRewardData())
                return {row->reward_id(), row->title_id(), row->text_id(), &E::GetActiveReward};
            // Without a current active reward this ends in the empty form, so no pop-up opens.
            break;
        case EUIWelcomeType::Churn:
            return {246, 79, 80, &E::GetChurnGiftReward};
        case EUIWelcomeType::PcNote:
            return {.title = 700142, .message = 700143};
    }
    return {};
}

void WelcomeView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_welcome", .back_keys = {"Button_start"}});
    Bind(panel(), {{"Image_info", info_},
                   {"Image_info/Panel_version_update", news_},
                   {"Image_title/Text_title", title_},
                   {"Image_info/Text_tips", message_},
                   {"Button_start", start_}});
    host_ = RefreshNpcAni(Find(panel(), "Node_npc"), nullptr, kHostGreets);
}

bool WelcomeView::EnterWelcomeMenu(EUIWelcomeType type, Callback close) {
    const Form form = FormOf(type);
    // `close` is copied here, not moved, because the click handler below needs it as well.
    if (form.title == 0 || !ShowPopup("EnterInfo", close)) return false;
    // Comes after ShowPopup, so a pop-up that failed to open leaves no reward owed and sends no
    // report.
    NoteShown(type, FindReward(form.reward) != nullptr);
    RefreshWelcomeMenu(form);
    OnClick(start_, [=, this] { Start(form, close); });
    RefreshNpcAni(nullptr, host_, kHostGreets);
    PopIn({start_});
    return true;
}

void WelcomeView::RefreshWelcomeMenu(const Form& form) {
    // The news text is only looked up for a form that asks for it. If there is none, the ordinary
    // message is shown instead.
    const bool has_news = form.tells_news && UpdateWelcomeContentTips();
    SetShown(news_, has_news);
    SetShown(message_, !has_news);
    SetText(title_, form.title);
    if (message_) {
        // An action left over from an earlier opening would go on working on the new message.
        message_->StopAllActions();
        message_->SetEven(true);  // ProgressText turns this off
    }
    SetText(message_, form.message, true, !form.pay);
    // Only a visible message that comes with a gift gets ProgressText; PcNote, which pays nothing,
    // doesn't.
    if (form.pay && !has_news) ProgressText(message_, form.message);
    ShowRewardRow(info_, Goods(FindReward(form.reward)));
    // Fills the place of the reward row when the form's reward id finds no reward.
    SetShown(info_, {"Image_instead"}, !FindReward(form.reward));
}

bool WelcomeView::UpdateWelcomeContentTips() {
    constexpr EStringId kNewsOfBigStores = 30370, kNews = 30373;
    const EStringId news =
        ChannelInterface::IsIosChannel() || Channel().IsGooglePlayChannel() ? kNewsOfBigStores : kNews;
    Node* list = Find(news_, "ListView_content");
    Text* text = Find<Text>(list, "Text_content_tips");
    // The text "null" in the string table means no news. Leaving here makes the caller show the
    // message.
    if (!text || Texts().str(news) == "null") return false;
    text->SetArea({list->Size().x, 0});
    SetText(text, news, false, true);
    SetText(
        Find<Text>(news_, "Text_version_tips"),
        Texts().sign_str(TextId::kVersion, Channel().IsWin32GooglePlayChannel() ? User().GetCurMainVersion()
                                                                                : User().game_version_));
    return true;
}

void WelcomeView::Start(const Form& form, const Callback& close) {
    // A second press must not start the payment again while the first is under way.
    start_->SetEnabled(false);
    // The new way on runs `close` itself, so whoever opened the pop-up is still told, and only
    // then looks for the level.
    if (form.leads_to_level)
        LeadTo([close] {
            Run(close);
            Runtime().FindChapterLevelKey(false, true);
        });
    const Callback leave = WhileOpen([this] { HidePopup(); });
    // `leave` is handed to the payment as its `done`. If there is no payment, or it returns false,
    // `leave` runs right here, so the pop-up doesn't stay open with a disabled button.
    if (!form.pay || !(Economy().*form.pay)(leave, Find(info_, "Image_icon_template"))) leave();
}

bool OpenWelcome(EUIWelcomeType type, Callback closed) {
    WelcomeView* view = Views().GetWelcomeView();
    return view && view->EnterWelcomeMenu(type, std::move(closed));
}
