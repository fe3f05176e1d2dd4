// The title screen. Its start button leads through the store's own login (PreLogin), the publisher's login
// and the cloud's save (LoginGate), and the start-up steps (StartSteps) to the first level or the map.
#pragma once

#include <memory>

#include "Implementary/Screen/ViewLogic.h"

class ImageView;
class Text;
class Widget;

class HomepageView final : public ViewLogic {
public:
    explicit HomepageView(EViewId id);
    ~HomepageView() override;

    // Shows and enables the buttons.
    void RefreshUIEnter(bool animated);
    // Hides the buttons, fades out the logo, and then runs `done`.
    void RefreshUIExit(Callback done);
    void RefreshAiHelpBtn();
    void EnableStart(bool enabled);
    void ShowRealNameId();
    static bool IsViewNotAvailable();

    void GameLogin();  // the publisher's login, after the store's own
    void GameSteps();
    void ReportStartOnce();  // reports the press of the start button, if it isn't reported yet
    void ReturnToStart();    // gives up the login or the start-up, and shows the buttons again
    void HandleDeleteAccount();
    // Starts the services that need the player's consent.
    void StartConsentedServices();

    void InitView(Node* root) override;
    void AddListeners() override;
    void RefreshTexts() override;
    void RefreshData() override;
    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override;
    void Open() override;
    void Close() override;
    bool OnBackKeyPressed() override;

private:
    struct Parts;

    static void RefuseToBeginAnew();
    void RefreshDefaultUI();
    void PlaceButtons();
    void PlayEntrance();
    void PopButtonsIn(float delay);
    void ShowSideTexts();

    std::unique_ptr<Parts> parts_;
    // Owned by the layout.
    ImageView *bg_ = nullptr, *logo_ = nullptr;
    Widget *start_ = nullptr, *social_ = nullptr;
    Text *log_ = nullptr, *version_ = nullptr, *user_id_ = nullptr, *real_name_id_ = nullptr;
    Text *health_ = nullptr, *rights_ = nullptr, *icp_ = nullptr;
    Node* stage_ = nullptr;  // holds the animated entrance
    float start_y_ = 0;      // the start button's place while `social_` shows below it
};
