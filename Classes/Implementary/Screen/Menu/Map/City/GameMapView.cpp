/*
 * Runs the map of one city. InitView finds the city that owns this view's id and ties the layout's
 * numbered buttons to its restaurants, so it has to run before anything else here. RefreshData
 * then redraws signs, bus, music and candy and leaves the map locked until UnlockUI. Taps on the
 * bus go from TakeBus, which makes sure of the content, to HandleEntranceFunc, which opens the
 * city, tells about it or travels. Download progress comes in through LoadingEffect and through
 * the event for a started bundle.
 */
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"

#include <utility>

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/City/MapPinch.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"
#include "Implementary/Screen/Menu/Map/Shared/DownloadOverlays.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/layout/Timeline.h"
#include "engine/scene/Node.h"
#include "engine/widgets/Widget.h"

REGISTER_VIEW(GameMapView)

namespace {

constexpr int kFirstCity = 1;

void ShowMapLock() {
    if (GameChapterView* view = Views().GetGameChapterView()) view->EnterMapLockInfo();
}

void WatchScreenshots() {
    User().ReadEnableScreenShot();
    if (ChannelInterface::IsIosChannel() || !User().is_enable_screen_shot_) return;
    Platform().SetScreenshotListener([](const std::string& path) {
        // The tutorial check is made at each screenshot, not when the listener is set, so a
        // tutorial that starts later still stops the sharing.
        if (!path.empty() && !Tutors().GuardsScreen()) ShareScreenshot(path);
    });
}

}  // namespace

// The listener holds a bare `this`, so it must be gone before the view is.
GameMapView::~GameMapView() { ZREventDispatcher::RemoveEventListener(download_listener_); }

// Bind fills scroll_, content_ and entrance_, which the later steps use, so it comes first.
void GameMapView::InitView(Node* root) {
    Bind(root, {{"ScrollView_select", scroll_},
                {"ScrollView_select/Panel_content", content_},
                {"ScrollView_select/Panel_content/Image_entrance", entrance_}});
    AddTouchListener(entrance_, [this] { TakeBus(); });
    downloads_ = DownloadOverlays(root);
    // The start of a download may come long after the last refresh. The event's data is ignored:
    // ShowBundleOfNextCity asks for itself whether the next city is the one being loaded.
    download_listener_ = ZREventDispatcher::AddEventListener(ZREventDispatcher::BUNDLE_DOWNLOAD_START,
                                                             [this](void*) { ShowBundleOfNextCity(); });
    pinch_ = MapPinch(content_);
    InitHand();
    InitCurMap();
    if (User().is_dev_) AddStorageTest(root);
}

void GameMapView::InitCurMap() {
    constexpr int kFirstRestaurantInChina = 20403;
    for (const auto& [map, city] : PlayerLists::GetMapList()->maps())
        if (city->static_map()->view_id() == id() && city->static_map()->is_main_map()) city_ = city;
    // Without a city there are no restaurants and no candy, and RefreshData returns at once.
    if (!city_) return;
    scroll_->SetBounce(city_->id() == kFirstCity);

    // Buttons are named from "Image_chapter1" without gaps, and the first missing name ends the
    // loop. With 5 buttons and 3 chapters, buttons 4 and 5 are hidden; a chapter beyond the last
    // button gets no place on the map.
    for (int index = 0;
         Widget* button = content_->ChildAs<Widget>("Image_chapter" + std::to_string(index + 1)); ++index) {
        ChapterInfo* chapter = index < city_->GetChapterSize() ? city_->GetChapter(index) : nullptr;
        button->SetVisible(chapter != nullptr);
        if (!chapter) continue;
        const int number = chapter->static_chapter()->number();
        // GetChapterWidget finds the button by this tag, so it must be the chapter's number and
        // not the index of the loop.
        button->SetTag(number);
        restaurants_.push_back(
            {chapter, button, content_->Child("ani_role_chapter" + std::to_string(number))});
        // The listener keeps a bare pointer; the Ref in restaurants_ holds the chapter for it.
        AddTouchListener(button, [=, this] { SelectChapter(chapter, 0); });
        if (Channel().IsChinaChannel() && city_->id() == kFirstCity && index == 0)
            RefreshImageResId(GetChapterWidgetIcon(button), kFirstRestaurantInChina);
    }
    InitCandy();
}

void GameMapView::RefreshData() {
    if (!city_) return;
    RefreshChapters();
    RefreshEntrance();
    RefreshCurMap();
    // Must follow RefreshCurMap: that may show the candy and enable it again, which would leave it
    // open to taps on a locked map.
    LockUI();
    ResetHandTipsIntervalTime();
}

void GameMapView::RefreshCurMap() {
    constexpr int kClouds = 15;
    const StaticMap& row = *city_->static_map();
    Sounds().PlayMusic(row.bgm_id());
    CheckTangGuo();
    if (city_->id() == kFirstCity) {
        if (Timeline* own = User().IsNewMap1Version() ? editor_action() : nullptr) own->PlayFrom(0, true);
        PlayMapEffectAudio();
    }
    ScrollToCurChapter();
    LoopTimeline(Find(content_, "FileNode_cloud"), kClouds);
    // Row entries count from 0 and nodes from 1: ani_id(0) plays on "ani_element_1".
    for (int index = 0; index < row.ani_ids_size(); ++index)
        LoopTimeline(Find(content_, "ani_element_" + std::to_string(index + 1)), row.ani_id(index));
}

