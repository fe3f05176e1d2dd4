/*
 * Fills the card of the entered level and decides which of its four buttons appear. A refresh
 * first hides the optional blocks and all the buttons, then leaves a locked level bare, sums up a
 * level with nothing left to play, or lays out an ordinary or a hard one. A difficulty from 0 to 2
 * picks the pictures, the words and the number of event badges from one table. Buttons come in
 * through PopIn, which holds them back while a new grade waits to be shown.
 */
#include "Implementary/Screen/Menu/Map/Chapter/LevelDetail.h"

#include <algorithm>
#include <memory>

#include "Core/GameAudioManager.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/PictureIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/MapChoices.h"
#include "Implementary/Screen/Menu/Map/Shared/LevelRules.h"
#include "Implementary/Screen/Menu/Map/Shared/LevelStart.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Node.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

// By the level's difficulty.
constexpr struct {
    // The ordinary row has 0 for line and words; ShowTitle returns before it would read them.
    int card, sign, close, line;
    EStringId words;
    EConstantID badges;
} kSkins[] = {{20447, 20450, 20453, 0, 0, ConstantId::kBadgesNormalLevel},
              {20448, 20451, 20454, 20456, 30431, ConstantId::kBadgesHardLevel},
              {20449, 20452, 20455, 20457, 30432, ConstantId::kBadgesHarderLevel}};
// Indexes into kSkins, where 0 is the ordinary row.
constexpr int kHard = 1, kHarder = 2;

// The harder test comes first, so a level that passes both tests counts as harder.
int DifficultyOf(const LevelInfo& level) {
    if (level.IsLevelHarderRevive(level.progress)) return kHarder;
    return level.IsLevelHardRevive(level.progress) ? kHard : 0;
}

// A level at its highest progress can still be played if it is marked for replay or for a new
// grade, or is a hard level. Otherwise the card shows the summary of a finished level, except for
// players with one of the three special modes.
bool IsPlayable(const LevelInfo& level) {
    return !level.IsLevelProgressMax() || level.replay_mark || level.new_grade_mark || level.IsHardLevel() ||
           User().is_level_edit_ || User().is_all_maps_open_ || User().is_debug_;
}

struct Prize {
    const StaticRes* icon = nullptr;
    int count = 0;  // 0: not shown
};

// The city's coin comes first, without a number, because the count stays 0. Badges, gems and props
// follow in that order: a level with 2 badges and 5 gems gives coin, badges 2, gems 5. The order
// matters, since the card draws just the first four.
std::vector<Prize> PrizesOf(const LevelInfo& level) {
    std::vector<Prize> prizes{{CityShown() ? CityShown()->GetMapCoinIcon() : nullptr}};
    const ChapterInfo* chapter = level.GetChapterInfo();
    // A level at its highest progress brings badges only when it is marked for replay.
    if (Runtime().CanShowChefRoadBadge() && chapter && chapter->IsActivityBadgeLevel(&level) &&
        (level.replay_mark || !level.IsLevelProgressMax())) {
        // The number of badges depends on the difficulty, and a constant of 0 or less leaves them
        // out.
        const int badges = Constants().constant_value(kSkins[DifficultyOf(level)].badges);
        if (badges > 0) prizes.push_back({FindRes(PictureId::kEventBadge), badges});
    }
    const RewardInfo* reward =
        PlayerLists::GetRewardList()->reward(level.GetLevelRewardId(level.next_progress()));
    // A replay does not show the level's own reward, so its list ends with the coin and any
    // badges.
    if (!reward || level.replay_mark) return prizes;
    if (reward->GetRewardGem() > 0) prizes.push_back({FindRes(PictureId::kGem), reward->GetRewardGem()});
    for (int index = 0; index < reward->GetRewardPropsSize(false); ++index)
        prizes.push_back({reward->GetPropRes(index), reward->GetRewardPropNum(index, false)});
    return prizes;
}

}  // namespace

// node_ is declared before boosters_ and so is set first, as the search for the booster row needs
// it. Bind has to fill the button pointers before WireButtons attaches listeners to them.
LevelDetail::LevelDetail(GameChapterView& view)
    : ChapterPart(view), node_(view.level_detail_node()), boosters_(Find(node_, "Image_prop")) {
    Bind(node_, {{"Button_start", start_},
                 {"Button_free", video_},
                 {"Button_hard_level", cool_down_},
                 {"Button_find", find_}});
    WireButtons();
}

void LevelDetail::EnterLevelDetail(bool with_sound) const {
    constexpr EAudioId kTurnSound = 3;
    Platform().SetCrashlyStringValue("GameChapterView", "EnterLevelDetail");
    node_->Show();
    if (with_sound) Sounds().PlayEffect(kTurnSound);
}

