/*
 * Slides a drawer with one card per city over the map and travels to the city whose card is
 * tapped. state_ steers it: EnterMapSelect works only from kAway, and taps count only in kThere,
 * which is reached when the slide ends. The cards are built anew on each entry, and cards_ finds
 * them by city id for scrolling and for download progress. Travelling sets kTravelling, in which
 * ExitMapSelect does nothing, so RefreshData has to bring the view back to kAway. The free
 * functions at the end are the way in for other code.
 */
#include "Implementary/Screen/Menu/Map/GameMapSelectView.h"

#include <algorithm>
#include <cmath>

#include "Core/Names/PictureIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"
#include "Implementary/Screen/Menu/Map/Shared/DownloadOverlays.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/StagedSteps.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ShaderCollection.h"
#include "engine/scene/Action.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"
#include "engine/widgets/Widget.h"

REGISTER_VIEW(GameMapSelectView)

namespace {

constexpr float kGap = 16;
constexpr int kComingPicture = 110001;

// Two ranges of picture ids: city 23 gives 110001 + 23 = 110024, while city 24 gives 999792 + 9 *
// 24 = 1000008.
int PictureOf(int city) {
    constexpr int kInFirstRange = 23, kSecondRange = 999792, kPicturesEach = 9;
    return city <= kInFirstRange ? kComingPicture + city : kSecondRange + kPicturesEach * city;
}

bool MayEnter(const MapInfo& city) {
    return city.is_open || User().is_debug_ || User().IsAllMapsOpenTest() || User().is_level_edit_;
}

}  // namespace

void GameMapSelectView::InitView(Node* root) {
    Bind(root, {{"Panel_bg", backdrop_},
                {"Panel_drawer", drawer_},
                {"Panel_drawer/ScrollView_select", list_},
                {"Panel_map_content", card_template_}});
    downloads_ = DownloadOverlays(root);
    // Shared by the backdrop and the close picture. A tap during the slide in is ignored, so the
    // tap that opened the drawer can't close it by being repeated.
    const Callback close = [this] {
        if (state_ == kThere) ExitMapSelect();
    };
    AddTouchListenerNormal(backdrop_, close, false, kButtonSound);
    AddTouchListener(Find<Widget>(drawer_, "Image_close"), close);
}

// Also the last step of ExitMapSelect. Stopping the actions drops an unfinished slide in, whose
// end would otherwise set kThere on a hidden drawer.
void GameMapSelectView::RefreshData() {
    state_ = kAway;
    drawer_->StopAllActions();
    drawer_->Hide();
    backdrop_->Hide();
}

void GameMapSelectView::RefreshDataOnScreenSizeChanged(Vec2 old_size) {
    // Counts a slide in as finished, because StopAllActions below also drops the call that would
    // have set kThere.
    if (state_ == kComing) state_ = kThere;
    if (state_ != kThere) return;
    drawer_->StopAllActions();
    drawer_->SetX(DrawerX());
    RefreshCards();
}

// --- In and out

float GameMapSelectView::DrawerX() const { return editor_root()->Size().x; }

void GameMapSelectView::EnterMapSelect() {
    if (state_ != kAway) return;
    state_ = kComing;
    RefreshCards();
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->MenuUIHideAction(HudBlock::kAll);
    backdrop_->Show();
    drawer_->Show();
    // An exit slide may still be running, since state_ is kAway from its start. Its end would hide
    // the drawer that is just being opened.
    drawer_->StopAllActions();
    // Starts one drawer width past its resting place: with a root 1280 wide and a drawer of 500,
    // it moves from 1780 to 1280.
    drawer_->SetX(DrawerX() + drawer_->Size().x);
    drawer_->Run(Sequence(
        {MoveTo({DrawerX(), drawer_->Position().y}, 0.35f, SineOut), Call([this] { state_ = kThere; })}));
}

// state_ turns to kAway before the slide out, so IsShown() is false and taps are ignored while the
// drawer is still visible. The HUD returns only when the drawer is gone.
void GameMapSelectView::ExitMapSelect(bool at_once) {
    if (state_ == kAway || state_ == kTravelling) return;
    state_ = kAway;
    const Callback gone = [this] {
        RefreshData();
        if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->MenuUIShowAction(HudBlock::kAll);
    };
    if (at_once) return gone();
    drawer_->StopAllActions();
    drawer_->Run(
        Sequence({MoveTo({DrawerX() + drawer_->Size().x + 40, drawer_->Position().y}, 0.25f), Call(gone)}));
}

// Still returns true during the slide out, and while travelling with the drawer visible, although
// ExitMapSelect does nothing then.
bool GameMapSelectView::OnBackKeyPressed() {
    ExitMapSelect();
    return drawer_->Visible();
}

// --- Cards

void GameMapSelectView::RefreshCards() {
    std::vector<const MapInfo*> cities;
    for (const auto& [id, city] : PlayerLists::GetMapList()->maps())
        if (city->static_map()->is_main_map() && !city->IsComingSoon()) cities.push_back(city.get());
    // One more than the cities, for the card that announces further ones.
    const int count = static_cast<int>(cities.size()) + 1;
    // The list owns the cards, so the pointers in cards_ must go together with them.
    list_->Clear();
    cards_.clear();
    // Must precede AddCard, which measures from the container's top. Three cards of height 200
    // need 3 * 216 + 16 = 664.
    list_->SetContainerSize(
        {list_->Size().x, static_cast<float>(count) * (card_template_->Size().y + kGap) + kGap});
    int index = 0;
    for (const MapInfo* city : cities) FillCard(cards_[city->id()] = AddCard(index++), *city);
    AddMapComingView(index);
    if (CityShown()) ScrollToCity(CityShown()->id(), false);
}

