/*
 * Draws one stock of energy and animates its spending and refilling; the kind chosen at
 * construction selects the block and the player's figures. Refresh() starts a count-down on the
 * time label, which redraws the stock at each step and asks the drawing method how long to wait
 * for the next. Shown() can lag behind Real() after a loss: Consume() decides whether to animate
 * the difference, and ShowSpent() brings the two together. Both animations stop the count-down
 * first and end with Refresh(), which starts it again.
 */
#include "Implementary/Screen/Menu/Hud/HudEnergy.h"

#include <algorithm>

#include "Core/GameAudioManager.h"
#include "Core/Names/PictureIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Sprite.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

constexpr int kSlots = 5, kEventEnergyPicture = 20607;
constexpr EStringId kFull = 30157;
enum : EAudioId { kRefillSound = 117, kOneMoreSound = 118 };
constexpr float kSlotSecs = 0.2f, kDropSecs = 1.3f;

bool HasUnreadMessages() {
    MsgList& messages = Messages();
    return messages.HasMsg() && messages.HasCanReadMsg();
}

}  // namespace

HudEnergy::HudEnergy(HudParts& hud, EKind kind)
    : HudPart(hud),
      kind_(kind),
      block_(FindBelow(hud.root, kind == kForLevels ? "Node_energy" : "Node_activity_energy")) {
    Bind(block_, {{"Node_limit", stock_},
                  {"Node_limit/Image_icon", icon_},
                  {"Node_limit/Image_icon/Text_count", count_},
                  {"Node_limit/Image_add", add_},
                  {"Image_tili_bg", back_},
                  {"Text_time", time_}});
}

int HudEnergy::Shown() const {
    return kind_ == kForLevels ? Player().GetUIEnergyNum() : Player().GetUIActivityEnergyNum();
}
int HudEnergy::Real() const { return kind_ == kForLevels ? Player().energy() : Player().activity_energy(); }

CheckBox* HudEnergy::Slot(int number) const {
    return GetChild<CheckBox>(stock_, "CheckBox_energy" + std::to_string(number), false);
}
// With more energy than slots, the last slot is used: 7 shown gives slot 5.
Node* HudEnergy::GetLastItem() const { return Slot(std::min(Shown(), kSlots)); }

// --- Taps

void HudEnergy::Open() {
    AddTouchListener(add_, [this] {
        HandleFeaturFunEntranceHandle(kEnergy);
        OpenMenu();
    });
    // The background opens the menu for level energy at any time, but for event energy only while
    // the stock isn't full. The add button has no such check, as it is hidden whenever event
    // energy is left.
    AddTouchListener(back_, [this] {
        HandleFeaturFunEntranceHandle(kEnergy);
        if (kind_ == kForLevels || !Player().IsFullActivityEnergy()) OpenMenu();
    });
    if (!User().is_dev_ || !icon_) return;
    icon_->SetTouchOn(true);
    AddTouchListener(icon_, [this] {
        kind_ == kForLevels ? Player().SetCurEnergyNum(0) : Player().SetCurActivityEnergyNum(0);
        Refresh();
    });
}

void HudEnergy::OpenMenu() {
    // Captures the kind and not `this`, because the callback is handed to CheckSocialMenuPop(),
    // which may run it later. When that returns true, nothing is opened here.
    const Callback open = [kind = kind_] { kind == kForLevels ? OpenEnergy() : OpenPartyEnergy(); };
    if (!Runtime().CheckSocialMenuPop(open)) open();
}

void HudEnergy::SetTouchOn(bool on) {
    for (Widget* button : {back_, add_})
        if (button) button->SetTouchOn(on);
}

// --- Drawing

void HudEnergy::Refresh() {
    // The drawing method returns the seconds until the text changes, or kCountdownOver to end the
    // count-down. After that, a change in the stock needs a new Refresh() to show and to start the
    // time again.
    RunCountdown(time_, [this] { return kind_ == kForLevels ? DrawLevelEnergy() : DrawEventEnergy(); });
}

void HudEnergy::Stop() { StopCountdown(time_); }

void HudEnergy::DrawStock() {
    SetText(count_, std::to_string(Shown()));
    // Three shown lights slots 1 to 3. Seven lights all five, and only the number tells the rest.
    for (int number = 1; number <= kSlots; ++number)
        if (CheckBox* slot = Slot(number)) slot->SetSelected(number <= Shown());
}

float HudEnergy::DrawLevelEnergy() {
    // Unlimited energy doesn't count as full, so that its remaining time is still shown and
    // counted down.
    const bool unlimited = Player().IsEnergyNoLimit(), full = !unlimited && Player().IsFullEnergy();
    SetDot(red_dot::kReceivedEnergy, HasUnreadMessages());
    // The add button carries its own point but is hidden from five energies up, so the block's
    // point takes over there for messages that can be read.
    SetShown(GetChild<Node>(block_, "Image_point"), HasUnreadMessages() && Shown() >= kSlots);
    if (Node* mark = GetChild<Node>(block_, "Panel_mark"))
        mark->SetPosition(Shown() != 0 ? Vec2{249, 29} : Vec2{286, 36});
    SetShown(GetChild<Node>(block_, "Node_nolimit"), unlimited);
    SetShown(stock_, !unlimited);
    DrawStock();
    SetShown(add_, Shown() < kSlots);
    SetShown(GetChild<Node>(add_, "Image_point"), Messages().HasMsg());

    SetShown(time_, !full);
    SetShown(GetChild<Node>(block_, "Text_time_1"), full);
    // A full stock shows its fixed text in place of the time, and there is nothing left to count.
    if (full) return kCountdownOver;
    SetText(time_, unlimited ? Player().GetNolimitEnergyTimeStr() : Player().GetRecorverEnergyTimeStr());
    return Player().GetEnergyTimeUpdateDelta();
}

