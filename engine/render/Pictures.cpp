/*
 * Finds pictures by file or by name and keeps them, so that asking again gives the same one.
 * Load() looks in the cache through Find(), then lets Begin() start a decoding whose pixels are
 * fetched at the first draw, or else reads the file at once. Files are kept by full path, while
 * parts of sheets and added pictures are kept by name. Dropping a picture takes it out of the
 * cache, but whoever holds a reference keeps it.
 */
#include <filesystem>
#include <set>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/render/Decoding.h"
#include "engine/render/Painter.h"
#include "engine/render/Picture.h"
#include "engine/render/Regions.h"
#include "engine/render/Texture.h"

namespace {

// What developers see in place of a missing picture.
Ref<Picture> Placeholder() {
    constexpr int side = 64, cell = 8;
    Pixels pixels;
    pixels.width = pixels.height = side;
    pixels.rgba.resize(side * side * 4);
    for (int y = 0; y < side; y++)
        for (int x = 0; x < side; x++)
            pixels.Set(x, y, (x / cell + y / cell) % 2 ? Color{255, 0, 220, 255} : Color{40, 40, 40, 255});
    return Picture::FromPixels(pixels, "placeholder");
}

std::string PictureBeside(const std::string& sheet) {
    return std::filesystem::path(sheet).replace_extension(".png").string();
}

struct Frame {
    float pad = 0;
    Slice slice;
};
using Frames = std::map<std::string, Frame>;  // by the picture's name without folder and ending

// A folder may say in its kit.json how its pictures stretch and how far they reach beyond their box.
const Frames& FramesBeside(const std::string& picture) {
    // Each kit.json is read once and kept for the whole run. Folders without one share the entry
    // of the empty path, which stays empty. A std::map doesn't move its entries, so the returned
    // reference holds while others are added.
    static auto* folders = new std::map<std::string, Frames>;
    const std::string file = std::filesystem::path(picture).parent_path() / "kit.json";
    const auto [known, fresh] = folders->try_emplace(Files::Get().FullPath(file));
    if (!fresh || known->first.empty()) return known->second;
    if (const auto json = JsonFile::Read(file))
        for (const Json& part : json->Root().Items()) {
            const Json& slice = part["slice"];
            known->second[part["name"].Text()] = {
                part["pad"].Float(),
                {slice[0].Float(), slice[1].Float(), slice[2].Float(), slice[3].Float()}};
        }
    return known->second;
}

}  // namespace

struct Pictures::State {
    std::unordered_map<std::string, Ref<Picture>> files;  // by full path, which differs by language
    std::unordered_map<std::string, Ref<Picture>> names;  // from LoadSheet() and Add()
    // The paths that names led to, so that setting a picture in every frame doesn't search the disk.
    std::unordered_map<std::string, std::string> paths;
    unsigned paths_of = 0;  // Files::Changes() when `paths` was filled
    std::map<std::string, std::vector<std::string>> sheets;
    std::set<std::string> broken;  // full paths that needn't be tried again
    Ref<Picture> placeholder;
    bool dense = false;

    // The file with the drawing of twice the size; empty if the screen doesn't need it or there is none.
    std::string Twice(const std::string& path) const {
        const std::string twice = path.substr(0, path.rfind('.')) + "@2x.png";
        return dense && Files::Get().FileExists(twice) ? twice : "";
    }

    Pixels Read(const std::string& path) const {
        const Files& files = Files::Get();
        if (const std::string twice = Twice(path); !twice.empty()) {
            Pixels pixels = DecodePicture(files.Read(twice));
            pixels.density = 2;
            // If the drawing of twice the size is broken, the plain one is tried, with the default
            // density of 1.
            if (!pixels.Empty()) return pixels;
        }
        return DecodePicture(files.Read(path));
    }

