// The row of things that a won level has brought.
#include "Core/Names/PictureIds.h"
#include "Implementary/Screen/Play/Result/ResultEvents.h"

#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Play/Result/CollectingEvents.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr int kBadgeIcon = 160008, kSkillIcon = 160010;

// Clones the board's "Image_star" as the pattern for an item. A `pop_delay` below 0, the default,
// leaves out the icon's entrance, while 0 would play it without a wait.
void AddCollectItem(Node* board, const StaticRes* icon, const std::string& text, float pop_delay = -1) {
    const Ref<Node> item = Find(board, "Image_star")->Clone();
    item->SetName("key");
    item->Show();
    Find(board, "ListView_collect")->AddChild(item);
    ViewImages::RefreshImageRes(Find<ImageView>(item, "Image_icon"), icon);
    ViewTexts::SetText(Find<Text>(item, "Text_value"), text);
    if (pop_delay >= 0) Animations().UIRewardBtnEaseIn(Find(item, "Image_icon"), pop_delay);
}

// Chest and gift exclude each other. A level that triggers a chest which isn't running shows
// neither, because the function returns before the gift is considered.
void AddChestOrGift(Node* board, const LevelInfo& level) {
    if (level.TriggerSurpriseChest()) {
        SurpriseChestList& chests = Chests();
        // Every chest type from gold upwards uses the gold chest's data, the lower ones the
        // ordinary chest's.
        const bool gold = level.surprise_chest_type >= ESurpriseChestType_Gold;
        SurpriseChestInfo* chest = gold ? chests.gold_chest() : chests.ordinary_chest();
        if (!chest->IsRunning()) return;
        AddCollectItem(board, chest->GetChestIcon(false), "");
    } else if (PlayerLists::GetLevelList()->HasAdGift()) {
        Node* gift = Find(board, "Node_gift");
        gift->Show();
        // The gift comes from 160 above its place in the layout, and the rocking is left to the
        // callback so that it doesn't disturb the way in.
        Animations().NodeIn(gift, gift->Position() + Vec2{0, 160}, gift->Position(), 0,
                            [gift] { Animations().RockNode(Find(gift, "Sprite_gift"), 4, true, 0.1f); });
    }
}

// The points count only in an activity level, while the cooking skill event exists and its ranking
// is active. Otherwise the result is 0, which ShowCollectedItems drops without adding an item.
int CookingSkillPoints() {
    const bool counts = Level().IsActivityLevel() &&
                        Events().GetProgressActivity(ActivityType::kCookingSkill) &&
                        CookingRivals().IsRankActive();
    if (!counts) return 0;
    // A win after a failure is worth a different constant than a win at the first try.
    return ConstantValue(Level().won_after_failure() ? ConstantId::kCookingSkillRetry
                                                     : ConstantId::kCookingSkillFirstTry);
}

}  // namespace

// The items stand in the order in which they are added here. The list is emptied first, so the
// board can be filled again for another level.
void ShowCollectedItems(Node* board) {
    const LevelInfo& level = *Level().level_info();
    auto* list = Find<ListView>(board, "ListView_collect");
    list->RemoveItems();
    if (level.key_got_this_play) AddCollectItem(board, FindRes(PictureId::kKey), "1", 0.2f);
    // Experience appears only while player levels are enabled, and neither for a level whose
    // progress is at its maximum nor for a hard one.
    if (User().is_enable_player_level_ && !level.IsLevelProgressMax() && !level.IsHardLevel())
        AddCollectItem(board, FindRes(PictureId::kExp), level.GetLevelExpStr(), 0.4f);
    AddChestOrGift(board, level);

    // Drops counts of 0, so callers needn't check. These items pass no delay and therefore appear
    // without popping in.
    const auto add_count = [board](int icon, int count) {
        if (count > 0) AddCollectItem(board, FindRes(icon), std::to_string(count));
    };
    add_count(kBadgeIcon, Level().GetChefRoadBadgeNum());
    for (const auto& [icon, count] : GoodsOfThisPlay()) add_count(icon, count);
    add_count(kSkillIcon, CookingSkillPoints());

    constexpr int kMostShown = 4, kItemStep = 110;
    constexpr float kRoomForGift = 50;
    const int count = list->Items();
    // An empty row has no effect behind it, and the layout below is skipped.
    Find(board, "Particle_effect")->SetVisible(count > 0);
    if (count == 0) return;
    // The row moves 50 to the left only when it has its full width and the gift is visible; a
    // shorter row stays in the middle.
    const bool is_beside_gift = count >= kMostShown && Find(board, "Node_gift")->Visible();
    list->SetX(list->Parent()->Size().x / 2 - (is_beside_gift ? kRoomForGift : 0));
    // The width covers four items at most: 2 items give 220 and 6 give 440. One margin is taken
    // off, because no gap follows the last item.
    list->SetSize(
        {static_cast<float>(std::min(count, kMostShown) * kItemStep) - list->Margin(), list->Size().y});
    // The positions have to be laid out for the new size before the list can jump to its start.
    list->LayOutNow();
    list->JumpTo({0, 0});
    // From here on only a row with more than four items is left. It jumps aside after 0.1 seconds
    // and glides back from 0.3 seconds on, which lets the player see that there is more to scroll
    // to.
    if (count <= kMostShown) return;
    ViewDelays::DelayTimeFunc(
        0.1f,
        [list] {
            list->JumpTo({100, 0});
        },
        list);
    ViewDelays::DelayTimeFunc(
        0.3f,
        [list] {
            list->ScrollTo({0, 0}, 0.6f);
        },
        list);
}
