/*
 * Shows the guild's messages and energy requests, and lets the player ask for energy or help
 * others. Refresh starts a fetch and meanwhile draws the messages already known; when new ones are
 * flagged in the guild manager, Tick redraws the list. Each redraw measures the messages first,
 * then chooses where to scroll from the old and the new rows, and only then rebuilds the list.
 * rows_ remembers the last layout for that comparison. Bind has to come before the rest, as the
 * widgets are used without further lookup.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildChatTab.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildMessageList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildWords.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"
#include "Implementary/Screen/Menu/GameGuild/GuildPhrases.h"
#include "Implementary/Screen/Menu/GameGuild/GuildView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/base/Clock.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

using text = const std::string&;

// Other players' bubbles begin at kLeft and the player's own end at kRight. kInset is the space
// between a bubble's edge and its words.
constexpr float kMostWidth = 395, kLeft = 92, kRight = 688, kInset = 18;
constexpr int64_t kHour = 3600;

// Tries the largest unit first and takes the first that fits at least once. For 7300 seconds, 7300
// / 86400 is 0 and 7300 / 3600 is 2, so text 600037 gets a 2. Under 60 seconds no unit fits.
std::string AgeOf(const GuildMessageInfo& message) {
    constexpr struct {
        int64_t secs;
        EStringId text;
    } kAges[] = {{86400, 600036}, {kHour, 600037}, {60, 600063}};
    constexpr EStringId kJustNow = 600064;
    for (const auto& [secs, id] : kAges)
        if (const int64_t count = message.AgeSecs() / secs; count > 0)
            return Texts().sign_str(id, std::to_string(count), "^");
    return Texts().str(kJustNow);
}

void ShowHead(Node* panel, text user) {
    const int head = GuildMembers().GetUserAvatarId(user);
    Heads().RefreshHeadRes(Find<ImageView>(panel, "Image_head/Image_icon"), head);
}

std::string NameOf(const GuildMessageInfo& message, bool is_own) {
    return is_own ? Texts().str(GuildWords::kYou)
                  : GuildWords::NameOf(message.msg_from_name, message.msg_from);
}

}  // namespace

void GuildChatTab::Bind(Node* node) {
    ViewLogic::Bind(node, {{"ScrollView_list", list_},
                           {"Layout_chat_template", model_},
                           {"Text_chatlistview_tips", tips_},
                           {"Button_request", request_},
                           {"Image_time", time_}});
}

void GuildChatTab::Refresh() {
    Node* node = list_->Parent();
    view_.OnPress(Find<Widget>(node, "Image_photo"), [this] { view_.phrases->EnterFaces(); });
    view_.OnPress(Find<Widget>(node, "Image_chat"), [this] { view_.phrases->EnterPhrases(); });
    view_.OnClick(request_, [this] { RequestEnergy(); });
    // Makes the Tick below see a new second and refresh the request button at once.
    shown_second_ = 0;
    Fetch();
    // Without old rows, the next redraw scrolls to the end instead of keeping the place from an
    // earlier visit.
    rows_.clear();
    RefreshChatListView();
    Tick();
}

// A fetch sets is_chat_message_updated_, so that Tick draws the list anew.
void GuildChatTab::Fetch() {
    // Used after both ways of fetching. If the answer says that the player is no member, the guild
    // itself is refreshed; other failures pass without a message.
    const auto fetched = [](bool ok, text message) {
        if (!ok && message == GameGuildManager::kNoMember) Guilds().RefreshGuild();
    };
    // If the board was closed before an earlier login succeeded, the messages haven't been fetched yet.
    if (Guilds().IsLoggedIn()) return Guilds().GetChatMessageList(fetched);
    // The view is held weakly, as it may be gone by the time the login answers.
    Guilds().LoginChat([view = Weak(&view_), fetched](bool ok, text message) {
        if (!view || !view->IsAvailable()) return;
        // The fetch is tried even after a failed login. A missing membership isn't reported here,
        // because the fetch's own answer deals with it.
        if (!ok && message != GameGuildManager::kNoMember) GuildErrors::Say(message);
        Guilds().GetChatMessageList(fetched);
    });
}

void GuildChatTab::Tick() {
    // While the screen is locked the flag stays set, so the redraw is put off and not lost.
    if (Guilds().is_chat_message_updated_ && !CurrentScreen()->IsLock()) {
        Guilds().is_chat_message_updated_ = false;
        RefreshChatListView();
    }
    // Tick may run many times a second, but the countdown changes only with the clock's second.
    if (shown_second_ != Clock::Get().Seconds()) RefreshRequestButton();
}

void GuildChatTab::RefreshRequestButton() {
    shown_second_ = Clock::Get().Seconds();
    const int64_t wait = Guilds().SecondsToNextRequest();
    request_->SetEnabled(wait <= 0);
    SetShown(time_, wait > 0);
    SetShown(Find<Node>(request_, "Image_mark"), wait <= 0);
    if (wait > 0)
        ViewLogic::SetText(Find<Text>(time_, "Text_time"),
                           Texts().time_str(static_cast<float>(wait), wait < kHour));
}

// --- The list

void GuildChatTab::RefreshChatListView() {
    const auto messages = GuildMessages().GetSortChatMsgs(User().is_debug_);
    const int count = static_cast<int>(messages.size());
    std::vector<int> heights;
    std::vector<Row> rows;
    float end = 0;
    for (const GuildMessageInfo& message : messages) {
        heights.push_back(HeightOf(message));
        // Yields the old end as this row's top while moving the end on. Heights of 118 and 88 give
        // rows from 0 to 118 and from 118 to 206.
        const float top = std::exchange(end, end + static_cast<float>(heights.back()));
        rows.push_back(
            {message.msg_id, message.IsText(), Guilds().IsCurrentUser(message.msg_from), top, end});
    }
    // Must be worked out before the list is rebuilt and rows_ replaced, since StartOfView reads
    // the old scroll position and the old rows.
    const float start = rows_.empty() ? end : StartOfView(rows);
    const auto fill = [this, messages](int index, Widget* row) {
        RefreshChatMsgListData(messages[index], row);
    };
    ViewLogic::InitScrollDynamicHeightItemsList(list_, model_, {.count = count, .fill = fill}, heights);
    // Turns a distance from the top into a container position, the reverse of the sum in
    // StartOfView. With a view of 400 and a container of 1000, a start of 0 gives -600 and a start
    // of 600 gives 0. A start past the end is left to WithinEnds.
    list_->SetContainerPosition(list_->WithinEnds({0, start + list_->Size().y - list_->ContainerSize().y}));
    rows_ = std::move(rows);
    SetShown(tips_, count == 0);
}

// Returns where to scroll: to what the player has just sent, to a new text if the last one was in view, or to
// a new request if the list was at its end. Otherwise the rows in view stay where they are.
float GuildChatTab::StartOfView(const std::vector<Row>& rows) const {
    // Here start is the distance from the top of the content to the top of the view. rows_ must
    // not be empty, which the caller checks, because its last row is read below.
    const float height = list_->Size().y,
                start = list_->ContainerPosition().y + list_->ContainerSize().y - height;
    const auto last_text = std::find_if(rows_.rbegin(), rows_.rend(), std::mem_fn(&Row::is_text));
    // A text partly in view is enough: a view from 600 to 1000 counts one from 950 to 1038. If the
    // old rows held no text at all, new ones are followed too.
    bool follows = last_text == rows_.rend() || (last_text->top < start + height && last_text->end > start);
    const Row* shown = nullptr;
    for (const Row& row : rows) {
        // Only rows whose id wasn't there before can draw the view to themselves.
        if (std::ranges::find(rows_, row.id, &Row::id) != rows_.end()) continue;
        // Once a new row of the player's own is met, the texts after it are followed as well, and
        // the last match wins.
        follows |= row.is_own;
        if (row.is_own || (row.is_text && follows)) shown = &row;
    }
    // Puts the middle of the row in the middle of the view. A row from 900 to 988 in a view of 400
    // gives (1888 - 400) / 2 = 744.
    if (shown) return (shown->top + shown->end - height) / 2;
    if (!rows.empty() && start + height >= rows_.back().end) return rows.back().end;
    // Takes the first old row that still reaches into the view and is still in the list, and keeps
    // its distance from the view's top. If it moved from 500 to 412 while the start was 520, the
    // new start is 432. Rows that disappeared are passed over.
    for (const Row& old : rows_) {
        const auto now = std::ranges::find(rows, old.id, &Row::id);
        if (old.end > start && now != rows.end()) return now->top + start - old.top;
    }
    return start;
}

// Both the list's layout and the single row take their height from here, so the two agree. A text
// is measured by writing it into the hidden model at the width that FillText uses: three lines of
// height 26 give 88 + 2 * 26 = 140.
int GuildChatTab::HeightOf(const GuildMessageInfo& message) const {
    constexpr int kRequest = 118, kFace = 106, kOneLine = 88;
    if (message.IsRequest()) return kRequest;
    if (GuildWords::HasFace(message.msg_content)) return kFace;
    Text* content = Find<Text>(model_, "Panel_text_chat/Text_content");
    content->SetArea({kMostWidth, 0});
    content->SetString(GuildWords::Shown(message.msg_content));
    return kOneLine + static_cast<int>((content->Lines() - 1) * content->LineHeight());
}

void GuildChatTab::RefreshChatMsgListData(const GuildMessageInfo& message, Widget* row) {
    const bool is_own = Guilds().IsCurrentUser(message.msg_from);
    const char* shown = message.IsRequest() ? (is_own ? "Panel_request_me_chat" : "Panel_request_chat")
                                            : (is_own ? "Panel_text_me_chat" : "Panel_text_chat");
    const float height = static_cast<float>(HeightOf(message));
    row->SetSize({row->Size().x, height});
    // The model holds a panel for each kind of message. The one named above is shown and the
    // others are hidden, whatever the row showed before.
    for (const Ref<Node>& panel : row->Children()) {
        panel->SetVisible(panel->Name() == shown);
        if (!panel->Visible()) continue;
        // The panel hangs from the row's top, so it has to move with the height.
        panel->SetPosition(0, height);
        ShowHead(panel.get(), message.msg_from);
        message.IsRequest() ? FillRequest(message, panel.get(), is_own)
                            : FillText(message, panel.get(), height, is_own);
    }
}

// The bubble is as wide as its words. The player's own bubbles hang on the right.
void GuildChatTab::FillText(const GuildMessageInfo& message, Node* panel, float height, bool is_own) {
    constexpr float kLeast = 300, kGap = 14;
    ImageView *bubble = nullptr, *face = nullptr;
    Text *name = nullptr, *time = nullptr, *content = nullptr;
    ViewLogic::Bind(panel, {{"Image_chat_bg", bubble},
                            {"Image_face_content", face},
                            {"Text_name", name},
                            {"Text_time", time},
                            {"Text_content", content}});
    const int number = GuildWords::FaceIn(message.msg_content);
    SetShown(face, number > 0);
    SetShown(content, number == 0);
    ViewLogic::SetText(name, NameOf(message, is_own));
    ViewLogic::SetText(time, AgeOf(message));
    content->SetArea({kMostWidth, 0});
    content->SetString(number > 0 ? "" : GuildWords::Shown(message.msg_content));
    // Words 200 wide would need 236 with both insets, so the bubble stays at 300. Words 500 wide
    // are capped at 395 and make it 431; the player's own bubble then begins at 688 - 431 = 257.
    const float words = std::min(content->NaturalSize().x, kMostWidth);
    const float width = std::max(kLeast, words + 2 * kInset), left = is_own ? kRight - width : kLeft;
    // The gap taken off the height keeps neighbouring bubbles apart.
    bubble->SetSize({width, height - kGap});
    bubble->SetX(left);
    name->SetX(left + kInset);
    content->SetX(left + kInset);
    // Beside a face the time stands under the name.
    time->SetX(number > 0 ? left + kInset : left + width - kInset - time->NaturalSize().x);
    time->SetY(number > 0 ? name->Position().y - 28 : name->Position().y);
    if (number == 0) return;
    ViewLogic::RefreshImageResId(face, GuildWords::FacePicture(number));
    face->SetX(left + width - 62);
}

void GuildChatTab::FillRequest(const GuildMessageInfo& message, Node* panel, bool is_own) {
    constexpr EStringId kProgress = 600039;
    Node* ask = Find<Node>(panel, "Node_ask");
    const std::string progress = std::to_string(message.received) + "/" + std::to_string(message.target);
    ViewLogic::SetText(Find<Text>(ask, "Text_name"), NameOf(message, is_own));
    ViewLogic::SetText(Find<Text>(ask, "Text_tips"), Texts().sign_str(kProgress, progress, "^"));
    // Two received of five fill 40 percent. A target of 0 counts as 1, so nothing is divided by
    // zero.
    if (LoadingBar* bar = Find<LoadingBar>(ask, "Image_bar/LoadingBar_loading"))
        bar->SetPercent(100.f * message.received / std::max(message.target, 1));
    // Nobody helps with their own request, so the button isn't even looked up for it.
    Button* help = is_own ? nullptr : Find<Button>(panel, "Button_help");
    if (!help) return;
    help->SetEnabled(!message.is_helped);
    // The message is copied into the listener, since a click comes long after the row was filled.
    ViewLogic::AddClickListener(help, [this, message, help] { Help(message, help); });
}

// --- Energy

void GuildChatTab::RequestEnergy() {
    constexpr int kEnergy = 5;
    constexpr EStringId kInboxIsFull = 601002;
    view_.Act();
    // Reaching the limit is already too much: with a limit of 10, ten energy messages stop the
    // request and nine don't. Debug users pass regardless.
    if (Messages().EnergyMsgsSize() >= Guilds().GetEnergyMsgMaxNum() && !User().is_debug_)
        return ::Say(kInboxIsFull);
    const GuildView::Answer<> answered = [this](bool ok, text message) {
        if (!ok) return GuildErrors::SayAfterLook(message);
        // Shows the new wait and the new request at once instead of leaving them to the next Tick.
        RefreshRequestButton();
        RefreshChatListView();
    };
    Guilds().SendRequestEnergyMessage(kEnergy, view_.Await(answered));
}

void GuildChatTab::Help(const GuildMessageInfo& request, Button* button) {
    view_.Act();
    // Disabled before the request goes out, so that a second tap can't send the help twice while
    // the answer is awaited.
    button->SetEnabled(false);
    const GuildView::Answer<> answered = [this](bool ok, text message) {
        // Set before the check for failure, so that both outcomes redraw the row, and FillRequest
        // then sets the button by is_helped.
        Guilds().is_chat_message_updated_ = true;  // the request disappears, or can be tried again
        if (!ok) return GuildErrors::SayAfterLook(message);
        // If no reward is configured for helping, the help still counts and no coins are given.
        if (const RewardInfo* thanks = FindReward(GuildRewards::kHelp))
            Economy().GetGameRewardProgress({.coins = thanks->GetRewardCoin(), .from = list_});
    };
    Guilds().HelpTeamUser(request, 1, view_.Await(answered));
}
