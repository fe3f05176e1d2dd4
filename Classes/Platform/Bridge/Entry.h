// Every way in which the host answers the game or reports to it. EntryTable.h lists the host's methods.
#pragma once

// clang-format off
enum class Entry {
    // Values count up from 0 without gaps. Several rows of the table may share one entry, as those
    // for `Purchase` and `Dropped` do.
    Request, Event, InfoToFile, DevToFile, Dropped,
    Orientation, Screenshot, Clipboard, Gallery, NativeGallery, WebScript, Network, Notification,
    RemoteConfig, HotUpdateStarted, PackDownloaded, PackProgress, RemoteResources,
    AssetPackFetched, AssetPackProgress, AssetPackState,
    GameExit, GiftAd, OfferWall, PopAd, VideoAd, SplashAd, LoadAds,
    Price, Currency, Purchase, ChinaPurchase, Consumed, PlayVerdict, Verdict, MissingPurchase, OwnedProducts,
    OwnedSubscriptions,
    RealNameRegistered, RealNameLoggedOut, Certification,
    Tracker, Campaign,
    CodeFound, CodeNotFound, CodeUsed, CodeNotUsed, RewardsFound, RewardsNotFound, RewardsRedeemed,
    RewardsNotRedeemed,
    FacebookLogin, FacebookAPI, FacebookAPIFailed, FacebookShared, FacebookNotShared, FacebookShareCancelled,
    FacebookInvited, FacebookInvitedByIds, FacebookRequested, FacebookEnergySent, FacebookRequestsDeleted,
    FacebookUser, FacebookFriends, FacebookRequests,
    FirebaseLogin, FirebasePhotoPath, VisitorLogin, RankEntry, RankState, RankPhotoPath,
    WeiboShared, WeixinShared,
    GoogleSignedIn, GoogleSignedOut, ChannelLoggedIn, ChannelNotLoggedIn, ChannelAccountSwitched,
    CloudChecked, CloudChosen, CloudNotChosen, CloudSaved, CloudNotSaved, CloudLabelled, CloudNotLabelled,
// Each line of guild.def becomes an enumerator here: a call named X gives `GuildX`, and its
// records give `GuildXRecords`. The other two arguments are ignored. EntryTable.h expands the same
// list with the same names, so a guild call added there gets its entry and its row together.
#define GUILD_CALL(Call, completion, parameters) Guild##Call,
#define GUILD_RECORDS(Call, entry, parameters) Guild##Call##Records,
#include "Platform/Bridge/guild.def"
#undef GUILD_CALL
#undef GUILD_RECORDS
    // Equals the number of entries as long as it stays last and no entry is given a value of its
    // own.
    Count
};
// clang-format on
