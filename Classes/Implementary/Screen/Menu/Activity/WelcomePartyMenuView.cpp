// The invitation to a big party, from days before it begins.
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/TextColours.h"
#include "Platform/ChannelInterface.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

// Shows an invitation whose pictures, colours and third line come from the event's static row. It
// covers two phases, the wait for the party and the party itself, and IsAlive tells them apart.
// The clock methods switch between the two, and each time the clock asks for its next step the
// start button is brought up to date as well.
class WelcomePartyMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override {
        BindPanel(root, {.mask = "Panel_welcome"}, {.time_out = EventPanel::Closes});
    }

    bool EnterWelcome(const ActivityCall& call) {
        // The panel is opened with the call first; the lines below then read the event through
        // event().
        if (!OpenPanel("EnterWelcome", call)) return false;
        const StaticActivity& row = *event()->static_activity();
        RefreshImageResId(Find<ImageView>(panel(), "Image_photo"),
                          row.get_welcome_bg_res(Channel().IsChinaChannel()));
        constexpr int kClose = 20618;
        const int close = row.get_welcome_close_res();
        // A row without a picture of its own gives 0 and gets the common one.
        RefreshImageResId(Find<ImageView>(panel(), "Image_close"), close ? close : kClose);
        // The third line shows only when the event has a first gift.
        SetShown(Find(panel(), "Node_describe_3"), event()->GetGift(0));
        colours_.Wear(Find<Text>(panel(), "Image_title/Text_title"), row.font_color_index(0));
        for (const char* line : {"Node_describe_1/Text_describe_1", "Node_describe_2/Text_describe_2",
                                 "Node_describe_3/Text_describe_3"})
            colours_.Wear(Find<Text>(panel(), line), row.font_color_index(1));
        ShowStart();
        return true;
    }

private:
    // The party may begin while the invitation shows.
    void ShowStart() const {
        // The button is greyed with a notice until the party begins, then enabled with the play
        // text. A layout without the button is accepted.
        constexpr EStringId kPlay = 100054;
        auto* start = Find<Button>(panel(), "Button_start");
        if (!start) return;
        const bool has_begun = event()->IsAlive();
        start->SetEnabled(has_begun);
        SetText(Find<Text>(start, "Text_words"), has_begun ? kPlay : TextId::kComingSoon);
    }

    void OnPlay(Id id) override { Leave(Way::Finish, id); }
    bool IsTimeOver(Id) const override {
        // Before the party, the time is over once it's no longer announced; during it, once the
        // event times out. Without an event nothing is over yet.
        return event() && (event()->IsAlive() ? event()->IsTimeOut() : !event()->CheckBigPartyComing());
    }
    std::string TimeLeft(Id id) const override {
        return event() && !event()->IsAlive() ? event()->GetBigPartyComingTimeStr() : EventView::TimeLeft(id);
    }
    float SecondsToNextTime(Id id) const override {
        // The clock asks this again and again, so an open invitation gets its button enabled when
        // the party begins, without being opened anew.
        ShowStart();
        return event()->IsAlive() ? EventView::SecondsToNextTime(id)
                                  : event()->GetBigPartyComingTimeUpdateDelta();
    }

    TextColours colours_;
};

REGISTER_EVENT_MENU(WelcomePartyMenuView, ActivityMenu::kWelcome, EnterWelcome)
