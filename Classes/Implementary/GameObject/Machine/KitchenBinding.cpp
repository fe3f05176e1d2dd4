/*
 * Walks through the chapter's base foods and the level's machines and gives each tile, machine and
 * slot the widget that bears its name. SlotsOf reduces a machine's row to one of five layouts;
 * InitChapterMachine and FindSlot both go by it, so pictures and slots follow the same scheme. A
 * machine gets its own widget before its slots are looked up, because some slots are found inside
 * the machine's picture.
 */
#include "Implementary/GameObject/Machine/KitchenBinding.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Machine/GameMachine.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/MakingFood/GameMakingFood.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Widget.h"

namespace {

enum class SlotForm { None, InEachPicture, First, Numbered, Beside };

// The tests run in order and the first that holds decides, so a row with several flags set gets
// the earlier layout. A process machine with none of the special flags ends as Numbered.
SlotForm SlotsOf(const StaticMachine& row) {
    if (row.is_process_machine()) {
        if (row.is_process_distributed_produce_machine()) return SlotForm::Beside;
        if (row.is_process_product_machine() || row.is_process_chain_nofailed_unlimited())
            return SlotForm::First;
        return row.is_process_distributed_machine() ? SlotForm::InEachPicture : SlotForm::Numbered;
    }
    if (row.is_product_machine()) {
        if (row.is_auto_product_just_distributed_machine()) return SlotForm::InEachPicture;
        if (row.is_product_multiple_machine()) return SlotForm::None;
        const bool inside = row.is_auto_product_machine() && !row.is_auto_product_match_machine() &&
                            !row.is_auto_product_auxiliary_machine();
        return inside ? SlotForm::Numbered : SlotForm::Beside;
    }
    return row.is_transfer_overall_machine() || row.is_vector_overall_machine() ? SlotForm::Beside
                                                                                : SlotForm::InEachPicture;
}

Widget* Find(Node* parent, const std::string& name) { return WidgetLookup::GetChild<Widget>(parent, name); }

void InitChapterBaseFood(Node* root, const ChapterInfo& chapter) {
    std::vector<BaseFoodInfo*> foods;
    chapter.GetDefaultBasefoods(foods);
    // An index of 0 leads to Panel_food_default_1. Foods without a tile in this level are skipped.
    for (const BaseFoodInfo* food : foods)
        if (GameBaseFood* tile = Kitchen::Tile(food->row().id()))
            tile->RefreshRes(
                Find(root, "Panel_food_default_" + std::to_string(chapter.GetBasefoodIndex(food) + 1)));
}

void InitChapterMachine(Node* root, GameMachine& machine, int number) {
    const std::string name = "Image_machine_" + std::to_string(number);
    if (SlotsOf(machine.row()) == SlotForm::InEachPicture) {
        machine.RefreshRes(Find(root, name + "_1"));
        // With a maximum of 3, picture _1 becomes the machine's own and _2 and _3 are added after
        // it in rising order, which lets FindSlot ask for a picture by place.
        for (int j = 2; j <= machine.machine_info()->GetMaxLevelMakingMaxNum(); ++j)
            machine.AddOtherRes(Find(root, name + "_" + std::to_string(j)));
    } else {
        machine.RefreshRes(Find(root, name));
    }
    // Runs last, when the machine already has its pictures.
    machine.CheckActive();
}

Widget* FindSlot(Node* root, GameMachine& machine, int place, const ChapterInfo& chapter) {
    const std::string j = std::to_string(place + 1);
    switch (SlotsOf(machine.row())) {
        case SlotForm::None:
            return nullptr;
        case SlotForm::InEachPicture:
            // The result of GetMachineObj is used unchecked, so InitChapterMachine must have run
            // for this machine first.
            return Find(machine.GetMachineObj(place)->node(), "Panel_item");
        case SlotForm::First:
            return place == 0 ? Find(machine.node(), "Panel_item") : nullptr;
        case SlotForm::Numbered:
            return Find(machine.node(), "Panel_item" + j);
        case SlotForm::Beside:
            // If the machine's first food has index 2, place 1 gives Panel_food_3_2.
            const int k = chapter.GetBasefoodIndex(machine.machine_info()->GetBaseFoodInfo()) + 1;
            return Find(root, "Panel_food_" + std::to_string(k) + "_" + j);
    }
    return nullptr;
}

}  // namespace

void InitChapterItems(Node* root) {
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    if (!chapter || !root) return;
    InitChapterBaseFood(root, *chapter);
    int number = 0;
    // The number counts up with the position in machines(), so the order of that list decides
    // which picture a machine gets.
    for (const Ref<GameMachine>& machine : Machines().machines()) {
        InitChapterMachine(root, *machine, ++number);
        for (int place = 0; place < machine->machine_info()->GetMaxLevelMakingMaxNum(); ++place)
            if (GameMakingFood* slot = machine->slot(place))
                slot->RefreshRes(FindSlot(root, *machine, place, *chapter));
    }
}