// Places cards downwards from the top, with y counting upwards. In a container of 664 with cards
// of 200, index 0 has its middle at 548 and index 2 at 116, which leaves one gap below. The
// returned pointer is owned by the list.
Widget* GameMapSelectView::AddCard(int index) {
    const Ref<Widget> card = CopyCell(card_template_);
    const float height = card->Size().y;
    card->SetPins({});
    card->SetPosition(list_->Size().x / 2, list_->ContainerSize().y - kGap - height / 2 -
                                               static_cast<float>(index) * (height + kGap));
    list_->AddChild(card);
    return card;
}

void GameMapSelectView::FillCard(Widget* card, const MapInfo& city) {
    Node* title = Find(card, "Layout_title");
    HideAll(title, {"Text_coming", "Image_icon"});
    std::string name = city.GetMapName();
    // Developers see the id as well, as in "(7)", or "(7 C)" for the city that is shown now.
    if (User().is_dev_) name += "(" + std::to_string(city.id()) + (&city == CityShown() ? " C)" : ")");
    SetText(Find<Text>(title, "Text_name"), name);

    // Progress is shown towards the next grade. At the top grade `next` stays there, so the bar
    // keeps showing that grade. Medal pictures follow each other by grade, with grade 0 on the
    // bronze one.
    const int grade = city.GetAllChapterPassNumGrade(), next = std::min(grade + 1, int{LevelInfo::kTopGrade});
    RefreshImageResId(Find<ImageView>(title, "Image_acheivement"), PictureId::kBronzeMedal + grade);
    for (int each = 1; each <= LevelInfo::kTopGrade; ++each)
        Find<CheckBox>(title, "CheckBox_level" + std::to_string(each))->SetSelected(each <= grade);
    Find<LoadingBar>(title, "Image_progress/LoadingBar_progress")
        ->SetPercent(static_cast<float>(city.GetAllChapterPassNumPercent(next)));
    SetText(Find<Text>(title, "Text_progress"), city.GetAllChapterPassNumStr(next));

    ImageView* picture = Find<ImageView>(card, "Image_map");
    RefreshImageResId(picture, PictureOf(city.id()));
    // Stricter than MayEnter: debug users and level editors see the lock, yet may still enter the
    // city.
    const bool is_locked = !city.is_open && !User().IsAllMapsOpenTest();
    SetShown(picture, {"Image_locked"}, is_locked);
    if (is_locked) {
        Shaders().SetGreyShader(picture);
        Shaders().SetGreyShader(Find<ImageView>(title, "Image_acheivement"));
    }
    const ContentServices& services = ContentServices::Get();
    const auto pack = services.FindPack({ContentPack::kCity, city.id()});
    if (!services.HasBundles() && MayEnter(city) && pack && pack->pending && !pack->done)
        downloads_.Add(picture);
    // Holds a reference to the city, so the map list must keep it for as long as the card can be
    // tapped.
    AddTouchListener(card, [this, &city] { TapCard(city); });
}

// This card isn't put into cards_ and gets no touch listener, so it can't be tapped, scrolled to
// by id or given a download overlay.
void GameMapSelectView::AddMapComingView(int index) {
    constexpr EStringId kSoon = 13045;
    Widget* card = AddCard(index);
    RefreshImageResId(Find<ImageView>(card, "Image_map"), kComingPicture);
    Node* title = Find(card, "Layout_title");
    SetTexts(title, {{"Text_coming", kSoon}, {"Text_name", TextId::kMoreIsComing}});
    HideAll(card, {"Image_map/Image_locked"});
    HideAll(title, {"Image_acheivement", "Image_progress", "Text_progress", "Image_star_bg",
                    "CheckBox_level1", "CheckBox_level2", "CheckBox_level3"});
}

void GameMapSelectView::TapCard(const MapInfo& city) {
    if (state_ != kThere) return;
    if (&city == CityShown()) return ExitMapSelect();
    // The order matters: a closed city never gets as far as asking for its content. If the content
    // isn't there yet, the picker stays open in kThere.
    if (!MayEnter(city) || !HaveCityOrFetch(city, CityDoor::Picker)) return;
    // Set before the journey starts, so that another tap or a back key can't interfere with it.
    state_ = kTravelling;
    TravelTo(city);
}

// A city without a card changes nothing, so city_in_view_ keeps naming one that has a card.
void GameMapSelectView::ScrollToCity(int city, bool animated) {
    const auto card = cards_.find(city);
    if (card == cards_.end()) return;
    city_in_view_ = city;
    ScrollToItem(list_, card->second, animated);
}

// From city 5, a travel of 150 asks for city 4 and one of -150 for city 6. Exactly 100 does
// nothing.
void GameMapSelectView::Swipe(float travel) {
    constexpr float kLeastTravel = 100;
    if (std::abs(travel) > kLeastTravel) ScrollToCity(city_in_view_ + (travel > 0 ? -1 : 1), true);
}

void GameMapSelectView::LoadingEffect(const PackProgress& progress, bool force) {
    const auto card = cards_.find(progress.pack.id);
    if (drawer_->Visible() && progress.pack.kind == ContentPack::kCity && card != cards_.end())
        downloads_.Show(Find(card->second, "Image_map"), progress, force);
}

// --- Doors

bool OpenCityPicker() {
    GameMapSelectView* picker = Views().GetGameMapSelectView();
    if (picker) picker->EnterMapSelect();
    return picker != nullptr;
}

void CloseCityPicker() {
    if (GameMapSelectView* picker = Views().GetExistGameMapSelectView()) picker->ExitMapSelect(true);
}

bool IsCityPickerShown() {
    const GameMapSelectView* picker = Views().GetExistGameMapSelectView();
    return picker && picker->IsShown();
}
