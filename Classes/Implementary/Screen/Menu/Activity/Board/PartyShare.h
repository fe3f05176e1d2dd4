// One party always asks the player to share. That pays a reward in stores that share to Weibo.
#pragma once

class ActivityInfo;
struct PartyServing;

// Adds the question to a reward that is served. Other parties keep the usual share.
void OfferShare(ActivityInfo& party, PartyServing& serving);
