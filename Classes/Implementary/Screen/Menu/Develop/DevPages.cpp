/*
 * Builds the pages for saved records, attribution events and maps as DevPage values, which the
 * list view then draws by calling their fill function. Records and events are first gathered as
 * plain lines, and one shared helper turns these into a page; maps make cells of their own. The
 * texts are gathered when a page is built, while most taps read the data again, so a shared file
 * can be newer than the line above its button.
 */
#include "Implementary/Screen/Menu/Develop/DevPages.h"

#include <memory>
#include <string>
#include <vector>

#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Growth/GrowthAdjustEventList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/Data/Static/Growth/GrowthAdjustEventTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Menu/Develop/DevShare.h"
#include "Implementary/Screen/Menu/Develop/LevelJump.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Platform/AnalyticController.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/widgets/Text.h"

namespace {

constexpr char kLine[] = "Panel_GrowthAdjustEvent", kCell[] = "Panel_MapListItemTemplate";

// Text of up to 40 characters is unchanged. A longer one keeps its first 40 and gets the 8
// characters of the tail, so the result can have up to 48.
std::string Shortened(const std::string& text) {
    constexpr size_t kShown = 40;
    return text.size() > kShown ? text.substr(0, kShown) + "  ......" : text;
}

struct Line {
    std::string key, text;
    Callback run;
    // Not owned, so it must outlive the page; the callers pass literals.
    const char* caption = "";  // of the line's button
    bool is_done = false;
};

DevPage Lines(std::vector<Line> lines) {
    // Counted before the vector is moved into the fill function below; afterwards it would read 0.
    const int count = static_cast<int>(lines.size());
    return {.row = kLine, .count = count, .fill = [lines = std::move(lines)](int index, Widget* row) {
                // Refers to the function's own copy of the lines, so rows can be filled again and
                // again after the caller's vector is gone.
                const Line& line = lines[index];
                ViewTexts::SetText(Find<Text>(row, "Text_key"), line.key);
                ViewTexts::SetText(Find<Text>(row, "Text_value"), line.text);
                ViewTexts::SetText(Find<Text>(row, "Image_btn/Text_name"), line.caption);
                SetShown(row, {"Image_btn/Image_mark"}, line.is_done);
                ClickListeners::AddTouchListener(Find<Widget>(row, "Image_btn"), line.run);
            }};
}

// Reads the player's current value, not one kept in the table. The table's row only tells the id
// and which getter fits the type.
std::string TextOf(const Record& record) {
    switch (record.type()) {
        case Record::Bool:  // on purpose: true reads 0
            return std::to_string(!Records().GetBoolRecord(record.id()));
        case Record::Int:
            return std::to_string(Records().GetIntRecord(record.id()));
        case Record::Float:
            return Utils::ToText(Records().GetFloatRecord(record.id()));
        default:
            return Records().GetStringRecord(record.id());
    }
}

// Collects the records under their names into one JSON file. Those whose text is empty are left
// out, so a name absent from the file means an empty value.
void ShareRecords() {
    Value::Map texts;
    for (const auto& [id, record] : RecordTbl::SharedRecordTbl()->records())
        if (std::string text = TextOf(*record); !text.empty()) texts[record->name()] = std::move(text);
    ShareAsFile("shared_records.json", ZRJSONUtils::ValueMapToJSONString(texts));
}

void AskToReport(const AttributionEvent& event) {
    // The code is copied, because the answer comes after this function has returned and its event
    // reference can't be relied on then. Nothing is reported until the developer says yes.
    const Callback report = [code = event.event_code()] {
        AnalyticController::SharedAnalyticController()->AnalyticForAdjust(code);
    };
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithYN("Force Report id = " + std::to_string(event.id()), {.yes = report});
}

// Lists each feature the event depends on, also those not triggered yet. With 2 reports, features
// 5 and 7, and only 5 triggered 3 times, the lines are "current_report_count = 2", "feature_id =
// 5, trigger_count = 3" and "feature_id = 7, trigger_count = 0".
std::string CountsOf(const AttributionEvent& event, const AttributionList::Progress& progress) {
    std::string text = "current_report_count = " + std::to_string(progress.report_count) + "\n";
    // Empty before the first feature and a line break afterwards, so the text doesn't end with a
    // blank line.
    const char* between = "";
    for (const int feature : event.feature_ids()) {
        const auto count = progress.trigger_counts.find(feature);
        text += between;
        text += "feature_id = " + std::to_string(feature) + ", trigger_count = " +
                std::to_string(count == progress.trigger_counts.end() ? 0 : count->second);
        between = "\n";
    }
    return text;
}

}  // namespace

