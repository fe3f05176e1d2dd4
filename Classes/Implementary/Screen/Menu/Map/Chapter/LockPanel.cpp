/*
 * Drives one panel, kLockInfo, for two purposes: a chapter that is not open yet, and the journey
 * to the next city. Show opens the panel and hides its optional widgets, then a refresh method
 * turns on those that fit the state. The find, open and travel buttons close the panel first and
 * act from the callback of the closing. If there is nothing to show or the panel does not open,
 * `on_close` runs at once, so a caller waiting for it goes on.
 */
#include "Implementary/Screen/Menu/Map/Chapter/LockPanel.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/MenuTransitions.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/PlatformInterface.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Widget.h"

namespace {

enum { kHostWaves = 24, kBusWaits = 78 };

}  // namespace

LockPanel::LockPanel(GameChapterView& view) : ChapterPart(view) {
    // Both animations are added once and kept; OfferTravel starts them again whenever their nodes
    // are shown.
    host_ = SpineTools::SharedSpineTools()->AddAnimation(kHostWaves, Find(Board(kLockInfo), "Node_npc"));
    bus_ = SpineTools::SharedSpineTools()->AddAnimation(kBusWaits, Find(Board(kLockInfo), "Node_ani"));
}

bool LockPanel::Show(const std::string& operation, const Callback& on_close) const {
    // `on_close` has been run when this returns false, so callers just return and must not run it
    // again.
    if (!ShowPanel(kLockInfo, operation, on_close)) {
        Run(on_close);
        return false;
    }
    // The board is reused, so what the last visit turned on would still be there. A new optional
    // widget has to be added to this list.
    HideAll(Board(kLockInfo), {"Node_find", "Button_find", "Button_open", "Button_download",
                               "Button_goto_next_map", "Text_comming_tips", "Text_coming_date",
                               "Text_map_tips", "Text_open_tips", "Node_npc", "Node_ani", "Image_bubble"});
    OnClick(kLockInfo, "Image_close", [this] { HidePanel(kLockInfo); });
    return true;
}

void LockPanel::ShowKeys(int held, int needed) const {
    Node* keys = Find(Board(kLockInfo), "Node_find");
    keys->Show();
    // The words give way to Text_map_tips, so that text has to be shown or hidden before this
    // call. For a chapter it is hidden by Show, and the words appear.
    SetShown(keys, {"Text_words"}, !Find(Board(kLockInfo), "Text_map_tips")->Visible());
    SetText(Find<Text>(keys, "Text_cur"), std::to_string(held));
    // The two texts read as one: 3 keys of 5 come out as "3" and "/5".
    SetText(Find<Text>(keys, "Text_need"), "/" + std::to_string(needed));
}

// `place` names a node on the board that marks where the text goes. It differs because the text
// stands lower when the keys are shown as well.
void LockPanel::ShowComingSoon(EStringId words, std::string_view place) const {
    Text* text = Find<Text>(Board(kLockInfo), "Text_comming_tips");
    text->Show();
    SetText(text, words);
    PlaceAt(text, place);
}

void LockPanel::OfferFind() const {
    ShowAll(Board(kLockInfo), {"Button_find"});
    // The search waits until the panel has closed, as it may open a chapter or another panel.
    OnClick(kLockInfo, "Button_find", [this] { HidePanel(kLockInfo, [this] { FindKeys(); }); });
}

void LockPanel::FindKeys() const {
    // A level with a key comes first, then the unlock tips. If neither has anything to offer, the
    // chapter in progress is entered when one of its chests can be opened.
    if (view_.FindChapterLevelKey(true, false) || view_.CheckChapterUnlockTips()) return;
    const ChapterInfo* chapter = CityShown() ? CityShown()->GetCurProgressChapter() : nullptr;
    if (chapter && (chapter->CheckChapterLevelsOpen() || chapter->CanGetReward()))
        view_.EnterChapterInfo(chapter->id());
}

// --- A chapter

void LockPanel::EnterChapterLockInfo(ChapterInfo* chapter, const Callback& on_close) const {
    if (!chapter) return Run(on_close);
    if (!Show("EnterChapterLockInfo", on_close)) return;
    RefreshChapterLockInfo(*chapter);
    PopIn(kLockInfo, {"Button_find", "Button_open", "Button_download"});
}

void LockPanel::RefreshChapterLockInfo(ChapterInfo& chapter) const {
    Widget* board = Board(kLockInfo);
    FitPicture(Find<ImageView>(board, "Image_info"), chapter.GetChapterIcon());
    SetText(Find<Text>(board, "Image_title/Text_title"), chapter.GetChapterName());
    // The order matters: a chapter that can open is offered before its keys are counted, and a
    // download is considered only for one marked as coming soon.
    if (chapter.CheckChapterCanOpen()) {
        ShowAll(board, {"Button_open", "Text_open_tips"});
        OnClick(kLockInfo, "Button_open", [this, &chapter] { OpenChapter(chapter); });
    } else if (!chapter.IsComingSoon()) {
        // The keys held are counted over the map, while the number needed belongs to this chapter.
        ShowKeys(chapter.GetMapCurKeyNum(), chapter.static_chapter()->open_limit());
        OfferFind();
    } else if (chapter.CanDownload()) {
        ShowAll(board, {"Button_download"});
        OnClick(kLockInfo, "Button_download", [] { Platform().Comment(false); });
    } else {
        ShowComingSoon(TextId::kComingSoon, "Node_soon_alone");
        // The date line is shown only if the static data has a text for it.
        SetShown(board, {"Text_coming_date"}, !chapter.static_chapter()->open_tips().empty());
        SetText(Find<Text>(board, "Text_coming_date"), chapter.GetChapterOpenTips());
    }
}

