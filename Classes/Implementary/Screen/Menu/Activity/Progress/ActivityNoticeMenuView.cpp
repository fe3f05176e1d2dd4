// The board of events that have just begun: a card for each, which flies to the event's entry in the HUD.
// Showing a card starts its event.
#include <algorithm>
#include <vector>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/PopupView.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

using namespace ActivityType;

// What a card looks like for some kinds of event: two image ids, the id of its text, and the
// colour around its title.
struct CardLook {
    KindSet kinds;
    int icon, card;
    EStringId text;  // kGoods and kFastCooking add the event's sub-type
    Color outline;
};
constexpr Color kRed{160, 24, 40}, kPurple{94, 8, 154}, kOrange{181, 41, 22}, kBlue{49, 43, 168},
    kTeal{10, 114, 116};
// LookOf takes the first row that fits, so a row for a narrower kind would have to stand before a
// wider one.
constexpr CardLook kLooks[] = {
    {kLevels, 134000, 134009, 110000, kRed},           {kGoods, 134001, 134010, 110000, kPurple},
    {kDiningParty, 134003, 134011, 110006, kOrange},   {kTreasureChest, 134005, 134012, 110008, kBlue},
    {kOvercomeDial, 134006, 134011, 110009, kOrange},  {kDiningCarParty, 134007, 134011, 110010, kOrange},
    {kPerfectColoring, 134008, 134013, 110011, kTeal}, {kFlowerMaster, 134016, 134010, 80016, kPurple},
    {kFastCooking, 134024, 134009, 110000, kRed},      {kMagic, 134025, 134013, 110019, kTeal},
    {kDriveIn, 134026, 134010, 110020, kTeal}};
constexpr CardLook kBigDiningParty{kDiningParty, 134004, 134012, 110007, kBlue};
constexpr int kBigDiningParties = 999;  // from this sub-type on

const CardLook* LookOf(const ActivityInfo& event) {
    // Must come before the search, which would find the usual look of a dining party: sub-type 998
    // gets that one, 999 the big one.
    if (event.Is(kDiningParty) && event.static_activity()->sub_type() >= kBigDiningParties)
        return &kBigDiningParty;
    const auto* found =
        std::ranges::find_if(kLooks, [&](const CardLook& look) { return event.Is(look.kinds); });
    return found == std::end(kLooks) ? nullptr : found;
}

}  // namespace

// EnterInfo fills the row of cards and lets them slide in; a tap then calls FlyOff, which sends
// them to the HUD and closes the popup. cards_ carries the state through these steps: FillCards
// makes it and adds the entries in the HUD, SlideIn and FlyOff move its cards, and at the end it
// names the events whose highlight goes off.
class ActivityNoticeMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    void InitView(Node* root) override {
        // The back key is swallowed and nothing closes the popup early, so the way out is FlyOff.
        BindPopup(
            root,
            {.mask = "Panel_notice", .panel = "Panel_bg", .on_back = Popup::Swallow, .closable = false});
        Bind(panel(), {{"Panel_item_content/ScrollView_item", list_},
                       {"Image_activity_item", pattern_},
                       {"Image_wall", wall_}});
    }

    void RefreshDataOnScreenSizeChanged(Vec2) override { FitList(); }

    bool EnterInfo(const ActivityCall& call) {
        // The events are started in FillCards. If the popup can't open, none of them has been
        // started here.
        if (!ShowPopup("EnterInfo", call.then.next)) return false;
        FillCards(call.activities);
        SlideIn();
        return true;
    }

