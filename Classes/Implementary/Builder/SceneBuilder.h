// Makes every view from its id, knows what each screen shows, and is the way from one view to another:
// GetShopView() opens the shop on the running screen if need be, GetExistShopView() only finds an open one.
// views.def lists all such functions. They return null if the view isn't open, or can't be opened.
#pragma once

#include <string>
#include <vector>

#include "Core/Ids.h"
#include "Implementary/Screen/ScreenIds.h"
#include "engine/base/Object.h"

class GameContent;
class GameMapView;
class SettingHelpMenuView;
class ViewLogic;
struct LoadingMsg;

class SceneBuilder : public Object {
public:
    using LoadingMsgs = std::vector<LoadingMsg>;

    // --- Views
    Ref<ViewLogic> CreateViewLogic(EViewId id, int& zorder);
    static std::string ViewName(EViewId id);  // the name of its class
    static int ZOrder(EViewId id);            // on the running screen
    bool ExistViewNow(EViewId id) const { return GetViewNow(id) != nullptr; }
    ViewLogic* GetViewNow(EViewId id) const;  // null if it isn't open
    ViewLogic* GetViewForce(EViewId id);      // opens the view if it isn't open
#define VIEW(...)
#define ACCESSORS(Class, id)                         \
    class Class* Get##Class(EViewId view = id);      \
    class Class* GetExist##Class(EViewId view = id); \
    bool Exist##Class(EViewId view = id) const { return ExistViewNow(view); }
#include "Implementary/Builder/views.def"
#undef ACCESSORS
#undef VIEW
    GameContent* GetCurGameContent() const;
    bool ExistCurGameContent() const;
    GameMapView* GetCurMapView() const;
    bool ExistCurMapView() const;
    SettingHelpMenuView* GetSettingHelpMenuView(int page);  // 0 to 6

    // --- Screens
    void GoToScreen(EGameScreenID id);
    // Add to `list` what to load before the screen is shown, and what to unload after it was left.
    void GetScreenLoadRes(EGameScreenID id, LoadingMsgs& list) const;
    void GetScreenUnLoadRes(EGameScreenID id, LoadingMsgs& list) const;

    bool entered_game_screen_ = false;  // the player has entered a level, minigame or party in this run
};
