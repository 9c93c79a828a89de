#pragma once

#include <signal.h>
#include <sys/resource.h>

/// No file can grow beyond this size: the disk is full.
class FullDisk {
public:
    explicit FullDisk(rlim_t size) {
        getrlimit(RLIMIT_FSIZE, &_before);
        _handler = signal(SIGXFSZ, SIG_IGN);
        const rlimit limit{size, _before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &_before);
        signal(SIGXFSZ, _handler);
    }

private:
    rlimit _before{};
    sighandler_t _handler;
};
