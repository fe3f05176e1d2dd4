/*
 * Runs a counter of plates, from binding their widgets to choosing the plate for a dish. Tick puts
 * a container on empty plates of counters that fill themselves, and AutoProduce puts whole dishes
 * on plates. The helper then completes dishes through PlateHelper. Entries of places_ share their
 * index with the plates, but exist only once BindPlace has run for them, so code that takes a
 * place number checks the size first.
 */
#include "Implementary/GameObject/Machine/MatchMachine.h"

#include "Core/Common.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/CustomLevelData.h"
#include "Implementary/GameObject/Machine/HintBubble.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MachineEffect.h"
#include "Implementary/GameObject/MakingFood/MatchMakingFood.h"
#include "Implementary/GameObject/MakingFood/PlateHelper.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Files.h"
#include "engine/widgets/ImageView.h"

MatchMachine::MatchMachine(MachineInfo& info) : GameMachine(info) {}
MatchMachine::~MatchMachine() = default;

// --- On screen

void MatchMachine::BindPlace(Widget& view, int place) {
    constexpr int kOverFood = 100;
    // Cuts the list back to `place` entries so that the new one lands at that index. Places must
    // therefore be bound in rising order: binding 0, 1, 2 again rebuilds the list, while binding 0
    // alone drops the entries of 1 and 2.
    places_.resize(place);
    places_.push_back(
        {Make<MachineEffect>(view.Child("ani_prop")), Make<HintBubble>(view.Child("Panel_bubble"))});
    if (auto* image = dynamic_cast<ImageView*>(&view)) RefreshMirrorRes(*image);
    ShowAddImage(view);
    if (auto* front = view.ChildAs<ImageView>("Image_front")) {
        Kitchen::ShowPicture(front, AddRes());
        front->SetOrder(kOverFood);
    }
}

// In China every second plate of the first kitchen faces the other way, if there is a picture for it.
void MatchMachine::RefreshMirrorRes(ImageView& view) const {
    const StaticRes* res = machine_info()->GetCurRes();
    if (!res || row().chapter_id() != 1 || !row().is_match_machine() || !Channel().IsChinaChannel()) return;
    // Turns "plate.png" into "plate_mirror.png".
    const std::string mirrored = res->file().substr(0, res->file().rfind('.')) + "_mirror.png";
    // Takes the number after the last underscore: Image_machine_1_2 gives 2 and is mirrored,
    // Image_machine_1_3 is not. Text that does not start with a number gives 0, which counts as
    // even.
    const bool even = std::atoi(view.Name().c_str() + view.Name().rfind('_') + 1) % 2 == 0;
    if (even && Files::Get().FileExists(mirrored)) view.SetFile(mirrored);
}

void MatchMachine::OnMatched(GameMakingFood& slot, const BaseFoodInfo& food) {
    Kitchen::Bounce(GetMachineObj(slot.index()), 0.15f);
    Kitchen::PlaySound(food.row().audio_id());
}

void MatchMachine::ShowBubble(int place, const MainFoodInfo* dish) {
    if (place < std::ssize(places_) && places_[place].bubble) places_[place].bubble->Show(dish);
}

// --- The play

void MatchMachine::Reset() {
    for (const Place& place : places_) {
        // BindPlace makes leaf and bubble together, so this one test covers the bubble too.
        if (!place.leaf) continue;
        place.leaf->Play(0);
        place.bubble->Show(nullptr);
    }
}

void MatchMachine::Tick(float) {
    if (!FillsItself()) return;
    const BaseFoodList& foods = *PlayerLists::GetBaseFoodList();
    for (const GameMakingFood* plate : slots()) {
        if (!plate->IsEmpty()) continue;
        BaseFoodInfo* container = foods.GetVectorProcessBaseFood(Runtime().select_chapter_id_, row().id());
        // The second lookup is a fallback for when the first finds no container for this machine.
        if (!container)
            container = foods.GetVectorAotoProcessBaseFood(Runtime().select_chapter_id_, row().id());
        // A container that has just landed can make a dish possible, so the helper gets its chance
        // at once.
        if (MatchFood(container, plate->index())) CheckHelperMatch();
    }
}

