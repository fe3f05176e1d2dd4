/*
 * Puts a badge picture on a node and lets it follow the count of a key. On entering the scene the
 * component makes the picture first and links its callback second, because the manager may run the
 * callback at once and HandleRedDot does nothing without a picture. On leaving, the link goes but
 * the picture stays, and the next entry finds it again.
 */
#include "Implementary/Screen/RedDot/RedDotComponent.h"

#include <map>

#include "Core/Logger.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/RedDot/RedDotMgr.h"
#include "engine/widgets/ImageView.h"

namespace {

const char kChild[] = "redDot";
constexpr int kPictures[] = {140002, 140003};  // by type

std::map<std::string, RedDotDesc>& Descs() {
    static std::map<std::string, RedDotDesc> descs;
    return descs;
}

// The middle of the badge, in the node's space.
Vec2 PlaceOf(const RedDotDesc& desc, Vec2 size, float height) {
    // A sign at a top corner sits a sixth of its height lower. On a node of 100 x 40, a sign 24
    // high at the top right gets 24 / 6 = 4, so its middle is at (100, 36) before the offset.
    const bool right = desc.position == RedDotDesc::kTopRight || desc.position == RedDotDesc::kRight;
    const bool top = desc.position == RedDotDesc::kTopRight || desc.position == RedDotDesc::kTopLeft;
    const float sunk = top && desc.type == RedDotDesc::kSign ? height / 6 : 0;
    return Vec2{right ? size.x : 0, (top ? size.y : size.y / 2) - sunk} + desc.offset;
}

}  // namespace

void RedDotComponent::AddTo(Node* node, const std::string& key, const RedDotDesc& desc) {
    if (node && !node->GetComponent(kName)) node->AddComponent(Make<RedDotComponent>(key, desc));
}

// The callback holds `this`, so the link must not outlive the component. After OnExit the number
// is 0, which no link has, and this call does nothing.
RedDotComponent::~RedDotComponent() { RedDotMgr::GetInstance()->UnlinkRedDotAction(link_); }

void RedDotComponent::OnEnter() {
    RedDotUtils::AddRedDot(Owner(), desc_);
    link_ = RedDotMgr::GetInstance()->LinkRedDotAction(key_, [this](int count) {
        Logger::Info("RedDotUtils", "HandleRedDot key = %s", key_.c_str());
        RedDotUtils::HandleRedDot(Owner(), count);
    });
}

void RedDotComponent::OnExit() {
    RedDotMgr::GetInstance()->UnlinkRedDotAction(link_);
    link_ = 0;
}

ImageView* RedDotUtils::AddRedDot(Node* node, const RedDotDesc& desc) {
    if (!node) return nullptr;
    // A child of that name is taken as it is: its look isn't changed and `desc` isn't recorded.
    if (Node* there = node->Child(kChild)) return dynamic_cast<ImageView*>(there);
    Ref<ImageView> dot = Make<ImageView>();
    if (const StaticRes* res = FindRes(kPictures[desc.type])) dot->SetFile(res->file());
    dot->SetTag(desc.type);
    dot->SetScale(desc.scale);
    dot->SetPosition(PlaceOf(desc, node->Size(), dot->Size().y));
    node->AddChild(dot, 0, kChild);
    if (!node->Name().empty()) Descs()[node->Name()] = desc;
    return dot;
}

void RedDotUtils::HandleRedDot(Node* node, int count) {
    if (Node* dot = node ? node->Child(kChild) : nullptr) dot->SetVisible(count > 0);
}

RedDotDesc RedDotUtils::GetRedDotDesc(const std::string& node_name) {
    auto found = Descs().find(node_name);
    return found == Descs().end() ? RedDotDesc() : found->second;
}

bool RedDotUtils::HasRedDotDesc(const std::string& node_name) { return Descs().contains(node_name); }
