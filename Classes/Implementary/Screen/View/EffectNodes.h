// Effects that play once on a node, by number of the animation table, and go at their end: timelines of
// layouts, and armatures. None without a parent, or when the number is of another kind; no callback then.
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
    // Tag 0: its number.
    static Node* PlayEffectNode(Node* parent, int id, Vec2 place, int order = 0, int tag = 0,
                                Callback done = {}, float speed = 1);

    // Only some of its frames; last -1: to the end. `dress` changes it before it plays. Unless it goes, it
    // stays as its last frame shows it.
    struct Part {
        int first = 0, last = -1;
        std::function<void(Node*, Timeline*)> dress = {};
        bool goes = true;
    };
    static Node* PlayEffectNode(Node* parent, int id, const Part& part, Vec2 place, int order = 0,
                                int tag = 0, Callback done = {}, float speed = 1);

    static Armature* PlayAniNode(Node* parent, int id, Vec2 place, int order = 0, int tag = 0,
                                 Callback done = {}, float speed = 1);

    // What a bone shows: a picture by file or sheet name, or one of the bone's own displays by name.
    static void ChangeAniRes(Armature* armature, const std::string& bone, const std::string& picture,
                             bool is_display = false);
};
