// Describes a share: what is posted, where in the game it comes from, and the callback for the result.
#pragma once

#include <functional>
#include <string>

// Where a share comes from, as the growth engine counts it.
enum class ShareScene {
    RewardPanel = 0,
    LostLevel = 3,
    WonLevel = 4,
    StreakQuestion = 7,
    Colouring,
    FreeCoins,
    FreeGift,
    Energy,
    DoubleCoins,
    Streak,
    Picture,
    DiningCar,
    SingleParty,
    LevelUp,
    BranchParty,
    MultipleParty,
    LevelsEvent,
    ActivityEnergy
};

struct ShareRequest {
    int kind = 0, value = 0;  // choose the row of the share table, see ESocialSharedDataType
    ShareScene scene = ShareScene::RewardPanel;
    bool by_player = false;                           // false if the game itself offered the share
    std::function<void(bool shared)> on_result = {};  // once for each try; kShareToSheet reports no success
    std::string words = {};                           // posted with a photo
};
