// What a redeemed gift code holds: rewards, purchases, lost progress, month cards.
#include <algorithm>
#include <optional>

#include "Core/Common.h"
#include "Core/JSONUtil.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/TextIds.h"
#include "Core/ParseJson.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Data/Static/System/LostRecordTbl.h"
#include "Implementary/Data/Static/System/RedeemGiftTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "Services/FetchCustomRewardsByCDKey.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"

namespace {

using JsonValue = rapidjson::Value;

// Digests of the two words that make a player a developer or a tester when the service sends them as a gift
// code's content. The words themselves can't be read from the program.
const char kDeveloper[] = "bb5aabf9ff3ded147bc8f3ab2b5326324a4f5cbc",
           kTester[] = "86b0c41bcc9000ddab212fb963ad6840a2e77989";
const char kEveryPlayer[] = "666666";

// A row without the member names nobody. The test for an empty text is needed because it would
// otherwise equal the id of a player who has none yet.
bool IsForThisPlayer(const JsonValue& row, const char* member) {
    const std::string user = JSONUtil::GetString(row, member, "");
    return user == kEveryPlayer ||
           (!user.empty() && user == AuthManager::SharedAuthManager()->GetOstrelUserID());
}

// Empty for a missing member and for one that isn't an integer, such as "5" in quotes, so callers
// can tell "not given" from 0.
std::optional<int> Number(const JsonValue& row, const char* member) {
    const JsonValue* value = JSONUtil::Find(row, member);
    return value && value->IsInt() ? std::optional(value->GetInt()) : std::nullopt;
}

void RecoverEndless(std::optional<int> levels, std::optional<int> score, std::optional<int> gifts) {
    LevelsEndlessList& endless = Endless();
    if (!levels && !score && !gifts) return;
    // What the row leaves out keeps its stored value: with only a score of 40, levels and gifts
    // stay as they are. With no number at all, nothing is saved.
    endless.level_progress_ = levels.value_or(endless.level_progress_);
    endless.score_progress_ = score.value_or(endless.score_progress_);
    endless.gift_progress_ = gifts.value_or(endless.gift_progress_);
    endless.SaveLevelsEndless();
}

void RecoverParty(const JsonValue& row) {
    const std::optional<int> id = Number(row, "ActivityId"), coins = Number(row, "ActivityCoin"),
                             level = Number(row, "LevelActivityProgress");
    ActivityInfo* party = id ? Events().activity(*id) : nullptr;
    // Coins and progress go only to an open event of the single-rank kind; for any other the row
    // is passed over without a message.
    if (!party || !party->IsOpen() || !party->IsSingleRankActivity()) return;
    // The number has to name a level of the table. An unknown one leaves the progress alone,
    // though the coins are still set.
    const StaticLevel* reached =
        level ? StaticLevelTbl::SharedStaticLevelTbl()->static_level(*level) : nullptr;
    if (reached) party->SetProgress(reached->level_id());
    if (coins) party->SetPartyIncome(*coins);
    if (reached || coins) Events().SaveActivities();
}

}  // namespace

void MsgBoxView::HandleCDKeyContent(const std::string& content, const Callback& taken,
                                    const Callback& finished, bool from_service) {
    // Runs `finished` once, however often it is called: a message box gets it for both of its ways
    // out, and the economy's checks get it too. The flag is shared, since each copy of the
    // callback must see that another has run.
    const Callback finish = [finished, is_over = std::make_shared<bool>(false)] {
        if (!std::exchange(*is_over, true)) Run(finished);
    };
    const auto ids = [](const std::string& text) {
        std::vector<int> list;
        Utils::SplitStringToInt(text, list);
        return list;
    };
    // The handlers capture by reference, so they may only run before this method returns. No
    // prefix is the start of another, so their order here doesn't matter.
    const struct {
        std::string_view prefix;
        std::function<void(const std::string& rest)> handle;
    } kinds[] = {
        {"REWARD_IDS:",
         [&](const std::string& rest) {
             Run(taken);
             // False means that the check won't call `finish` itself, so it is called here;
             // otherwise the caller would wait for ever. The purchases and custom rewards below
             // follow the same rule.
             if (!Economy().CheckRewardsIdsByCDKey(ids(rest), finish)) finish();
         }},
        {"LOST_RECORD:",
         [&](const std::string& rest) {
             LostRecordHandleByCDKey(rest);
             Run(taken);
             finish();
         }},
        {"LOST_ENDLESS_RECORD:",
         [&](const std::string& rest) {
             LostEndlessRecordHandleByCDKey(rest);
             Run(taken);
             finish();
         }},
        {"REDEEM_GIFT:",
         [&](const std::string& rest) {
             Run(taken);
             RedeemGiftHandleByCDKey(rest, finish);
         }},
        {"MONTH_CARD:",
         [&](const std::string& rest) {
             Run(taken);
             MonthCardRecoverHandleByCDKey(rest, finish);
         }},
        {"PURCHASE_IDS:",
         [&](const std::string& rest) {
             Run(taken);
             if (!Economy().CheckPurchaseIdsByCDKey(ids(rest), finish)) finish();
         }},
        {"CUSTOM_REWARDS:",
         [&](const std::string& rest) {
             Run(taken);
             if (!Economy().CheckCustomRewardsByCDKey(rest, finish)) finish();
         }},
    };
    // Has to stand before the loop and live until the return, so that it spans the handler and
    // what `taken` stores.
    const Settings::Batch together;  // spends the code and grants all it holds in one write
    // The first matching prefix decides, and its handler gets the rest: "REWARD_IDS:12" passes on
    // "12". Content that matches none falls through to the two words below.
    for (const auto& [prefix, handle] : kinds)
        if (content.starts_with(prefix)) return handle(content.substr(prefix.size()));

    UserInfo* user = UserInfo::SharedUserInfo();
    const MsgOk box{.ok = finish, .close = finish};
    // Only content from the service is hashed, so text from any other source can't switch on
    // either mode and ends as an unknown code.
    const std::string word = from_service ? Sha1Hex(content) : "";
    if (word == kDeveloper) {
        user->is_dev_ = true;
        Common::SharedPlatform()->SetGameIsDev(true);
        user->SaveDevInfo();
        EnterMsgWithOk("Now you're a dev user!", box);
    } else if (word == kTester) {
        user->is_public_test_user_ = true;
        Common::SharedPlatform()->SetIsGamePublicTestUser(true);
        EnterMsgWithOk("Now you're a test user!", box);
    } else {
        EnterMsgWithOk({TextId::kFailedBecause, MsgText(TextId::kUnknownCode).words}, box);
    }
}

