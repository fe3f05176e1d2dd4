// Purchases for real money: the store's answer, and purchases that arrive later.
#include <memory>
#include <utility>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Purchase/Transaction.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/Data/Static/System/LostOrderTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Economy/Delivery.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/GameObject/Economy/PurchaseOrder.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameLockView.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Settings.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scheduler.h"

using namespace EconomyScreens;
using Step = PurchaseInfo::Step;

namespace {

// The first two answer a result of the store. `kNoAnswer` belongs to the timer in AskStore, and
// `kWaitsInMail` is said before the store is asked at all.
constexpr EStringId kPurchaseCancelled = 26, kWrongProduct = 27, kNoAnswer = 28, kWaitsInMail = 30;

// Shows tokens that are already booked, so without the overlay nothing is lost but the animation.
void FlyShopTokens(int tokens, Node* from) {
    if (TutorView* overlay = Views().GetTutorView()) overlay->RefreshAmazonGetAni(tokens, {}, from);
}

// Refreshes the gems and boosters that a level shows: it stays open below offers. A booster belongs to the
// view that refreshed it last, so a hidden pause menu must not take it from the HUD.
void RefreshLevel() {
    if (GamePropMenu* revive = Views().GetExistGamePropMenu()) revive->RefreshReviveTotalGem(0);
    GameMenu* hud = Views().GetExistGameMenu();
    if (!hud) return;
    if (hud->IsPauseShown()) return hud->RefreshLevelPause();
    hud->RefreshSugarProp();
    hud->RefreshCakeProp();
}

// The store's check of a payment, passed to PurchaseItem beside the answer itself. It just
// reports: the delivery hangs on OnStoreAnswer and doesn't wait for this.
void OnVerified(const std::string& product, bool is_valid, const std::string& token) {
    const PurchaseInfo* purchase = Purchases().GetPurchaseInfoForSku(product);
    const Step step = is_valid ? Step::Valid : Step::NotValid;
    // An unknown product is still reported, as purchase -1, so that the step isn't missing from
    // the counts.
    if (!purchase) {
        Growth().Report(FeatureId::kPurchaseWorkflow,
                        {{ParamId::kPurchase, -1}, {ParamId::kPurchaseStep, static_cast<int>(step)}});
        return;
    }
    if (is_valid)
        purchase->SendValidFeature(PurchaseInfo::kPaid, token,
                                   PurchaseInfo::ReportedOrder(purchase->transaction()));
    purchase->ReportStep(step);
}

// The iOS store sends its error code as `channel_order`.
void ReportIosFailure(const PurchaseInfo& purchase, const Transaction& transaction) {
    // Codes 0 to 19 are reported unchanged, -1009 becomes 21, and all others become 22: 2 stays 2,
    // while 50 and -1 give 22.
    constexpr int kMostKnown = 19, kOffline = -1009, kOfflineReported = 21, kOther = 22;
    const int code = Utils::ToInt(transaction.channel_order);
    const LevelInfo* level = PlayerLists::GetLevelList()->GetLastLevel();
    Growth().Report(FeatureId::kIosPurchaseFailed,
                    {{ParamId::kPurchase, purchase.static_purchase()->id()},
                     {ParamId::kIosPurchaseError, code >= 0 && code <= kMostKnown ? code
                                                  : code == kOffline              ? kOfflineReported
                                                                                  : kOther},
                     {ParamId::kLevelRow, level ? level->id() : 0}});
}

// The iOS store sends its reason as `order`. After the message `told` runs, but `failed` if the store no
// longer knows the product: OK then also asks for all products again.
void SayIosFailure(const std::string& reason, const Callback& told, const Callback& failed) {
    constexpr EStringId kStoreSays = 97, kUnknownProduct = 500012;
    const size_t product = reason.find("Product");
    // The second search starts where "Product" was found, so the words must stand in this order.
    // Any other reason is shown to the player as the store worded it.
    if (product == std::string::npos || reason.find("is invalid", product) == std::string::npos)
        return Say(Texts().sign_str(kStoreSays, reason), told);
    const Callback ask_again = [failed] {
        Purchases().CheckPurchaseInfo();
        Run(failed);
    };
    MsgBoxView* box = Views().GetMsgBoxView();
    // Without a box nobody could press OK, so `failed` must run here, or the view that sells would
    // wait for ever.
    if (!box) return Run(failed);
    box->EnterMsgWithOk(kUnknownProduct, {.ok = ask_again, .close = failed});
}

}  // namespace