private:
    struct Card {
        Ref<Widget> card;
        int event = 0;
        Ref<Node> entry;  // in the HUD; the card flies there. Null: the card just vanishes
    };

    void FillCards(const std::vector<ActivityInfo*>& events) {
        list_->Clear();
        cards_.clear();
        // FlyOff turns the clipping off, so it has to be set again for the next showing.
        list_->SetClips(true);
        const Vec2 size = pattern_->Size();
        for (ActivityInfo* event : events) {
            const Ref<Widget> card = Ref<Widget>(dynamic_cast<Widget*>(pattern_->Clone().get()));
            // Counts the cards added so far, so this must come before push_back. With cards 200
            // wide, the middles lie at 100, 300 and 500.
            const Vec2 place{size.x * (static_cast<float>(cards_.size()) + 0.5f), list_->Size().y / 2};
            card->SetAnchor({0.5f, 0.5f});
            card->SetPosition(place);
            card->SetPins({});  // keeps its place when the row gets its length
            card->Show();
            list_->AddChild(card);
            cards_.push_back({card, event->GetActivityID()});
            // The event starts before its card is filled, because the card shows the time it has
            // left.
            event->StartActivity();
            EventRules::Of(event->GetActivityType()).OnBegin(*event);
            FillCard(card, *event);
        }
        FitList();
        FrameMenuView* hud = Views().GetExistFrameMenuView();
        if (!hud) return;
        // The events have just started, so the HUD must renew its list before it can be asked for
        // their entries. Without a HUD the entries stay null.
        hud->RefreshActivityList();
        for (Card& card : cards_) card.entry = hud->GetActionNode(card.event);
    }

    // Centres all cards, or as many as the window has room for.
    void FitList() {
        const Vec2 room = list_->Parent()->Size();
        const float all = pattern_->Size().x * static_cast<float>(cards_.size());
        // With room for 800 and cards 200 wide, three cards make a list of 600 at x 100. Five fill
        // the 800 from x 0, and the remaining 200 are reached by scrolling.
        list_->SetSize({std::min(all, room.x), list_->Size().y});
        list_->SetX((room.x - list_->Size().x) / 2);
        list_->SetContainerSize({all, list_->Size().y});
    }

    void FillCard(Node* card, const ActivityInfo& event) const {
        auto* title = Find<Text>(card, "Text_item_title");
        SetText(title, event.GetActivityName());
        SetText(Find<Text>(card, "Image_time/Text_time"), event.GetCurLeftTimeStr());
        const CardLook* look = LookOf(event);
        // An event without a look of its own keeps the pictures and the text of the pattern; its
        // name and time are already set.
        if (!look) return;
        RefreshImageResId(Find<ImageView>(card, "Image_card"), look->card);
        RefreshImageResId(Find<ImageView>(card, "Image_icon"), look->icon);
        // Text ids of these kinds run on by sub-type: sub-type 3 of kGoods reads 110003.
        const bool of_goods = event.Is({kGoods, kFastCooking});
        SetText(Find<Text>(card, "Text_desc"),
                look->text + (of_goods ? event.static_activity()->sub_type() : 0));
        if (title) title->SetOutline(look->outline, 2);
    }

    void SlideIn() {
        constexpr float kNextAfter = 0.3f, kSecs = 0.3f, kLastOnes = 0.4f, kBelow = -0.6f;
        SetShown(panel(), {"Text_notice"}, false);
        SetShown(panel(), {"Image_title"}, true);
        // Undoes the fade of an earlier FlyOff.
        wall_->SetOpacity(255);
        float after = 0;
        for (const Card& card : cards_) {
            const Vec2 place = card.card->Position();
            // `place` is read before this, so the card knows where to return: one at y 200 starts
            // from -120 and slides up.
            card.card->SetY(place.y * kBelow);
            card.card->Run(Sequence({Wait(after), MoveTo(place, kSecs, BackOut)}));
            // Scrolls along as the cards come in, so those beyond the window's edge are seen too.
            DelayTimeFunc(after, WhileOpen([this, shown = card.card] { ScrollToItem(list_, shown, true); }),
                          panel());
            after += kNextAfter;
        }
        // Taps get their handlers when all cards have come in, so an early tap can't send off
        // cards that are still moving.
        const auto wait_for_tap = [this] {
            SetShown(panel(), {"Text_notice"}, true);
            OnMaskTap([this] { FlyOff(); });
            OnTap(panel(), [this] { FlyOff(); });
            OnTap(list_, [this] { FlyOff(); });
            OnPress(Find<Widget>(panel(), "Text_notice"), [this] { FlyOff(); });
        };
        // Three cards leave `after` at 0.9, which makes 1 second here. The last card sets out at
        // 0.6 and is in place at 0.9.
        DelayTimeFunc(after - kNextAfter + kLastOnes, WhileOpen(wait_for_tap), panel());
    }

    // Each card shrinks into its event's entry in the HUD. Then a copy of the entry pops up over the dark
    // screen.
    void FlyOff() {
        constexpr float kSecs = 0.5f, kPopSecs = 0.7f, kPause = 0.3f;
        // A second tap would start the flight again and add the copies twice.
        for (Node* area :
             {static_cast<Node*>(mask()), static_cast<Node*>(panel()), static_cast<Node*>(list_)})
            if (auto* widget = dynamic_cast<Widget*>(area)) widget->SetTouchOn(false);
        SetShown(panel(), {"Text_notice", "Image_title"}, false);
        wall_->Run(FadeTo(0, kSecs));
        // The HUD entries lie outside the list. With clipping on, the cards would be cut off at
        // its edge.
        list_->SetClips(false);
        std::vector<Ref<Node>> copies;
        for (const Card& card : cards_) {
            const Node* entry = card.entry;
            // Worked out in the coordinates of the card's own parent, in which it moves. Without
            // an entry the target is where the card already is, so it shrinks on the spot.
            const Vec2 target = entry ? MiddleOf(entry, card.card->Parent()) : card.card->Position();
            card.card->Run(Together({MoveTo(target, kSecs, SineIn), ScaleTo(0, kSecs, SineIn)}));
            if (!entry) continue;
            const Ref<Node>& copy = copies.emplace_back(entry->Clone());
            copy->SetAnchor({0.5f, 0.5f});
            copy->SetPosition(MiddleOf(entry, panel()));
            copy->Hide();
            panel()->AddChild(copy, 10);
            // The copy stays hidden for the 0.5 seconds the card flies, is set to size 0 before it
            // appears, and then grows to the size of the real entry.
            copy->Run(Sequence(
                {Wait(kSecs), ScaleTo(0, 0), Appear(), ScaleTo(entry->Scale().x, kPopSecs, ElasticOut())}));
        }
        // Holds the copies by value, so they can still be removed when this runs after 0.5 + 0.7 +
        // 0.3 = 1.5 seconds.
        const auto leave = [this, copies] {
            for (const Ref<Node>& copy : copies) copy->Remove();
            // Asked for again, as the HUD may be gone by then.
            if (FrameMenuView* hud = Views().GetExistFrameMenuView())
                for (const Card& card : cards_) hud->HighlightOffActivityBtn(card.event);
            HidePopup();
        };
        DelayTimeFunc(kSecs + kPopSecs + kPause, WhileOpen(leave), panel());
    }

    std::vector<Card> cards_;
    ScrollView* list_ = nullptr;  // owned by the layout
    Widget* pattern_ = nullptr;
    Node* wall_ = nullptr;
};

REGISTER_VIEW(ActivityNoticeMenuView)
REGISTER_ACTIVITY_MENU(ActivityNoticeMenuView, ActivityMenu::kNotice, [](const ActivityCall& call) {
    ActivityNoticeMenuView* view = Views().GetActivityNoticeMenuView();
    return view && view->EnterInfo(call);
})
