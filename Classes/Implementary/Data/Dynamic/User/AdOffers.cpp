#include "Implementary/Data/Dynamic/User/AdOffers.h"

#include "engine/base/Log.h"

void AdOffers::HandleCNGemsVideo() { NOT_BUILT("AdOffers"); }

void AdOffers::RunOffer(EIncentiveAdPosType position) { NOT_BUILT("AdOffers"); }

bool AdOffers::CheckOffer(EIncentiveAdPosType position, bool may_prompt) {
    NOT_BUILT("AdOffers");
    return false;
}
