#include "engine/layout/Layout.h"

#include "engine/base/Log.h"

Ref<Node> BuildLayout(const std::string& file) {
    NOT_BUILT("layout files");
    return {};
}
Ref<Timeline> BuildTimeline(const std::string& file) { return Make<Timeline>(); }
Ref<Node> BuildLayoutFrom(std::string_view bytes, const std::string& name) {
    NOT_BUILT("layout files");
    return {};
}
Ref<Timeline> BuildTimelineFrom(std::string_view bytes, const std::string& name) { return Make<Timeline>(); }
void DropLayout(const std::string& file) {}
void DropLayouts() {}

void FitLayout(Node* root, Vec2 size) {
    if (root) root->SetSize(size);
}
