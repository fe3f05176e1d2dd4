// The script lines of the tour, which takes pictures of each view at three widths, and checks it for flaws.
#include <filesystem>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticViewTbl.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ViewManager.h"
#include "engine/base/Log.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "engine/run/Sight.h"
#include "engine/run/Stage.h"
#include "host/player/Flaws.h"
#include "host/player/Tour.h"
#include "host/player/Traveller.h"

namespace {

// The width that views are drawn for, the narrowest, and a folded phone's.
constexpr std::array kWidths{1580, 960, 1760};
constexpr int kHeight = 720;
// Seconds to wait before a picture: for a view to finish its opening moves, for one marked
// "brief", and after a change of width.
constexpr float kMovesInSecs = 2, kBriefSecs = 0.6f, kResizesSecs = 0.2f;

// Kept outside the functions because each script line is a call of its own: the log sink and the
// pictures add to it, and the line "tour ends" reports it.
std::string flaws;  // found since the tour began

bool ShowsAnything(const Node* node) {
    // A hidden node hides its children as well, so the search stops here. A node without a visible
    // box of its own may still have a child with one.
    if (!node->Visible()) return false;
    return VisibleBox(node).w > 0 ||
           std::ranges::any_of(node->Children(), [](const Ref<Node>& child) { return ShowsAnything(child); });
}

// The root of the view that `sight` names, see Tour.h; null while it doesn't show.
const Node* Shown(const std::string& sight) {
    // "system/mail:Panel_Detail" is split into the layout "system/mail" and the child
    // "Panel_Detail". Without a colon the whole text is the layout, and a child of any name will
    // do as long as it shows something.
    const size_t colon = sight.find(':');
    for (const EViewId id : Tour::Views()) {
        const View* view = ViewManager::SharedViewManager()->GetLayout(id, true);
        if (!view || Tour::LayoutOf(id) != sight.substr(0, colon)) continue;
        for (const Ref<Node>& child : view->ui()->Children())
            if ((colon == sight.npos || child->Name() == sight.substr(colon + 1)) && ShowsAnything(child))
                return view->ui();
    }
    return nullptr;
}

// "player/energy:Panel_energy_recover full" is player-energy-energy_recover-full.png.
std::string FileOf(const ScriptLine::Words& words) {
    std::string name = words[0] + (words.size() > 1 ? "-" + words[1] : "");
    // Removes the six characters "Panel_": in the example they start at 14, the next underscore is
    // at 19, and 19 + 1 - 14 is 6.
    if (const size_t at = name.find("Panel_"); at != name.npos) name.erase(at, name.find('_', at) + 1 - at);
    // A slash left in the name would put the picture into a subfolder that nobody has created.
    std::ranges::replace_if(
        name, [](char c) { return c == '/' || c == ':'; }, '-');
    return name + ".png";
}

std::string Begin(Session&, const ScriptLine::Words& words) {
    // Any word but "zh" means English, and without a word the language stays as it is.
    if (!words.empty())
        User().ChangeLangue(words[0] == "zh" ? Language::ELangueType_Chinese : Language::ELangueType_English);
    // From now on each line of the log is still printed, but is also searched for something
    // missing. Such flaws turn up at any time, not just while a picture is taken.
    SetLogSink([](std::string_view line) {
        std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
        if (const std::string missing = Flaws::Missing(line); !missing.empty()) flaws += missing;
    });
    return {};
}

std::string TakePicture(Session& session, const ScriptLine::Words& words) {
    const std::string& sight = words[0];
    if (!session.Until(session.patience(), [&] { return Shown(sight); })) return "it doesn't come";
    // A state "brief" shortens the wait from 2 to 0.6 seconds, for what would be gone by then.
    session.Pass(words.back() == "brief" ? kBriefSecs : kMovesInSecs);
    const auto resize = [&](int width) {
        if (width == static_cast<int>(Stage::Get().SurfaceSize().x)) return;
        session.Run("resize " + std::to_string(width) + " " + std::to_string(kHeight));
        session.Pass(kResizesSecs);
    };
    // First the width at which the view opened: a view opened narrow must look like one made narrow later.
    const int opened_at = static_cast<int>(Stage::Get().SurfaceSize().x);
    auto widths = kWidths;
    // Opened at 960, the order becomes 960, 1580, 1760: the others keep their order. If the view
    // opened at a width that isn't in the list, the order stays and that width gets no picture.
    std::stable_partition(widths.begin(), widths.end(), [=](int width) { return width == opened_at; });
    for (const int width : widths) {
        resize(width);
        // Looked up again at each width, because time has passed since the last picture and the
        // view may have closed, which would leave an old pointer dangling.
        const Node* root = Shown(sight);
        if (!root) return "it has gone";
        const std::string folder = "build/session/tour/" + std::to_string(width) + "/";
        // Each check returns text, empty if it finds nothing. A flaw doesn't stop the tour: it is
        // noted under the picture's name, and the picture is still taken.
        const std::string found = Flaws::OffScreen(root, Flaws::kOnlyShown) +
                                  Flaws::ShortScenes(root, Flaws::kOnlyShown) + Flaws::Unfinished(root);
        if (!found.empty()) flaws += folder + FileOf(words) + ":\n" + found;
        std::filesystem::create_directories(folder);
        if (std::string fault = session.Run("shot " + folder + FileOf(words)); !fault.empty()) return fault;
    }
    // Back to the width at the start, so that the next view opens at the same one.
    resize(opened_at);
    return {};
}

std::string Meet(Session& session, const ScriptLine::Words& words) {
    const auto is_met = [&] { return Shown(words[0]) != nullptr; };
    // Settle stops as soon as the sight shows; without the condition it would close the very
    // pop-up that is wanted. It also returns without a fault once the map is calm or a level runs,
    // hence the second check below.
    if (std::string fault = Traveller(session).Settle(is_met); !fault.empty()) return fault;
    return is_met() ? TakePicture(session, words) : "it doesn't come";
}

// The flaws become the fault of this last line, so a tour with flaws fails only after all its
// pictures.
std::string End(Session&, const ScriptLine::Words&) {
    return flaws.empty() ? "" : "there are flaws\n" + flaws;
}

const bool tour_lines =
    ScriptLines::Get().Add({"tour begins", "tour begins [LANGUAGE]", 0, 1, Begin}) &&
    ScriptLines::Get().Add({"picture", "picture LAYOUT[:POPUP] [STATE]", 1, 2, TakePicture}) &&
    ScriptLines::Get().Add({"meet", "meet LAYOUT[:POPUP] [STATE]", 1, 2, Meet}) &&
    ScriptLines::Get().Add({"tour ends", "tour ends", 0, 0, End});

}  // namespace

std::vector<EViewId> Tour::Views() {
    std::vector<EViewId> ids;
    for (const auto& [id, row] : StaticViewTbl::SharedStaticViewTbl()->static_screen_tbl()) ids.push_back(id);
    return ids;
}

std::string Tour::LayoutOf(EViewId id) {
    // The path is taken relative to "layout" and loses its extension, which leaves a name such as
    // "player/energy". Scripts and the names of pictures rely on this form.
    const std::filesystem::path file = ViewManager::SharedViewManager()->GetLayerFilePath(id);
    return file.lexically_relative("layout").replace_extension().string();
}
