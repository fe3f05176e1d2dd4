/*
 * Shows one notice that hasn't been seen, with its text and reward, and pays the reward when the
 * button is pressed. EnterNotice turns down a notice that is unknown, seen or without a static row
 * before anything shows. GetReward then has two closing steps, marking the notice as seen and
 * hiding the pop-up; they run through the callbacks of Pay, or directly if Pay declines.
 */
#include "Implementary/Screen/Menu/Player/Prompts/NoticeMenuView.h"

#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Social/GameNoticeList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/System/StaticGameNoticeTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Player/Prompts/RewardRow.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(NoticeMenuView)

namespace {

// Leaves the text's height free: it gets as high as its lines.
void SetParagraph(Node* list, std::string_view name, EStringId words) {
    Text* text = Find<Text>(list, name);
    if (!text) return;
    text->SetArea({list->Size().x, 0});
    ViewTexts::SetText(text, words, false, true);
}

}  // namespace

void NoticeMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_bg",
                     .on_back = Popup::Swallow,
                     .counts = false,
                     .closable = false,
                     .gives_up = false});
    Bind(panel(), {{"Button_ok", ok_}});
}

// On false, `close` is never run, so the caller must go on by itself. The button's handler keeps
// the reward's id, not the row, so the payment doesn't depend on finding the row again.
bool NoticeMenuView::EnterNotice(int notice, Callback close) {
    const GameNoticeInfo* info = PlayerLists::GetGameNoticeList()->notice_info(notice);
    const StaticGameNotice* row = info && !info->is_seen ? info->static_game_notice() : nullptr;
    if (!row || !ShowPopup("EnterNotice", std::move(close))) return false;
    SetTexts(panel(), {{"Image_title/Text_title", row->title()}});
    Node* words = Find(panel(), "ListView");
    SetParagraph(words, "Text_title_1", row->sub_title1());
    SetParagraph(words, "Text_info_1", row->sub_desc1());
    ShowRewardRow(panel(), Goods(FindReward(row->reward_id()), Goods::OfLastCity));
    OnClick(ok_, [this, notice, reward = row->reward_id()] { GetReward(notice, reward); });
    PopIn({ok_});
    return true;
}

// Pays the reward of the notice shown, even if the notice's time has run out since.
void NoticeMenuView::GetReward(int notice, int reward) {
    constexpr float kFlightSecs = 1.5f;
    // Disabled first, because the pop-up stays up while the reward flies, and another press would
    // pay again.
    ok_->SetEnabled(false);
    // Looks the notice up again by its number instead of keeping a pointer, since it may have left
    // the list by the time this runs. It uses nothing of the view, so it needs no guard; `leave`
    // does, and WhileAlive drops it if the view is gone.
    const auto mark = [notice] {
        GameNoticeList& notices = *PlayerLists::GetGameNoticeList();
        if (GameNoticeInfo* info = notices.notice_info(notice)) info->is_seen = true;
        notices.SaveGameNotices();
    };
    const auto leave = WhileAlive(this, [this] { ExitNotice(); });
    if (Pay(FindReward(reward),
            {.sources = RewardSource::kNotice,
             .way = Payout::AtOnce,
             .from = Find(panel(), "Image_icon_template"),
             .exit_delay = kFlightSecs,
             .mark = mark,
             .done = leave},
            Goods::OfLastCity))
        return;
    // Pay returned false, so its callbacks can't be counted on. Both steps run here, in the same
    // order, or the player would be stuck: the back key is swallowed and the button is disabled.
    mark();
    leave();
}

bool OpenNotice(int notice, Callback closed) {
    NoticeMenuView* view = Views().GetNoticeMenuView();
    return view && view->EnterNotice(notice, std::move(closed));
}
