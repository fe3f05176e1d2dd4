// The draw of a timed booster: an icon that shows all of them in turn, and the spin that stops on the drawn
// booster.
#include "Implementary/Screen/Play/Game/GamePlayMenu.h"

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Particles.h"
#include "engine/widgets/ImageView.h"

namespace {

constexpr EAudioId kChangeSound = 142, kHitSound = 143;
// Counts only the changes during "prop_random"; those during "prop_appear" come on top.
constexpr int kLeastChanges = 16;

// Sets picture and tag together, so that the tag always names the booster on show. With no booster
// at `index` it returns null and leaves both as they were.
GameFunctionProp* ShowBooster(ImageView* icon, int index) {
    GameFunctionProp* booster = Boosters().GetAttachTimerProp(index);
    if (!booster) return nullptr;
    ViewImages::RefreshImageRes(icon, booster->prop_info()->GetPropRes());
    icon->SetTag(index);
    return booster;
}

}  // namespace

void GamePlayMenu::EffectRandomPropLevelIdle(ImageView* icon, int index, float secs, float delay) {
    // Without a booster at `index` no pulse is started, so the callback has a valid tag to count
    // on from.
    if (icon && ShowBooster(icon, index))
        Animations().PulseNode(icon, 1.2f, 1, secs, true, delay, true, {},
                               [icon] { UpdateRandomPropImage(icon, false); });
}

GameFunctionProp* GamePlayMenu::UpdateRandomPropImage(ImageView* icon, bool with_sound) {
    const int next = icon->Tag() + 1;
    // Wraps at the end: with three timed boosters the tags go 0, 1, 2 and back to 0. With none,
    // index 0 is tried and null comes back.
    GameFunctionProp* booster = ShowBooster(icon, next < Boosters().GetAttachTimerPropNum() ? next : 0);
    if (booster && with_sound) Sounds().PlayEffect(kChangeSound);
    return booster;
}

void GamePlayMenu::DrawBoosterForVideo(Callback start, bool skip_energy) {
    // Shared because `give` writes the id and `spin` reads it later, when it runs. The booster is
    // added in `give`, so the spin merely shows a draw that is already settled.
    const auto drawn = std::make_shared<int>();
    const Callback give = [drawn] {
        const GameFunctionProp* booster = Boosters().GetRandomAttachTimerProp();
        if (!booster) return;
        booster->prop_info()->AddProp(1);
        *drawn = booster->id();
    };
    const Callback go_on = [this, start = std::move(start)] {
        Run(start);
        // The spin stays up while the level opens, which keeps the menu beneath it from being
        // used.
        if (Level().is_level_state_enter()) return;
        spin_->Hide();  // the level has refused to start
        buttons_.Unlock();
    };
    const Callback spin =
        LevelFlow::WhileAlive(this, [=, this] { EffectRandomPropLevelTrigger(*drawn, go_on); });
    // Energy is settled before the video, so no video is watched for a start that lacks it. Giving
    // up either one unlocks the buttons.
    CheckEnergy([=, this] { Economy().ForVideo(kBoosterVideo, give, spin, Unlocking()); }, Unlocking(),
                skip_energy);
}

void GamePlayMenu::EffectRandomPropLevelTrigger(int booster_id, Callback done) {
    Node* card = Find(spin_, "Image_bg");
    auto* icon = Find<ImageView>(card, "Image_icon");
    // Begins with the picture that the offer showed last. If there is no timed booster to show,
    // `done` runs at once without a spin.
    if (!ShowBooster(icon, offer_icon_->Tag())) return Run(done);
    offer_icon_->StopAllActions();
    spin_->Show();

    const Callback complete = [this, done = std::move(done)] {
        PlayEditorAction("prop_complete", false, [this, done] {
            DelayTimeFunc(0.5f, done, spin_);
            PlayEditorAction("prop_idle", true);
        });
    };
    // The counter is shared so that copies of this callback count together. It turns to -1 when
    // the spin stops, and late events are then ignored.
    const auto on_change = [=, this, changes = std::make_shared<int>(0)](const std::string&) {
        if (*changes < 0) return;  // the spin has stopped
        const GameFunctionProp* shown = UpdateRandomPropImage(icon, true);
        // Stops at the first match from the 16th change on. With three boosters in turn that is
        // change 16, 17 or 18. `booster_id` must be one of the timed boosters, or the spin never
        // stops and `done` never runs.
        if (++*changes < kLeastChanges || shown->id() != booster_id) return;
        *changes = -1;
        for (const char* name : {"effect_prop", "effect_prop2", "effect_prop3"}) {
            Find(card, name)->Show();
            Find<Particles>(card, name)->Restart();
        }
        Sounds().PlayEffect(kHitSound);
        // Put off by a tick because this code runs inside an event of "prop_random", the action
        // that `complete` replaces.
        DelayNextTickFunc(complete, spin_);
    };
    PlayEditorAction(
        "prop_appear", false, [=, this] { PlayEditorAction("prop_random", true, {}, on_change); },
        [icon](const std::string&) { UpdateRandomPropImage(icon, true); });
}
