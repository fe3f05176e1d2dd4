/*
 * Draws a booster on whatever widget a view offers and turns touches into attaching, using or
 * selling it. RefreshPropRes is the centre: it binds the widget, sets its parts from stock, kept
 * time and marks, and installs the touch listener. A touch goes through OnWidgetTouched to the
 * handler for the booster's kind, which changes the marks and refreshes the widget, and finally to
 * the view's own callback. A sale refreshes the widget through a callback when it is done. Kept
 * time counts down through a delayed call that renews itself, and a recommended booster without a
 * tip of its own borrows the one its row shares.
 */
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Menu/Shop/Counter/PropInfoView.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ShaderCollection.h"
#include "engine/base/Log.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr int kPlainBack = 20255, kAttachedBack = 20256;

// Every part of a booster's widget is optional.
template <class T = Node>
T* Part(Node* parent, const char* name) {
    return WidgetLookup::GetChild<T>(parent, name, false);
}

// `holder` may be the widget or its Sprite_flag, so the text is looked for inside a badge first
// and then directly below the holder.
Text* CountText(Node* holder) {
    Text* text = Part<Text>(Part(holder, "Image_num"), "Text_num");
    return text ? text : Part<Text>(holder, "Text_num");
}

void ShowBack(Widget* widget, bool attached) {
    ViewImages::RefreshImageResId(Part<ImageView>(widget, "Image_bg"), attached ? kAttachedBack : kPlainBack);
}

void OfferInShop(FunctionPropInfo* info, const Callback& on_close) {
    if (ShopView* shop = Views().GetShopView()) shop->MarkProp(info->function_prop()->id());
    // `on_close` goes to the tip alone; without a PropInfoView it isn't called.
    if (PropInfoView* tip = Views().GetPropInfoView()) tip->EnterShopTips(info, false, on_close);
}

}  // namespace

void GameFunctionProp::RefreshRes(Widget* widget) { InitObj(widget); }

void GameFunctionProp::RefreshPropRes(Widget* widget, bool attach_on_touch) {
    // RefreshAgain depends on this: its widget may be gone by the time a sale ends, and null then
    // arrives here.
    if (!widget) return;
    widget->SetTag(id_);
    RefreshRes(widget);
    const bool is_active = CheckActive();
    SetShown(Part(widget, "ani"), false);
    // Hidden first on each refresh; ShowSuggestion shows it again if the booster is still the
    // recommended one.
    SetShown(Part(widget, "Image_tips"), false);
    SetShown(Part(widget, "Image_lock"), !is_active);
    SetShown(Part(widget, "Image_icon"), is_active);
    SetShown(Part(widget, "Sprite_flag"), IsKept());
    if (Part(widget, "Sprite_flag") && !IsKept()) Shaders().SetSpriteShader(Part(widget, "Image_icon"));
    // This must come before the selection is drawn, because a free booster gets attached in here.
    const bool is_free = ShowFreeMark(widget);
    SetShown(Part(widget, "Image_select"), IsAttach());
    ShowBack(widget, IsAttach() && Part(widget, "Image_select"));
    // A locked booster without a lock picture isn't shown by this, but isn't hidden either; it
    // stays as the view left it. If that is hidden, the count and the listener are skipped.
    if (is_active || Part(widget, "Image_lock")) widget->Show();
    if (!widget->Visible()) return;

    if (is_active && Part(widget, "Image_select")) ShowSuggestion(widget);
    ShowCount(widget);
    // Keeps the button of a candy in effect disabled when something else refreshes the same widget
    // meanwhile.
    widget->SetEnabled(!(is_used_ && sugar_button_ == widget));
    widget->SetScale(1);
    // `is_free` and `attach_on_touch` are fixed as they are now, so a change in either takes
    // another refresh to reach the touch.
    ClickListeners::AddTouchListener(widget,
                                     [self = Weak<GameFunctionProp>(this), widget, is_free, attach_on_touch] {
                                         if (self) self->OnWidgetTouched(widget, is_free, attach_on_touch);
                                     });
}

// A booster is free on the level that unlocks it, and can't be taken off.
bool GameFunctionProp::ShowFreeMark(Widget* widget) {
    Node* mark = Part(widget, "Image_tutor_free");
    // A layout without the mark can't show the booster as free, so there it is treated like one
    // that costs stock.
    const bool is_free = mark && prop_info_->CheckFree() && prop_info_->IsPassTutor();
    SetShown(mark, is_free);
    if (!is_free) return false;
    Attach();
    ViewTexts::SetText(Part<Text>(mark, "Text_num"), TextId::kFree);
    return true;
}

void GameFunctionProp::ShowSuggestion(Widget* widget) {
    const LevelInfo* level = Runtime().GetEnterLevelInfo();
    // Of the boosters in a row, the one that the level wishes for at its next progress gets the
    // tip.
    if (!level || !level->IsLevelUnlock() || level->GetWishProp(level->next_progress()).id != id_) return;
    Node* tip = Part(widget, "Image_tips");
    if (!tip) return RefreshPropRecommendTips();
    tip->Show();
    ViewTexts::SetText(Part<Text>(tip, "Text_words"), TextId::kRecommended);
}

