/*
 * Loads particle settings from JSON and shares one recipe among callers that ask by the same name.
 * Load() settles the path, then Read() writes each value straight into its field, so whatever the
 * file omits keeps its default. The cache and the random generator are static and have no lock, so
 * calls must come from one thread.
 */
#include "engine/render/ParticleRecipe.h"

#include <filesystem>
#include <random>

#include "engine/base/Files.h"
#include "engine/base/Json.h"

float ParticleRecipe::Chance() {
    // The fixed seed repeats the same sequence on each run.
    static std::minstd_rand generator(1);
    return std::uniform_real_distribution<float>(-1, 1)(generator);
}

Color ParticleRecipe::ColorAt(float t) const {
    const auto part = [t](float from, float to) {
        // Clamped before the cast, which is undefined for floats outside the byte's range.
        // Fractions are cut: 255 to 0 at t = 0.5 gives 127.
        return static_cast<uint8_t>(std::clamp(from + (to - from) * t, 0.f, 255.f));
    };
    return {part(color.x, end_color.x), part(color.y, end_color.y), part(color.z, end_color.z),
            part(color.w, end_color.w)};
}

std::shared_ptr<const ParticleRecipe> ParticleRecipe::Load(const std::string& file) {
    static auto* recipes = new std::unordered_map<std::string, std::shared_ptr<const ParticleRecipe>>;
    // An unknown name gets an empty slot here, filled below through the reference.
    auto& known = (*recipes)[file];
    if (known) return known;
    const Files& files = Files::Get();
    // Names from tables may have another ending and lack the folder.
    std::string path = file;
    // "effect/spark.png" becomes "particles/effect/spark.json".
    if (!file.ends_with(".json") || !files.FileExists(file))
        path = "particles" / std::filesystem::path(file).replace_extension(".json");
    auto recipe = std::make_shared<ParticleRecipe>();
    if (recipe->Read(path)) known = recipe;  // a missing file is tried again: a download may bring it
    // Never null: after a failed read it holds the defaults.
    return recipe;
}

bool ParticleRecipe::Read(const std::string& file) {
    const auto json = JsonFile::Read(file);
    if (!json) return false;
    if (!json->Root().IsMap()) {
        json->Root().Complain("particles are a record {...}");
        return false;
    }
    // Points into this object; the length of each entry is the most values its key takes.
    const std::map<std::string_view, std::vector<float*>> numbers{
        {"count", {&count}},
        {"duration", {&duration}},
        {"area", {&area.x, &area.y}},
        {"gravity", {&gravity.x, &gravity.y}},
        {"life", {&life.base, &life.variance}},
        {"angle", {&angle.base, &angle.variance}},
        {"speed", {&speed.base, &speed.variance}},
        {"size", {&size.base, &size.variance}},
        {"end_size", {&end_size.base, &end_size.variance}},
        {"turn", {&turn.base, &turn.variance}},
        {"spin", {&spin.base, &spin.variance}},
        {"color", {&color.x, &color.y, &color.z, &color.w}},
        {"end_color", {&end_color.x, &end_color.y, &end_color.z, &end_color.w}},
    };
    for (const Json& value : json->Root().Items()) {
        const std::string_view key = value.Key();
        const bool is_switch = value.GetKind() == Json::Kind::Bool;
        const auto found = numbers.find(key);
        bool good = false;
        if (key == "picture" && value.IsText()) {
            picture = value.Text(), good = true;
        } else if (key == "add" && is_switch) {
            blend = value.Bool() ? kAdd : Blend{}, good = true;
        } else if (key == "free" && is_switch) {
            free = value.Bool(), good = true;
        } else if (found != numbers.end() && value.IsNumber()) {
            *found->second[0] = value.Float(), good = true;
        } else if (found != numbers.end() && value.IsList() && value.Size() <= found->second.size()) {
            // Checked as a whole before writing, so one wrong entry leaves the field untouched. A
            // shorter list sets only the first parts: three numbers for "color" keep its alpha.
            good = std::ranges::all_of(value.Items(), &Json::IsNumber);
            for (size_t i = 0; good && i < value.Size(); i++) *found->second[i] = value[i].Float();
        }
        // The copy ends in a zero, which %s needs and a string_view doesn't promise.
        if (!good) value.Complain("\"%s\" is unknown or has another kind of value", std::string(key).c_str());
    }
    count = std::clamp(count, 0.f, 2000.f);
    for (const char* key : {"color", "end_color"})
        for (float* part : numbers.at(key)) *part = std::clamp(*part, 0.f, 255.f);
    // Single faulty values still count as success, so Load() keeps the recipe.
    return true;
}
