/*
 * Runs the play-time display for minors. A count-down on the words calls RefreshLeftPlayTime,
 * which redraws the panel and returns the wait until the next look, or kCountdownOver to end. When
 * no time is left, the count-down ends and a message takes over, whose closing starts the
 * count-down anew. A tap on the panel tells the time used.
 */
#include "Implementary/Screen/Menu/Hud/HudPlayTime.h"

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"
#include "engine/widgets/Text.h"

namespace {

constexpr int kNoLimit = -1;
constexpr float kLookAgainSecs = 60;
enum : EStringId { kTimeUsed = 700011, kTimeLeft = 700015 };

bool IsMinor() { return RuntimeManagers::SharedAntiAddictionManager()->LoggedInSuccessfulWithChild(); }

void TellTimeUsed() {
    const int left = User().GetCanPlayTime();
    if (left == kNoLimit) return;
    // With a maximum of 90 and 30 left, the text gets 30 and 60.
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithOk({kTimeUsed, left, Platform().MaxTimeOnAntiAddiction() - left},
                            {.npc = MsgNpc::Waves});
}

}  // namespace

HudPlayTime::HudPlayTime(HudParts& hud) : HudPart(hud) {
    Bind(hud.root, {{"Image_anti_addiction_bg", panel_}, {"Image_anti_addiction_bg/Text_words", words_}});
    AddTouchListenerExt(panel_, TellTimeUsed);
}

void HudPlayTime::RefreshAntiAddictionTips() {
    RunCountdown(words_, [this] { return RefreshLeftPlayTime(); });
}

void HudPlayTime::Resume() {
    if (IsMinor()) RefreshAntiAddictionTips();
}

float HudPlayTime::RefreshLeftPlayTime() {
    // Hidden first, so that each early return below leaves no stale panel.
    SetShown(panel_, false);
    if (!IsMinor() || !Screens().IsCurSceneGameMap()) return kCountdownOver;
    User().UpdateCanPlayTime();  // a player who has just registered has no limit yet
    const int left = User().GetCanPlayTime();
    // The panel stays hidden, but the count-down goes on, so a limit that is set later shows
    // within a minute.
    if (left == kNoLimit) return kLookAgainSecs;
    SetShown(panel_, true);
    SetText(words_, Texts().sign_str(kTimeLeft, left));
    if (left != 0) return kLookAgainSecs;

    TellTimeIsUp();
    return kCountdownOver;
}

// The message opens again when it's closed. Only one opens at a time: a second would close the first, which
// would then come back.
void HudPlayTime::TellTimeIsUp() {
    MsgBoxView* box = message_.expired() ? Views().GetMsgBoxView() : nullptr;
    if (!box) return;
    // Only the ok callback owns this token, so message_ expires once the box has dropped that
    // callback.
    const auto message = std::make_shared<int>();
    message_ = message;
    const Callback again = [self = Weak<HudPlayTime>(this)] {
        if (!self) return;
        // Needed before the refresh: while ok runs, it still holds the token, and TellTimeIsUp
        // would take the message for open and return.
        self->message_.reset();
        self->RefreshAntiAddictionTips();
    };
    box->EnterMsgWithOk(TextId::kTimeIsUp, {.ok = [again, message] { again(); }, .close = again});
}
