// Makes one of the parties always ask the player to share. Sharing to Weibo pays a reward.
#pragma once

class ActivityInfo;
struct PartyServing;

// Makes `serving` ask the player to share, if `party` is the one that always does. Other parties keep the
// usual offer.
void OfferShare(ActivityInfo& party, PartyServing& serving);
