// Amazon-shop reward items.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class AmazonItemList : public RuntimeList {
public:
    void SaveAmazonItemsInfo();
};
