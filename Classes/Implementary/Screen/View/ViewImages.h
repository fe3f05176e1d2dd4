// Shows pictures by their numbers in the resource table, on images, sprites, bars and figures. A number 0 or
// without a row changes nothing, and neither does a missing widget.
//
// `adapt`: the widget takes the picture's size; otherwise the picture takes the widget's. An image keeps the
// unstretched borders that its layout or code has set.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Math.h"

class Armature;
class ImageView;
class LoadingBar;
class Node;
class Particles;
class Skeleton;
class Sprite;
class StaticRes;

class ViewImages {
public:
    static void RefreshSpriteResId(Sprite* sprite, int res_id);
    static void RefreshSpriteRes(Sprite* sprite, const StaticRes* res);
    static void RefreshImageResId(ImageView* image, int res_id, bool adapt = false);
    static void RefreshImageRes(ImageView* image, const StaticRes* res, bool adapt = false);
    static void RefreshImageResFromFile(ImageView* image, const std::string& file, bool adapt = false);
    static void RefreshImageResFromImg(ImageView* image, const ImageView* from, bool adapt = false);
    static void RefreshBarResId(LoadingBar* bar, int res_id, bool adapt = false);
    static void RefreshBarRes(LoadingBar* bar, const StaticRes* res, bool adapt = false);
    // The sprite is named "ACTIVITY_SPRITE_RES". With an order below 0 it lies behind the other children.
    static void AddSpriteForResId(Node* parent, int res_id, Vec2 place, Vec2 anchor = {0.5f, 0.5f},
                                  Vec2 scale = {1, 1}, int order = 0);

    // The particles that a bone of an armature shows; null if it shows something else.
    static Particles* GetAniPartical(Node* parent, std::string_view armature, const std::string& bone);
    static Particles* GetAniPartical(Armature* armature, const std::string& bone);
    // `id`: a number of the particle table. Replaces particles of the same name. (0, 0) is the node's middle.
    static Particles* AddPartical(Node* node, int id, Vec2 place = {});

    // --- The hosts of menus. Stores in China have their own.
    static void RefreshNpcImg(ImageView* image, int res_id, int china_res_id, bool adapt = false);
    // Plays an animation on `npc`. Without one, a new figure is put on `parent`, hidden until it plays
    // something. Returns the figure.
    static Skeleton* RefreshNpcAni(Node* parent, Skeleton* npc, int ani_id);
    static Skeleton* RefreshNpcAni(Node* parent, Skeleton* npc, int ani_id, int china_ani_id);

    // Whether the device's cut-out takes room at that side.
    static bool HasCurLeftFringe();
    static bool HasCurRightFringe();
};
