// The photo party: each won level uncovers a piece of the picture. A strip of film beneath it counts the
// levels to the next gifts.
#include <algorithm>
#include <array>
#include <string>

#include "Core/FitResolution.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Menu/Activity/Board/SingleSubsidiaryMenuView.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyLevelStart.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/Menu/Player/Shared/PhotoJigsaw.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/TextColours.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/run/Stage.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

// Enter dresses and draws the panel under its cover, then Reveal plays the new pieces and
// ServeWhatIsDue shows the rewards. All of these ways end in Rest, which gives the buttons back or
// closes the panel if the party is over. The delayed steps go through After, so they stop when the
// panel closes.
class SinglePhotoPartyMenuView final : public EventView {
public:
    using EventView::EventView;

    bool Enter(const ActivityCall& call) {
        using enum ActivityReason;
        const auto opening = {Entry, New, Help, Info, Rank, Link};
        // OpenPanel stands last because it acts as well as answers: it must run only for a call
        // that passes the other checks. From there on event() can be used.
        if (!call.activity || std::ranges::count(opening, call.reason) == 0 ||
            Tutors().IsTutorRunning(TutorId::kPhotos) || !OpenPanel("EnterPhotoInfo", call))
            return false;
        if (event()->IsRunning()) User().SetAniActivityId(event()->GetActivityID());
        // Waits 2 * 0.3 + 0.2 = 0.8 seconds, the two fades and the covered time between them, so
        // the counter appears over the finished panel.
        After(2 * kFadeSecs + kCoveredSecs, [this] { ShowEnergy(true); });
        Dress();
        Draw();
        After(kFadeSecs, [this] { Reveal(); });  // cutting the photo takes a moment, which the cover hides
        return true;
    }

    void InitView(Node* root) override {
        // The fade and the hold are the same constants that Enter computes its delays from. If
        // they differed, the photo would be cut in plain sight or the counter would come at the
        // wrong time.
        BindPanel(root, {.mask = "Panel_info", .counts = false, .fade = kFadeSecs, .hold = kCoveredSecs},
                  {.title = "Node_photo/Image_title/Text_title",
                   .time = "Node_time/Image_time/Text_time",
                   .play = "Node_start/Button_start",
                   .close = "Node_close/Image_close",
                   .time_out = EventPanel::Stays});
        Bind(panel(), {{"Node_start/Button_start", start_},
                       {"Node_close/Image_close", close_},
                       {"Node_photo/Node_info", tip_}});
        using enum Button::State;
        // Taken before Dress can replace the pictures, since the button itself doesn't keep the
        // old ones.
        layout_start_ = {start_->File(Normal), start_->File(Pressed), start_->File(Disabled)};
        jigsaw_ = PhotoJigsaw(Find(panel(), "Node_photo/Panel_rect"));
    }

    // Narrow windows have no room beside the photo.
    void AdjustUI() override {
        constexpr float kRoomBesidePhoto = 1500;
        EventView::AdjustUI();
        // The limit itself counts as wide: 1500 shows the photographer, 1499 doesn't.
        const bool is_wide = Stage::Get().VisibleSize().x >= kRoomBesidePhoto;
        SetShown(panel(), {"Panel_photographer"}, is_wide);
        Node* places = Find(panel(), is_wide ? "Panel_wide" : "Panel_narrow");
        // The chosen panel only holds markers. Each marker gives its position and scale to the
        // group of the same name, so a new marker needs a group with that name. A group without a
        // marker stays as it is.
        for (const Ref<Node>& place : places->Children()) {
            Node* group = Find(panel(), place->Name());
            group->SetPosition(place->Position());
            group->SetScale(place->Scale());
        }
        FitResolution::SharedFitResolution()->FitBackdrop(Find(panel(), "Image_studio"));
        // The groups may just have moved, so the energy counter gets its place again.
        if (IsPopupShown()) ShowEnergy(true);
    }

    bool CloseAllUI() override {
        // Only an open panel has borrowed the HUD. Without this check, closing would also reset an
        // override that another screen has set.
        if (IsPopupShown()) ShowEnergy(false);
        return EventView::CloseAllUI();
    }

protected:
    void OnClose(Id id) override {
        // Rest comes here too when the party has ended, so the party being played is forgotten and
        // the HUD returned on both ways out.
        ActivityManager::ClearCurPlayParty();
        ShowEnergy(false);
        Leave(Way::Next, id);
    }