// An order for which the store is being asked. Before it answers, the list of purchases may be rebuilt, and
// the view may be gone.
struct EconomyManager::Sale {
    PurchaseOrder order;  // its pointers are not to be used
    Ref<const StaticPurchase> row;
    Weak<Node> from;
    Weak<GameScreen> screen;  // where the player buys
    // Copied from the offer while its pointer is still good, since Deliver needs it after the
    // answer.
    Seller seller = {};
    // Set by the first answer. A further one must neither deliver again nor run `failed` again.
    bool is_answered = false;
};

// Checks the order, then hands it to the store. Each early exit passes on `failed`, so the view
// that asked gets control back even if no purchase starts.
void EconomyManager::PurchaseForShopItem(PurchaseOrder order) {
    constexpr int kForRealMoney = 5;
    const ShopItemInfo* item = order.purchase ? order.purchase->GetShopItemInfo() : nullptr;
    if (!item || item->static_shop_item()->unlock_type() != kForRealMoney) return Run(order.failed);
    // Shared by the answer and the timer, either of which may come last.
    const auto sale =
        std::make_shared<Sale>(Sale{order, order.purchase->static_purchase(), order.from, CurrentScreen()});
    if (order.offer) sale->seller = order.offer->seller();
    // Free orders and test players skip the store but take the same path as a paid answer, with an
    // empty transaction.
    if (order.is_free || User().IsEconomyFreeTest())
        return OnStoreAnswer(*sale, EPurchaseResultCode_Success, {});
    // This store doesn't sell the product.
    if (sale->row->product_id().empty()) return Say(TextId::kPurchaseFailed, order.failed);
    if (order.offer) {
        // Must come before the question below: a payment that arrived late becomes a mail first,
        // and WaitsInMail can then stop the player from paying twice for the same offer.
        MailMissedPurchases();
        if (order.offer->WaitsInMail(sale->row->id())) return Say(kWaitsInMail, order.failed);
    }

    // Stored with the purchase before the store is asked. Deliver, MailMissedPurchases and
    // HandleMissPurchaseResult clear it when they book the payment.
    Purchases().GetPurchaseInfo(sale->row->id())->SetSeller(sale->seller);
    order.purchase->ReportStep(Step::Started);
    // The HX store may never answer.
    if (CurrentScreen() && !Channel().IsHXChannel()) CurrentScreen()->ShowWaiting(0, false);
    AskStore(sale);
}

void EconomyManager::AskStore(const std::shared_ptr<Sale>& sale) {
    using Words = const std::string&;
    const auto answered = [sale](EPurchaseResultCode result, Words product, Words token, Words order,
                                 Words channel_order, Words name, Words payload) {
        // The store names the product first and the token second, Transaction takes them the other
        // way round. All are strings, so the compiler wouldn't notice a swap.
        Economy().OnStoreAnswer(*sale, result, {token, product, order, channel_order, name, payload});
    };
    // When the waiting sign ends, `failed` gives the view its buttons back. The HX store has no such sign:
    // the player has gone on, and needs no message.
    Scheduler::Get().Once(sale.get(), "give up", GameLockView::kLongestWait, [sale](float) {
        // Takes `failed` out of the sale, so an answer after the time limit can't run it a second
        // time. `is_answered` stays false: a late success is still delivered.
        const Callback failed = std::exchange(sale->order.failed, {});
        Channel().IsHXChannel() ? Run(failed) : Say(kNoAnswer, failed);
    });
    const StaticPurchase& row = *sale->row;
    Platform().PurchaseItem(row.product_id(), row.product_name(), row.product_desc(), row.price(),
                            row.product_category(), answered, OnVerified);
}

