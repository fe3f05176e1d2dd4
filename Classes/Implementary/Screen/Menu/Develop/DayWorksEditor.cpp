/*
 * Puts the first daily tasks and the day of their cycle into text fields, and lets a button beside
 * a field write the typed number back. Show is the common path: it fills the field, then binds the
 * button to the value's `take`, after which the task list is saved. Rows are found by number, so
 * Text_task1 shows tasks[0].
 */
#include "Implementary/Screen/Menu/Develop/DayWorksEditor.h"

#include <string>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/widgets/TextField.h"

namespace {

// A number that can be typed, and the button that takes it.
struct WorkValue {
    const char *field, *button;
    int shown, digits;
    std::function<void(int typed)> take;
};

void Show(Widget* row, const WorkValue& value) {
    auto* field = Find<TextField>(row, value.field);
    if (!field) return;
    field->SetMaxLength(value.digits);
    field->SetString(std::to_string(value.shown));
    // `take` is copied, because the WorkValue is a temporary that is gone when the button is
    // clicked.
    ClickListeners::AddClickListener(Find<Widget>(row, value.button), [field, take = value.take] {
        take(Utils::ToInt(field->String()));
        DailyTasks().SaveDailyTaskInfo();
    });
}

void ChangeTask(DailyTaskInfo& task, int id) {
    const StaticDayWork* row = StaticDayWorkTbl::SharedStaticDayWorkTbl()->static_daywork(id);
    if (!row) return Say("No daily task has the id " + std::to_string(id) + ".");
    // Confirming the id already shown leaves the task as it is.
    if (row != task.static_daywork()) task.Reset(row);
}

}  // namespace

void FillDayWorks(Widget* box) {
    const DailyTaskList::Tasks& tasks = DailyTasks().tasks();
    for (int i = 0; i < DailyTaskList::kActive && i < static_cast<int>(tasks.size()); ++i) {
        // The lambdas below copy this Ref, so the task lives as long as they do, even if the list
        // drops it.
        const Ref<DailyTaskInfo> task = tasks[i];
        auto* row = Find<Widget>(box, "Text_task" + std::to_string(i + 1));
        Show(row, {"TextField_taskId", "Button_changeTask", task->static_daywork()->id(), 4,
                   [task](int id) { ChangeTask(*task, id); }});
        // UpdateProgress gets the difference, worked out at the click: with a progress of 3,
        // typing 5 passes 2 and typing 1 passes -2.
        Show(row, {"TextField_progress", "Button_changeProgress", task->progress(), 5,
                   [task](int progress) { task->UpdateProgress(progress - task->progress()); }});
    }
    if (tasks.empty()) return;
    Show(Find<Widget>(box, "Text_23"),
         {"TextField_cycleDay", "Button_changeCycleDay", DailyTasks().cycle_day(), 5,
          [](int day) { DailyTasks().ChangeTaskCycleDayValForGM(day); }});
    // The new day brings other tasks: the rows are filled again.
    ClickListeners::AddClickListener(Find<Widget>(box, "Button_beginNewDay"), [box] {
        DailyTasks().BeginNewDayTask();
        FillDayWorks(box);
    });
}
