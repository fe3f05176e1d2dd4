#include "engine/render/Effects.h"

void ClipNode::SetMask(Ref<Node> mask) {
    if (mask == mask_) return;
    if (Running()) TellMask(false);
    mask_ = std::move(mask);
    if (Running()) TellMask(true);
}

// Tells the mask that it enters or leaves the scene. A mask with a parent is told by the parent.
void ClipNode::TellMask(bool enter) {
    if (!mask_ || mask_->Parent() || mask_->Running() == enter) return;
    enter ? mask_->OnEnter() : mask_->OnExit();
}

void ClipNode::Visit(Painter& painter, const Transform& parent, float opacity) {
    if (!Visible()) return;
    painter.PushStencil(mask_.get(), parent * ToParent(), threshold_, inverted_);
    Node::Visit(painter, parent, opacity);
    painter.PopStencil();
}

void ClipNode::OnEnter() {
    Node::OnEnter();
    TellMask(true);
}

void ClipNode::OnExit() {
    TellMask(false);
    Node::OnExit();
}

void ClipNode::CopyFrom(const Node& from) {
    Node::CopyFrom(from);
    const auto& clip = static_cast<const ClipNode&>(from);
    SetMask(clip.mask_ ? clip.mask_->Clone() : Ref<Node>());
    threshold_ = clip.threshold_;
    inverted_ = clip.inverted_;
}
