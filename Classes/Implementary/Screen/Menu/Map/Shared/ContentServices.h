// The three services that bring missing cities and chapters, as the maps see them: bundles, the store's asset
// packs, and hot content. Tests stand in for them.
#pragma once

#include <functional>
#include <optional>

class ChapterInfo;
class MapInfo;

// Hot content comes in packs, each of one city or one chapter.
struct ContentPack {
    enum EKind { kCity = 3, kChapter = 4 } kind = kCity;
    int id = 0;
    bool operator==(const ContentPack&) const = default;
};

// How far a pack has come, in percent.
struct PackProgress {
    ContentPack pack;
    int downloaded = 0, unpacked = 0, shown = 0;
    bool done = false, failed = false;
    bool pending = false;  // its saved entry still waits for it
    bool busy = false;     // from the request to the end
};

class ContentServices {
public:
    virtual ~ContentServices() = default;
    static ContentServices& Get();
    static void StandIn(ContentServices* services);  // none: the game's own again

    virtual bool IsPresent(const ChapterInfo& chapter) const;
    virtual bool IsPresent(const MapInfo& city) const;
    virtual void Prepare();  // for what the player's progress will need soon

    // --- Bundles
    virtual bool HasBundles() const;  // else the other two serve
    virtual bool HasBundleOf(int city) const;
    virtual bool IsBundleInstalled(int city) const;
    virtual bool IsBundleBusy(int city) const;
    virtual bool FetchBundle(int city, bool with_message);  // whether it has started
    virtual bool HaveBundleOrFetch(int chapter, bool with_message);

    // --- Asset packs. Whether the store fetches it.
    virtual bool FetchAssetPack(int pack_type, int city);

    // --- Hot content. A fetch reports its result to the growth engine, after `done`.
    virtual bool HasHotContent() const;
    virtual std::optional<PackProgress> FindPack(ContentPack pack) const;  // that is still to be fetched
    virtual void FetchPack(ContentPack pack, bool asks_first, bool with_message,
                           std::function<void(bool)> done);
};