// The card is reused from level to level, so what the last one showed is hidden before anything is
// decided. For a locked level it stops there, with no button.
void LevelDetail::RefreshChapterLevelDetail(const LevelInfo& level) const {
    HideAll(node_, {"Image_info", "Panel_grade", "Image_reward", "Image_prop", "Node_replay", "Node_hard",
                    "Button_start/Sprite_activity", "Button_start/Image_prop_bg"});
    HideButtons();
    if (!level.IsLevelUnlock()) return;
    if (!IsPlayable(level)) return ShowFinished(level);
    if (level.IsHardLevel())
        ShowHard(level);
    else
        ShowOrdinary(level);
    // Not reached for a locked or finished level, whose booster row stays hidden.
    boosters_.Refresh(true);
}

void LevelDetail::ShowOrdinary(const LevelInfo& level) const {
    ShowAll(node_, {"Panel_grade", "Image_info", "Image_reward"});
    ShowTitle(Find(node_, "Panel_grade"), level);
    ShowLevelRules(Find(node_, "Image_info"), level, level.next_progress());
    RefreshLevelDetailRewardView(level);
    ShowEventMarks(level);
    ShowVideoStart(video_, start_, &level);
    // ShowVideoStart decides whether the video button is offered. The test is needed because PopIn
    // would make a hidden button visible.
    if (video_->Visible()) PopIn(video_);
    PopIn(start_);
}

// IsHardLevel() is a kind of level apart from DifficultyOf(). This layout has no ShowTitle call,
// so it sets the hard look itself.
void LevelDetail::ShowHard(const LevelInfo& level) const {
    ShowAll(node_, {"Node_hard"});
    RefreshChapterUI(kHard);
    ShowHardLevelRules(Find(node_, "Node_hard/Image_info"), level, level.next_progress());
    ShowVideoStart(video_, start_, nullptr);
    SetText(Find<Text>(cool_down_, "Text_words"), MapInfo::GetHardLevelResetCoollingDownCostStr());
    // While the city cools down, the button with the price takes the place of the start button.
    // Without a city the start button is shown.
    PopIn(CityShown() && CityShown()->IsHardLevelCoollingDown() ? cool_down_ : start_);
}

void LevelDetail::ShowFinished(const LevelInfo& level) const {
    constexpr int kCook = 133001, kCookInChina = 133000;
    Node* summary = Find(node_, "Node_replay");
    summary->Show();
    ShowTitle(Find(summary, "Panel_title"), level);
    RefreshNpcImg(Find<ImageView>(summary, "Image_bg"), kCook, kCookInChina);
    SetText(Find<Text>(summary, "Image_icon/Text_num"), level.GetLevelName());
    PopIn(find_);
}

// Also dresses the whole card for the level's difficulty. In a title 400 wide the words stand at x
// 200 for an ordinary level and at 100 when a difficulty is named.
void LevelDetail::ShowTitle(Node* title, const LevelInfo& level) const {
    const int difficulty = DifficultyOf(level);
    RefreshChapterUI(difficulty);
    Text* words = Find<Text>(title, "Text_words");
    SetText(words, level.GetLevelTitle());
    // The title stands in the middle, or in the middle of the left half if a difficulty is named beside it.
    words->SetX(title->Size().x / (difficulty == 0 ? 2 : 4));
    // Set in both cases, because a hard level shown earlier may have left the two visible.
    SetShown(title, {"Image_line", "Text_words_des"}, difficulty != 0);
    if (difficulty == 0) return;
    RefreshImageResId(Find<ImageView>(title, "Image_line"), kSkins[difficulty].line);
    SetText(Find<Text>(title, "Text_words_des"), kSkins[difficulty].words);
}

// `difficulty` indexes kSkins unchecked, so it must be 0, 1 or 2. The paths start at the view, not
// at this card's node.
void LevelDetail::RefreshChapterUI(int difficulty) const {
    const auto dress = [this](std::string_view path, int picture) {
        RefreshImageResId(dynamic_cast<ImageView*>(view_.FindWidget(path)), picture);
    };
    dress("Node_bg/Image_bg3", kSkins[difficulty].card);
    dress("Node_bg/Image_bg3/Image_bg_left", kSkins[difficulty].sign);
    dress("Node_bg/Image_bg3/Image_bg_right", kSkins[difficulty].sign);
    dress("Image_close", kSkins[difficulty].close);
}