    // A picture with its size, which gets its pixels when first drawn. Null if the file must be read at once.
    Ref<Picture> Begin(const std::string& path, const std::string& name) const {
        const std::string twice = Twice(path);
        const float density = twice.empty() ? 1 : 2;
        std::string bytes = HasGraphics() ? Files::Get().Read(twice.empty() ? path : twice) : "";
        std::shared_ptr<Decoding> decoding = Decoding::Start(bytes);
        if (!decoding) return {};
        auto picture = Make<Picture>();
        picture->name_ = name;
        picture->size_ = decoding->size() / density;
        // One behind, so the first Refresh() finds it outdated and fetches the pixels. At a count
        // of 0 this wraps round to the largest unsigned value, which differs just as well.
        picture->made_ = Picture::newest_ - 1;
        picture->again_ = [=, this, begun_for = Picture::newest_]() mutable {
            // The decoding begun early serves one call, and that only if no Outdate() came in
            // between. Otherwise Read() goes to the disk and chooses afresh between the plain
            // drawing and the one of twice the size.
            const auto first = std::exchange(decoding, nullptr);
            Pixels pixels = first && begun_for == Picture::newest_ ? first->Take() : Pixels();
            pixels.density = density;
            if (pixels.Empty()) pixels = Read(path);
            if (pixels.Empty()) LogFault("%s: neither a whole PNG nor a whole JPEG", path.c_str());
            return pixels;
        };
        return picture;
    }
};

Pictures& Pictures::Get() {
    static auto* pictures = new Pictures;  // never destroyed: nodes that end later may still ask it
    return *pictures;
}
Pictures::Pictures() : state_(std::make_unique<State>()) {}
Pictures::~Pictures() = default;

Ref<Picture> Pictures::Find(const std::string& name) const {
    // Names from sheets and Add() win over files of the same name.
    if (const auto found = state_->names.find(name); found != state_->names.end()) return found->second;
    if (const unsigned now = Files::Get().Changes(); state_->paths_of != now) {
        state_->paths_of = now;
        state_->paths.clear();
    }
    auto path = state_->paths.find(name);
    if (path == state_->paths.end()) {
        std::string full = Files::Get().FullPath(name);
        if (full.empty()) return {};
        path = state_->paths.emplace(name, std::move(full)).first;
    }
    // Different names may lead to one path, and then they share one picture.
    const auto found = state_->files.find(path->second);
    return found == state_->files.end() ? Ref<Picture>() : found->second;
}

Ref<Picture> Pictures::Load(const std::string& file) {
    if (file.empty()) return {};
    if (auto known = Find(file)) return known;
    const std::string path = Files::Get().FullPath(file);
    if (path.empty()) {
        LogFault("%s: no such picture", file.c_str());
        return Missing();
    }
    if (state_->broken.contains(path)) return Missing();
    const auto read = [this, path] { return state_->Read(path); };
    Ref<Picture> picture = state_->Begin(path, file);
    // Without a decoding to wait for, the pixels are read here. `read` goes along as well, so that
    // the picture can be made again after Outdate().
    if (!picture) picture = Picture::FromPixels(read(), file, read);
    if (!picture) {
        LogFault("%s: neither a whole PNG nor a whole JPEG", path.c_str());
        state_->broken.insert(path);
        return Missing();
    }
    // A picture from Begin() has a size but no pixels yet; its frame is set now, and Fill()
    // applies the pad again when they arrive.
    if (const auto& frames = FramesBeside(file); !frames.empty())
        if (const auto frame = frames.find(std::filesystem::path(file).stem()); frame != frames.end())
            picture->SetFrame(frame->second.pad, frame->second.slice);
    state_->files[path] = picture;
    return picture;
}

void Pictures::SetDensity(float density) {
    // Pictures become outdated when the threshold is crossed: going from 1 to 1.5 does it, going
    // from 1.5 to 3 doesn't.
    if (const bool dense = density > 1.2f; std::exchange(state_->dense, dense) != dense) Picture::Outdate();
}

