// One loaded view: the layout's nodes and timeline, and the logic that drives them.
#pragma once

#include "Core/Ids.h"
#include "engine/layout/Timeline.h"
#include "engine/scene/Node.h"

class GameScreen;
class ViewLogic;

class View : public Object {
public:
    View();
    ~View() override;

    bool Init(EViewId id);

    EViewId layout_id() const { return id_; }
    Node* ui() const { return root_.get(); }
    Timeline* action() const { return timeline_.get(); }
    ViewLogic* logic() const { return logic_.get(); }
    int zorder() const;  // on the running screen; on others it may differ

    // Whether the view is on a screen right now. It belongs to one screen, and a leaving screen closes only
    // its own views.
    bool in_use() const { return in_use_; }
    void set_in_use(bool in_use) { in_use_ = in_use; }
    GameScreen* screen() const { return screen_.get(); }
    void set_screen(GameScreen* screen);

    // Whether the view stays loaded between screens: if it took long to load, and its row allows it.
    bool NeedKeep() const;
    void ResetLoadSec() { load_secs_ = 0; }
    inline static bool are_slow = false;  // true: every view counts as slow to load

private:
    EViewId id_ = 0;
    Ref<Node> root_;
    Ref<Timeline> timeline_;
    Ref<ViewLogic> logic_;
    Weak<GameScreen> screen_;
    float load_secs_ = 0;
    bool in_use_ = false;
};