    void OnPlay(Id) override {
        // What is owed goes before a new level, and no level starts after the time is up.
        // ServeWhatIsDue then ends in Rest, which closes a party that is over.
        if (event()->CanGetReward() || event()->IsRunningTimeOut()) return ServeWhatIsDue();
        StartPartyLevel({.party = event(),
                         .level = PartyLevelToPlay(*event()),
                         .button = start_,
                         .going = WhileOpen([this] { Run(call().then.finish); })});
    }

private:
    static constexpr float kFadeSecs = 0.3f, kCoveredSecs = 0.2f;
    static constexpr int kRow = 5;  // levels to a gift

    void After(float secs, Callback run) const {
        // WhileOpen keeps a late step from touching a panel that has closed in the meantime.
        Animations().DelayTimeFunc(panel(), secs, WhileOpen(std::move(run)));
    }

    void Dress() {
        constexpr float kBetweenBlinks = 0.6f;
        constexpr EActivityResIndex kStart = 5, kFilm = 7, kFilmFill = 8, kStudio = 13;
        const StaticActivity& row = *event()->static_activity();
        RefreshImageResId(Find<ImageView>(panel(), "Node_photo/Image_film"), row.get_activity_ui_res(kFilm));
        RefreshBarResId(Find<LoadingBar>(panel(), "Node_photo/Image_film/LoadingBar_loading"),
                        row.get_activity_ui_res(kFilmFill));
        RefreshImageResId(Find<ImageView>(panel(), "Image_studio"), row.get_activity_ui_res(kStudio));
        // Two photo parties may run at once and share this view, so one without a start button of its own has
        // to get the layout's back.
        const auto& [normal, pressed, disabled] = layout_start_;
        // May be null for a party without a start picture; then the three saved ones are set
        // again.
        const StaticRes* start = FindRes(row.get_activity_ui_res(kStart));
        start ? start_->SetFiles(start->file()) : start_->SetFiles(normal, pressed, disabled);
        constexpr int kTitleStyle = 2, kStartStyle = 3;
        colours_.Wear(Find<Text>(panel(), "Node_photo/Image_title/Text_title"),
                      row.font_color_index(kTitleStyle));
        colours_.Wear(Find<Text>(start_, "Text_words"), row.font_color_index(kStartStyle));
        Animations().FadeInOut(Find(panel(), "Node_photo/Image_lamps"), -1, true, kBetweenBlinks);
        const bool is_ranked = event()->IsCanShowSubsidiaryRank();
        SetShown(panel(), {"Node_rank"}, is_ranked);
        OnPress(Find<Widget>(panel(), "Node_help/Image_help"), [this] {
            if (SingleSubsidiaryMenuView* view = Views().GetSingleSubsidiaryMenuView())
                view->EnterHelp(*event(), 0);
        });
        OnPress(Find<Widget>(panel(), "Node_rank/Image_rank"), [this] {
            // Reveal hides the start button until the rewards have been served. The ranking has to
            // wait as well, because its callbacks run Rest, which would bring the buttons back too
            // early.
            if (!start_->Visible()) return;
            const Callback rest = WhileOpen([this] { Rest(); });
            ActivityMenus::Open({.reason = ActivityReason::Rank,
                                 .activity = event(),
                                 .then = {rest, rest},
                                 .menu = ActivityMenu::kSubsidiary});
        });
    }

    // Borrows the home HUD's energy counter, which shows here what the last level has cost.
    void ShowEnergy(bool shown) {
        FrameMenuView* hud = Views().GetExistFrameMenuView();
        if (!hud) return;
        HudParts& parts = hud->parts();
        // Decides which of the two energy counters is on. The activity's counter needs an open
        // panel of the kPhotoParty kind; in all other cases, hiding included, the usual one is on,
        // so closing restores the HUD.
        const bool costs_energy = shown && event() && event()->Is(ActivityType::kPhotoParty);
        SetShown(parts.activity_energy.block(), costs_energy);
        SetShown(parts.energy.block(), !costs_energy);
        // Gives the HUD back: the override is dropped first, then its blocks are hidden.
        if (!shown) {
            hud->SetShowOverride();
            return hud->MenuUIHideAction(HudBlock::kAll);
        }
        parts.slides.SetOverride(HudBlock::kActivityEnergy, HudLayer::kOverParty,
                                 Find(panel(), "Node_energy"));
        hud->MenuUIShowAction(HudBlock::kActivityEnergy, HudLayer::kOverParty);
        hud->ShowConsumeActivityEnergyAni({});
    }