// The badge with the count keeps the size that its layout gives it.
void GameFunctionProp::ShowCount(Widget* widget) {
    const bool is_moment = row().is_moment_type(), has_flag = Part(widget, "Sprite_flag");
    // A booster used on the spot shows its count even at zero. With an empty stock, an unlocked
    // attachable one shows Image_add, a moment one the badge with 0, and the candy a "+" during
    // play.
    const bool shows_count = CheckActive() && (HasProp() || is_moment);
    SetShown(Part(widget, "Image_add"), CheckActive() && !shows_count && !IsKept());
    // With kept time the badge carries the count-down, unless a Sprite_flag is there to carry it.
    SetShown(Part(widget, "Image_num"), IsKept() ? !has_flag : shows_count);
    if (IsKept()) return RefreshPropKeepTime(widget);

    Text* count = CountText(widget);
    if (count) count->StopAllActions();  // a count-down of kept time
    const bool invites = !HasProp() && row().is_tangguo_prop() && Screens().IsCurSceneGamePlay();
    ViewTexts::SetText(count, invites ? std::string("+") : std::to_string(prop_info_->GetProp()));
}

void GameFunctionProp::RefreshPropKeepTime(Node* widget) {
    // The renewed call ends here once the kept time is over.
    if (!node() || !IsKept()) return;
    if (!widget) widget = node();
    Text* text = CountText(Part(widget, "Sprite_flag") ? Part(widget, "Sprite_flag") : widget);
    if (!text) return;
    // Each refresh starts a count-down of its own, so the previous one has to stop or they would
    // pile up on the same text.
    text->StopAllActions();
    ViewTexts::SetText(text, prop_info_->GetCurLeftAttachKeepTimeStr());
    // The delay runs on the text, which lies below `widget`, so it goes when they do and the plain
    // pointer isn't used after that.
    ViewDelays::DelayTimeFunc(
        prop_info_->GetCurLeftAttachKeepTimeUpdateDelta(),
        [self = Weak<GameFunctionProp>(this), widget] {
            if (self) self->RefreshPropKeepTime(widget);
        },
        text);
}

void GameFunctionProp::AttachKeepTimeProp() {
    if (!node() || !IsKept() || IsAttach()) return;
    Attach();
    // Drawn again so that the selection shows the new mark.
    RefreshPropRes(widget_node(), false);
}

// --- Touches

Callback GameFunctionProp::RefreshAgain(Widget* widget) {
    // Both are weak because the sale may stay open longer than the view or the booster exists.
    return [self = Weak<GameFunctionProp>(this), shown = Weak<Widget>(widget)] {
        if (self) self->RefreshPropRes(shown.get(), self->row().is_moment_type());
    };
}

void GameFunctionProp::OnWidgetTouched(Widget* widget, bool is_free, bool attach_on_touch) {
    if (!CheckActive()) {
        // A locked booster stops here, and the view's callback isn't told of the touch.
        Say(prop_info_->GetPropLevelOpenStr());
        return;
    }
    if (row().is_attach_type() || IsKept() || attach_on_touch) {
        // A free booster ignores the touch, which would otherwise take it off, but the view still
        // hears of it below.
        if (!is_free) HandleAttachPropTouchListener(widget);
    } else if (row().is_moment_type()) {
        HandleMomentPropTouchListener(widget);
        TutorManager::ClearCurMissionTutor();
    }
    // Called through a copy, since the callback may refresh the view and so replace or clear
    // `touch_func_` while it runs.
    if (const OnTouch on_touch = touch_func_) on_touch(widget, id_);
}

void GameFunctionProp::HandleAttachPropTouchListener(Widget* widget) {
    // Once used in this play, the booster can't be taken off.
    if (IsAttachUsed()) return;
    // An attached booster with an empty stock is not offered for sale, so that it can still be
    // taken off.
    if (row().is_moment_type() || !(HasProp() || IsKept() || IsAttach())) return OfferForSale(widget);
    if (IsAttach() && !prop_info_->CheckFree())
        Detach();
    else
        Attach();
    RefreshPropRes(widget, false);
}

void GameFunctionProp::OfferForSale(Widget* widget) {
    if (!CheckActive()) return;
    // During play the sale happens in the menu over the game; elsewhere an attachable booster is
    // offered in the shop.
    if (row().is_moment_type() || Screens().IsCurSceneGamePlay()) {
        if (GamePropMenu* menu = Views().GetGamePropMenu()) menu->EnterLevelProp(id_, RefreshAgain(widget));
        return;
    }
    Runtime().CheckAllChapterUIShow();
    OfferInShop(prop_info_, RefreshAgain(widget));
}

// --- The row's tip

// Every view with a row of boosters keeps them below an "Image_prop".
Node* GameFunctionProp::GetPropRecommendNode() const {
    // Climbs from the widget's parent to the nearest "Image_prop". It gives null when the booster
    // has no widget or the view has no such row.
    for (Node* above = node() ? node()->Parent() : nullptr; above; above = above->Parent())
        if (above->Name() == "Image_prop") return Part(above, "Image_tips");
    return nullptr;
}

void GameFunctionProp::RefreshPropRecommendNodePos() {
    Node* tip = GetPropRecommendNode();
    if (!tip) return;
    // The booster's place is converted to the coordinates of the tip's parent, and the tip moves
    // sideways only.
    const float x = tip->Parent()->FromWorld(GetWorldPosAR()).x;
    const Node* list = Part(tip->Parent(), "ListView_props");
    tip->SetX(x);
    // In a scrolling row the tip hides when its booster is scrolled out: with a list from 100 to
    // 500, an x of 520 hides it. Without a list it stays visible.
    tip->SetVisible(!list || (x >= list->Box().x && x <= list->Box().Right()));
}

void GameFunctionProp::RefreshPropRecommendTips() {
    Node* tip = GetPropRecommendNode();
    if (!tip) return;
    // The tag tells which booster the shared tip points at now. Moving the tip alone is a separate
    // method, which doesn't start the animation again.
    tip->SetTag(id_);
    RefreshPropRecommendNodePos();
    tip->SetScale(1);
    Animations().UIBtnIdle(tip);
}
