/*
 * Shows the tasks of a level on a card that unfolds, then sends their icons to the HUD. Play fills
 * the lines and starts one timed sequence on the card, which calls ShowLines, PopIcons and
 * FlyIcons in turn. Each icon that lands shows its target and calls HandOver, and a timer does the
 * same for all targets if the show gets stuck. HandOver empties `done_` as it runs it, which is
 * why later arrivals and the timer can call it again. Bind has to come before everything else.
 */
#include "Implementary/Screen/Play/Hud/StartCard.h"

#include "Core/GameAudioManager.h"
#include "Core/Names/PictureIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Static/Assets/ParticleTbl.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Level/StaticLevel.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

// These index `lines_` and the caller's Targets alike, and follow the order of the panels
// Panel_object_1 to Panel_object_3.
enum { kGoal, kLimit, kRule };
constexpr float kLongestSecs = 8, kLineStep = 74;
constexpr Vec2 kCookIn{230, 23}, kCookOut{-350, 23};
constexpr int kCookAni = 27, kTrail = 4;
constexpr EAudioId kArrivalSound = 8;

EStringId GoalWords(const GameLevel& play) {
    constexpr EStringId kEarnCoins = 20200, kCollectHearts = 20201, kServeDishes = 20202,
                        kEarnWithCombos = 20210;
    return play.IsLevelObjectiveTurover() ? kEarnCoins
           : play.IsLevelObjectiveLove()  ? kCollectHearts
           : play.IsLevelObjectiveDish()  ? kServeDishes
                                          : kEarnWithCombos;
}

EStringId RuleWords(const StaticRes* icon) {
    constexpr EStringId kLetNobodyLeave = 20207, kWasteNothing = 20206, kBurnNothing = 20205,
                        kServeNothingWrong = 20208, kSeveral = 20209;
    static const std::map<int, EStringId> by_icon = {{PictureId::kGuestRule, kLetNobodyLeave},
                                                     {PictureId::kBinRule, kWasteNothing},
                                                     {PictureId::kBurnRule, kBurnNothing},
                                                     {PictureId::kWrongDishRule, kServeNothingWrong}};
    // A null icon is looked up as 0; an id that isn't in the table gets the general words.
    const auto found = by_icon.find(icon ? icon->id() : 0);
    return found == by_icon.end() ? kSeveral : found->second;
}

}  // namespace

void StartCard::Bind(Node* root) {
    root_ = root;
    WidgetLookup::Bind(root, {{"Panel_start_tip", panel_},
                              {"Panel_start_tip/start_tip_bg", card_},
                              {"Panel_start_tip/start_tip_bg/Panel_npc", cook_}});
    for (size_t i = 0; i < lines_.size(); ++i) {
        Line& line = lines_[i];
        line.node = WidgetLookup::GetChild<Node>(card_, "Panel_object_" + std::to_string(i + 1));
        WidgetLookup::Bind(
            line.node,
            {{"Text_info", line.words}, {"Image_icon", line.icon}, {"Text_level_limit", line.amount}});
    }
}

void StartCard::Reset() {
    // A show that is broken off here drops its callback without running it.
    done_ = {};
    for (Node* node : {panel_, card_, cook_}) node->StopAllActions();
    panel_->Hide();
}

void StartCard::Play(const Targets& targets, Callback done) {
    // Has to come before `done_` is set, because it clears it.
    Reset();
    done_ = std::move(done);
    Fill(targets);
    Node* stand = Find(cook_, "Node_npc");
    // The stand keeps its children from one show to the next, so the last cook has to go before a
    // new one is added.
    stand->RemoveAllChildren();
    SpineTools::SharedSpineTools()->AddAnimationAndPlay(kCookAni, stand);
    cook_->SetPosition(kCookOut);
    cook_->Hide();
    // Brings back the opacity that FlyIcons faded away in the show before.
    panel_->Show({1, 1}, 255);

    const float scale = Platform().IsDevicePad() ? 0.8f : 1;
    card_->SetScale({scale, 0});
    // The card is open at 0.2 s and its lines fade in, the icons pop at 0.7 s and fly at 1.34 s.
    // The cook has 0.3 s to leave, is hidden at 1.64 s, and the card is folded at 1.84 s. A change
    // to an animation's length in the three steps has to fit these waits.
    card_->Run(Sequence({ScaleTo(scale, 0.2f, SineOut), Call([this] { ShowLines(); }), Wait(0.5f),
                         Call([this] { PopIcons(); }), Wait(0.64f), Call([this] { FlyIcons(); }), Wait(0.3f),
                         Call([this] { cook_->Hide(); }), ScaleTo({1, 0}, 0.2f, SineOut)}));
    const auto cut = [this] {
        // If `done_` is still set, no icon has arrived yet; after a normal show it is empty and
        // nothing is logged.
        if (done_) LogFault("the start card is cut off: its show hasn't ended after %g s", kLongestSecs);
        for (const Line& line : lines_)
            if (line.target) line.target->Show();
        HandOver();
    };
    ViewDelays::DelayTimeFunc(kLongestSecs, cut, panel_);
}

