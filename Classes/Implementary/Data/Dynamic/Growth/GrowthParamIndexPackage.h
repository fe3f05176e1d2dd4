// From where the growth engine hears that a reward came, for each kind of thing in it; -1: from nowhere.
#pragma once

struct GrowthParamIndexPackage {
    int coin = -1, gem = -1, prop = -1;
    int special = -1;  // a role, clothes, a head or head frame
};
