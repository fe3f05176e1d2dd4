// One party always asks the player to share. That pays a reward in stores that share to Weibo.
#pragma once

class ActivityInfo;
struct PartyServing;

// Makes `serving` ask the player to share, if `party` is the one that always does. Other parties keep the
// usual offer.
void OfferShare(ActivityInfo& party, PartyServing& serving);
