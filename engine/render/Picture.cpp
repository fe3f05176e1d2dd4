#include "engine/render/Picture.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/render/Texture.h"

Picture::Picture() = default;
Picture::~Picture() = default;

Ref<Picture> Picture::FromPixels(const Pixels& pixels, std::string name) {
    if (pixels.Empty()) return {};
    auto picture = Make<Picture>();
    picture->name_ = std::move(name);
    picture->size_ = {static_cast<float>(pixels.width), static_cast<float>(pixels.height)};
    return picture;
}

void Picture::StandAlone() {}

Ref<Picture> Picture::Part(const Rect& part) const {
    auto picture = Make<Picture>();
    picture->size_ = part.Size();
    picture->texture_ = texture_;
    return picture;
}

struct Pictures::State {
    std::unordered_map<std::string, Ref<Picture>> by_name;
};

Pictures& Pictures::Get() {
    static Pictures pictures;
    return pictures;
}
Pictures::Pictures() : state_(std::make_unique<State>()) {}
Pictures::~Pictures() = default;

Ref<Picture> Pictures::Load(const std::string& file) {
    if (auto known = Find(file)) return known;
    auto picture = Picture::FromPixels(DecodePicture(Files::Get().Read(file)), file);
    if (picture)
        state_->by_name[file] = picture;
    else
        LogFault("%s: no picture, or a broken one", file.c_str());
    return picture;
}

bool Pictures::LoadSheet(const std::string& file) { return false; }
void Pictures::DropSheet(const std::string& file) {}

Ref<Picture> Pictures::Find(const std::string& name) const {
    const auto found = state_->by_name.find(name);
    return found == state_->by_name.end() ? Ref<Picture>() : found->second;
}

void Pictures::Add(const std::string& name, Ref<Picture> picture) {
    state_->by_name[name] = std::move(picture);
}
void Pictures::Drop(const std::string& file) { state_->by_name.erase(file); }
void Pictures::DropUnused() {
    std::erase_if(state_->by_name, [](const auto& entry) { return entry.second->Keepers() == 1; });
}
void Pictures::DropAll() { state_->by_name.clear(); }
std::string Pictures::Summary() const { return {}; }
