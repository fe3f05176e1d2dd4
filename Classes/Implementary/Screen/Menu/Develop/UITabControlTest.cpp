/*
 * Builds a panel with tabs and one list, and a round button that can be dragged about and opens or
 * closes the panel. The constructor makes the widgets once; after that, choosing a tab only
 * replaces the rows. Show picks the method that gathers the lines, and Fill turns them into rows
 * cloned in looks from the hidden row_. A Line carries its own text, mark and tap action, so Fill
 * needn't know which tab it's drawing.
 */
#include "Implementary/Screen/Menu/Develop/UITabControlTest.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ABTestGroupTbl.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/RecordValue.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/StagedFills.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "Platform/StorageInterface.h"
#include "Shared/Tools/UtilsText.h"
#include "engine/run/Stage.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr char kFont[] = "fonts/font_ui.ttf";
constexpr Vec2 kListSize{900, 440};
// kOdd colours the text of a record whose cloud value differs from the local one; the other two
// are backgrounds.
constexpr Color kDark{53, 53, 53, 255}, kRow{30, 90, 160, 255}, kOdd{255, 120, 110, 255};
constexpr const char* kTabs[] = {"Infos", "QN Storage", "Cloud Storage", "Logs"};

// The anchor is in the middle, so the positions given to a box are those of its centre.
Ref<Panel> NewBox(Vec2 size, Color color) {
    Ref<Panel> box = Make<Panel>();
    box->SetAnchor({0.5f, 0.5f});
    box->SetSize(size);
    box->SetBack(color);
    box->SetTouchOn(true);
    return box;
}

Ref<Text> Words(const std::string& words, float px, Vec2 place) {
    Ref<Text> text = Make<Text>(words, kFont, px);
    text->SetTextColor(kWhite);
    text->SetPosition(place);
    return text;
}

}  // namespace

UITabControlTest::UITabControlTest() {
    const Vec2 screen = Stage::Get().VisibleSize();
    panel_ = NewBox(screen, kDark);
    panel_->SetPosition(screen / 2);
    panel_->Hide();
    AddChild(panel_, 0, "Panel_storage_test");
    AddTabs();
    footer_ = Words("存档信息", 24, {screen.x / 2, 50});
    panel_->AddChild(footer_);

    list_ = Make<ListView>();
    list_->SetSize(kListSize);
    list_->SetAnchor({0.5f, 0.5f});
    list_->SetPosition(screen / 2);
    list_->SetBounce(true);
    panel_->AddChild(list_);
    // A hidden model for the list's rows. Fill finds the text by the name "alert", so the two have
    // to agree.
    row_ = NewBox({kListSize.x, 64}, kRow);
    row_->SetPosition(screen / 2);
    row_->AddChild(Words("", 20, row_->Size() / 2), 0, "alert");
    row_->Hide();
    panel_->AddChild(row_);

    // The button is a child of this node and not of panel_, or it would vanish with the panel and
    // couldn't open it again. Its order of 1 puts it above the panel's 0.
    const Ref<ImageView> help = Make<ImageView>();
    help->SetFile("ui/round-72-blue-normal.png");
    help->SetPosition(150, screen.y - 140);
    help->SetTouchOn(true);
    help->AddChild(Words("?", 40, help->Size() / 2));
    help->SetTouchHandler([this](Widget* button, TouchPhase phase) {
        constexpr float kTapReach = 5;
        const Touch& touch = button->CurrentTouch();
        // The button's parent is this node, so the touch is converted to this node's coordinates
        // before it's used as a position.
        const Vec2 place = FromWorld(touch.now), most = panel_->Size();
        // Keeps the button in the window: from outside it couldn't be pulled back.
        if (phase == TouchPhase::Moved)
            button->SetPosition(std::clamp(place.x, 0.f, most.x), std::clamp(place.y, 0.f, most.y));
        // Tells a tap from a drag by the distance between where the touch began and where it
        // ended. Ending 3 units away toggles the panel, 5 or more doesn't. A drag that comes back
        // to its start counts as a tap.
        if (phase == TouchPhase::Ended && (touch.now - touch.start).Length() < kTapReach) Toggle();
    });
    AddChild(help, 1, "Image_storage_test");
}

void UITabControlTest::AddTabs() {
    constexpr Vec2 kTab{210, 52};
    // One colour for each entry of kTabs, by the same index.
    constexpr Color kColors[] = {
        {107, 174, 123, 255}, {76, 132, 203, 255}, {125, 48, 79, 255}, {85, 65, 20, 255}};
    const Vec2 middle = panel_->Size() / 2;
    for (int tab = 0; tab < static_cast<int>(std::size(kTabs)); ++tab) {
        const Ref<Panel> header = NewBox(kTab, kColors[tab]);
        // A tab and its gap take 220, so the four centres lie at -330, -110, 110 and 330 from the
        // middle. The 1.5 is half of the last index, 3, and has to change with the number of tabs.
        header->SetPosition(middle.x + (static_cast<float>(tab) - 1.5f) * (kTab.x + 10),
                            middle.y + kListSize.y / 2 + 40);
        header->AddChild(Words(kTabs[tab], 24, kTab / 2));
        ClickListeners::AddTouchListener(header, [this, tab] {
            footer_->SetString("tab " + std::to_string(tab) + " selected");
            Show(tab);
        });
        panel_->AddChild(header);
    }
}

