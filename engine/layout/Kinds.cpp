/*
 * Describes the kinds of nodes that a layout file can contain, and how each is made and set up
 * from JSON. A row of the table joins a name, a prefix for node names, a maker, the kind's own
 * properties and a base kind to inherit from. The two lookups pick a row, and LayoutPropertiesOf
 * joins its properties with the inherited and the common ones. Setters here cast the node without
 * a check, so a row's class must derive from the class of its base row.
 */
#include "engine/layout/Kinds.h"

#include <filesystem>

#include "engine/animation/Armature.h"
#include "engine/animation/Skeleton.h"
#include "engine/base/Files.h"
#include "engine/layout/Layout.h"
#include "engine/render/Effects.h"
#include "engine/render/Particles.h"
#include "engine/render/Program.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/RichText.h"
#include "engine/widgets/TableView.h"
#include "engine/widgets/TextField.h"
#include "engine/widgets/Values.h"

namespace {

// Hands `right` back, so that a reader can complain and answer in one line. The key is copied into
// a string because a view needn't end with a zero.
bool Wants(const Json& json, bool right, const char* what) {
    if (!right) json.Complain("\"%s\" is %s", std::string(json.Key()).c_str(), what);
    return right;
}

}  // namespace

// Stores the conversion first and judges the kind afterwards, so `value` is written even when the
// answer is false. The readers for numbers, texts, points and slices work the same way.
template <>
bool ReadLayoutValue(const Json& json, bool& value) {
    value = json.Bool();
    return Wants(json, json.GetKind() == Json::Kind::Bool, "true or false");
}
template <>
bool ReadLayoutValue(const Json& json, float& value) {
    value = json.Float();
    return Wants(json, json.IsNumber(), "a number");
}
// Asks only for a number, just like the float reader, so a fraction passes without a complaint.
template <>
bool ReadLayoutValue(const Json& json, int& value) {
    value = json.Int();
    return Wants(json, json.IsNumber(), "a number");
}
template <>
bool ReadLayoutValue(const Json& json, std::string& value) {
    value = json.Text();
    return Wants(json, json.IsText(), "a text");
}
template <>
bool ReadLayoutValue(const Json& json, Color& value) {
    return json.ReadColor(value);  // reports faults itself
}
template <>
bool ReadLayoutValue(const Json& json, std::optional<Color>& value) {
    // Creates the colour to read into, so the optional is set afterwards even if the reading
    // fails.
    return json.ReadColor(value.emplace());
}
template <>
bool ReadLayoutValue(const Json& json, Vec2& value) {
    value = json.Point();
    // A lone number is accepted beside a pair; Point makes the vector from it.
    return Wants(json, json.IsNumber() || (json.IsList() && json.Size() == 2), "[x, y]");
}
template <>
bool ReadLayoutValue(const Json& json, Sprite::Slice& value) {
    // All four entries are read before the size is checked, so this relies on json[i] giving an
    // answer for a missing entry.
    value = {json[0].Float(), json[1].Float(), json[2].Float(), json[3].Float()};
    return Wants(json, json.IsList() && json.Size() == 4, "[left, top, right, bottom]");
}

