// The script line that waits for a bundle.
#include <map>

#include "HotUpdate/ZRHotUpdater.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"

namespace {

constexpr char kUsage[] = "bundle ID missing | arriving | downloaded | failed | installed";

std::string WaitForBundle(Session& session, const ScriptLine::Words& words) {
    const int id = std::atoi(words[0].c_str());
    // One table serves both as the list of accepted words and as their current truth. It is built
    // anew at each look, since the download moves on between looks. Without a downloader the first
    // four states are false, yet "installed" can still hold.
    const auto holds = [&](const ZRHotUpdater& updater) -> std::map<std::string, bool> {
        const ZRBundleDownloader* it = updater.GetBundleDownloader(id);
        return {{"missing", it && it->is_check_done()},
                {"arriving", it && it->is_downloading() && it->current_bytes() > 0},
                {"downloaded", it && it->is_downloaded()},
                {"failed", it && (it->is_error() || it->is_fatal_error())},
                {"installed", updater.HasBundle(id) && updater.ExistBundle(id, false)}};
    };
    const ZRHotUpdater& updater = *ZRHotUpdater::SharedUpdater();
    // Checked before waiting: the lookup below would add an unknown word as false, and a typing
    // error would cost the full two minutes.
    if (!holds(updater).contains(words[1])) return std::string("write it as ") + kUsage;
    // Transfers take real time, of which a busy machine may need a lot.
    constexpr double kPatienceSecs = 120;
    return session.Until(kPatienceSecs, [&] { return holds(updater)[words[1]]; }) ? "" : "it never was";
}

const bool bundle_lines = ScriptLines::Get().Add({"bundle", kUsage, 2, 2, WaitForBundle});

}  // namespace
