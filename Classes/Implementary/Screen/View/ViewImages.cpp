/*
 * Turns a picture's number into a row of the resource table, the row into a file, and puts the
 * file on a widget. The methods for numbers call those for rows, and for images these call the one
 * for files, so a rule added at the file level holds for all three. Figures and particles are
 * passed on to the shared animation tools instead. Where China has its own number, it is chosen
 * first and the common path follows.
 */
#include "Implementary/Screen/View/ViewImages.h"

#include "Core/Common.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/AnimationTools.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/animation/Armature.h"
#include "engine/base/Log.h"
#include "engine/render/Particles.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Values.h"

namespace {

// The borders that the layout or code gave, apart from those that the picture brings.
Sprite::Slice OwnBorders(const ImageView& image) {
    // Borders equal to those of the present picture count as the picture's, and an empty slice is
    // returned so that they aren't carried over to the next one. If the picture brings 12 on each
    // side and the image has 12, the result is empty; if the layout has set 20, the 20 are kept.
    const Picture* picture = image.Inner()->GetPicture();
    return picture && image.GetSlice() == picture->OwnSlice() ? Sprite::Slice{} : image.GetSlice();
}

const StaticRes* Numbered(int id) {
    const StaticRes* res = FindRes(id);
    // Numbers of 0 and below pass silently, since tables use 0 for no picture.
    if (!res && id > 0) LogFault("no picture has the number %d", id);
    return res;
}

int ForStore(int id, int china_id) { return Common::SharedChannel()->IsChinaChannel() ? china_id : id; }

}  // namespace

void ViewImages::RefreshSpriteResId(Sprite* sprite, int res_id) {
    RefreshSpriteRes(sprite, Numbered(res_id));
}
void ViewImages::RefreshSpriteRes(Sprite* sprite, const StaticRes* res) {
    if (sprite && res) sprite->SetFile(res->file());
}

void ViewImages::RefreshImageResId(ImageView* image, int res_id, bool adapt) {
    RefreshImageRes(image, Numbered(res_id), adapt);
}
void ViewImages::RefreshImageRes(ImageView* image, const StaticRes* res, bool adapt) {
    if (res) RefreshImageResFromFile(image, res->file(), adapt);
}
void ViewImages::RefreshImageResFromFile(ImageView* image, const std::string& file, bool adapt) {
    if (!image || file.empty()) return;
    // Has to be read while the old picture is still on the image, because OwnBorders compares with
    // it. The borders are set again after the new file is in place.
    const Sprite::Slice borders = OwnBorders(*image);
    image->SetAdapts(adapt);
    image->SetFile(file);
    image->SetSlice(borders);
}
void ViewImages::RefreshImageResFromImg(ImageView* image, const ImageView* from, bool adapt) {
    if (from) RefreshImageResFromFile(image, from->File(), adapt);
}

void ViewImages::RefreshBarResId(LoadingBar* bar, int res_id, bool adapt) {
    RefreshBarRes(bar, Numbered(res_id), adapt);
}
void ViewImages::RefreshBarRes(LoadingBar* bar, const StaticRes* res, bool adapt) {
    if (!bar || !res) return;
    bar->SetAdapts(adapt);
    bar->SetFile(res->file());
}

void ViewImages::AddSpriteForResId(Node* parent, int res_id, Vec2 place, Vec2 anchor, Vec2 scale, int order) {
    // Without a parent the number isn't even looked up, so a wrong one isn't logged.
    const StaticRes* res = parent ? Numbered(res_id) : nullptr;
    if (!res) return;
    auto sprite = Make<Sprite>(res->file());
    if (!sprite->GetPicture()) return;  // logged where pictures are loaded
    sprite->SetAnchor(anchor);
    sprite->SetPosition(place);
    sprite->SetScale(scale);
    parent->AddChild(sprite, order, "ACTIVITY_SPRITE_RES");
}

Particles* ViewImages::GetAniPartical(Node* parent, std::string_view armature, const std::string& bone) {
    return GetAniPartical(WidgetLookup::GetChild<Armature>(parent, armature), bone);
}
Particles* ViewImages::GetAniPartical(Armature* armature, const std::string& bone) {
    // Only a missing armature is logged. A bone that shows nothing, or something other than
    // particles, just gives null.
    if (!armature) LogFault("GetAniPartical: no armature for the bone \"%s\"", bone.c_str());
    return armature ? dynamic_cast<Particles*>(armature->Display(bone)) : nullptr;
}

Particles* ViewImages::AddPartical(Node* node, int id, Vec2 place) {
    return Common::SharedAnimationTools()->AddParticle(id, node, place, true);
}

void ViewImages::RefreshNpcImg(ImageView* image, int res_id, int china_res_id, bool adapt) {
    RefreshImageResId(image, ForStore(res_id, china_res_id), adapt);
}

Skeleton* ViewImages::RefreshNpcAni(Node* parent, Skeleton* npc, int ani_id) {
    SpineTools& tools = *Common::SharedSpineTools();
    // `parent` matters only here, for the first figure. If the caller stores the result and passes
    // it as `npc` the next time, one call serves both for creating the figure and for changing its
    // animation.
    if (!npc) return tools.AddAnimation(ani_id, parent);
    // The running animation is stopped first, so that the new one doesn't start on top of it.
    tools.StopAnimation(npc);
    tools.PlayAnimation(npc, ani_id);
    return npc;
}
Skeleton* ViewImages::RefreshNpcAni(Node* parent, Skeleton* npc, int ani_id, int china_ani_id) {
    return RefreshNpcAni(parent, npc, ForStore(ani_id, china_ani_id));
}

bool ViewImages::HasCurLeftFringe() {
    const PlatformInterface& device = *Common::SharedPlatform();
    // In landscape left the cut-out is at the right, otherwise at the left, so on a device with a
    // cut-out exactly one of the two methods returns true. Both ask the device at each call; a
    // view that stays open while the device is turned has to ask again.
    return device.IsNotchFullScreen() && !device.IsScreenLandscapeLeft();
}
bool ViewImages::HasCurRightFringe() {
    const PlatformInterface& device = *Common::SharedPlatform();
    return device.IsNotchFullScreen() && device.IsScreenLandscapeLeft();
}
