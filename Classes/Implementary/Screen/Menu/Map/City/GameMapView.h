// A city with its restaurants and the bus to the next one. There is one for each city's layout.
//
// A refresh leaves it locked: whoever runs the pop-ups that follow unlocks it.
#pragma once

#include <vector>

#include "Implementary/Screen/Menu/Map/City/MapPinch.h"
#include "Implementary/Screen/Menu/Map/Shared/DownloadOverlays.h"
#include "Implementary/Screen/ViewLogic.h"
#include "engine/base/Events.h"

class ChapterInfo;
class MapInfo;

class GameMapView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;
    ~GameMapView() override;

    void LockUI();
    void UnlockUI();      // and the HUD
    void LockCurMapUI();  // only the candy, like the next
    void UnlockCurMapUI();

    // --- Restaurants (City/GameMapViewChapters.cpp)
    void RefreshChapters();
    // Opens the chapter screen on a level's number or 0, or says why not.
    void SelectChapter(ChapterInfo* chapter, int level);
    Widget* GetChapterWidget(int number) const;  // by "ChapterID", not by the row's "ID"
    static ImageView* GetChapterWidgetIcon(Widget* button);
    void ScrollToChapter(int chapter, bool animated);  // by the row's "ID"
    void ScrollToCurChapter();
    void EffectOpenChapter(int number, const Callback& done);
    void EffectShopUnlock(const Widget* button, const Callback& done);

    // --- The bus
    void RefreshEntrance();
    void TakeBus();                          // as if it were tapped
    void HandleEntranceFunc(MapInfo* next);  // whose content is there
    Widget* entrance() const { return entrance_; }
    ImageView* GetEntraceWidgetIcon() const { return GetChapterWidgetIcon(entrance_); }
    void ScrollToEntrance(bool animated, const Callback& done = {});

    // --- Hints (City/GameMapViewHints.cpp)
    void StartHandAction();
    void StopHandAction();
    void ResetHandTipsIntervalTime();         // the player isn't idle
    bool CheckEntranceTips();                 // whether it points at the bus
    Widget* candy() const { return candy_; }  // none in other cities than the candy's own
    void CheckTangGuo();
    void RefreshTangGuoTips();
    void EffectTangGuoTips();
    void GetTagnGuo();  // takes it

    // Told by the service that downloads it.
    void LoadingEffect(const PackProgress& progress, bool force);

    MapPinch& pinch() { return pinch_; }

    void InitView(Node* root) override;
    void RefreshData() override;
    void RefreshDataOnScreenSizeChanged(Vec2) override { ScrollToCurChapter(); }
    void Open() override;
    void Close() override;
    void Tick(float dt) override;

private:
    struct Restaurant {
        Ref<ChapterInfo> chapter;  // the lists are built anew while the map still shows
        Widget* button = nullptr;
        Node* role = nullptr;  // stands before it once it is open; none where the layout has none
    };

    void InitCurMap();
    void RefreshCurMap();
    void SetButtonsEnabled(bool enabled);
    void RefreshRestaurant(const Restaurant& restaurant);
    void RefreshHardLevel(const Restaurant& restaurant);
    void RefreshChapterHotContent(const Restaurant& restaurant);
    void ShowBundleOfNextCity();
    void InitHand();
    void InitCandy();
    void PlayMapEffectAudio();

    Ref<MapInfo> city_;
    std::vector<Restaurant> restaurants_;
    ScrollView* scroll_ = nullptr;
    Widget *content_ = nullptr, *entrance_ = nullptr, *candy_ = nullptr;
    Armature* hand_ = nullptr;
    float hand_secs_ = 0;  // until it shows
    DownloadOverlays downloads_;
    EventDispatcher::Handle download_listener_;
    MapPinch pinch_;
};
