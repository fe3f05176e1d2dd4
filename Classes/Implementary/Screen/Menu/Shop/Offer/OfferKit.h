// What the source file of every offer's view needs.
#pragma once

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferCard.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferView.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

// Registers the view that sells the events' gifts of one kind. ActivityMenus::OpenGift opens the view, so no
// header has to declare it.
#define REGISTER_EVENT_OFFER(Class, kind)                                    \
    REGISTER_VIEW(Class)                                                     \
    REGISTER_GIFT_MENU(Class, {StaticGift::kind}, [](const GiftCall& call) { \
        Class* view = Views().Get##Class();                                  \
        return view && view->EnterActivityGiftMenu(call);                    \
    })
