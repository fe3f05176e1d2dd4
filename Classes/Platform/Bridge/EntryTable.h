// The static methods of the host's classes through which the host reaches the game. The game listens to all
// of them from its start, and the Java binding registers them as native methods.
#pragma once

#include <array>
#include <string_view>

#include "Platform/Bridge/Entry.h"
#include "Platform/Bridge/HostClasses.h"

// Ties one Java method, on one or more classes that declare it alike, to the entry that handles
// it. Rows are plain constants, so the table is built at compile time. Where classes declare a
// method with different parameters, each form needs a row of its own.
struct EntryRow {
    using Classes = std::array<const char*, 5>;  // unused places are null

    // Not unique among rows. `Purchase` comes with "ISSS" from the Play store and with "ISS" from
    // three others, so the entry alone doesn't tell how many arguments have arrived.
    Entry entry;
    // Read up to the first null or to the end of the array, whichever comes first: `kStores` fills
    // all five places and leaves no null behind it.
    Classes classes;
    // JNI matches a native method by its exact name and signature, so the spelling has to be that
    // of the Java class, as in "comsumeItemComplete". Correcting it here alone would break the
    // match.
    const char* name;
    std::string_view parameters;  // letters of a Java signature, with S for a text
    // Uses the same letters, with V for none. The Java caller waits for the value, so it can't be
    // worked out later on another thread. Three rows set it: the two photo paths return a text and
    // `RankEntry` a boolean. Guild rows take the default, as their macros have no place for a
    // result.
    char result = 'V';            // an entry with a result runs on the host's thread
};

