/*
 * Turns the JSON of a timeline into the tracks, ranges and events that timelines share, and finds
 * the nodes that the tracks name. Reading also works out the length in frames, which must cover
 * the last event, range and key.
 */
#include "engine/layout/TimelineData.h"

#include <deque>

std::shared_ptr<const Timeline::Data> Timeline::Data::Read(const Json& timeline) {
    auto data = std::make_shared<Data>();
    data->events = ReadEvents(timeline["events"]);
    int last = 0;
    for (const Json& event : timeline["events"].Items()) last = std::max(last, event[0].Int());
    for (const Json& range : timeline["ranges"].Items()) {
        const Range read{range[0].Int(), range[1].Int()};
        if (range.Size() != 2 || read.last < read.first) range.Complain("a range is [first, last]");
        data->ranges.emplace(range.Key(), read);
        last = std::max(last, read.last);
    }
    for (const Json& json : timeline["tracks"].Items()) {
        Track& track = data->tracks.emplace_back();
        track.target = json.Key();
        // The tables point into `track`, which the next emplace_back() may move, so they are built
        // anew for each track.
        const std::pair<std::string_view, KeyChannel*> channels[] = {
            {"pos", &track.place},       {"move", &track.way},        {"scale", &track.scale},
            {"rotate", &track.rotation}, {"opacity", &track.opacity}, {"color", &track.color}};
        const std::pair<std::string_view, Switches*> switches[] = {{"visible", &track.visible},
                                                                   {"file", &track.picture}};
        for (const Json& keys : json.Items()) {
            const auto channel = std::ranges::find(channels, keys.Key(), [](auto& c) { return c.first; });
            const auto texts = std::ranges::find(switches, keys.Key(), [](auto& s) { return s.first; });
            if (channel != std::end(channels))
                *channel->second = KeyChannel::Read(keys);
            else if (texts != std::end(switches))
                *texts->second = Switches::Read(keys);
            else
                keys.Complain("a timeline has no track \"%s\"", std::string(keys.Key()).c_str());
            // Looks at the last key alone, which relies on the keys being in the order of their
            // frames. With "frames" at 60 and a last key at 75, the timeline is 75 long.
            if (!keys.Items().empty()) last = std::max(last, keys.Items().back()[0].Int());
        }
    }
    data->frames = std::max(timeline["frames"].Int(), last);
    return data;
}

Node* FindBelow(Node* root, std::string_view target) {
    while (root && !target.empty()) {
        const std::string_view name = target.substr(0, target.find('/'));
        target.remove_prefix(std::min(name.size() + 1, target.size()));
        std::deque<Node*> level{root};
        // Null ends the outer loop too if this level-by-level search finds nothing. For "a/b" the
        // nearest "a" becomes the new root; if no "b" lies below it, other nodes named "a" aren't
        // tried.
        root = nullptr;
        while (!level.empty() && !root) {
            const Node* parent = level.front();
            level.pop_front();
            root = parent->Child(name);
            for (const Ref<Node>& child : parent->Children()) level.push_back(child.get());
        }
    }
    return root;
}
