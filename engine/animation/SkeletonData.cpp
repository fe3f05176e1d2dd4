/*
 * Reads a figure from JSON into a model and answers questions about it by name. Load has a Reader
 * fill the model in a fixed order: the atlas first, because attachments look up its regions, then
 * bones, slots, skins and animations, where the later ones refer by name to earlier ones. Those
 * names become indices, so other code can index the lists directly. A bad bone or slot makes Load
 * return null, while a skin or track that names an unknown slot or bone only loses that part.
 */
#include "engine/animation/SkeletonData.h"

#include "engine/animation/Model.h"
#include "engine/base/Angles.h"
#include "engine/base/Log.h"
#include "engine/render/Regions.h"

namespace {

// Searches in order and returns the first match, so of two items with one name the later cannot be
// reached by name; -1 if there is none.
template <class List>
int IndexOf(const List& list, std::string_view name) {
    for (size_t i = 0; i < list.size(); ++i)
        if (list[i].name == name) return static_cast<int>(i);
    return -1;
}

template <class List>
std::vector<std::string> Names(const List& list) {
    std::vector<std::string> names;
    for (const auto& item : list) names.push_back(item.name);
    return names;
}

// Reads a figure's two files into a model.
class Reader {
public:
    Reader(SkeletonData::Model& model, float scale) : model_(model), scale_(scale) {}

    bool ReadAtlas(const std::string& file) {
        const auto json = JsonFile::Read(file);
        if (!json) return false;
        // The picture lies beside the list and differs only in the ending: "hero.json" leads to
        // "hero.png".
        atlas_ = Pictures::Get().Load(file.substr(0, file.rfind('.')) + ".png");
        if (!atlas_) return false;
        const Vec2 size = atlas_->Size();
        // Keeps regions as shares of the picture: x 64 in a picture 256 wide becomes 0.25.
        for (const auto& [name, box] : ReadRegions(json->Root(), size))
            regions_[name] = {box.x / size.x, box.y / size.y, box.w / size.x, box.h / size.y};
        return true;
    }

    bool ReadFigure(const Json& root) {
        for (const Json& bone : root["bones"].Items())
            if (!ReadBone(bone)) return false;
        for (const Json& slot : root["slots"].Items())
            if (!ReadSlot(slot)) return false;
        for (const Json& skin : root["skins"].Items()) {
            // One list for each slot, even if the skin says nothing about it, so a valid slot
            // index also fits the skin.
            Skin slots(model_.slots.size());
            for (const Json& slot : skin.Items())
                if (const int at = Known(slot, "slot", model_.SlotAt(slot.Key())); at >= 0)
                    for (const Json& attachment : slot.Items())
                        slots[at].push_back(ReadAttachment(attachment));
            model_.skins.emplace_back(skin.Key(), std::move(slots));
        }
        for (const Json& animation : root["animations"].Items()) ReadAnimation(animation);
        if (model_.bones.empty()) root.Complain("a figure needs bones");
        return !model_.bones.empty();
    }

private:
    static int Known(const Json& at, const char* kind, int index) {
        if (index < 0) at.Complain("no %s \"%s\"", kind, std::string(at.Key()).c_str());
        return index;
    }

    bool ReadBone(const Json& json) {
        BoneSetup bone{json["name"].Text(),
                       -1,
                       Vec2{json["x"].Float(), json["y"].Float()} * scale_,
                       json["rot"].Float(),
                       {json["sx"].Float(1), json["sy"].Float(1)}};
        if (const Json& parent = json["parent"]) {
            // Only bones read so far can be found, so a parent's index is lower than its child's
            // and the chain of parents cannot loop.
            bone.parent = model_.BoneAt(parent.View());
            if (bone.parent < 0) {
                parent.Complain("no bone \"%s\" before this one", parent.Text().c_str());
                return false;
            }
        }
        model_.bones.push_back(std::move(bone));
        return true;
    }

    bool ReadSlot(const Json& json) {
        SlotSetup slot{json["name"].Text(), model_.BoneAt(json["bone"].View()), json["attachment"].Text()};
        // A slot must have a bone, because drawing uses this index without checking it.
        if (slot.bone < 0) {
            json.Complain("no bone \"%s\"", json["bone"].Text().c_str());
            return false;
        }
        for (size_t i = 0; i < 4; ++i) slot.rgba[i] = json["rgba"][i].Float(1);
        model_.slots.push_back(std::move(slot));
        return true;
    }

    Attachment ReadAttachment(const Json& json) {
        Attachment attachment;
        attachment.name = json.Key();
        attachment.size = Vec2{json["w"].Float(), json["h"].Float()} * scale_;
        attachment.place = PlaceOf(Vec2{json["x"].Float(), json["y"].Float()} * scale_, json["rot"].Float());
        // The first of these keys that is present decides the kind; without them the attachment is
        // read as a picture.
        if (const Json& polygon = json["polygon"]) {
            attachment.kind = Attachment::Kind::Polygon;
            // Numbers come in pairs of x and y; a single one left at the end is dropped, so five
            // numbers give two corners.
            for (size_t i = 0; i + 1 < polygon.Size(); i += 2)
                attachment.polygon.push_back(Vec2{polygon[i].Float(), polygon[i + 1].Float()} * scale_);
        } else if (const Json& particles = json["particles"]) {
            attachment.kind = Attachment::Kind::Particles;
            attachment.source = particles.Text();
        } else if (const Json& armature = json["armature"]) {
            attachment.kind = Attachment::Kind::Armature;
            attachment.source = armature.Text();
        } else {
            ReadPicture(json["region"], attachment);
        }
        return attachment;
    }

