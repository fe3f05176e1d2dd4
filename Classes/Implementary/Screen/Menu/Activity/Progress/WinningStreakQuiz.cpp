// The quiz of the winning streak. A question is done once it's answered right, passed over after a wrong
// answer, or (once a day) shared.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Player/StaticQuestionTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Menu/Activity/Progress/WinningStreakActivityMenuView.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Settings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

// Asks the event's questions one at a time in a popup. The progress lives in the event (index of
// the next question, chances left, last mistake), so ShowQuestion can rebuild the panel from it
// whenever needed. A tap goes to Answer: a wrong one is stored and redrawn, a right one goes on to
// PayQuestion. A right answer, a skip and a share all lead to Book, which ends the current
// question. When the index runs past the event's list, ShowQuestion closes the popup and EnterOver
// takes its place.
const StaticQuestion* WinningStreakActivityMenuView::Question() const {
    const std::vector<int>& questions = event()->static_activity()->custom_record();
    const int next = event()->quiz_question();
    return next < static_cast<int>(questions.size())
               ? StaticQuestionTbl::SharedStaticQuestionTbl()->static_question(questions[next])
               : nullptr;
}

// Needs both a question left and a chance to answer it. With a question but no chance,
// ShowQuestion offers the way to a level instead of the answers.
bool WinningStreakActivityMenuView::CanAsk() const { return Question() && event()->quiz_chances() > 0; }

// Wires the buttons that stay the same for the whole popup; what depends on the question is set in
// ShowQuestion, which runs again for each one.
void WinningStreakActivityMenuView::EnterQuestion() {
    if (!ShowPopup("EnterQuestion", {}, kQuestion)) return;
    OnPress(Find<Widget>(panel(kQuestion), "Image_close"),
            [this] { HidePopup([this] { ShowButtons(); }, kQuestion); });
    OnClick(Find<Button>(panel(kQuestion), "Button_start"),
            [this] { HidePopup([this] { Leave(Way::Level, kInfo); }, kQuestion); });
    ShowQuestion();
}

void WinningStreakActivityMenuView::ShowQuestion() {
    constexpr int kOfQuestions = 14;
    const StaticQuestion* question = Question();
    // With no question left, the end panel opens only once this popup is hidden. Nothing below may
    // run then, as it reads the question.
    if (!question) return HidePopup([this] { EnterOver(); }, kQuestion);
    // Answer and Mark switch touches off, so each redraw starts by switching them on; a stored
    // mistake locks them again at the end.
    EnableAnswers(true);
    Node* board = panel(kQuestion);
    const bool can_ask = CanAsk(), is_wrong = can_ask && event()->quiz_mistake() > 0;
    SetShown(Find(board, "Panel_question_select"), can_ask);
    SetShown(Find(board, "Panel_question_next"), !can_ask);
    SetShown(Find(board, "Button_start"), !can_ask);
    const bool has_videos = !Channel().IsGooglePCChannel() && !Channel().IsWin32GooglePlayChannel();
    SetShown(Find(board, "Button_next"), is_wrong);
    SetShown(Find(board, "Button_retry"), is_wrong && has_videos);
    // Without the retry button beside it, the skip button takes the place of Button_start. They
    // can't collide: one needs can_ask, the other its opposite.
    if (!has_videos) Find(board, "Button_next")->SetX(Find(board, "Button_start")->Position().x);
    // Sharing stands in for an answer, so it's offered only before a mistake, and only until
    // Book(true) has used up the day's share.
    SetShown(Find(board, "Image_share"),
             can_ask && !is_wrong && event()->CanDayPop() && GameShareView::IsCardShareOffered());
    if (!can_ask) return;

    SetText(Find<Text>(board, "Panel_question_select/Text_question_title"), question->title_id());
    ShowReward(Find(board, "Panel_question_select/Image_reward"),
               Goods(PlayerLists::GetRewardList()->reward(question->reward_id())));
    ShowAnswers(*question);
    OnPress(Find<Widget>(board, "Image_share"), [=, this] { Share(*question); });
    OnClick(Find<Button>(board, "Button_next"), [this] {
        // Must come before ShowQuestion, which reads the next question from the event.
        Book();
        ShowQuestion();
    });
    OnClick(Find<Button>(board, "Button_retry"), [this] {
        // The video may end after the popup has closed. The Ref keeps the event alive, so the
        // mistake is cleared all the same, while the redraw is tied to the open popup.
        const auto again = [asked = Ref<ActivityInfo>(event()),
                            show = WhileOpen([this] { ShowQuestion(); }, kQuestion)] {
            asked->SetQuizMistake(0);
            show();
        };
        Economy().ForVideo(kOfQuestions, again, {}, {});
    });
    // Comes last, because EnableAnswers and ShowAnswers above have just unlocked and reset the
    // cards and would undo the mark.
    if (is_wrong) Mark(event()->quiz_mistake() - 1, false);
}

