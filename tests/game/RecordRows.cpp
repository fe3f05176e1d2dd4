// Nothing is stored without the record table, so every test starts with the game's own.
#include "Implementary/Data/Static/Core/RecordTbl.h"

namespace {

class RecordRows : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        RecordTbl::SharedRecordTbl()->Load("data/record_tbl.json");
    }
};

const bool listens = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new RecordRows);
    return true;
}();

}  // namespace
