// The menu before a level is tried again: its goal and rule, the boosters to take, and a booster for a video,
// which is drawn in a spin. One layout serves three forms.
#pragma once

#include "Implementary/Screen/Menu/Map/Shared/BoosterRow.h"
#include "Implementary/Screen/Play/Game/ButtonLock.h"
#include "Implementary/Screen/PopupView.h"

class GameFunctionProp;
class ImageView;
class LevelInfo;
class Skeleton;

class GamePlayMenu final : public PopupView {
public:
    using PopupView::PopupView;

    // `on_close` runs when the player closes the menu, not when they play. False if the menu shows already.
    bool EnterPropPlayMenu(LevelInfo* level, int grade, Callback on_close, bool reset_boosters = false,
                           bool skip_energy = false);
    bool EnterReplayMenu(LevelInfo* level, int grade, Callback shown = {});
    // For a level whose party is over.
    bool EnterPlayMenuForCost(LevelInfo* level, int grade, Callback on_close);
    void ExitPlayMenu(Callback done = {});
    void RefreshPlayMenu(LevelInfo* level, int grade, bool reset_boosters);

    // --- Also for the start buttons of other menus
    // False: the player is offered energy first; `go_on` or `cancelled` runs afterwards.
    bool CheckEnergy(Callback go_on, Callback cancelled, bool skip = false);
    static void StartLevel(const LevelInfo* level, Widget* pressed);
    // The icon shows the timed boosters in turn; its tag is the index of the booster shown.
    static void EffectRandomPropLevelIdle(ImageView* icon, int index = 0, float secs = 0.5f,
                                          float delay = 0.5f);
    static GameFunctionProp* UpdateRandomPropImage(ImageView* icon, bool with_sound);
    void EffectRandomPropLevelTrigger(int booster_id, Callback done);
    // For a video the player gets a timed booster, drawn in a spin, and the level starts with it. If the
    // level's content is missing, it is fetched instead, without a video.
    void StartWithVideoBooster(const LevelInfo& level, Callback before_start = {}, bool skip_energy = false);

    void InitView(Node* root) override;
    void RefreshData() override;
    void Close() override;
    bool OnBackKeyPressed() override;

private:
    bool EndsWithParty();                         // true: the party is over; the menu says so and closes
    static constexpr int kBoosterVideo = 9;       // the video's ad position
    enum EForm { kReplay, kPropPlay, kForCost };  // reports send these numbers
    enum EChoice { kPlay, kPlayWithBooster, kPlayForGems, kPlayForVideo, kClose, kLevelUp };

    bool Enter(EForm form, LevelInfo* level, int grade, bool reset_boosters, Callback on_close);
    void Offer(Button* first, Button* second);
    void Start(EChoice choice, Button* pressed);
    void DrawBoosterForVideo(Callback start, bool skip_energy = false);
    void CountOfferDown(int secs);
    void RefreshPartyBox();
    void Report(EChoice choice) const;
    Callback Unlocking();

    Button *play_ = nullptr, *prop_play_ = nullptr, *level_up_ = nullptr, *gem_play_ = nullptr,
           *free_play_ = nullptr;
    ImageView *close_ = nullptr, *offer_icon_ = nullptr, *party_ = nullptr;
    Widget* spin_ = nullptr;
    Skeleton* cook_ = nullptr;
    BoosterRow boosters_;
    ButtonLock buttons_;

    EForm form_ = kReplay;
    LevelInfo* level_ = nullptr;  // lent by the level list
    int grade_ = 1;
};
