#pragma once

#include <signal.h>
#include <sys/resource.h>

/// No file can grow beyond the size, for as long as it lives.
class SmallDisk {
public:
    explicit SmallDisk(rlim_t size) : _previousHandler(signal(SIGXFSZ, SIG_IGN)) {
        getrlimit(RLIMIT_FSIZE, &_previous);
        const rlimit limit{size, _previous.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~SmallDisk() {
        setrlimit(RLIMIT_FSIZE, &_previous);
        signal(SIGXFSZ, _previousHandler);
    }
    SmallDisk(const SmallDisk&) = delete;

private:
    rlimit _previous;
    const sighandler_t _previousHandler;
};
