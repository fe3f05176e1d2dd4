/*
 * Finds, places and sizes widgets and plays animations over them for the map screens. Placement
 * rests on the layout: the functions look under the widget's parent for a marker or a frame and
 * take position or size from it. Effects are centred with MiddleOf, which goes from the widget's
 * own space to the screen and from there, if a host is given, into the host's space.
 */
#include "Implementary/Screen/Menu/Map/Shared/MapWidgets.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/AniTbl.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/View/EffectNodes.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Armature.h"
#include "engine/layout/Layout.h"
#include "engine/layout/Timeline.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"

void SetShown(Node* parent, std::initializer_list<std::string_view> paths, bool shown) {
    for (const std::string_view path : paths)
        if (Node* node = Find(parent, path)) node->SetVisible(shown);
}

void PlaceAt(Node* node, std::string_view marker) {
    // The marker is sought below the node's parent. With a null node or an unknown marker the
    // widget stays where it is.
    const Node* place = node ? Find(node->Parent(), marker) : nullptr;
    if (!place) return;
    node->SetPosition(place->Position());
    if (place->Size().x > 0) node->SetSize(place->Size());
}

void FitPicture(ImageView* image, const StaticRes* res) {
    constexpr float kMostGrowth = 1.5f;  // beyond it a picture blurs
    ViewImages::RefreshImageRes(image, res);
    const Node* room = Find(image->Parent(), "Panel_picture");
    const Vec2 own = image->PictureSize();
    if (!room || own.x <= 0 || own.y <= 0) return;
    image->SetAdapts(false);
    // The smallest factor wins, so the picture fits both ways. For 400 x 200 in a room of 300 x
    // 200 it is min(0.75, 1, 1.5), which gives 300 x 150; a picture of 100 x 100 stops at 1.5 and
    // becomes 150 x 150.
    image->SetSize(own * std::min({room->Size().x / own.x, room->Size().y / own.y, kMostGrowth}));
}

Vec2 MiddleOf(const Node* node, const Node* host) {
    const Vec2 world = node->ToWorld(node->Size() / 2);
    return host ? host->FromWorld(world) : world;
}

void Breathe(Node* node, float scale) { Animations().UIBtnIdle(node, 0, scale); }

Armature* PlayOnce(Node* host, int animation, const Node* at, const Callback& done, float speed) {
    constexpr int kAboveCells = 10;
    Armature* effect =
        EffectNodes::PlayAniNode(host, animation, MiddleOf(at, host), kAboveCells, animation, done, speed);
    if (!effect) Run(done);
    return effect;
}

void LoopTimeline(Node* node, int animation) {
    const Ani* row = AniTbl::SharedAniTbl()->ani(animation);
    if (!node || !row) return;
    // Ends whatever else moves the node before the new loop starts.
    node->StopAllActions();
    const Ref<Timeline> timeline = BuildTimeline(row->ani_file_path());
    timeline->RunOn(node);
    timeline->PlayFrom(0, true);
}

MapInfo* CityShown() { return PlayerLists::GetMapList()->GetCurMap(); }
