// How a party's level ends, and the question before it is left. What the boards show depends on the party;
// see PartyBoard.
#pragma once

#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/Screen/Play/Game/LeaveQuestion.h"
#include "Implementary/Screen/Play/Game/PlainResultView.h"
#include "Implementary/Screen/Play/Party/PartyBoard.h"

class PartyGameView : public PlainResultView {
public:
    using PlainResultView::PlainResultView;

    // False if no party is being played; EnterQuit also if its question doesn't open.
    bool EnterSuccess();
    bool EnterFailed();
    bool EnterQuit(const ActivityCall& call);  // `call.has_failed`: the level is lost already

    void InitView(Node* root) override;
    void RefreshData() override {
        PopupView::RefreshData();
        question_.Drop();
    }
    bool CloseAllUI() override { return question_.Close(); }
    bool OnBackKeyPressed() override { return question_.Close() || IsShowResult(); }

private:
    enum : Id { kQuit = kLost + 1 };
    void ShowName(const PartyPlay& play, Id board);
    void GiveUp(bool has_failed);

    PartyBoard won_, lost_, at_stake_;
    LeaveQuestion question_;
};
