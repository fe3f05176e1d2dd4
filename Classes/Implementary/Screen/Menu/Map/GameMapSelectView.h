// The list of cities, which slides in over the map. A tap on an open one travels there.
#pragma once

#include <map>

#include "Implementary/Screen/Menu/Map/Shared/DownloadOverlays.h"
#include "Implementary/Screen/ViewLogic.h"

class MapInfo;

class GameMapSelectView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void EnterMapSelect();
    void ExitMapSelect(bool at_once = false);
    bool IsShown() const { return state_ != kAway; }
    // Called by the service that downloads a city.
    void LoadingEffect(const PackProgress& progress, bool force);
    // A swipe of more than a finger's width goes one city on or back. No touch listener feeds it at present:
    // players drag the list.
    void Swipe(float travel);

    void InitView(Node* root) override;
    void RefreshData() override;
    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override;
    bool OnBackKeyPressed() override;

private:
    void RefreshCards();
    Widget* AddCard(int index);
    void FillCard(Widget* card, const MapInfo& city);
    void AddMapComingView(int index);
    void TapCard(const MapInfo& city);
    void ScrollToCity(int city, bool animated);
    float DrawerX() const;

    Widget *backdrop_ = nullptr, *drawer_ = nullptr, *card_template_ = nullptr;
    ScrollView* list_ = nullptr;
    std::map<int, Widget*> cards_;  // by city; owned by the list
    DownloadOverlays downloads_;
    int city_in_view_ = 0;
    enum { kAway, kComing, kThere, kTravelling } state_ = kAway;
};
