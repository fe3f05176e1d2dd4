// A decoration of the restaurant on the screen: its pictures at the level that it has, a tick for each level,
// and a mark while it is the one to improve next.
#pragma once

#include <vector>

#include "Implementary/GameObject/GameObject.h"

class DecorateInfo;

class GameDecoration final : public GameObject {
public:
    GameDecoration() : GameObject(kDecoration) {}
    static Ref<GameDecoration> Create() { return Make<GameDecoration>(); }

    void InitDecoration(int id, Node* panel, bool record);
    DecorateInfo* decorate_info() const { return info_; }
    void Reset();
    void RefreshDecorationRes();
    void RefreshText();
    void SetDecorationTouch(bool on);
    void SetRecommendVisible(bool shown);
    Widget* GetOneDecorationWidget() const;
    Widget* GetRecommendDecorationWidget() const;  // the first picture that shows the mark

private:
    std::vector<ImageView*> Pictures() const;
    void RefreshLevelMarks(Node* marks) const;
    void OnPictureTouched(bool is_down, bool is_tap);

    DecorateInfo* info_ = nullptr;
};
