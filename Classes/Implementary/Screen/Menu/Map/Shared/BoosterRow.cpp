/*
 * Binds one row of booster slots in a layout and keeps no state of its own beyond two pointers
 * into that layout. The constructor wires the help button and the arrows once; Refresh then
 * redraws the slots as often as needed and may scroll to a recommended booster. Taps and
 * recommendations pass through the shared booster collection, so Release has to unregister the
 * callbacks there when the menu closes.
 */
#include "Implementary/Screen/Menu/Map/Shared/BoosterRow.h"

#include "Core/Names/BoosterIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Menu/Settings/SettingHelpMenuView.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/ScrollMoves.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"

namespace {

// The order decides the slot: Refresh numbers the panels from 1, so kNoBurn fills "Panel_prop1"
// and kAutoServe "Panel_prop5".
constexpr int kBoosters[] = {BoosterId::kNoBurn, BoosterId::kDoubleIncome, BoosterId::kInstantCook,
                             BoosterId::kSlowCombo, BoosterId::kAutoServe};
constexpr float kScrollSecs = 0.2f;

void HideFreeTip(Node* row) {
    if (Node* tip = row->Child("Image_prop_tips")) tip->Hide();
}

}  // namespace

BoosterRow::BoosterRow(Node* row)
    : row_(row), list_(row ? row->ChildAs<ListView>("ListView_props") : nullptr) {
    constexpr int kBoostersHelp = 5;
    if (!row_) return;
    ClickListeners::AddTouchListener(row_->ChildAs<Widget>("Button_prop_help"), [] {
        if (auto* help = Views().GetSettingHelpMenuView(kBoostersHelp)) help->EnterHelpMenu(kBoostersHelp);
    });
    if (list_) WireArrows();
}

void BoosterRow::WireArrows() const {
    // Captures the row's node, not `this`: a BoosterRow is a small value that may be copied or
    // replaced while the list lives on. Moving the list hides the free tip, which would otherwise
    // stay behind while its slot slides away.
    list_->on_event = [row = row_](ScrollView*, ScrollView::Event event) {
        if (event == ScrollView::Event::ContainerMoved) HideFreeTip(row);
    };
    // The ends are scroll percentages: 0 is the left end and 100 the right.
    for (const float end : {0.f, 100.f})
        ClickListeners::AddTouchListener(
            row_->ChildAs<Widget>(end == 0 ? "Image_arrow_left" : "Image_arrow_right"), [list = list_, end] {
                list->ScrollTo({end, 0}, kScrollSecs);
            });
}

void BoosterRow::Refresh(bool reset, bool hints) const {
    if (!row_) return;
    if (reset) Boosters().ResetAllProps();
    row_->Show();
    HideFreeTip(row_);
    // The tag names the booster to recommend. It is cleared before the slots are drawn and read
    // afterwards by Recommended(), so an earlier recommendation can't survive a refresh.
    if (Node* recommendation = row_->Child("Image_tips")) {
        recommendation->Hide();
        recommendation->SetTag(0);
    }
    if (list_) {
        for (const Ref<Node>& slot : list_->Children()) {  // their animations would disturb the layout
            slot->StopAllActions();
            slot->SetScale(1);
            slot->SetRotation(0);
        }
        list_->LayOutNow();
        list_->JumpTo({0, 0});
        // The extra 1 absorbs rounding: in a list 600 wide, the arrows appear only once the
        // content is wider than 601.
        SetShown(row_, {"Image_arrow_left", "Image_arrow_right"},
                 list_->ContainerSize().x > list_->Size().x + 1);
    }

    GameFunctionProp::OnTouch on_touch;
    // The callback can outlive this object, so it holds a copy. The copy's pointers are plain ones
    // into the layout, hence the weak reference that is checked before they are used.
    if (hints)
        on_touch = [copy = *this, alive = Weak<Node>(row_)](Widget* slot, int booster) {
            if (alive) copy.ToggleFreeTip(slot, booster);
        };
    int number = 0;
    for (const int booster : kBoosters) {
        Widget* slot = Find<Widget>(list_ ? list_ : row_, "Panel_prop" + std::to_string(++number));
        Boosters().RefreshProp(booster, slot, false, true, on_touch);
    }
    if (list_) Arrange(list_->Container(), number, 1);
    GameFunctionProp* helpful = Recommended();
    // Comes after Arrange, because the slots have their final places only then.
    if (helpful) helpful->RefreshPropRecommendNodePos();
    if (!hints) return;
    Boosters().EffectAttachPropsUIEnter();
    if (!helpful || !list_) return;
    ScrollTo(helpful->id());
    Breathe(list_->ChildByTag(helpful->id()));
}

GameFunctionProp* BoosterRow::Recommended() const {
    const Node* tip = row_->Child("Image_tips");
    return tip ? Boosters().GetGamePropWithCheckKeepProp(tip->Tag()) : nullptr;
}

// Shows the tip at the slot's top edge, half its height above its middle, or hides it if it is
// already visible. Nothing happens unless the booster is free and its tutorial has been passed.
void BoosterRow::ToggleFreeTip(const Widget* slot, int booster) const {
    Node* tip = row_->Child("Image_prop_tips");
    const GameFunctionProp* prop = Boosters().GetGamePropWithCheckKeepProp(booster);
    if (!tip || !prop || !prop->prop_info()->CheckFree() || !prop->prop_info()->IsPassTutor()) return;
    // A list still in motion would hide the tip again through its ContainerMoved event.
    if (list_) list_->StopScrolling();
    tip->SetPosition(MiddleOf(slot, row_) + Vec2{0, slot->Size().y / 2});
    tip->SetVisible(!tip->Visible());
}

void BoosterRow::ScrollTo(int booster, Callback done) const {
    // If everything fits or there is no list, `done` still runs, at once, so a caller may chain on
    // it.
    if (!list_ || list_->ContainerSize().x <= list_->Size().x) return Run(done);
    ScrollMoves::ScrollToItem(list_, list_->ChildByTag(booster), true, 0, kScrollSecs, std::move(done));
}

void BoosterRow::Release() {
    for (const int booster : kBoosters) Boosters().ClearPropRegisterFunc(booster);
}
