/*
 * Lets a developer run one party event at a time from a list that opens and closes on a tap. The
 * id of the chosen party is kept in the user's data, and both the colours and the taps go by it.
 * Choosing a party first ends the one that runs, and so does turning the switch off, so two never
 * run side by side through this list.
 */
#include "Implementary/Screen/Menu/Develop/DevParties.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/Menu/Develop/DevColors.h"
#include "Implementary/Screen/Menu/Develop/DevelopMenuView.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

// A party needs a single chapter that is open and has at least one level; otherwise there would be
// nothing to play.
bool IsPlayable(const ActivityInfo& party) {
    const ChapterInfo* chapter = party.GetSinglePartyChapter();
    return chapter && chapter->static_chapter()->is_open() && chapter->GetLevelSize() > 0;
}

Color ColorOf(const ActivityInfo& party) {
    // Asked first, so the running party keeps its colour even if its chapter isn't playable.
    if (User().IsDevParty(party.GetActivityID())) return DevColors::kChosen;
    return IsPlayable(party) ? DevColors::kPlain : DevColors::kClosed;
}

void EndRunning() {
    if (!User().ExsitDevParty()) return;
    // The party is looked up before the id is cleared, as the id is the only way to find it. It
    // can be null if the list no longer has it; the id is cleared all the same.
    ActivityInfo* party = Events().activity(User().dev_party_id_);
    User().ClearCurDevPartyId();
    if (party) party->EndLife(true);
}

// Works as a toggle. While party 7 runs, a tap on 7 just ends it, and a tap on 9 ends 7 and starts
// 9. A tap on an unplayable party changes nothing, so the running one goes on.
void Choose(ActivityInfo& party) {
    if (!IsPlayable(party)) return;
    // Must be read before EndRunning, which clears the id that it compares with.
    const bool was_chosen = User().IsDevParty(party.GetActivityID());
    EndRunning();
    if (was_chosen) return;
    User().SetCurDevPartyId(party.GetActivityID());
    party.StartLife();
    ActivityHud::RefreshList();
}

void FillList(ListView* list, Widget* row) {
    list->Show();
    const ActivityList::Activities parties = Events().GetActivities(ActivityKinds::kParties);
    // Repaints all items and not just the tapped one, since a choice can also take the mark from
    // another party. It finds each party by the item's tag.
    const auto paint = [list] {
        for (int i = 0; i < list->Items(); ++i)
            if (const ActivityInfo* party = Events().activity(list->Item(i)->Tag()))
                Find<Text>(list->Item(i), "Text_info")->SetTextColor(ColorOf(*party));
    };
    const auto fill = [parties, paint](int index, Widget* cell) {
        ActivityInfo* party = parties[index];
        // The tag is what paint looks the party up by; without it the colours couldn't follow a
        // choice.
        cell->SetTag(party->GetActivityID());
        Text* name = Find<Text>(cell, "Text_info");
        ViewTexts::SetText(name, party->static_activity()->name());
        name->SetTextColor(ColorOf(*party));
        ClickListeners::AddTouchListener(cell, [party, paint] {
            Choose(*party);
            paint();
        });
        return true;
    };
    StagedFills::InitListItemsForSubstep(
        list, {.row = row, .count = static_cast<int>(parties.size()), .per_step = 6, .fill = fill}, 10,
        false);
}

}  // namespace

void DevParties::Refresh(DevelopMenuView& menu) {
    auto* opener = Find<Widget>(menu.page(), "Panel_party_list");
    auto* list = Find<ListView>(menu.page(), "ListView_party_list");
    auto* row = Find<Widget>(menu.page(), "Panel_party_template");
    if (!opener || !list || !row) return;
    SetShown(opener, User().is_dev_party_);
    // Starts closed. The row is only the pattern for the list's items and is never shown itself.
    SetShown({list, row}, false);
    menu.AddTouchListener(opener, [list, row] { IsShown(list) ? list->Hide() : FillList(list, row); });
}

void DevParties::Turn(DevelopMenuView& menu, bool on) {
    SetShown(menu.page(), {"Panel_party_list"}, on);
    if (on) return;
    HideAll(menu.page(), {"ListView_party_list"});
    EndRunning();
}
