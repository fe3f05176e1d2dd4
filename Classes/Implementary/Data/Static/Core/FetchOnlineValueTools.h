// The services of the remote configuration that the game knows.
#pragma once

#include "Implementary/Data/Static/Core/FetchOnlineValueBase.h"

class FetchOnlineValueWithFirebase final : public FetchOnlineValueBase {
public:
    const std::string& ToolName() const override;

protected:
    std::string Text(const std::string& key) const override;
    bool Has(const std::string& key) const override;
    int Int(const std::string& key) const override;
    bool Bool(const std::string& key) const override;
    float Float(const std::string& key) const override;
};

// The publisher's own service. Overrides of tables come from its experiments.
class FetchOnlineValueWithBrisle final : public FetchOnlineValueBase {
public:
    const std::string& ToolName() const override;

protected:
    std::string Text(const std::string& key) const override;
};

class FetchOnlineValueWithADSDK final : public FetchOnlineValueBase {
public:
    const std::string& ToolName() const override;

protected:
    std::string Text(const std::string& key) const override;
};
