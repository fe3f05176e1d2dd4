// The three services that bring missing cities and chapters, as the maps see them: bundles, the store's asset
// packs, and hot content. Tests replace them.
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

// How far a pack is downloaded and unpacked, in percent.
struct PackProgress {
    ContentPack pack;
    int downloaded = 0, unpacked = 0, shown = 0;
    bool done = false, failed = false;
    bool pending = false;  // its saved entry says that it must still be downloaded
    bool busy = false;     // from the request to the end
};

class ContentServices {
public:
    virtual ~ContentServices() = default;
    static ContentServices& Get();
    static void StandIn(ContentServices* services);  // null restores the game's own services

    virtual bool IsPresent(const ChapterInfo& chapter) const;
    virtual bool IsPresent(const MapInfo& city) const;
    virtual void Prepare();  // fetches what the player will need soon

    // --- Bundles
    virtual bool HasBundles() const;  // false: asset packs and hot content are used instead
    virtual bool HasBundleOf(int city) const;
    virtual bool IsBundleInstalled(int city) const;
    virtual bool IsBundleBusy(int city) const;
    virtual bool FetchBundle(int city, bool with_message);  // false: no bundles, or offline
    virtual bool HaveBundleOrFetch(int chapter, bool with_message);

    // --- Asset packs. True: the store fetches the pack.
    virtual bool FetchAssetPack(int pack_type, int city);

    // --- Hot content. A fetch reports its result to the growth engine, after `done`.
    virtual bool HasHotContent() const;
    virtual std::optional<PackProgress> FindPack(ContentPack pack) const;  // empty: nothing is left to fetch
    virtual void FetchPack(ContentPack pack, bool asks_first, bool with_message,
                           std::function<void(bool)> done);
};
