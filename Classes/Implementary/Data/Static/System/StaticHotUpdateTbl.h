// The resource packs that the platform offers, known by their names: "12_asset-pack-map3_2" is revision 2 of
// the pack of map 3 for version 12.
#pragma once

#include <map>
#include <string>

#include "Core/Callback.h"
#include "engine/base/Object.h"

enum EHotContentSubType {
    HotContentNone,
    HotContentGlobal,
    HotContentData,
    HotContentMap,
    HotContentChapter,
    HotContentActivity
};

struct StaticHotUpdate final : public Object {
    std::string key;
    int version = 0;  // of the game's hot content
    EHotContentSubType type = HotContentNone;
    int number = 0;  // the map, chapter or activity
    int revision = 0;
    bool is_force = false;  // needed before its content shows; never set, as pack names don't tell
};

class StaticHotUpdateTbl final : public Object {
public:
    using Rows = std::map<std::string, Ref<StaticHotUpdate>>;
    static StaticHotUpdateTbl* SharedStaticHotUpdateTbl();

    // Asks the platform for its packs, unless hot content is off; `listed` runs once they are known.
    void Load(Callback listed = {});
    bool loaded() const { return loaded_; }
    void Clear() { packs_.clear(); }

    static StaticHotUpdate* ParserStaticHotUpdateKey(const std::string& key);
    const Rows& static_hot_update() const { return packs_; }
    const StaticHotUpdate* static_hot_update(const std::string& key) const;

private:
    void Read(const std::string& keys);

    Rows packs_;
    bool loaded_ = false;  // the platform has answered
};
