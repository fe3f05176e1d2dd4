// The classes of the application around the game. Those of its main package stand without a path.
#pragma once

namespace host_classes {

// Names the Java classes that the game calls through JNI, for use as the class_path of Tell, AskOr
// and their kin. A full path has slashes between its packages, as JNI writes them, not dots. The
// compiler can't check these strings against the host, so a class that is moved or renamed there
// has to be changed here by hand. Code that depends on the store gets its classes for purchases,
// ads and real names from ChannelInterface::Classes.
inline constexpr char kCommon[] = "Common";
inline constexpr char kActivity[] = "AppActivity";
inline constexpr char kAnalytics[] = "AnalyticsManager";
inline constexpr char kDatabase[] = "DatabaseManager";
inline constexpr char kLogin[] = "LoginManager";
inline constexpr char kHotUpdate[] = "HotUpdate";
inline constexpr char kCodes[] = "GameCDKey";
inline constexpr char kFacebook[] = "FacebookX";
inline constexpr char kWeibo[] = "WeiboShare";
inline constexpr char kNotifications[] = "NotificationManager";
inline constexpr char kCloud[] = "QZDatabaseManager";
inline constexpr char kGoogleServices[] = "GoogleServicesManager";
inline constexpr char kAssetPacks[] = "PlayAssetDelivery";
inline constexpr char kGuilds[] = "GameGuild";

// --- One of each kind serves a channel, see ChannelInterface::Classes
inline constexpr char kAds[] = "AdsManager", kChinaAds[] = "MerrowAdsManager";
// Serves Google Play alone; Amazon gets kMaxAdapter, and GlobalHuawei has kAds in this role.
inline constexpr char kAdMobAdapter[] = "cn/zv/tessmoor/channel/adapter/admob/AdMobAdsManager";
inline constexpr char kMaxAdapter[] = "cn/zv/tessmoor/channel/adapter/max/MaxAdsManager";
// kPlayStore is also the fallback for overseas channels without a store class of their own, such
// as GooglePC; kChinaStore serves all China channels.
inline constexpr char kPlayStore[] = "PurchaseManager", kAmazonStore[] = "AmazonPurchaseManager",
                      kHuaweiStore[] = "GlobalHuaweiPurchaseManager", kHXStore[] = "HXPurchaseManager",
                      kChinaStore[] = "MerrowPurchaseManager";
inline constexpr char kRealName[] = "QZRealNameAntiaddiction",
                      kChinaRealName[] = "MerrowRealNameAntiaddiction";

// --- The bridges of single services
inline constexpr char kAndroidCommon[] = "com/orvane/tessmoor/bridge/AndroidCommon";
inline constexpr char kAccounts[] = "com/orvane/tessmoor/bridge/sdk/ostrel/OstrelAuthBridge";
inline constexpr char kCrashlytics[] =
    "com/orvane/tessmoor/bridge/sdk/firebase/AndroidBridgeFirebaseCrashlytics";
inline constexpr char kGallery[] = "com/orvane/tessmoor/bridge/androidnative/AndroidNativeImageToGallery";
inline constexpr char kReachability[] = "com/orvane/tessmoor/bridge/androidnative/AndroidNativeReachability";
inline constexpr char kScreenshots[] = "com/orvane/tessmoor/bridge/androidnative/ScreenShotListenManager";
inline constexpr char kWebView[] = "com/orvane/tessmoor/bridge/androidnative/AndroidNativeWebView";
// This class passes calls on to the help desk's library.
inline constexpr char kHelpDesk[] = "AiHelp";

}  // namespace host_classes
