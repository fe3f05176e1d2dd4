/*
 * Runs the diary popup: opens it on a tab, fills a tab when it is first shown, and leads from its
 * cards to chapters, events and photos. InitView binds the widgets once; EnterObjective resets the
 * state of an opening and ends in OnTabTapped, which calls the refresh functions. Buttons that
 * lead elsewhere go through ExitObjective, which stores the next step in `after_close_` until the
 * popup is gone. Chapter content is checked before a jump, and missing content is fetched instead.
 */
#include "Implementary/Screen/Menu/Player/Diary/ObjectiveMenuView.h"

#include "Core/Names/TextIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityContent.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/HotUpdate/PlayAssetManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Player/Diary/AchievementCellDelegate.h"
#include "Implementary/Screen/Menu/Player/Shared/PhotoCell.h"
#include "Implementary/Screen/Menu/Player/Shared/WorkPlace.h"
#include "Implementary/Screen/RedDot/RedDotComponent.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/RedDot/RedDotMgr.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/StagedSteps.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

REGISTER_VIEW(ObjectiveMenuView)

namespace {

constexpr EStringId kGo = 30172;

struct TabLook {
    const char *button, *content;
    EStringId name;
    int guide, china_guide;
};
// The rows are indexed by EDiaryViewType and by position in `tabs_`, so their order must match
// both: main, achievements, photos.
constexpr TabLook kTabs[] = {{"Image_main", "ListView_main", 30219, 20156, 20269},
                             {"Image_achievement", "Panel_achievement", 30020, 20247, 20268},
                             {"Image_photo", "ListView_photo", 30296, 25457, 25458}};

bool HavePhotosOrFetch() {  // false: the photos' content is missing
    ZRHotUpdaterController& bundles = *ZRHotUpdaterController::SharedController();
    // One of two installers answers, depending on whether hot updates are enabled.
    return bundles.IsEnabled() ? bundles.CheckExtendsInstalled(true)
                               : RuntimeManagers::SharedPlayAssetManager()->CheckExtendsInstalled(true);
}

// True means that the files of both the chapter and its city are there, so the caller can go on at
// once. On false the caller drops its action; the player has to press again after the download. A
// chapter without a city gives false as well, and no city is fetched for it.
bool HaveContentOrFetch(const ChapterInfo& chapter) {
    if (!chapter.CheckChapterCsbFile() && ActivityContent::FetchForPhoto(chapter, true)) return false;
    const MapInfo* city = PlayerLists::GetMapList()->GetMapForChapterID(chapter.id());
    if (!city) return false;
    if (chapter.CheckChapterCsbFile() && city->CheckMapCsbFileIsExist(true)) return true;
    ActivityContent::FetchCity(city->id(), true);
    return false;
}

void SetProgress(Node* card, float percent, const std::string& words) {
    if (LoadingBar* bar = Find<LoadingBar>(card, "Image_bar/LoadingBar_progress")) bar->SetPercent(percent);
    ViewTexts::SetText(Find<Text>(card, "Image_bar/Text_progress"), words);
}

}  // namespace

ObjectiveMenuView::ObjectiveMenuView(EViewId id) : PopupView(id) {}
ObjectiveMenuView::~ObjectiveMenuView() = default;

void ObjectiveMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_objective", .gives_up = false});
    Bind(panel(), {{"Image_close", close_}, {"Node_main_info", contents_}, {"Panel_guard", guard_}});
    Bind(contents_, {{"ListView_main", main_}, {"ListView_photo", photos_}});
    for (size_t tab = 0; tab < tabs_.size(); ++tab)
        tabs_[tab] = {Find<Widget>(panel(), kTabs[tab].button), Find<Widget>(contents_, kTabs[tab].content)};
    const RedDotDesc dot{.offset = {-18, -18}, .scale = 0.8f};
    RedDotComponent::AddTo(tabs_[kDiaryMain].button, red_dot::kDiaryEvents, dot);
    RedDotComponent::AddTo(tabs_[kDiaryAchievements].button, red_dot::kAchievements, dot);

    const auto go = [this](const StaticChapterWork& work) {
        // `work` is captured by reference and read only after the popup has closed, so the row
        // must outlive the closing.
        ExitObjective([&work] {
            const WorkPlace place = PlaceOfWork(work);
            GotoChapterByInfo(place.chapter, place.tab, place.level_kind);
        });
    };
    // Runs at both ends of a collection: it locks or frees the diary and writes the counters anew
    // each time.
    const auto collecting = [this](bool busy) {
        SetLocked(busy);
        InitAchieveText();
    };
    Node* page = tabs_[kDiaryAchievements].content;
    achievements_ = std::make_unique<AchievementCellDelegate>(Find<TableView>(page, "TableView_works"),
                                                              Find(page, "Image_work_template"),
                                                              AchievementCellDelegate::Calls{go, collecting});
}

