// The restaurants of a map: what their signs say, and the way into them.
#include "Core/GameAudioManager.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/Menu/Map/MapChoices.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"
#include "Implementary/Screen/Menu/Map/Shared/DownloadOverlays.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ShaderCollection.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Widget.h"

namespace {

// Draws the restaurants' signs and leads the player into them. RefreshChapters goes over the list
// made by InitCurMap and for each restaurant redraws the sign, the hard level's entry and the
// state of its download. Taps on a restaurant or on its hard level meet in SelectChapter, which
// decides between the lock info, a download and the chapter screen. The scrolling and unlocking
// methods find their button by the chapter's id or number.
enum EPicture { kPipLit = 20245, kPipDark, kStarOpen = 20253, kStarClosed };

// The test of all maps and the level editor treat closed restaurants as open. ShowStars looks at
// is_open alone, so there the star may still be the closed one.
bool CountsAsOpen(const ChapterInfo& chapter) {
    return chapter.is_open || User().IsAllMapsOpenTest() || User().is_level_edit_;
}

void ShowStars(Node* sign, const ChapterInfo& chapter) {
    ViewImages::RefreshImageResId(Find<ImageView>(sign, "Image_star"),
                                  chapter.is_open ? kStarOpen : kStarClosed);
    const int lit = LitPips(chapter.GetChapterCurStars(), chapter.GetLevelSize());
    // Pips count from 1, so with `lit` at 2 the first two are lit and the others dark.
    for (int pip = 1; pip <= kStarPips; ++pip)
        ViewImages::RefreshImageResId(
            Find<ImageView>(sign, "Image_progress_bg/Image_progress_" + std::to_string(pip)),
            pip <= lit ? kPipLit : kPipDark);
}

}  // namespace

void GameMapView::RefreshChapters() {
    const ChapterInfo* next = city_ ? city_->GetNextOpenChapter() : nullptr;
    for (const Restaurant& restaurant : restaurants_) {
        RefreshRestaurant(restaurant);
        RefreshHardLevel(restaurant);
        RefreshChapterHotContent(restaurant);
        // Fetches the restaurant that opens next ahead of time. InitCurMap stores no null
        // chapters, so a match also proves that `next` is not null.
        if (restaurant.chapter == next && !CountsAsOpen(*next) && !next->IsComingSoon())
            StartDownloadChapter(next, false);
    }
}

void GameMapView::RefreshRestaurant(const Restaurant& restaurant) {
    constexpr EStringId kNewRestaurant = 30134;
    const ChapterInfo& chapter = *restaurant.chapter;
    Widget* button = restaurant.button;
    Node* sign = Find(button, "Panel_chapter_star");
    SetText(Find<Text>(sign, "Image_sign/Text_name"), chapter.GetChapterName());
    ShowStars(sign, chapter);

    // A restaurant that is still to come stays closed even in the test modes.
    const bool is_open = CountsAsOpen(chapter) && !chapter.IsComingSoon();
    SetShown(sign, {"Panel_lock"}, !is_open);
    // Both branches set a shader, as the same icon may have been grey at the last refresh.
    if (is_open)
        Shaders().SetSpriteShader(GetChapterWidgetIcon(button));
    else
        Shaders().SetGreyShader(GetChapterWidgetIcon(button));
    if (restaurant.role) restaurant.role->SetVisible(is_open);
    if (is_open) LoopTimeline(restaurant.role, chapter.static_chapter()->ani_id());

    // Goes by keys and not by is_open. With a limit of 10, a city with 7 keys shows the key count;
    // at 10 keys the count gives way to the stars, though the lock stays until the restaurant is
    // opened.
    const bool waits = chapter.IsComingSoon() || city_->keys < chapter.static_chapter()->open_limit();
    // A chapter without levels must not count as mastered, hence the test of its size.
    const bool is_mastered = chapter.GetLevelSize() > 0 && chapter.IsAllLevelPass(LevelInfo::kTopGrade);
    SetText(Find<Text>(button, "Image_key_progress/Text_new_room"),
            chapter.IsComingSoon() ? TextId::kComingSoon : kNewRestaurant);
    SetText(Find<Text>(button, "Image_key_progress/Text_key_num"),
            city_->GetCurKeyStr() + chapter.GetConditionNeedStr());
    SetShown(button, {"Image_key_progress"}, waits);
    SetShown(button, {"Image_All_Pass"}, is_mastered);
    SetShown(sign, {"Image_progress_bg", "Image_star"}, !waits && !is_mastered);
}

