// A shop that opens by the calendar. In the active first part of its life purchases earn tokens, which buy
// its goods: boosters, or things of Amazon's campaigns.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Static/System/MysticShopTbl.h"

class AmazonItemInfo;
class CouponItemInfo;
class RecordFields;

class MysticShopInfo : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override;
    void Tick(float dt) override;

    // Ends a shop whose time is over, and starts one that is due. True: a shop runs now.
    bool CheckLife();

    // --- The shop that runs
    const MysticShop* mystic_shop() const { return row_.get(); }
    int GetCurMyticShopID() const { return row_ ? row_->id() : 0; }
    bool IsCurMysticAlive() const { return !life_start_.empty() && GetCurMyticShopID() != 0; }
    bool IsCurMysticActive() const { return GetCurMysticActiveLeftTime() > 0; }
    bool IsCouponSticShop() const { return row_ && row_->is_sub_type_coupon(); }
    bool IsAmazonSticShop() const { return row_ && row_->is_sub_type_amazon(); }
    // Sorted: Amazon's things with the fewest owned first, boosters at the player's purchase limit last.
    std::vector<AmazonItemInfo*> GetAmazonItemsInfos() const;
    std::vector<CouponItemInfo*> GetCouponItemsInfos() const;

    // --- Its clock, in seconds
    float GetCurLifeLeftTime() const;
    float GetCurMysticActiveLeftTime() const;
    std::string GetCurMysticShopLeftTimeStr() const;
    float GetCurMysticShopTimeUpdateDelta() const;  // until GetCurMysticShopLeftTimeStr() changes
    bool IsCurMysticShopTimeOut() const { return IsCurMysticAlive() && !IsCurMysticActive(); }
    bool IsCurMysticShopNearlyTimeOut() const {
        return IsCurMysticAlive() && GetCurMysticActiveLeftTime() <= 60;
    }

    // --- Tokens. False: the shop isn't active, or they are too few.
    int tokens() const { return tokens_; }
    bool ProductToken(int tokens, int purchase);
    int64_t CostOfRest() const;  // of all that the shop still sells to the player; 0 unless it is active
    // True if the player could spend more tokens than they have.
    bool HasUseForTokens() const { return tokens_ < CostOfRest(); }
    bool CanConsume(int cost) const { return IsCurMysticActive() && tokens_ >= cost; }
    bool Consume(int cost, int item);

    // --- For reports
    static bool IsAlreadyDayPop();
    static int GetDayProductCount();
    static int GetDayConsumeCount();
    int GetCurTokenFeatureParamValue() const;  // the place, from 1, of the first good that is too dear

    // --- Any shop of the table
    static bool IsOpenForPlayer(const MysticShop& row);
    static int64_t GetLifeLeftSecs(const MysticShop& row);  // by the calendar; 0: it isn't due

private:
    bool CanGoOn() const;
    bool IsBeforeItsDay() const;  // a flight westwards has set the clock back to before the opening
    void StartMysticShopLife(const MysticShop& row, int64_t left);
    void EndMysticShopLife();
    void RefreshAmazonGoods();
    void Report(int feature, GrowthValues values, int amount) const;
    void Fields(RecordFields& fields);
    void Save();

    Ref<const MysticShop> row_;
    std::string life_start_;  // date text; empty: no shop runs
    int tokens_ = 0, grants_ = 0, spends_ = 0;
    float next_check_ = 0;    // seconds
    int refresh_frames_ = 0;  // until the next request for Amazon's stock; below 0: no more requests
};