// The diary is set up only after ShowPopup has agreed, so a refused call leaves the callbacks and
// tabs of the open diary untouched. The close callback comes first and the step given to
// ExitObjective second.
bool ObjectiveMenuView::EnterObjective(EDiaryViewType tab, Callback on_close, bool forces_photos) {
    const auto gone = [this] {
        // Both callbacks are taken out of their fields before either runs. The close callback may
        // open the diary again, and EnterObjective would then clear `after_close_` and set a new
        // `on_close_`; the copies here keep this closing apart from the next opening.
        const Callback after = std::exchange(after_close_, {});
        Run(std::exchange(on_close_, {}));
        Run(after);
    };
    if (!ShowPopup("EnterObjective", gone)) return false;
    on_close_ = std::move(on_close);
    after_close_ = {};
    forces_photos_ = forces_photos;
    OnPress(close_, [this] { ExitObjective(); });
    OnMaskTap([this] { ExitObjective(); });
    for (const EDiaryViewType each : {kDiaryMain, kDiaryAchievements, kDiaryPhotos}) {
        // Forgets the last opening's content, so that each tab is filled afresh when it is first
        // shown.
        tabs_[each].is_filled = false;
        SetShown(tabs_[each].button, IsOpen(each));
        OnPress(tabs_[each].button, [this, each] {
            if (each != kDiaryPhotos || HavePhotosOrFetch()) OnTabTapped(each);
        });
    }
    // Lifts a lock that a collection may have left behind when the diary last closed.
    UnlockBtnsUI();
    // A tab that isn't open yet falls back to the main tab, so the diary never starts empty.
    OnTabTapped(IsOpen(tab) ? tab : kDiaryMain);
    return true;
}

void ObjectiveMenuView::ExitObjective(Callback gone) {
    // With no popup to close, the next step runs at once instead of waiting for a closing that
    // won't come.
    if (!IsPopupShown()) return Run(gone);
    // The first step that isn't empty wins. If the player presses one card and then another while
    // the diary closes, the first card's target stays; after a plain close, which stores nothing,
    // a card can still set one.
    if (!after_close_) after_close_ = std::move(gone);
    // Forcing the photo tab holds for one opening only; from here on IsOpen uses its normal rule
    // again.
    forces_photos_ = false;
    HidePopup();
}

void ObjectiveMenuView::SetLocked(bool locked) {
    SetShown(guard_, locked);
    if (close_) close_->SetEnabled(!locked);
}

bool ObjectiveMenuView::IsOpen(EDiaryViewType tab) const {
    // Only the photo tab can be closed. Unless it is forced, it needs both the passed photo
    // tutorial and at least one unlocked photo.
    return tab != kDiaryPhotos || forces_photos_ ||
           (User().IsPassTutor(TutorId::kPhotos) && PlayerLists::GetChapterList()->HasChapterUnlockPhoto());
}

void ObjectiveMenuView::OnTabTapped(EDiaryViewType tab) {
    if (!IsOpen(tab)) return;
    // Shows the page and the selection mark of the chosen tab and hides those of the others in one
    // pass.
    for (size_t each = 0; each < tabs_.size(); ++each)
        SetShown({tabs_[each].content, Find(tabs_[each].button, "Image_select")}, each == tab);
    SetShown(Find(contents_, "Panel_achieveBg"), tab == kDiaryAchievements);
    RefreshNpcImg(Find<ImageView>(mask(), "Image_icon"), kTabs[tab].guide, kTabs[tab].china_guide, true);
    // Marks the tab as filled and stops if it already was. Going from main to photos and back
    // therefore fills main once, and its list isn't rebuilt on the way back.
    if (std::exchange(tabs_[tab].is_filled, true)) return;
    if (tab == kDiaryMain) {
        RefreshChapterMenu();
        RefreshEventsMenu();
    } else if (tab == kDiaryAchievements) {
        // The list must be refreshed before the counters are written, since their total is the
        // number of works in it.
        achievements_->RefreshListItems();
        InitAchieveText();
    } else {
        RefreshPhotoListMenu();
    }
}

