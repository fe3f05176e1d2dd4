// A share that earns a reward, only in stores of China and once a day in each place.
#pragma once

#include <memory>

#include "Core/Callback.h"

class RewardShare {
public:
    // Values of ShareScene.
    enum Place { kNowhere = 0, kCoins = 9, kGift = 10, kEnergy = 11, kActivityEnergy = 21 };

    explicit RewardShare(Place place = kNowhere) : place_(place) {}

    static bool IsOpenToday(Place place);
    bool IsOffered() const;
    // Runs one of the callbacks, once, at the network's first answer.
    void Start(Callback shared, Callback failed);
    void ReportIfFailed() const;  // call it when the menu closes

private:
    Place place_;
    std::shared_ptr<bool> has_failed_ = std::make_shared<bool>(false);
};
