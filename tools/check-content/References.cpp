// Checks that ids lead to rows of other tables, and that named files exist.
#include <algorithm>

#include "Content.h"
#include "Implementary/Data/Static/Assets/AudioTbl.h"
#include "Implementary/Data/Static/Assets/LoadResTbl.h"
#include "Implementary/Data/Static/Core/StaticMachineTbl.h"
#include "engine/base/Files.h"

namespace {

// Columns that hold ids of the target, alone or in lists; 0 and less mean none.
struct Reference {
    // The table that must have a row for each id.
    const char* target;
    std::vector<std::string> columns;
    std::vector<std::string> tables = {};  // empty: in every table
};
// Column names must match exactly: one that no table has yields no numbers and is passed over in
// silence. A target may have several entries, and an entry names its tables where the column is to
// be checked only there, as with "PropID". References whose target depends on another column are
// handled in CheckReferences.
const Reference kReferences[] = {
    {"GameStringTbl",
     {"NameID", "MapNameID", "ChapterNameID", "LevelNameID", "DescribeID", "DescID", "TipsID", "Title",
      "SubTitle1", "SubDesc1", "TitleID", "TextID", "TitleIds", "TextIds", "MailTitle", "MailContent"}},
    {"StaticResTbl",
     {"IconID", "ResID", "ResIds", "HeadIconID", "CoinIconID", "ObjectiveIconID", "ElementID", "PhotoIconID",
      "PhotoResID", "TipsResIds", "RelevancyID"}},
    {"AudioTbl", {"BGMID", "AudioID", "AudioIds"}},
    {"AniTbl", {"AniID", "AniIds", "TrashAniIds", "Cloth_AniIds"}},
    {"StaticShopTbl", {"ShopItemID", "ShopItemIds", "TargetsIds", "PreferIds"}},
    {"StaticEconomyTbl", {"EconomyID", "EconomyRangeIds"}},
    {"StaticRewardTbl", {"RewardID", "RewardId", "LevelReward", "ChapterReward"}},
    {"FunctionPropTbl", {"RewardPropIds"}},
    {"FunctionPropTbl", {"PropID"}, {"StaticCouponShopTbl"}},
    {"StaticPurchaseTbl", {"GiftPurchaseIds", "PurchaseId"}},
    {"StaticRewardTbl", {"AddRewardId"}},
    {"StaticResTbl", {"GiftIconID"}},
    {"GameStringTbl", {"GiftNameID", "ContentID"}},
    {"StaticMapTbl", {"MapID", "NextMapID"}},
    {"StaticChapterTbl", {"ChapterIds"}, {"StaticMapTbl"}},
    {"StaticChapterTbl",
     {"ChapterID"},
     {"StaticLevelTbl", "StaticMachineTbl", "StaticBaseFoodTbl", "StaticMainFoodTbl"}},
    {"StaticChapterTbl",
     {"Party5ChapterID", "Party5eChapterID", "Party9ChapterID", "Party15ChapterID", "MiniChapterID"}},
    {"StaticLevelTbl", {"LevelIds", "HardLevelID", "LevelIDLimit"}},
    {"StaticMachineTbl", {"MachineID"}},
    {"StaticBaseFoodTbl", {"BaseFoodIds", "LevelSrcLimit"}},
    {"StaticMainFoodTbl", {"ReplaceID", "MainFoodTutorId", "SrcAddIds"}},
    {"StaticRoleTbl", {"RoleID", "RoleIds"}},
    {"StaticClothTbl", {"ClothIds"}},
    {"StaticChapterTbl", {"KitchenID"}},
    {"GameStringTbl", {"ActivityNameID", "ActivityTipsID"}},
    {"StaticResTbl", {"ElementResID"}},
    {"StaticLevelTbl", {"ProgressLevelLimit"}},
    {"StaticGiftTbl", {"GiftIds"}, {"StaticActivityTbl"}},
    {"NotificationTbl", {"NotifyIds"}},
    {"StaticViewTbl", {"ViewID"}},
    {"LoadResTbl", {"Edit", "Bg", "Load"}, {"StaticViewTbl"}},
};

void Check(Content& content, const std::string& table, int id, const char* column, const char* target,
           int wanted) {
    // Skips 0 and negative numbers, so callers can pass a column's value as it is.
    if (wanted > 0 && !content.Has(target, wanted))
        content.Fault(table, id, "\"%s\" names %d, which %s lacks", column, wanted, target);
}

// Rewards and shop items lead to objects of several tables.
const char* TableOfReward(int type) {
    // Takes the "Type" of a reward. A null result means that its object isn't looked up.
    switch (type) {
        case 13:
            return "StaticRoleTbl";
        case 14:
            return "StaticClothTbl";
        case 15:
            return "StaticHeadTbl";
        case 19:
            return "StaticHeadFrameTbl";
        default:
            return nullptr;
    }
}
const char* TableOfObject(int object_type) {
    // Takes the "ObjectType" of a shop item, whose numbers differ from those of rewards:
    // StaticRoleTbl is 24 here but 13 above.
    switch (object_type) {
        case 16:
            return "StaticBaseFoodTbl";
        case 17:
            return "StaticMachineTbl";
        case 23:
            return "FunctionPropTbl";
        case 24:
            return "StaticRoleTbl";
        default:
            return nullptr;
    }
}

void CheckFile(Content& content, const std::string& table, int id, const std::string& file) {
    // Tests only that the file is there, not what it holds.
    if (!Files::Get().FileExists(file)) content.Fault(table, id, "there is no file \"%s\"", file.c_str());
}

}  // namespace

