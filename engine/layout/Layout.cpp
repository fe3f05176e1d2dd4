#include "engine/layout/Layout.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/layout/Kinds.h"
#include "engine/layout/Kit.h"
#include "engine/layout/TimelineData.h"
#include "engine/render/Effects.h"
#include "engine/scene/Component.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

// A length on one axis: a share of the parent's, plus `rest` units.
struct Span {
    float share = 0, rest = 0;
    float In(float whole) const { return share * whole + rest; }
};

// Reads 40, "50%", "50%+20" or "100%-20".
Span ReadSpan(const Json& json) {
    if (json.IsNumber()) return {0, json.Float()};
    Span span;
    const std::string text = json.Text();
    int used = 0;
    if (std::sscanf(text.c_str(), "%f%%%n", &span.share, &used) == 1 && used > 0) {
        span.share /= 100;
        const char* rest = text.c_str() + used;
        char* end = nullptr;
        if (*rest) span.rest = std::strtof(rest, &end);
        if (!*rest || (end != rest && !*end)) return span;
    }
    json.Complain("\"%s\" is no length: 40, \"50%%\" and \"100%%-20\" are", text.c_str());
    return {};
}

struct Area {
    Span x, y;
    Vec2 In(Vec2 whole) const { return {x.In(whole.x), y.In(whole.y)}; }
    Vec2 Shares() const { return {x.share, y.share}; }
};

Area ReadArea(const Json& json) {
    if (!json.IsList() || json.Size() != 2)
        json.Complain("\"%s\" is [across, up]", std::string(json.Key()).c_str());
    return {ReadSpan(json[0]), ReadSpan(json[1])};
}

// Reads [0, 0.5], or words: "left", "top right", "center".
Vec2 ReadAnchor(const Json& json) {
    if (!json.IsText()) return json.Point();
    const auto has = [&](const char* word) { return json.View().find(word) != std::string_view::npos; };
    return {has("left") ? 0 : has("right") ? 1 : 0.5f, has("bottom") ? 0 : has("top") ? 1 : 0.5f};
}

// Moves a node to the right by `by` in windows that are at least `from` wide.
struct Shift {
    float from = 0, by = 0;
};

// A node's record in a layout file, ready to be built any number of times.
struct Part {
    const Json* record = nullptr;
    const LayoutKind* kind = nullptr;
    std::vector<std::pair<const LayoutProperty*, const Json*>> properties;  // in the order to apply them
    std::optional<Vec2> anchor;
    std::optional<Area> size;
    Area place{{0.5f, 0}, {0.5f, 0}};
    int order = 0;
    float from = 0;  // only windows at least this wide show the node
    Shift shift;
    const Json* said = nullptr;  // "say": the number of the text to show
    std::vector<Part> children;
    std::vector<Part> mask;  // the mask, if this is a clip
};

// On a root with "widths": in narrower and wider windows the root is scaled, not stretched.
struct Widths final : Component {
    static constexpr char kName[] = "LayoutWidths";
    explicit Widths(Vec2 limits) : Component(kName), limits(limits) {}
    Vec2 limits;  // the least and the greatest width
};

// On each root: the file that it was built from, for the log.
struct BuiltFrom final : Component {
    static constexpr char kName[] = "LayoutFile";
    explicit BuiltFrom(std::string file) : Component(kName), file(std::move(file)) {}
    std::string file;
};

// Kept on a layout's root: the nodes that only wide windows show or shift. Those of nested layouts are among
// them, clones aren't.
struct WhenWide final : Component {
    static constexpr char kName[] = "LayoutWhenWide";
    struct Change {
        Weak<Node> node;
        float from = 0, shift = 0;  // from this width on the node shows, or moves if there's a shift
        bool done = true;
    };
    explicit WhenWide(std::vector<Change> changes) : Component(kName), changes(std::move(changes)) {}
    void Fit(float window) {
        for (auto& [node, from, shift, done] : changes) {
            const bool was_done = std::exchange(done, window >= from);
            if (!node) continue;
            if (shift == 0)
                node->SetVisible(done);
            else if (done != was_done)
                node->SetX(node->Position().x + (done ? shift : -shift));
        }
    }
    std::vector<Change> changes;
};
std::vector<WhenWide::Change> changes_while_building;

// Kept on a layout's root: the texts that have a number ("say"). Those of nested layouts are among them,
// clones aren't.
struct Said final : Component {
    static constexpr char kName[] = "LayoutSaid";
    using Texts = std::vector<std::pair<Weak<Text>, int>>;
    explicit Said(Texts texts) : Component(kName), texts(std::move(texts)) {}
    Texts texts;
};
Said::Texts said_while_building;
void (*say_text)(Text& text, int number) = [](Text& text, int number) {
    text.SetString(std::to_string(number));
};

class LayoutFile {
public:
    static std::shared_ptr<const LayoutFile> Read(std::shared_ptr<const JsonFile> file);

