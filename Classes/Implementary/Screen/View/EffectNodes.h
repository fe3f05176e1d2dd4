// Effects of the animation table that play once on a node and are then removed: timelines of layouts, and
// armatures. Without a parent, or if `id` is of another kind, they return null and `done` doesn't run.
#pragma once

#include <functional>
#include <string>

#include "Core/Callback.h"
#include "engine/base/Math.h"

class Armature;
class Node;
class Timeline;

class EffectNodes {
public:
    // `tag` 0: the effect's number is its tag.
    static Node* PlayEffectNode(Node* parent, int id, Vec2 place, int order = 0, int tag = 0,
                                Callback done = {}, float speed = 1);

    // Plays only some frames; `last` -1: to the end. `dress` changes the effect before it plays. With `goes`
    // the effect is removed at its end, otherwise its last frame stays.
    struct Part {
        int first = 0, last = -1;
        std::function<void(Node*, Timeline*)> dress = {};
        bool goes = true;
    };
    static Node* PlayEffectNode(Node* parent, int id, const Part& part, Vec2 place, int order = 0,
                                int tag = 0, Callback done = {}, float speed = 1);

    static Armature* PlayAniNode(Node* parent, int id, Vec2 place, int order = 0, int tag = 0,
                                 Callback done = {}, float speed = 1);

    // Changes what `bone` shows: a picture by file or sheet name, or with `is_display` one of the bone's own
    // displays by name.
    static void ChangeAniRes(Armature* armature, const std::string& bone, const std::string& picture,
                             bool is_display = false);
};
