/*
 * Copies entries of the left list onto the HUD's root and tracks them in two lists: tags_ says
 * what is highlighted, copies_ holds the nodes. GetActionNode reuses the copy with the same tag or
 * makes one. Turning a tag off takes it out of tags_ but leaves its node; the nodes go together,
 * once no tag is left.
 */
#include "Implementary/Screen/Menu/Hud/HudHighlights.h"

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "engine/widgets/ScrollView.h"

bool HudHighlights::IsActivityNeedAni(int tag) const { return std::ranges::count(tags_, tag) > 0; }

Node* HudHighlights::GetActionNode(int tag) {
    for (const Ref<Node>& copy : copies_)
        if (copy->Tag() == tag) return copy;
    return HighlightOnActivityBtn(tag);
}

Node* HudHighlights::HighlightOnActivityBtn(int tag) {
    const HudSideList& list = hud_.activities.list();
    Widget* entry = tag == HudTag::kDailyTasks ? hud_.activities.AddDailyTaskEntranceNode() : list.Find(tag);
    if (!entry) {
        // An event without an entry in the list can still have the long-collect bar. The bar's own
        // icon is returned then, with nothing copied and no tag recorded.
        const ActivityInfo* activity = Events().activity(tag);
        const bool has_bar = activity && activity->IsRunning() && activity->Is(ActivityKinds::kLongCollects);
        return has_bar ? hud_.long_collect.icon() : nullptr;
    }
    // The copies stand where the list has its first entries when it isn't slid out.
    const float scale = hud_.adapter.scale(), height = entry->Size().y;
    // The new tag is added further down, so size() counts the earlier highlights: the first copy
    // sits 0.5 heights below the top, the second 1.5.
    const float below_top = height * (static_cast<float>(tags_.size()) + 0.5f);
    const Ref<Widget> copy = Copy(entry, tag);
    copy->SetScale(scale * entry->RestScale().x);
    copy->SetPosition(list.view()->Position().x * scale,
                      list.block()->Position().y + (list.view()->Box().Top() - below_top) * scale);
    copy->SetEnabled(false);
    hud_.root->AddChild(copy, 0);
    copies_.push_back(copy);
    if (!IsActivityNeedAni(tag)) tags_.push_back(tag);
    return copy.get();
}

void HudHighlights::HighlightOffActivityBtn(int tag) {
    std::erase(tags_, tag);
    if (tags_.empty()) ClearActionNode();
}

void HudHighlights::ClearActionNode() {
    // copies_ is emptied before the nodes are removed, so whatever Remove sets off finds no copy
    // on its way out.
    for (const Ref<Node>& copy : std::exchange(copies_, {})) copy->Remove();
    tags_.clear();
    if (shows_hud_) hud_.slides.Show(HudBlock::kAll, HudLayer::kUsual, true, false, {});
}
