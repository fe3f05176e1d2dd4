// The developers' page of remote values. A tap on a service shows its answer on the value's row, and shares
// it as a file.
#include <algorithm>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/Screen/Menu/Develop/DevPages.h"
#include "Implementary/Screen/Menu/Develop/DevShare.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Platform/PlatformInterface.h"
#include "Platform/QOROstrelRemoteConfig.h"
#include "engine/widgets/Text.h"

namespace {

// Bare table names; Names() adds "_online", so "level_tbl" is asked for as "level_tbl_online".
constexpr const char* kTables[] = {"chapter_tbl",
                                   "chapter_work_tbl",
                                   "cloth_tbl",
                                   "day_work_tbl",
                                   "email_tbl",
                                   "function_prop_tbl",
                                   "level_k_tbl",
                                   "level_tbl",
                                   "levels_endless_tbl",
                                   "levels_gift_tbl",
                                   "map_tbl",
                                   "static_activity_tbl",
                                   "static_basefood_tbl",
                                   "static_economy_tbl",
                                   "static_game_notice",
                                   "static_gift_tbl",
                                   "static_machine_tbl",
                                   "static_mainfood_tbl",
                                   "static_purchase_tbl",
                                   "static_reward_tbl",
                                   "static_role_tbl",
                                   "static_shop_tbl",
                                   "string_name_tbl",
                                   "growth_condition_tbl",
                                   "growth_strategy_tbl",
                                   "growth_solution_tbl",
                                   "growth_label_tbl",
                                   "growth_sample_tbl",
                                   "growth_campaign_tbl"};

// Counting starts at 1, so the 0 that KindOf gives for a name without a row matches no case and is
// treated as text.
enum { kInt = 1, kBool, kFloat };  // values of the column "SubType"; all others mean texts
std::string Spelled(bool value) { return value ? "true" : "false"; }

int KindOf(const std::string& name) {
    const OnlineParam* row = OnlineParams().online_param_with_name(name);
    return row ? row->sub_type() : 0;
}

// The value that the game gets: it asks the services in their order.
std::string ValueInGame(const std::string& name) {
    // The row supplies both the type and the id that the typed getters need. A name without a row,
    // such as that of a table, can only be asked for by name and comes back as text.
    const OnlineParam* row = OnlineParams().online_param_with_name(name);
    if (!row) return OnlineParams().GetOnlineParamStrByName(name);
    switch (row->sub_type()) {
        case kInt:
            return std::to_string(OnlineParams().GetOnlineParamInt(row->id()));
        case kBool:
            return Spelled(OnlineParams().GetOnlineParamBool(row->id()));
        case kFloat:
            return std::to_string(OnlineParams().GetOnlineParamFloat(row->id()));
        default:
            return OnlineParams().GetOnlineParamStr(row->id());
    }
}

std::string AskFirebase(const std::string& name) {
    // The check must come first: std::to_string and Spelled never give an empty text, so a missing
    // number or bool would look like a real value. The empty result is what Ask takes for "not
    // found".
    if (!Platform().ExsitFirebaseRemoteConfig(name)) return {};
    switch (KindOf(name)) {
        case kInt:
            return std::to_string(Platform().GetRemoteConfigInt(name));
        case kBool:
            return Spelled(Platform().GetRemoteConfigBool(name));
        case kFloat:
            return std::to_string(Platform().GetRemoteConfigFloat(name));
        default:
            return Platform().GetFirebaseRemoteConfigString(name);
    }
}

std::string AskBrisle(const std::string& name) {
    // The name alone picks the call: "level_tbl_online" contains "online" and is read as an
    // optional value, while a name with neither word is read as a plain config value.
    const bool is_optional = name.find("abtest") != name.npos || name.find("online") != name.npos;
    return is_optional ? QOROstrelRemoteConfig::GetOptValueForKey(name)
                       : QOROstrelRemoteConfig::GetConfigValue(name);
}

// Answers and listeners keep pointers to these entries, and Ask recognises Firebase by its place,
// so it must stay the second entry. The name has to equal the one in the strategy's tool names, or
// the button stays hidden.
const struct Service {
    const char* button;
    const std::string& name;
    std::string (*ask)(const std::string& key);
} kServices[] = {{"Image_ostrel", FetchOnlineValueStrategy::OnlineValueToolTypeADSDK,
                  [](const std::string& key) { return Platform().GetOstrelOnlineParam(key); }},
                 {"Image_firebase", FetchOnlineValueStrategy::OnlineValueToolTypeFirebase, AskFirebase},
                 {"Image_brisle", FetchOnlineValueStrategy::OnlineValueToolTypeBrisle, AskBrisle}};

// The params come first in alphabetical order, then the tables in the order of kTables.
std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (const auto& [id, row] : OnlineParams().online_params()) names.push_back(row->name());
    std::ranges::sort(names);
    for (const char* table : kTables) names.push_back(std::string(table) + "_online");
    // Done after sorting, so the order follows the names before this step. The resulting names are
    // used from here on: as row titles, as keys of the answers and in the questions to the
    // services.
    for (std::string& name : names) name = OnlineParams().GetOnlineParamNameWithString(name);
    return names;
}

