// What the shop and the recommended shop both show: cards of gems and of packs, parts "gem-card" and
// "pack-card" of layout/kit/shop.json. A card may be filled again and again. The Fill functions return the
// button that pays, without a handler; null if there is nothing to sell.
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

// `More` has a button that shows all packs, "Image_bg_more/Image_more".
enum class GemCard { Plain, Doubled, More };
Button* FillGemCard(Widget* card, const PurchaseInfo* purchase, GemCard form = GemCard::Plain);
Button* FillPackCard(Widget* card, const PurchaseInfo* purchase, bool with_caption);
Button* FillPayButton(Node* card, const PurchaseInfo& purchase);  // the card's "Button_pay"

// Each pack of gems has a twin that holds twice as much, sold while an offer of doubled gems runs.
GiftInfo* DoubleGemOffer();
int DoubledTwin(int plain);  // the twin that is sold in place of `plain`; 0: none

void SetUsable(Widget* button, bool usable);  // false: greys the button and what it holds
void TurnLights(Node* holder);                // turns "light1" and "light2" in opposite directions
void ShowGems(Text* text);                    // the wallet's gems
bool MayPromiseNoAds();             // whether to promise that any purchase ends the ads between levels
GrowthValues LastLevelAndEvents();  // for the reports of a visit to a shop
