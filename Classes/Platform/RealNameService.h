// What the store's real-name service says about a minor's limits.
#pragma once

class RealNameService {
public:
    int LeftTimeOnAntiAddiction() const;  // 50000 without a service
};
