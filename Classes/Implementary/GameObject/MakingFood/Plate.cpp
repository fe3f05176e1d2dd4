/*
 * Works out what a pile of base foods is and what it may become, and draws it. A Plate keeps its
 * foods in order of arrival and compares them with the dishes that the machine lists. CanPush
 * tries a food on a copy made by With, so a refused food leaves no trace. Layers turns the pile
 * into the list to draw, and DrawLayers puts such a list into the numbered images of a node.
 */
#include "Implementary/GameObject/MakingFood/Plate.h"

#include "Core/Names/TutorIds.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Machine/GameMachine.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/widgets/ImageView.h"

namespace {

using namespace Kitchen;

bool TeachesBin() { return Tutors().IsTutorRunning(TutorId::kDustbin); }

// An "auxiliary_same_pos" topping has a second picture, for plates that begin with the same food as the
// machine's first dish.
EPicture SamePositionFood(const StaticMachine& machine, const std::vector<int>& ids) {
    // A food lying alone keeps its usual picture; the second one needs at least two foods, the
    // first of them shared with that first dish.
    const MainFoodInfo* first = Dish(machine.food_id(0));
    return first && ids.size() > 1 && ids.front() == first->static_mainfood()->base_food_id(0) ? kCooking2nd
                                                                                               : kLayer;
}

const StaticRes* LayerPicture(const BaseFoodInfo& food, const std::vector<int>& ids, LayerLook look) {
    const StaticBaseFood& row = food.row();
    const GameMachine *stove = Machine(food.GetFoodProcessMachineID()),
                      *plates = Machine(food.GetFoodMatchMachineID());
    const bool charred = stove && stove->row().is_process_charred_machine();
    const bool bakes = row.is_vector_process() ||
                       (row.is_auxiliary() && !row.is_process_auxiliary() && !row.is_product_auxiliary() &&
                        row.machines_num() > 1 && row.machine_id(1) != 0);
    // The first rule that fits wins. While charring, food that bakes is shown as cooking, other
    // food of a charring machine as cooked, and the rest with its plain layer picture.
    if (look == LayerLook::Charring) return food.GetCurRes(bakes ? kCooking : charred ? kCooked : kLayer);
    if (look == LayerLook::Raw && bakes && !charred) return food.GetCurRes(kCooking);
    if (row.is_auxiliary_same_pos() && plates && plates->row().is_match_same_position_machine())
        return food.GetCurRes(SamePositionFood(plates->row(), ids));
    return look == LayerLook::Showcase ? food.GetLvMaxRes(kLayer) : food.GetCurRes(kLayer);
}

}  // namespace

Plate::Plate(const MainFoodInfo& dish) : ids_(dish.static_mainfood()->base_food_ids()) {
    // Recipes hold 0 for a free layer. Without these, {5, 0, 7} becomes {5, 7}, and size() counts
    // real foods only.
    std::erase(ids_, 0);
}

bool Plate::Has(int food) const { return Utils::ExistVectorElement(ids_, food); }

BaseFoodInfo* Plate::RawContainer() const {
    for (const int id : ids_)
        if (BaseFoodInfo* food = Food(id); food && food->row().is_vector_process()) return food;
    return nullptr;
}

int Plate::CheckMainFood(const StaticMachine& machine) const {
    // The tutorial has the player throw one plate away and serve the other, whatever they hold.
    constexpr int kDishOfBinTutor = 26;
    // The test for an empty plate comes before the tutorial's answer, so that even then an empty
    // plate is no dish.
    if (ids_.empty()) return 0;
    if (machine.is_match_machine() && TeachesBin()) return kDishOfBinTutor;
    for (const int id : machine.food_ids())
        if (const MainFoodInfo* dish = Dish(id); dish && dish->CheckBaseFoods(ids_)) return id;
    return 0;
}

