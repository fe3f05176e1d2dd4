// One purchase of an offer as the kit part "offer-slot" shows it: goods, price, discount and stamp. Parts
// that the card lacks are left out.
#pragma once

#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/Screen/View/WidgetLookup.h"

class Button;
class ImageView;
class PurchaseInfo;

// Lays the goods out in the card's "Node_prop", as copies of `cell`: money first, as large as there is room,
// a shorter last row in the middle. When the goods are bought, they fly from "Node_prop".
void FillGoods(Node* card, const Node* cell, const Goods& goods);
// Writes the price, with the currency's sign where that is a picture.
void FillPrice(Button* button, const PurchaseInfo& purchase);
void FillDiscount(Node* card, const PurchaseInfo& purchase);

void Shine(Node* button);                                // a band of light crosses it every few seconds
void Twinkle(ImageView* lamps, int picture, int other);  // shows both pictures in turn
