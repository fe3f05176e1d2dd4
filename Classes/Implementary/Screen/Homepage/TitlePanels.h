// The small things around the title's start button: the age badge and its panel, support, the repair of
// downloads, and the announcement and test corners of the Windows builds.
#pragma once

#include "Core/Ids.h"

class Node;
class Widget;

class TitlePanels {
public:
    explicit TitlePanels(Node* root);

    void RefreshTexts();
    void Enter();
    void Leave();
    void RefreshSupport();
    bool OnBackKeyPressed();

private:
    void BindAnnouncement();
    void BindPortCheck();
    void EnterSuitableAgeMenu();
    void ExitSuitableAgeMenu();
    void OpenSupport();

    // Owned by the layout.
    Node* root_;
    Widget *support_ = nullptr, *repair_ = nullptr, *age_badge_ = nullptr;
    Widget *age_mask_ = nullptr, *age_panel_ = nullptr, *age_close_ = nullptr, *announcement_ = nullptr;

    struct Announcement {
        EStringId title = 30424, content = 30425, community = 30426, chat = 30427;
        EStringId community_link = 30428, chat_link = 30429, share = 0, share_link = 0;
    } news_;
    int port_taps_[2] = {};
};
