/*
 * Plays the short effects of the kitchen over a running level: served dishes, coins, fees, hearts
 * and event goods that fly off, the bin, the candy at the guests' places, and a shake. An effect
 * that takes a callback runs it, or hands it on to the next flight, once its own move or delay has
 * ended. Nodes live in different trees, so places are exchanged in world space and turned into
 * that of layout_root_, which also carries the delays that must outlast a single coin. With a node
 * missing, the reward, fee and heart run the callback at once, while the event goods return
 * without it.
 */
#include "Core/GameAudioManager.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/AniTbl.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/MakingFood/GameMakingFood.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/Screen/Play/Game/GameContent.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/Play/Game/GoalFlights.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"

namespace {

// Names without a number count on from the one before: kDishSound is 106, kHeartSound 107 and
// kBinThudSound 301. A name put in between would shift those after it.
enum : EAudioId { kCoinSound = 105, kDishSound, kHeartSound, kBinOpensSound = 300, kBinThudSound };
enum : EChapterTrashAniType { kBinCloses, kBinOpens, kBinStands };

// Gives 0 when no chapter is loaded, and the callers pass that on as the animation id.
int BinAni(EChapterTrashAniType kind) {
    const ChapterInfo* chapter = Level().chapter_info();
    return chapter ? chapter->static_chapter()->trash_ani_id(kind) : 0;
}

}  // namespace

// --- A served dish

Ref<Node> GameContent::CreateSubstituteFood(GameMakingFood* slot, EFoodMissionPosType pos, int index) const {
    // Gives null when the slot is empty, the position has no order, or the clone fails. Callers
    // have to check.
    const GameFoodMission* order = Orders().GetPosMission(pos);
    const Ref<Node> copy =
        slot && order ? slot->CloneDisplayFood(order->GetAdjustMissionFood(index), {}) : nullptr;
    // Position 1 and index 0 give "SubstituteFood_1_0", so copies for different lines of an order
    // have different names.
    if (copy) copy->SetName("SubstituteFood_" + std::to_string(pos) + "_" + std::to_string(index));
    return copy;
}

// Moves a copy of the dish from its slot to its line in the order, then lets
// BingoMissionFoodComplete start the flight to the goal. Without a copy or a target it goes there
// directly, still with the callback.
void GameContent::BingoMissionFood(GameMakingFood* slot, EFoodMissionPosType pos, int index, Callback done) {
    constexpr float kMoveSecs = 0.1f, kShrinkSecs = 0.2f, kScale = 0.4f;
    const Ref<Node> copy = CreateSubstituteFood(slot, pos, index);
    // A copy exists only if CreateSubstituteFood found the order, so the order needs no second
    // check here.
    const Node* place = copy ? Orders().GetPosMission(pos)->GetMissionTipsDetail(index) : nullptr;
    if (!place) return BingoMissionFoodComplete(pos, index, std::move(done));
    // The copy becomes a child of layout_root_, so both ends of its path are converted from world
    // space into that node's space.
    copy->SetPosition(layout_root_->FromWorld(slot->GetWorldPosAR()));
    layout_root_->AddChild(copy);
    // The move takes 0.1 s and the shrinking 0.2 s, so the copy goes on shrinking in place before
    // the next step runs. RemoveSelf comes last because the sequence runs on the copy itself.
    copy->Run(Sequence({Together({MoveTo(layout_root_->FromWorld(place->AnchorToWorld()), kMoveSecs),
                                  ScaleTo(kScale, kShrinkSecs)}),
                        Call([=, this] { BingoMissionFoodComplete(pos, index, done); }), RemoveSelf()}));
}

// Only a level whose goal is dishes gets this flight. In others it returns without running the
// callback.
void GameContent::BingoMissionFoodComplete(EFoodMissionPosType pos, int index, Callback done) {
    constexpr int kDish = 20007;
    if (!Level().IsLevelObjectiveDish()) return;
    const GameFoodMission* order = Orders().GetPosMission(pos);
    const Node* place = order ? order->GetMissionTipsDetail(index) : nullptr;
    // If the order has gone in the meantime, the dish starts from a fixed point: on a design size
    // of 1000 by 800 that is (500, 600).
    FlyBentToGoal(kDish, place ? place->AnchorToWorld() : design_size() * Vec2{0.5f, 0.75f}, true, kDishSound,
                  std::move(done));
}

// --- What an order pays

