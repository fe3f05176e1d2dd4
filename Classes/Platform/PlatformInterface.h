// The one way from the game to the device and to the services around it, with a base class for each family of
// calls. Nearly every operation is a call to the host (HostCalls); what the host doesn't answer has a
// default. Answers come on the main thread in a later frame, or never; a new request replaces a waiting one
// of its kind.
#pragma once

#include "Platform/Facade/AdServices.h"
#include "Platform/Facade/Analytics.h"
#include "Platform/Facade/CodeService.h"
#include "Platform/Facade/DeviceFacts.h"
#include "Platform/Facade/FacebookServices.h"
#include "Platform/Facade/FirebaseServices.h"
#include "Platform/Facade/PerformanceTraces.h"
#include "Platform/Facade/RealNameService.h"
#include "Platform/Facade/RemoteConfig.h"
#include "Platform/Facade/SharingServices.h"
#include "Platform/Facade/StoreProducts.h"
#include "Platform/Facade/SupportServices.h"
#include "Platform/Facade/SystemServices.h"
#include "engine/base/Object.h"

class PlatformInterface : public Object,
                          public DeviceFacts,
                          public SystemServices,
                          public SupportServices,
                          public RemoteConfig,
                          public CodeService,
                          public PerformanceTraces,
                          public AdServices,
                          public Analytics,
                          public RealNameService,
                          public StoreProducts,
                          public FacebookServices,
                          public FirebaseServices,
                          public SharingServices {
public:
    static PlatformInterface* SharedPlatformInterface();
    static void PurgePlatformInterface();  // also drops the callbacks that wait for the host

    PlatformInterface();
};
