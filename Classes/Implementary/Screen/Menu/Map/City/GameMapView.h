// The map of a city, with its restaurants and the bus to the next city. Each city has its own view.
//
// RefreshData locks the map. The code that then shows the pop-ups unlocks it with UnlockUI.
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
    void UnlockUI();      // also unlocks the HUD
    void LockCurMapUI();  // locks only the candy, which UnlockCurMapUI unlocks
    void UnlockCurMapUI();

    // --- Restaurants (City/GameMapViewChapters.cpp)
    void RefreshChapters();
    // Opens the chapter screen, on level number `level` unless that is 0; or tells why it can't open.
    void SelectChapter(ChapterInfo* chapter, int level);
    Widget* GetChapterWidget(int number) const;  // `number`: the chapter row's "ChapterID", not its "ID"
    static ImageView* GetChapterWidgetIcon(Widget* button);
    void ScrollToChapter(int chapter, bool animated);  // `chapter`: the row's "ID"
    void ScrollToCurChapter();
    void EffectOpenChapter(int number, const Callback& done);
    void EffectShopUnlock(const Widget* button, const Callback& done);

    // --- The bus
    void RefreshEntrance();
    void TakeBus();                          // does what a tap on the bus does
    void HandleEntranceFunc(MapInfo* next);  // the content of `next` must be installed
    Widget* entrance() const { return entrance_; }
    ImageView* GetEntraceWidgetIcon() const { return GetChapterWidgetIcon(entrance_); }
    void ScrollToEntrance(bool animated, const Callback& done = {});

    // --- Hints (City/GameMapViewHints.cpp)
    void StartHandAction();
    void StopHandAction();
    void ResetHandTipsIntervalTime();         // call it when the player does something
    bool CheckEntranceTips();                 // true: a hand points at the bus
    Widget* candy() const { return candy_; }  // null in all cities but the candy's own
    void CheckTangGuo();
    void RefreshTangGuoTips();
    void EffectTangGuoTips();
    void GetTagnGuo();  // gives the player the candy

    // Called by the service that downloads a city or a restaurant.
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
        Ref<ChapterInfo> chapter;  // held, as its list may be rebuilt while the map still shows
        Widget* button = nullptr;
        Node* role = nullptr;  // a figure in front, once the restaurant is open; may be null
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
    float hand_secs_ = 0;  // until the hand shows
    DownloadOverlays downloads_;
    EventDispatcher::Handle download_listener_;
    MapPinch pinch_;
};