void CheckReferences(Content& content) {
    // Tries each entry of kReferences on each table. Rows that lack a column give an empty list,
    // so entries without tables can be tried everywhere.
    for (const auto& [table, rows] : content.Tables())
        for (const Reference& reference : kReferences) {
            const auto& tables = reference.tables;
            if (!tables.empty() && std::find(tables.begin(), tables.end(), table) == tables.end()) continue;
            for (const auto& [id, row] : rows)
                for (const std::string& column : reference.columns)
                    for (int wanted : Content::Numbers((*row)[column]))
                        Check(content, table, id, column.c_str(), reference.target, wanted);
        }

    for (const auto& [id, machine] : StaticMachineTbl::SharedStaticMachineTbl()->static_machine_tbl()) {
        // The same column leads to two tables, depending on the machine. One that processes food
        // works on base foods, but if it is also marked as charred it counts as working on main
        // foods, unless it transfers food or makes base foods.
        const bool works_on_base_foods =
            (machine->is_process_machine() && !machine->is_process_charred_machine()) ||
            machine->is_transfer_machine() || machine->is_product_basefood_machine();
        for (int food : machine->food_ids())
            Check(content, "StaticMachineTbl", id, "FoodIds",
                  works_on_base_foods ? "StaticBaseFoodTbl" : "StaticMainFoodTbl", food);
    }
    // Types without a table give null, and the row is skipped. The column is spelled "ObjectID"
    // here but "ObjectId" in rewards.
    for (const auto& [id, row] : content.Table("StaticShopTbl"))
        if (const char* target = TableOfObject((*row)["ObjectType"].Int()))
            Check(content, "StaticShopTbl", id, "ObjectID", target, (*row)["ObjectID"].Int());
    for (const auto& [id, row] : content.Table("StaticRewardTbl"))
        if (const char* target = TableOfReward((*row)["Type"].Int()))
            Check(content, "StaticRewardTbl", id, "ObjectId", target, (*row)["ObjectId"].Int());
    // Only for type 4 does "RewardValue" hold ids of shop items; with other types its numbers
    // aren't looked up.
    for (const auto& [id, row] : content.Table("StaticAchievementTbl"))
        if ((*row)["RewardType"].Int() == 4)
            for (int item : Content::Numbers((*row)["RewardValue"]))
                Check(content, "StaticAchievementTbl", id, "RewardValue", "StaticShopTbl", item);
}

void CheckFiles(Content& content) {
    // Only pictures of type 0 are files. The others lie in sheets.
    for (const auto& [id, row] : content.Table("StaticResTbl"))
        if ((*row)["Type"].Int() == 0) CheckFile(content, "StaticResTbl", id, (*row)["File"].Text());
    // The typed table is used because the audio object gives the full path itself.
    for (const auto& [id, audio] : AudioTbl::SharedAudioTbl()->audios())
        CheckFile(content, "AudioTbl", id, audio->GetFullFilePath());
    for (const auto& [id, row] : content.Table("ParticleTbl"))
        CheckFile(content, "ParticleTbl", id, (*row)["ResFilePath"].Text());
    for (const auto& [id, row] : content.Table("StaticIconTbl"))
        CheckFile(content, "StaticIconTbl", id, (*row)["File"].Text());

    std::map<std::string, std::shared_ptr<const JsonFile>> figures;  // many rows share one
    for (const auto& [id, row] : content.Table("AniTbl")) {
        const std::string file = (*row)["AniFilePath"].Text(), movement = (*row)["AniName"].Text();
        CheckFile(content, "AniTbl", id, file);
        const std::string atlas = (*row)["AniFileName"].Text();  // a figure of loose pictures has none
        // Only rows of type 2 have their atlas checked.
        if ((*row)["Type"].Int() == 2 && !atlas.empty()) CheckFile(content, "AniTbl", id, atlas);
        // Reads a figure at its first row and only if it exists; CheckFile has reported it
        // otherwise.
        if (!figures.contains(file) && Files::Get().FileExists(file)) figures[file] = JsonFile::Read(file);
        // For a file that isn't there this stores a null pointer, and the test for the movement
        // below is skipped. One missing figure thus doesn't cause a second fault for its movement.
        const auto& figure = figures[file];
        if (figure && !movement.empty() && !figure->Root()["animations"][movement])
            content.Fault("AniTbl", id, "%s has no movement \"%s\"", file.c_str(), movement.c_str());
    }

    for (const auto& [id, row] : content.Table("LoadResTbl")) {
        const int type = (*row)["Type"].Int();
        // For these two types "File" holds a list of ids, for the others a path.
        const bool is_list = type == LoadRes::kAudios || type == LoadRes::kTextures;
        if (!is_list) {
            // A skeleton is named without its ending: "a/b" stands for "a/b.json".
            CheckFile(content, "LoadResTbl", id,
                      (*row)["File"].Text() + (type == LoadRes::kSkeleton ? ".json" : ""));
            continue;
        }
        // Sounds are looked up in AudioTbl and textures in StaticResTbl. Whether the files behind
        // those rows exist is tested by the loops above.
        for (int wanted : Content::Numbers((*row)["File"]))
            Check(content, "LoadResTbl", id, "File", type == LoadRes::kAudios ? "AudioTbl" : "StaticResTbl",
                  wanted);
    }
}
