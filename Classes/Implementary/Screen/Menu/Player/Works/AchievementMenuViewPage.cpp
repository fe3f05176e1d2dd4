// The page of all works.
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Level/StaticMapTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Menu/Develop/DevelopMenuView.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Player/Shared/WorkCard.h"
#include "Implementary/Screen/Menu/Player/Works/AchievementMenuView.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

bool AchievementMenuView::EnterChapterWork(Callback close) {
    // Wraps `close` so that the developer menu's steps are hidden on leaving, before the caller's
    // callback runs.
    const Callback left = [close = std::move(close)] {
        if (DevelopMenuView* menu = Views().GetExistDevelopMenuView()) menu->ShowWorkSteps(false);
        Run(close);
    };
    // The lists are checked before anything is shown, because LockItemUI and CheckNearlyRewardItem
    // use them without a check of their own.
    if (!entries_ || !cards_ || !ShowPopup("EnterChapterWork", left, kPage)) return false;
    // Goes through the close button, so both ways out share one handler.
    OnMaskTap([this] { close_ && close_->Press(); }, kPage);
    OnPress(close_, [this] { ExitChapterWork(); });
    OnClick(collect_all_, [this] {
        Economy().GetChapterWorkAllRewad({}, nullptr);
        RefreshChapterWorks(kFirstWithReward);
    });
    PopIn({}, close_);
    if (DevelopMenuView* menu = User().is_dev_ ? Views().GetDevelopMenuView() : nullptr)
        menu->ShowWorkSteps(true);
    RefreshChapterWorks(kFirstWithReward);
    return true;
}

void AchievementMenuView::RefreshChapterWorks(int entry) {
    if (!entries_ || !cards_) return;
    RuntimeManagers::SharedTutorManager()->FulfilTutor(TutorId::kOldChapterWork);
    // A single item means that only the general entry is there. Once cities have been added they
    // stay, so reopening the page doesn't list them twice.
    if (entries_->Items() == 1) ListCities();
    if (entry != kSameEntry) {
        // Turns an entry into a list position: city 0 becomes 1 and kGeneralEntry (-1) becomes 0.
        // If nothing can be collected, the search gives -1 and the general entry at 0 is used.
        const int position = entry == kFirstWithReward ? std::max(CheckNearlyRewardItem(), 0) : entry + 1;
        LockItemUI(position);
        // The jump is a percentage of the list: position 3 of 12 items gives 25.
        entries_->JumpTo({0, 100.f * static_cast<float>(position) / static_cast<float>(entries_->Items())});
    }
    CheckMarkIcon();
}

void AchievementMenuView::ListCities() {
    const Node* pattern = Find(panel(kPage), "Image_left_template");
    // Ids start at 1 and are taken without gaps, ending at the first city that is closed or not a
    // main map. With the general entry at 0, each city's position therefore equals its id.
    for (int id = 1; const MapInfo* city = PlayerLists::GetMapList()->map(id); ++id) {
        if (!pattern || !city->is_open || !city->static_map()->is_main_map()) break;
        const Ref<Node> entry = pattern->Clone();
        entry->Show();
        SetText(Find<Text>(entry.get(), "Text_name"), city->GetMapName());
        entries_->AddChild(entry);
        if (!city->HasNextMap()) break;
    }
    // Starts at 0 to include the general entry, which was in the list before the cities.
    for (int position = 0; position < entries_->Items(); ++position)
        AddTouchListener(entries_->Item(position), [=, this] { LockItemUI(position); });
}

void AchievementMenuView::LockItemUI(int position) {
    constexpr float kBetweenCards = 4;
    Widget* chosen = entries_->Item(position);
    if (!chosen) return;
    for (int each = 0; each < entries_->Items(); ++each) {
        // The chosen entry is disabled, so pressing it again doesn't rebuild its cards; the others
        // become available again.
        entries_->Item(each)->SetEnabled(each != position);
        SetShown(entries_->Item(each), {"Image_seleted"}, each == position);
    }
    Node* header = Find(panel(kPage), "Image_selected");
    SetShown(header, {"Image_icon_totoal"}, position == 0);
    SetShown(header, {"Image_icon_map"}, position != 0);
    // The header takes its name from the entry, so it needs no separate case for the general one.
    if (const Text* name = Find<Text>(chosen, "Text_name"))
        SetText(Find<Text>(header, "Text_name"), name->String());

    ChapterWorkList::Works works;
    ChapterWorks().GetIndexWorks(works, position, 0);
    SetShown(panel(kPage), {"Text_name_tip"}, works.empty());
    // The page is locked from payment until the reward is collected. Unlocking also refreshes the
    // marks, through SetLocked. WhileAlive covers a view that is gone by the time collecting ends.
    const WorkCardCalls calls{.paid = [this] { LockBtnsUI(); },
                              .collected = WhileAlive(this, [this] { UnlockBtnsUI(); })};
    // The card is a child of the row: lists number rows by their tags, and a card's tag is its work's id.
    const auto fill = [works, calls](int index, Widget* row) {
        FillWorkCard(Find(row, "Image_card"), *works[index], calls);
    };
    // `fill` holds its own copies of the works and the calls, so it can fill rows after this
    // method has returned.
    InitScrollDynamicItemsList(cards_, Find<Widget>(panel(kPage), "Image_template"),
                               {.count = static_cast<int>(works.size()), .fill = fill, .gap = kBetweenCards});
}

int AchievementMenuView::CheckNearlyRewardItem() const {
    for (int position = 0; position < entries_->Items(); ++position)
        if (ChapterWorks().GetIndexWorksGetRewardIndex(position) != -1) return position;
    return -1;
}

// Uses the same test as CheckNearlyRewardItem, so the first marked entry is the one that
// kFirstWithReward opens. The HUD's mark and the collect-all button are brought up to date along
// with it.
void AchievementMenuView::CheckMarkIcon() {
    for (int position = 0; position < entries_->Items(); ++position)
        SetShown(entries_->Item(position), {"Image_mark"},
                 ChapterWorks().GetIndexWorksGetRewardIndex(position) != -1);
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->CheckChapterWorksMark();
    if (collect_all_) collect_all_->SetEnabled(ChapterWorks().GetAllWorksGetRewardIndex() != -1);
}

void AchievementMenuView::SetLocked(bool locked) {
    // Locks the list as a whole, not its items, so the chosen entry stays disabled after
    // unlocking.
    for (Widget* widget : std::initializer_list<Widget*>{close_, entries_, cards_, collect_all_})
        if (widget) widget->SetEnabled(!locked);
    // Must follow the loop, which enables the collect-all button regardless; CheckMarkIcon
    // disables it again if there is nothing to collect.
    if (!locked) CheckMarkIcon();
}