    // `region` names a region of the atlas, or a ".png" file.
    void ReadPicture(const Json& region, Attachment& attachment) {
        // Names in the atlas come first, even one that ends in ".png".
        if (const auto part = regions_.find(region.Text()); part != regions_.end()) {
            attachment.picture = atlas_;
            attachment.part = part->second;
            return;
        }
        // The attachment stays in the skin without a picture, so its name can still be found
        // though it has nothing of its own to draw.
        if (!region.View().ends_with(".png")) {
            region.Complain("no region \"%s\" in the atlas", region.Text().c_str());
            return;
        }
        attachment.picture = Pictures::Get().Load(region.Text());
        attachment.part = {0, 0, 1, 1};
        // Without a size in the file the picture's own size counts: 200 by 100 at scale 0.5 gives
        // 100 by 50.
        if (attachment.picture && attachment.size == Vec2{})
            attachment.size = attachment.picture->Size() * scale_;
    }

    void ReadAnimation(const Json& json) {
        Animation animation;
        animation.name = json.Key();
        // At least one frame, so that a loop has a length to move through.
        animation.frames = std::max(1, json["frames"].Int(1));
        animation.loop = json["loop"].Bool();
        animation.blend = json["blend"].Int();
        for (const Json& track : json["bones"].Items()) {
            const int bone = Known(track, "bone", model_.BoneAt(track.Key()));
            if (bone < 0) continue;
            // Of the three channels only `move` holds lengths, so the figure's scale goes to it
            // alone.
            animation.bones.push_back({bone, KeyChannel::Read(track["move"], scale_),
                                       KeyChannel::Read(track["rotate"]), KeyChannel::Read(track["scale"])});
        }
        for (const Json& track : json["slots"].Items()) {
            const int slot = Known(track, "slot", model_.SlotAt(track.Key()));
            if (slot < 0) continue;
            animation.slots.push_back(
                {slot, Switches::Read(track["attachment"]), KeyChannel::Read(track["rgba"])});
        }
        animation.events = ReadEvents(json["events"]);
        model_.animations.push_back(std::move(animation));
    }

    SkeletonData::Model& model_;
    float scale_;
    Ref<Picture> atlas_;
    std::unordered_map<std::string, Rect> regions_;
};

}  // namespace

int SkeletonData::Model::BoneAt(std::string_view name) const { return IndexOf(bones, name); }
int SkeletonData::Model::SlotAt(std::string_view name) const { return IndexOf(slots, name); }
// Skins are pairs with the name in `first`, so IndexOf, which reads `name`, does not fit.
int SkeletonData::Model::SkinAt(std::string_view name) const {
    for (size_t i = 0; i < skins.size(); ++i)
        if (skins[i].first == name) return static_cast<int>(i);
    return -1;
}

// A skeleton's entries keep this pointer into the list, so animations must not be added or removed
// once the figure is loaded.
const Animation* SkeletonData::Model::FindAnimation(std::string_view name) const {
    const int index = IndexOf(animations, name);
    return index < 0 ? nullptr : &animations[index];
}

// Scales, then turns, then moves. Rotation is in degrees and its sign is reversed, so 90 at scale
// 1 gives about {0, -1, 1, 0, x, y}.
Transform PlaceOf(Vec2 place, float rotation, Vec2 scale) {
    if (rotation == 0) return {scale.x, 0, 0, scale.y, place.x, place.y};
    const float angle = -rotation * kRadians;
    const float c = std::cos(angle), s = std::sin(angle);
    return {c * scale.x, s * scale.x, -s * scale.y, c * scale.y, place.x, place.y};
}

const Attachment* FindAttachment(const std::vector<Attachment>& list, std::string_view name) {
    const int index = IndexOf(list, name);
    return index < 0 ? nullptr : &list[index];
}

Ref<SkeletonData> SkeletonData::Load(const std::string& data_file, const std::string& atlas_file,
                                     float scale) {
    const auto json = JsonFile::Read(data_file);
    if (!json) return {};
    auto data = Make<SkeletonData>();
    data->model_->name = data_file;
    Reader reader(*data->model_, scale);
    // An empty name means a figure without an atlas, whose pictures can come only from ".png"
    // files.
    if (!atlas_file.empty() && !reader.ReadAtlas(atlas_file)) return {};
    if (!reader.ReadFigure(json->Root())) return {};
    return data;
}

SkeletonData::SkeletonData() : model_(std::make_unique<Model>()) {}
// Must stand where Model is a complete type, which unique_ptr needs to delete it; the header only
// declares it.
SkeletonData::~SkeletonData() = default;

bool SkeletonData::HasAnimation(const std::string& name) const { return model_->FindAnimation(name); }
float SkeletonData::Duration(const std::string& animation) const {
    const Animation* known = model_->FindAnimation(animation);
    return known ? known->frames / kFramesASecond : 0;
}
std::vector<std::string> SkeletonData::Animations() const { return Names(model_->animations); }
bool SkeletonData::HasBone(const std::string& name) const { return model_->BoneAt(name) >= 0; }

std::vector<std::string> SkeletonData::Attachments(const std::string& slot, const std::string& skin) const {
    const int slot_at = model_->SlotAt(slot), skin_at = model_->SkinAt(skin);
    return slot_at < 0 || skin_at < 0 ? std::vector<std::string>()
                                      : Names(model_->skins[skin_at].second[slot_at]);
}