void GameContent::HideRewards() {
    // This doesn't cancel a payment: the delay in GetReward runs on layout_root_, so its callback
    // still comes after the coin is hidden.
    for (GameAniObject& coin : reward_coins_) {
        coin.StopAll();
        coin.SetVisible(false);
    }
}

// Lays the coin down at the guest's position for half a second, then flies it to the goal or fades
// it. The callback moves the payment on, so a position that can't show a coin runs it at once.
void GameContent::GetReward(EFoodMissionPosType pos, int, Callback done, bool fly_icon) {
    constexpr float kLyingSecs = 0.5f, kFadeSecs = 0.2f;
    // The range is tested before the array is read, and the order of these conditions has to stay
    // so.
    if (pos < 0 || pos >= kMissionPositions || !reward_coins_[pos].node()) return Run(done);
    GameAniObject& coin = reward_coins_[pos];
    // In love and dish levels the coin stays hidden and silent, but the delay and the callback
    // still run.
    const bool is_shown = !Level().IsLevelObjectiveLove() && !Level().IsLevelObjectiveDish();
    // Each position has one coin that is used again for every guest, so what is left of the last
    // run is stopped and reset first.
    coin.StopAll();
    coin.GoInitial();
    coin.SetVisible(is_shown);
    if (Sprite* picture = GetChild<Sprite>(coin.node(), "coin")) {
        RefreshSpriteRes(picture, Level().GetLevelObjectiveIconRes());
        picture->SetSize(kGoalIconSize);
        SetShown(GetChild<Node>(picture, "prop"), Boosters().IsUsedProp(BoosterId::kDoubleIncome));
    }
    coin.PlayEditorAction(false);
    if (is_shown) Sounds().PlayEffect(kCoinSound);

    // The delay doesn't run on the coin: the next guest's coin would stop it, and this money would be lost.
    DelayTimeFunc(
        kLyingSecs,
        [&coin, fly_icon, done = std::move(done)] {
            // Without a flight the callback runs as the fade begins, not after its 0.2 s.
            if (!fly_icon) {
                Animations().FadeOutNode(coin.node(), kFadeSecs, {}, true, 0, true);
                return Run(done);
            }
            coin.SetVisible(false);
            FlyCoinToGoal(coin.GetWorldPos(), done);
        },
        layout_root_);
}

// Floats the amount up from the guest. The number is a copy owned by the HUD's tree, and this
// method removes it at the end.
void GameContent::GetFee(EFoodMissionPosType pos, int amount, Callback done,
                         std::function<void(Node*)> shown) {
    constexpr float kHoldSecs = 0.4f, kRise = 10, kHeight = 0.3f;
    const GameFoodMission* order = Orders().GetPosMission(pos);
    const Node* guest = order ? order->guest_node() : nullptr;
    // The number starts at the middle of the guest's width and 30% of the height: a guest of 100
    // by 200 gives (50, 60) in its own space. Without a guest or a HUD there is no number.
    Node* number = guest && Hud()
                       ? Hud()->CloneFeeNum(guest->ToWorld(guest->Size() * Vec2{0.5f, kHeight}), amount)
                       : nullptr;
    if (!number) return Run(done);
    Animations().NodeInOut(
        number, kHoldSecs,
        [number, done = std::move(done)] {
            // The callback runs while the number still exists; removal comes after it.
            Run(done);
            number->Remove();
        },
        true, kRise, true,
        [number, shown = std::move(shown)] {
            if (shown) shown(number);
        });
}

// The amount only decides whether a heart flies: 1 and 5 both send a single one, 0 sends none. The
// mark in the bubble is hidden, as the heart takes off from its place.
void GameContent::GetLove(Node* bubble, int amount, Callback done) {
    constexpr int kHeart = 20006;
    Node* mark = GetChild<Node>(bubble, "Image_mission/Image_bar/Image_fee");
    if (amount < 1 || !mark) return Run(done);
    mark->Hide();
    FlyBentToGoal(kHeart, mark->AnchorToWorld(), false, kHeartSound, std::move(done));
}

void GameContent::AddActivityGoods(int kind, Node* from, Callback done) {
    constexpr Vec2 kSize{80, 80};
    const ActivityInfo* event = Events().GetProgressGoodsActivity(false);
    // Goods of a kind the current event doesn't collect are ignored, and the callback isn't run
    // then.
    if (!event || !from || event->static_activity()->sub_type() != kind) return;
    if (event->Is(ActivityKinds::kLongCollects) && !event->IsRunning()) return;
    const Flyer flyer(event->GetElementRes(), from->ToWorld(from->Size() / 2), kSize);
    if (!flyer.node) return;
    Animations().FlyBendToNode(flyer.node, Hud()->goods_icon(), 0,
                               [node = flyer.node, done = std::move(done)] {
                                   // The callback goes first, so that goods it adds are in the
                                   // number shown next. The HUD is looked up anew each time, as it
                                   // may close during the flight.
                                   Run(done);
                                   if (Hud()) Hud()->RefreshActivityGoodsNum();
                                   if (Hud()) Hud()->EffectGoodsIcon();
                                   node->Remove();
                               });
}