bool Plate::LeadsToDish(const StaticMachine& machine) const {
    return std::ranges::any_of(machine.food_ids(),
                               [this](int id) { return Dish(id) && Dish(id)->ExistBaseFoods(ids_); });
}

bool Plate::CanPush(const StaticMachine& machine, int food) const {
    // A food can lie on a plate only once. Any first food passes here, so whether it can carry a
    // dish must be checked by the caller.
    if (Has(food)) return false;
    const Plate next = With(food);
    // Say the dishes are {1, 2} and {1, 2, 3}. On {1}, food 2 passes at once because it makes a
    // dish. Food 3 gives {1, 3}, which is none, so it needs a machine that fills in any order or a
    // food that goes with anything, and a dish that can still come of it.
    if (ids_.empty() || next.CheckMainFood(machine) != 0) return true;
    const bool in_any_order =
        machine.is_auto_fill_match_one_level_machine() && !machine.is_auto_order_fill__match_machine();
    return (in_any_order || (Food(food) && Food(food)->row().is_auxiliary_matchany())) &&
           next.LeadsToDish(machine);
}

Plate Plate::With(int food) const {
    Plate next = *this;
    next.ids_.push_back(food);
    return next;
}

std::vector<int> Plate::Layers(const StaticMachine& machine) const {
    // While the bin tutorial runs, CheckMainFood may name a dish that the foods don't make up, so
    // they are drawn as they arrived. The same happens to a pile that is no dish yet.
    const MainFoodInfo* dish = TeachesBin() ? nullptr : Dish(CheckMainFood(machine));
    return dish ? dish->static_mainfood()->base_food_ids() : ids_;
}

// --- On screen

std::vector<ImageView*> LayerImages(const Node* node) {
    std::vector<ImageView*> images;
    // Numbers start at 1 and the search ends at the first gap: with images 1, 2 and 4, only two
    // are found.
    while (auto* image =
               node ? node->ChildAs<ImageView>("Image_base_food_" + std::to_string(images.size() + 1))
                    : nullptr)
        images.push_back(image);
    return images;
}

void HideLayers(const Node* node) {
    for (ImageView* image : LayerImages(node)) image->Hide();
    if (Node* add = node ? node->Child("Image_add") : nullptr) add->Hide();
}

void DrawLayers(const Node* node, const std::vector<int>& ids, LayerLook look) {
    if (!node) return;
    // Everything is hidden first, since the loop shows only the layers it fills; layers of a
    // taller dish would otherwise remain.
    HideLayers(node);
    const std::vector<ImageView*> images = LayerImages(node);
    ImageView *single = node->ChildAs<ImageView>("Image_res"), *add = node->ChildAs<ImageView>("Image_add");
    std::optional<float> height;
    for (size_t i = 0; i < ids.size(); ++i) {
        ImageView* image = i < images.size() ? images[i] : single;
        const BaseFoodInfo* food = Food(ids[i]);
        // An id of 0 has no food, so its image stays hidden and the next layer takes the height
        // reached so far.
        if (!image || !food) continue;
        const StaticRes* res = LayerPicture(*food, ids, look);
        if (!res) LogFault("food %d has no picture for a dish", ids[i]);
        ShowPicture(image, res);
        image->SetOpacity(255);
        image->SetColor({});
        // The lowest layer keeps its place and the others are stacked on it. From y 10 with a
        // thickness of 6, the second lies at 16; if that is 4 thick, the third lies at 20.
        if (height) image->SetY(*height);
        height = image->Position().y + static_cast<float>(food->row().thickness());

        if (Node* saucer = node->Child("Image_di"); saucer && i == 0 && food->row().is_finished_has_add())
            saucer->Show();
        if (res && res->is_relevancy_id() && food->row().is_finished())
            ShowPicture(add, res->relevancy_res());
    }
    // The extra picture was hidden above, so it is visible only if a layer has just shown it, and
    // then the height has a value. It goes on top of the pile.
    if (add && add->Visible()) add->SetY(*height);
}
