// Functions that open views, for code elsewhere: declared here, defined in the view's own source. One that
// returns false has shown nothing, and runs no callback. The menus of events open through ActivityMenus.
#pragma once

#include <functional>
#include <string>

#include "Core/Continuations.h"
#include "engine/base/Math.h"

class ChapterInfo;
class GiftInfo;
class Node;
class PurchaseInfo;
class RewardInfo;
class ShopItemInfo;

// --- Shops
enum class ShopPage { Props = 1, Gems = 2, DoubleGems = 3 };
enum class ShopGroup { None, Badges, Coupons };
struct ShopVisit {
    ShopPage page = ShopPage::Gems;
    bool by_player = true;  // false: opened by the game
    int free_prop = 0;      // booster that the page gives away
    Callback on_close = {};
    // Runs when the shop begins to close: 1 doubled gems were bought, 2 a purchase failed, 3 neither.
    std::function<void(int result)> on_result = {};
    ShopGroup group = ShopGroup::None;  // the long gem page scrolls to this group
};
bool OpenShop(ShopVisit visit = {});
bool IsShopShown();
bool WasPurchaseTriedInShop();  // since the shop was opened
void RefreshShop();             // its gems, its limit for minors, and the pack that ends ads
Node* PropInShop(int prop);     // null: the shop doesn't show it
bool OpenRecommendedShop(Callback closed = {});
bool IsRecommendedShopShown();
void ShowUnlockBurst(Vec2 world, bool with_sound = true);
bool OpenMysticShop();
bool OpenMysticShopOffer(Callback closed);
bool OpenVoucherMachine(bool by_player = true, Callback closed = {});
bool OpenCakeMenu();

// --- Offers. `by_player`: false if the game opens them by itself.
bool OpenPiggyBank(bool by_player, Callback closed = {});
bool OpenBeginnerGift(bool by_player, Callback closed = {});
bool OpenReplayGift(int purchase);
bool OpenPrivateGift(Callback closed);
bool OpenBreakIceGift(int gift, PurchaseInfo* purchase, bool by_player, Callback closed = {});
bool OpenCustomizeGift(bool by_player, Callback closed = {});
bool OpenEconomyGift(Callback closed);
bool OpenNoAdsGift(GiftInfo* gift, bool by_player, Callback closed = {});
bool OpenGoldGift(GiftInfo* gift, bool by_player, Callback closed = {});
bool OpenLoginGift(GiftInfo* gift, Callback closed);
bool HasLoginGiftReward(GiftInfo* gift);
bool HasMonthCard();
bool OpenMonthCard(Callback closed = {});

// --- What the player earns
bool OpenSignIn(Callback closed = {});
bool OpenDailyTasks(const Continuations& ways = {});
bool OpenSurpriseChest(Callback closed);
bool OpenLevelsGift(const Continuations& ways);
bool OpenFreeCoins(bool only_if_it_can, Callback closed);
bool OpenFreeGift(const Callback& closed);
bool OpenRewardPreview(const RewardInfo* reward, Vec2 world);
bool OpenEnergy(Callback refilled = {}, Callback closed = {});
bool OpenPartyEnergy(Callback refilled = {}, Callback closed = {});

// --- The player
enum EDiaryViewType { kDiaryMain, kDiaryAchievements, kDiaryPhotos };
bool OpenDiary(EDiaryViewType tab = kDiaryMain, bool forces_photos = false);
bool OpenChapterWorkTips(Callback closed);
bool OpenPlayerLevelUp(Callback closed);
bool OpenWardrobe();
// Shows a guest or clothes just won, if the player knows the wardrobe; runs `done` in any case.
void ShowInWardrobe(int role, int cloth_index, const Callback& done);
void RefreshWardrobeMoney();
bool OpenProfile();
bool OpenPhoto(ChapterInfo& chapter);
void ShowWaitingJigsaw();  // in the photo album, if that is on the screen

// --- Messages and prompts
enum class EUIWelcomeType { NewVersion, SpecialDay, Comeback, Churn, PcNote };
bool OpenWelcome(EUIWelcomeType type, Callback closed);
bool OpenNotice(int notice, Callback closed);
bool OpenMail(Callback closed = {});
bool OpenInbox(bool by_player, Callback closed = {});
bool OpenFeedback(Callback closed);
bool OpenRating(Callback closed);
bool OpenFollow(Callback closed);
bool OpenFriends(Callback closed);
bool OpenInvitations();

// --- Guilds
bool OpenGuild(Callback closed = {});  // on the tab that suits the player
bool OpenGuildInvitation(Callback closed);
bool PickHeadForGuild(Callback closed);  // then opens the guild

// --- Sharing. ShareCard and ShareForCoins are for China; their `done` runs after sharing or closing.
bool ShareStreak(int wins, bool by_player, Callback closed);
bool ShareScreenshot(const std::string& path);
enum EShareCard { kLossCard = 3, kCloseCallCard = 4 };
bool ShareCard(EShareCard card, const Callback& done);
bool ShareForCoins(const std::function<void(bool shared)>& done);

// --- Settings and accounts
bool OpenSettings();
bool OpenThrowAwaySetting();
bool OpenAccounts();  // on the title screen
bool OpenRealName(std::function<void(bool proceeds)> answered = {});

// --- Cities, chapters and other levels
bool OpenCityPicker();
void CloseCityPicker();
bool IsCityPickerShown();
bool OpenChapter(int chapter, int level_id);
bool IsChapterShown();
// Opens the chest of the chapter shown, if it's full and no level has a key left. The next levels stay locked
// until it's open.
void OpenWaitingChest();
bool OfferNextRestaurant();  // false: no restaurant can be opened now
bool IsChapterWaiting();     // the chapter screen was shown, and comes back after the shop
void NoteChapterShown();
// Offers gems in place of missing coins.
bool OfferGemsForCoins(ShopItemInfo* item, int cost, Callback accepted, Callback refused, Callback closed);
void CloseGemsForCoins();
void CountHopelessUpgrade();  // called when the shop closes after an upgrade that even gems couldn't pay
bool OpenEndlessLevels(bool has_started = false, Callback closed = {});
bool OpenMinigames(Callback closed = {});
enum EMinGameTipType { kMiniCookingTip, kMiniEscapeTip };
bool OpenMinigameTip(EMinGameTipType type, bool by_player, Callback play, Callback closed = {});
bool OpenEscapePuzzleTip();  // leads to the first stage, whatever was solved: for developers

// --- Events
Node* ChefRoadBox();  // null: the season pass isn't shown, or has no box
void RefreshMagicEventGems();

// Shows the levels event's track beside its button, and keeps it there while the list of events scrolls.
bool ShowLevelsStrip(bool with_buttons);
void FollowActivityList();

// --- In a level
bool OpenChestQuit(const Callback& leave, bool costs_energy);
bool OpenPartyResult(bool won);  // false: no party level is being played
Node* PropInLevel(int prop);     // null: no level shows it
Node* PauseButton();

// --- Tutorials
bool ShowClickEffect(Vec2 place, const Callback& then);
bool IsTutorTipShown();
bool ShowCakeHint(Vec2 place);

// --- For developers
void AddStorageTest(Node* root);
void ShowDeveloperCounter(const char* what, int value);

// --- Beside other menus
// The menus of parties wait, like the chapter screen, while another menu covers them.
enum class PartyMenus { AnyWaits, Cover, Uncover, Close };
bool TellPartyMenus(PartyMenus what);
