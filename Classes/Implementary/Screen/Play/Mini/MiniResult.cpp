/*
 * Shows the end card of a mini game, with a cheering or sad cook, and wires its buttons so that
 * each closes the card and then goes its way; Bind must come before Enter.
 */
#include "Implementary/Screen/Play/Mini/MiniResult.h"

#include "Core/Shortcuts.h"
#include "Implementary/Screen/Play/Result/FailureBoard.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"

namespace {

constexpr int kCookCheers = 23, kCookIsSad = 25;
constexpr EAudioId kFanfare = 111;

}  // namespace

void MiniResult::Bind(Node* root, const char* name) {
    mask_ = Find<Widget>(root, name);
    card_ = Find<Widget>(mask_, "Image_bg");
    if (card_) cook_ = ViewImages::RefreshNpcAni(Find(card_, "Node_npc"), nullptr, kCookCheers);
}

void MiniResult::Enter(bool won, ButtonLock& buttons, std::initializer_list<Way> ways) {
    // `ways` must hold at least one entry, as the last one serves both the close button and the
    // case where the card can't open.
    const Way& last = *(ways.end() - 1);
    if (!MenuTransitions::MenuIn(mask_, card_, {},
                                 {.sound = won ? kFanfare : FailureBoard::kSound, .gives_up = false}))
        return Run(last.go);
    buttons.Unlock();  // in a kept view the last press has locked them
    ViewImages::RefreshNpcAni(nullptr, cook_, won ? kCookCheers : kCookIsSad);
    const auto lead = [&](const std::string& name, const Callback& go) {
        auto* button = Find<Widget>(card_, name);
        buttons.OnPress(button,
                        [mask = mask_, card = card_, go] { MenuTransitions::MenuOut(mask, card, go); });
        return button;
    };
    for (const Way& way : ways) Animations().UIBtnEaseIn(lead(way.button, way.go));
    // The last way gets two buttons: its own and the close button.
    Animations().UICloseBtnEaseIn(lead("Image_back", last.go));
}
