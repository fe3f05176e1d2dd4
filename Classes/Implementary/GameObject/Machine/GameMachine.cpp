/*
 * Gives the kitchen machines their common behaviour: Create picks the subclass from the static
 * row, and RefreshRes and AddOtherRes tie the pictures to places. Pictures and slots are counted
 * separately: GetMachineSize tells how many places are drawn, capacity how many are open. Locks
 * are worked out from both, while matching goes through the open slots and reports each success to
 * the subclass by OnMatched.
 */
#include "Implementary/GameObject/Machine/GameMachine.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/Machine/ProductMachine.h"
#include "Implementary/GameObject/Machine/TransferMachine.h"
#include "Implementary/GameObject/Machine/VectorMachine.h"
#include "Implementary/GameObject/MakingFood/GameMakingFood.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/View/ViewBars.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"

namespace {

Node* LockOf(const GameObject& object) {
    return object.node() ? object.node()->Child("Image_lock") : nullptr;
}

void PlayBuffTimer(Node* node, float height_share, float secs) {
    // The dial's size is a share of the node's: on a node of 200 by 100, a height share of 0.45
    // gives 50 by 45.
    constexpr int kDial = 20042, kBack = 20043, kFront = 20041;
    if (node)
        ViewBars::PlayProgressTimerNode(node, kDial, kBack, kFront, node->Size() * Vec2{0.25f, height_share},
                                        secs);
}

}  // namespace

Ref<GameMachine> GameMachine::Create(MachineInfo& info) {
    const StaticMachine& row = info.row();
    if (row.is_match_machine()) return Make<MatchMachine>(info);
    if (row.is_product_machine()) return Make<ProductMachine>(info);
    if (row.is_process_machine()) return Make<ProcessMachine>(info);
    if (row.is_vector_machine()) return Make<VectorMachine>(info);
    if (row.is_transfer_machine()) return Make<TransferMachine>(info);
    LogFault("machine %d is of no known type", row.id());
    return {};
}

MatchMachine* GameMachine::match_machine() { return dynamic_cast<MatchMachine*>(this); }
ProcessMachine* GameMachine::process_machine() { return dynamic_cast<ProcessMachine*>(this); }
ProductMachine* GameMachine::product_machine() { return dynamic_cast<ProductMachine*>(this); }
VectorMachine* GameMachine::vector_machine() { return dynamic_cast<VectorMachine*>(this); }
TransferMachine* GameMachine::transfer_machine() { return dynamic_cast<TransferMachine*>(this); }

// --- Pictures

void GameMachine::RefreshRes(Widget* view) {
    ViewImages::RefreshImageRes(dynamic_cast<ImageView*>(view), info_.GetCurRes());
    // Drops the pictures of the further places, so RefreshRes has to come before the calls of
    // AddOtherRes.
    others_.clear();
    InitObj(view);
    if (view) BindPlace(*view, 0);
}

void GameMachine::AddOtherRes(Widget* view) {
    ViewImages::RefreshImageRes(dynamic_cast<ImageView*>(view), info_.GetCurRes());
    others_.emplace_back(Make<GameObject>())->InitObj(view);
    // The new picture is already counted here, so the first one added is bound as place 1.
    if (view) BindPlace(*view, GetMachineSize() - 1);
}

GameObject* GameMachine::GetMachineObj(int place) {
    // Place 1 is others_[0]. Past the last picture the result is null, except on an overall
    // transfer machine, which stands for all its places itself.
    if (place > 0 && place < GetMachineSize()) return others_[place - 1];
    return place == 0 || row().is_transfer_overall_machine() ? this : nullptr;
}

Node* GameMachine::touch_node() const {
    Node* area = node() ? node()->Child("Panel_touch") : nullptr;
    return area ? area : node();
}

void GameMachine::SetVisible(bool visible) {
    GameObject::SetVisible(visible);
    // The "_add" picture is a sibling, not a child, so hiding the machine's node wouldn't hide it.
    if (ImageView* add = Kitchen::ImageBeside(node(), "_add")) add->SetVisible(visible);
}

void GameMachine::Clear() {
    for (const Ref<GameObject>& other : others_) other->Clear();
    GameObject::Clear();
}

const StaticRes* GameMachine::AddRes() const {
    const StaticRes* res = info_.GetCurRes();
    return res ? res->relevancy_res() : nullptr;
}

void GameMachine::ShowAddImage(Widget& view) const {
    ImageView* add = view.ChildAs<ImageView>("Image_add");
    // A child named "Image_add" is preferred to the sibling. Without a picture to show, the image
    // is hidden.
    Kitchen::ShowPicture(add ? add : Kitchen::ImageBeside(&view, "_add"), AddRes());
}

void GameMachine::PlaySound(ESound sound) const { Kitchen::PlaySound(row().audio_id(sound)); }

// --- Slots

GameMakingFood* GameMachine::slot(int place) const { return Slots().game_makingfood(row().id(), place); }

int GameMachine::GetFreeNum() const {
    return static_cast<int>(std::ranges::count_if(slots(), &GameMakingFood::IsEmpty));
}

bool GameMachine::ExistFood() const { return !std::ranges::all_of(slots(), &GameMakingFood::is_state_empty); }

GameMakingFood* GameMachine::FindMatchSlot(const BaseFoodInfo* food) const {
    if (!food) return nullptr;
    // The walkthrough's slot wins even if an earlier one would take the food too, so that the dish
    // being taught gets it.
    if (GameMakingFood* taught = Kitchen::WalkthroughSlot(*this); taught && taught->CanMatch(*food))
        return taught;
    for (GameMakingFood* plate : slots())
        if (plate->CanMatch(*food)) return plate;
    return nullptr;
}

