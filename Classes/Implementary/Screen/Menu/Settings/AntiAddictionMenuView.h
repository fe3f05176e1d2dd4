// Asks for the real name that China's rules for minors need: first why, then the form. Who must register and
// has no trial time left can't leave it any other way.
#pragma once

#include <functional>
#include <string>

#include "Implementary/Screen/PopupView.h"

class Skeleton;
class TextField;

class AntiAddictionMenuView final : public PopupView {
public:
    using PopupView::PopupView;
    using OnClose = std::function<void(bool registered)>;

    enum EAntiAddictionMenuType { kRegister, kRegisterAgain, kTimeIsUp };
    // False: it doesn't show, and `on_close` never runs. Else that runs once.
    bool EnterAntiAddictionMenu(EAntiAddictionMenuType type, OnClose on_close, bool gives_up);
    void ExitAntiAddictionMenu(bool registered);

    // As the service takes it: digits and "X".
    static std::string CleanIdNumber(const std::string& typed);

    void InitView(Node* root) override;
    void RefreshTexts() override;
    bool CloseAllUI() override;
    void Close() override;

private:
    enum : Id { kGuide, kInput };

    void RefreshRealNameAuthGuideView(EAntiAddictionMenuType type);
    void RefreshInputInfoView();
    void OfferClose(Id id);
    void Register();
    void CheckRegInfo();
    void EmptyFields();

    Skeleton* cook_ = nullptr;
    TextField *name_ = nullptr, *number_ = nullptr;
    Widget* tick_ = nullptr;
    OnClose on_close_;
};
