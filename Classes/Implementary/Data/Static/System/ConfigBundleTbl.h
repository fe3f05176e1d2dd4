// Where each channel downloads its content from.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class ConfigBundle final : public Row<ConfigBundle> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, channel, "Channel");
    COLUMN(TextList, written_remotes, "Remotes");
    COLUMN(IntList, retry_counts, "RetryCounts");  // for the remote at the same index, like `names`
    COLUMN(TextList, names, "Names");
    COLUMN(TextList, cdn_names, "CDNNames");                // if there are any, they replace `names`
    COLUMN(IntList, cdn_group_configs, "CDNGroupConfigs");  // for the publisher's downloader

public:
    // Addresses that end in "/", tried in order. "PORT1" to "PORT3" in the table stand for the ports of the
    // host's content servers on this machine.
    TextList remotes() const;

private:
    friend class ConfigBundleTbl;
};

class ConfigBundleTbl final : public RowTable<ConfigBundle> {
public:
    ConfigBundleTbl()
        : RowTable({.tag = "ConfigBundleTbl",
                    .online_name = "config_bundle_tbl_online",
                    .overrides_add_rows = true}) {}
    static ConfigBundleTbl* SharedConfigBundleTbl();

    // Also reads the online rows, even if the file can't be read.
    bool Load(const std::string& path) override;
    void Change(int id, const rapidjson::Value& cells);  // does nothing without such a row

    const ConfigBundle* config_bundle(int id) const { return Find(id); }
    const ConfigBundle* config_bundle(const std::string& channel) const {
        return FindFirst(&ConfigBundle::channel, channel);
    }

private:
    void OnRowRead(ConfigBundle& row) override;
};