namespace host_classes {

// For callbacks that all five stores declare with the same parameters. Rows for purchases and
// verdicts name their stores one by one because the signatures differ there: the Play store's
// verdict has "ISSIIS", the others' "ZSS". A sixth store needs a larger `Classes` array first.
inline constexpr EntryRow::Classes kStores{kPlayStore, kAmazonStore, kHuaweiStore, kHXStore, kChinaStore};

// A method is known by its class and name together, not by its name alone:
// "saveImageToGalleryComplete" leads to `Gallery` from one class and to `NativeGallery` from
// another, and "firebaseVisitorLoginCallback" is handled for `kLogin` but dropped for `kAds`. The
// `Dropped` rows have to stay, since Java throws an UnsatisfiedLinkError when it calls a native
// method that nobody has registered. The number in a `Request` is the one that `BindCallback`
// returned and the game sent along, for instance as `funcId`. When a Java declaration changes, its
// row must change with it.
inline constexpr EntryRow kEntries[] = {
    // The answer to a request that carried a number: that number, and a JSON object.
    {Entry::Request, {kAndroidCommon}, "CallbackCPPFunction", "IS"},
    {Entry::Event, {kAndroidCommon}, "DispatchEvent", "SS"},
    {Entry::InfoToFile, {kAndroidCommon}, "InfoToFile", "S"},
    {Entry::DevToFile, {kAndroidCommon}, "DevToFile", "S"},

    // --- Device
    {Entry::Orientation, {kCommon}, "HandleAndroidScreenOrientation", "I"},
    {Entry::Screenshot, {kScreenshots}, "ScreenshotHandler", "S"},
    {Entry::Clipboard, {kCommon}, "HandleGetStringFromClipboard", "S"},
    {Entry::Gallery, {kCommon}, "saveImageToGalleryComplete", "Z"},
    {Entry::NativeGallery, {kGallery}, "saveImageToGalleryComplete", "Z"},
    {Entry::WebScript, {kWebView}, "handleScriptCallback", "S"},
    {Entry::Network, {kReachability}, "onChangedNetwork", "S"},
    {Entry::Notification, {kNotifications}, "notificationEnterGame", "I"},

    // --- Remote values and packs
    {Entry::RemoteConfig, {kDatabase}, "FetchRemoteConfigComplete", "Z"},
    {Entry::HotUpdateStarted, {kHotUpdate}, "onInitHotUpdateComplete", "Z"},
    {Entry::PackDownloaded, {kHotUpdate}, "onDownloadResourceWithResNameComplete", "ZSSI"},
    {Entry::PackProgress, {kHotUpdate}, "onDownloadResourceWithResNameDownLoader", "SI"},
    {Entry::RemoteResources, {kHotUpdate}, "onRemoteResources", "ZS"},
    {Entry::AssetPackFetched, {kAssetPacks}, "onFetchPackWithNameComplete", "ZSSI"},
    {Entry::AssetPackProgress, {kAssetPacks}, "onFetchPackWithName", "SII"},
    {Entry::AssetPackState, {kAssetPacks}, "onGetPackState", "SI"},

    // --- Ads
    {Entry::GameExit, {kAds, kChinaAds}, "gameExitComplete", ""},
    {Entry::GiftAd, {kAds, kChinaAds}, "handleGiftAdCallback", "II"},
    {Entry::OfferWall, {kAds, kChinaAds}, "handleOfferComplete", "I"},
    {Entry::PopAd, {kAds}, "handlePopAdCallback", "IISS"},
    {Entry::PopAd, {kChinaAds}, "handlePopAdCallback", "II"},
    {Entry::VideoAd, {kAds}, "handleVideoAdCallback", "IISS"},
    {Entry::VideoAd, {kChinaAds}, "handleVideoAdCallback", "II"},
    {Entry::SplashAd, {kAds}, "handleSplashAdCallback", "II"},
    {Entry::LoadAds, {kCommon}, "nativeLoadAds", ""},

    // --- Stores
    {Entry::Price, kStores, "checkPurchaseItemPrice", "SS"},
    {Entry::Currency, kStores, "checkPurchaseCurrencyComplete", "S"},
    {Entry::Purchase, {kPlayStore}, "purchaseItemComplete", "ISSS"},
    {Entry::Purchase, {kAmazonStore, kHuaweiStore, kHXStore}, "purchaseItemComplete", "ISS"},
    {Entry::ChinaPurchase, {kChinaStore}, "purchaseItemComplete", "ISSSSSS"},
    {Entry::Consumed, {kPlayStore}, "comsumeItemComplete", "ISI"},
    {Entry::PlayVerdict, {kPlayStore}, "verifyPurchaseUtilComplete", "ISSIIS"},
    {Entry::Verdict,
     {kAmazonStore, kHuaweiStore, kHXStore, kChinaStore},
     "verifyPurchaseUtilComplete",
     "ZSS"},
    {Entry::MissingPurchase, kStores, "checkMissingPurchaseComplete", "ISS"},
    {Entry::OwnedProducts, kStores, "queryPurchasesInAppCallback", "S"},
    {Entry::OwnedSubscriptions, kStores, "queryPurchasesSubsCallback", "S"},

    // --- Real names
    {Entry::RealNameRegistered, {kActivity}, "RegOnAntiAddictionCallback", "Z"},
    {Entry::RealNameRegistered, {kRealName}, "RegOnAntiAddictionCallback", "ZSI"},
    {Entry::RealNameLoggedOut, {kActivity, kRealName}, "LoginOutOnAntiAddictionCallback", "Z"},
    {Entry::Certification, {kRealName, kChinaRealName}, "onRealNameCertification", "ZI"},

    // --- Attribution
    {Entry::Tracker, {kAnalytics}, "HandleAdjustCampaignCallback", "S"},
    {Entry::Campaign, {kAnalytics}, "HandleAdjustNetworkCampaignCallback", "SSS"},

    // --- Gift codes and operation rewards
    {Entry::CodeFound, {kCodes}, "queryCDKeySuccessCallBack", "SSS"},
    {Entry::CodeNotFound, {kCodes}, "queryCDKeyFailedCallBack", "SI"},
    {Entry::CodeUsed, {kCodes}, "useCDKeySuccessCallBack", "S"},
    {Entry::CodeNotUsed, {kCodes}, "useCDKeyFailedCallBack", "SI"},
    {Entry::RewardsFound, {kCodes}, "queryOperationRewardsSuccessCallBack", "S"},
    {Entry::RewardsNotFound, {kCodes}, "queryOperationRewardsFailedCallBack", "SI"},
    {Entry::RewardsRedeemed, {kCodes}, "redeemOperationRewardsSuccessCallBack", "S"},
    {Entry::RewardsNotRedeemed, {kCodes}, "redeemOperationRewardsFailedCallBack", "SI"},

    // --- Social networks
    {Entry::FacebookLogin, {kFacebook}, "onLogin", "ZSI"},
    {Entry::FacebookAPI, {kFacebook}, "onAPI", "SS"},
    {Entry::FacebookAPIFailed, {kFacebook}, "onAPIFailed", "SS"},
    {Entry::FacebookShared, {kFacebook}, "onSharedSuccess", "S"},
    {Entry::FacebookNotShared, {kFacebook}, "onSharedFailed", "S"},
    {Entry::FacebookShareCancelled, {kFacebook}, "onSharedCancel", ""},
    {Entry::FacebookInvited, {kFacebook}, "onInviteFriendsResult", "ZS"},
    {Entry::FacebookInvitedByIds, {kFacebook}, "onInviteFriendsWithInviteIdsResult", "ZS"},
    {Entry::FacebookRequested, {kFacebook}, "onRequestFriendsWithIdsResult", "ZS"},
    {Entry::FacebookEnergySent, {kFacebook}, "onSendEnergyToFriendWithIdsResult", "ZS"},
    {Entry::FacebookRequestsDeleted, {kFacebook}, "onDeleteAppRequestsResult", "ZS"},
    {Entry::FacebookUser, {kFacebook}, "onGetUserInfo", "S"},
    {Entry::FacebookFriends, {kFacebook}, "onRequestMeFriends", "S"},
    {Entry::FacebookRequests, {kFacebook}, "onGetAppRequests", "S"},
    {Entry::FirebaseLogin, {kLogin}, "firebaseLoginCallback", "SSS"},
    {Entry::FirebasePhotoPath, {kLogin}, "getUsrPhotoPathCallback", "", 'S'},
    {Entry::VisitorLogin, {kLogin}, "firebaseVisitorLoginCallback", "SZ"},
    {Entry::RankEntry, {kDatabase}, "RankListGetPerInfo", "SSJJJ", 'Z'},
    {Entry::RankState, {kDatabase}, "RankListGetState", "I"},
    {Entry::RankPhotoPath, {kDatabase}, "RankListGetPhotoPath", "S", 'S'},
    {Entry::WeiboShared, {kWeibo}, "ShareImageToWeiboComplete", "Z"},
    {Entry::WeixinShared, {kCommon}, "ShareImageToWeixinComplete", "Z"},

    // --- Accounts and cloud
    {Entry::GoogleSignedIn, {kCommon}, "HandleSignInWithGoogleServicesComplete", "ZSI"},
    {Entry::GoogleSignedOut, {kCommon}, "HandleSignOutWithGoogleServicesComplete", "ZS"},
    {Entry::ChannelLoggedIn, {kCommon}, "LoginChannelSuccessCallBack", "S"},
    {Entry::ChannelNotLoggedIn, {kCommon}, "LoginChannelFailedCallBack", "SI"},
    {Entry::ChannelAccountSwitched, {kCommon}, "LoginChannelSwitchUserAccount", "S"},
    {Entry::CloudChecked, {kCloud}, "CheckOstrelRecordCallback", "IIS"},
    {Entry::CloudChosen, {kCloud}, "UpdateOstrelRecordSuccessCallBack", ""},
    {Entry::CloudNotChosen, {kCloud}, "UpdateOstrelRecordFailedCallBack", "S"},
    {Entry::CloudSaved, {kCloud}, "SaveOstrelsStorageSuccessCallBack", ""},
    {Entry::CloudNotSaved, {kCloud}, "SaveOstrelsStorageFailedCallBack", "S"},
    {Entry::CloudLabelled, {kCloud}, "SetOstrelLabelToCloudSuccessCallBack", ""},
    {Entry::CloudNotLabelled, {kCloud}, "SetOstrelLabelToCloudFailedCallBack", "IS"},

// --- Guilds
#define GUILD_CALL(Call, completion, parameters) {Entry::Guild##Call, {kGuilds}, completion, parameters},
#define GUILD_RECORDS(Call, entry, parameters) {Entry::Guild##Call##Records, {kGuilds}, entry, parameters},
#include "Platform/Bridge/guild.def"
#undef GUILD_CALL
#undef GUILD_RECORDS

    // --- The host's classes declare these, and the game has no use for them
    {Entry::Dropped, {kAds}, "handleVideoAdFeature", "SS"},
    {Entry::Dropped, {kAds}, "firebaseVisitorLoginCallback", "SS"},
    {Entry::Dropped, {kActivity}, "ExitGameOnAntiAddictionCallback", ""},
    {Entry::Dropped, {kFacebook}, "onRequestInvitableFriends", "S"},
    {Entry::Dropped, {kDatabase}, "onGetInvitedUsersResponse", "SSSSIII"},
    {Entry::Dropped, {kDatabase}, "onGetInvitedUsersCompletionHandler", "I"},
    {Entry::Dropped, {kDatabase}, "onSendTaskMessageToParentInviterCompletionHandler", "Z"},
    {Entry::Dropped, {kDatabase}, "onUpdateParentInviterUserInfosCompletionHandler", "Z"},
};

}  // namespace host_classes
