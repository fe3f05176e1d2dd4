/*
 * Carries out a support code in two stages. Handle first repairs the save inside one batch of
 * writes: props, starting version, progress and balances, and then the additions, which are paid
 * silently. Only after the commit does it show the additions, and it ends either with the caller's
 * callback or, if progress or version changed, with SaveAndReload. The order inside the batch
 * matters, because a new version rebuilds the lists of cities that the progress is restored into.
 */
#include "Services/FetchCustomRewardsByCDKey.h"

#include "Core/Names/RewardSources.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Level/StaticMapTbl.h"
#include "Implementary/Data/Static/System/LostRecordTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Platform/AuthManager.h"
#include "engine/base/Settings.h"

namespace {

// Upper bound for the version in a code: 200 is stored as 177, while 150 stays 150.
constexpr int kNewestStart = 177;

// Only raises: with "Cur" 5, a player who has 3 of the prop is brought up to 5, and one who has 7
// keeps them. Ids without a prop are skipped.
void RestoreProps(const Value::List& lines) {
    for (const Value& line : lines)
        if (FunctionPropInfo* prop =
                PlayerLists::GetFunctionPropList()->function_prop_info_for_id(line["Id"].AsInt()))
            if (prop->GetProp() < line["Cur"].AsInt()) prop->RecoverProp(line["Cur"].AsInt());
}

// Returns the city of the last restored level.
MapInfo* RestoreProgress(int level_id, bool full_grade, int coins) {
    const Ref<LostRecord> record = Make<LostRecord>();
    // The record is filled through its own JSON reader. Its "IsFullGrade" runs opposite to the
    // argument: true is written as 0, false as 1.
    record->Read(*ZRJSONUtils::ValueMapToRapidDocument(
                     {{"LevelProgress", level_id}, {"IsFullGrade", full_grade ? 0 : 1}}),
                 "FetchCustomRewardsByCDKey");
    User().RecoverLostRecordForLevelProgress(record);
    const LevelInfo* level = PlayerLists::GetLevelList()->LastMainLevel(level_id);
    MapInfo* city = level ? level->GetChapterInfo()->GetMapInfo() : nullptr;
    // Without coins in the code, the city keeps its own.
    if (!city || coins <= 0) return city;
    city->ForceSetMapCoin(coins);
    // The wallet holds the coins of the city shown, and would write the old ones back.
    if (city == PlayerLists::GetMapList()->GetCurMap()) city->EnterMap();
    return city;
}

void RaiseWallet(int coins, int gems) {
    EconomyList& wallet = Wallet();
    // Adds just the difference: a balance of 300 and a code with 500 add 200. A balance at or
    // above the value isn't touched.
    if (coins > wallet.coin()) wallet.AddCoin(coins - wallet.coin());
    if (gems > wallet.gem()) wallet.AddGem(gems - wallet.gem());
}

}  // namespace

void FetchCustomRewardsByCDKey::Handle(const std::string& json, Callback done) {
    const auto document = ZRJSONUtils::CreateDocumentForObjectWithString(json);
    if (!document) {
        MsgBoxView* box = Views().GetMsgBoxView();
        // Both ways out of the box lead to `done`; without a box it runs at once, so the caller
        // isn't left waiting.
        return box ? box->EnterMsgWithOk(TextId::kUnknownCode, {.ok = done, .close = done}) : Run(done);
    }
    const Value data = ZRJSONUtils::RapidDocumentToValueMap(*document);
    const int level = data["LevelProgress"].AsInt(), version = data["Version"].AsInt(),
              coins = data["CurCoins"].AsInt();

    // Holds the writes together until Commit, so that the repair and the additions are stored as
    // one.
    Settings::Batch together;
    RestoreProps(data["Props"].AsList());
    // Must precede RestoreProgress: it clears the cities and chapters, and a city found earlier
    // would come from the old lists.
    if (version > 0) SetStartVersion(version);
    const MapInfo* city =
        level != 0 ? RestoreProgress(level, data["IsFullGrade"] == Value(true), coins) : nullptr;
    // With a level, "CurCoins" has gone to that level's city, so 0 is passed to keep it from
    // raising the wallet as well.
    RaiseWallet(level != 0 ? 0 : coins, data["CurGems"].AsInt());
    Goods added;
    if (city)
        added.AddCoins(city->id(), data["AddCoins"].AsInt());
    else
        added.AddCoins(data["AddCoins"].AsInt());
    added.AddGems(data["AddGems"].AsInt());
    // "Add" comes on top of "Cur": 3 props become 5 with "Cur" 5, and then 7 with "Add" 2.
    for (const Value& line : data["Props"].AsList()) added.AddProp(line["Id"].AsInt(), line["Add"].AsInt());
    Economy().PayReward({.goods = added, .sources = RewardSource::kCode, .way = Payout::Silent});
    together.Commit();

    const bool reloads = level != 0 || version > 0;
    const Callback finish = reloads ? SaveAndReload : done;
    // Nothing was added, so there is nothing to show; a reload still has to happen.
    if (added.IsEmpty()) return Run(finish);
    Economy().PayReward({.goods = added,
                         .way = Payout::Shown,
                         .form = {.words = reloads ? RewardForm::Confirm : RewardForm().words},
                         .done = finish});
}

void FetchCustomRewardsByCDKey::SetStartVersion(int version) {
    User().start_version_number_ = std::min(version, kNewestStart);
    User().SaveUsrVersionNumber();
    // The cities point to rows of StaticMapTbl, which is loaded again below.
    PlayerLists::GetChapterList()->Clear();
    PlayerLists::GetMapList()->Clear();
    StaticMapTbl::SharedStaticMapTbl()->Clear();
    StaticMapTbl::SharedStaticMapTbl()->Load("data/map_tbl.json");
    // Built up in the reverse order of the clearing: the table, the cities that point into it,
    // then the chapters, which lead to their cities.
    PlayerLists::GetMapList()->Initialize();
    PlayerLists::GetChapterList()->Initialize();
}

// Leaves in the next frame: the screen still has to finish this one.
void FetchCustomRewardsByCDKey::SaveAndReload() {
    // The records are written out before the upload and before the homepage takes over.
    Records().WriteAllRecordCache();
    Records().UploadAllRecord();
    ViewLogic::DelayNextTickFunc([] { Accounts().BackToHomepage(); });
}
