// The game's pages on the web, opened outside the game. ServiceSettings has their addresses.
#pragma once

namespace WebPages {

// Open the Chinese page if the game is in Chinese. OpenKidsPrivacy and OpenSdkList have one language only.
void OpenPrivacy();
void OpenTerms();
void OpenKidsPrivacy();
void OpenSdkList();

// The numbers are those in reports.
enum ECommunity { kNoCommunity, kWeibo, kQQ, kFacebook, kInstagram };
void OpenCommunity(ECommunity community);

}  // namespace WebPages