void GameMapView::Open() {
    constexpr int kMapShown = 3, kMapReady = 17;  // steps of a new player's start, for reports
    User().StepCurGameProgress(kMapShown);
    User().CheckPredictionResultSend();
    ContentServices::Get().Prepare();
    User().StepCurGameProgress(kMapReady);
    WatchScreenshots();
    // Uploads only when the local database is complete and carries no guard mark. The failure
    // callback is empty, so the map opens the same either way.
    if (Records().is_database_state_complete() && Records().CheckRecordGuardMark(GuardMark_None))
        Records().ForceUploadLocalRecordsToOstrelCloud([] { Records().SetOstrelLabelToCloudMark(false); },
                                                       [](const std::string&) {});
    User().CheckUserCampaign();
}

// Stops the clocks that RefreshHardLevel started; the next RefreshChapters starts them again.
void GameMapView::Close() {
    for (const Restaurant& restaurant : restaurants_)
        StopCountdown(Find(restaurant.button, "Image_hardlevel_time"));
}

// --- The lock

void GameMapView::SetButtonsEnabled(bool enabled) {
    entrance_->SetEnabled(enabled);
    for (const Restaurant& restaurant : restaurants_) {
        restaurant.button->SetEnabled(enabled);
        Find<Widget>(restaurant.button, "Image_hardlevel_tips")->SetEnabled(enabled);
    }
}

// Leaves the HUD as it is, although UnlockUI unlocks the HUD too.
void GameMapView::LockUI() {
    SetButtonsEnabled(false);
    LockCurMapUI();
}

void GameMapView::UnlockUI() {
    SetButtonsEnabled(true);
    UnlockCurMapUI();
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->UnlockUI();
}

void GameMapView::LockCurMapUI() {
    if (candy_) candy_->SetEnabled(false);
}

void GameMapView::UnlockCurMapUI() {
    if (candy_) candy_->SetEnabled(true);
}

// --- The bus

void GameMapView::RefreshEntrance() {
    const MapInfo* next = city_ ? city_->GetNextMap() : nullptr;
    if (!next) return;
    ContentServices& services = ContentServices::Get();
    if (services.HasBundles()) {
        // The fetch comes before ShowBundleOfNextCity, which adds a bar only for a bundle that is
        // already busy.
        if (services.HasBundleOf(next->id()) && !services.IsBundleInstalled(next->id()) &&
            city_->IsNextMapNear())
            services.FetchBundle(next->id(), false);
        ShowBundleOfNextCity();
    } else if (const auto pack = services.FindPack({ContentPack::kCity, next->id()}); pack && pack->pending) {
        downloads_.Add(entrance_);
    }
}

// Adds the bar only while the download runs: the bar itself would start one.
void GameMapView::ShowBundleOfNextCity() {
    const MapInfo* next = city_ ? city_->GetNextMap() : nullptr;
    if (next && ContentServices::Get().IsBundleBusy(next->id()))
        downloads_.AddForBundle(entrance_, next->id());
}

void GameMapView::TakeBus() {
    MapInfo* next = city_ ? city_->GetNextMap() : nullptr;
    // With no next city there is nothing to fetch, so null goes on to HandleEntranceFunc, which
    // answers with the lock info.
    if (!next || HaveCityOrFetch(*next, CityDoor::Bus)) HandleEntranceFunc(next);
}

void GameMapView::HandleEntranceFunc(MapInfo* next) {
    // Comes before the test of is_open, so that a city whose conditions are met opens on this very
    // tap.
    if (next && (next->CanOpen() || User().IsAllMapsOpenTest())) next->OpenMap(true);
    if (!next || next->IsComingSoon() || !next->is_open) return ShowMapLock();
    // The first tap tells of the new city, and only the second one travels.
    if (!std::exchange(city_->is_lock_info_pending, false)) return TravelTo(*next);
    // The exchange above has just cleared the flag. Saving it keeps the news from being told again
    // after a restart; the next tap finds false and travels.
    PlayerLists::GetMapList()->SaveMapInfo();
    ShowMapLock();
}

void GameMapView::ScrollToEntrance(bool animated, const Callback& done) {
    ScrollToItem(scroll_, entrance_, animated, 0, 0.2f, done);
    // A jump has no movement to wait for, so `done` runs here at once.
    if (!animated) Run(done);
}

void GameMapView::LoadingEffect(const PackProgress& progress, bool force) {
    if (restaurants_.empty() || !scroll_->Visible() || !Screens().IsCurSceneGameMap()) return;
    // A city's progress belongs on the bus, and only if it is the next city. Other progress is
    // matched to a restaurant by the chapter's id.
    if (progress.pack.kind == ContentPack::kCity) {
        if (progress.pack.id == city_->static_map()->next_map_id())
            downloads_.Show(entrance_, progress, force);
        return;
    }
    for (const Restaurant& restaurant : restaurants_)
        if (restaurant.chapter->id() == progress.pack.id) downloads_.Show(restaurant.button, progress, force);
}
