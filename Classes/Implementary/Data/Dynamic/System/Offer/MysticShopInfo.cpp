// Opens and closes the mystic shop, and counts the tokens that buy its goods.
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"

#include <algorithm>
#include <cmath>

#include "Core/Built.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/System/Offer/AmazonItemInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/AmazonItemList.h"
#include "Implementary/Data/Dynamic/System/Offer/CouponItemInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/CouponItemList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/MysticShopTbl.h"
#include "Implementary/Data/Static/System/StaticAmazonShopTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/TimeLeft.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(MysticShopInfo)

namespace {

// A feature with no entry yet counts as 0, so the callers need no null check.
int CountToday(int feature) {
    const FeatureInfo* entries = Growth().feature(feature);
    return entries ? entries->GetFeatureDataCount(0) : 0;
}

}  // namespace

// The record is read first, because CheckLife() judges the shop it names: one whose time ran out
// while the game was closed ends here, and one that is due may start at once.
void MysticShopInfo::Initialize() {
    Clear();
    RecordFields fields(Records().GetStringRecord(RecordId::kMysticShop));
    Fields(fields);
    CheckLife();
}

void MysticShopInfo::Clear() { *this = {}; }

void MysticShopInfo::Fields(RecordFields& fields) {
    // Serves reading and writing alike. The row is stored as its id: when writing, the id comes
    // from row_; when reading, it is overwritten and then looked up in the table. The order of the
    // calls is the layout of the saved record, so moving one would misread old records. The two
    // refresh timers aren't stored and start again from 0.
    int id = GetCurMyticShopID();
    fields.Int(tokens_).Text(life_start_).Int(id).Int(grants_).Int(spends_);
    if (fields.IsReading()) row_ = MysticShopTbl::SharedMysticShopTbl()->mystic_shop(id);
}

void MysticShopInfo::Save() {
    Records().SetStringRecord(RecordId::kMysticShop,
                              RecordFields::Write([this](RecordFields& fields) { Fields(fields); }));
}

// --- Its life

bool MysticShopInfo::CheckLife() {
    // A shop that can't go on is ended first, then the search below runs in the same call, so one
    // shop can follow another without a gap.
    if (IsCurMysticAlive()) {
        if (CanGoOn()) return true;
        EndMysticShopLife();
    }
    // The first row that fits wins, in the table's own order. Id 0 is passed over because
    // GetCurMyticShopID() uses it for "no shop".
    for (const auto& [id, row] : MysticShopTbl::SharedMysticShopTbl()->mystic_shop_tbl())
        if (const int64_t left = GetLifeLeftSecs(*row); id != 0 && left > 0 && IsOpenForPlayer(*row)) {
            StartMysticShopLife(*row, left);
            return true;
        }
    return false;
}

bool MysticShopInfo::CanGoOn() const {
    // Both clocks must agree: the calendar must still put the row in its days, and the life
    // counted from the stored start must not be used up. The calendar is not asked while the clock
    // stands before the opening, since it would find no opening day yet.
    const bool has_day = IsBeforeItsDay() || GetLifeLeftSecs(*row_) > 0;
    return has_day && GetCurLifeLeftTime() > 0 && IsOpenForPlayer(*row_);
}

// Clear() drops the tokens and counts of the shop before, and sets refresh_frames_ to 0 so that
// Amazon's stock is asked for again. The start is dated back to the real opening: with a life of
// 259200 s and 200000 s left, 59200 s are already gone, and a player who comes late gets just the
// rest.
void MysticShopInfo::StartMysticShopLife(const MysticShop& row, int64_t left) {
    Clear();
    row_ = &row;
    life_start_ = Utils::getSystemTimeFormatForDay(row.life_duration() - static_cast<int>(left));
    Save();
}

// The tokens stay until the next shop begins.
void MysticShopInfo::EndMysticShopLife() {
    const Settings::Batch together;
    // The report must come before row_ is cleared, because it reads the shop's kind and goods. The
    // two checks below depend on row_ for the same reason.
    Report(FeatureId::kMysticShopEnd,
           {{ParamId::kMysticShopItem, spends_}, {ParamId::kMysticTokensGot, grants_}}, 0);
    if (IsAmazonSticShop()) PlayerLists::GetAmazonItemList()->ClearAmazonItemsInfos();
    if (IsCouponSticShop()) PlayerLists::GetCouponItemList()->ClearCouponItemsInfos();
    row_ = nullptr;
    life_start_.clear();
    Save();
}

// Ends a shop but doesn't start the next; that is left to CheckLife(). The refresh stands before
// the one-second gate because it counts frames, not seconds.
void MysticShopInfo::Tick(float dt) {
    if (!IsCurMysticAlive()) return;
    if (IsAmazonSticShop()) RefreshAmazonGoods();
    if ((next_check_ -= dt) > 0) return;
    next_check_ = 1;
    if (GetCurLifeLeftTime() <= 0) EndMysticShopLife();
}

// The service is asked about one good at a time.
void MysticShopInfo::RefreshAmazonGoods() {
    constexpr int kFramesBetween = 120;
    AmazonItemList& goods = *PlayerLists::GetAmazonItemList();
    // 0 means "ask now". The request goes out on tick 1 and the count falls to 0 on tick 120; if
    // goods still need data, tick 121 asks again, otherwise -1 stops the requests for the rest of
    // this shop's life.
    if (refresh_frames_ == 0) {
        goods.UpdateDataFromAmazon();
        refresh_frames_ = kFramesBetween;
    }
    if (refresh_frames_ > 0 && --refresh_frames_ == 0 && !goods.NeedToBeUpdated()) refresh_frames_ = -1;
}