// Sorts an answer into four outcomes: already finished, kept as missed, delivered, or failed. The
// order of the checks matters, since a payment must be ruled out as a duplicate before it may be
// kept or delivered.
void EconomyManager::OnStoreAnswer(Sale& sale, int result, Transaction transaction) {
    HideWaiting();
    Scheduler::Get().Cancel(&sale, "give up");
    const bool is_first = !std::exchange(sale.is_answered, true);
    const Callback failed = is_first ? sale.order.failed : Callback();
    const bool is_paid = result == EPurchaseResultCode_Success;
    // Free and test orders come without a product; filling it in lets them pass the comparison
    // below.
    if (transaction.product.empty()) transaction.product = sale.row->product_id();
    PurchaseInfo* purchase = Purchases().GetPurchaseInfo(sale.row->id());

    // This payment was delivered before and the store merely repeats it. It is closed there again,
    // and no goods are given.
    if (is_paid && Purchases().IsExistFinishTranscationInfo(transaction.key())) {
        Purchases().FinishAtStore(transaction, false);
        return Run(failed);
    }
    // A payment that no view waits for any more arrives by mail.
    const bool is_this_product = sale.row->product_id().find(transaction.product) != std::string::npos;
    // Three cases end here: the purchase is no longer in the list, the sale had an answer before,
    // or another product was paid.
    if (is_paid && !(purchase && is_first && is_this_product)) Purchases().SetMissPurchase(transaction);
    // A payment that gets here has just been kept as missed, so ending the sale loses nothing.
    if (!purchase || !is_first) return Run(failed);
    if (is_paid && is_this_product) return Deliver(sale, *purchase, transaction);

    constexpr int kCancelCode = 1, kWrongProductCode = 40003;
    const bool is_cancelled = result == EPurchaseResultCode_Cancel;
    // From here on, paid means that the store charged for another product than the one asked for.
    purchase->ReportStep(is_paid ? Step::Paid : is_cancelled ? Step::Cancelled : Step::Failed);
    CollectPurchaseFeature(*purchase, transaction,
                           is_cancelled ? PurchaseInfo::kCancelled : PurchaseInfo::kFailed, 0);
    // After a failure, `token` holds the store's error code.
    PurchaseInfo::CollectPurchaseFailed(purchase, is_paid        ? kWrongProductCode
                                                  : is_cancelled ? kCancelCode
                                                                 : Utils::ToInt(transaction.token));
    if (is_paid || is_cancelled) return Say(is_paid ? kWrongProduct : kPurchaseCancelled, failed);
    // The live team may have a notice with a gift for players whose purchase failed. If the player has left
    // the screen that sold the product, maybe for a level, the notice waits for the map.
    const Callback told = [failed, screen = sale.screen] {
        const auto closed = [failed] {
            RefreshLevel();
            Run(failed);
        };
        // If the notice opens, `closed` runs `failed` later; if not, it runs here, so it isn't run
        // twice.
        if (screen.get() != CurrentScreen() || !Runtime().CheckGameNoticeMenuPop(closed)) Run(failed);
    };
    if (ChannelInterface::IsIosChannel()) {
        ReportIosFailure(*purchase, transaction);
        if (!transaction.order.empty()) return SayIosFailure(transaction.order, told, failed);
    }
    Say(TextId::kPurchaseFailed, told);
}

// Books the purchase and its goods in one batch, then closes it at the store, then reports, and
// animates last. A stop of the game during the later steps can't take back what the player paid
// for.
void EconomyManager::Deliver(const Sale& sale, PurchaseInfo& purchase, const Transaction& transaction) {
    const PurchaseOrder& order = sale.order;
    const bool is_test = User().IsEconomyFreeTest();
    // Read before anything is booked; the difference afterwards is what this purchase brought.
    const int tokens_before = MysticShopNow().tokens();
    Payout payout = Delivery::PayoutOf(purchase, order.is_free, order.coins);
    // PayReward then runs its callbacks before it returns and opens nothing. The flights below
    // show the goods.
    payout.way = Payout::Silent;
    const Callback book = Delivery::JoinOffer(payout, purchase, sale.seller, false);
    {
        const Settings::Batch together;
        purchase.SetSeller({});
        // A free order has no payment to book. A test order has no key from the store, so its
        // price as text takes that place.
        if (!order.is_free)
            Delivery::BookPayment(purchase, transaction,
                                  is_test ? Utils::ToText(sale.row->price()) : transaction.key());
        Run(book);
        Run(order.paid);
        PayReward(payout);
    }
    // Not before the batch has ended: a purchase closed at the store while its goods were still
    // unsaved could be lost if the game stopped.
    Purchases().FinishAtStore(transaction, false);

    if (!order.is_free) {
        if (!is_test) purchase.ReportStep(Step::Paid);
        // The cast cuts off the fraction: a price of 4.99 is reported as 4.
        CollectPurchaseFeature(purchase, transaction, PurchaseInfo::kPaid,
                               static_cast<int>(sale.row->price()));
    }
    CollectPurchaseWorkflowFinish(purchase, false);
    if (sale.row->is_subscription_type()) Records().SaveOstrelStorageToCloud({}, {}, false, true);

    // Kept for ProduceEconomyAni, which can show the money of this purchase again.
    last_bought_ = payout.goods;
    Node* from = sale.from.get();
    // The tokens need their own flight. From 10 to 25 means 15 fly; with no gain none do.
    if (const int tokens = MysticShopNow().tokens() - tokens_before; tokens > 0) FlyShopTokens(tokens, from);
    const Callback shown = [shown = order.shown] {
        RefreshShop();
        RefreshLevel();
        Run(shown);
    };
    // Without `flies` the boosters alone are shown. Both ways receive `shown`, so the refresh of
    // shop and level doesn't depend on the choice.
    order.flies ? FlyGoods(payout.goods, from, shown) : FlyProps(payout.goods.props, from, 0, shown);
}

// Shows the money of the last purchase that Deliver handled, and books nothing.
void EconomyManager::ProduceEconomyAni(Callback done, Node* from) {
    FlyMoney(last_bought_.Money(), from, std::move(done));
}

