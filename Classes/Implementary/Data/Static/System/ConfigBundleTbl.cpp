#include "Implementary/Data/Static/System/ConfigBundleTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Platform/Bridge/HostFacts.h"

SHARED_TABLE(ConfigBundleTbl)

TextList ConfigBundle::remotes() const {
    constexpr std::string_view kPort = "PORT";
    TextList remotes = written_remotes();
    for (std::string& remote : remotes) {
        const size_t at = remote.find(kPort);
        if (at == remote.npos) continue;
        const int server = remote[at + kPort.size()] - '0';
        const int port = host_facts::AskNumber(host_classes::kCommon, "getContentPort", server);
        remote.replace(at, kPort.size() + 1, std::to_string(port));
    }
    return remotes;
}

bool ConfigBundleTbl::Load(const std::string& path) {
    Clear();
    const bool loaded = RowTable::Load(path);
    ReplaceOnlineParam();
    return loaded;
}

void ConfigBundleTbl::Change(int id, const rapidjson::Value& cells) {
    ConfigBundle* row = Find(id);
    if (!row) return;
    row->Read(cells, source().tag.c_str());
    OnRowRead(*row);
}

void ConfigBundleTbl::OnRowRead(ConfigBundle& row) {
    if (!row.cdn_names_.empty()) row.names_ = std::exchange(row.cdn_names_, {});
}