// --- The bin

void GameContent::InitAniSpineTrash() {
    // A chapter's bin is either a spine animation in a holder node or, without that holder, an
    // armature. OpenTrash tells the two apart by spine_ani().
    Node* holder = GetChild<Node>(content_node_, "Node_ani_spine_trash", false);
    if (!holder) return trash_.InitAniObj(GetChild<Armature>(content_node_, "ani_trash"));
    trash_.InitSpineObj(SpineTools::SharedSpineTools()->AddAnimationAndPlay(BinAni(kBinStands), holder));
    holder->SetVisible(!trash_.is_node_null());
}

// A spine bin returns to standing when its opening has played out; an armature bin is closed by a
// timer after 0.5 s.
void GameContent::OpenTrash() {
    constexpr float kThudSecs = 0.3f, kOpenSecs = 0.5f;
    if (trash_.spine_ani()) {
        trash_.StopSpine();
        const Callback stand = [this] {
            // The zero delay lets the completion callback return before StopSpine ends the
            // animation that is reporting.
            trash_.RunLater(0, [this] {
                trash_.StopSpine();
                trash_.PlaySpine(BinAni(kBinStands));
            });
        };
        // An opening that can't be played would never complete, so the bin is put back to standing
        // here, without sounds.
        if (!trash_.PlaySpine(BinAni(kBinOpens), {.complete = stand}, false)) return stand();
    } else {
        // A second piece of rubbish during the opening changes nothing, so there is no second
        // closing timer and no doubled sound.
        if (trash_.IsCurrentAni(BinAni(kBinOpens))) return;
        trash_.PlayAni(BinAni(kBinOpens));
        trash_.RunLater(kOpenSecs, [this] { CloseTrash(); });
    }
    Sounds().PlayEffect(kBinOpensSound);
    DelayTimeFunc(
        kThudSecs, [] { Sounds().PlayEffect(kBinThudSound); }, layout_root_);
}

void GameContent::CloseTrash() { trash_.PlayAni(BinAni(kBinCloses)); }

// --- The candy

std::vector<Armature*> GameContent::SugarEffects() const {
    // The pointers are borrowed from the guests' places and are meant for use at once. Places
    // without an "ani" armature are left out.
    std::vector<Armature*> effects;
    for (Node* place : guests_.places)
        if (Armature* effect = GetChild<Armature>(place, "ani", false)) effects.push_back(effect);
    return effects;
}

void GameContent::ShowSugarEffect() {
    const GameFunctionProp* candy = Boosters().GetSugarProp();
    if (!candy) return;
    // Plays at each place that has the armature, whether or not a guest stands there.
    for (Armature* effect : SugarEffects())
        AnimationTools::SharedAnimationTools()->PlayAnimation(
            effect, candy->prop_info()->function_prop()->ani_scene_id());
}

void GameContent::HideSugarEffect() {
    for (Armature* effect : SugarEffects()) {
        effect->Stop();
        effect->Hide();
    }
}

void GameContent::AdjustSugarEffectPos() {
    // A height within the guest's place, the parent of the effect, not on the screen.
    constexpr float kHeadHeight = 176;
    for (Armature* effect : SugarEffects()) effect->SetY(kHeadHeight);
}

// --- The whole kitchen

void GameContent::Celebrate(Node* item) {
    constexpr int kReveal = 311001, kOrder = 10;
    constexpr EAudioId kUnlockSound = 109;
    if (!item) return;
    Animations().NodeCuteAppear(item, {}, 0, true);
    // The burst belongs at the middle of the item: for one of 80 by 60 that is (40, 30), converted
    // by way of world space.
    PlayEffectNode(layout_root_, kReveal, layout_root_->FromWorld(item->ToWorld(item->Size() / 2)), kOrder);
    Sounds().PlayEffect(kUnlockSound);
}

// Copies and bursts attached to layout_root_ shake along with the kitchen.
void GameContent::ShakeContent() { Animations().ShakeScreenNode(layout_root_, 0.2f, 0.4f, 0.03f); }
