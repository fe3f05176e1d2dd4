#include "Implementary/Screen/Menu/Activity/PrizeTip.h"

#include "Implementary/Screen/View/RewardTips.h"
#include "engine/widgets/ImageView.h"

void TogglePrizeTip(Node* panel, Node* tip, const Node* box, const RewardInfo* prize) {
    constexpr int kCoins = 20104, kGems = 20425, kOverTheBox = 2;
    if (tip->Visible() || !prize) return tip->Hide();
    tip->Show();
    const Vec2 above = panel->FromWorld(box->ToWorld(Vec2{box->Size().x / 2, box->Size().y}));
    RewardTips::RefreshRewardTips3(
        prize, {tip, tip->ChildAs<ImageView>("Image_info"), tip->ChildAs<ImageView>("Image_template")}, above,
        kOverTheBox, kCoins, kGems);
}
