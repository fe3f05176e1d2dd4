// The wardrobe: the player's guests, the clothes that each owns, and who comes to the restaurant.
// DressUpActions.cpp dresses, buys and invites the chosen guest.
#pragma once

#include <vector>

#include "Implementary/Screen/PopupView.h"

class RoleClothInfo;
class RoleInfo;
class ScrollView;
class Skeleton;

class DressUpMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // Opens with the guest `role_id`, who puts on `cloth_index`; -1: the newest guest, and the cloth worn
    // now. Returns false if the wardrobe is open already: it only turns to the guest, and `on_close` doesn't
    // run.
    bool EnterInfo(Callback on_close = {}, int role_id = -1, int cloth_index = -1);
    // Shows a guest or cloth just won. `gone` runs once: at once if the wardrobe can't open.
    static void ShowWon(int role_id, int cloth_index, const Callback& gone);
    void ExitInfo(Callback gone = {}, bool checks_daily_tasks = false);
    void EnterDescribe();
    void ExitDescribe() { HidePopup({}, kHelp); }
    void RefreshMoney();

    void InitView(Node* root) override;

private:
    enum : Id { kWardrobe, kHelp };

    // --- Lists
    static std::vector<RoleInfo*> OwnedRoles();  // the newest first
    static RoleInfo* CurrentRole();
    void RefreshHead();
    void RefreshHeadMarks();
    void SelectRole(RoleInfo& role);
    void RefreshCloth(RoleInfo& role);
    void RefreshClothItems(const RoleInfo& role);
    static void RefreshClothItem(Node* item, const RoleInfo& role, const RoleClothInfo& cloth);

    // --- The chosen guest. `cloth` is an index in the guest's list of clothes.
    void PreviewSkin(RoleInfo& role, int cloth, int move);
    void OnClothButton(RoleInfo& role, int cloth);
    void Wear(RoleInfo& role, int cloth);
    void PurchaseCloth(RoleInfo& role, int cloth);
    void PurchaseRole(RoleInfo& role);
    void Celebrate(const RoleInfo& role);
    void RefreshObtainWay(RoleInfo& role, int cloth);
    void SetOnStage(RoleInfo& role, bool on_stage);
    // `sought`: the guest or outfit that one of the events gives.
    void GoToEvent(const std::vector<int>& events, int sought);

    int shown_coupons_ = 0;
    // Owned by the layout.
    ScrollView *heads_ = nullptr, *clothes_ = nullptr;
    Button* get_way_ = nullptr;
    Widget *up_stage_ = nullptr, *down_stage_ = nullptr;
    Skeleton* figure_ = nullptr;
};
