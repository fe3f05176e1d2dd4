/*
 * Shows one sheet at a time over the running scene; the others wait in `waiting_`, whose front is
 * the one that `node_` displays. Show() queues a sheet and opens it if none is up. Open() fills
 * the layout and starts Follow(), which keeps the sheet in the current scene and counts its time.
 * A choice, the back key or the end of that time leads to Close(), which runs the outcome and
 * opens the next sheet. A sheet needs at least one choice, since the back key and an incomplete
 * layout take the last one.
 */
#include "host/core/Sheets.h"

#include <map>
#include <string_view>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "engine/input/Keys.h"
#include "engine/layout/Layout.h"
#include "engine/run/Stage.h"
#include "engine/scene/Scheduler.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace host {

namespace {

constexpr float kAboveAll = 1e6f, kChoiceWidth = 224;

constexpr int kButtons = 3;

Node* BoardOf(const Node* sheet) {
    const Node* frame = sheet->Child("Sheet");
    return frame ? frame->Child("Image_bg") : nullptr;
}

std::string ButtonName(int number) { return "Button_" + std::to_string(number); }

// Open() and Follow() use these children without looking for null, so a name that they come to
// need must be checked here too.
bool IsWhole(const Node* board) {
    const Node* time = board ? board->Child("Image_time") : nullptr;
    if (!time || !time->ChildAs<LoadingBar>("LoadingBar_progress") ||
        !board->ChildAs<ImageView>("Image_icon"))
        return false;
    for (int number = 1; number <= kButtons; ++number) {
        const auto* button = board->ChildAs<Button>(ButtonName(number));
        if (!button || !button->ChildAs<Text>("Text_words")) return false;
    }
    return board->ChildAs<Text>("Text_title") && board->ChildAs<Text>("Text_info") &&
           board->ChildAs<Text>("Text_note");
}

// Translates only the question before the game closes: the other sheets, for services, stay in English.
std::string InPlayersLanguage(const std::string& words) {
    static const std::map<std::string_view, const char*> kChinese{
        {"Larderfell", "麦香小镇"},
        {"Leave the game?", "要离开游戏吗？"},
        {"Your progress is saved.", "进度已经保存。"},
        {"Leave", "离开"},
        {"Stay", "留下"}};
    const auto found = kChinese.find(words);
    const bool is_chinese = found != kChinese.end() && User().GetCurLangue() == Language::ELangueType_Chinese;
    return is_chinese ? found->second : words;
}

// The caption "Pay now" gives "Sheet_pay_now".
std::string NameOf(const Sheet::Choice& choice) {
    std::string name = "Sheet_";
    for (const unsigned char c : choice.caption) name += c == ' ' ? '_' : static_cast<char>(std::tolower(c));
    return name;
}

}  // namespace

Sheets::~Sheets() {
    Scheduler::Get().CancelAll(this);
    if (node_) node_->Remove();
}

void Sheets::Show(Sheet sheet) {
    // Here the outcome runs before Show() returns, and sheets that already wait stay in the queue.
    if (confirms || !Stage::Get().Current()) {
        if (const auto run = sheet.secs > 0 ? sheet.played : sheet.choices.front().run) run();
        return;
    }
    waiting_.push_back(std::move(sheet));
    if (!node_) Open();
}

void Sheets::Open() {
    const Sheet& sheet = waiting_.front();
    node_ = BuildLayout("layout/host/sheet.json");
    Node* board = node_ ? BoardOf(node_) : nullptr;
    // With an incomplete layout the sheet ends as if the back key were pressed, so whoever asked
    // for it still gets an outcome. Close() then goes on to the next sheet.
    if (!IsWhole(board)) return Close(sheet.choices.back().run);
    node_->SetGlobalOrder(kAboveAll);
    for (const auto& [name, words] :
         {std::pair{"Text_title", sheet.title}, {"Text_info", sheet.text}, {"Text_note", sheet.note}})
        board->ChildAs<Text>(name)->SetString(InPlayersLanguage(words));
    board->ChildAs<ImageView>("Image_icon")->SetFile(sheet.icon);
    board->Child("Image_time")->SetVisible(sheet.secs > 0);

    const int count = static_cast<int>(sheet.choices.size());
    for (int i = 0; i < kButtons; ++i) {
        auto* button = board->ChildAs<Button>(ButtonName(i + 1));
        button->SetVisible(i < count);
        if (i >= count) continue;
        const Sheet::Choice& choice = sheet.choices[i];
        button->SetName(NameOf(choice));
        button->ChildAs<Text>("Text_words")->SetString(InPlayersLanguage(choice.caption));
        // Centres the visible buttons as a row: two of them stand 112 to the left and right of the
        // middle, three at -224, 0 and +224 from it.
        button->SetPosition({(board->Size().x + static_cast<float>(2 * i + 1 - count) * kChoiceWidth) / 2,
                             button->Position().y});
        button->SetTouchHandler([this, choice](Widget*, TouchPhase phase) {
            if (phase == TouchPhase::Ended) choice.stays ? choice.run() : Close(choice.run);
        });
    }
    Keys::Get().Listen(node_, [this](Key key) {
        if (key == Key::Back) Close(waiting_.front().choices.back().run);
    });
    shown_secs_ = 0;
    Scheduler::Get().EveryFrame(this, "follow", [this](float dt) { Follow(dt); });
    // Puts the sheet into the scene and fits it to the screen now, without waiting for the next
    // frame.
    Follow(0);
}

// Runs in each frame, since the game may change its screen and its size beneath the sheet.
void Sheets::Follow(float dt) {
    if (Scene* scene = Stage::Get().Current(); scene && node_->Parent() != scene) {
        node_->Remove(false);
        scene->AddChild(node_);
    }
    if (!(node_->Size() == Stage::Get().DesignSize())) FitLayout(node_, Stage::Get().DesignSize());
    const Sheet& sheet = waiting_.front();
    if (sheet.secs <= 0) return;
    shown_secs_ += dt;
    // After 2 of 5 seconds the bar stands at 40.
    BoardOf(node_)
        ->Child("Image_time")
        ->ChildAs<LoadingBar>("LoadingBar_progress")
        ->SetPercent(100 * shown_secs_ / sheet.secs);
    if (shown_secs_ >= sheet.secs) Close(sheet.played);
}

// `then` is a copy, because pop_front() destroys the sheet that it came from. The sheet is gone
// and `node_` empty before `then` runs, so a Show() inside it can open the next sheet; the last
// line then finds `node_` set and doesn't open a second one.
void Sheets::Close(std::function<void()> then) {
    Scheduler::Get().Cancel(this, "follow");
    if (const Ref<Node> shown = std::exchange(node_, nullptr)) shown->Remove();
    waiting_.pop_front();
    if (then) then();
    if (!node_ && !waiting_.empty()) Open();
}

}  // namespace host
