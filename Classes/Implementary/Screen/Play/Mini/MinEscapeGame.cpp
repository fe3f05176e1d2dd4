/*
 * Leads a play of the escape puzzle from its opening to the result and the way out. InitView binds
 * the nodes, RefreshData builds a board for the current stage, and BeforStartGame plays the
 * opening while the keys are locked. After four seconds StartGame sets running_, which lets Tick
 * move the figures. Both results begin with EndPlay, which stops the play before anything is paid
 * or shown. The board must exist before the figures are set up, since the actors keep pointers
 * into it.
 */
#include "Implementary/Screen/Play/Mini/MinEscapeGame.h"

#include "Core/GameAudioManager.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/MiniEscape/MiniEscapeList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticMiniEscapeTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/SpineCache.h"
#include "engine/animation/Skeleton.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Widget.h"

REGISTER_VIEW(MinEscapeGame)

namespace {

constexpr int kBoyStands = 56, kGirlWaves = 54, kBoyWaves = 58;

// On purpose: of a reward with several things only the first is given.
Goods FirstOf(const RewardInfo* reward) {
    // Props go before coins, and coins before gems: a reward of two props and 100 coins gives the
    // first prop alone. A null reward gives empty goods.
    Goods goods;
    if (!reward) return goods;
    if (reward->GetRewardPropsSize(false) > 0)
        return goods.AddProp(reward->GetRewardPropId(0, false), reward->GetRewardPropNum(0, false));
    if (reward->GetRewardCoin() > 0) return goods.AddCoins(reward->GetRewardCoin());
    return goods.AddGems(reward->GetRewardGem());
}

void LeaveForMap(EScreenAppointStateType arrival) {
    Screens().SetScreenAppointState(arrival);
    Screens().LoadingAndGoToScreen(EGameScreenID_GameMap, false);
}

// Fades the node in after `from` seconds, and out again `secs` seconds later.
void LightUp(Node* node, float from, float secs) {
    // With 0.5 and 3.1 the node is fully seen from 0.7 to 3.8 seconds and gone at 4, when the play
    // starts.
    constexpr float kFade = 0.2f;
    if (!node) return;
    node->SetOpacity(0);
    node->Run(Sequence({Wait(from), FadeIn(kFade), Wait(secs), FadeOut(kFade)}));
}

}  // namespace

void MinEscapeGame::InitView(Node* root) {
    root_ = root;
    Bind(root, {{"Node_house", house_}, {"pause", pause_}});
    Bind(house_, {{"Panel_poses", poses_},
                  {"Panel_route", route_},
                  {"Panel_bk", dusk_},
                  {"Panel_highlight", highlight_},
                  {"Panel_role/Panel_girl", girl_.panel},
                  {"Panel_role/Panel_badguy", badguy_.panel}});
    const auto dress = [](GameAniObject& ani, Node* panel, int stands) {
        ani.InitSpineObj(Figures().AddAnimationAndPlay(stands, Find(panel, "Node_figure")));
    };
    for (Actor* who : {&girl_, &badguy_}) dress(who->ani, who->panel, who->moods.stands);
    dress(boy_, Find<Node>(house_, "Panel_role/Panel_boy"), kBoyStands);
    BindKeys(Find(house_, "Panel_keys"));
    won_.Bind(root, "result_success");
    lost_.Bind(root, "result_faild");
    FitHouse();
}

// Shrinks the house in narrow windows, and shifts it so that the last key stays in sight when pulled out.
void MinEscapeGame::FitHouse() {
    // A window 1297 wide keeps scale 1 but shows 648.5 to either side, so the middle moves to 1548
    // - 648.5 = 899.5 and the house goes 109.5 to the left, to x = 539. From 1516 on there is no
    // shift. In narrower windows width / scale stays 1297, so the shift just shrinks with the
    // scale.
    constexpr float kLeastWidth = 1297, kMiddle = 790, kLastKey = 1548;
    if (!house_) return;
    const float width = root_->Size().x, scale = std::min(1.f, width / kLeastWidth);
    const float seen_middle = std::max(kMiddle, kLastKey - width / scale / 2);
    house_->SetScale(scale);
    house_->SetX(width / 2 - (seen_middle - kMiddle) * scale);
}

void MinEscapeGame::RefreshData() {
    constexpr float kOpeningSecs = 4;
    // Deletes the last play's board, so the actors' figure pointers are stale until SetRolePos
    // sets them anew.
    board_ = std::make_unique<EscapeBoard>(EscapeStages().GetCurEscapeId());
    RefreshKeys();
    SetRolePos(girl_, board_->girl);
    SetRolePos(badguy_, board_->badguy);
    // Turns just the picture to the right for the opening; figure->faces_right stays as the board
    // has it.
    girl_.Face(true);
    SetShown({pause_, won_.mask(), lost_.mask()}, false);
    BeforStartGame();
    if (const StaticMiniEscape* row = StageRow()) Sounds().PlayMusic(row->bgm_id());
    DelayTimeFunc(
        kOpeningSecs, [this] { StartGame(); }, root_);
    Growth().Report(FeatureId::kEscapeStart, {{ParamId::kEscape, board_->level().id}});
}

