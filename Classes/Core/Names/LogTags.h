// The tags at the start of log lines, which tell who wrote them. Some classes have their own as kTag.
#pragma once

namespace LogTag {

// Logger takes a tag as a string_view, so the array converts at the call and its terminating zero
// sets the length. Being inline, each tag is one object that all source files share.
inline constexpr char kABTestGroup[] = "ABTestGroup";
inline constexpr char kASTController[] = "ASTController";
inline constexpr char kActivityInfo[] = "ActivityInfo";
inline constexpr char kAdsController[] = "AdsController";
inline constexpr char kDataBuilder[] = "DataBuilder";
inline constexpr char kDevelopMenuView[] = "DevelopMenuView";
// The text differs from the constant's name, so search a log for the text. It starts with the text
// of kZRHotUpdater, as that of kRemoteOrigin does.
inline constexpr char kDownloadQueue[] = "ZRHotUpdater-Downloaders";
inline constexpr char kFetchOnlineValueStrategy[] = "FetchOnlineValueStrategy";
inline constexpr char kGame[] = "Larderfell";
inline constexpr char kGameAudioManager[] = "GameAudioManager";
inline constexpr char kGameChapterView[] = "GameChapterView";
inline constexpr char kGameLevel[] = "GameLevel";
inline constexpr char kGameRecordManager[] = "GameRecordManager";
inline constexpr char kGameRecordSelector[] = "GameRecordSelector";
inline constexpr char kGameScreen[] = "GameScreen";
inline constexpr char kHomepageView[] = "HomepageView";
inline constexpr char kLoadingView[] = "LoadingView";
inline constexpr char kLogoView[] = "LogoView";
inline constexpr char kMenuConnect[] = "MenuConnect";
inline constexpr char kMenuPopManager[] = "MenuPopManager";
inline constexpr char kMistplayController[] = "MistplayController";
inline constexpr char kMsgBoxView[] = "MsgBoxView";
inline constexpr char kPlayAssetManager[] = "PlayAssetManager";
inline constexpr char kPurchaseList[] = "PurchaseList";
inline constexpr char kQORNativeDevice[] = "QORNativeDevice";
inline constexpr char kRecordGuard[] = "RecordGuard";
inline constexpr char kRecordSDKSecret[] = "RecordSDKSecret";
inline constexpr char kRemoteOrigin[] = "ZRHotUpdater-RemoteOrigin";
inline constexpr char kRuntimeInfo[] = "RuntimeInfo";
inline constexpr char kSettingMenuView[] = "SettingMenuView";
inline constexpr char kTutorManager[] = "TutorManager";
inline constexpr char kUserInfo[] = "UserInfo";
// "View" is also part of many other tags, such as "ViewLogic" and "HomepageView". Search a log for
// "[View]", with the brackets, to get these lines alone.
inline constexpr char kView[] = "View";
inline constexpr char kViewLogic[] = "ViewLogic";
inline constexpr char kViewManager[] = "ViewManager";
inline constexpr char kZRBundleDownloader[] = "ZRBundleDownloader";
inline constexpr char kZRBundleFilesDownloader[] = "ZRBundleFilesDownloader";
inline constexpr char kZRBundleZipDownloader[] = "ZRBundleZipDownloader";
// Four tags begin with this text: this one, kZRHotUpdaterCollect, kDownloadQueue and
// kRemoteOrigin. A search for "ZRHotUpdater" finds them all, one for "[ZRHotUpdater]" only this
// one.
inline constexpr char kZRHotUpdater[] = "ZRHotUpdater";
inline constexpr char kZRHotUpdaterCollect[] = "ZRHotUpdaterCollect";

}  // namespace LogTag