    Ref<Node> Build() const;
    const std::string& Name() const { return file_->Name(); }
    const std::shared_ptr<const Timeline::Data>& GetTimeline() const { return timeline_; }

private:
    static void Prepare(Part& part, const Json& record);
    static Ref<Node> Build(const Part& part, Vec2 parent);

    std::shared_ptr<const JsonFile> file_;
    Kit kit_;
    Json record_;  // with the kit's parts filled in
    Part root_;
    Vec2 widths_;
    std::shared_ptr<const Timeline::Data> timeline_;
};

std::shared_ptr<const LayoutFile> LayoutFile::Read(std::shared_ptr<const JsonFile> file) {
    if (!file) return {};
    if (!file->Root().IsMap()) {
        file->Root().Complain("a layout is a record {...}");
        return {};
    }
    auto layout = std::make_shared<LayoutFile>();
    layout->file_ = std::move(file);
    const Json& root = layout->file_->Root();
    std::vector<Json> items = root.Items();
    std::erase_if(items, [](const Json& item) {
        return item.Key() == "timeline" || item.Key() == "widths" || item.Key() == "view";
    });
    layout->widths_ = root["widths"].Point({0, std::numeric_limits<float>::max()});
    layout->root_.place = {};
    layout->root_.anchor = Vec2{};
    layout->root_.size = Area{{0, kEditorSize.x}, {0, kEditorSize.y}};
    layout->record_ = layout->kit_.Expand(root.WithItems(std::move(items)));
    Prepare(layout->root_, layout->record_);
    layout->timeline_ = Timeline::Data::Read(root["timeline"]);
    return layout;
}

void LayoutFile::Prepare(Part& part, const Json& record) {
    part.record = &record;
    const std::string name = record["name"].Text();
    const Json& kind = record["kind"];
    part.kind = FindLayoutKind(kind ? kind.View() : "node");
    if (!part.kind) {
        kind.Complain("no kind \"%s\"", kind.Text().c_str());
        part.kind = FindLayoutKind("node");
    }
    const auto& known = LayoutPropertiesOf(*part.kind);
    for (const Json& item : record.Items()) {
        const std::string_view key = item.Key();
        if (key == "kind") continue;
        if (key == "pos") {
            part.place = ReadArea(item);
        } else if (key == "size") {
            part.size = ReadArea(item);
        } else if (key == "anchor") {
            part.anchor = ReadAnchor(item);
        } else if (key == "z") {
            part.order = item.Int();
        } else if (key == "from") {
            part.from = item.Float();
        } else if (key == "shift") {
            part.shift = {item[0].Float(), item[1].Float()};
        } else if (part.kind->name == "text" && (key == "say" || (key == "text" && item.IsNumber()))) {
            part.said = &item;
        } else if (key == "children") {
            part.children.reserve(item.Size());
            for (const Json& child : item.Items()) Prepare(part.children.emplace_back(), child);
        } else if (const auto property = std::ranges::find(known, key, &LayoutProperty::key);
                   property != known.end()) {
            if (property->set) part.properties.emplace_back(&*property, &item);
            if (key == "mask") Prepare(part.mask.emplace_back(), item);
        } else {
            item.Complain("%s%sa %s has no \"%s\"", name.c_str(), name.empty() ? "" : ": ",
                          std::string(part.kind->name).c_str(), std::string(key).c_str());
        }
    }
    std::ranges::sort(part.properties, {}, [](const auto& property) { return property.first; });
}

Ref<Node> LayoutFile::Build() const {
    Ref<Node> root = Build(root_, {});
    root->AddComponent(Make<BuiltFrom>(Name()));
    if (widths_.x > 0 && widths_.y >= widths_.x) root->AddComponent(Make<Widths>(widths_));
    return root;
}

Ref<Node> LayoutFile::Build(const Part& part, Vec2 parent) {
    Ref<Node> node = part.kind->make(*part.record);
    if (!part.kind->own_anchor) node->SetAnchor({0.5f, 0.5f});
    // A text gets its size first, so that it isn't measured, nor its font opened, before it is drawn.
    if (part.size && dynamic_cast<Text*>(node.get())) node->SetSize(part.size->In(parent));
    for (const auto& [property, value] : part.properties) property->set(*node, *value);
    if (part.said) said_while_building.emplace_back(static_cast<Text*>(node.get()), part.said->Int());
    if (part.from > 0) changes_while_building.push_back({node, part.from});
    if (part.shift.by != 0) changes_while_building.push_back({node, part.shift.from, part.shift.by});
    if (part.anchor) node->SetAnchor(*part.anchor);

    const bool fills = !part.size && part.kind->fills;
    const Area size = fills ? Area{{1, 0}, {1, 0}} : part.size.value_or(Area{});
    if (fills || part.size) {
        if (part.kind->keep_size) part.kind->keep_size(*node);
        node->SetSize(size.In(parent));
    }
    node->SetPosition(part.place.In(parent) + Vec2{part.shift.by, 0});
    if (auto* widget = dynamic_cast<Widget*>(node.get()))
        widget->SetPins({part.place.Shares(), size.Shares()});

    if (!part.mask.empty()) static_cast<ClipNode&>(*node).SetMask(Build(part.mask.front(), node->Size()));
    const auto* scroll = dynamic_cast<ScrollView*>(node.get());
    const bool lists = dynamic_cast<ListView*>(node.get());
    for (const Part& child : part.children) {
        auto built = Build(child, scroll ? scroll->ContainerSize() : node->Size());
        // A list places its items itself, in a container that grows with them.
        if (auto* item = lists ? dynamic_cast<Widget*>(built.get()) : nullptr) item->SetPins({});
        node->AddChild(std::move(built), child.order);
    }
    return node;
}

