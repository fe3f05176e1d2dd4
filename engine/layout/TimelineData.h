// The timeline of one layout file.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/animation/KeyChannel.h"
#include "engine/layout/Timeline.h"
#include "engine/scene/Node.h"

struct Timeline::Data {
    // The keyframes of one node. Empty channels change nothing.
    struct Track {
        std::string target;  // names below the root, "Image_bg/Text_title"; empty: the root itself
        KeyChannel place, way, scale, rotation, opacity, color;
        Switches visible, picture;
    };
    struct Range {
        int first = 0, last = 0;
    };

    static std::shared_ptr<const Data> Read(const Json& timeline);

    int frames = 0;
    std::map<std::string, Range, std::less<>> ranges;
    std::vector<FrameEvent> events;
    std::vector<Track> tracks;
};

// The node that the path `target` ("a/b") leads to. Each name may lie at any depth; the nearest node wins.
// Null if a name is missing.
Node* FindBelow(Node* root, std::string_view target);