void GameMapView::RefreshHardLevel(const Restaurant& restaurant) {
    ChapterInfo* chapter = restaurant.chapter;
    Node* clock = Find(restaurant.button, "Image_hardlevel_time");
    Widget* entry = Find<Widget>(restaurant.button, "Image_hardlevel_tips");
    // One callback serves both states. While the level cools down it shows the clock and returns
    // the seconds until its next run; once that is over it hides the clock, lets the entry breathe
    // and ends the countdown.
    RunCountdown(clock, [=, this] {
        // The entry shows only when there is a hard level, so `enter` below has one to select.
        const bool is_active = chapter->IsHardLevelActive() && chapter->GetHardLevel();
        const bool cools_down = is_active && city_->IsHardLevelCoollingDown();
        clock->SetVisible(cools_down);
        entry->Hide();
        if (is_active && !cools_down) Breathe(entry);
        if (!cools_down) return kCountdownOver;
        SetText(Find<Text>(clock, "Text_time"), city_->GetHardLevelCoollingDownStr());
        return city_->GetHardLevelCoollingDownUpdateDelta();
    });
    const Callback breathe = [entry] { Breathe(entry); };
    const Callback enter = [=, this] {
        // The level is selected first; its id is then read back from Runtime for SelectChapter.
        Runtime().SelectLevel(chapter->GetHardLevel());
        SelectChapter(chapter, Runtime().enter_level_id_);
        breathe();
    };
    // Both handlers end in `breathe`, so the entry goes on pulsing whichever way the touch ends.
    AddTouchListener(entry, {}, {}, enter, breathe);
}

void GameMapView::RefreshChapterHotContent(const Restaurant& restaurant) {
    const ChapterInfo* chapter = restaurant.chapter;
    ContentServices& services = ContentServices::Get();
    // Removed before any check, so that an installed restaurant loses its overlay and a repeated
    // refresh adds no second one.
    DownloadOverlays::Remove(restaurant.button);
    // The two services answer in opposite ways: a bundle is missing when it is not installed, a
    // pack when it is still found in the list.
    const bool is_missing = services.HasBundles()
                                ? !services.IsBundleInstalled(chapter->GetChapterMapId())
                                : services.FindPack({ContentPack::kChapter, chapter->id()}).has_value();
    if (!is_missing) return;
    // With bundles, players get the download started for them. Developers, and builds without
    // bundles, get an overlay that carries `ask` instead.
    if (services.HasBundles() && !User().is_dev_) return StartDownloadChapter(chapter, false);
    const Callback ask = [chapter] { StartDownloadChapter(chapter, true); };
    if (services.HasBundles())
        downloads_.AddForBundle(restaurant.button, chapter->GetChapterMapId(), ask);
    else
        downloads_.Add(restaurant.button, ask);
}

void GameMapView::SelectChapter(ChapterInfo* chapter, int level) {
    GameChapterView* view = chapter ? Views().GetGameChapterView() : nullptr;
    if (!view) return;
    // Tested before the content, so that a tap on a restaurant still to come starts no download.
    if (chapter->IsComingSoon()) return view->EnterChapterLockInfo(chapter->id());
    if (!HaveChapterOrFetch(*chapter, Fetch::Asking)) return;
    // This really opens the chapter, where CountsAsOpen would only treat it as open.
    if (User().IsAllMapsOpenTest()) chapter->OpenChapter(true);
    if (!CountsAsOpen(*chapter) && !User().is_debug_) return view->EnterChapterLockInfo(chapter->id());
    view->EnterChapterInfo(chapter->id(), EChapterInfoSubType_Level, level);
}

// Relies on the tags set by InitCurMap. Returns null when this city has no such number.
Widget* GameMapView::GetChapterWidget(int number) const {
    for (const Restaurant& restaurant : restaurants_)
        if (restaurant.button->Tag() == number) return restaurant.button;
    return nullptr;
}

// A button without an "Image_icon" child may be the picture itself. The result is null for a null
// button or for one that is no ImageView.
ImageView* GameMapView::GetChapterWidgetIcon(Widget* button) {
    ImageView* icon = button ? button->ChildAs<ImageView>("Image_icon") : nullptr;
    return icon ? icon : dynamic_cast<ImageView*>(button);
}

void GameMapView::ScrollToChapter(int chapter, bool animated) {
    for (const Restaurant& restaurant : restaurants_)
        if (restaurant.chapter->id() == chapter) ScrollToItem(scroll_, restaurant.button, animated);
}

void GameMapView::ScrollToCurChapter() {
    const ChapterInfo* chapter = city_ ? city_->GetCurChapter() : nullptr;
    if (chapter) ScrollToChapter(chapter->id(), false);
}

void GameMapView::EffectOpenChapter(int number, const Callback& done) {
    constexpr float kUntilColour = 0.2f;
    Widget* button = GetChapterWidget(number);
    // `done` runs even without a button, so that the caller's next step is not lost.
    if (!button) return Run(done);
    // The sign changes 0.2 s after the unlocking animation starts, so the colour comes back while
    // the effect plays.
    DelayTimeFunc(
        kUntilColour, [this] { RefreshChapters(); }, content_);
    EffectShopUnlock(button, done);
}

void GameMapView::EffectShopUnlock(const Widget* button, const Callback& done) {
    constexpr int kUnlockAnimation = 28, kUnlockSound = 115;
    Sounds().PlayEffect(kUnlockSound);
    PlayOnce(content_, kUnlockAnimation, button, done);
}
