// Tells analytics how loading ads went.
#pragma once

class ADAnalyticsHelper {
public:
    static ADAnalyticsHelper* SharedHelper();

    void Init();
};
