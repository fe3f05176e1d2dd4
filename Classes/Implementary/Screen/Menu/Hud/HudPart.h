// The base of all parts of the home HUD. They live as long as its layout, which owns their widgets.
#pragma once

#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/base/Object.h"
#include "engine/widgets/Text.h"

class ImageView;
class Widget;
struct HudParts;

class HudPart : public Object,
                protected WidgetLookup,
                protected ViewTexts,
                protected ViewImages,
                protected ViewDelays,
                protected ClickListeners {
public:
    explicit HudPart(HudParts& hud) : hud_(hud) {}

    // The buttons whose taps are reported to the growth engine.
    enum EEntrance {
        kAvatar,
        kEnergy,
        kCoins,
        kGems,
        kMenu,
        kVouchers,
        kShop,
        kDiary,
        kDressUp,
        kGuild,
        kWorld
    };
    static void HandleFeaturFunEntranceHandle(EEntrance entrance);

protected:
    // A visible copy of a template of the layout; null without a template.
    static Ref<Widget> Copy(const Widget* pattern, int tag);
    static Text* TimeOf(Node* entry) { return GetChild<Text>(entry, "Image_time/Text_time"); }
    static void Sparkle(Node* entry);
    static void SetDot(const char* key, bool on);

    HudParts& hud_;
};
