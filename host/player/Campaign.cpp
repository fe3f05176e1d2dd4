// The script lines that play the campaign, or skip a part of it.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/ScreenManager.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "host/player/Balance.h"
#include "host/player/Losses.h"
#include "host/player/PlayLevel.h"
#include "host/player/Popups.h"
#include "host/player/Traveller.h"
#include "host/player/Trial.h"

namespace {

// Plays one level after the other. After a loss, the player buys what they can afford and tries again.
std::string PlayAgainAndAgain(Session& session, int most_plays, Tempo pace) {
    Traveller traveller(session);
    Losses losses(pace.taps_a_second);
    std::string fault;
    // A lost play doesn't end the loop by itself; a fault, the end of the campaign or the play
    // limit does.
    for (int play = 0; fault.empty() && play < most_plays; ++play) {
        if (fault = traveller.GoToLevel(nullptr); !fault.empty() || traveller.done()) break;
        if (fault = PlayToResult(session, pace); !fault.empty()) break;
        std::printf("%s\n", DescribeLastPlay().c_str());
        // A fault returned here stops the loop at its next test, after the play has been printed
        // and noted.
        fault = losses.Note(*Level().level_info(), Level().is_level_state_success());
    }
    // Printed after a fault as well, so the losses gathered up to then aren't lost with it.
    losses.Print();
    return fault;
}

std::string PlayCampaign(Session& session, const ScriptLine::Words& words) {
    constexpr int kLossesUntilStuck = 2, kMostLosses = 8, kMostPlaysForCoins = 2;
    // Without words the run must reach the end of the campaign, and using up 1000 plays is a
    // fault. With a number of plays, getting through them is a success.
    const int most_plays = words.empty() ? 1000 : std::atoi(words[0].c_str());
    const Tempo pace{.taps_a_second = words.size() > 1 ? std::strtof(words[1].c_str(), nullptr) : 2};
    if (words.size() > 2) return PlayAgainAndAgain(session, most_plays, pace);
    Traveller traveller(session);
    FoodIntroductions foods;
    PopupLog popups;
    Interruptions interruptions;
    // Set after every second loss in the count, and passed to the traveller so that it can choose
    // another level to earn coins.
    const LevelInfo* stuck = nullptr;
    for (int play = 0, losses = 0, for_coins = 0; play < most_plays; ++play) {
        std::string fault = traveller.GoToLevel(stuck);
        if (!fault.empty()) return fault;
        // Taken after the trip to the next level and before the test for the end, so the pop-ups
        // that followed the last level are judged too.
        const std::vector<std::string> came = popups.Take();
        for (const std::string& popup : came) std::printf("    %s\n", popup.c_str());
        if (fault = interruptions.Check(came); !fault.empty()) return fault;
        if (traveller.done()) return foods.CheckAllHaveCome();
        if (fault = foods.CheckRunningLevel(); !fault.empty()) return fault;
        // Both amounts are read after the traveller's shopping and before the play, whose reward
        // would change the wallet. They show what the player couldn't or didn't want to spend.
        const int coins = Wallet().coin();
        const int on_sale = CoinsForAllOnSale(*PlayerLists::GetMapList()->GetCurMap());
        if (fault = PlayToResult(session, pace); !fault.empty()) return fault;
        std::printf("%s; had %4d coins for %5d on sale, %3d upgrades\n", DescribeLastPlay().c_str(), coins,
                    on_sale, traveller.upgrades());

        const bool won = Level().is_level_state_success();
        const bool is_revived = Level().level_info()->IsCurPlayingRevived();  // timed only since the revival
        // A run with words tolerates no loss, so the counting of losses below matters only for a
        // run without words.
        if (!won && !words.empty()) return "a play was lost";
        // Lost and revived plays skip the length check, as their time doesn't tell how long a full
        // win takes.
        if (fault = won && !is_revived ? CheckLength(LastPlaySecs()) : ""; !fault.empty()) return fault;
        if (coins > on_sale) return "coins pile up with nothing to buy";
        for_coins = traveller.errand().is_for_coins ? for_coins + 1 : 0;
        // A normal win clears the count; a win for coins keeps it, because the hard level is still
        // unbeaten. Two losses give 2 and set `stuck`; a win for coins leaves 2; losing the hard
        // level again gives 3, and once more gives 4, which sets `stuck` again. The ninth loss is
        // one too many.
        losses = !won ? losses + 1 : for_coins > 0 ? losses : 0;
        stuck = !won && losses % kLossesUntilStuck == 0 ? Level().level_info() : nullptr;
        if (for_coins > kMostPlaysForCoins) return "too many plays in a row were only for coins";
        if (losses > kMostLosses) return "a level can't be won";
    }
    return words.empty() ? "the campaign has no end" : "";
}

std::string SkipTo(Session& session, const ScriptLine::Words& words) {
    constexpr int kPocketCoins = 800;
    // Settling comes first, so that the jump doesn't start in the middle of something the game is
    // still showing.
    if (const std::string fault = Traveller(session).Settle(); !fault.empty()) return fault;
    const ChapterInfo* chapter = PlayerLists::GetChapterList()->chapter(std::atoi(words[0].c_str()));
    const LevelInfo* level = chapter ? chapter->GetLevelForID(std::atoi(words[1].c_str())) : nullptr;
    // Both lookups are done before progress is touched, so a wrong chapter or number leaves the
    // campaign as it was.
    if (!level) return "there is no such level";
    Level().ExitLevel();
    PlayerLists::GetChapterList()->ForcePassTilLevel(level, false);
    PlayerLists::GetMapList()->GoMap(chapter->GetChapterMapId());
    PlayerLists::GetMapList()->ForceSetUserMapCoin(kPocketCoins);
    Runtime().SelectLevel(level);
    Screens().LoadingAndGoToScreen(EGameScreenID_GameMap);
    // Waiting for the loading screen first matters when the map was already showing: the wait for
    // GameMap could otherwise be met by the old screen.
    const std::string fault = session.Run("wait for Loading");
    return fault.empty() ? session.Run("wait for GameMap") : fault;
}

// The lines are registered while the program's static objects are set up. Because of the `&&`, the
// second is added only if the first call returned true.
const bool campaign_lines =
    ScriptLines::Get().Add({"skip to", "skip to CHAPTER NUMBER", 2, 2, SkipTo}) &&
    ScriptLines::Get().Add(
        {"play campaign", "play campaign [PLAYS [TAPS_A_SECOND [again]]]", 0, 3, PlayCampaign});

}  // namespace