float HudEnergy::DrawEventEnergy() {
    SetDot(red_dot::kReceivedActivityEnergy, HasUnreadMessages());
    DrawStock();
    // Event energy offers the add button just when none is left, whereas level energy offers it
    // while any slot is empty.
    SetShown(add_, Shown() == 0);
    if (Player().IsFullActivityEnergy()) {
        SetText(time_, kFull);
        return kCountdownOver;
    }
    SetText(time_, Player().GetRecorverActivityEnergyTimeStr());
    return Player().GetActivityEnergyTimeUpdateDelta();
}

// --- Spending and refilling

void HudEnergy::Consume(Callback done) {
    // Nothing was spent, or level energy is unlimited, so there is nothing to animate and `done`
    // runs at once.
    if (Shown() == Real() || (kind_ == kForLevels && Player().IsEnergyNoLimit())) return Run(done);
    if (kind_ == kForEvents) {
        const ActivityInfo* party = ActivityManager::GetCurPlayParty();
        if (party && party->Is(ActivityType::kPhotoParty)) {  // its menu, which opens next, shows the loss
            // The shown count is left behind the real one on purpose, so that the menu can still
            // show the loss.
            Stop();
            return Run(done);
        }
    } else if (Shown() > Real() &&
               Tutors().CheckTutor(TutorId::kEnergy, {.on_end = done, .allow_outside = true})) {
        hud_.slides.Show(HudBlock::kEnergy, HudLayer::kUsual, true, true, {});
        // The tutorial has taken `done` as its end callback, so an empty one is passed here;
        // otherwise `done` would run twice. It was copied and not moved, because the last line
        // needs it when no tutorial starts.
        return ShowSpent({});
    }
    ShowSpent(std::move(done));
}

void HudEnergy::ShowSpent(Callback done) {
    // The single end of every path through this method: the shown count takes the real value, the
    // block is redrawn and `done` runs.
    const auto settle = [this, done = std::move(done)] {
        kind_ == kForLevels ? Player().UpdateUIEnergyFromReal() : Player().UpdateUIActivityEnergyFromReal();
        Refresh();
        Run(done);
    };
    const StaticRes* picture = FindRes(kind_ == kForLevels ? PictureId::kEnergy : kEventEnergyPicture);
    // Also covers a shown count below the real one, and a missing stock or picture. Settling at
    // once keeps the promise to run `done`.
    if (Shown() <= Real() || !stock_ || !picture) return settle();

    // A count-down step during the animation would call DrawStock() and light the spent slots
    // again, since Shown() keeps its old value until settle().
    Stop();
    SetText(count_, std::to_string(Shown()));
    // The level stock is borrowed for 1.3 + 0.3 = 1.6 seconds, so it stays in view until after
    // settle() at 1.3.
    if (kind_ == kForEvents)
        hud_.slides.Show(HudBlock::kActivityEnergy, HudLayer::kOverParty, true, false, {});
    else
        hud_.slides.BorrowForFlight(HudBlock::kEnergy, kDropSecs + 0.3f);
    // Going from 4 shown to 2 real empties slots 3 and 4, with one falling picture for each. A
    // larger loss is cut to five pictures. Above slot 5 there may be no check box, but the picture
    // still falls.
    for (int number = Real() + 1; number <= std::min(Shown(), Real() + kSlots); ++number) {
        if (CheckBox* slot = Slot(number)) slot->SetSelected(false);
        const Ref<Sprite> spent = Make<Sprite>(picture->file());
        if (icon_) spent->SetSize(icon_->Size());
        stock_->AddChild(spent, 100);
        Animations().NodeScaleInOut(
            spent, 1, 1.3f, 0.5f, [sprite = spent.get()] { sprite->Remove(); }, false);
    }
    DelayTimeFunc(kDropSecs, settle, block_);
}

// Lights slots from the first upwards without changing any count, so the caller must have put the
// refill into the shown count already; the closing Refresh() draws from it.
void HudEnergy::ShowRefill(int slots, Callback done) {
    Stop();
    slots = std::min(slots, kSlots);
    for (int number = 1; number <= slots; ++number) {
        const auto light = [this, number] {
            SetText(count_, std::to_string(Shown()));
            if (CheckBox* slot = Slot(number)) slot->SetSelected(true);
        };
        // Three slots light at 0, 0.2 and 0.4 seconds, and `end` follows at 0.6. With no slots,
        // `end` is scheduled with no delay.
        DelayTimeFunc(kSlotSecs * static_cast<float>(number - 1), light, hud_.root);
    }
    const auto end = [this, done = std::move(done)] {
        Refresh();
        Run(done);
    };
    DelayTimeFunc(kSlotSecs * static_cast<float>(slots), end, hud_.root);
    Sounds().PlayEffect(slots == 1 ? kOneMoreSound : kRefillSound);
}