// A text of 20 characters stays whole; one of 21 is cut to 17 plus three dots, so the result never
// exceeds 20.
std::string Excerpt(const std::string& text) { return text.size() > 20 ? text.substr(0, 17) + "..." : text; }

// What a row shows. It's kept, because a row is filled anew when it comes back into sight.
struct Answer {
    // Points into kServices, which lives as long as the program. Null means that nobody was asked
    // yet, and then no button is marked.
    const Service* service = nullptr;
    std::string text;
};
using Answers = std::map<std::string, Answer>;

void ShowAnswer(Widget* row, const Answer& answer) {
    ViewTexts::SetText(Find<Text>(row, "Text_value"), answer.text);
    for (const Service& service : kServices)
        SetShown(row, {std::string(service.button) + "/Image_mark"}, answer.service == &service);
}

// The file gets the whole value, even an empty one; the row and the log get only the excerpt. The
// answer is overwritten, so a row remembers just the service asked last.
void Ask(const Service& service, const std::string& name, Answer& answer) {
    const std::string value = service.ask(name);
    ShareAsFile(name + ".txt", value);
    // Only Firebase's empty result is reported as missing; an empty value of the other services
    // leaves the row's text blank.
    const bool is_missing = value.empty() && &service == &kServices[1];
    answer = {&service, is_missing ? "Not Found Any Value" : Excerpt(value)};
    Logger::Dev("MenuDevelopItemOnlineParamList", "%s k = %s, value = %s", service.name.c_str(), name.c_str(),
                answer.text.c_str());
}

}  // namespace

DevPage DevPages::OnlineParams() {
    // The leading :: is needed, because inside this function the plain name means
    // DevPages::OnlineParams itself.
    const std::vector<std::string> names = Names(),
                                   asked = ::OnlineParams().GetOnlineValueStrategy()->GetToolsNames();
    // Each name brings its separator along, so services A and B read " + A + B".
    std::string chain;
    for (const std::string& service : asked) chain += " + " + service;

    // The answers sit behind a shared pointer, so that copies of this function and the listeners
    // of the rows all work on one map. It lives until the last of them is gone.
    const auto fill = [=, answers = std::make_shared<Answers>()](int index, Widget* row) {
        const bool is_head = index == 0;
        // Row 0 is the head with the chain of services, so the names are shifted by one: with 3
        // names there are 4 rows, and row 3 shows names[2].
        const std::string name = is_head ? "FetchOnlineValueStrategy" : names[index - 1];
        ViewTexts::SetText(Find<Text>(row, "Text_key"), name);
        // Looking up a name that wasn't asked yet adds an empty answer, which shows a blank value
        // and no mark.
        ShowAnswer(row, is_head ? Answer{nullptr, chain} : (*answers)[name]);
        ClickListeners::AddTouchListener(Find<Widget>(row, "Text_key"), [name, is_head] {
            // Shares what the game itself would get, whichever service it comes from, and leaves
            // the row's answer as it is.
            if (!is_head) ShareAsFile(name + ".txt", ValueInGame(name));
        });
        for (const Service& service : kServices) {
            auto* button = Find<Widget>(row, service.button);
            // Only services that the current strategy uses can be asked, and the head offers none.
            button->SetVisible(!is_head && std::ranges::count(asked, service.name) > 0);
            // Capturing the service by reference is fine after the loop ends, since it refers to
            // the entry in kServices. The name is copied, because the local one is gone by the
            // time of a tap.
            ClickListeners::AddTouchListener(button, [answers, name, row, &service] {
                Ask(service, name, (*answers)[name]);
                ShowAnswer(row, (*answers)[name]);
            });
        }
    };
    return {
        .row = "Panel_OnlineParamItemTemplate", .count = static_cast<int>(names.size()) + 1, .fill = fill};
}
