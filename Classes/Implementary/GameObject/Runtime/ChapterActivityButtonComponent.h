// Drives the download bar of a chapter on the map: starts the download, shows how far it is, turns red while
// it fails, and makes way for another node at its end. The owner is laid out like layout/level/download.json.
#pragma once

#include <functional>

#include "Core/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Node.h"

class LoadingBar;
class Text;

// How the download of a chapter's bundle stands.
struct ChapterDownload {
    bool is_done = true;  // or there is nothing to fetch
    bool has_failed = false;
    float percent = 100;
};

class ChapterActivityButtonComponent final : public Component {
public:
    static constexpr char NAME[] = "ChapterActivityButtonComponent";
    using Watch = std::function<ChapterDownload()>;

    // If the owner already has this component, it stays as it is. `on_complete` runs once.
    static ChapterActivityButtonComponent* AddToNode(Node* owner, int city, Node* other,
                                                     Callback on_complete);
    // `start` begins the download and returns the function that watches it.
    ChapterActivityButtonComponent(std::function<Watch()> start, Node* other, Callback on_complete);

    void OnAdded() override;
    void Update(float dt) override;

private:
    std::function<Watch()> start_;
    Watch watch_;  // empty once the download is done
    Weak<Node> other_;
    Callback on_complete_;
    LoadingBar* bar_ = nullptr;
    Text* words_ = nullptr;
};