void LevelDetail::RefreshLevelDetailRewardView(const LevelInfo& level) const {
    constexpr int kSlots = 4, kKey = 32001, kNoKey = 32002;
    Node* row = Find(node_, "Image_reward");
    RefreshImageResId(Find<ImageView>(row, "Image_key_bg/Image_key"),
                      level.CanLevelGetKey(level.next_progress(), true) ? kKey : kNoKey);
    const std::vector<Prize> prizes = PrizesOf(level);
    // With six prizes the last two are not drawn.
    const int count = std::min(kSlots, static_cast<int>(prizes.size()));
    // Runs over all four slots, not just the filled ones, so that slots left from a level with
    // more prizes are hidden.
    for (int index = 0; index < kSlots; ++index) {
        ImageView* slot = Find<ImageView>(row, "Image_reward" + std::to_string(index + 1));
        slot->SetVisible(index < count);
        if (index >= count) continue;
        const Prize& prize = prizes[index];
        RefreshImageRes(slot, prize.icon);
        // A count of 0, as for the coin, leaves the text empty instead of writing "0".
        SetText(Find<Text>(slot, "Text_reward_cnt"), prize.count > 0 ? std::to_string(prize.count) : "");
        slot->SetX(SlotMiddle(index, count, slot->Size().x, row->Size().x));
    }
}

// Marks on the start button what events bring into this level.
void LevelDetail::ShowEventMarks(const LevelInfo& level) const {
    constexpr float kUntilBurst = 0.5f, kSecsEach = 0.7f;
    const ChapterInfo* chapter = level.GetChapterInfo();
    // Both marks were already hidden by the refresh, so leaving here shows none.
    if (!chapter) return;
    const ActivityList& events = Events();

    if (ActivityInfo* streak = events.GetRunningPropLevelsActivity();
        streak && chapter->IsActivityPropLevel(&level)) {
        Sprite* mark = Find<Sprite>(start_, "Sprite_activity");
        // The burst waits half a second, but the progress is adjusted at once, so the picture read
        // below is the one after the change.
        if (streak->IsPropLevelsActivityPropsChanged2()) {
            After(kUntilBurst, [mark] { ShowUnlockBurst(MiddleOf(mark)); });
            streak->AdjustPropLevelsActivityPropsProgress2();
        }
        RefreshSpriteRes(mark, streak->GetPropLevelsActivityCurElement());
        mark->Show({0.45f, 0.45f}, 255);
        Animations().NodeFlutterLight(mark, start_->Size().y - 22, 2.5f, 0.05f, 1);
    }

    // The Ref is captured by the countdown further down, which keeps the activity alive as long as
    // that runs.
    const Ref<ActivityInfo> flowers = events.GetRunningFlowerMasterActivity();
    // 0 if there is no flower event or it does not cover this level; the icon's parent is then
    // hidden.
    const int stages =
        flowers && chapter->IsActivityLevel(&level) ? flowers->GetCurProgressRunningIndex() : 0;
    ImageView* icon = Find<ImageView>(start_, "Image_prop_bg/Image_prop");
    icon->Parent()->SetVisible(stages > 0);
    // Shows the lent boosters in turn, 0.7 seconds each: with 3 stages the indexes run 0, 1, 2, 0.
    // The counter is shared so that it survives between calls and in copies of the callback. The
    // test for 0 stages must come first, as the remainder would divide by zero.
    RunCountdown(icon, [=, shown = std::make_shared<int>(0)] {
        if (stages <= 0) return kCountdownOver;
        if (const FunctionPropInfo* prop = flowers->GetFlowerMasterActivityCurProp((*shown)++ % stages))
            RefreshImageRes(icon, prop->GetPropRes());
        return kSecsEach;
    });
}

// While a new grade waits to be shown, there is no button: the sequence that shows it fills the card again.
void LevelDetail::PopIn(Button* button) const {
    // Stops a pop-in still under way before a new one begins.
    button->StopAllActions();
    button->SetVisible(!Chapter() || !Chapter()->GetChapterGradeUpLevel());
    if (!button->Visible()) return;
    // Full scale and opacity are restored first, since a stopped animation may have left the
    // button partway.
    button->Show({1, 1}, 255);
    // This also undoes LockLevelStartBtn, so a start button that pops in again can be pressed.
    button->SetEnabled(true);
    Animations().UICloseBtnEaseIn(button, 0.2f, false);
}

void LevelDetail::HideButtons() const {
    for (Button* button : {start_, video_, cool_down_, find_}) {
        button->StopAllActions();
        button->Hide();
    }
}

// Covers the ordinary and the hard layout, so callers need not know which one is shown.
void LevelDetail::HideTips() const {
    HideRuleTips(Find(node_, "Image_info"));
    HideRuleTips(Find(node_, "Node_hard/Image_info"));
}

// Does nothing while the booster row is hidden, as it is on the summary of a finished level.
void LevelDetail::RefreshChapterLevelDetailProps(bool reset) const {
    if (Find(node_, "Image_prop")->Visible()) boosters_.Refresh(reset);
}

void LevelDetail::ScrollToLevelDetailProp(int booster) const {
    boosters_.ScrollTo(booster, [this] { UnlockLevelStartBtn(); });
}

// The lock lasts until UnlockLevelStartBtn or until PopIn brings the start button in again.
void LevelDetail::LockLevelStartBtn() const { start_->SetEnabled(false); }
void LevelDetail::UnlockLevelStartBtn() const { start_->SetEnabled(true); }