// May be null, so the callers check it before they read the music or the reward.
const StaticMiniEscape* MinEscapeGame::StageRow() const {
    return StaticMiniEscapeTbl::SharedStaticMiniEscapeTbl()->static_mini_escape(board_->level().id);
}

void MinEscapeGame::BeforStartGame() {
    constexpr float kRouteFrom = 1.5f, kBetweenSteps = 0.06f, kWaveSecs = 1;
    running_ = false;
    SetKeyTouchEnabled(false);
    SetShown(route_, true);
    LightUp(dusk_, 0.5f, 3.1f);
    LightUp(highlight_, 0.8f, 0.3f);
    // Steps count from 1. With 12 of them the last appears at 1.5 + 0.06 * 12 = 2.22 seconds, well
    // before StartGame hides the route.
    for (int i = 1; i <= board_->level().line_count; ++i) {
        Node* step = Find(route_, "Image_line_" + std::to_string(i));
        SetShown(step, false);
        if (step) step->Run(Sequence({Wait(kRouteFrom + kBetweenSteps * static_cast<float>(i)), Appear()}));
    }
    const auto wave = [this] {
        girl_.ani.PlaySpine(kGirlWaves, {}, false);
        boy_.PlaySpine(kBoyWaves, {}, false);
    };
    const auto stand = [this] {
        girl_.Play(girl_.moods.stands);
        boy_.PlaySpine(kBoyStands);
    };
    // They wave at 1.5 and stand again at 2.5 seconds, so this is over before the figures may walk
    // at 4.
    root_->Run(Sequence({Wait(kRouteFrom), Call(wave), Wait(kWaveSecs), Call(stand)}));
}

void MinEscapeGame::StartGame() {
    SetShown(route_, false);
    running_ = true;
    SetKeyTouchEnabled(true);
}

void MinEscapeGame::Open() {
    AddTouchListener(Find<Widget>(root_, "Image_map_bg/Button_close"), [this] { SetShown(pause_, true); });
    Node* card = Find(pause_, "Image_bg");
    AddClickListener(Find<Widget>(card, "Button_continue"), [this] { GamePause(); });
    AddClickListener(Find<Widget>(card, "Button_back"),
                     [] { Screens().LoadingAndGoToScreen(EGameScreenID_GameMap, false); });
}

// Runs when the player chooses to stay: it closes the question, and there is nothing to resume.
void MinEscapeGame::GamePause() {
    SetShown(pause_, false);
    Growth().Report(FeatureId::kEscapePause, {{ParamId::kEscape, board_->level().id}});
}

void MinEscapeGame::Close() { Sounds().StopAllEffect(); }

void MinEscapeGame::Dispose() { SpineCache::SharedSpineCache()->RemoveAllData(); }

// --- Results

void MinEscapeGame::EndPlay() {
    running_ = false;
    SetKeyTouchEnabled(false);
    SetShown(pause_, false);
    // Drops the steps still under way together with the callbacks queued behind them; the figures
    // stop where they are.
    for (Actor* who : {&girl_, &badguy_}) {
        who->panel->StopAllActions();
        who->Play(who->moods.stands);
    }
    Sounds().StopMusic(true, false);
}

void MinEscapeGame::EnterResultSuccess() {
    const int id = board_->level().id;
    EndPlay();
    Growth().Report(FeatureId::kEscapeResult, {{ParamId::kEscape, id}, {ParamId::kEscapeResult, 0}});
    const StaticMiniEscape* row = StageRow();
    // A stage without a row gives empty goods, and the result is shown all the same.
    const Goods goods = FirstOf(row ? FindReward(row->reward_id()) : nullptr);
    ShowRewardCells(Find(won_.card(), "Image_total"), goods);
    Economy().PayReward({.goods = goods, .way = Payout::Silent, .mark = [id] {
                             MiniEscapeInfo* stage = EscapeStages().map(id);
                             if (!stage) return;
                             stage->is_new = false;
                             stage->is_done = true;
                             EscapeStages().SaveEscapeInfo();
                         }});
    won_.Enter(true, buttons_,
               {{"Button_continue", [] { LeaveForMap(EScreenAppointStateType_WonContinue); }}});
}

void MinEscapeGame::EnterResultFailed() {
    EndPlay();
    // 1 stands for a loss here, 0 for a win in EnterResultSuccess.
    Growth().Report(FeatureId::kEscapeResult,
                    {{ParamId::kEscape, board_->level().id}, {ParamId::kEscapeResult, 1}});
    lost_.Enter(false, buttons_,
                {{"Button_replay", [this] { Replay(); }},
                 {"Button_exit", [] { LeaveForMap(EScreenAppointStateType_LostQuit); }}});
}

void MinEscapeGame::Replay() {
    // Goes on with the new chapter if there is one, else with the same stage. The id must be set
    // before the loading, since RefreshData builds the board from it.
    const MiniEscapeInfo* next = EscapeStages().GetNewEscapeChapter();
    EscapeStages().SetCurEscapeId(next ? next->static_mini_escape()->id() : board_->level().id);
    Screens().LoadingAndGoToScreen(EGameScreenID_MinEscapeGame);
}
