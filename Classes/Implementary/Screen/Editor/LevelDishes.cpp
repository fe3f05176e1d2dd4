/*
 * Shows the dishes that the draft's orders draw from, in a panel that fades in and out, and the
 * orders themselves. Taps in the panel change the list of added dishes, which is stored in the
 * draft and reported through the changed callback; after that both source lists are filled anew.
 * RefreshMissions reads the dealt orders from Orders(), so it has to follow a deal or a shuffle.
 */
#include "Implementary/Screen/Editor/LevelDishes.h"

#include <algorithm>
#include <string>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Static/Core/StaticMainFoodTbl.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/MakingFood/Plate.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/Screen/Editor/LevelDraft.h"
#include "Implementary/Screen/Menu/Develop/DevColors.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/StagedFills.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

using namespace LevelColumns;
constexpr float kFadeSecs = 0.2f;

void DrawDish(Node* place, const MainFoodInfo& dish, bool is_new) {
    DrawLayers(place, dish.static_mainfood()->base_food_ids(), LayerLook::Served);
    place->SetColor(is_new ? DevColors::kPending : DevColors::kPlain);
}

}  // namespace

// The draft is held by reference and must outlive this object. A tap on the panel itself closes
// it, as its leave button does.
LevelDishes::LevelDishes(Widget* sources, ListView* orders, Widget* order, LevelDraft& draft,
                         LevelChanged changed)
    : sources_(sources), orders_(orders), order_(order), draft_(draft), changed_(std::move(changed)) {
    ClickListeners::AddTouchListenerNormal(sources_, [this] { ExitSrcList(); });
    ClickListeners::AddTouchListener(Find<Widget>(sources_, "Image_leave"), [this] { ExitSrcList(); });
}

// --- The dishes to draw from

void LevelDishes::EnterSrcList() {
    // A second tap while the panel is open must not start the fade again.
    if (IsShown(sources_)) return;
    Animations().FadeInNode(sources_, true, kFadeSecs);
    RefreshSrcFoods();
}

void LevelDishes::ExitSrcList() {
    if (IsShown(sources_)) Animations().FadeOutNode(sources_, kFadeSecs, {}, true, 0, true);
}

void LevelDishes::FillSource(Widget* cell, const MainFoodInfo& dish, bool is_new) const {
    ViewTexts::SetText(Find<Text>(cell, "Text_income"), "$" + std::to_string(dish.income()));
    ViewTexts::SetText(Find<Text>(cell, "Text_id"), "ID:" + std::to_string(dish.static_mainfood()->id()));
    DrawDish(Find(cell, "Panel_food"), dish, is_new);
}

void LevelDishes::RefreshSrcFoods() {
    const CustomLevelData& content = draft_.content();
    // Read anew on each tap, as a copy to edit, so earlier changes are kept.
    const auto added = [this] { return IntList(draft_.level().src_add_ids(draft_.grade())); };
    // Stores before reporting, so that the recomputing sees the new list. The cells are then
    // filled again, as the dishes and their crosses may differ.
    const auto store = [this](const IntList& dishes) {
        draft_.Set(kAddedDishes, dishes);
        changed_(LevelDraft::kAll, true);
        RefreshSrcFoods();
    };
    const auto list = [this](const char* name, int count, const std::function<void(int, Widget*)>& fill) {
        // The whole list is filled in one step; max makes the step size 1 instead of 0 for an
        // empty list.
        StagedFills::InitListItemsForSubstep(Find<ListView>(sources_, name),
                                             {.row = Find<Widget>(sources_, "Image_template_src"),
                                              .count = count,
                                              .per_step = std::max(count, 1),
                                              .interval = 0.02f,
                                              .fill =
                                                  [fill](int index, Widget* cell) {
                                                      fill(index, cell);
                                                      return true;
                                                  }},
                                             20, false);
    };
    // Each tap on the cross removes one copy of an added dish.
    list("ListView_src", content.GetSrcFoodsSize(), [=, this, &content](int index, Widget* cell) {
        const MainFoodInfo& dish = *content.GetSrcFood(index);
        const int id = dish.static_mainfood()->id();
        const bool is_new = content.IsSrcLevelNewFoodIndex(index);
        FillSource(cell, dish, is_new);
        auto* remove = Find<Widget>(cell, "Image_close");
        // Only a dish among the added ones can be taken out, and one that counts as new for the
        // level gets no cross even then.
        SetShown(remove, !is_new && draft_.level().exist_src_add_id(draft_.grade(), id));
        ClickListeners::AddTouchListener(remove, [=] {
            IntList dishes = added();
            // Erases the first match alone: removing 7 from 7, 9, 7 leaves 9, 7. The test matters
            // because erasing end() is undefined.
            if (const auto one = std::ranges::find(dishes, id); one != dishes.end()) dishes.erase(one);
            store(dishes);
        });
    });
    list("ListView_native", content.GetSrcNativeFoodsSize(), [=, this, &content](int index, Widget* cell) {
        const MainFoodInfo& dish = *content.GetSrcNativeFood(index);
        FillSource(cell, dish, false);
        SetShown(cell, {"Image_close"}, false);
        // Duplicates are allowed: each tap adds one more copy of the dish.
        ClickListeners::AddTouchListener(cell, [=, id = dish.static_mainfood()->id()] {
            IntList dishes = added();
            dishes.push_back(id);
            store(dishes);
        });
    });
}