void WinningStreakActivityMenuView::ShowAnswers(const StaticQuestion& question) {
    constexpr float kFirstAfter = 0.3f, kNextAfter = 0.06f, kSecs = 0.2f;
    const int count = static_cast<int>(question.option_ids().size());
    for (int answer = 0; answer < kSteps; ++answer) {
        auto* card = dynamic_cast<ImageView*>(answers_[answer]);
        SetShown(card, answer < count);
        if (!card || answer >= count) continue;
        // The cards are reused from question to question, so the picture and mark of the last one
        // have to go.
        RefreshImageResFromFile(card, "ui/quiz-answer-plain.png");
        SetText(Find<Text>(card, "Text_question"), question.option_ids()[answer]);
        SetShown(Find(card, "Image_error"), false);
        // The cards stand in two columns, and a last one without a neighbour is centred. With
        // three options, answer 2 goes to the middle; with four, it goes back to the x of card 0,
        // and answer 3 to that of card 1.
        const bool stands_alone = answer % 2 == 0 && answer == count - 1;
        card->SetX(stands_alone ? card->Parent()->Size().x / 2 : answers_[answer % 2]->Position().x);
        OnPress(card, [=, &question, this] { Answer(answer, question); });
        Animations().ShowNodeAction(card, kFirstAfter + kNextAfter * static_cast<float>(answer), kSecs, 0.2f,
                                    1, {}, true);
    }
}

// Covers sharing and closing too, so that nothing can cut in while a reward or the share menu is
// pending.
void WinningStreakActivityMenuView::EnableAnswers(bool on) {
    for (Node* answer : answers_)
        if (auto* card = dynamic_cast<Widget*>(answer)) card->SetTouchOn(on);
    for (const char* name : {"Image_share", "Image_close"})
        if (auto* button = Find<Widget>(panel(kQuestion), name)) button->SetTouchOn(on);
}

void WinningStreakActivityMenuView::Answer(int answer, const StaticQuestion& question) {
    constexpr float kBeforeReward = 0.5f;
    constexpr int kSource = 2;
    const bool is_right = question.option_ids()[answer] == question.answer_id();
    // The reported result is 0 for a right answer and 1 for a wrong one.
    Growth().Report(FeatureId::kStreakQuestion,
                    {{ParamId::kQuestion, question.id()}, {ParamId::kQuestionResult, is_right ? 0 : 1}});
    if (!is_right) {
        // Stored one higher than the index, as 0 means no mistake: a wrong tap on answer 2 is kept
        // as 3, and ShowQuestion marks 3 - 1 = 2. A reopened popup therefore still shows the
        // mistake.
        event()->SetQuizMistake(answer + 1);
        return ShowQuestion();
    }
    // Locked before the pause, or a second tap within the half second could pay the question
    // twice.
    EnableAnswers(false);
    Mark(answer, true);
    DelayTimeFunc(kBeforeReward,
                  WhileOpen([&question, this] { PayQuestion(question, kSource, false); }, kQuestion),
                  panel(kQuestion));
}

void WinningStreakActivityMenuView::Mark(int answer, bool is_right) {
    Node* card = answer < kSteps ? answers_[answer] : nullptr;
    auto* mark = Find<ImageView>(card, "Image_error");
    if (!mark) return;
    if (!is_right) {
        EnableAnswers(false);
        // EnableAnswers(false) has just locked the close button as well; after a mistake the
        // player may still leave instead of choosing skip or retry.
        if (auto* close = Find<Widget>(panel(kQuestion), "Image_close")) close->SetTouchOn(true);
        RefreshImageResFromFile(dynamic_cast<ImageView*>(card), "ui/quiz-answer-wrong.png");
    }
    RefreshImageResFromFile(mark, is_right ? "ui/quiz-right.png" : "ui/quiz-wrong.png");
    mark->Show();
    Animations().EaseBackOutScaleTo(mark, 0.5f, 1, 0, 0.15f);
}

void WinningStreakActivityMenuView::Book(bool by_sharing) {
    Settings::Batch batch;
    if (by_sharing) event()->TriggerDayPop();
    event()->EndQuizQuestion();
}

// With a reward, the booking and the next question are both handed to GetRewardPop; without one
// they run here, booking first. Only `next` is tied to the open popup, the booking isn't.
void WinningStreakActivityMenuView::PayQuestion(const StaticQuestion& question, int source, bool by_sharing) {
    const RewardInfo* reward = PlayerLists::GetRewardList()->reward(question.reward_id());
    const Callback next = WhileOpen([this] { ShowQuestion(); }, kQuestion);
    if (reward) {
        Economy().GetRewardPop(reward, next, source, [=, this] { Book(by_sharing); });
    } else {
        Book(by_sharing);
        next();
    }
}

// A finished share pays the question like a right answer, but also uses up the day's share; a
// cancelled one just unlocks the panel.
void WinningStreakActivityMenuView::Share(const StaticQuestion& question) {
    constexpr int kPicture = 133012, kKind = 7;
    EnableAnswers(false);
    const Callback back = WhileOpen([this] { EnableAnswers(true); }, kQuestion);
    const Callback pay = WhileOpen(
        [&question, this] { PayQuestion(question, RewardSource::kWinningStreak.prop, true); }, kQuestion);
    GameShareView* share = Views().GetGameShareView();
    // If the menu is missing or doesn't open, `back` is called here, or the panel would stay
    // locked.
    if (!share || !share->EnterCNShareMenuOnce(kPicture, {.kind = kKind, .scene = ShareScene::StreakQuestion},
                                               [=](bool shared) { shared ? pay() : back(); }))
        back();
}

// Opens after the last question. If all gifts are taken, closing this panel ends the event.
void WinningStreakActivityMenuView::EnterOver() {
    ShowButtons();
    if (!ShowPopup("EnterOverQuestion", {}, kOver)) return;
    const auto close = [this] {
        // While the final gift is still to be taken, closing only hides this panel and the event
        // goes on.
        if (!event() || !event()->IsGotFinalReward()) return;
        TurnTo([this] {
            event()->EndActivity();
            ActivityHud::RefreshList();
            EndVisit();
        });
    };
    OnPress(Find<Widget>(panel(kOver), "Image_close"), [=, this] { HidePopup(close, kOver); });
}