// --- Its clock

bool MysticShopInfo::IsBeforeItsDay() const { return Utils::IsClockAfterFlight(life_start_); }

float MysticShopInfo::GetCurLifeLeftTime() const {
    if (!IsCurMysticAlive()) return 0;
    // While the clock is set back before the opening, the age is taken as 0, so the shop keeps its
    // full life instead of ending. A negative age outside that case counts as no time left.
    const int64_t age = IsBeforeItsDay() ? 0 : Utils::getSecondsDistanceDate(life_start_);
    return age < 0 ? 0 : static_cast<float>(std::max<int64_t>(row_->life_duration() - age, 0));
}

float MysticShopInfo::GetCurMysticActiveLeftTime() const {
    const float life = GetCurLifeLeftTime();
    if (life <= 0) return 0;
    // The inactive part lies at the end of the life, so its length is taken off what is left. With
    // a life of 259200 s and 172800 s active, 100000 s left give 13600 s of activity; at 86400 s
    // left or fewer the result is 0.
    return std::max(life - static_cast<float>(row_->life_duration() - row_->active_duration()), 0.f);
}

std::string MysticShopInfo::GetCurMysticShopLeftTimeStr() const {
    return Texts().time_str(GetCurMysticActiveLeftTime(), false);
}

float MysticShopInfo::GetCurMysticShopTimeUpdateDelta() const {
    if (!IsCurMysticAlive()) return 0;
    const float left = GetCurMysticActiveLeftTime();
    // Above a minute the text is refreshed at the next full minute: 150 s left give 30. An exact
    // 120 would give 0, so the floor of 1 keeps a timer from firing without pause. In the last
    // minute it is refreshed every second.
    return left <= 60 ? 1 : std::max(std::fmod(left, 60.f), 1.f);
}

// --- Goods and tokens

std::vector<AmazonItemInfo*> MysticShopInfo::GetAmazonItemsInfos() const {
    // The goods stay listed after the active part is over; earning and spending tokens is what
    // stops then.
    std::vector<AmazonItemInfo*> goods;
    if (IsCurMysticAlive() && IsAmazonSticShop())
        PlayerLists::GetAmazonItemList()->GetSortAmazonItemsInfos(goods, row_->item_ids());
    return goods;
}

std::vector<CouponItemInfo*> MysticShopInfo::GetCouponItemsInfos() const {
    if (!IsCurMysticAlive() || !IsCouponSticShop()) return {};
    return PlayerLists::GetCouponItemList()->GetSortCouponItemsInfos(row_->item_ids());
}

// The tokens and the count are saved before the report, so grants_ already includes this grant,
// while the day's count is read before the report is made.
bool MysticShopInfo::ProductToken(int tokens, int purchase) {
    if (tokens <= 0 || !IsCurMysticActive()) return false;
    tokens_ += tokens;
    ++grants_;
    Save();
    Report(FeatureId::kMysticTokensGot,
           {{ParamId::kPurchase, purchase},
            {ParamId::kMysticTokensGot, grants_},
            {ParamId::kMysticTokenSource, GetDayProductCount()}},
           tokens);
    return true;
}

int64_t MysticShopInfo::CostOfRest() const {
    if (!IsCurMysticActive()) return 0;
    // Prices are added up in 64 bits. The getter for a kind that this shop isn't returns an empty
    // list, so neither loop needs a test.
    int64_t cost = 0;
    for (const AmazonItemInfo* good : GetAmazonItemsInfos()) cost += good->CostOfRest();
    for (const CouponItemInfo* good : GetCouponItemsInfos()) cost += good->CostOfRest();
    return cost;
}

bool MysticShopInfo::Consume(int cost, int item) {
    // Nothing changes on refusal. After a success the report sees the reduced balance, as tokens_
    // is lowered first.
    if (!CanConsume(cost)) return false;
    tokens_ -= cost;
    ++spends_;
    Save();
    Report(FeatureId::kMysticTokensSpent,
           {{ParamId::kMysticShopItem, spends_},
            {ParamId::kMysticTokensSpent, GetDayConsumeCount()},
            {ParamId::kMysticTokenSink, item}},
           cost);
    return true;
}

// --- Reports

bool MysticShopInfo::IsAlreadyDayPop() { return CountToday(FeatureId::kMysticShopPop) > 0; }
int MysticShopInfo::GetDayProductCount() { return CountToday(FeatureId::kMysticTokensGot); }
int MysticShopInfo::GetDayConsumeCount() { return CountToday(FeatureId::kMysticTokensSpent); }

// Follows the list's order, not the price, and stops at the first good that is too dear. With
// costs 10, 20, 50 and 25 tokens the result is 3. If all can be paid it is one more than their
// number, and without Amazon goods it is 1.
int MysticShopInfo::GetCurTokenFeatureParamValue() const {
    int place = 1;
    for (const AmazonItemInfo* good : GetAmazonItemsInfos()) {
        if (good->static_amazon_item()->cost() > tokens_) break;
        ++place;
    }
    return place;
}

// Takes its own copy of the values and adds the two that each of the shop's reports shares. With
// no row both kind checks are false, so row_ isn't touched and the kind is -1.
void MysticShopInfo::Report(int feature, GrowthValues values, int amount) const {
    values[ParamId::kMysticShopKind] = IsAmazonSticShop() || IsCouponSticShop() ? row_->type() : -1;
    values[ParamId::kMysticTokens] = GetCurTokenFeatureParamValue();
    Growth().Report(feature, values, true, amount);
}
