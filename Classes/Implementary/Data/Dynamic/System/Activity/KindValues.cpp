#include "Implementary/Data/Dynamic/System/Activity/KindValues.h"

#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"

void KindValues::Store(int& field, int value) {
    field = value;
    Events().SaveActivities();
}
