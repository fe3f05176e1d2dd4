#include "Platform/Native/QORNativeImageToGallery.h"

#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "engine/base/Files.h"
#include "engine/render/Picture.h"

namespace {

// Copies the picture, made opaque, to where the host can read it. Returns an empty path if that fails.
std::string OpaqueCopy(const std::string& path) {
    Pixels pixels = DecodePicture(Files::Get().Read(path));
    if (pixels.Empty()) return {};
    for (size_t alpha = 3; alpha < pixels.rgba.size(); alpha += 4) pixels.rgba[alpha] = 255;
    const std::string copy = Files::Get().WritablePath() + path.substr(path.rfind('/') + 1);
    return Files::Get().Write(copy, EncodePng(pixels)) ? copy : std::string();
}

}  // namespace

void QORNativeImageToGallery::SaveImageToGallery(const std::string& path, std::function<void(bool)> done) {
    SaveThrough(host_classes::kGallery, Entry::NativeGallery, path, std::move(done));
}

void QORNativeImageToGallery::SaveThrough(const char* class_path, Entry answer, const std::string& path,
                                          std::function<void(bool)> done) {
    const std::string copy = OpaqueCopy(path);
    if (copy.empty()) {
        if (done) done(false);
        return;
    }
    Slot::Once(answer, std::move(done));
    host_facts::Tell(class_path, "saveImageToGallery", copy);
}
