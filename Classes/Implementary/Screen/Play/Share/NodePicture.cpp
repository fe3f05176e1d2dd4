/*
 * Resets the pose of a detached node, draws it into a canvas of its own size and saves that as a
 * file.
 */
#include "Implementary/Screen/Play/Share/NodePicture.h"

#include "engine/render/Effects.h"
#include "engine/scene/Node.h"

void SaveNodePicture(const Ref<Node>& copy, const std::string& path, std::function<void(bool)> done) {
    copy->Show({1, 1}, 255);
    copy->SetRotation(0);
    // Puts the node's corner at the origin: 200 by 100 with its anchor at 0.5, 0.5 goes to 100,
    // 50.
    copy->SetPosition(copy->Anchor() * copy->Size());
    const auto canvas = Make<RenderTarget>(copy->Size());
    canvas->Clear();
    canvas->Begin();
    canvas->Draw(copy.get());
    canvas->End();
    canvas->Save(path, [done = std::move(done)](bool written, const std::string&) { done(written); });
}
