// A running screen with a scroll view of 300 x 400 on it.
#pragma once

#include "engine/widgets/ScrollView.h"
#include "tests/game/Screen/GameFixture.h"

class ScrollFixture : public GameFixture {
protected:
    ScrollFixture() {
        AddView(1, "");
        ScreenManager::SharedSceneManager()->GoToLogoScreen();
        Frames(2);
        view = AddScrollView<ScrollView>();
    }

    template <class View>
    static Ref<View> AddScrollView() {
        auto added = Make<View>();
        added->SetSize({300, 400});
        added->SetAnchor({});
        Screen()->AddChild(added);
        return added;
    }

    // The pattern for the list's rows. As in layouts, it lies beside the list.
    static Widget* Row(Vec2 size, Vec2 anchor = {0.5f, 0.5f}) {
        auto row = Make<Widget>();
        row->SetSize(size);
        row->SetAnchor(anchor);
        Screen()->AddChild(row);
        return row;
    }

    Ref<ScrollView> view;
};
