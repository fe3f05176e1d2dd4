// Every test starts with a game that has loaded nothing but the record table, without which nothing is
// stored.
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

namespace {

class FreshGame : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        BuildersDirector::PurgeBuildersDirector();
        ConfigManager::SharedConfigManager()->Clear();
#define TABLE(id, Name) \
    if (TableLoader* table = FindTable(#Name)) table->Clear();
#include "Implementary/Builder/tables.def"
#undef TABLE
        RecordTbl::SharedRecordTbl()->Load("data/record_tbl.json");
    }
};

const bool starts_fresh = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new FreshGame);
    return true;
}();

}  // namespace
