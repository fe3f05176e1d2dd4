#include "Implementary/Screen/Menu/Map/Chapter/SideButtons.h"

#include <algorithm>

#include "Core/Continuations.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/LevelsGiftMenuView.h"
#include "Implementary/Screen/Menu/Map/Shared/MapDoors.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"
#include "engine/widgets/Widget.h"

struct SideButtons::EventButton {
    const char* widget;
    EActivityType kind;
    bool returns_after_go = false;  // else the menu's go button leads the player on by itself
    ActivityReason reason = ActivityReason::Entry;
};

namespace {

using EventButton = SideButtons::EventButton;

constexpr EActivityType kMysticShop = -1;  // no event, but it stands among them
constexpr char kColumn[] = "Panel_activity_btn_container";
// From below.
constexpr EventButton kButtons[] = {
    {"Panel_activity_template", ActivityType::kWinningStreak},
    {"Image_chef_race", ActivityType::kChefRace},
    {"Panel_gift_template", kMysticShop},
    {"Image_perfect_coloring_activity", ActivityType::kPerfectColoring},
    {"Image_treasure_chest_activity", ActivityType::kTreasureChest},
    {"Image_goods_activity", ActivityType::kGoods, true},
    {"Image_drive_in_activity", ActivityType::kDriveIn, true},
    {"Image_fast_cooking_activity", ActivityType::kFastCooking, true},
    {"Image_motor_boat_race_activity", ActivityType::kMotorBoatRace},
    {"Image_levels_activity", ActivityType::kLevels, false, ActivityReason::Help},
    {"Image_flower_master_activity", ActivityType::kFlowerMaster, true},
    {"Image_pond_treasure_activity", ActivityType::kPondTreasure}};
constexpr EventButton kLottery{"Panel_lottery_activity", ActivityType::kLottery};  // alone on the left

ActivityInfo* EventOf(const EventButton& button) {
    const ActivityList& events = *PlayerLists::GetActivityList();
    if (button.kind == kMysticShop) return nullptr;
    if (button.kind == ActivityType::kGoods) return events.GetProgressGoodsActivity(true);
    if (button.kind == ActivityType::kFlowerMaster) return events.GetRunningFlowerMasterActivity();
    ActivityInfo* event = events.GetProgressActivity(button.kind);
    if (event && button.kind == ActivityType::kMotorBoatRace && !event->IsMotorBoatRaceMatched())
        return nullptr;
    if (event && button.kind == ActivityType::kPondTreasure && !event->IsPondTreasureMatched())
        return nullptr;
    return event;
}

// The value may pass the last objective: "35/30".
std::pair<int, int> ProgressOf(const ActivityInfo& event) {
    if (event.Is(ActivityType::kMotorBoatRace))
        return {event.GetMotorBoatRaceCurStageProgress(), event.GetMotorBoatRaceCurStageLevelNum()};
    if (event.Is(ActivityType::kDriveIn)) {
        const int orders = event.GetObjectiveSize() / 2;
        return {std::min(event.custom_data(), orders), orders};
    }
    for (int index = 0; index < event.GetObjectiveSize(); ++index)
        if (const int objective = event.static_activity()->objective(index); objective > event.progress())
            return {event.progress(), objective};
    return {event.progress(), event.GetLastObjective()};
}

void ShowTime(Node* button, const std::string& time) {
    ViewTexts::SetText(Find<Text>(button, "Image_time/Text_time"), time);
}

}  // namespace

SideButtons::SideButtons(GameChapterView& view) : ChapterPart(view) {
    for (const EventButton& button : kButtons)
        AddTouchListener(ButtonOf(button), [this, &button] { OpenEvent(button); });
    AddTouchListener(ButtonOf(kLottery), [this] { OpenEvent(kLottery); });
    AddTouchListener(dynamic_cast<Widget*>(view.FindWidget("Image_monthcard_bg")),
                     [this] { OpenMonthCard(); });
    AddTouchListener(dynamic_cast<Widget*>(view.FindWidget("Panel_levels_gift")),
                     [this] { OpenLevelsGift(); });
}

Widget* SideButtons::ButtonOf(const EventButton& button) const {
    return Find<Widget>(view_.FindWidget(&button == &kLottery ? "Panel_activity_btn_container_l" : kColumn),
                        button.widget);
}