void MsgBoxView::ForEachObject(const std::string& json, const std::function<void(const JsonValue&)>& read) {
    rapidjson::Document document;
    // Text that can't be parsed brings up a message and reads no row; the callers then go on with
    // whatever they have gathered, which is nothing. JSON that isn't an array is passed over
    // silently, as are rows that aren't objects.
    if (!ParseJsonText(document, json)) return EnterMsgWithOk(TextId::kUnknownCode);
    if (!document.IsArray()) return;
    for (const JsonValue& row : document.GetArray())
        if (row.IsObject()) read(row);
}

void MsgBoxView::LostRecordHandleByCDKey(const std::string& json) {
    const Settings::Batch all;  // the code is used up, so a half-stored record couldn't be completed
    bool is_changed = false;
    ForEachObject(json, [&](const JsonValue& row) {
        if (!IsForThisPlayer(row, "UID")) return;
        // Set only for a row meant for this player, so a record for somebody else causes no
        // reload.
        is_changed = true;
        const Ref<LostRecord> record = Make<LostRecord>();
        record->Read(row, LogTag::kMsgBoxView);
        FetchCustomRewardsByCDKey::SetStartVersion(record->version());
        UserInfo::SharedUserInfo()->RecoverLostRecord(record, false);
        UserInfo::SharedUserInfo()->SaveRecoverRecordInfos();
        // Hands on the numbers as optionals, so a record without endless progress leaves the
        // stored one untouched.
        RecoverEndless(Number(row, "LevelEndlessProgress"), Number(row, "LevelEndlessScrollProgress"),
                       Number(row, "GiftProgress"));
        RecoverParty(row);
    });
    // Once after all rows, not once for each.
    if (is_changed) FetchCustomRewardsByCDKey::SaveAndReload();
}

void MsgBoxView::LostEndlessRecordHandleByCDKey(const std::string& json) {
    bool is_changed = false;
    ForEachObject(json, [&](const JsonValue& row) {
        // Rows count only while the endless event is alive; otherwise nothing is changed and
        // nothing reloaded.
        if (!Endless().IsAlive()) return;
        is_changed = true;
        // Unlike in LostRecordHandleByCDKey, a missing number becomes 0 here and replaces the
        // stored value, so a row should carry all three.
        const auto number = [&row](const char* member) { return Number(row, member).value_or(0); };
        RecoverEndless(number("LevelEndlessProgress"), number("LevelEndlessScrollProgress"),
                       number("GiftProgress"));
    });
    if (is_changed) FetchCustomRewardsByCDKey::SaveAndReload();
}

void MsgBoxView::RedeemGiftHandleByCDKey(const std::string& json, Callback done) {
    // Each row goes in at the front: rows with {1, 2} and {3} give {3, 1, 2}. Read from the end
    // that is 2, 1, 3, so the first row's rewards come first.
    std::vector<int> rewards;
    ForEachObject(json, [&](const JsonValue& row) {
        RedeemGift gift;
        gift.Read(row, LogTag::kMsgBoxView);
        // The rewards are shown from the end of the list.
        rewards.insert(rewards.begin(), gift.reward_ids().begin(), gift.reward_ids().end());
    });
    // `done` has to run in either case: the check takes it over when it returns true, and
    // otherwise it runs here, also after unreadable JSON.
    if (!Economy().CheckRedeemGiftByCDKey(rewards, done)) Run(done);
}

void MsgBoxView::MonthCardRecoverHandleByCDKey(const std::string& json, Callback done) {
    // Ties each card's purchase, whose reward is granted, to its type in the player's data and to
    // the member with the time of payment.
    constexpr struct {
        int purchase, type;
        const char* paid_at;
    } kCards[] = {{MonthCards::kGoldPurchase, UserInfo::EMonthCardType_Gold, "PayGoldMonthCardTime"},
                  {MonthCards::kSilverPurchase, UserInfo::EMonthCardType_Silver, "PaySilverMonthCardTime"}};
    const Settings::Batch together;
    std::vector<int> rewards;
    ForEachObject(json, [&](const JsonValue& row) {
        if (!IsForThisPlayer(row, "UserId")) return;
        for (const auto& [purchase, type, paid_at] : kCards) {
            const std::string time = JSONUtil::GetString(row, paid_at, "");
            // No time means that this card wasn't paid for. A row with both times restores both
            // cards and adds two rewards, gold first.
            if (time.empty()) continue;
            User().UpdateMonthPayInfo(type, time);
            User().SaveMonthCardInfo();
            rewards.push_back(Purchases().GetRewardId(purchase));
        }
    });
    // Reached with an empty list too, when no row was for this player, so that `done` still runs.
    if (!Economy().CheckRewardsIdsByCDKey(rewards, done)) Run(done);
}