void StartCard::Fill(const Targets& targets) {
    const GameLevel& play = Level();
    const LevelInfo& level = *play.level_info();
    const bool hard = level.IsHardLevel();
    const auto fill = [&](int index, bool shown, EStringId words, const StaticRes* picture,
                          std::string amount) {
        Line& line = lines_[index];
        // The target doubles as the mark of a line in use: layout and flight skip a line without
        // one. So the caller must give a target for each line that can be shown.
        line.target = shown ? targets[index] : nullptr;
        line.picture = picture;
        line.node->SetVisible(shown);
        ViewTexts::SetText(line.words, words);
        ViewImages::RefreshImageRes(line.icon, picture);
        line.amount->SetString(std::move(amount));
        // The places depend on the width of the words, so the text has to be set first. Words 200
        // wide put the icon at 244 and the amount at 284.
        line.icon->SetX(line.words->Size().x + 44);
        line.amount->SetX(line.icon->Position().x + 40);
        // All parts start at full size but transparent, for ShowLines and PopIcons to fade in.
        // This also brings back an icon that FlyIcons has hidden.
        for (const Ref<Node>& child : line.node->Children()) child->Show({1, 1}, 0);
    };
    constexpr EStringId kGuestLimit = 20203, kTimeLimit = 20204;
    // A mainline level gives the number only if it is hard, other levels unless they are party
    // levels.
    const bool tells_limit = level.IsMainlineLevel() ? hard : !level.IsPartyLevel();
    fill(kGoal, !hard, GoalWords(play), play.GetLevelObjectiveIconRes(),
         std::to_string(play.GetLevelObjective()));
    // A hard level is always worded as a time limit, whatever its limit type.
    fill(kLimit, true, !hard && play.GetLevelLimitType() == kLimitGuests ? kGuestLimit : kTimeLimit,
         play.GetLevelLimitIconRes(),
         tells_limit ? std::to_string(static_cast<int>(play.GetLevelLimit())) : "");
    const StaticRes* rule = play.GetLevelConditionIconRes();
    fill(kRule, !play.IsLevelNoCondition(), RuleWords(rule), rule, "");

    const auto shown =
        std::count_if(lines_.begin(), lines_.end(), [](const Line& line) { return line.target; });
    // Centres the lines in use on the card's middle. With a height of 400, three lines stand at
    // 274, 200 and 126, and a single one at 200.
    float y = (card_->Size().y + kLineStep * static_cast<float>(shown - 1)) / 2;
    for (const Line& line : lines_)
        if (line.target) line.node->SetY(std::exchange(y, y - kLineStep));
}

void StartCard::ShowLines() {
    for (const Line& line : lines_)
        for (Text* text : {line.words, line.amount}) text->Run(FadeIn(0.3f));
    cook_->Show();
    cook_->Run(MoveTo(kCookIn, 0.3f, ExpoOut));
}

void StartCard::PopIcons() {
    for (const Line& line : lines_) {
        line.icon->SetScale(0.3f);
        // The four scale steps take 0.32 s in all, half of the 0.64 s that Play waits before the
        // flight.
        line.icon->Run(Together({FadeIn(0.1f), Sequence({ScaleTo(1.15f, 0.08f), ScaleTo(0.9f, 0.08f),
                                                         ScaleTo(1.05f, 0.08f), ScaleTo(1, 0.08f)})}));
    }
}

void StartCard::FlyIcons() {
    const auto* trail = ParticleTbl::SharedParticalTbl()->particle(kTrail);
    for (const Line& line : lines_) {
        // If no line can fly, only the timer in Play is left to hand over.
        if (!line.target || !line.picture) continue;
        const Vec2 at = line.icon->Position();
        const Rect scatter =
            &line == &lines_[kLimit] ? Rect{at.x, at.y, 70, 50} : Rect{at.x - 100, at.y - 40, 100, 40};
        Animations().CollectNodeSprite(
            line.icon, root_, line.picture->file(), 1, 0.3f, scatter, {10, 20}, 0.5f, line.target,
            [](int) { Sounds().PlayEffect(kArrivalSound); },
            [this, target = line.target] {
                target->Show();
                HandOver();
            },
            0, 1, 15, trail ? trail->res_file_path() : "", 1, true);
        // The flying sprite takes the icon's place, so the icon itself must not stay behind on the
        // card.
        line.icon->Hide();
        for (Text* text : {line.words, line.amount}) text->Run(FadeOut(0.3f));
    }
    cook_->Run(MoveTo(kCookOut, 0.3f, ExpoIn));
    panel_->Run(FadeOut(0.5f));  // also fades the card, before the first icon arrives
}

void StartCard::HandOver() {
    panel_->Hide();
    // `done_` is emptied before the callback runs, so a callback that starts another show doesn't
    // lose the new one.
    Run(std::exchange(done_, {}));
}
