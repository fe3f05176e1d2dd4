// What spending and granting ask of the views around them. Each does without its view, and a continuation
// then runs at once.
#pragma once

#include <string>

#include "Core/Callback.h"
#include "Core/Ids.h"

class FrameMenuView;
class Node;
class ShopItemInfo;

namespace EconomyScreens {

inline constexpr EStringId kTooFewCoins = 10, kTooFewGems = 11, kTooFewCrystals = 12;

void After(float secs, Callback run);  // on the screen, with which it ends; at once for no time
void Say(const std::string& words, Callback closed = {});
void Say(EStringId text, Callback closed = {});
void Tip(EStringId text);  // goes by itself
void HideWaiting();

// --- Shops
enum class GemPage { Plain, OverMenu, Coupons };
bool OpenGemShop(GemPage page = GemPage::Plain);
bool OpenRecommendedShop(int gems, Callback closed = {});
bool IsShopShown();
bool IsRecommendedShopShown();
void RefreshShop();  // its gems, its limit for minors, and the pack that ends ads
void BurstUnlock(Node* place, Callback done);

// A guest or cloth that was just won, once the player knows the wardrobe.
void ShowInWardrobe(int role, int cloth_index, const Callback& done);

// --- The chapter screen
bool IsChapterScreenWaiting();  // it was shown, and comes back after the shop
void NoteChapterScreenShown();
// Gems in place of missing coins. False: it can't be offered.
bool OfferGemsForCoins(ShopItemInfo* item, int cost, Callback accepted, Callback refused, Callback closed);
void CloseGemsForCoins();
void CountHopelessUpgrade();  // the shop has closed on one that not even gems could pay

}  // namespace EconomyScreens
