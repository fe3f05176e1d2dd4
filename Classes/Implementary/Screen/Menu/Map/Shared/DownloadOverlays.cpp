/*
 * Puts progress bars on map widgets by cloning one hidden template, and redraws them from progress
 * reports. A bar is found again by its fixed node name under the host, so no list of bars is kept
 * and each host has at most one. Add must come before Show, which does nothing visible on a host
 * without a bar.
 */
#include "Implementary/Screen/Menu/Map/Shared/DownloadOverlays.h"

#include "Core/Shortcuts.h"
#include "Implementary/GameObject/Runtime/ChapterActivityButtonComponent.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Clock.h"
#include "engine/scene/Node.h"
#include "engine/widgets/Values.h"
#include "engine/widgets/Widget.h"

namespace {

constexpr char kName[] = "layout_hot_update";

}  // namespace

DownloadOverlays::DownloadOverlays(Node* root) : template_(Find(root, "Layout_hot_update_template")) {
    if (template_) template_->Hide();
}

Node* DownloadOverlays::Add(Node* host, const Callback& on_tap) const {
    if (!host || !template_) return nullptr;
    // Clears an earlier bar first, since a second child of the same name would make the lookup by
    // name ambiguous.
    Remove(host);
    const Ref<Node> overlay = template_->Clone();
    overlay->Show();
    overlay->SetPosition(host->Size() / 2);
    host->AddChild(overlay, 1, kName);
    Widget* frame = Find<Widget>(overlay, "Image_progress");
    frame->SetTouchOn(on_tap != nullptr);
    // Runs `on_tap` a frame later: it may start a download that refreshes the host and removes this overlay.
    ClickListeners::AddTouchListener(frame, [on_tap] { ViewDelays::DelayTimeFunc(0, on_tap); });
    return overlay;
}

// Without the circle, the words move to the middle of the bar's width and keep their height. From
// there the attached component serves the overlay.
void DownloadOverlays::AddForBundle(Node* host, int city, const Callback& on_tap) const {
    Node* overlay = Add(host, on_tap);
    if (!overlay) return;
    Find(overlay, "Image_circle")->Hide();
    Node* words = Find(overlay, "Text_words");
    words->SetPosition({overlay->Size().x / 2, words->Position().y});
    ChapterActivityButtonComponent::AddToNode(overlay, city, nullptr, {});
}

void DownloadOverlays::Remove(Node* host) {
    if (Node* overlay = host ? host->Child(kName) : nullptr) overlay->Remove();
}

void DownloadOverlays::Show(Node* host, const PackProgress& progress, bool force) {
    constexpr int64_t kLeastMs = 100;
    constexpr float kTurnSecs = 0.5f;
    const int64_t now = Clock::Get().Milliseconds();
    // The time is shared by all hosts of this object. After a report drawn at 1000 ms, one at 1060
    // is dropped and one at 1100 is drawn.
    if (!force && now - shown_ms_ < kLeastMs) return;
    shown_ms_ = now;
    Node* overlay = host ? host->Child(kName) : nullptr;
    if (!overlay) return;

    LoadingBar* bar = Find<LoadingBar>(overlay, "Image_progress/LoadingBar_progress");
    Node* circle = Find(overlay, "Image_circle");
    // Tested first, so a failed download keeps its bar, emptied and with the circle at rest.
    if (progress.failed) {
        bar->SetPercent(0);
        circle->StopAllActions();
    } else if (progress.downloaded < 100 || progress.unpacked < 100) {
        bar->SetPercent(static_cast<float>(progress.shown));
        // Starts the turning only if it isn't running, as reports keep coming and would pile up
        // rotations.
        if (circle->RunningActions() == 0) Animations().NodeRotate(circle, kTurnSecs);
    } else if (progress.done) {
        // Reached only with both parts at 100 percent; until `done` is set as well, the bar stays
        // as it is.
        overlay->Remove();
    }
}
