// The one party that always asks for a share, which pays something where the store shares to Weibo.
#pragma once

class ActivityInfo;
struct PartyServing;

// With a reward that is served. Other parties keep the usual share.
void OfferShare(ActivityInfo& party, PartyServing& serving);