bool MatchMachine::AutoProduce() {
    const CustomLevelData* play = LevelContent();
    std::vector<MainFoodInfo*> dishes;
    machine_info()->GetMatchMainFoodInfo(dishes, Runtime().enter_level_id_);
    // Keeps only dishes that the level's missions ask for. Without level content all of them go,
    // and the function returns false.
    std::erase_if(dishes, [&](MainFoodInfo* dish) {
        return !play || !Utils::ExistVectorElement(play->mission_foods(), dish);
    });
    if (dishes.empty()) return false;
    constexpr int kPlatesOfBinTutor = 2;
    const bool teaches_bin = Tutors().IsTutorRunning(TutorId::kDustbin);
    // The dishes are dealt out in turn: with 2 dishes, plates 0, 1 and 2 get the first, the second
    // and the first again. While the bin tutorial runs, only plates 0 and 1 are filled.
    for (auto* plate : slots<MatchMakingFood>())
        if (!teaches_bin || plate->index() < kPlatesOfBinTutor)
            plate->Product(*dishes[plate->index() % dishes.size()]);
    return true;
}

bool MatchMachine::CheckHelperMatch() {
    return row().is_match_machine() && PlateHelper::CompleteDishes(*this);
}

// --- Queries

int MatchMachine::getCurrentNoMatchMachineIndex() const {
    for (const GameMakingFood* plate : slots())
        if (plate->IsBaseFoodsNull()) return plate->index();
    return 0;
}

// Makes one pass with three outcomes. With `exact`, a plate that already carries the dish wins at
// once; without it, such plates are passed over. Otherwise the plate with the most fitting foods
// wins, and the earlier one on a tie: of plates holding 1, 2 and 2 fitting foods, the second is
// taken. If there is none, the first fresh plate is returned, or null.
GameMakingFood* MatchMachine::GetCanMatchFood(const MainFoodInfo* dish, bool exact) const {
    GameMakingFood *best = nullptr, *fresh = nullptr;
    for (GameMakingFood* plate : slots()) {
        if (plate->GetPlateDish() == dish) {
            if (exact) return plate;
            continue;
        }
        // On a counter that fills itself, Tick leaves hardly any plate empty, so a plate with a
        // single food counts as fresh there.
        const size_t foods = plate->plate().size();
        if (!fresh && (plate->is_state_empty() || (foods == 1 && FillsItself()))) fresh = plate;
        // A shelf takes only whole dishes: nothing is added to them there.
        if (exact && !row().is_vector_machine() && plate->CanMatchMainFood(dish) &&
            foods > (best ? best->plate().size() : 0))
            best = plate;
    }
    return best ? best : fresh;
}

int MatchMachine::GetIncludeBaseFoodNum(const GameBaseFood* food) const {
    return static_cast<int>(
        std::ranges::count_if(slots(), [&](const auto* plate) { return plate->ExistBaseFood(food->id()); }));
}

// --- Boosters

void MatchMachine::TriggerYeZi() {
    constexpr int kOverFood = 1000, kUnderFood = 1;
    const GameFunctionProp* booster = Boosters().GetDoubleFoodIncomeProp();
    if (!booster || !booster->IsAttachUsed() || !IsCondition()) return;
    const int ani = booster->prop_info()->function_prop()->ani_scene_id();
    for (int i = 0; i < capacity() && i < std::ssize(places_); ++i) {
        MachineEffect* leaf = places_[i].leaf;
        // The delay below is worked out from the armature, so a leaf without one is skipped.
        if (!leaf || !leaf->armature() || ani == 0) continue;
        leaf->Play(ani);
        leaf->GoZOrder(kOverFood);
        // The leaves drop below the food after 80 percent of the animation: at 1.6 seconds if it
        // lasts 2.
        leaf->RunLater(0.8f * Common::SharedAnimationTools()->GetAnimationDuration(leaf->armature(), ani),
                       [leaf] { leaf->GoZOrder(kUnderFood); });
    }
}

void MatchMachine::RunSubmitPropBuffTimer(float secs) {
    // Only the auto-fill kind is left out. A counter of the auto-basefood kind also fills itself,
    // yet it shows the timer.
    if (!row().is_auto_fill_match_machine()) EffectSubmitBuffTimer(secs);
}
