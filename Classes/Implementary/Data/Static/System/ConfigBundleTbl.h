// Where each channel downloads its content from.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class ConfigBundle final : public Row<ConfigBundle> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, channel, "Channel");
    COLUMN(TextList, remotes, "Remotes");          // addresses, tried in order
    COLUMN(IntList, retry_counts, "RetryCounts");  // of the remote at the same index, as are the names
    COLUMN(TextList, names, "Names");
    COLUMN(IntList, cdn_group_configs, "CDNGroupConfigs");  // for the publisher's downloader
};

class ConfigBundleTbl final : public RowTable<ConfigBundle> {
public:
    ConfigBundleTbl()
        : RowTable({.tag = "ConfigBundleTbl",
                    .online_name = "config_bundle_tbl_online",
                    .overrides_add_rows = true}) {}
    static ConfigBundleTbl* SharedConfigBundleTbl();

    // With the online rows, also where the file fails.
    bool Load(const std::string& path) override;

    const ConfigBundle* config_bundle(int id) const { return Find(id); }
    const ConfigBundle* config_bundle(const std::string& channel) const {
        return FindFirst(&ConfigBundle::channel, channel);
    }
};
