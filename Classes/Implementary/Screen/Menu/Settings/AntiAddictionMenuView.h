// Asks for the real name that China's rules for minors need: first says why, then shows the form. Players who
// must register and have no trial time left can't close it without registering.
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
    // Returns false if the menu doesn't open; `on_close` never runs then. Otherwise it runs once, unless the
    // screen is left first.
    bool EnterAntiAddictionMenu(EAntiAddictionMenuType type, OnClose on_close, bool gives_up);
    void ExitAntiAddictionMenu(bool registered);

    // Keeps what the service accepts: digits and "X".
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
