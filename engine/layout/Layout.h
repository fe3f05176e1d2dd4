// Views as files. One JSON file holds the tree of nodes and a timeline that moves them. The two are built
// separately, so a timeline may run on another file's tree. tools/layout.md describes the format.
#pragma once

#include <string>
#include <string_view>

#include "engine/layout/Timeline.h"
#include "engine/scene/Node.h"

class Text;

// The size that layouts are drawn for. The stage is as high, but may be narrower or wider.
inline constexpr Vec2 kEditorSize{1580, 720};

// Files stay parsed until they are dropped, so building again is quick. Null on failure, with a log line that
// names the file and the place in it.
Ref<Node> BuildLayout(const std::string& file);
Ref<Timeline> BuildTimeline(const std::string& file);  // never null; empty on failure or without a timeline
// Build from bytes in memory; `name` is for the log.
Ref<Node> BuildLayoutFrom(std::string_view bytes, const std::string& name);
Ref<Timeline> BuildTimelineFrom(std::string_view bytes, const std::string& name);
std::string LayoutFileOf(const Node* node);  // for the log; empty if the node isn't part of a layout
void DropLayout(const std::string& file);
void DropLayouts();

// Sets the function that writes the texts which layouts give by number ("say"). Without one the number shows.
void SayLayoutsBy(void (*say)(Text& text, int number));
void SayLayout(Node* root);  // writes the texts with a number again, as after a change of language

// Gives the root this size, usually the stage's. Its widgets follow by their pins; other children keep their
// place as a share of the size.
void FitLayout(Node* root, Vec2 size);