// The layouts read so far are kept by full path, so that another language's file is another layout.
struct KnownLayout {
    std::shared_ptr<const LayoutFile> layout;
    size_t digest = 0;  // of the bytes, if BuildLayoutFrom() was given them
};
std::unordered_map<std::string, KnownLayout>& Known() {
    static auto* known = new std::unordered_map<std::string, KnownLayout>;
    return *known;
}

std::shared_ptr<const LayoutFile> Find(const std::string& file) {
    const std::string path = Files::Get().FullPath(file);
    if (const auto known = Known().find(path); known != Known().end()) return known->second.layout;
    auto layout = LayoutFile::Read(JsonFile::Read(file));
    if (layout) Known()[path] = {layout};
    return layout;
}

std::shared_ptr<const LayoutFile> Find(std::string_view bytes, const std::string& name) {
    const size_t digest = std::hash<std::string_view>()(bytes);
    KnownLayout& known = Known()["bytes of " + name];
    if (!known.layout || known.digest != digest)
        known = {LayoutFile::Read(JsonFile::Parse(std::string(bytes), name)), digest};
    return known.layout;
}

Ref<Node> Build(const LayoutFile* layout) {
    // Layouts being built now, the outermost first: a layout may hold others.
    static std::vector<const LayoutFile*> open;
    if (!layout) return {};
    if (std::ranges::count(open, layout) > 0) {
        LogFault("%s holds itself", layout->Name().c_str());
        return {};
    }
    open.push_back(layout);
    auto root = layout->Build();
    open.pop_back();
    if (open.empty() && !changes_while_building.empty())
        root->AddComponent(Make<WhenWide>(std::exchange(changes_while_building, {})));
    if (open.empty() && !said_while_building.empty()) {
        root->AddComponent(Make<Said>(std::exchange(said_while_building, {})));
        SayLayout(root);
    }
    return root;
}
Ref<Timeline> NewTimeline(const LayoutFile* layout) {
    return Make<Timeline>(layout ? layout->GetTimeline() : nullptr);
}

}  // namespace

Ref<Node> BuildLayout(const std::string& file) { return Build(Find(file).get()); }
Ref<Timeline> BuildTimeline(const std::string& file) { return NewTimeline(Find(file).get()); }
Ref<Node> BuildLayoutFrom(std::string_view bytes, const std::string& name) {
    return Build(Find(bytes, name).get());
}
Ref<Timeline> BuildTimelineFrom(std::string_view bytes, const std::string& name) {
    return NewTimeline(Find(bytes, name).get());
}

std::string LayoutFileOf(const Node* node) {
    for (; node; node = node->Parent())
        if (const auto* from = static_cast<const BuiltFrom*>(node->GetComponent(BuiltFrom::kName)))
            return from->file;
    return {};
}

void DropLayout(const std::string& file) {
    Known().erase(Files::Get().FullPath(file));
    Known().erase("bytes of " + file);
}
void DropLayouts() { Known().clear(); }

void SayLayoutsBy(void (*say)(Text& text, int number)) { say_text = say; }

void SayLayout(Node* root) {
    const auto* said = root ? static_cast<const Said*>(root->GetComponent(Said::kName)) : nullptr;
    if (!said) return;
    for (const auto& [text, number] : said->texts)
        if (text) say_text(*text.get(), number);
}

void FitLayout(Node* root, Vec2 size) {
    if (!root) return;
    if (auto* changes = static_cast<WhenWide*>(root->GetComponent(WhenWide::kName))) changes->Fit(size.x);
    if (const auto* widths = static_cast<Widths*>(root->GetComponent(Widths::kName)); widths && size.x > 0) {
        const float scale = size.x / std::clamp(size.x, widths->limits.x, widths->limits.y);
        root->SetScale(scale);
        size = size / scale;
    }
    const Vec2 old = root->Size();
    if (old == size) return;
    root->SetSize(size);  // a widget's children follow by themselves
    const bool leads = dynamic_cast<Widget*>(root);
    for (const Ref<Node>& child : std::vector<Ref<Node>>(root->Children())) {
        if (auto* widget = dynamic_cast<Widget*>(child.get())) {
            if (!leads) widget->ParentResized(old, size);
        } else if (old.x > 0 && old.y > 0) {
            child->SetPosition(child->Position().x * size.x / old.x, child->Position().y * size.y / old.y);
        }
    }
}
