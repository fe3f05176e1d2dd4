// One mail, opened.
#include "Core/Names/PictureIds.h"
#include "Core/Names/TextIds.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EasyRewards.h"
#include "Implementary/Data/Dynamic/System/Social/MailInfo.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Screen/Menu/Social/EmailMenuView.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

// Opens one mail over the list. The callback given to ShowPopup counts up when the mail closes,
// which tells GetRewardItem's late callbacks that their mail is gone.
void EmailMenuView::EnterDetail(const Ref<MailInfo>& mail) {
    if (!ShowPopup(
            "EnterDetail", [this] { ++detail_openings_; }, kDetail))
        return;
    // Has to precede RefreshItems, so that the row behind the popup is drawn with the mail's new
    // marks.
    MailManager::SharedMailManager()->Open(*mail);
    RefreshItems();
    OnPress(GetChild<Widget>(panel(kDetail), "Image_close"), [this, mail] {
        CollectMailHandleData(kClose, kDetail, mail.get());
        HidePopup({}, kDetail);
    });
    OnPress(collect_, [this, mail] { GetRewardItem(mail); });
    RefreshDetail(*mail);
    RefreshRewardList(*mail);
    CollectMailDetailData(*mail);
    // Reports the press in the list, hence kList: kCollect if a reward waits, although nothing is
    // collected yet. The collecting itself is reported with kDetail.
    CollectMailHandleData(mail->HasUncollectedReward() ? kCollect : kRead, kList, mail.get());
}

// Covers three states: no rewards, with the button and strip hidden; rewards to collect, with a
// green button; and rewards collected, with a grey button that can't be pressed.
void EmailMenuView::RefreshDetail(const MailInfo& mail) {
    constexpr EStringId kCollected = 30629;
    const bool has_rewards = mail.IsRewardEmail();
    SetText(GetChild<Text>(panel(kDetail), "Text_title_tips"), mail.GetMailTitleStr());
    SetShown({collect_, GetChild<Node>(panel(kDetail), "Panel_rewards")}, has_rewards);
    RefreshImageResId(collect_, mail.is_reward_got ? PictureId::kGreyButton : PictureId::kGreenButton);
    SetText(collect_, "Text_words", mail.is_reward_got ? kCollected : TextId::kCollectMail);
    if (collect_) collect_->SetEnabled(!mail.is_reward_got);

    // Without rewards, a taller letter fills their room.
    Node *tall = GetChild<Node>(panel(kDetail), "Image_letter"),
         *low = GetChild<Node>(panel(kDetail), "Image_note");
    SetShown(tall, !has_rewards);
    SetShown(low, has_rewards);
    ScrollView* page = GetChild<ScrollView>(has_rewards ? low : tall, "ScrollView_content");
    Text* body = GetChild<Text>(page, "Text_content_tips");
    if (!body) return;
    // Fixes the width and leaves the height to the text. The container then takes on that height,
    // so the text must be set before it is measured.
    body->SetArea({page->Size().x, 0});
    body->SetEven(false);
    SetText(body, mail.GetContentStr(), {.fit = false, .line_feeds = true});
    page->SetContainerSize({page->Size().x, body->Size().y});
    body->SetPosition(0, page->ContainerSize().y);
    page->JumpTo({0, 0});
}

void EmailMenuView::RefreshRewardList(const MailInfo& mail) {
    Node* strip = GetChild<Node>(panel(kDetail), "Panel_rewards");
    ScrollView* list = GetChild<ScrollView>(strip, "ScrollView_reward");
    const Node* model = GetChild<Node>(strip, "Panel_icon_temp");
    if (!list || !model || !mail.IsRewardEmail()) return;
    std::vector<EasyRewards::IconText> things = EasyRewards::Display::GetIconTextList(mail.GetGoods());
    // Rewards without a picture go before the width is worked out, so they leave no gaps.
    std::erase_if(things, [](const EasyRewards::IconText& thing) { return !thing.res; });

    const Vec2 cell = model->Size();
    const float width = cell.x * things.size();
    // The panel is reused from mail to mail, so the icons of the last one have to go.
    list->RemoveAllChildren();
    list->SetContainerSize({width, cell.y});
    // The middle of the first cell when the row is centred. Three cells of 100 in a container of
    // 500 start at (500 - 300 + 100) / 2 = 150 and end at 350; in a container of 300 they start at
    // 50.
    float x = (list->ContainerSize().x - width + cell.x) / 2;
    for (const EasyRewards::IconText& thing : things) {
        const Ref<Node> item = model->Clone();
        list->AddChild(item);
        item->Show();
        item->SetPosition(std::exchange(x, x + cell.x), cell.y / 2);
        auto* icon = GetChild<ImageView>(item.get(), "Image_icon_temp");
        if (icon && thing.adapt_size)
            FitPicture(icon, thing.res, icon->Size());
        else
            RefreshImageRes(icon, thing.res);
        SetText(GetChild<Text>(item.get(), "Text_count"), thing.text);
    }
    list->JumpTo({0, 0});
    for (const auto& [name, percent] : {std::pair{"Image_left", 0.f}, {"Image_right", 100.f}}) {
        Widget* arrow = GetChild<Widget>(strip, name);
        // Arrows show only if the icons overflow: five cells of 100 in a list 400 wide need them,
        // four don't.
        SetShown(arrow, width > list->Size().x);
        OnPress(arrow, [list, end = Vec2{percent, 0}] { list->ScrollTo(end, 0.2f); });
    }
}

void EmailMenuView::GetRewardItem(const Ref<MailInfo>& mail) {
    constexpr float kLingerSecs = 0.5f;
    if (!mail->HasUncollectedReward()) return;
    CollectMailHandleData(kCollect, kDetail, mail.get());
    // May run late, so it holds the view weakly. The rows are refreshed in any case, but the
    // detail only if it is still the same opening: started at 3, it finds 4 once the mail was
    // closed, and leaves another mail alone.
    const auto collected = [view = Weak(this), mail, opening = detail_openings_] {
        if (!view) return;
        view->RefreshItems();
        if (view->detail_openings_ != opening) return;
        view->RefreshDetail(*mail);
        const auto close = [view, opening] {
            // Checked again, because the player may close this mail and open another during the
            // half second.
            if (view && view->detail_openings_ == opening) view->HidePopup({}, kDetail);
        };
        DelayTimeFunc(kLingerSecs, close, view->editor_root());
    };
    MailManager::SharedMailManager()->Collect(*mail, collected);
}