// --- The orders

void LevelDishes::RefreshMissions(Callback done) {
    const int count = Orders().game_mission_size();
    // done must run here too, or a walk through a chapter would stop at a level without orders.
    if (count == 0) {
        orders_->RemoveItems();
        return Run(done);
    }
    // The more time lies between two guests, the wider is the gap between their orders.
    const auto [least, most] = CustomLevelData::GetAppearRange();
    const float appear = draft_.level().appear(draft_.grade());
    // Maps the range onto gaps of 10 to 60: with a range of 2 to 12 and a value of 7, the gap is
    // 10 + 50 * 5 / 10 = 35.
    const float margin = 10 + 50 * (appear - static_cast<float>(least)) / static_cast<float>(most - least);
    StagedFills::InitListItemsForSubstep(
        orders_,
        {.row = order_,
         .count = count,
         .per_step = count,
         .fill = [this](int index, Widget* cell) { return RefreshEachMission(index, cell); },
         .locate =
             [done] {
                 Run(done);
                 return 0;
             }},
        margin, false);
}

bool LevelDishes::RefreshEachMission(int position, Widget* cell) const {
    const GameFoodMission* order = Orders().game_mission(position);
    if (!order) return false;
    // Indexed by the number of dishes in the order; centres them in the cell.
    constexpr struct { float top, step; } kPlaces[] = {{180, 70}, {135, 0}, {165, 60}, {200, 65}};
    const int dishes = order->GetMissionFoodsSize();
    // The arrangements centre on height 135: one dish at 135, two at 165 and 105, three at 200,
    // 135 and 70. clamp keeps the index inside the table, whose first entry serves an order
    // without dishes.
    const auto [top, step] = kPlaces[std::clamp(dishes, 0, 3)];
    ViewTexts::SetText(Find<Text>(cell, "Text_index"), "Index:" + std::to_string(position));
    ViewTexts::SetText(Find<Text>(cell, "Image_income/Text_info"),
                       "$" + std::to_string(order->GetMissionIncome()));
    for (int i = 0; i < MissionFoods::kPlaces; ++i) {
        const std::string slot = std::to_string(i + 1);
        Node* food = Find(cell, "Panel_food" + slot);
        Text *income = Find<Text>(cell, "Text_income" + slot), *id = Find<Text>(cell, "Text_food" + slot);
        // Places beyond the order's dishes are hidden and then skipped, as the order has no dish
        // to draw there.
        SetShown({food, income, id}, i < dishes);
        if (i >= dishes) continue;
        const MainFoodInfo& dish = *order->GetMissionFood(i);
        // A new dish is tinted only in the first orders, as many as the level has new dishes: with
        // two, positions 0 and 1 can be tinted but 2 can't.
        DrawDish(food, dish,
                 position < draft_.content().GetSrcLevelNewFoodsNum() &&
                     draft_.content().IsSrcLevelNewFood(&dish, false));
        ViewTexts::SetText(income, "$" + std::to_string(dish.income()));
        ViewTexts::SetText(id, std::to_string(dish.static_mainfood()->id()));
        const float y = top - step * static_cast<float>(i);
        food->SetY(y);
        income->SetY(y - 10);
        id->SetY(y + 10);
    }
    return true;
}
