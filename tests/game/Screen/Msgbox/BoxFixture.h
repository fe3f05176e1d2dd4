// Shows message boxes on an empty screen, and taps them as a player would.
#pragma once

#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "engine/run/Sight.h"
#include "tests/game/Screen/ContentFixture.h"

class BoxFixture : public ContentFixture {
protected:
    static MsgBoxView* Box() { return ViewManager::SharedSceneBuilder()->GetMsgBoxView(); }

    static bool IsShown(const std::string& what) { return !FindVisible(what).empty(); }
    template <class T>
    static T* Find(const std::string& what) {
        const auto found = FindVisible(what);
        return found.empty() ? nullptr : dynamic_cast<T*>(found.back());
    }
    static std::string Words(const std::string& what) {
        const Node* found = Find<Node>(what);
        return found ? TextOf(found) : what + " isn't to be seen";
    }
    // Taps `what`, and waits a second until its effects have ended.
    static void Press(const std::string& what) {
        const auto found = FindVisible(what);
        ASSERT_FALSE(found.empty()) << what << " isn't to be seen:\n" << DescribeScreen();
        Tap(VisibleBox(found.back()).Middle());
        Secs(1);
    }
    static void TapBesideTheBox() {
        Tap({4, 4});
        Secs(1);
    }
    // A callback that adds `word` to `said`.
    Callback Say(const std::string& word) {
        return [this, word] { said += word + " "; };
    }
    std::string Heard() { return std::exchange(said, {}); }

    std::string said;
};