DevPage DevPages::Records() {
    // The first line shares all records at once; the lines after it share one each.
    std::vector<Line> lines{{.key = "Share Records", .run = ShareRecords, .caption = "Share"}};
    // The listener keeps a bare pointer to the table's row, so the shared table must outlive the
    // page. It calls TextOf again on a tap and shares the full, current value, while the line
    // shows the shortened one from when the page was built.
    for (const auto& [id, record] : RecordTbl::SharedRecordTbl()->records())
        lines.push_back({.key = "RecordId: " + std::to_string(id),
                         .text = record->name() + "\n\n" + Shortened(TextOf(*record)),
                         .run = [row = record.get()] { ShareAsFile(row->name() + ".txt", TextOf(*row)); },
                         .caption = "Share"});
    return Lines(std::move(lines));
}

DevPage DevPages::AdjustEvents() {
    // Reads the record at the time of the tap and copies it whole; only the line's text is
    // shortened. The :: is needed because DevPages::Records would be found first.
    const auto copy = [] {
        Platform().CopyToClipboard(::Records().GetStringRecord(RecordId::kAdjustEvents));
        Say("Copy to Clipboard");
    };
    std::vector<Line> lines{{.key = "Copy Record",
                             .text = Shortened(::Records().GetStringRecord(RecordId::kAdjustEvents)),
                             .run = copy,
                             .caption = "Copy"}};
    const auto& counted = PlayerLists::GetGrowthAdjustEventList()->progress();
    for (const auto& [id, event] : GrowthAdjustEventTbl::SharedGrowthAdjustEventTbl()->events()) {
        // Only composite events are listed, as the line is about the features that they are
        // counted from.
        if (!event->is_composite()) continue;
        const auto found = counted.find(id);
        // An event that was never counted has no entry in the list. It gets a default one, so that
        // it still has a line and can be reported by hand.
        const AttributionList::Progress progress =
            found == counted.end() ? AttributionList::Progress() : found->second;
        lines.push_back({.key = "AdjustId: " + std::to_string(id),
                         .text = CountsOf(*event, progress),
                         .run = [row = event.get()] { AskToReport(*row); },
                         .caption = "Report",
                         .is_done = progress.is_done});
    }
    return Lines(std::move(lines));
}

// Offers the open main maps. A tap jumps to the last level of the map's last chapter.
DevPage DevPages::Maps() {
    struct City {
        std::string name;
        int last_chapter;
    };
    std::vector<City> cities;  // copies, because a jump replaces the lists, and a second tap may follow
    for (const auto& [id, map] : PlayerLists::GetMapList()->maps())
        if (map->static_map()->is_main_map() && map->static_map()->is_open())
            cities.push_back(
                {map->GetMapName() + "(" + std::to_string(id) + ")", map->static_map()->last_chapter_id()});
    const int count = static_cast<int>(cities.size());
    return {.row = kCell,
            .count = count,
            .fill =
                [cities](int index, Widget* cell) {
                    ViewTexts::SetText(Find<Text>(cell, "Text_map"), cities[index].name);
                    // Takes only the chapter's id along and looks the chapter up on each tap,
                    // because a pointer kept from before a jump would belong to the replaced
                    // lists. If the chapter isn't found, the tap does nothing.
                    ClickListeners::AddTouchListener(cell, [last_chapter = cities[index].last_chapter] {
                        constexpr int kWealth = 5000;
                        if (const ChapterInfo* last = PlayerLists::GetChapterList()->chapter(last_chapter))
                            LevelJump::To(last->static_chapter()->last_level_cls_id(), kWealth);
                    });
                },
            .in_columns = true};
}
