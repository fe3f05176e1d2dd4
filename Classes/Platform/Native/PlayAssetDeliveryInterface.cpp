#include "Platform/PlayAssetDeliveryInterface.h"

#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"

using namespace host_facts;

std::string PlayAssetDeliveryInterface::GetPackLocation(text pack, bool just_fetched) {
    return AskText(kAssetPacks, "getPackLocation", pack, just_fetched);
}

void PlayAssetDeliveryInterface::GetPackStates(const Packs& packs, std::function<void(text, int)> on_state) {
    Slot::Kept(Entry::AssetPackState, std::move(on_state));
    Tell(kAssetPacks, "getPackStates", Listed(packs));
}

void PlayAssetDeliveryInterface::Fetch(const Packs& packs, Fetched on_fetched, Progress on_progress) {
    Slot::Kept(Entry::AssetPackFetched, std::move(on_fetched));
    Slot::Kept(Entry::AssetPackProgress, std::move(on_progress));
    Tell(kAssetPacks, "fetch", Listed(packs));
}
