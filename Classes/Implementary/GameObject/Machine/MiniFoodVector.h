// The tray of the mini cooking game: three tapped dishes fly onto it, and a tap serves them together.
#pragma once

#include <vector>

#include "Implementary/GameObject/GameObject.h"

class GameFoodMission;
class MainFoodInfo;

class MiniFoodVector : public GameObject {
public:
    static constexpr int kPlaces = 3;
    // Animations that the game's screen plays for the tray. Each calls back when it is over.
    struct Stage {
        std::function<void(Widget* dish, int place, Callback arrived)> fly;
        std::function<void(Callback over)> mistake;
    };

    MiniFoodVector() : GameObject(kMachine) {}
    void RefreshRes(Widget* view, Stage stage);
    Widget* GetFoodItem(int place) const;

    bool PushFood(MainFoodInfo* dish, Widget* picture);  // false if the tray is full or being emptied
    bool TouchVector();
    // Whether the tray can serve the order. With `act`, a wrong tray shows the mistake or is emptied.
    bool CheckFoodsMission(GameFoodMission& order, bool act);
    bool CheckCurFoodsMission(bool act);
    void ClearFoods();
    void Clear() override;

    int GetFoodsNum() const { return static_cast<int>(dishes_.size()); }
    int GetFreeNum() const { return kPlaces - GetFoodsNum(); }
    bool CanPushFood() const { return GetFreeNum() > 0 && !is_emptying_; }
    MainFoodInfo* GetFood(int place) const {
        return place >= 0 && place < GetFoodsNum() ? dishes_[place] : nullptr;
    }
    int GetFoodIndex(const MainFoodInfo* dish) const;  // -1 if the tray lacks `dish`
    bool ExistFood(int dish_id) const;

private:
    void PushFoodComplete(int place, MainFoodInfo* dish);
    void CheckMistake();

    Stage stage_;
    std::vector<MainFoodInfo*> dishes_;
    int round_ = 0;  // counts how often the tray is emptied; dishes that still fly from before are ignored
    bool is_emptying_ = false, asked_tutor_ = false;
};
