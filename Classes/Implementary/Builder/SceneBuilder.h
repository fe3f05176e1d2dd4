// Makes every view from its id, knows what each screen shows, and is the way from one view to another:
// GetShopView() opens the shop on the running screen if need be, GetExistShopView() only finds an open one.
// views.def lists them all. Each answers none if it can't be opened.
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
    static std::string ViewName(EViewId id);  // of its class
    static int ZOrder(EViewId id);            // on the running screen
    bool ExistViewNow(EViewId id) const { return GetViewNow(id) != nullptr; }
    ViewLogic* GetViewNow(EViewId id) const;  // on the running screen, else none
    ViewLogic* GetViewForce(EViewId id);      // opened when it isn't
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
    // What a screen needs before it is shown, and what may go when it is left.
    void GetScreenLoadRes(EGameScreenID id, LoadingMsgs& list) const;
    void GetScreenUnLoadRes(EGameScreenID id, LoadingMsgs& list) const;

    bool entered_game_screen_ = false;  // the player has been in a level in this run
};