    // --- The photo

    // Uncovers the newly won pieces of the photo, then shows the due rewards. Until then the player can't
    // leave.
    void Reveal() {
        // Reveal starts one fade after Enter, so the fade is taken off: 6.5 - 0.3 = 6.2 seconds
        // for a first look and 1.5 - 0.3 = 1.2 otherwise. Counted from Enter these are the full
        // 6.5 and 1.5.
        constexpr float kFirstLook = 6.5f - kFadeSecs, kFirstChip = 1.5f - kFadeSecs, kBeforeRewards = 1;
        ChapterInfo* photo = event()->GetSinglePartyChapter();
        // Both flags are read before the photo is marked as seen and shown. The long first look
        // therefore comes once, and only while no piece is uncovered.
        const bool is_new = photo && !photo->HasUnlockPhotoChip() && !event()->is_photo_seen();
        const bool has_news = photo && photo->HasNewUnlockChip();
        if (is_new) event()->SetPhotoSeen();
        const float secs = photo ? jigsaw_.Show(*photo, is_new, is_new ? kFirstLook : kFirstChip) : 0;
        const bool is_over = event()->IsRunningTimeOut();
        SetShown(panel(), {"Node_time"}, !is_over);
        // Rest shows both buttons again. With nothing new and time left they stay, and the player
        // can go on at once.
        if (is_new || has_news || is_over)
            HideAll(panel(), {"Node_start/Button_start", "Node_close/Image_close"});
        // If showing the pieces takes 3 seconds, the rewards come after 4. When the party is over
        // they come after 1, whatever the photo still plays.
        After(is_over ? kBeforeRewards : secs + kBeforeRewards, [this] { ServeWhatIsDue(); });
    }

    void ServeWhatIsDue() {
        const Callback rest = WhileOpen([this] { Rest(); });
        // If something is owed, the reward views run Rest when they are done; if not, it has to
        // run here, or hidden buttons would stay hidden.
        if (!ShowWhatPartyOwes(*event(), {rest, rest})) Rest();
    }

    void Rest() {
        // Ends the party only now, after the rewards have been shown. The next line then closes
        // the panel instead of offering another level.
        if (event()->IsRunningTimeOut()) EndPaidParty(*event());
        if (!event()->IsRunning() || event()->IsRunningTimeOut()) return OnClose(0);
        // Read before Draw, which also works on this button. The buttons pop in only if they were
        // hidden, not on each return from the ranking.
        const bool was_hidden = !start_->Visible();
        Draw();
        close_->Show();
        if (was_hidden) PopIn({start_}, close_);
    }

    // --- What is ahead

    void Draw() {
        const LevelInfo* level = PartyLevelToPlay(*event());
        ShowPartyLevel(start_, *event(), event()->progress() + 1);
        constexpr float kCameraRoom = 40;
        // The camera shows only if a next level exists, the party isn't complete, and winning that
        // level would bring a piece of the photo.
        const bool brings_photo = level && event()->progress() < event()->GetTotalProgress() &&
                                  level->CanPartyLevelGetPhoto(level->next_progress());
        ShowButtonIcon(start_, brings_photo, kCameraRoom);
        if (brings_photo) Animations().RockNode(Find(start_, "Image_icon"), 4, true, 0.1f);
        tip_->Hide();
        const ChapterInfo* chapter = event()->GetSinglePartyChapter();
        // The reset kind has a strip of one row, the other kind a film of two. Without a chapter
        // neither is filled in, as the counts come from it.
        const bool has_rows = event()->Is(ActivityType::kPhotoResetParty);
        SetShown(panel(), {"Node_photo/Image_film"}, !has_rows);
        SetShown(panel(), {"Node_photo/Image_film_row"}, has_rows);
        if (chapter) has_rows ? DrawRow(*chapter) : DrawFilm(*chapter);
    }

