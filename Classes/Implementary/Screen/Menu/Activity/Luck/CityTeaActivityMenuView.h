// Tea time: a ladder of treats without an end. Only the next one can be taken; some are free, others are
// sold.
#pragma once

#include <vector>

#include "Implementary/Screen/Menu/Activity/EventView.h"

class PurchaseInfo;
class Skeleton;

class CityTeaActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override;
    bool EnterInfo(const ActivityCall& call);

private:
    struct Treat {
        int reward;
        const PurchaseInfo* purchase;  // null if the treat is free
        bool is_known;                 // false if its product doesn't exist
    };
    Treat TreatAt(int place) const;
    static Goods GoodsOf(const Treat& treat);

    void Fill(int place);
    void ShowAsNext(int place, bool is_next);
    void SetTaking(bool is_taking);
    void Take();
    void Buy(const PurchaseInfo& purchase);
    void Stamp();
    void MoveOn();
    void UnlockNext();
    void TogglePreview(Node* card);
    void LightArrows(int step);
    // Plays `animation` once and then loops `then`; if `then` is 0, loops `animation`.
    void Play(int animation, int then);

    std::vector<Node*> cards_;  // in the order of their places; the first has the next treat
    std::vector<Vec2> places_;
    Node *ladder_ = nullptr, *preview_ = nullptr;
    Skeleton* host_ = nullptr;
    int shown_ = 0;  // the progress that the cards show
    bool is_taking_ = false;
};