Ref<Picture> Pictures::Missing() {
    if (!DeveloperMode()) return {};
    if (!state_->placeholder) state_->placeholder = Placeholder();
    return state_->placeholder;
}

bool Pictures::LoadSheet(const std::string& file) {
    if (state_->sheets.contains(file)) return true;
    const auto json = JsonFile::Read(file);
    const auto whole = json ? Load(PictureBeside(file)) : Ref<Picture>();
    if (!whole) return false;

    // The entry is made once list and picture are both there, so a sheet that failed can be tried
    // again.
    auto& names = state_->sheets[file];
    for (const auto& [name, box] : ReadRegions(json->Root(), whole->Size())) {
        // Regions are measured from the top, parts from the bottom: in a sheet 256 high, a box at
        // y 10 with height 20 gets y 256 - 30 = 226.
        auto part = whole->Part({box.x, whole->Size().y - box.Top(), box.w, box.h});
        part->name_ = name;
        names.push_back(name);
        state_->names[name] = std::move(part);
    }
    return true;
}

void Pictures::DropSheet(const std::string& file) {
    const auto sheet = state_->sheets.find(file);
    if (sheet == state_->sheets.end()) return;
    // Nodes that hold such a part keep it, and through it the whole picture with its texture.
    for (const std::string& name : sheet->second) state_->names.erase(name);
    state_->sheets.erase(sheet);
    Drop(PictureBeside(file));
}

void Pictures::Add(const std::string& name, Ref<Picture> picture) {
    state_->names[name] = std::move(picture);
}

void Pictures::Drop(const std::string& file) {
    const std::string path = Files::Get().FullPath(file);
    state_->files.erase(path);
    // Forgetting the failure lets the next Load() try the file again.
    state_->broken.erase(path);
    state_->names.erase(file);
}

// A whole picture whose parts are still in use stays too, since each part holds a reference to it.
void Pictures::DropUnused() {
    // With one keeper, only the cache holds the picture. Pictures of sheets stay until DropSheet().
    std::erase_if(state_->files, [](const auto& entry) { return entry.second->Keepers() == 1; });
}

void Pictures::DropAll() {
    // The new state is assigned into the old one, because pictures from Begin() hold its address
    // for reading their file again. The density describes the screen and not the cache, so it is
    // carried over.
    const bool dense = state_->dense;
    *state_ = {};
    state_->dense = dense;
}

std::string Pictures::Summary() const {
    struct Use {
        int pictures = 0;
        std::string first;
    };
    // Keyed by texture, so the bytes of a shared one count once, however many pictures lie in it.
    std::map<const Texture*, Use> textures;
    for (const auto* pictures : {&state_->files, &state_->names})
        for (const auto& [name, picture] : *pictures)
            if (const Texture* texture = picture ? picture->GetTexture() : nullptr) {
                Use& use = textures[texture];
                // The alphabetically first name stands for the rest, since an unordered map gives
                // them in no fixed order.
                if (use.pictures++ == 0 || name < use.first) use.first = name;
            }
    std::vector<std::string> lines;
    size_t bytes = 0;
    for (const auto& [texture, use] : textures) {
        const std::string size = std::to_string(texture->Width()) + " x " + std::to_string(texture->Height());
        lines.push_back(use.first +
                        (use.pictures > 1 ? " and " + std::to_string(use.pictures - 1) + " more" : "") +
                        ": " + size + ", " + std::to_string(texture->Bytes() / 1024) + " KB\n");
        bytes += static_cast<size_t>(texture->Bytes());
    }
    // The map is ordered by address, which can differ from run to run; sorting the text makes
    // summaries comparable.
    std::ranges::sort(lines);
    std::string text;
    for (const std::string& line : lines) text += line;
    return text + std::to_string(textures.size()) + " textures, " + std::to_string(bytes / 1024) + " KB";
}
