/*
 * Owns the player's offers, asks the strategies which are open, books purchases and runs two
 * series of daily rewards. Initialize must create the offers before it reads the record, because
 * stored rows are matched to them by id. When an offer changes, it calls SaveGifts, which writes
 * all offers into one record; the daily runs have records of their own. Purchases come in through
 * FollowPurchase and the ends of strategies through an event, and both may move an offer's variant
 * on.
 */
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/User/DatesAhead.h"
#include "Implementary/Data/Dynamic/User/GameDays.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticGiftTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(GiftList)

GiftList::GiftList()
    : strategy_end_(
          ZREventDispatcher::AddEventListener(StrategyList::kActiveEndEvent, [this](void* strategy) {
              // The event carries a pointer to the strategy's id.
              if (strategy) OnStrategyEnd(*static_cast<const int*>(strategy));
          })) {}

// The listener holds `this`, so it mustn't outlive the list.
GiftList::~GiftList() { ZREventDispatcher::RemoveEventListener(strategy_end_); }

void GiftList::Initialize() {
    Clear();
    for (const auto& [id, row] : StaticGiftTbl::SharedStaticGiftTbl()->static_gift_tbl())
        gifts_.Put(id, Make<GiftInfo>(row.get()));
    ReadGifts();
    ReadDailyRuns();
}

void GiftList::Clear() {
    gifts_.Clear();
    day_got_ = login_ = {};
    pop_counts_.clear();
}

void GiftList::ReadGifts() {
    const bool is_stored = RecordFields::ReadRows(
        Records().GetStringRecord(RecordId::kGifts),
        [this](RecordFields& fields) {
            // Rows of offers that are no longer in the table are skipped, and the next save drops
            // them.
            if (GiftInfo* offer = gift(fields.NextInt())) offer->Fields(fields);
        },
        kRowsBySemicolon);
    // The piggy bank's pop-ups after lost levels are counted per day, so the first login of a day
    // starts from 0. The reset itself doesn't save, hence the call to SaveGifts.
    if (GiftInfo* piggy = gift(kPiggy); is_stored && piggy && User().IsToday1stLogin()) {
        piggy->ResetPiggyGiftData();
        SaveGifts();
    }
}

void GiftList::SaveGifts() {
    // After Clear, saving would replace the stored offers with nothing.
    if (gifts_.empty()) return;
    const auto row = [](RecordFields& fields, const auto& entry) {
        // The id goes first, since ReadGifts needs it to find the offer before reading the other
        // fields.
        entry.second->Fields(fields.AddInt(entry.first));
    };
    Records().SetStringRecord(RecordId::kGifts, RecordFields::WriteRows(gifts_, row, kRowsBySemicolon));
}

void GiftList::ResetAllGiftsPop() {
    for (const auto& [id, offer] : gifts_) offer->ResetGiftPop();
}

// Two pop-ups are the limit. The counts are dropped by Clear, and an offer without a count is
// below the limit.
bool GiftList::hasReachPopLimit(EGiftID id) const {
    const auto count = pop_counts_.find(id);
    return count != pop_counts_.end() && count->second >= 2;
}

// --- Strategies

bool GiftList::ExistGift(int strategy, bool log) {
    return Strategies().CheckStrategyTagActive(strategy, log);
}
bool GiftList::CanTriggerGift(int strategy, bool log) {
    return Strategies().CanHandleStrategyTag(strategy, log, false);
}
bool GiftList::TriggerGift(int strategy) { return Strategies().HandleStrategyTag(strategy, {}); }
StrategyTag* GiftList::GetGiftStrategyTag(int strategy) {
    return Strategies().CheckStrategyTag(strategy, false);
}
void GiftList::FinishGiftStrategyTag(int strategy) { Strategies().FinishStrategyTag(strategy); }

void GiftList::OnStrategyEnd(int strategy) {
    using namespace StrategyId;
    // Each end of the strategy moves the variant on, from 0 to 1 to 2, where it stays.
    // GetNewBreakIcePurchase uses it as the index of the product to sell.
    if (GiftInfo* offer = gift(kNewBreakIce); strategy == kNewBreakIceGift && offer && offer->variant() <= 1)
        offer->SetVariant(offer->variant() + 1);
    // The price strategies end together with the kind they belonged to, so the old price doesn't
    // carry over to the next one.
    if (strategy >= kConventionalGift1 && strategy <= kConventionalGift6)
        for (int price : {kConventionalPriceLow, kConventionalPriceMiddle, kConventionalPriceHigh})
            FinishGiftStrategyTag(price);
}

