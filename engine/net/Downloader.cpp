#include "engine/net/Downloader.h"

#include "engine/base/Log.h"

struct Downloader::State {};

Downloader::Downloader(Timing) {}
Downloader::~Downloader() = default;
void Downloader::Start(DownloadTask) { NOT_BUILT("Downloader"); }
void Downloader::Cancel(const std::string&) {}