GameMakingFood* GameMachine::MatchFood(BaseFoodInfo* food) {
    GameMakingFood* plate = FindMatchSlot(food);
    return plate ? MatchFood(food, plate->index()) : nullptr;
}

GameMakingFood* GameMachine::MatchFood(BaseFoodInfo* food, int place) {
    // The walkthrough's slot is tried even if another place was asked for, so the slot returned
    // may not be the one at `place`. Match both tests and changes the slot; OnMatched therefore
    // runs only after it has succeeded.
    for (GameMakingFood* plate : {Kitchen::WalkthroughSlot(*this), slot(place)}) {
        if (!food || !plate || !plate->Match(*food)) continue;
        OnMatched(*plate, *food);
        return plate;
    }
    return nullptr;
}

bool GameMachine::GetConditionBaseFood(const GameBaseFood* topping, std::vector<GameBaseFood*>& out) const {
    const auto lacks_it = [&](GameMakingFood* plate) {
        // Only a plate that already holds a product and lacks this topping makes the hint useful.
        return plate->IsProduct() && !plate->ExistBaseFood(topping->id());
    };
    if (std::ranges::none_of(slots(), lacks_it)) return false;
    std::vector<BaseFoodInfo*> before;
    PlayerLists::GetMainFoodList()->GetChapterIncludeAuxiliaryBaseFoods(Runtime().select_chapter_id_,
                                                                        topping->id(), before);
    // Tiles are appended, and `out` isn't cleared first. Foods without a tile in this level are
    // skipped, so the result can be true with nothing added.
    for (const BaseFoodInfo* food : before)
        if (GameBaseFood* tile = Kitchen::Tile(food->row().id())) out.push_back(tile);
    return true;
}

float GameMachine::GetCurMakingTime() const {
    constexpr float kWhileTaught = 0.3f;
    // A making time of 10 seconds becomes 3 while it is being taught.
    return info_.GetCurMakingTime() * (Kitchen::IsTaught(info_) ? kWhileTaught : 1);
}

// --- Locks

bool GameMachine::IsCondition() const { return info_.CheckCondition(Runtime().enter_level_id_, 0); }

bool GameMachine::CheckActive() {
    const bool unlocked = IsCondition();
    // Must precede the hiding below, since RefreshLock shows an open machine that has no lock
    // picture. A new producer hidden here counts as locked in IsLock, which is how IsDisplayNew
    // recognises it.
    RefreshLock(!unlocked);
    if (IsVisible() && info_.is_game_new() && row().is_product_machine()) SetVisible(false);
    return unlocked;
}

void GameMachine::RefreshLock(bool locked) {
    for (int place = 0; place < GetMachineSize(); ++place) {
        GameObject& object = *GetMachineObj(place);
        // With three pictures and a capacity of 2, places 0 and 1 are open and place 2 is closed.
        // A closed place shows its lock if it has one; otherwise its whole picture disappears.
        const bool closed = locked || place >= capacity();
        if (Node* lock = LockOf(object))
            lock->SetVisible(closed);
        else
            object.SetVisible(!closed);
    }
}

bool GameMachine::IsLock() {
    for (int place = 0; place < GetMachineSize(); ++place) {
        const GameObject& object = *GetMachineObj(place);
        if (!object.node()) continue;
        const Node* lock = LockOf(object);
        // The first place that has a node decides for the whole machine; later ones may be closed
        // merely by capacity. Without any node the machine counts as not locked.
        return (lock && lock->Visible()) || !object.IsVisible();
    }
    return false;
}

bool GameMachine::IsDisplayNew() {
    return row().is_product_machine() && info_.is_game_new() && IsCondition() && IsLock();
}

// --- Boosters

void GameMachine::EffectChuShiProp(Node* clock) {
    constexpr int kChefsHat = 20106, kOverAll = 5000;
    if (!clock || !clock->Parent()) return;
    const auto hat = Make<Sprite>();
    ViewImages::RefreshSpriteResId(hat, kChefsHat);
    hat->SetScale(0);
    // The hat isn't a child of the clock, which may be hidden or shrink before the hat has gone.
    hat->SetPosition(clock->Position());
    clock->Parent()->AddChild(hat, kOverAll);
    // RemoveSelf has to come last: nothing here keeps the hat in order to remove it later.
    hat->Run(Sequence(
        {ScaleTo(0.4f, 0.33f, CircleOut), Wait(0.25f), MoveBy({0, 60}, 0.5f), FadeOut(0.4f), RemoveSelf()}));
}

void GameMachine::EffectHelperProp() {
    // The mark is added to the machine's parent, so it needs a position in the parent's space. The
    // initial one doesn't depend on a running animation.
    if (node()) Kitchen::ShowHelperMark(node()->Parent(), initial_pos(), 1);
}

void GameMachine::EffectChuShiBuffTimer(Node* node, float secs) { PlayBuffTimer(node, 0.25f, secs); }

void GameMachine::EffectSubmitBuffTimer(float secs) {
    // The capacity can exceed the number of pictures, and GetMachineObj may then return null.
    for (int place = 0; place < capacity(); ++place)
        if (GameObject* object = GetMachineObj(place)) PlayBuffTimer(object->node(), 0.45f, secs);
}
