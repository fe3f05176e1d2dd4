// Every menu that the title and the home HUD open, and the downloads that they ask for. It keeps those views
// out of their headers. Events and their gifts open through ActivityMenus instead.
#pragma once

#include <cstdint>
#include <functional>

#include "Core/Callback.h"

class ActivityInfo;
class GiftInfo;
class Node;
class PurchaseInfo;
class StaticRes;

namespace HomeDoors {

// --- From the title
void Connect();
void RealName(std::function<void(bool proceeds)> answered = {});
bool WasRealNameClosed();  // in this run
void AddStorageTest(Node* root);

// --- The HUD's buttons
enum EShopPage { kProps = 1, kGems = 2 };
void Shop(EShopPage page, Callback on_close);
bool WasPurchaseTriedInShop();
void Diary();
void Mail();
void SignIn();
void Settings();
void Profile();
void DressUp();
void Vouchers();
void Energy();
void ActivityEnergy();
bool TeachEnergy(const Callback& finish);  // false: the tutorial does not run, and nor does `finish`
void CityPicker();
void CloseCityPicker();
void Guild(int tab);
struct GuildState {
    bool is_started = false, is_unlocked = false, is_joined = false;
    bool has_old_level = false;  // of the player, as the service knows it
    int64_t last_request = 0;    // for help; seconds since 1970
    const StaticRes* badge = nullptr;
};
GuildState GetGuildState();
void Invite();
void Chapter(int chapter, int level_id);
bool IsChapterShown();

// --- The HUD's left list
void DailyTasks();
void EndlessLevels();
void Minigame();
void MinigameTip(int kind, Callback play);
void FollowActivityList();  // a menu that points at an entry, while the list scrolls
bool LeaveSpentEnergyToPhotoParty();

// --- The HUD's right list
void BeginnerGift();
void BreakIceGift(int gift, PurchaseInfo* purchase);
void GoldGift(GiftInfo* gift);
void CustomizeGift();
void LoginGift(GiftInfo* gift, Callback on_close);
void NoAdsGift(GiftInfo* gift);
void Piggy();
void MonthCard();
void MysticShop();

// --- Where rewards fly to in other views; none: that view doesn't show
Node* PropInShop(int prop);
Node* PropInLevel(int prop);
Node* PauseButton();
Node* ChefRoadBox();
void ShowPiggyGems(int gems, bool is_final);

// --- Downloads
bool HasChapterBundle(int chapter);

}  // namespace HomeDoors