// --- Late purchases

bool EconomyManager::MailMissedPurchases() {
    bool has_new = false;
    for (MissedPurchase& missed : Purchases().GetAllMissPurchaseInfo()) {
        {
            const Settings::Batch together;
            // Settled before the mail is made, because the mail is built from `missed`.
            missed.seller = Delivery::SellerOf(missed.purchase, missed.seller);
            if (MailManager::SharedMailManager()->AddPurchaseMail(missed)) {
                PurchaseInfo& purchase = *Purchases().GetPurchaseInfo(missed.purchase);
                purchase.SetSeller({});
                // The payment is booked with the mail, not when the mail is opened. DeliverLate
                // therefore pays the goods without booking the payment again.
                Delivery::BookLatePayment(purchase, missed.transaction);
                has_new = true;
            }
        }
        // After the batch, as in Deliver, and also if no mail was added.
        Purchases().FinishAtStore(missed.transaction, true);
    }
    return has_new;
}

// A season pass or a month card has nothing to show on the panel: a message tells of it.
void EconomyManager::PayLate(Payout payout, Callback done) {
    const bool is_unseen = !payout.goods.HasItems() && payout.goods.rewards.empty();
    payout.done = is_unseen ? [done, words = payout.unseen] { Say(words, done); } : done;
    PayReward(std::move(payout));
}

// False means that nothing was paid and `done` won't run. A pass whose road is closed gets a
// message instead, and `mark` doesn't run, so the delivery isn't recorded as made.
bool EconomyManager::DeliverLate(LateDelivery delivery) {
    const PurchaseInfo* purchase = Purchases().GetPurchaseInfo(delivery.purchase);
    if (purchase && Delivery::IsPassOfClosedRoad(delivery.purchase)) return Say(Delivery::kPassWaits), false;
    if (purchase) PayLate(Delivery::LatePayoutOf(*purchase, delivery.seller, delivery.mark), delivery.done);
    return purchase != nullptr;
}

bool EconomyManager::HandleMissPurchaseResult(const MissedPurchase& missed, Callback done, Node* from) {
    PurchaseInfo* purchase = Purchases().GetPurchaseInfo(missed.purchase);
    // A payment that is already finished must not be paid again.
    if (!purchase || Purchases().IsExistFinishTranscationInfo(missed.transaction.key())) return false;
    // This function and `taken` hold references to local values. That works because an AtOnce
    // payout runs both before PayReward returns; with a panel they would run after those values
    // are gone.
    Payout payout = Delivery::LatePayoutOf(*purchase, missed.seller, [&] {
        purchase->SetSeller({});
        Delivery::BookLatePayment(*purchase, missed.transaction);
    });
    payout.way = Payout::AtOnce;
    payout.from = from;
    payout.exit_delay = -1;
    // Grant runs this after its batch, so the store is told once goods and payment are booked.
    payout.taken = [&] { Purchases().FinishAtStore(missed.transaction, true); };
    payout.done = std::move(done);
    PayReward(std::move(payout));
    return true;
}

// Pays one lost order and, when the player is through with it, looks for the next. With two orders
// the first call returns true, its end pays the second, and the end of that finds none and runs
// `done`. If there is none at the start, the result is false and `done` doesn't run.
bool EconomyManager::CheckLostOrder(Callback done) {
    const LostOrder* order = Purchases().CheckLostOrder();
    const PurchaseInfo* purchase = order ? Purchases().CheckRecoverOrderPurchase(order->id()) : nullptr;
    if (!purchase) return false;
    // Keeps ids instead of pointers, since the panel may run this much later.
    const auto mark = [order = order->id(), id = purchase->static_purchase()->id()] {
        // Runs in the batch with the goods, before the next search, so the same order isn't found
        // again.
        Purchases().FulfilRecoverOrderPurchase(order, id);
    };
    Payout payout = Delivery::LatePayoutOf(*purchase, {}, mark);
    // Replaces the sources that LatePayoutOf has set, so these goods are reported as a lost order.
    payout.sources = RewardSource::kLostOrder;
    PayLate(std::move(payout), [this, done] {
        if (!CheckLostOrder(done)) Run(done);
    });
    return true;
}

// --- Reports

void EconomyManager::CollectPurchaseFeature(const PurchaseInfo& purchase, const Transaction& transaction,
                                            int result, int value) {
    purchase.ReportPayment(purchase.GetPurchaseFeatureID(), result, transaction.token,
                           PurchaseInfo::ReportedOrder(transaction), value);
}

void EconomyManager::CollectPurchaseWorkflowFinish(const PurchaseInfo& purchase, bool was_missed) {
    purchase.ReportStep(was_missed ? Step::DeliveredLate : Step::Delivered);
}
