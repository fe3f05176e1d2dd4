// The player chooses between the save on this device and one from the cloud. The view only asks; the
// callbacks do the work when the question has closed.
#pragma once

#include "Implementary/Screen/PopupView.h"

class TextField;
struct RecordSnapshot;

class RecordMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // Shows both saves side by side, and runs the callback of the one that the player chooses. `online_type`
    // picks a small picture. `brings_paid`: paid goods of this device that still run are kept with either
    // save.
    void EnterRecordMenu(const RecordSnapshot& online, const RecordSnapshot& local, Callback on_online,
                         Callback on_local, int online_type, bool brings_paid = true);
    void EnterSureMenu(const RecordSnapshot& online, const std::vector<int>& lost_purchases,
                       Callback on_accept, Callback on_refuse);
    // The player has to type a number: a save is about to be replaced.
    void EnterCheckMenu(Callback on_confirm, Callback on_close = {});
    void EnterTipsMenu(Callback on_close = {});

    void InitView(Node* root) override;
    void RefreshTexts() override;

private:
    enum : Id { kChoice, kSure, kCheck, kTips };

    void Choose(const Callback& take);
    void RefreshCheck();

    TextField* word_ = nullptr;
    Button* confirm_ = nullptr;
};
