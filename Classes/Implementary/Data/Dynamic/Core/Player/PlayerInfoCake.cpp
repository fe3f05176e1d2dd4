// The free cakes, which are baked for the player in batches.
#include <algorithm>

#include "Core/Names/BoosterIds.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Player/CakeGradeTbl.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/RedDot/RedDotMgr.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Settings.h"

namespace {

// The source of given cakes in reports to the growth engine.
struct Source {
    int props, coins;
};
constexpr Source kBatch{18, 15}, kExtra{28, 8};

// Does nothing if the list has no cake booster.
void Give(int count, Source source) {
    if (FunctionPropInfo* cake = PlayerInfo::GetCurCakeProp())
        cake->RewardProp(source.props, count, 0, -1, source.coins);
}

std::string BatchText(int count) {
    constexpr EStringId kCakesAtATime = 30185;
    return Texts().sign_str(kCakesAtATime, count);
}

}  // namespace

// At the top grade `grades_ahead` is ignored, so Cake(1) is the current grade again. The result
// can be null when the table has no such grade, and the callers test for that.
const CakeGrade* PlayerInfo::Cake(int grades_ahead) const {
    return CakeGradeTbl::SharedCakeGradeTbl()->cake_grade(cake_grade_ +
                                                          (IsCurCakeLvMax() ? 0 : grades_ahead));
}

FunctionPropInfo* PlayerInfo::GetCurCakeProp() {
    return PlayerLists::GetFunctionPropList()->function_prop_info_for_id(BoosterId::kCake);
}

bool PlayerInfo::UnlockCake() {
    FunctionPropInfo* cake = GetCurCakeProp();
    if (!cake || !cake->Unlock()) return false;
    // An empty date stands for a batch that is ready. With cake_secs_ at 0, TickCake stays silent
    // about this one; the return value tells the caller instead.
    cake_date_.clear();
    cake_secs_ = 0;
    return true;
}

// --- The stock of cakes

int PlayerInfo::GetCurCakeNum() {
    const FunctionPropInfo* cake = GetCurCakeProp();
    return cake ? cake->GetProp() : 0;
}

int PlayerInfo::GetCurCakeTotalNum() const {
    constexpr int kWithoutGrade = 25;
    return Cake() ? Cake()->max() : kWithoutGrade;
}

// With a maximum of 25, 22 cakes held and a batch of 5, the room is 3 and this is true. With a
// full stock it's false, since no part fits.
bool PlayerInfo::IsCurCakeRewardLess() const {
    return HasCurCakeStoreNum() && GetCurCakeProductNum() > GetCurCakeLessReward();
}

int PlayerInfo::GetCurCakeNumPercent() const {
    // The percentage is rounded down: 2 of 3 gives 66. A maximum of 0 gives 0 instead of a
    // division by zero.
    const int most = GetCurCakeTotalNum();
    return most > 0 ? GetCurCakeNum() * 100 / most : 0;
}

// --- Baking

void PlayerInfo::StartCake() {
    cake_date_ = Utils::getSystemTimeFormatForDay(0);
    // The duration is fixed here by the present grade. LevelUpCurCake leaves it alone, so a batch
    // in the oven keeps its time until the record is read again.
    cake_secs_ = Cake() ? Cake()->reward_duration() : 0;
    SavePlayerInfo();
    User().CheckCakeRewardNotification();
}

void PlayerInfo::FinishCakeTime() {
    // cake_secs_ is left as it is, so that the next TickCake still notices the finished batch and
    // can raise the red dot.
    cake_date_.clear();
    SavePlayerInfo();
}

void PlayerInfo::CatchUpCake() {
    // With no date the batch is ready already, and there is nothing to wait for.
    if (cake_date_.empty() || !Cake()) return;
    cake_secs_ = Cake()->reward_duration();
    // A negative distance means that the stored start lies in the future, as after the clock was
    // set back. Baking starts again from now; otherwise the wait would be longer than a whole
    // batch.
    if (Utils::getSecondsDistanceDate(cake_date_) < 0) StartCake();
}

void PlayerInfo::TickCake() {
    // A cake_secs_ of 0 also means that the end of this batch was already noticed. Setting it to 0
    // below makes the red dot come once for a batch, not every second.
    if (cake_secs_ == 0 || !IsCurCakeGetRewardTimeOut()) return;
    cake_secs_ = 0;
    if (HasCurCakeStoreNum()) RedDotMgr::GetInstance()->ResetRedDotState(red_dot::kShopFreeCake, 1);
}

bool PlayerInfo::GetCurCakeReward() {
    if (!CanGetCurCakeReward() || !Cake()) return false;
    Settings::Batch batch;
    // Only what fits is given, and the rest of the batch is dropped, because baking starts anew:
    // with 22 of 25 held, a batch of 5 gives 3. The amount is worked out before the gift changes
    // the stock.
    Give(std::min(GetCurCakeProductNum(), GetCurCakeLessReward()), kBatch);
    StartCake();
    return true;
}

bool PlayerInfo::CanGetFreeCake(bool with_video) const {
    // Extra cakes are offered only while a batch is baking; a ready one is there to be collected
    // instead.
    return !IsCurCakeGetRewardTimeOut() && HasCurCakeStoreNum() &&
           (!with_video || User().CheckFreePropVideo(false));
}

int PlayerInfo::GetFreeCakeNum() const {
    return std::min(ConstantValue(ConstantId::kFreeCakes), GetCurCakeLessReward());
}

// Gives the extra cakes for a video, even if the next batch got ready while the video played.
bool PlayerInfo::GetFreeCake() {
    if (!HasCurCakeStoreNum()) return false;
    Give(GetFreeCakeNum(), kExtra);
    return true;
}

// --- Grades

int PlayerInfo::GetCakeLvMax() { return CakeGradeTbl::SharedCakeGradeTbl()->cake_grade_size(); }
int PlayerInfo::GetCurCakeProductNum() const { return Cake() ? Cake()->get() : 0; }
int PlayerInfo::GetNextCakeProductNum() const { return Cake(1) ? Cake(1)->get() : 0; }
int PlayerInfo::GetNextCakeTotalNum() const { return Cake(1) ? Cake(1)->max() : GetCurCakeTotalNum(); }

int PlayerInfo::GetNextCakeGradeUpCost() const {
    // At the top, Cake(1) would return the current grade and with it the price already paid, so
    // the cost is set to 0 here.
    if (IsCurCakeLvMax() || !Cake(1)) return 0;
    return Wallet().GetEconomyConsumePackage(Cake(1)->economy_id()).gems;
}

bool PlayerInfo::LevelUpCurCake() {
    if (IsCurCakeLvMax()) return false;
    // The new grade's batch size and maximum apply at once, even to the batch now baking.
    ++cake_grade_;
    SavePlayerInfo();
    return true;
}

// --- Texts

std::string PlayerInfo::GetCurCakeRewardTime(bool minutes_seconds) const {
    return Texts().time_str(GetCakeSecsLeft(), minutes_seconds);
}

std::string PlayerInfo::GetCakeTimeUpdateStr() const { return Texts().time_standard_str(GetCakeSecsLeft()); }
std::string PlayerInfo::GetCurCakeProductNumStr() const { return BatchText(GetCurCakeProductNum()); }
std::string PlayerInfo::GetNextCakeProductNumStr() const { return BatchText(GetNextCakeProductNum()); }

std::string PlayerInfo::GetCurCakeRewardLessTips() const {
    constexpr EStringId kOnlySomeFit = 30092;
    return Texts().sign2_str(kOnlySomeFit, GetCurCakeTotalNum(), GetCurCakeLessReward());
}