namespace {

// The value's index in `words`. For an unknown word -1, and a complaint that lists the known ones.
int Word(const Json& json, std::initializer_list<const char*> words) {
    std::string all;
    int index = 0;
    for (const char* word : words) {
        if (json.View() == word) return index;
        // Counts the word and puts a comma before each but the first. For "center" in top, center,
        // bottom the loop passes here once and then returns 1.
        all += (index++ ? ", " : "") + std::string(word);
    }
    json.Complain("\"%s\" is one of: %s", std::string(json.Key()).c_str(), all.c_str());
    return -1;
}

// The pictures of several states: a list of files, or only "...-normal.png", from which the other names
// follow.
std::vector<std::string> States(const Json& json, std::initializer_list<const char*> states) {
    std::vector<std::string> files;
    // For a lone text this must add nothing, since an empty `files` marks the first state in the
    // loop below.
    for (const Json& file : json.Items()) files.push_back(file.Text());
    if (!json.IsText()) return files;
    const std::string first = json.Text(), ending = std::string(*states.begin()) + ".png";
    // A name without the ending is the only picture; the callers' resize fills the other states
    // with empty names.
    if (!first.ends_with(ending)) return {first};
    for (const char* state : states) {
        // From "ok-normal.png" this makes "ok-pressed.png" and "ok-disabled.png". If the pressed
        // picture doesn't exist, an empty name holds its place, so that the disabled one stays at
        // index 2. The first state is added without asking whether its file exists.
        const std::string file = first.substr(0, first.size() - ending.size()) + state + ".png";
        files.push_back(files.empty() || Files::Get().FileExists(file) ? file : std::string());
    }
    return files;
}

// Ignores the JSON; the parameter is there so that the function fits the table's column of makers.
template <class T>
Ref<Node> New(const Json&) {
    return Make<T>();
}

// The table's function gets a plain Node, so the class comes in as a template argument. It must be
// the class that the same row's maker builds.
template <class T>
void KeepSize(Node& node) {
    static_cast<T&>(node).SetAdapts(false);
}

// Stands in for what can't be loaded; only developers see it.
Ref<Node> Missing() { return Make<Sprite>(Pictures::Get().Missing()); }

// --- Kinds with more than setters

void SetTextOutline(Node& node, const Json& json) {
    auto& text = static_cast<Text&>(node);
    // A colour without a width gets an outline that suits the font's size.
    const bool alone = json.IsText();
    // A size of 40 gives a width of 1 + 2 = 3, and from 60 on it stays at 4. The size must be set
    // before this runs, and kText lists "px" ahead of "outline" accordingly.
    text.SetOutline(alone ? json.GetColor() : json[0].GetColor(),
                    alone ? std::min(4.f, 1 + text.Px() / 20) : json[1].Float());
}

void SetTextAlign(Node& node, const Json& json) {
    auto& text = static_cast<Text&>(node);
    const Json& down = json.IsList() ? json[1] : Json();
    // The words stand in the order of Text::Align, because their index is cast to it. The same
    // goes for the vertical words below.
    const int x = Word(json.IsList() ? json[0] : json, {"left", "center", "right"});
    // Without a second word the text is centred vertically.
    const int y = down ? Word(down, {"top", "center", "bottom"}) : 1;
    // Word has already complained; the text keeps its former alignment in both directions.
    if (x < 0 || y < 0) return;
    text.SetAlign(static_cast<Text::Align>(x), static_cast<Text::Align>(y));
    // "pos" then places the edge that the text is aligned to.
    text.SetAnchor({static_cast<float>(x) / 2, 1 - static_cast<float>(y) / 2});
}

void SetTextShadow(Node& node, const Json& json) {
    static_cast<Text&>(node).SetShadow(json[0].GetColor(), {json[1].Float(), json[2].Float()});
}

void SetButtonFiles(Node& node, const Json& json) {
    auto files = States(json, {"normal", "pressed", "disabled"});
    // A list may name fewer than three files; the missing ones become empty names instead of reads
    // past the end.
    files.resize(3);
    static_cast<Button&>(node).SetFiles(files[0], files[1], files[2]);
}

void SetCheckFiles(Node& node, const Json& json) {
    auto files = States(json, {"off", "on"});
    // As with buttons, a lone picture leaves the second name empty.
    files.resize(2);
    static_cast<CheckBox&>(node).SetFiles(files[0], files[1]);
}

// Takes three files in a fixed order; unlike the files of a button, no names are derived from the
// first.
void SetSliderFiles(Node& node, const Json& json) {
    static_cast<Slider&>(node).SetFiles(json[0].Text(), json[1].Text(), json[2].Text());
}

void SetPanelFile(Node& node, const Json& json) { static_cast<Panel&>(node).SetBackPicture(json.Text()); }

void SetDirection(Node& node, const Json& json) {
    // The words must keep the order of ScrollView::Direction, since the index is cast to it. An
    // unknown word changes nothing.
    if (const int way = Word(json, {"none", "horizontal", "vertical", "both"}); way >= 0)
        static_cast<ScrollView&>(node).SetDirection(static_cast<ScrollView::Direction>(way));
}

void SetBar(Node& node, const Json& json) { static_cast<ScrollView&>(node).SetBar(json.Bool()); }

void SetHint(Node& node, const Json& json) {
    static_cast<TextField&>(node).SetPlaceholder(json.Text(), {150, 100, 67, 255});
}

// SetCharacters needs file, cell size and first character together, so they are read here and not
// by separate setters. Only the first character of "first" is used, and "0" stands in if it isn't
// given.
Ref<Node> NewNumber(const Json& json) {
    auto number = Make<NumberText>();
    number->SetCharacters(json["file"].Text(), json["cell"].Point(), json["first"].Text("0")[0]);
    return number;
}

void SetBlend(Node& node, const Json& json) {
    // Any other word brings a complaint and leaves the sprite's blending as it is.
    if (Word(json, {"add"}) == 0) static_cast<Sprite&>(node).SetBlend(kAdd);
}

Ref<Node> NewProgress(const Json& json) {
    auto progress = Make<Progress>(Make<Sprite>(json["file"].Text()));
    // Only with "bar" does the node become a bar, with that point as its midpoint. Without it
    // "rate" isn't looked at, and the kind stays as Progress sets it.
    if (const Json& bar = json["bar"]) {
        progress->SetKind(Progress::Kind::Bar);
        progress->SetMidpoint(bar.Point());
        progress->SetChangeRate(json["rate"].Point({1, 0}));
    }
    return progress;
}

// Nodes that show the same figure share its data.
Ref<SkeletonData> Figure(const std::string& stem) {
    // Entries are weak, so the data goes away with its last user and the next request loads it
    // again into the same entry. The map itself is never freed and so outlasts the other statics
    // at exit.
    static auto* figures = new std::map<std::string, Weak<SkeletonData>>;
    Weak<SkeletonData>& known = (*figures)[stem];
    if (known) return Ref<SkeletonData>(known.get());
    auto data = SkeletonData::Load(stem + ".json", stem + ".atlas");
    known = data;
    return data;
}

Ref<Node> NewSkeleton(const Json& json) {
    auto skeleton = Make<Skeleton>(Figure(json["file"].Text()));
    // A wrong skin or animation brings a complaint, but the skeleton is returned all the same.
    if (const Json& skin = json["skin"]; skin && !skeleton->SetSkin(skin.Text()))
        skin.Complain("no skin \"%s\"", skin.Text().c_str());
    // Loops unless the layout says otherwise.
    if (const Json& play = json["play"]; play && !skeleton->Play(play.Text(), json["loop"].Bool(true)))
        play.Complain("no animation \"%s\"", play.Text().c_str());
    return skeleton;
}

Ref<Node> NewArmature(const Json& json) {
    const std::string file = json["file"].Text();
    Ref<Armature> armature;
    // The armature is created by the file's name without folder and ending: "fx/boom.json" asks
    // for "boom".
    if (Armature::Register(file)) armature = Armature::Create(std::filesystem::path(file).stem());
    if (!armature) return Make<Armature>();  // never null, since code will play it; the fault is logged
    if (const Json& play = json["play"];
        play && !armature->Play(play.Text(), json["loop"] ? json["loop"].Bool() : -1))
        play.Complain("no movement \"%s\"", play.Text().c_str());
    return armature;
}

// Builds another layout file as one node, with a timeline of its own.
Ref<Node> NewLayout(const Json& json) {
    const std::string file = json["file"].Text();
    Ref<Node> root = BuildLayout(file);
    // The caller gets a node in any case, so one broken file doesn't take the surrounding layout
    // with it.
    if (!root) return Missing();
    if (const Json& play = json["play"]) {
        const auto timeline = BuildTimeline(file);
        // The timeline is tied to the root before either way of starting it below.
        timeline->RunOn(root);
        const bool loop = json["loop"].Bool(true);
        // An empty "play" starts the timeline at 0, while any other text must name one of its
        // ranges.
        if (play.View().empty())
            timeline->PlayFrom(0, loop);
        else if (!timeline->Play(play.Text(), loop))
            play.Complain("no range \"%s\" in %s", play.Text().c_str(), file.c_str());
    }
    return root;
}

// --- Tables

constexpr LayoutProperty kText[] = {{"font", Put<&Text::SetFont>},       {"px", Put<&Text::SetPx>},
                                    {"color", Put<&Text::SetTextColor>}, {"outline", SetTextOutline},
                                    {"shadow", SetTextShadow},           {"align", SetTextAlign},
                                    {"text", Put<&Text::SetString>}};

constexpr LayoutProperty kField[] = {
    {"hint", SetHint}, {"max", Put<&TextField::SetMaxLength>}, {"password", Put<&TextField::SetPassword>}};

constexpr LayoutProperty kEditBox[] = {
    {"file", [](Node& node, const Json& file) { static_cast<EditBox&>(node).SetBack(file.Text(), {}); }},
    {"inset", Put<&EditBox::SetInset>}};

// The keys without a setter are those that NewNumber reads while it makes the node. Only "text" is
// left to set afterwards.
constexpr LayoutProperty kNumber[] = {
    {"file", nullptr}, {"cell", nullptr}, {"first", nullptr}, {"text", Put<&NumberText::SetString>}};

constexpr LayoutProperty kImage[] = {{"file", Put<&ImageView::SetFile>},
                                     {"slice", Put<&ImageView::SetSlice>}};

constexpr LayoutProperty kButton[] = {{"file", SetButtonFiles}, {"slice", Put<&Button::SetSlice>}};

constexpr LayoutProperty kPanel[] = {
    {"back", Put<&Panel::SetBack>}, {"file", SetPanelFile}, {"clip", Put<&Panel::SetClips>}};

constexpr LayoutProperty kScroll[] = {{"direction", SetDirection},
                                      {"inner", Put<&ScrollView::SetContainerSize>},
                                      {"bounce", Put<&ScrollView::SetBounce>},
                                      {"inertia", Put<&ScrollView::SetInertia>},
                                      {"bar", SetBar}};

constexpr LayoutProperty kList[] = {{"margin", Put<&ListView::SetMargin>}};

constexpr LayoutProperty kCheck[] = {{"file", SetCheckFiles}, {"on", Put<&CheckBox::SetSelected>}};
constexpr LayoutProperty kSlider[] = {{"files", SetSliderFiles}, {"percent", Put<&Slider::SetPercent>}};
constexpr LayoutProperty kBar[] = {{"file", Put<&LoadingBar::SetFile>},
                                   {"slice", Put<&LoadingBar::SetSlice>},
                                   {"percent", Put<&LoadingBar::SetPercent>},
                                   {"from_right", Put<&LoadingBar::SetFromRight>}};
constexpr LayoutProperty kSprite[] = {
    {"file", [](Node& node, const Json& file) { static_cast<Sprite&>(node).SetFile(file.Text()); }},
    {"slice", Put<&Sprite::SetSlice>},
    {"blend", SetBlend}};
// NewProgress has already read the first three keys, so they have no setter here.
constexpr LayoutProperty kProgress[] = {{"file", nullptr},
                                        {"bar", nullptr},
                                        {"rate", nullptr},
                                        {"percent", Put<&Progress::SetPercent>},
                                        {"reversed", Put<&Progress::SetReversed>}};
constexpr LayoutProperty kParticles[] = {{"file", nullptr}, {"free", Put<&Particles::SetFree>}};
constexpr LayoutProperty kClip[] = {{"mask", nullptr},
                                    {"threshold", Put<&ClipNode::SetThreshold>},
                                    {"inverted", Put<&ClipNode::SetInverted>}};
// NewSkeleton reads the keys without a setter, because the figure must be loaded before a skin or
// an animation can be chosen.
constexpr LayoutProperty kSkeleton[] = {{"file", nullptr},
                                        {"skin", nullptr},
                                        {"play", nullptr},
                                        {"loop", nullptr},
                                        {"speed", Put<&Skeleton::SetTimeScale>}};
constexpr LayoutProperty kArmature[] = {
    {"file", nullptr}, {"play", nullptr}, {"loop", nullptr}, {"speed", Put<&Armature::SetSpeed>}};
// NewLayout reads all three keys, so a nested layout has only the common properties to set.
constexpr LayoutProperty kLayout[] = {{"file", nullptr}, {"play", nullptr}, {"loop", nullptr}};

// The fifth column names the base row. "pages" thus inherits from "list", "scroll" and "panel" in
// turn, and "box" from "field" and "text". Names must be unique, since a lookup returns the first
// match.
const LayoutKind kKinds[] = {
    {"node", "Node_", New<Node>, {}},
    {"panel", "Panel_", New<Panel>, kPanel, {}, true},
    {"image", "Image_", New<ImageView>, kImage, {}, false, KeepSize<ImageView>},
    {"button", "Button_", New<Button>, kButton, {}, false, KeepSize<Button>},
    {"text", "Text_", New<Text>, kText},
    {"rich", "RichText_", New<RichText>, {}},
    {"field", "TextField_", New<TextField>, kField, "text"},
    {"box", "EditBox_", New<EditBox>, kEditBox, "field"},
    {"number", "AtlasLabel_", NewNumber, kNumber},
    {"bar", "LoadingBar_", New<LoadingBar>, kBar, {}, false, KeepSize<LoadingBar>},
    {"check", "CheckBox_", New<CheckBox>, kCheck},
    {"slider", "Slider_", New<Slider>, kSlider},
    {"scroll", "ScrollView_", New<ScrollView>, kScroll, "panel", true},
    {"list", "ListView_", New<ListView>, kList, "scroll", true},
    {"pages", "PageView_", New<PageView>, {}, "list", true},
    {"table", "TableView_", New<TableView>, {}, "scroll", true},
    {"sprite", "Sprite_", New<Sprite>, kSprite},
    {"progress", "Progress_", NewProgress, kProgress},
    {"particles", "Particle_",
     [](const Json& json) -> Ref<Node> { return Make<Particles>(json["file"].Text()); }, kParticles},
    {"clip", "Clip_", New<ClipNode>, kClip},
    {"skeleton", "Skeleton_", NewSkeleton, kSkeleton},
    {"armature", "Armature_", NewArmature, kArmature, {}, false, nullptr, true},
    {"layout", "FileNode_", NewLayout, kLayout},
};

// Sets both directions at once: "xy" flips both, and "x" alone also switches a vertical flip off.
// Nodes that are neither a widget nor a sprite stay as they are.
void SetFlip(Node& node, const Json& json) {
    const bool x = json.View().find('x') != std::string_view::npos;
    const bool y = json.View().find('y') != std::string_view::npos;
    if (auto* widget = dynamic_cast<Widget*>(&node))
        widget->SetFlip(x, y);
    else if (auto* sprite = dynamic_cast<Sprite*>(&node))
        sprite->SetFlip(x, y);
}

// The text names only the fragment shader, without folder and ending: "Glow" loads
// "shaders/Glow.fsh". The vertex shader is the same for all.
void SetShader(Node& node, const Json& json) {
    node.SetProgram(ProgramState::FromFiles("shaders/Sprite.vsh", "shaders/" + json.Text() + ".fsh"));
}

void SetScale(Node& node, const Json& json) {
    // The fallback is 1 in both directions, since 0 would make the node vanish.
    const Vec2 scale = json.Point({1, 1});
    if (auto* widget = dynamic_cast<Widget*>(&node))
        widget->SetLayoutScale(scale);
    else
        node.SetScale(scale);
}
void SetRotation(Node& node, const Json& json) { node.SetRotation(json.Float()); }

// Added behind the properties of every kind. "color" also stands in kText, and in the joined list
// the text's own entry comes first, so a search from the front finds that one.
constexpr LayoutProperty kCommon[] = {{"name", Put<&Node::SetName>},
                                      {"tag", Put<&Node::SetTag>},
                                      {"scale", SetScale},
                                      {"rotate", SetRotation},
                                      {"color", Put<&Node::SetColor>},
                                      {"opacity", Put<&Node::SetOpacity>},
                                      {"cascade", Put<&Node::SetCascadesOpacity>},
                                      {"shader", SetShader},
                                      {"flip", SetFlip},
                                      {"touch", Put<&Widget::SetTouchOn>},
                                      {"swallow", Put<&Widget::SetSwallows>},
                                      {"forward", Put<&Widget::SetForwards>},
                                      {"enabled", Put<&Widget::SetEnabled>},
                                      {"custom", Put<&Widget::SetCustomText>},
                                      {"visible", Put<&Node::SetVisible>}};

}  // namespace