void GiftList::FollowPurchase(const Seller& seller, int purchase) {
    using namespace StrategyId;
    if (!gift(seller.offer)) return;
    GiftInfo& offer = *gift(seller.offer);
    // Must be read before the purchase is booked below, or the first purchase would look like a
    // second one.
    const bool is_second = offer.HasPurchasedGift(purchase);
    // Booked in the life in which it was sold, so a late payment counts for the life before and
    // not for the current one.
    if (offer.BooksPurchases()) offer.AddPurchaseGiftID(purchase, seller.life);
    // Each case returns, so only offers without a case reach the outfit at the end.
    switch (offer.id()) {
        case kNewUser:
            Strategies().PauseStrategyTag(kNewUserGift);
            return StrategyList::MarkNewUserGiftBought();
        case kBreakIce:
            return Strategies().PauseStrategyTag(kBreakIceGift);
        case kCustomize:
            return Strategies().PauseStrategyTag(kCustomizeGift);
        case kEnergy:
            return Strategies().PauseStrategyTag(kEnergyGift);
        case kDayGot:
            return StartDayGotGift();
        case kLogin:
            // Buying again while the earlier purchase is still booked extends the run by a week.
            if (is_second) login_.AddWeek(RecordId::kContinuousLoginGift);
            return Strategies().PauseStrategyTag(kLoginGift);
        case kNewBreakIce:
            return Strategies().PauseStrategyTag(kNewBreakIceGift);
        case kEconomy:
            // With the variant at 0, the next active strategy can become the variant.
            return offer.SetEconomyGiftCustom(0);
        case kGold:
            offer.SetGoldPurchase(0);
            // Lets the offer pop up again in the same run of the game.
            offer.ResetGiftPop();
            return Strategies().PauseStrategyTag(kGoldGift);
        case kConventional:
            // The seller names the offer but not its kind, so all six kinds are paused.
            for (int strategy = kConventionalGift1; strategy <= kConventionalGift6; ++strategy)
                Strategies().PauseStrategyTag(strategy);
            if (ExistGift(kConventionalCoolDown)) TriggerGift(kConventionalCoolDown);
            return;
    }
    constexpr int kUntold = -1;
    // Checks the seller's life, not the current one, so that a late payment can still complete the
    // outfit.
    if (RoleClothInfo* cloth = offer.GetBonusCloth(); cloth && offer.IsGiftsAllPurchased(seller.life))
        cloth->PurchaseCloth(kUntold);
}

// --- What offers sell

PurchaseInfo* GiftList::FirstPurchase(EGiftID id, bool is_open) const {
    const GiftInfo* offer = gift(id);
    return offer && is_open ? offer->GetGiftPurchase() : nullptr;
}

PurchaseInfo* GiftList::GetGoldGiftPurchase() const { return FirstPurchase(kGold, ExistGoldGift()); }
PurchaseInfo* GiftList::GetSpecialCustomizeGiftPurchase() const {
    return FirstPurchase(kCustomize, ExistSpecialCustomizeGift());
}
PurchaseInfo* GiftList::GetNewUserGiftPurchase() const {
    return FirstPurchase(kNewUser, GetNewUserGiftStrategyTag() != nullptr);
}
PurchaseInfo* GiftList::GetPrivateGiftPurchase() const {
    return FirstPurchase(kPrivate, GetPrivateGiftStrategyTag() != nullptr);
}
PurchaseInfo* GiftList::GetBreakIceGiftPurchase() const {
    const GiftInfo* offer = gift(kBreakIce);
    return offer && ExistBreakIceGift() ? offer->GetBreakIcePurchase() : nullptr;
}

// Returns a strategy, not a yes or no; 0 means that no economy strategy is active. The first
// active one in this order is taken, but the offer keeps the variant it already has, so the result
// may be an earlier strategy.
int GiftList::ExistEconomyGift(bool trigger, bool log) {
    using namespace StrategyId;
    GiftInfo* offer = gift(kEconomy);
    if (!offer) return 0;
    for (int strategy : {kEconomyGift1, kEconomyGift2, kEconomyGift3, kEconomyGift4, kEconomyGift5})
        if (ExistGift(strategy, log)) return offer->CheckEconomyGiftStrategyID(strategy, trigger);
    // Begins a new life so that everything can be bought again. Without the check, each call with
    // no active strategy would begin another life and save.
    if (!offer->purchased_ids().empty()) offer->ResetGift();
    return offer->CheckEconomyGiftStrategyID(0, trigger);
}

