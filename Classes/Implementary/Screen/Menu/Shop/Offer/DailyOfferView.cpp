/*
 * Shows the days of an offer, marks those already paid, and pays the next one when it is due.
 * Dress fills the cells, starts the clock and asks for the reward after a short delay; a purchase
 * and the clock's later ticks ask for it too. All of them go through GetDayReward, which does
 * nothing while a payment runs or when no day is due, so asking too often does no harm. The
 * derived class keeps the count of days, and learns of a paid day through CountDay.
 */
#include "Implementary/Screen/Menu/Shop/Offer/DailyOfferView.h"

#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"
#include "Shared/Tools/TimeLeft.h"

namespace {

constexpr EStringId kNextRewardIn = 30333;

// Each star repeats its own cycle of fading out, staying dark, fading in and staying lit. The
// first takes 0.3 + 0.4 + 0.3 + 0.3 = 1.3 s, the fourth 1.7 s, so they drift apart.
void BlinkStars(Node* stars) {
    constexpr struct {
        float fade, dark, lit;
    } kStars[] = {{0.3f, 0.4f, 0.3f}, {0.2f, 0.3f, 0.5f}, {0.3f, 0.5f, 0.4f}, {0.2f, 0.3f, 1},
                  {0.2f, 0.3f, 0.7f}, {0.3f, 0.4f, 0.5f}, {0.2f, 0.2f, 0.4f}, {0.2f, 0.2f, 0.6f}};
    int number = 0;
    for (const auto& [fade, dark, lit] : kStars)
        if (Node* star = Find(stars, "Image_star" + std::to_string(++number))) {
            // Otherwise a second call would leave two loops fighting over one star.
            star->StopAllActions();
            star->Run(RepeatForever(Sequence({FadeOut(fade), Wait(dark), FadeIn(fade), Wait(lit)})));
        }
}

}  // namespace

void DailyOfferView::InitView(Node* root) {
    OfferView::InitView(root);
    BindPopup(root, {.mask = "Panel_gift_help",
                     .counts = false,
                     .gives_up = false,
                     .shows_buttons = false,
                     .sound_out = 4});
}

void DailyOfferView::ViewResume() {
    OfferView::ViewResume();
    // The clock starts anew because midnight may have passed during the pause.
    if (IsPopupShown()) RunRewardClock();
}

bool DailyOfferView::OpenDays(const char* operation, const GiftCall& call, std::vector<int> strategies) {
    // The offer stays open after the purchase, since it has the first day's reward to pay.
    return OpenOffer(operation, call,
                     {.purchases = Listed(call, 1),
                      .bought = Offer::Hide,
                      .closes = false,
                      .strategies = std::move(strategies)});
}

// Cells count from 0, and the loops over the days stop at the first number that has no cell.
Node* DailyOfferView::Day(int index) const { return panel()->Child("Image_item" + std::to_string(index)); }

void DailyOfferView::Dress() {
    constexpr float kUntilReward = 0.6f;
    const std::vector<RewardInfo*> rewards = gift()->GetVecGiftAddReward();
    // The smaller number wins: with a constant of 7 and 5 rewards, days_ is 5 and the cells from 5
    // on are hidden.
    days_ = std::min<int>(Constants().constant_value(ConstantId::kDailyGiftCells), std::ssize(rewards));
    int gems = 0;
    for (int day = 0; Day(day); ++day) {
        const RewardInfo* reward = day < days_ ? rewards[day] : nullptr;
        Day(day)->SetVisible(reward != nullptr);
        ShowGoods(Day(day), reward);
        if (reward) gems += std::max(reward->GetRewardGem(), 0);
    }
    SetText(Find<Text>(panel(), "Image_total/Text_num"), std::to_string(gems));
    ShowDays(DaysTaken());
    RunRewardClock();
    BlinkStars(Find(panel(), "Node_effect"));

    Widget* help = Find<Widget>(panel(), "Image_help");
    OnPress(help, [this] { EnterActivityGiftHelpMenu(); });
    PopIn({}, help);
    DelayTimeFunc(kUntilReward, WhileOpen([this] { GetDayReward(); }));
}

// With 3 days taken, cells 0, 1 and 2 get the marks.
void DailyOfferView::ShowDays(int taken) {
    for (int day = 0; Day(day); ++day) SetShown(Day(day), {"Image_icon_lock", "Image_complete"}, day < taken);
}

void DailyOfferView::RunRewardClock() {
    Text* time = Find<Text>(panel(), "Text_reward_time");
    SetShown(time, IsBought(0));
    Countdown(time, [this, time, opens = true]() mutable {
        SetText(time, Texts().str(kNextRewardIn) +
                          Texts().time_str(static_cast<float>(Utils::SecondsToMidnight()), false));
        // The first run only writes the time, which leaves the first request to the delay in
        // Dress.
        if (!std::exchange(opens, false) && !IsCovered()) GetDayReward();  // another day may have come
        return 1.f;
    });
}

void DailyOfferView::Delivered(int slot) {
    OfferView::Delivered(slot);
    RunRewardClock();
    GetDayReward();
}

// Pays one day. The number of days taken is also the index of the next one; it is read once,
// because CountDay changes it. With 7 days and 6 taken, day 6 is paid, and as 6 + 1 reaches days_,
// the offer closes.
void DailyOfferView::GetDayReward() {
    if (is_busy() || !IsBought(0) || !IsRewardDue()) return;
    const int day = DaysTaken();
    const std::vector<RewardInfo*> rewards = gift()->GetVecGiftAddReward();
    const auto paid = [this, day] {
        SetBusy(false);
        if (day + 1 >= days_) return Leave(Way::Quiet);
        Refill();
    };
    // Keeps the clock from paying the same day again before this payment is done.
    SetBusy(true);
    ShowDays(day + 1);
    Economy().PayReward({.goods = Goods(day < std::ssize(rewards) ? rewards[day] : nullptr),
                         .sources = Sources(),
                         .way = Payout::AtOnce,
                         .from = Day(day),
                         .exit_delay = -1,
                         .mark = [this, day] { CountDay(day); },
                         .done = WhileOpen(paid)});
}

void DailyOfferView::EnterActivityGiftHelpMenu() {
    if (is_busy() || !ShowPopup("EnterActivityGiftHelpMenu", {}, kHelp)) return;
    const auto close = [this] { ExitGiftHelpMenu(); };
    OnMaskTap(close, kHelp);
    OnTap(panel(kHelp), close);
    OnPress(Find<Widget>(panel(kHelp), "Image_close"), close);
}