// The pointer leads into the static table, so it stays valid and can serve as a key, as
// LayoutPropertiesOf uses it. A null result also ends the walk along the bases there.
const LayoutKind* FindLayoutKind(std::string_view name) {
    const auto* kind = std::ranges::find(kKinds, name, &LayoutKind::name);
    return kind == std::end(kKinds) ? nullptr : kind;
}

// "Button_ok" gives the row of "button". The underscore belongs to the prefix, which keeps "Text_"
// from matching "TextField_name". A new prefix must not begin with one that stands earlier, or its
// row would not be reached.
const LayoutKind* LayoutKindOfName(std::string_view node_name) {
    const auto* kind = std::ranges::find_if(
        kKinds, [&](const LayoutKind& kind) { return node_name.starts_with(kind.prefix); });
    return kind == std::end(kKinds) ? nullptr : kind;
}

const std::vector<LayoutProperty>& LayoutPropertiesOf(const LayoutKind& kind) {
    // An unordered_map doesn't move its entries when it grows, so references returned earlier stay
    // valid. Nothing guards the map against use from several threads at once.
    static auto* known = new std::unordered_map<const LayoutKind*, std::vector<LayoutProperty>>;
    auto& all = (*known)[&kind];
    // A finished list holds at least the common properties, so an empty one means that this kind
    // is asked for the first time.
    if (!all.empty()) return all;
    // Each base goes in front of what is already there. For "list" that puts "margin" first, then
    // the five of "scroll" before it and the three of "panel" before those. Read from the front,
    // the most general properties come first and the kind's own come last, followed by the common
    // ones. The chain must not lead back to itself, or the loop would not end.
    for (const LayoutKind* from = &kind; from; from = FindLayoutKind(from->base))
        all.insert(all.begin(), from->properties.begin(), from->properties.end());
    all.insert(all.end(), std::begin(kCommon), std::end(kCommon));
    return all;
}
