#include "Platform/StorageInterface.h"

#include "Core/ZRJSONUtils.h"
#include "Platform/HostFacts.h"

StorageInterface* StorageInterface::SharedStorageInterface() {
    static StorageInterface storage;
    return &storage;
}

void StorageInterface::RegistOstrelAllKeys(const std::vector<std::string>& keys) {
    host_facts::Tell("QZDatabaseManager", "RegistOstrelAllKeys", "(Ljava/lang/String;)V",
                     {ZRJSONUtils::ValueVectorToJSONString({keys.begin(), keys.end()})});
}