void ObjectiveMenuView::GotoChapterByInfo(ChapterInfo* chapter, int tab, int level_kind) {
    // A null chapter is ignored. If content is missing, the fetch starts and the player stays
    // where they are.
    if (chapter && HaveContentOrFetch(*chapter)) Runtime().GoChapterPlace(chapter, tab, level_kind);
}

// --- The chapter and the events

void ObjectiveMenuView::RefreshChapterMenu() {
    // With no current chapter the card is hidden, and its old texts and button are left alone.
    ChapterInfo* chapter = PlayerLists::GetChapterList()->GetCurObjectiveChapter();
    Node* card = Find(main_, "Panel_chapter/Image_chapter");
    SetShown(card, chapter != nullptr);
    if (!chapter) return;
    SetText(Find<Text>(card, "Text_name"), chapter->GetChapterName());
    SetText(Find<Text>(card, "Text_describe"), chapter->GetChapterRewardLimitDesc());
    SetProgress(card, chapter->GetChpaterRewardLimitProgress(), chapter->GetChapterRewardLimitStr());
    Widget *go = Find<Widget>(card, "Image_go"), *gift = Find<Widget>(card, "Image_gift");
    SetText(Find<Text>(go, "Text_go"), chapter->CanGetReward() ? TextId::kCollectReward : kGo);
    OnPress(go, [this, chapter] {
        // Once the last restaurant's chest is taken, no keys are left, but any level can be played again.
        const bool is_last = chapter->is_reward_got && PlayerLists::GetMapList()->IsLastProgressChapter();
        const int kind = is_last ? RuntimeInfo::kAnyLevel : RuntimeInfo::kKeyLevel;
        // The content is checked before the diary closes, so the player stays in it while a
        // download is needed. GotoChapterByInfo checks once more after the closing.
        if (HaveContentOrFetch(*chapter)) ExitObjective([=] { GotoChapterByInfo(chapter, 0, kind); });
    });
    // A refresh can catch the gift in the middle of its idle animation. Stopping alone would leave
    // it at that size, so the scale goes back to 1.
    if (gift) gift->StopAllActions(), gift->SetScale(1);
    // One widget at a time draws the eye: the button when a reward waits, otherwise the gift.
    Animations().UIBtnIdle(chapter->CanGetReward() ? go : gift);
}

void ObjectiveMenuView::RefreshEventsMenu() {
    using namespace ActivityKinds;
    constexpr KindSet kNotListed{kShops, kChefRoads, kMagic, kDriveIn, kTennisPK, kCookingSkill};
    ActivityList::Activities events = Events().GetRunningActivities();
    ActivityList::FiltrateActivity(events);
    std::erase_if(events, [&](const ActivityInfo* event) { return event->Is(kNotListed); });
    // The dot and the shelf depend on the list after both filters, so an event that has no card
    // here lights no dot.
    RedDotMgr::GetInstance()->ResetRedDotState(red_dot::kDiaryRunningEvent, !events.empty());
    // The shelf stands in place of the events' cards.
    SetShown(Find(main_, "Panel_chapter/Image_shelf"), events.empty());

    Widget* model = Find<Widget>(contents_, "Image_event_template");
    // Item 0 stays, because the chapter's panel isn't made from the template. With four items,
    // index 1 is removed three times, as the rest move up after each removal.
    if (!main_ || !model) return;
    while (main_->Items() > 1) main_->RemoveItem(1);
    for (ActivityInfo* event : events) {
        const Ref<Widget> card = CopyCell(model);
        main_->Push(card);
        RefreshEventInfo(card.get(), event);
    }
    main_->JumpTo({0, 0});
}

