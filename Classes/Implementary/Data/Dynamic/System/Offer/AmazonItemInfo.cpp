/*
 * Exchanges the shop's tokens for an item and keeps its count, stock and reward link. Exchange
 * checks the conditions, asks the campaign over the web, and lets Take charge the tokens and
 * record the item once the answer is positive. The stock comes from a separate request. Answers
 * arrive later, so the callbacks hold the item weakly and check that it still exists.
 */
#include "Implementary/Data/Dynamic/System/Offer/AmazonItemInfo.h"

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Offer/AmazonItemList.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticAmazonShopTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/Web/AmazonMoments.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Settings.h"

namespace {

void SaveItems() { PlayerLists::GetAmazonItemList()->SaveAmazonItemsInfo(); }

}  // namespace

// Used for reading as well as writing; changing this order would misread stored records.
void AmazonItemInfo::Fields(RecordFields& fields) { fields.Int(owned_).Int(stock_).Text(link_); }

void AmazonItemInfo::ClearItemInfo() {
    owned_ = 0;
    stock_ = kUnknownStock;
    link_.clear();
    is_requested_ = false;
}

bool AmazonItemInfo::IsOwnNumFull() const { return owned_ >= row_->own_num_limit(); }
bool AmazonItemInfo::CanConsume() const { return MysticShopNow().CanConsume(row_->cost()); }
int AmazonItemInfo::CostOfRest() const {
    // With a limit of 5, 2 owned and a cost of 30, this gives 3 * 30 = 90.
    return HasStock() ? (row_->own_num_limit() - owned_) * row_->cost() : 0;
}

// --- Asking the campaign

std::string AmazonItemInfo::RequestBody() const {
    // The three ids that name the reward, as one JSON object; both requests send the same body.
    rapidjson::StringBuffer body;
    rapidjson::Writer writer(body);
    writer.StartObject();
    for (const auto& [name, value] :
         {std::pair{"campaignId", row_->campaign_id()}, std::pair{"momentId", row_->moment_id()},
          std::pair{"rewardGroupId", row_->reward_group_id()}}) {
        writer.Key(name);
        writer.String(value.c_str());
    }
    writer.EndObject();
    return body.GetString();
}

bool AmazonItemInfo::Exchange(Answer done) {
    if (!CanExchange()) return false;
    AmazonMoments::GetReward(RequestBody(),
                             [item = Weak<AmazonItemInfo>(this), done](bool success, const std::string& link,
                                                                       const std::string& message) {
                                 // Take runs just when the campaign agreed and the item still
                                 // exists. `done` is told the outcome of Take, so it gets false if
                                 // the tokens couldn't be charged.
                                 const bool is_taken = success && item && item->Take(link);
                                 if (done) done(is_taken, message);
                             });
    return true;
}

// Paying comes first: if Consume refuses, the link and the count stay as they were. The payment,
// the item and its message are all updated before the batch is committed, and the records are
// written out and sent to the cloud after that.
bool AmazonItemInfo::Take(const std::string& link) {
    Settings::Batch batch;
    if (!MysticShopNow().Consume(row_->cost(), row_->id())) return false;
    link_ = link;
    ++owned_;
    SaveItems();
    Messages().GenerateMsg(kMsgAmazonItem, row_->id());
    batch.Commit();
    Records().WriteAllRecordCache();
    Records().SaveOstrelStorageToCloud({}, {}, false, true);
    return true;
}

void AmazonItemInfo::GetRewardInfo(Answer done) {
    AmazonMoments::GetRewardInfo(RequestBody(), [item = Weak<AmazonItemInfo>(this), done](
                                                    bool success, int remaining, const std::string& message) {
        // A failed request keeps the previous stock, and the caller hears nothing.
        if (!success || !item) return;
        // A negative number becomes 0, which HasStock reads as sold out.
        item->stock_ = std::max(remaining, 0);
        if (done) done(true, message);
    });
}

void AmazonItemInfo::RequestStock() {
    // Set before the answer comes, so the list moves on to its next item even if this request
    // fails. ClearItemInfo allows asking again.
    is_requested_ = true;
    GetRewardInfo([](bool, const std::string&) { SaveItems(); });
}

// --- How it looks

const StaticRes* AmazonItemInfo::GetIconRes() const { return FindRes(row_->icon_id()); }
std::string AmazonItemInfo::GetName() const { return Texts().str(row_->name_id()); }
std::string AmazonItemInfo::GetDescribe() const { return Texts().str(row_->describe_id()); }
std::string AmazonItemInfo::GetCostStr() const { return std::to_string(row_->cost()); }

// Reads like "2/5": owned, then the limit.
std::string AmazonItemInfo::GetOwnStr() const {
    return std::to_string(owned_) + "/" + std::to_string(row_->own_num_limit());
}
