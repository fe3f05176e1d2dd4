/*
 * Decodes larger PNG pictures ahead of need on worker threads. Start() reads the size from the
 * file's head, takes the bytes and posts Run(); Take() calls Run() too, and the once flag lets one
 * of them do the work while the other waits for it. The worker holds a weak pointer, so a Decoding
 * dropped before its turn isn't decoded.
 */
#include "engine/render/Decoding.h"

#include <array>
#include <cstring>

#include "engine/base/Worker.h"

namespace {

constexpr float kLeastPixels = 100 * 100;

// Takes the workers in turn. The counter has no lock, so calls must not overlap.
Worker& NextWorker() {
    static auto* workers = new std::array<Worker, 3>;  // never destroyed, like the cache of pictures
    static size_t next = 0;
    return (*workers)[next++ % workers->size()];
}

// The numbers have their highest byte first: 0, 0, 1, 44 is 300. Other files give a size of zero,
// which Start() turns down as too small.
Vec2 SizeOfPng(std::string_view bytes) {
    constexpr size_t kWidthAt = 16, kHeightAt = 20;
    if (!bytes.starts_with("\x89PNG") || bytes.size() < kHeightAt + 4) return {};
    const auto number = [bytes](size_t at) {
        uint32_t value = 0;
        for (const unsigned char byte : bytes.substr(at, 4)) value = value << 8 | byte;
        return static_cast<float>(value);
    };
    return {number(kWidthAt), number(kHeightAt)};
}

}  // namespace

void Premultiply(std::vector<uint8_t>& rgba) {
    // Adding 127 rounds to the nearest: 200 at alpha 128 becomes 100.
    for (uint8_t *pixel = rgba.data(), *end = pixel + rgba.size(); pixel < end; pixel += 4)
        if (const unsigned alpha = pixel[3]; alpha == 0)
            std::memset(pixel, 0, 4);
        else if (alpha < 255)
            for (int k = 0; k < 3; k++) pixel[k] = static_cast<uint8_t>((pixel[k] * alpha + 127) / 255);
}

std::shared_ptr<Decoding> Decoding::Start(std::string& bytes) {
    const Vec2 size = SizeOfPng(bytes);
    if (size.x * size.y < kLeastPixels) return {};
    const auto decoding = std::make_shared<Decoding>();
    decoding->bytes_ = std::move(bytes);
    decoding->size_ = size;
    NextWorker().Post([wanted = std::weak_ptr(decoding)] {
        if (const auto still = wanted.lock()) still->Run();
    });
    return decoding;
}

void Decoding::Run() {
    std::call_once(once_, [this] {
        pixels_ = DecodePicture(std::exchange(bytes_, {}));
        Premultiply(pixels_.rgba);  // here, since this is usually the worker's thread
        pixels_.premultiplied = true;
    });
}

Pixels Decoding::Take() {
    Run();
    return std::move(pixels_);
}
