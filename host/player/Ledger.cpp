// The script lines that print all that a player owns, and set their coins, gems and level.
#include <algorithm>
#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildMessageList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Menu/Map/Chapter/KitchenUpgrade.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/run/ScriptLines.h"
#include "host/player/Traveller.h"

namespace {

// Prints the progress in each running event, and how many rewards of the season pass have been collected.
void PrintEvents() {
    std::string events;
    // Each running event is printed as ID:progress:custom data.
    for (const ActivityInfo* event : Events().GetPriorityActivities())
        if (event->IsRunning())
            events += " " + std::to_string(event->GetActivityID()) + ":" + std::to_string(event->progress()) +
                      ":" + std::to_string(event->custom_data());
    // Without a running event the steps of the season pass are left out as well.
    if (events.empty()) return;
    const auto taken = std::ranges::count_if(ChefRoad().steps(), &ChefRoadInfo::IsRewardOver);
    std::printf(", events%s, %d steps", events.c_str(), static_cast<int>(taken));
}

// Prints the energy once a guild has given some, and how much of the gift is still to be collected.
void PrintGuildEnergy() {
    int gifts = 0, waiting = 0;
    for (const GuildMessageInfo& task : GuildMessages().GetSortTaskMsgs()) {
        if (task.type != QZMessageType_ReceiveHelp) continue;
        std::vector<std::string> helpers;
        // The names of the helpers come as a bare list, and the braces give it the form that is
        // passed to SplitString.
        Utils::SplitString("{" + task.msg_from + "}", helpers);
        ++gifts;
        // Counts one energy for each helper, but only for messages whose gift hasn't been taken.
        if (!task.is_helped) waiting += static_cast<int>(helpers.size());
    }
    if (gifts > 0) std::printf(", %d energy and %d from the guild", Player().GetUIEnergyNum(), waiting);
}

// Prints the whole ledger as a single line of output, so that two ledgers can be compared. The
// pieces, PrintEvents and PrintGuildEnergy included, write no line break of their own.
std::string PrintLedger(Session& session, const ScriptLine::Words&) {
    // Settles the game first and prints nothing if that fails, since the current city and the sums
    // are read right after it.
    if (const std::string fault = Traveller(session).Settle(); !fault.empty()) return fault;
    const MapInfo& city = *PlayerLists::GetMapList()->GetCurMap();
    int levels_bought = 0;
    for (int chapter = 0; chapter < city.GetChapterSize(); ++chapter)
        for (const EChapterInfoSubType tab : {EChapterInfoSubType_Machine, EChapterInfoSubType_BaseFood}) {
            // Both kinds of upgrades are counted, for every chapter of the current city. Level 1
            // counts as nothing bought, so an item at level 3 adds 2.
            const KitchenUpgrades items(*city.GetChapter(chapter), tab);
            for (int i = 0; i < items.size(); ++i) levels_bought += items[i].bought_level() - 1;
        }
    int gifts = 0;
    // The answer is added as 0 or 1, so this counts mails, not the items inside them.
    for (const Ref<MailInfo>& mail : MailManager::SharedMailManager()->GetMailInfos())
        gifts += mail->HasUncollectedReward();
    std::printf("ledger: %d coins", Wallet().coin());
    // The coins of the current city are those of the wallet, printed above, so only the other open
    // cities follow here.
    for (const auto& [id, other] : PlayerLists::GetMapList()->maps())
        if (other->is_open && other.get() != &city) std::printf(", %d in city %d", other->GetMapCoin(), id);
    std::printf(", %d gems, %d keys, %d stars, %d upgrades, %d gifts in the mail, props", Wallet().gem(),
                city.keys, city.GetMapCurStars(), levels_bought, gifts);
    const FunctionPropList& props = *PlayerLists::GetFunctionPropList();
    // Props are numbered from 1, and those the player has none of are left out: five of the second
    // prop appear as " 2:5".
    for (int i = 0; i < props.function_prop_size(); ++i)
        if (const int held = props.function_prop_info(i)->GetProp()) std::printf(" %d:%d", i + 1, held);
    PrintEvents();
    PrintGuildEnergy();
    // Ends the line that the calls above have left open.
    std::puts("");
    return {};
}

std::string SetCoins(Session&, const ScriptLine::Words& words) {
    EconomyList& wallet = Wallet();
    // The wallet is changed by a difference, so the amount in the script is the new total: 500
    // asked for with 800 in hand passes -300.
    wallet.AddCoin(std::atoi(words[0].c_str()) - wallet.coin());
    return {};
}

std::string SetGems(Session&, const ScriptLine::Words& words) {
    EconomyList& wallet = Wallet();
    wallet.AddGem(std::atoi(words[0].c_str()) - wallet.gem());
    return {};
}

// Climbs level by level, each time adding the full experience of the current level. A number at or
// below the present level changes nothing.
std::string SetLevel(Session&, const ScriptLine::Words& words) {
    PlayerInfo& player = Player();
    while (player.level() < std::atoi(words[0].c_str())) {
        const int before = player.level();
        player.AddPlayerExp(player.GetPlayerExpMax());
        // Without this check the loop would never end once the experience no longer raises the
        // level.
        if (player.level() == before) return "there is no such level";
    }
    return {};
}

// The checks of the word counts here are what lets the setters read words[0] without looking.
const bool ledger_lines = ScriptLines::Get().Add({"ledger", "ledger", 0, 0, PrintLedger}) &&
                          ScriptLines::Get().Add({"coins", "coins AMOUNT", 1, 1, SetCoins}) &&
                          ScriptLines::Get().Add({"gems", "gems AMOUNT", 1, 1, SetGems}) &&
                          ScriptLines::Get().Add({"cook level", "cook level NUMBER", 1, 1, SetLevel});

}  // namespace
