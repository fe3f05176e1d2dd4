// The game's pages on the web, opened outside of it. Their addresses are ServiceSettings.
#pragma once

namespace WebPages {

// In Chinese for who plays in Chinese; the last two exist in one language only.
void OpenPrivacy();
void OpenTerms();
void OpenKidsPrivacy();
void OpenSdkList();

// As reports number them.
enum ECommunity { kNoCommunity, kWeibo, kQQ, kFacebook, kInstagram };
void OpenCommunity(ECommunity community);

}  // namespace WebPages