PurchaseInfo* GiftList::GetEconomyGiftPurchase(int strategy) const {
    using namespace StrategyId;
    const GiftInfo* offer = gift(kEconomy);
    int index = 0;
    // The order is that of the products: kEconomyGift2 sells the product at index 0, kEconomyGift3
    // the one at index 4. Reordering the list changes what is sold.
    for (int seller : {kEconomyGift2, kEconomyGift4, kEconomyGift5, kEconomyGift1, kEconomyGift3}) {
        if (offer && seller == strategy) return offer->GetGiftPurchaseForIndex(index);
        ++index;
    }
    return nullptr;
}

// --- A reward a day

void GiftList::DailyRun::Fields(RecordFields& fields) {
    fields.Text(date).Int(count);
    // Extra weeks are written only if there are some, but reading always asks for them, so this
    // field must stay last.
    if (fields.IsReading() || more_weeks > 0) fields.Int(more_weeks);
}

int GiftList::WeeksLeft(const std::string& run) {
    DailyRun other;
    RecordFields fields(run);
    other.Fields(fields);
    // Rounds up, so a week already begun counts as a whole one: with 7 days to a week, 8 days left
    // give (8 + 6) / 7 = 2.
    return (other.Left() + kDays - 1) / kDays;
}

void GiftList::DailyRun::Read(ERecordId record) {
    RecordFields stored(Records().GetStringRecord(record));
    Fields(stored);
    // A date far ahead, as after the clock was set back, would hold up the rewards until that day
    // came. Today's date takes its place, so the wait is a day at most.
    if (!IsFarAhead(date)) return;
    date = Utils::getSystemTimeFormatForDay(0);
    Save(record);
}

void GiftList::DailyRun::Save(ERecordId record) {
    Records().SetStringRecord(record, RecordFields::Write([this](RecordFields& fields) { Fields(fields); }));
}

bool GiftList::DailyRun::IsNewDay() const { return DaysSince(date) >= 1; }

// Callers must make sure that a reward is left. After a full week this uses up one extra week and
// starts again at day 1.
void GiftList::DailyRun::Take() {
    if (count == kDays) count = 0, --more_weeks;
    ++count;
    date = Utils::getSystemTimeFormatForDay(0);
}

// Leaves date and count alone, so buying a week doesn't bring the next reward forward.
void GiftList::DailyRun::AddWeek(ERecordId record) {
    ++more_weeks;
    Save(record);
}

void GiftList::ReadDailyRuns() {
    day_got_.Read(RecordId::kDayGotGift);
    login_.Read(RecordId::kContinuousLoginGift);
}

void GiftList::SaveDayGotGiftInfo() {
    if (!gifts_.empty()) day_got_.Save(RecordId::kDayGotGift);
}

void GiftList::StartDayGotGift() {
    // A week bought during a run is added to it; starting over would lose the days left.
    if (ExistDayGotGiftReward()) return day_got_.AddWeek(RecordId::kDayGotGift);
    const Settings::Batch together;
    // A set flag marks the run as finished, so it has to be cleared for the new one.
    if (GiftInfo* offer = GetDayGotGift()) offer->SetAddRewardGot(false);
    // The count starts at 0 with today's date. IsDayGotGiftRewardDue therefore allows the first
    // reward at once, while CanGetDayGotGiftReward waits for the next day.
    day_got_ = {.date = Utils::getSystemTimeFormatForDay(0)};
    SaveDayGotGiftInfo();
}

void GiftList::EndDayGotGift() {
    const Settings::Batch together;
    // With the flag set, ClearPurchaseGiftIds no longer holds on to the purchases, so the offer
    // can be sold again.
    if (GiftInfo* offer = GetDayGotGift()) offer->SetAddRewardGot(true);
    day_got_ = {};
    SaveDayGotGiftInfo();
}

bool GiftList::CanGetDayGotGiftReward() const { return ExistDayGotGiftReward() && day_got_.IsNewDay(); }

bool GiftList::IsDayGotGiftRewardDue() const {
    return ExistDayGotGiftReward() && (day_got_.count == 0 || day_got_.IsNewDay());
}

bool GiftList::GetDayGotGiftReward() {
    if (!IsDayGotGiftRewardDue()) return false;
    day_got_.Take();
    // Left is asked after Take, so the last reward ends the run at once. Both branches save.
    if (day_got_.Left() > 0)
        SaveDayGotGiftInfo();
    else
        EndDayGotGift();
    return true;
}

bool GiftList::CanGetContinuousLoginGiftReward() const {
    // An empty date means that no reward was taken yet, so the first is due at once; later ones
    // need a new day.
    return login_.Left() > 0 && (login_.date.empty() || login_.IsNewDay());
}

bool GiftList::GetContinuousLoginGiftReward() {
    if (!CanGetContinuousLoginGiftReward()) return false;
    login_.Take();
    login_.Save(RecordId::kContinuousLoginGift);
    return true;
}