    // Two gifts are in sight, each after five levels.
    void DrawFilm(const ChapterInfo& chapter) {
        constexpr int kFrames = 2 * kRow;
        Node* film = Find(panel(), "Node_photo/Image_film");
        const int progress = event()->progress();
        const bool is_complete = event()->IsCanGetSingleFinalReward();
        // A complete party fills the film whatever the chapter counts, and a negative count is
        // drawn as 0.
        const int lit =
            is_complete ? kFrames : std::max(0, chapter.GetSinglePhotoPartyLevelsPercent(progress));
        Light(film, lit, kFrames);
        for (int gift = 0; gift < 2; ++gift) {
            // `at` counts levels from 1, while the lookup below counts from 0, hence at - 1. If
            // the first gift is at level 5, the second is at 10, and they are looked up with 4 and
            // 9.
            const int at = chapter.GetSinglePhotoPartyGiftLevels(progress) + kRow * gift;
            // With 6 frames lit the first gift is passed (6 < 5 fails) and gets -1, which hides
            // it; the second still shows (6 < 10).
            ShowGift(Find<ImageView>(film, "Image_gift" + std::to_string(gift + 1)),
                     lit < kRow * (gift + 1) ? chapter.GetSinglePartyChapterGiftIndex(at - 1) : -1, at);
        }
    }

    // A loss clears the row.
    void DrawRow(const ChapterInfo& chapter) {
        Node* film = Find(panel(), "Node_photo/Image_film_row");
        const int progress = event()->progress();
        const bool is_complete = event()->IsCanGetSingleFinalReward();
        // 7 wins light 2 frames. 5 wins light none, since a new row begins, unless the party is
        // complete and the row stays full.
        const int lit = is_complete ? kRow : progress % kRow;
        Light(film, lit, kRow);
        auto* pointer = Find(film, "Image_pointer");
        pointer->SetVisible(lit > 0 && !is_complete);
        // Half a frame back from the lit edge, so the pointer stands in the middle of the last lit
        // frame: 2 of 5 gives (2 - 0.5) / 5, or 0.3 of the width.
        pointer->SetX(film->Size().x * (static_cast<float>(lit) - 0.5f) / kRow);
        const int last = chapter.GetSinglePhotoPartyResetGiftLevels(progress);
        // `last` counts from 0, so the box shows last + 1 as the level.
        ShowGift(Find<ImageView>(film, "Image_gift1"),
                 is_complete ? -1 : chapter.GetSinglePartyChapterGiftIndex(last), last + 1);
    }

    static void Light(Node* film, int lit, int frames) {
        constexpr float kEdge = 0.8f, kFilm = 98.4f;  // percent
        // 2 of 5 frames give 0.8 + 98.4 * 0.4 = 40.16 percent, a full strip 99.2. Zero is a case
        // of its own, because kEdge would otherwise leave a thin lit line.
        Find<LoadingBar>(film, "LoadingBar_loading")
            ->SetPercent(lit == 0 ? 0 : kEdge + kFilm * static_cast<float>(lit) / static_cast<float>(frames));
    }

    void ShowGift(ImageView* box, int gift, int level) {
        // A negative index means that there is no gift to show. The return below keeps it from
        // being used to look up a picture or a reward.
        box->SetVisible(gift >= 0);
        if (!box->Visible()) return;
        RefreshImageRes(box, event()->GetRewardBoxRes(gift));
        SetText(Find<Text>(box, "Text_describe"), std::to_string(level));
        // Copies the index, so a tap opens the reward that was drawn last in this box; each Draw
        // sets the listener again.
        OnPress(box, [=, this] { TogglePrizeTip(tip_, box, event()->GetRewardInfo(gift)); });
    }

    PhotoJigsaw jigsaw_;
    TextColours colours_;
    Button* start_ = nullptr;
    std::array<std::string, 3> layout_start_;  // the pictures that the layout gives `start_`, by state
    Widget* close_ = nullptr;
    Node* tip_ = nullptr;
};

REGISTER_EVENT_MENU(SinglePhotoPartyMenuView, 141, Enter)
