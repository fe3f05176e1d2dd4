#include "engine/render/ParticleRecipe.h"

#include <rapidjson/document.h>
#include <rapidjson/error/en.h>

#include <filesystem>
#include <random>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

float ParticleRecipe::Chance() {
    static std::minstd_rand generator(1);
    return std::uniform_real_distribution<float>(-1, 1)(generator);
}

Color ParticleRecipe::ColorAt(float t) const {
    const auto part = [t](float from, float to) {
        return static_cast<uint8_t>(std::clamp(from + (to - from) * t, 0.f, 255.f));
    };
    return {part(color.x, end_color.x), part(color.y, end_color.y), part(color.z, end_color.z),
            part(color.w, end_color.w)};
}

std::shared_ptr<const ParticleRecipe> ParticleRecipe::Load(const std::string& file) {
    static auto* recipes = new std::unordered_map<std::string, std::shared_ptr<const ParticleRecipe>>;
    auto& known = (*recipes)[file];
    if (known) return known;
    const Files& files = Files::Get();
    // Names from tables may have another ending and lack the folder.
    std::string path = file;
    if (!file.ends_with(".json") || !files.FileExists(file))
        path = "particles" / std::filesystem::path(file).replace_extension(".json");
    auto recipe = std::make_shared<ParticleRecipe>();
    if (recipe->Read(path)) known = recipe;  // else tried again: a download may bring it
    return recipe;
}

bool ParticleRecipe::Read(const std::string& file) {
    const std::string text = Files::Get().Read(file);
    rapidjson::Document json;
    json.Parse<rapidjson::kParseCommentsFlag>(text.data(), text.size());
    if (text.empty() || json.HasParseError() || !json.IsObject()) {
        const char* fault = text.empty()           ? "no such particles"
                            : json.HasParseError() ? rapidjson::GetParseError_En(json.GetParseError())
                                                   : "not an object";
        LogFault("%s: %s at byte %zu", file.c_str(), fault, json.GetErrorOffset());
        return false;
    }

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
    for (const auto& [name, value] : json.GetObject()) {
        const std::string key = name.GetString();
        const auto found = numbers.find(key);
        bool good = false;
        if (key == "picture" && value.IsString()) {
            picture = value.GetString(), good = true;
        } else if (key == "add" && value.IsBool()) {
            blend = value.GetBool() ? kAdd : Blend{}, good = true;
        } else if (key == "free" && value.IsBool()) {
            free = value.GetBool(), good = true;
        } else if (found != numbers.end() && value.IsNumber()) {
            *found->second[0] = value.GetFloat(), good = true;
        } else if (found != numbers.end() && value.IsArray() && value.Size() <= found->second.size()) {
            good = std::ranges::all_of(value.GetArray(), [](const auto& v) { return v.IsNumber(); });
            for (rapidjson::SizeType i = 0; good && i < value.Size(); i++)
                *found->second[i] = value[i].GetFloat();
        }
        if (!good) LogFault("%s: \"%s\" is unknown or has another kind of value", file.c_str(), key.c_str());
    }
    count = std::clamp(count, 0.f, 2000.f);
    return true;
}
