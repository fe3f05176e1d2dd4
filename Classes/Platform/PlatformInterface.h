// The one way from the game to the device and to the services around it, made of one class for each family.
// Nearly every operation is a call to the host (HostCalls); what it doesn't answer has a default.
#pragma once

#include "Platform/AdServices.h"
#include "Platform/Analytics.h"
#include "Platform/CodeService.h"
#include "Platform/DeviceFacts.h"
#include "Platform/PerformanceTraces.h"
#include "Platform/RealNameService.h"
#include "Platform/RemoteConfig.h"
#include "Platform/StoreProducts.h"
#include "Platform/SystemServices.h"
#include "engine/base/Object.h"

class PlatformInterface : public Object,
                          public DeviceFacts,
                          public SystemServices,
                          public RemoteConfig,
                          public CodeService,
                          public PerformanceTraces,
                          public AdServices,
                          public Analytics,
                          public RealNameService,
                          public StoreProducts {
public:
    static PlatformInterface* SharedPlatformInterface();
    static void PurgePlatformInterface();

    void SetOstrelAdSDKIsTestMode(bool test) {}
    void StartWithPurchasedTransaction(
        std::function<void(int code, const std::string& product, const std::string& text)> found);
    // The platform's exit dialog; `leave` runs when the player leaves through it.
    void ExitAD(std::function<void()> leave);
    bool IsFacebookLoggedIn() const;
};