void LockPanel::OpenChapter(ChapterInfo& chapter) const {
    // This is asked before OpenChapter changes the chapter's state.
    if (RuntimeManagers::SharedMenuPopManager()->CanChapterOpenGiftGold(chapter.id()))
        Growth().Report(FeatureId::kChapterLockInfo, {{ParamId::kChapter, chapter.id()}});
    chapter.OpenChapter(true);
    // Whether there is a map is settled before the panel closes, because the frame menu has to be
    // blocked before it moves.
    const bool has_map = !Screens().IsCurSingleActivityScreen() && Views().ExistCurMapView();
    if (has_map) MenuTransitions::BlockRefreshFrameMenuWhenMenuOutOnce();
    HidePanel(kLockInfo, [=, this, &chapter] {
        // The map is fetched again, since it may have gone while the panel was closing. Without it
        // the chapter is entered with no opening effect.
        GameMapView* map = has_map ? Views().GetCurMapView() : nullptr;
        if (!map) return EnterOpened(chapter);
        // The screen stays locked during the effect. The effect's callback unlocks it before the
        // chapter is entered.
        CurrentScreen()->LockUi("EffectOpenChapter");
        map->EffectOpenChapter(chapter.static_chapter()->number(), WhileAlive([this, &chapter] {
                                   CurrentScreen()->UnlockUi("Finish EffectOpenChapter");
                                   EnterOpened(chapter);
                               }));
    });
}

void LockPanel::EnterOpened(const ChapterInfo& chapter) const {
    const ContentServices& services = ContentServices::Get();
    // The two services answer in opposite ways: a bundle is missing if it is not installed, but a
    // pack is missing if FindPack returns one, as that is a pack still to be fetched.
    const bool is_missing = services.HasBundles()
                                ? !services.IsBundleInstalled(chapter.GetChapterMapId())
                                : services.FindPack({ContentPack::kChapter, chapter.id()}).has_value();
    if (is_missing) return ReturnToMap();
    // The id is copied, so the callback does not depend on the chapter reference if the gift menu
    // runs it later.
    const Callback enter = WhileAlive([this, id = chapter.id()] { view_.EnterChapterInfo(id); });
    // If the gift menu opens, it has taken `enter` over; calling it here too would enter the
    // chapter twice.
    if (!RuntimeManagers::SharedMenuPopManager()->CheckGoldGiftMenu(enter)) enter();
}

// --- The next city

void LockPanel::EnterMapLockInfo(const Callback& on_close) const {
    if (!CityShown()) return Run(on_close);
    if (!Show("EnterMapLockInfo", on_close)) return;
    RefreshMapLockInfo(*CityShown());
    PopIn(kLockInfo, {"Button_find", "Button_goto_next_map"});
}

void LockPanel::RefreshMapLockInfo(const MapInfo& city) const {
    constexpr int kBus = 20137;
    constexpr EStringId kNextCity = 30080, kWinKeys = 30081;
    Widget* board = Board(kLockInfo);
    FitPicture(Find<ImageView>(board, "Image_info"), FindRes(kBus));
    SetTexts(board, {{"Image_title/Text_title", kNextCity}, {"Text_map_tips", kWinKeys}});
    MapInfo* next = city.GetNextMap();
    // In the last city the panel shows this message with neither keys nor buttons.
    if (!next) return ShowComingSoon(TextId::kMoreIsComing, "Node_soon_alone");

    // This goes before ShowKeys, which leaves out its own words when the tips are visible.
    ShowAll(board, {"Text_map_tips"});
    // Travel is offered if the condition is met, or if the city is open already and not still
    // marked as coming soon.
    if (next->IsConditionFulfil() || (next->is_open && !next->IsComingSoon()))
        return OfferTravel(city, *next);
    ShowKeys(city.keys, next->static_map()->open_limit());
    // The keys stay visible, with the message below them. The find button is left out, because
    // more keys would not open a city that is not there yet.
    if (next->IsComingSoon()) return ShowComingSoon(TextId::kMoreIsComing, "Node_soon_below_keys");
    OfferFind();
}

void LockPanel::OfferTravel(const MapInfo& city, MapInfo& next) const {
    constexpr int kJourney = 20504;
    constexpr EStringId kHopOn = 700076;
    Widget* board = Board(kLockInfo);
    ShowAll(board, {"Button_goto_next_map", "Node_npc", "Node_ani", "Image_bubble"});
    // Replaces the picture and tips that RefreshMapLockInfo has just set, so this method has to
    // run after them.
    FitPicture(Find<ImageView>(board, "Image_info"), FindRes(kJourney));
    SetTexts(board, {{"Text_map_tips", kHopOn}});
    RefreshImageRes(Find<ImageView>(board, "Image_bubble/Image_curr_coin_icon"), city.GetMapCoinIcon());
    RefreshImageRes(Find<ImageView>(board, "Image_bubble/Image_next_coin_icon"), next.GetMapCoinIcon());
    Breathe(Find(board, "Image_bubble"));
    SpineTools::SharedSpineTools()->PlayAnimation(host_, kHostWaves);
    SpineTools::SharedSpineTools()->PlayAnimation(bus_, kBusWaits);
    OnClick(kLockInfo, "Button_goto_next_map", [this, &next] {
        // If the city's content is not there yet, the panel stays open and the city stays closed.
        // Opening comes after this check, and the journey after the panel has gone.
        if (!HaveCityOrFetch(next, CityDoor::Bus)) return;
        if (next.CanOpen()) next.OpenMap(true);
        HidePanel(kLockInfo, [&next] { TravelTo(next); });
    });
}
