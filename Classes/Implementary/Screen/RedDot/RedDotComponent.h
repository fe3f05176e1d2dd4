// A badge on a widget: shown while the count of its key is above zero. It follows the count only while the
// widget is in the running scene.
#pragma once

#include <string>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

class ImageView;

struct RedDotDesc {
    enum EType { kDot, kSign } type = kDot;
    enum EPos { kTopRight, kRight, kTopLeft, kLeft } position = kTopRight;
    Vec2 offset;
    float scale = 1;
};

class RedDotComponent final : public Component {
public:
    static constexpr char kName[] = "___RedDotComponent___";

    // Gives `node` a badge; a second call for the same node changes nothing.
    static void AddTo(Node* node, const std::string& key, const RedDotDesc& desc = {});

    RedDotComponent(std::string key, const RedDotDesc& desc)
        : Component(kName), key_(std::move(key)), desc_(desc) {}
    ~RedDotComponent() override;
    // Changes take effect when the widget next enters the scene; a badge made before keeps its look.
    void SetKey(std::string key) { key_ = std::move(key); }
    void SetRedDotDesc(const RedDotDesc& desc) { desc_ = desc; }

    void OnEnter() override;
    void OnExit() override;

private:
    std::string key_;
    RedDotDesc desc_;
    int link_ = 0;
};

class RedDotUtils {
public:
    // The node's picture named "redDot"; makes it if it's missing.
    static ImageView* AddRedDot(Node* node, const RedDotDesc& desc);
    static void HandleRedDot(Node* node, int count);
    // How a badge was last placed on a node of that name.
    static RedDotDesc GetRedDotDesc(const std::string& node_name);
    static bool HasRedDotDesc(const std::string& node_name);
};
