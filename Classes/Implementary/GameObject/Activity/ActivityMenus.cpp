/*
 * Keeps one table of openers for event menus and one for gifts, and opens a menu by looking up its
 * number or the gift's type. Views fill the tables through the Register functions. Open and
 * OpenGift wrap the continuations so that a menu can't run them twice, then pass on the opener's
 * answer.
 */
#include "Implementary/GameObject/Activity/ActivityMenus.h"

#include <map>

#include "Core/Once.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"

namespace {

template <class Opener>
std::map<int, Opener>& Openers() {
    // Built on first use, because views register from static initializers, whose order across
    // source files isn't fixed.
    static std::map<int, Opener> openers;
    return openers;
}

// Returns a copy: an opener may be removed while it runs.
template <class Opener>
Opener Find(int key) {
    const auto found = Openers<Opener>().find(key);
    return found == Openers<Opener>().end() ? Opener() : found->second;
}

// Returns two continuations. Only the first one called runs, and only once.
Continuations OneOf(const Continuations& then) {
    const auto held =
        std::make_shared<Continuations>(Continuations{then.next, then.finish ? then.finish : then.next});
    // Both continuations are emptied before one runs, so a later call of either finds nothing,
    // even from within the first.
    return {[held] { Run(std::exchange(*held, {}).next); }, [held] { Run(std::exchange(*held, {}).finish); }};
}

}  // namespace

bool ActivityMenus::Has(EViewId menu) { return Find<Opener>(menu) != nullptr; }

bool ActivityMenus::Has(const ActivityInfo* activity) {
    return activity && Has(activity->static_activity()->menu());
}

bool ActivityMenus::HasGift(int gift_type) { return Find<GiftOpener>(gift_type) != nullptr; }

bool ActivityMenus::Open(ActivityCall call) {
    if (call.menu == 0 && call.activity) call.menu = call.activity->static_activity()->menu();
    const Opener opener = Find<Opener>(call.menu);
    call.then = OneOf(call.then);
    // On false, for want of an opener or by its answer, Open itself runs no continuation.
    return opener && opener(call);
}

bool ActivityMenus::OpenGift(GiftCall call) {
    const GiftOpener opener = call.gift ? Find<GiftOpener>(call.gift->static_gift()->gift_type()) : nullptr;
    call.on_close = Once(std::move(call.on_close));
    return opener && opener(call);
}

ActivityMenus::Opener ActivityMenus::Register(EViewId menu, Opener opener) {
    // An empty opener leaves its key in the table, but Find returns the same for it as for a
    // missing key.
    return std::exchange(Openers<Opener>()[menu], std::move(opener));
}

ActivityMenus::GiftOpener ActivityMenus::RegisterGift(int gift_type, GiftOpener opener) {
    return std::exchange(Openers<GiftOpener>()[gift_type], std::move(opener));
}

bool ActivityMenus::RegisterGifts(std::initializer_list<int> gift_types, const GiftOpener& opener) {
    for (const int gift_type : gift_types) RegisterGift(gift_type, opener);
    return true;
}
