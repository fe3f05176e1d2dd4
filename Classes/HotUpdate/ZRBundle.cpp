/*
 * Turns a bundle's JSON object, from a manifest entry or a saved record, into typed fields. Init
 * does all the parsing, and InitWithFile leads a file through it. The object's compact text is
 * kept beside the fields, and WriteToFile writes that text, so changes made to the fields
 * afterwards aren't saved. The other methods answer from the parsed fields alone.
 */
#include "HotUpdate/ZRBundle.h"

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <algorithm>

#include "Core/ZRJSONUtils.h"
#include "HotUpdate/ZRBundleUtils.h"
#include "engine/base/Files.h"

namespace {

enum ParamsType { kChapterWithAreas = 1, kChapters = 2 };

// The added slashes make ".." match only as a whole path component: "a/.." becomes "/a/../" and is
// refused, while "a..b/c" passes. A NUL is refused because C file functions would cut the path
// there.
bool StaysInFolder(const std::string& path) {
    return !path.empty() && !Files::IsAbsolute(path) && path.find('\0') == std::string::npos &&
           ("/" + path + "/").find("/../") == std::string::npos;
}

std::string Compact(const rapidjson::Value& object) {
    rapidjson::StringBuffer text;
    rapidjson::Writer<rapidjson::StringBuffer> writer(text);
    object.Accept(writer);
    return text.GetString();
}

}  // namespace

// Params of 1,3,7,8 are stored as type 1 with values 3,7,8: the chapter is 3 and the areas are 7
// and 8. With 2,3,4 the chapters are 3 and 4, and there are no areas.
std::vector<int> ZRBundleParams::Chapters() const {
    if (type == kChapterWithAreas && !values.empty()) return {values.front()};
    return type == kChapters ? values : std::vector<int>();
}

std::vector<int> ZRBundleParams::Areas() const {
    // The check for empty values also keeps begin() + 1 below from passing the end.
    if (type != kChapterWithAreas || values.empty()) return {};
    return {values.begin() + 1, values.end()};
}

bool ZRBundle::Init(const rapidjson::Value& object) {
    if (!object.IsObject()) return false;
    // Parsing fills a separate bundle, so a refusal halfway leaves this one as it was. Success
    // replaces everything, including dependents, which the manifest then has to fill again.
    ZRBundle read;
    read.document_ = Compact(object);
    read.id = ZRJSONUtils::GetInt(object, "id", 0);
    read.isSilent = ZRJSONUtils::GetBool(object, "isSilent", false);
    read.isCompress = ZRJSONUtils::GetBool(object, "isCompress", false);
    read.isRetain = ZRJSONUtils::GetBool(object, "isRetain", false);
    read.priority = ZRJSONUtils::GetInt(object, "priority", 0);
    read.zipPath = ZRJSONUtils::GetString(object, "zipPath", "");
    read.md5 = ZRJSONUtils::GetString(object, "md5", "");
    read.sum_md5 = ZRJSONUtils::GetString(object, "sum_md5", "");
    read.size = ZRJSONUtils::GetInt(object, "size", 0);
    read.name = ZRJSONUtils::GetString(object, "name", "");
    // Needs id and sum_md5, so it must follow their reads.
    if (read.zipPath.empty()) read.zipPath = ZRBundleUtils::GetBundleZipPath(read.id, read.sum_md5);

    std::vector<int> numbers;
    ZRJSONUtils::ParseIntegersWithString(object, "params", numbers);
    if (!numbers.empty()) read.params = {numbers.front(), {numbers.begin() + 1, numbers.end()}};
    ZRJSONUtils::ParseIntegersWithString(object, "dependOn", read.dependOn);
    std::erase(read.dependOn, kNoBundle);  // "{-1}" also stands for none

    if (const auto listed = object.FindMember("files"); listed != object.MemberEnd()) {
        if (!listed->value.IsObject()) return false;
        for (const auto& file : listed->value.GetObject()) {
            // Taking the length along keeps an embedded NUL in the path, so that StaysInFolder can
            // see and refuse it.
            const std::string path(file.name.GetString(), file.name.GetStringLength());
            if (!StaysInFolder(path) || !file.value.IsObject()) return false;
            read.AddBundleFile(path, {read.id, path, ZRJSONUtils::GetInt(file.value, "size", 0),
                                      ZRJSONUtils::GetString(file.value, "md5", "")});
        }
    }
    *this = std::move(read);
    return true;
}

bool ZRBundle::InitWithFile(const std::string& path) {
    const auto document = ZRJSONUtils::CreateDocumentForObject(path);
    return document && Init(*document);
}

bool ZRBundle::WriteToFile(const std::string& path) const { return Files::Get().Write(path, document_); }

const ZRBundleFile* ZRBundle::bundle_file(const std::string& path) const {
    const auto found = files.find(path);
    return found == files.end() ? nullptr : &found->second;
}

int ZRBundle::GetFileBytes() const {
    int bytes = 0;
    for (const auto& [path, file] : files) bytes += file.size;
    return bytes;
}

// Both maps are sorted by path, so one parallel pass suffices; a different number of files counts
// as a difference. Sizes are not compared.
bool ZRBundle::IsDiffFiles(const ZRBundle& other) const {
    return !std::equal(
        files.begin(), files.end(), other.files.begin(), other.files.end(),
        [](const auto& a, const auto& b) { return a.first == b.first && a.second.md5 == b.second.md5; });
}
