// A floating panel that shows developers who the player is, and each record as it lies on this device and in
// the cloud. The title and the map each have such a panel. It's built in code, so that it works before any
// layout does.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"

class ListView;
class Panel;
class Text;
class Widget;

class UITabControlTest final : public Node {
public:
    UITabControlTest();

private:
    struct Line {
        std::string text;
        bool is_odd = false;  // the cloud has another value
        std::function<void()> tap;
    };
    void AddTabs();
    void Toggle();
    void Show(int tab);
    void Fill(std::vector<Line> lines);

    std::vector<Line> Infos() const;
    std::vector<Line> Records(bool of_cloud) const;
    std::vector<Line> Languages() const;
    static Line Copied(std::string text);

    Ref<Panel> panel_;
    Ref<ListView> list_;
    Ref<Widget> row_;
    Ref<Text> footer_;
};
