#pragma once

#include <sys/resource.h>

#include <csignal>
#include <functional>

// Runs `work` while no file can grow beyond `bytes`, as on a full disk.
inline void OnAFullDisk(rlim_t bytes, const std::function<void()>& work) {
    const auto ignored = std::signal(SIGXFSZ, SIG_IGN);
    rlimit limit;
    getrlimit(RLIMIT_FSIZE, &limit);
    const rlimit full = {bytes, limit.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    work();
    setrlimit(RLIMIT_FSIZE, &limit);
    std::signal(SIGXFSZ, ignored);
}
