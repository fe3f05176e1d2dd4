// The home HUD's left list: events that run or come, the daily tasks, endless levels and the mini-game.
// Single parties stand in the lower right corner instead.
#pragma once

#include <string>

#include "Implementary/Screen/Menu/Hud/HudPart.h"
#include "Implementary/Screen/Menu/Hud/HudSideList.h"
#include "Implementary/Screen/Menu/Hud/LastWords.h"

class ActivityInfo;
class ChapterInfo;

class HudActivities : public HudPart {
public:
    static constexpr char kTipsName[] = "activity_tips";

    explicit HudActivities(HudParts& hud);

    void RefreshActivityList();
    void Clear();
    const HudSideList& list() const { return list_; }

    Node* GetActivityBtn(int id, bool without_tips) const;
    Node* GetActivityBtnByName(const std::string& name) const;
    static std::string HowToUnlock(const ActivityInfo& activity);  // empty: no level stands in its way
    void RefreshZillionaireProgress(ActivityInfo* activity);

    // --- Entries that belong to no event. Each function returns null if its entry can't be shown.
    Widget* AddDailyTaskEntranceNode();
    Widget* AddLevelsEndlessNode();
    Widget* AddMiniGameNode();
    Widget* AddMiniChapterNode(ChapterInfo* chapter);
    Widget* AddMiniEscapeNode(int puzzle, const StaticRes* icon, Callback play);

private:
    void Prune(const std::vector<ActivityInfo*>& offered);
    void AddActivityNode(ActivityInfo* activity);
    void AddActivityTips(ActivityInfo* activity);
    void AddProgressEntry(ActivityInfo* activity);
    static void RefreshActivityTime(ActivityInfo* activity, Text* text);
    void Put(Ref<Widget> entry, ActivityInfo* activity);
    static void AddBadgeIcon(Node* entry);
    void AdjustActivityListLayout();

    Widget* AddFixedEntry(int tag, int order, int icon, Callback open);
    Widget* AddPlainEntry(int tag, const StaticRes* icon, Callback open);

    HudSideList list_;
    LastWords last_words_;
    Widget *template_ = nullptr, *progress_template_ = nullptr;
};
