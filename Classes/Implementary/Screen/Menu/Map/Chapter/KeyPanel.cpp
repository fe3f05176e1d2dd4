/*
 * Opens the panel that sets the player's keys against the number a chest asks for. Entering it
 * fills the texts, wires the buttons and plays the opening motion; from there the player can close
 * it, look at the reward or be led to a level on the levels tab. Whether the chapter is at its
 * last group of levels decides the chest's picture, the number of keys and the kind of coins in
 * the reward.
 */
#include "Implementary/Screen/Menu/Map/Chapter/KeyPanel.h"

#include "Core/Names/PictureIds.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/LevelsTab.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/OpenTip.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/RewardTips.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Widget.h"

void KeyPanel::EnterLevelKeyInfo() const {
    const ChapterInfo* chapter = Chapter();
    // If the panel does not open, nothing is filled or wired.
    if (!chapter || !ShowPanel(kLevelKey, "EnterLevelKeyInfo")) return;
    RefreshLevelKeyInfo(*chapter);
    OnMaskTap(kLevelKey, [this] { ExitLevelKeyInfo(); });
    OnClick(kLevelKey, "Image_close", [this] { ExitLevelKeyInfo(); });
    // The handlers capture the chapter of this opening, which is why they are set again each time
    // the panel is entered.
    OnClick(kLevelKey, "Button_find", [=, this] { FindKeyLevel(*chapter); });
    OnClick(kLevelKey, "Image_add2/Panel_bg", [=, this] { ToggleReward(*chapter); });
    Breathe(Find(Board(kLevelKey), "Image_add2/Panel_bg/Image_gift"));
    PopIn(kLevelKey, {"Button_find"});
}

// The last group asks for all the chapter's keys, an earlier one for the limit that opens further
// levels. With 12 keys of 20 the two texts read "12" and "/20". A reward tip left open before is
// hidden.
void KeyPanel::RefreshLevelKeyInfo(const ChapterInfo& chapter) const {
    const bool is_last = chapter.IsLastChapterGroupLevels();
    Node* box = Find(Board(kLevelKey), "Image_add2");
    HideAll(Board(kLevelKey), {"Node_info"});
    RefreshImageResId(Find<ImageView>(box, "Panel_bg/Image_gift"),
                      is_last ? PictureId::kChapterChest : PictureId::kGroupChest);
    SetText(Find<Text>(box, "Node_key/Text_cur"), std::to_string(chapter.GetMapCurKeyNum()));
    SetText(
        Find<Text>(box, "Node_key/Text_need"),
        "/" + std::to_string(is_last ? chapter.GetChapterAllKeysNum() : chapter.GetChapterLevelsOpenLimit()));
}

// Without a reward the tip is not even toggled, and it is filled only when Toggle returns true. It
// is placed off the chest's middle by a third of the chest's height, so 30 for a chest 90 high.
void KeyPanel::ToggleReward(const ChapterInfo& chapter) const {
    constexpr ERewardTipsPosType kCentred = 2;
    Node* tips = Find(Board(kLevelKey), "Node_info");
    const RewardInfo* reward = chapter.GetChapterCurLevelStageReward();
    const Node* chest = Find(Board(kLevelKey), "Image_add2/Panel_bg");
    if (!reward || !OpenTip::Toggle(tips, chest)) return;
    // The reward for the whole chapter is paid in the last city's coins.
    const Goods::Coins coins = chapter.IsLastChapterGroupLevels() ? Goods::OfLastCity : Goods::OfCityShown;
    RewardTips::RefreshRewardTips(
        Goods(reward, coins),
        {tips, Find<ImageView>(tips, "Image_info"), Find<ImageView>(tips, "Image_template")},
        MiddleOf(chest, Board(kLevelKey)) + Vec2{0, chest->Size().y / 3}, kCentred);
}

// The panel closes first, even if no cell turns up for the level. The level is selected before the
// scroll, and the key effect waits for the scroll's callback.
void KeyPanel::FindKeyLevel(const ChapterInfo& chapter) const {
    ExitLevelKeyInfo();
    const LevelsTab& levels = parts().levels;
    LevelInfo* level = chapter.FindKeyLevel(true);
    Widget* cell = levels.GetChapterLevelItem(level);
    if (!cell) return;
    levels.Select(level, true);
    levels.ScrollToCell(cell, 0.2f, [=, this] { view_.TriggerLevelKeyTipsEffect(level); });
}
