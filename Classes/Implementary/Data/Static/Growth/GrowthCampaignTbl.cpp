/*
 * Finds a campaign's id by its network and name, which must both match exactly.
 */
#include "Implementary/Data/Static/Growth/GrowthCampaignTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(GrowthCampaignTbl)

int GrowthCampaignTbl::campaign_id(const std::string& network, const std::string& campaign,
                                   bool with_closed) const {
    // A closed campaign doesn't end the search: a later open row with the same names can still be
    // found.
    for (const auto& [id, row] : rows())
        if (row->network() == network && row->campaign() == campaign && (with_closed || row->get_is_open()))
            return id;
    return kNone;
}