void ObjectiveMenuView::RefreshEventInfo(Widget* card, ActivityInfo* event) {
    // Booster levels and common ranks show no bar. The dial event has progress getters of its own,
    // and other events use the general ones.
    const bool has_bar = !event->Is({ActivityType::kPropLevels, ActivityKinds::kCommonRanks});
    SetShown(Find(card, "Image_bar"), has_bar);
    if (event->Is(ActivityType::kOvercomeDial))
        SetProgress(card, event->GetOvercomeDialProgressPercent(), event->GetOvercomeDialProgressStr(false));
    else if (has_bar)
        SetProgress(card, event->GetProgressPercent(), event->GetCurProgressStr());
    RefreshImageRes(Find<ImageView>(card, "Image_icon"), event->GetIconRes());
    SetText(Find<Text>(card, "Image_title/Text_name"), event->GetActivityName());
    Text* time = Find<Text>(card, "Image_title/Text_time");
    Widget* go = Find<Widget>(card, "Image_go");
    // The function sets the text and returns the wait until its next run. When the event is over
    // it hides the button, empties the time and returns kCountdownOver.
    Countdown(time, [time, go, event] {
        const bool runs = event->IsRunning();
        SetShown(go, runs);
        SetText(time, runs ? event->GetCurLeftTimeStr() : "");
        return runs ? event->GetActivityTimeUpdateDelta() : kCountdownOver;
    });
    OnPress(go, [this, event] {
        // The event is looked at again only after the closing. If its files are missing, the
        // player is asked about them instead of the menu being opened.
        ExitObjective([event] {
            if (!event->IsRunning()) return;  // the event ended while the diary closed
            if (!event->CheckActivityCsbFile(true, true)) return ActivityContent::AskFor(*event);
            ActivityMenus::Open({.activity = event});
        });
    });
}

// --- Chapter works

void ObjectiveMenuView::InitAchieveText() {
    constexpr int kCounters = 3;
    // The widgets count from 1 and the steps from 0: step 0 fills "achievebg1". With 5 works at
    // that step and 40 in the list it reads "5/40". All three counters share the same total.
    for (int step = 0; step < kCounters; ++step)
        SetText(
            Find<Text>(contents_, "Panel_achieveBg/achievebg" + std::to_string(step + 1) + "/Text_process"),
            std::to_string(ChapterWorks().GetAllWorksCurProcess(step)) + "/" +
                std::to_string(achievements_->GetAchievementTotal()));
}

// --- Photos

Widget* ObjectiveMenuView::GetFirstPhotoItem() const { return photos_ ? photos_->Item(0) : nullptr; }

void ObjectiveMenuView::RefreshPhotoListMenu() {
    Widget* model = Find<Widget>(contents_, "Panel_photo_template");
    if (!photos_ || !model) return;
    std::vector<ChapterInfo*> chapters;
    PlayerLists::GetChapterList()->GetPhotoChapter(chapters, false, true);
    photos_->RemoveItems();
    for (ChapterInfo* chapter : chapters) {
        const auto open = [chapter] {
            // The chapter's own file is enough to open its photo. Only without it does the
            // stricter check run, which also wants the city and starts the fetch.
            if (chapter->CheckChapterCsbFile() || HaveContentOrFetch(*chapter)) OpenPhoto(*chapter);
        };
        // Captures nothing of this diary and asks for the view again, since it runs after the
        // diary has closed. If the photo tab is no longer open by then, EnterObjective falls back
        // to the main tab.
        const auto come_back = [] {
            if (ObjectiveMenuView* diary = Views().GetObjectiveMenuView())
                diary->EnterObjective(kDiaryPhotos);
        };
        // The reward is collected outside the diary, so the diary closes first and `come_back` is
        // handed on to reopen it.
        const auto collect = [=, this] { ExitObjective([=] { CollectPhotoReward(*chapter, come_back); }); };
        const Ref<Widget> cell = CopyCell(model);
        photos_->Push(cell);
        FillPhotoCell(cell.get(), *chapter, open, collect);
    }
    photos_->LayOutNow();
}

bool OpenDiary(EDiaryViewType tab, bool forces_photos) {
    ObjectiveMenuView* view = Views().GetObjectiveMenuView();
    // False means that there is no diary or that it shows already. No close callback is set on
    // this way in.
    return view && view->EnterObjective(tab, {}, forces_photos);
}
