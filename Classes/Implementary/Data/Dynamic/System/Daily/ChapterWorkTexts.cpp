// The texts of a chapter work.
#include <algorithm>

#include "Core/Names/PictureIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticMainFoodTbl.h"
#include "Implementary/Data/Static/Player/StaticChapterWorkTbl.h"
#include "Shared/Tools/UtilsText.h"

namespace {

// For classes whose name getter has its own name; a missing object gives an empty text instead of
// a call on null.
template <class Info>
std::string NameOf(const Info* info, std::string (Info::*name)() const) {
    return info ? (info->*name)() : "";
}

// The same for classes that offer GetName. The number of arguments picks the overload.
template <class Item>
std::string NameOf(const Item* item) {
    return item ? item->GetName() : "";
}

std::string ChapterName(int id) {
    return NameOf(PlayerLists::GetChapterList()->chapter(id), &ChapterInfo::GetChapterName);
}

// What `key` refers to depends on the kind: a dish, a level, a chapter, a city or a piece of
// equipment. For chapters and cities, 0 means that no particular one is asked for, and a general
// text takes the name's place.
std::string KeyName(EChapterSubType kind, int key) {
    constexpr EStringId kAnywhere = 899;
    switch (kind) {
        case ChapterWorkKind::kDish:
            return StaticMainFoodTbl::SharedStaticMainFoodTbl()->GetFoodName(key);
        case ChapterWorkKind::kLevelGrade:
            return NameOf(PlayerLists::GetLevelList()->level(key), &LevelInfo::GetLevelNumber);
        case ChapterWorkKind::kChapterGrade:
        case ChapterWorkKind::kCombo:
        case ChapterWorkKind::kLove:
        case ChapterWorkKind::kFoodMade:
            return key == 0 ? Texts().str(kAnywhere) : ChapterName(key);
        case ChapterWorkKind::kBaseFoodGrade:
            return NameOf(PlayerLists::GetBaseFoodList()->basefood_info(key));
        case ChapterWorkKind::kMachineGrade:
            return NameOf(PlayerLists::GetMachineList()->machine_info(key));
        case ChapterWorkKind::kDecorationGrade:
            return NameOf(PlayerLists::GetDecorateList()->decorate_info(key));
        case ChapterWorkKind::kMapGrade:
            return key == 0 ? Texts().str(kAnywhere)
                            : NameOf(PlayerLists::GetMapList()->map(key), &MapInfo::GetMapName);
        // Other kinds have no key to name, so GetDescribe replaces their "#2" with nothing.
        default:
            return "";
    }
}

// Works of late chapters and cities have one name for all steps, and three texts to put it into: for the
// first, the second and all further steps. Returns the first text; 0: the name stands alone.
EStringId FrameOf(const StaticChapterWork& row, int step) {
    constexpr int kFirstLateChapter = 96, kFirstLateMap = 23;
    // The first three stand three IDs apart, just enough for their texts: dishes use 41220, 41221
    // and 41222, and levels begin at 41223.
    constexpr EStringId kDishes = 41220, kLevels = 41223, kLoves = 41226, kCity = 45069;
    // Cities have to be tested first: a city work with chapter 0 would otherwise drop out at the
    // next line, since 0 is below 96.
    if (row.type() == ChapterWorkKind::kMapGrade) return row.progress_id(step) >= kFirstLateMap ? kCity : 0;
    if (row.chapter_id() < kFirstLateChapter) return 0;
    return row.type() == ChapterWorkKind::kDish           ? kDishes
           : row.type() == ChapterWorkKind::kChapterGrade ? kLevels
           : row.type() == ChapterWorkKind::kLove         ? kLoves
                                                          : 0;
}

}  // namespace

const StaticRes* ChapterWorkInfo::GetChapterWorkIconRes() const {
    constexpr int kTrophy = 20053;
    // The picture IDs rise by one with each step from the bronze medal and stop at the trophy. A
    // negative step, which SetStep lets through, shows the trophy too.
    return FindRes(step_ >= 0 ? std::min(PictureId::kBronzeMedal + step_, kTrophy) : kTrophy);
}

std::string ChapterWorkInfo::GetName() const {
    // GetCurIndex stays on the last step once all are done, so a finished work keeps a valid name.
    const int step = GetCurIndex();
    const std::string name = Texts().str(row_->name_id(step));
    const EStringId frame = FrameOf(*row_, step);
    // At step 4 of a late dish work, min(4, 2) picks 41220 + 2 = 41222, the text for all steps
    // from the third on.
    return frame == 0 ? name : Texts().sign_str(frame + std::min(step, 2), name);
}

std::string ChapterWorkInfo::GetDescribe() const {
    const int step = GetCurIndex();
    // All steps share one description; only the number for "#1" and the key for "#2" change with
    // the step.
    std::string text = Texts().sign_str(row_->describe_id(), row_->progress_parm(step), "#1");
    // The replacement is made in `text` itself and also returned, which is why the result can be
    // dropped here and returned below.
    Utils::replace_all_distinct_str(text, "#2", KeyName(row_->type(), row_->progress_id(step)));
    return Utils::replace_all_distinct_str(text, "#3", ChapterName(row_->chapter_id()));
}

std::string ChapterWorkInfo::GetProgressStr() const {
    const std::string text = std::to_string(ShownProgress()) + " / " + std::to_string(GetProgressMax());
    if (!User().is_dev_) return text;
    // A work may have fewer names than steps; later steps then show the last one.
    const int name = EntryOr0(row_->name_ids(), std::min(GetCurIndex(), row_->name_id_size() - 1));
    // With ID 12, description 500, name 700 and a progress of 3 out of 10, developers see
    // "12-500-700---3 / 10", players only "3 / 10".
    return std::to_string(row_->id()) + "-" + std::to_string(row_->describe_id()) + "-" +
           std::to_string(name) + "---" + text;
}
