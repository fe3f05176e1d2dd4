// What the shop and the recommended shop both show: cards of gems and of packs, parts "gem-card" and
// "pack-card" of layout/kit/shop.json. A card may be filled again and again. Fillers answer the button that
// pays, without a handler; none when there is nothing to sell.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"

class Button;
class GiftInfo;
class Node;
class PurchaseInfo;
class Text;
class Widget;

PurchaseInfo* ShopPurchase(int id);

enum class GemCard { Plain, Doubled, More };  // the last leads to all packs, by "Image_bg_more/Image_more"
Button* FillGemCard(Widget* card, const PurchaseInfo* purchase, GemCard form = GemCard::Plain);
Button* FillPackCard(Widget* card, const PurchaseInfo* purchase, bool with_caption);
Button* FillPayButton(Node* card, const PurchaseInfo& purchase);  // its "Button_pay"

// Each pack of gems has a twin that holds twice as much, sold while such an offer runs.
GiftInfo* DoubleGemOffer();
int DoubledTwin(int plain);  // of a pack, while it is sold in its place; 0: it isn't

void SetUsable(Widget* button, bool usable);  // else grey, with what it holds
void TurnLights(Node* holder);                // "light1" and "light2", against each other
void ShowGems(Text* text);                    // of the wallet
bool MayPromiseNoAds();                       // that any purchase ends the ads between levels
void RefreshReviveGems();
GrowthValues LastLevelAndEvents();  // what reports of a visit tell
