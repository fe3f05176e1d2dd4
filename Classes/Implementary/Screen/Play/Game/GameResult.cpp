/*
 * Sets up the popups for a won and a lost level and handles what both share: the back key and the
 * banner of a finished task. InitView binds the widgets that the other methods use, so it has to
 * run first. Open decides whether a tap anywhere continues. The banner belongs to neither popup,
 * but it appears only while one of them shows.
 */
#include "Implementary/Screen/Play/Game/GameResult.h"

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Play/Result/FailureBoard.h"
#include "Platform/ChannelInterface.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(GameResult)

void GameResult::InitView(Node* root) {
    constexpr int kCheeringCook = 23, kSadCook = 25;
    BindPopup(root, {.mask = "result_success", .closable = false, .gives_up = false});
    BindPopup(
        root,
        {.mask = "result_faild", .closable = false, .gives_up = false, .sound_in = FailureBoard::kSound});
    Bind(root, {{"Node_bg", banner_}});
    Bind(panel(kWon), {{"Button_continue", continue_},
                       {"Button_double", double_},
                       {"Button_share", share_},
                       {"Image_streak_share", streak_}});
    Bind(panel(kLost), {{"Button_replay", replay_},
                        {"Button_levelup", level_up_},
                        {"Button_prop", prop_},
                        {"Button_back", back_}});
    show_.Bind(mask(kWon), kCheeringCook);
    sums_.Bind(GetChild<Node>(panel(kWon), "Node_detail"));
    failure_.Bind(panel(kLost), kSadCook);
    // Taken from the layout before EndDoubling moves the button to the middle; OfferDoubling puts
    // it back here.
    continue_x_ = continue_->Position().x;
}

// In China's stores a tutorial after the third level asks for "continue": then only that button counts.
void GameResult::Open() {
    takes_taps_ = !(Channel().IsChinaChannel() && Runtime().select_chapter_id_ == 1 &&
                    PlayerLists::GetLevelList()->last_level_id == 3);
}

// On a loss the buttons are tried in turn until one accepts the press: upgrade, back, then the
// close button.
bool GameResult::OnBackKeyPressed() {
    if (IsPopupShown(kWon))
        continue_->Press();
    else if (IsPopupShown(kLost))
        level_up_->Press() || back_->Press() || failure_.close()->Press();
    return IsShowResult();
}

// Shows the banner of a task that this play has finished.
void GameResult::AchieventAction() {
    constexpr float kAbove = 300;
    const ChapterWorkInfo* work = ChapterWorks().GetCompleteTipsChapterWork();
    // A loss calls this a second late, when the player may have left the board.
    if (!work || !IsShowResult()) return;
    SetText(Find<Text>(banner_, "Text_words"),
            Texts().sign_str(TextId::kAchievementComplete, work->GetName()));
    // Stops a banner still under way, whose moves would add to the new ones. At a screen height of
    // 1280 the new one starts at 1580, slides down to 1280, waits and returns, 2.5 seconds in all.
    banner_->StopAllActions();
    banner_->SetY(editor_root()->Size().y + kAbove);
    banner_->Run(
        Sequence({Appear(), MoveBy({0, -kAbove}, 0.5f), Wait(1.5f), MoveBy({0, kAbove}, 0.5f), Vanish()}));
}
