#include "engine/layout/Kit.h"

#include <cmath>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Value.h"
#include "engine/layout/Kinds.h"

namespace {

constexpr const char* kKitFile = "layout/kit.json";
constexpr const char* kKitFolder = "layout/kit";

std::string Quoted(std::string_view text) { return '"' + std::string(text) + '"'; }

// Merges two records: values of `above` win, and its children come after those of `below`.
Json Merge(const Json& below, const Json& above) {
    std::vector<Json> items = below.Items();
    for (const Json& item : above.Items()) {
        const auto old = std::ranges::find(items, item.Key(), &Json::Key);
        if (old == items.end()) {
            items.push_back(item);
        } else if (item.Key() == "children") {
            std::vector<Json> children = old->Items();
            children.insert(children.end(), item.Items().begin(), item.Items().end());
            *old = item.WithItems(std::move(children));
        } else {
            *old = item;
        }
    }
    return above.WithItems(std::move(items));
}

Json Without(const Json& record, std::string_view key) {
    std::vector<Json> items = record.Items();
    std::erase_if(items, [&](const Json& item) { return item.Key() == key; });
    return record.WithItems(std::move(items));
}

bool Absent(const Json& value) {
    return value.GetKind() == Json::Kind::None || (value.IsText() && value.View().empty()) ||
           (value.GetKind() == Json::Kind::Bool && !value.Bool());
}

bool IsNameSign(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }

}  // namespace

Kit::Kit() {
    // The files are read again when the kit's name leads to another path, or no Kit holds them any more.
    static auto* known = new std::pair<std::string, std::weak_ptr<const KitFiles>>;
    const std::string path = Files::Get().FullPath(kKitFile);
    if (path.empty()) return;
    if (known->first == path) files_ = known->second.lock();
    if (files_) return;
    auto files = std::make_shared<KitFiles>(1, JsonFile::Read(kKitFile));
    if (Files::Get().FolderExists(kKitFolder))
        for (const std::string& file : Files::Get().List(kKitFolder))
            if (file.ends_with(".json")) files->push_back(JsonFile::Read(file));
    std::erase(*files, nullptr);
    *known = {path, files_ = std::move(files)};
}

const Json& Kit::Find(const char* section, std::string_view name) const {
    static const Json none;
    if (files_)
        for (const auto& file : *files_)
            if (const Json& found = file->Root()[section][name]) return found;
    return none;
}

// Puts the parameters into a value of a part. A text that is only "$size" becomes the parameter itself,
// whatever its kind.
Json Kit::Fill(const Json& value, const Json& parameters) {
    if (value.IsText()) {
        const std::string_view text = value.View();
        std::string filled;
        for (size_t at = 0; at < text.size();) {
            if (text[at] != '$') {
                filled += text[at++];
                continue;
            }
            size_t end = at + 1;
            while (end < text.size() && IsNameSign(text[end])) ++end;
            const std::string_view name = text.substr(at + 1, end - at - 1);
            const Json& parameter = parameters[name];
            if (!parameter) value.Complain("no parameter %s", Quoted(name).c_str());
            if (at == 0 && end == text.size()) return parameter.WithKey(value.Key());
            if (const float number = parameter.Float(); number != std::trunc(number))
                filled += Value(number).AsText();
            else if (parameter.IsNumber())
                filled += std::to_string(parameter.Int());
            else
                filled += parameter.View();
            at = end;
        }
        if (filled == text) return value;
        return value.WithText(texts_.emplace_back(std::move(filled)));
    }
    if (value.Items().empty()) return value;
    std::vector<Json> items;
    for (const Json& item : value.Items()) {
        const Json& condition = item["if"];
        if (condition && Absent(Fill(condition, parameters))) continue;
        Json filled = Fill(condition ? Without(item, "if") : item, parameters);
        // A parameter that is a list adds its entries to the list around it, such as "$children" among a
        // part's own children.
        if (value.IsList() && item.IsText() && filled.IsList())
            items.insert(items.end(), filled.Items().begin(), filled.Items().end());
        else
            items.push_back(std::move(filled));
    }
    return value.WithItems(std::move(items));
}

// Replaces "use" by the part that it names. The record's own values win over the part's.
Json Kit::UsePart(const Json& record) {
    const Json& use = record["use"];
    const Json& part = Find("parts", use.View());
    Json own = Without(record, "use");
    if (!part.IsMap()) {
        use.Complain("no part %s in %s", Quoted(use.View()).c_str(), kKitFile);
        return own;
    }
    std::vector<Json> parameters;
    for (const Json& parameter : part["with"].Items()) {
        const Json& said = parameter.Key() == "text" ? record["say"] : Json();
        if (said) own = Without(own, "say");
        const Json& given = said ? said : record[parameter.Key()];
        parameters.push_back(given ? given.WithKey(parameter.Key()) : parameter);
        own = Without(own, parameter.Key());
    }
    return Merge(Fill(Without(part, "with"), part.WithItems(std::move(parameters))), own);
}

Json Kit::Expand(const Json& record) {
    constexpr int kDeepestTree = 60;
    if (depth_ == kDeepestTree && !std::exchange(endless_, true)) record.Complain("a part holds itself");
    // A part holds itself: stop on every level, since going on with each child would take forever.
    if (endless_) return record.WithItems({});
    ++depth_;
    Json full = ExpandRecord(record);
    --depth_;
    return full;
}

Json Kit::ExpandRecord(const Json& record) {
    Json full = record;
    // The kind that follows from the record's name wins over the part's own.
    if (const LayoutKind* kind = LayoutKindOfName(record["name"].View()); kind && !record["kind"]) {
        std::vector<Json> items = record.Items();
        items.push_back(record["name"].WithText(kind->name).WithKey("kind"));
        full = record.WithItems(std::move(items));
    }
    constexpr int kDeepest = 20;  // a part that uses itself would never end
    for (int depth = 0; full["use"]; ++depth) {
        if (depth == kDeepest) {
            record["use"].Complain("%s uses itself", Quoted(record["use"].View()).c_str());
            full = Without(full, "use");
            break;
        }
        full = UsePart(full);
    }
    if (const Json& style = full["style"]) {
        const Json& known = Find("styles", style.View());
        if (!known.IsMap()) style.Complain("no style %s in %s", Quoted(style.View()).c_str(), kKitFile);
        full = known.IsMap() ? Merge(known, Without(full, "style")) : Without(full, "style");
    }
    std::vector<Json> items = full.Items();
    for (Json& item : items) {
        if (item.Key() == "children") {
            std::vector<Json> children;
            for (const Json& child : item.Items()) children.push_back(Expand(child));
            item = item.WithItems(std::move(children));
        } else if (item.Key() == "mask" && item.IsMap()) {
            item = Expand(item);
        }
    }
    return full.WithItems(std::move(items));
}
