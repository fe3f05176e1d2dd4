// Reports what the player has brought in, at milestones.
#pragma once

class RevenueStatisticsController {
public:
    static RevenueStatisticsController* SharedInstance();

    void Init();  // listens for ads and purchases
};
