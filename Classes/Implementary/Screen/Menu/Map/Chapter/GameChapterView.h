// A chapter on three tabs: its levels, and the upgrades of its foods and of its machines. Beside it, the
// panels that tell of keys, of locks and of missing coins.
//
// This is the frame, with the functions that other views call. RuntimeInfo holds the selected chapter and
// level. Each list and panel is a class in Chapter/, where tutorials find the widgets that they point at.
#pragma once

#include <memory>
#include <string_view>

#include "Implementary/Screen/Menu/Map/Chapter/ChapterTab.h"
#include "Implementary/Screen/PopupView.h"

class ChapterInfo;
class LevelInfo;
class ShopItemInfo;
struct ChapterParts;

class GameChapterView final : public PopupView {
public:
    explicit GameChapterView(EViewId id);
    ~GameChapterView() override;

    // --- In and out. Doesn't open while the screen or another pop-up shows, nor for chapters outside the
    // maps.
    bool EnterChapterInfo(int chapter, EChapterInfoSubType tab = EChapterInfoSubType_Level, int focus = 0);
    void ExitChapterInfo(Callback then = {});
    void LeaveForMenu(Callback then);  // for a menu that leads back: the boosters chosen stay chosen
    bool IsShown() const { return IsPopupShown(kStore); }
    bool IsAtRest() const;  // nothing lies over it or plays on it
    bool IsViewNotAvailable() { return !IsCurUIShow(); }
    // Call CheckChapterUIShow before a menu takes this screen's place: HandleChapterUIShow then brings the
    // screen back as it was, once.
    void CheckChapterUIShow() { must_come_back_ = must_come_back_ || IsShown(); }
    void HandleChapterUIShow();
    bool must_come_back() const { return must_come_back_; }

    // --- Tabs (Chapter/GameChapterViewTabs.cpp). `done` runs when the list is complete, and not at all if
    // the tab shows already.
    void RefreshChapterInfo(int chapter, EChapterInfoSubType tab, int focus);
    void SelectChapterSubInfo(int chapter, EChapterInfoSubType tab, const Callback& done = {}, int focus = 0);
    EChapterInfoSubType tab() const { return tab_; }
    ImageView* GetMenuBtn(EChapterInfoSubType tab) const;
    Node* GetMenuBtnFrame(EChapterInfoSubType tab) const;
    ImageView* GetMenuIcon(EChapterInfoSubType tab) const;
    void LockMenuBtns();  // for tutorials, as is UnlockMenuBtns
    void UnlockMenuBtns();
    void RefreshCurrency();

    // --- Sending the player on (Chapter/GameChapterViewFind.cpp)
    // Opens the level where the next key can be won. Returns false if there is none; the screen may still
    // open, on another level. `offers_next`: in a finished restaurant, offers to open the next one instead.
    bool FindChapterLevelKey(bool from_first, bool return_to_map, bool offers_next = true);
    bool FindChapterCanPlayLevel();
    bool CheckNextChapterTips();  // true: a panel tells of the next city
    // Offers the chapter that can be opened now. False: there is none, and `on_close` doesn't run.
    bool CheckChapterUnlockTips(Callback on_close = {});

    // Shows everything that pops up on an arrival, to a player who has stayed on the map overnight.
    void ArriveAgain();

    // --- Levels
    void HandleChapterLevelStart(bool check_energy, Callback before_start = {});
    void TriggerLevelKeyTipsEffect(const LevelInfo* level, Callback done = {}, float speed = 1);

    // --- Panels. `on_close` runs once, however they close, and at once if they don't open.
    void EnterChapterLockInfo(int chapter, Callback on_close = {});
    void EnterMapLockInfo(Callback on_close = {});
    void EnterLevelKeyInfo();
    // One callback runs: `level_up` to pay with gems, `failure` to do nothing, or `free` to lend the upgrade
    // after a video. `free` also runs if the video ends after the panel has closed.
    void EnterCoinLess(ShopItemInfo* item, int cost, Callback level_up, Callback failure, Callback free);
    void ExitCoinLess(Callback then = {});
    void CloseCoinLessMenu();  // call it when the gem shop closes after an upgrade that was too dear

    // `path` begins below the board: "Node_detail/Node_level/Button_start",
    // "Node_detail/Image_kitchen/Button_levelup".
    Node* FindWidget(std::string_view path) const;
    Node* level_detail_node() const { return FindWidget("Node_detail/Node_level"); }
    ChapterParts& parts() const { return *parts_; }

    void InitView(Node* root) override;
    void RefreshData() override;
    void Close() override;
    bool CanRelease() override { return false; }
    bool CloseAllUI() override;
    void TouchScreen(Vec2 point) override;
    bool OnBackKeyPressed() override;

private:
    friend class ChapterPart;
    enum : Id { kStore, kLockInfo, kCoinLess, kLevelKey };  // from below, as in the layout

    void InitTabs();
    void Leave();  // ends whatever plays on the tab
    void CloseByPlayer();
    void Arrive();
    void ReturnToMap();
    void ComeBack();  // opens the screen on its last tab and level
    bool OpenOnKeyLevel(ChapterInfo& chapter, LevelInfo& level);
    void PointAtKeySoon(const LevelInfo* level);

    std::unique_ptr<ChapterParts> parts_;
    EChapterInfoSubType tab_ = EChapterInfoSubType_Level;
    int visit_ = 0;  // counts the tabs shown: callbacks of an earlier tab do nothing
    int shown_coins_ = 0;
    bool must_come_back_ = false, return_to_map_on_close_ = false;
};
