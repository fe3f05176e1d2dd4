/*
 * Shows the current level of one playable minigame and starts it. EnterInfo wires the buttons and
 * calls RefreshInfo, which chooses between a start button and a hint about the level that must be
 * passed first, then lets ShowLevel fill the card. The game isn't stored: drawing and starting
 * each look it up through Game().
 */
#include "Implementary/Screen/Menu/Player/Minigame/MinigameMenuView.h"

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/MinigameInfo.h"
#include "Implementary/Data/Dynamic/System/MinigameList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(MinigameMenuView)

void MinigameMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_frame", .panel = "Image_frame"});
    Bind(panel(), {{"Node_detail_game_1", detail_}});
}

bool MinigameMenuView::EnterInfo(Callback on_close) {
    if (!ShowPopup("EnterInfo", std::move(on_close))) return false;
    OnPress(Find<Widget>(panel(), "Image_close"), [this] { ExitInfo(); });
    OnPress(Find<Widget>(detail_, "Image_start"), MinigameStart);
    RefreshInfo();
    return true;
}

// Takes the first id if several games can be played, and returns null if none can.
MinigameInfo* MinigameMenuView::Game() {
    std::vector<int> ids;
    PlayerLists::GetMinigameList()->GetCanPlayMinigameIds(ids);
    return ids.empty() ? nullptr : PlayerLists::GetMinigameList()->minigame(ids.front());
}

// Without a game or a current level the whole detail stays hidden. Otherwise a playable game shows
// the start button, and a blocked one shows which level to pass, if that level's chapter is found.
void MinigameMenuView::RefreshInfo() {
    constexpr EStringId kPassFirst = 150004;
    const MinigameInfo* game = Game();
    const bool can_play = game && game->CanPlayLevels();
    // Asked only of a game that can't be played, so the hint and the start button never show
    // together.
    const LevelInfo* limit = game && !can_play ? game->GetNextLimitLevelInfo() : nullptr;
    const ChapterInfo* chapter =
        limit ? PlayerLists::GetChapterList()->chapter(limit->static_level()->chapter_id()) : nullptr;
    SetShown(detail_, game && game->GetCurLevel());
    SetShown(detail_, {"Image_start"}, can_play);
    SetShown(detail_, {"Image_tips_line"}, chapter != nullptr);
    // A chapter is looked up only through `limit`, so `limit` can't be null here.
    if (chapter)
        SetText(Find<Text>(detail_, "Image_tips_line/Text_tips"),
                Texts().sign2_str(kPassFirst, chapter->GetChapterName(), limit->GetLevelTitle(), "#1", "#2"));
    // `detail_` is shown only if both the game and its current level exist, which ShowLevel relies
    // on when it dereferences them.
    if (IsShown(detail_)) ShowLevel(*game);
}

void MinigameMenuView::ShowLevel(const MinigameInfo& game) {
    const LevelInfo& level = *game.GetCurLevel();
    Node* card = Find(detail_, "Image_detail_bg");
    const int total =
        PlayerLists::GetLevelList()->GetMiniGameLevelTotalNumBySubType(level.static_level()->chapter_id());
    // Rules out a division by zero and percentages outside 0 to 100; the text is left empty then.
    const bool is_known = total > 0 && game.progress() >= 0 && game.progress() <= total;
    SetText(Find<Text>(card, "Text_day"), Texts().sign_str(TextId::kDayNumber, level.GetLevelId()));
    // Multiplying first keeps the integer division useful: 3 of 12 gives 300 / 12 = 25%, whereas 3
    // / 12 would already be 0.
    SetText(Find<Text>(card, "Text_progress_num"),
            is_known ? std::to_string(100 * game.progress() / total) + "%" : "");
    RefreshImageRes(Find<ImageView>(card, "Image_target"), level.GetObjectiveIconRes(level.next_progress()));
    SetText(Find<Text>(card, "Text_target_num"), level.GetObjectiveStr(level.next_progress()));
    const RewardIcons rewards = IconsOf(Goods(FindReward(level.GetLevelRewardId(1))));
    // The caption above the rewards goes away when there is nothing to list.
    SetShown(detail_, {"Text_reward_content"}, !rewards.empty());
    ShowRewardCells(Find(detail_, "Panel_rewards"), rewards);
}

// Checks everything again, because the state may have changed since the panel was drawn. The level
// and the game's id must both be set before GoToLevel.
void MinigameMenuView::MinigameStart() {
    const MinigameInfo* game = Game();
    if (!game || !game->CanPlayLevels() || !game->GetCurLevel()) return;
    Runtime().SelectLevel(game->GetCurLevel());
    PlayerLists::GetMinigameList()->SetCurPlayMinigameId(game->GetMinigameID());
    Runtime().GoToLevel();
}

// False means that there is no view or that the pop-up was refused.
bool OpenMinigames(Callback closed) {
    MinigameMenuView* view = Views().GetMinigameMenuView();
    return view && view->EnterInfo(std::move(closed));
}
