#include "engine/video/FFmpeg.h"

#include <dlfcn.h>

#include <string>

#include "runtime/Exception.h"

namespace Engine {

const FFmpeg& FFmpeg::Get() {
    static const FFmpeg functions;
    return functions;
}

// A library's handle also finds what those libraries offer that it needs itself. The versions are the
// headers', whose records the decoder reads.
void* FFmpeg::Find(const char* name) {
    for (const char* file : {"libavformat.so." AV_STRINGIFY(LIBAVFORMAT_VERSION_MAJOR),
                             "libswscale.so." AV_STRINGIFY(LIBSWSCALE_VERSION_MAJOR)}) {
        void* library = dlopen(file, RTLD_LAZY | RTLD_LOCAL);
        if (!library)
            throw Runtime::NotSupportedException(std::string("Videos cannot be played: ") + dlerror());
        if (void* function = dlsym(library, name)) return function;
    }
    throw Runtime::NotSupportedException(std::string("Videos cannot be played: FFmpeg has no ") + name);
}

}  // namespace Engine