// On purpose: the panel opens with the first list, whatever was chosen before.
void UITabControlTest::Toggle() {
    panel_->SetVisible(!panel_->Visible());
    // The lists are gathered when the panel opens, so it shows the values of that moment and costs
    // nothing while it's closed.
    if (panel_->Visible()) Show(0);
}

// Tab 0 shows the infos, 1 the local records, 2 the records of the cloud and 3 the languages. The
// numbers are indexes into kTabs.
void UITabControlTest::Show(int tab) {
    Fill(tab == 0 ? Infos() : tab == 3 ? Languages() : Records(tab == 2));
}

void UITabControlTest::Fill(std::vector<Line> lines) {
    // Counted here because the lines are moved into the lambda next, which then owns them for as
    // long as the list keeps it.
    const int count = static_cast<int>(lines.size());
    const auto fill = [lines = std::move(lines)](int index, Widget* row) {
        constexpr float kLeast = 64, kMost = 400, kInset = 20;
        const Line& line = lines[index];
        auto* text = row->ChildAs<Text>("alert");
        // The width is fixed before the text is set, so that its height afterwards is that of the
        // wrapped lines. A text 100 high makes a row of 120, one 30 high is raised to 64, and one
        // 500 high is held at 400.
        text->SetArea({kListSize.x - kInset, 0});
        text->SetString(line.text);
        text->SetTextColor(line.is_odd ? kOdd : kWhite);
        row->SetSize({kListSize.x, std::clamp(text->Size().y + kInset, kLeast, kMost)});
        text->SetPosition(row->Size() / 2);
        ClickListeners::AddTouchListener(row, line.tap);
        return true;
    };
    StagedFills::InitListItemsForSubstep(
        list_, {.row = row_, .count = count, .per_step = 8, .interval = 0.01f, .fill = fill}, 4, false);
}

// --- What the lists say

UITabControlTest::Line UITabControlTest::Copied(std::string text) {
    // The tap keeps its own copy of the text and puts the whole line on the clipboard, caption
    // included.
    return {text, false, [text] {
                Platform().CopyToClipboard(text);
                Say("Copied To Clipboard");
            }};
}

std::vector<UITabControlTest::Line> UITabControlTest::Infos() const {
    const std::pair<const char*, std::string> infos[] = {
        {"当前版本:", User().GetVersionCode()},
        {"UID + ArchiveID:", Accounts().GetUIDArchiveID()},
        {"Adjust ID:", Platform().GetAdjustID()},
        {"社交:", Accounts().GetOstrelUserID()},
        {"已登录的社交:", Accounts().GetBoundSocials()},
        {"地区:", User().GetUserAreaCode()},
        {"FirebaseID:", User().GetCurFirebaseUserID()},
        {"MerrowID:", AuthInterface::SharedInstance()->GetMerrowUserID()},
        {"AB测试的状态:", ABTestGroupTbl::SharedABTestGroupTbl()->status_log()}};
    std::vector<Line> lines;
    for (const auto& [caption, value] : infos) lines.push_back(Copied(caption + value));
    return lines;
}

std::vector<UITabControlTest::Line> UITabControlTest::Records(bool of_cloud) const {
    std::vector<Line> lines;
    for (const auto& [id, record] : RecordTbl::SharedRecordTbl()->records()) {
        // Records that may not be uploaded are left out of both record tabs.
        if (!record->is_allow_upload()) continue;
        // The global Records() needs its leading colons, as this method has the same name. For the
        // local tab cloud is simply the local value, so the code below serves both tabs.
        const Value absent = record_value::Absent(*record),
                    local = ::Records().record_guard().GetRecord(id, absent),
                    cloud = of_cloud ? ::Records().record_guard().GetOstrelRecord(id, absent, false) : local;
        // An absent value leaves nothing after the colon, so the record still has its line.
        std::string value = record_value::IsAbsent(cloud) ? "" : record_value::ToText(cloud);
        Utils::replace_all_str(value, "}.{", "}\n.{");  // one entry per line
        lines.push_back(Copied(record->name() + " " + record->ostrel_key() + ":" + value));
        // Compares the values and not their texts. On the local tab both are the same value, so
        // that tab isn't meant to mark differences.
        lines.back().is_odd = !(cloud == local);
    }
    return lines;
}

std::vector<UITabControlTest::Line> UITabControlTest::Languages() const {
    constexpr std::pair<const char*, int> kLanguages[] = {{"en", 0},    {"Fr", 2},  {"it", 3},  {"de", 4},
                                                          {"ja", 9},    {"ko", 8},  {"ru", 7},  {"ch", 1},
                                                          {"hant", 19}, {"th", 21}, {"pt", 11}, {"es", 5}};
    std::vector<Line> lines;
    for (const auto& [name, language] : kLanguages)
        lines.push_back({name, false, [language = language] {
                             // If the change is refused, the layouts stay as they are and the
                             // ranking isn't opened.
                             if (!User().ChangeLangue(language)) return;
                             ViewManager::SharedViewManager()->ResetLayoutsLoadSec();
                             ViewManager::SharedViewManager()->RemoveNoUsedAddedLayouts();
                             // Opens the ranking with the longest texts, to test the language.
                             if (ActivityInfo* event =
                                     Events().GetRunningActivity(ActivityType::kDrinkMaster))
                                 ActivityMenus::Open({.reason = ActivityReason::Rank, .activity = event});
                         }});
    return lines;
}

// The high order draws the panel and its button over the root's children of lower order.
void AddStorageTest(Node* root) {
    constexpr int kOverAll = 1000;
    root->AddChild(Make<UITabControlTest>(), kOverAll);
}
