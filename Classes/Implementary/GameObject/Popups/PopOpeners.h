// The calls by which the chains of pop-ups open their views. One that answers false has shown nothing and
// runs no callback. The menus of events have their own way, see ActivityMenus.
#pragma once

#include <string>

#include "Core/Continuations.h"

class GiftInfo;
class PurchaseInfo;

namespace PopOpeners {

enum EWelcome { kNewVersion = 0, kReturnReward = 2, kChurnGift = 3, kPcTips = 4 };

// --- Notices
bool Welcome(EWelcome kind, const Callback& close);
bool Mail(const Callback& close);
bool Notice(int notice, const Callback& close);
bool PlayerLevelUp(const Callback& close);
bool ChapterWorkTips(const Callback& close);

// --- Rewards
bool SignIn(const Callback& close);
bool SurpriseChest(const Callback& close);
bool DailyTasks(const Continuations& ways);
bool VoucherMachine(const Callback& close);
bool FreeCoins(bool only_if_it_can, const Callback& close);
bool FreeGift(const Callback& close);
bool LevelsGift(const Continuations& ways);

// --- Offers
bool BeginnerGift(const Callback& close);
bool PrivateGift(const Callback& close);
bool BreakIceGift(int gift, PurchaseInfo* purchase, const Callback& close);
bool CustomizeGift(const Callback& close);
bool EconomyGift(const Callback& close);
bool NoAdsGift(GiftInfo* gift, const Callback& close);
bool GoldGift(GiftInfo* gift, const Callback& close);
bool LoginGiftHasReward(GiftInfo* gift);
bool LoginGift(GiftInfo* gift, const Callback& close);
bool PiggyBank(const Callback& close);
bool MysticShop(const Callback& close);

// --- Prompts
bool Follow(const Callback& close);
bool Feedback(const Callback& close);
bool Rate(const Callback& close);
bool SharePhoto(int hours, const Callback& close);
bool Guild(const Callback& close);
bool Friends(const Callback& close);
bool MiniGameTip(int kind, const Callback& play, const Callback& close);

// --- What the player came to the map for
bool EndlessLevels(bool has_started, const Callback& close);
bool MiniGames(const Callback& close);
bool ChapterWorks();
bool Wardrobe();

// --- The menus of parties wait, like the chapter screen, while another menu covers them.
enum class PartyMenus { AnyWaits, Cover, Uncover, Close };
bool TellPartyMenus(PartyMenus what);

}  // namespace PopOpeners
