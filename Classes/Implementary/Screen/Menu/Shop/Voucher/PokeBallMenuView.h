// Three capsule machines, each of which takes vouchers of its own metal for a draw.
#pragma once

#include <array>
#include <vector>

#include "Implementary/Screen/PopupView.h"

class Skeleton;

class PokeBallMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // Returns false if the menu shows already; `on_close` doesn't run then.
    bool EnterPokeBall(Callback on_close = {}, bool by_chain = false);
    void ExitPokeBall() { HidePopup(); }
    void UpdateView();

    // Draws on the first machine. `then` runs once: when the prizes are collected, or at once without a draw.
    void TutorGetReward(Callback then) { Draw(0, std::move(then)); }
    Button* GetDrawButton(int machine) const;

    void InitView(Node* root) override;
    void RefreshTexts() override;
    void RefreshData() override;

private:
    Node* Machine(int machine) const;
    void Draw(int machine, Callback then = {});
    void PlayLotteryAnimation(int machine, const Callback& done);
    void AddVoucherForTest(int machine);
    void SetDrawing(bool is_drawing);

    bool is_drawing_ = false;
    std::array<Skeleton*, 3> works_{};  // owned by the layout
};
