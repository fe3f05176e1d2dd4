/*
 * Offers the Facebook login outside the China channel, unless the remote configuration holds a
 * value other than "true"; a missing value counts as "true".
 */
#include "Implementary/Data/Dynamic/System/OnlineParamList.h"

#include "Core/Built.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/User/OnlineValues.h"
#include "Platform/ChannelInterface.h"

REGISTER_BUILT(OnlineParamList)

bool OnlineParamList::FacebookLoginBtnIsShow() {
    return !Channel().IsChinaChannel() && OnlineText(OnlineId::kFacebookLogin).value_or("true") == "true";
}
