/*
 * Starts a chapter's download as soon as the component joins its node, then asks in each update
 * how it stands and shows the answer on that node. The asking goes through a stored function, so
 * the drawing code doesn't depend on the updater. At the end the owner hides, the other node
 * appears, and the function is dropped, which ends the polling.
 */
#include "Implementary/GameObject/Runtime/ChapterActivityButtonComponent.h"

#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Values.h"

namespace {

ChapterActivityButtonComponent::Watch StartDownload(int city) {
    ZRHotUpdaterController* bundles = ZRHotUpdaterController::SharedController();
    bundles->HandleDownloaderStartDownloadWithChapterId(city, {}, true, false);
    // The downloaders are looked up once and kept in the function, while the percentage is asked
    // by city at each call.
    return [=, set = bundles->GetBundleDownloadersWithChapterId(city)] {
        return ChapterDownload{.is_done = set.is_all_done(),
                               .has_failed = set.is_any_error() || set.is_any_fatal_error(),
                               .percent = bundles->GetDownloadedPercentageWithChapterId(city)};
    };
}

}  // namespace

ChapterActivityButtonComponent* ChapterActivityButtonComponent::AddToNode(Node* owner, int city, Node* other,
                                                                          Callback on_complete) {
    if (!owner) return nullptr;
    if (!owner->GetComponent(NAME))
        owner->AddComponent(Make<ChapterActivityButtonComponent>([city] { return StartDownload(city); },
                                                                 other, std::move(on_complete)));
    return dynamic_cast<ChapterActivityButtonComponent*>(owner->GetComponent(NAME));
}

ChapterActivityButtonComponent::ChapterActivityButtonComponent(std::function<Watch()> start, Node* other,
                                                               Callback on_complete)
    : Component(NAME), start_(std::move(start)), other_(other), on_complete_(std::move(on_complete)) {}

void ChapterActivityButtonComponent::OnAdded() {
    // The widgets have to be bound before the first Update, which writes to them. That call shows
    // the right state without waiting for a frame, and finishes at once if nothing needs fetching.
    WidgetLookup::Bind(Owner(), {{"Image_progress/LoadingBar_progress", bar_}, {"Text_words", words_}});
    watch_ = start_();
    Update(0);
}

void ChapterActivityButtonComponent::Update(float) {
    if (!watch_) return;
    const ChapterDownload download = watch_();
    Owner()->SetVisible(!download.is_done);
    if (other_) other_->SetVisible(download.is_done);
    if (download.is_done) {
        // Both functions are emptied before the callback runs, so a later or nested Update returns
        // at the top and the callback can't run twice.
        watch_ = {};
        return Run(std::exchange(on_complete_, {}));
    }
    char percent[16];
    std::snprintf(percent, sizeof percent, "%.1f%%", download.percent);
    ViewTexts::SetText(words_, std::string(percent));
    if (!bar_) return;
    bar_->SetPercent(download.percent);
    // The color is set in each update, so the bar turns white again when a failure is over.
    bar_->SetColor(download.has_failed ? Color{255, 0, 0, 255} : kWhite);
}
