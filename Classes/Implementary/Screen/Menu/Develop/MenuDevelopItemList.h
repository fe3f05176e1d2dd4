// One long list over the whole screen: the records, the cities, remote values and others, see DevPages.
#pragma once

#include "Implementary/Screen/Menu/Develop/DevPages.h"
#include "Implementary/Screen/ViewLogic.h"

class ScrollView;

class MenuDevelopItemList final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void EnterList(DevList list);
    void ExitMenu() { CheckSelfLayoutRelease(); }

    void InitView(Node* root) override;
    bool CanRelease() override { return true; }

private:
    Node* panel_ = nullptr;
    ScrollView* lines_ = nullptr;
};