void SideButtons::Refresh() const {
    constexpr float kFirst = 100, kPitch = 156, kWithoutShrinking = 3.5f;
    float shown = 0;
    for (const EventButton& entry : kButtons) {
        Widget* button = ButtonOf(entry);
        const ActivityInfo* event = EventOf(entry);
        MysticShopInfo& shop = *PlayerLists::GetMysticShopInfo();
        const bool has_shop = entry.kind == kMysticShop && Channel().IsChinaChannel() && shop.CheckLife();
        button->SetVisible(event || has_shop);
        if (!button->Visible()) continue;
        button->SetY(kFirst + kPitch * shown++);
        ShowTime(button, event ? event->GetCurLeftTimeStr() : shop.GetCurMysticShopLeftTimeStr());
        if (event && button->Child("Image_progress_bg"))
            RefreshActivityProgress(*event, button);
        else if (event)
            RefreshImageRes(Find<ImageView>(button, "Image_icon"), event->GetIconRes());
    }
    view_.FindWidget(kColumn)->SetScale(kWithoutShrinking / std::max(shown, kWithoutShrinking));
    RefreshLottery();
    RefreshLevelsGift();
    view_.FindWidget("Image_monthcard_bg")->SetVisible(Channel().IsChinaChannel() && User().has_month_card_);
}

void SideButtons::RefreshActivityProgress(const ActivityInfo& event, Node* button) {
    constexpr int kFlowerBud = 134018, kFlowerStages = 3;
    if (event.Is(ActivityType::kFlowerMaster)) {
        const int stage = event.GetCurProgressRunningIndex();
        RefreshImageResId(Find<ImageView>(button, "Image_icon"),
                          kFlowerBud + (stage <= kFlowerStages ? stage : 0));
    }
    const auto [value, target] = ProgressOf(event);
    Node* bar = Find(button, "Image_progress_bg");
    Find<LoadingBar>(bar, "LoadingBar_progress")
        ->SetPercent(100 * static_cast<float>(value) / static_cast<float>(std::max(target, 1)));
    SetText(Find<Text>(bar, "Text_progress"), std::to_string(value) + "/" + std::to_string(target));
    SetShown(bar, {"Image_reward"}, event.CanGetReward());
}

void SideButtons::RefreshLottery() const {
    const ActivityInfo* event = EventOf(kLottery);
    ButtonOf(kLottery)->SetVisible(event != nullptr);
    if (!event) return;
    const LotteryList& lottery = *PlayerLists::GetLotteryList();
    ShowTime(ButtonOf(kLottery),
             lottery.IsAlive() ? lottery.GetCurOverLeftTimeStr() : event->GetCurLeftTimeStr());
}

void SideButtons::RefreshLevelsGift() const {
    constexpr float kScale = 0.4f;
    const LevelsGiftInfo& gift = *PlayerLists::GetLevelsGiftInfo();
    Node* button = view_.FindWidget("Panel_levels_gift");
    button->SetVisible(gift.IsLevelGiftRunning());
    if (!button->Visible()) return;
    SetText(Find<Text>(button, "Image_num/Text_num"), gift.GetLevelsGiftProgressStr());
    Sprite* icon = Find<Sprite>(button, "Sprite_gift");
    const Vec2 size = icon->Size();
    RefreshSpriteRes(icon, gift.GetGiftIcon());
    icon->StopAllActions();
    icon->SetSize(size);
    icon->SetScale(kScale);
    icon->SetRotation(0);
    if (gift.CanGetReward())
        Animations().RockNode(icon, 4, true, 0.1f);
    else
        Animations().ScaleNode(icon, 0.9f * kScale, kScale, 1.2f, true);
}

void SideButtons::OpenEvent(const EventButton& button) const {
    if (button.kind == kMysticShop) MapDoors::OpenMysticShop();  // over the chapter screen
    ActivityInfo* event = EventOf(button);
    if (!event || !ActivityMenus::Has(event)) return;
    view_.ExitChapterInfo([&button, event = Ref<ActivityInfo>(event), back = ComeBack()] {
        const Continuations ways{.next = back, .finish = button.returns_after_go ? back : Callback([] {})};
        if (!ActivityMenus::Open({.reason = button.reason, .activity = event, .then = ways})) back();
    });
}

void SideButtons::OpenMonthCard() const {
    if (!MapDoors::HasMonthCard()) return;
    view_.ExitChapterInfo([back = ComeBack()] {
        if (!MapDoors::OpenMonthCard(back)) back();
    });
}

void SideButtons::OpenLevelsGift() const {
    view_.ExitChapterInfo([] {
        if (Runtime().CheckLevelsGiftReward({})) return;
        if (LevelsGiftMenuView* menu = Views().GetLevelsGiftMenuView()) menu->EnterGiftMenu();
    });
}
