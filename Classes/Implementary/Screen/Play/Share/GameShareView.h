// Sharing: four menus that show a picture above a button for each network, and shares without any menu.
//
// A menu that opens runs `on_close` once, however it ends. If it doesn't open (false), nothing runs.
#pragma once

#include <memory>
#include <string>

#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"
#include "Implementary/Screen/Play/Share/ShareRequest.h"
#include "Implementary/Screen/PopupView.h"

class StaticRes;

class GameShareView final : public PopupView {
public:
    using PopupView::PopupView;

    // --- Without a menu
    static bool SharesToWeibo();         // else to Facebook
    static bool IsRewardShareOffered();  // whether panels that pay something have a share button
    static bool IsCardShareOffered();    // false if EnterCNShareMenu would have no button
    static ESharedHandleType UsualTarget() { return SharesToWeibo() ? kShareToWeibo : kShareToFacebook; }
    // False if `target` is no network or the table has nothing to post; `on_result` doesn't run then.
    static bool ShareDirectly(ESharedHandleType target, const ShareRequest& request);
    // Reports a press, or with kShareDeclined that the offer was closed.
    static void CollectFeatureStreakShare(ESharedHandleType target, ShareScene scene, bool by_player = false);
    static void CollectFeatureShareResult(ESharedHandleType target, ShareScene scene, bool shared,
                                          bool by_player = false);

    // --- Menus
    bool EnterShareMenu(ShareRequest request, Callback on_close = {});  // shares the streak of wins
    // Posts the share table's row as it is. If `picture` is the card of a level's end, the first share pays
    // the row's gems.
    bool EnterCNShareMenu(int picture, ShareRequest request, Callback on_close = {});
    // Like EnterCNShareMenu, but closes with the first share. `closed` learns whether there was one.
    bool EnterCNShareMenuOnce(int picture, ShareRequest request, std::function<void(bool shared)> closed);
    bool EnterPhotoShareMenu(const StaticRes* photo, const std::string& title, ShareRequest request,
                             Callback on_close = {});
    bool EnterScreenshotShareMenu(const std::string& file, ShareRequest request, Callback on_close = {});
    void ExitStreakShareMenu(Callback then = {}) { HidePopup(std::move(then), kStreak); }
    void ExitCNShareMenu(Callback then = {}) { HidePopup(std::move(then), kChina); }
    void ExitPhotoShareMenu(Callback then = {}) { HidePopup(std::move(then), kPhoto); }
    void ExitScreenshotShareMenu(Callback then = {}) { HidePopup(std::move(then), kScreenshot); }

    // --- A menu's picture as a file, without its buttons. The path is empty when it couldn't be written.
    using OnSaved = std::function<void(const std::string& path)>;
    void SaveRenderTexture(OnSaved done) { SavePicture(kStreak, std::move(done)); }
    void SavePhotoRenderTexture(OnSaved done) { SavePicture(kPhoto, std::move(done)); }
    void SaveScreenshotRenderTexture(OnSaved done) { SavePicture(kScreenshot, std::move(done)); }

    void InitView(Node* root) override;
    void ViewResume() override;  // enables the buttons again: the network may never answer

private:
    enum : Id { kChina, kScreenshot, kPhoto, kStreak, kMenus };

    // One opening of a menu. The network may answer after the menu, or the whole view, has gone.
    struct Visit {
        Id menu = kStreak;
        ShareRequest request = {};
        bool pays = false;
        Weak<GameShareView> view = {};  // null once the menu has closed
    };
    using VisitRef = std::shared_ptr<Visit>;

    bool Enter(Id menu, const char* operation, ShareRequest request, Callback on_close, bool pays = false);
    void RefreshStreakShareMenu();
    void RefreshBtnPos(Id menu);
    Widget* ButtonFor(Id menu, ESharedHandleType target) const;
    void EnableSharing(Id menu, bool on);
    void SavePicture(Id menu, OnSaved done);

    void Share(const VisitRef& visit, ESharedHandleType target);
    static void Post(const VisitRef& visit, ESharedHandleType target, const std::string& file);
    static void Answered(const VisitRef& visit, ESharedHandleType target, bool shared);
    static void PayAndClose(const VisitRef& visit);
};
