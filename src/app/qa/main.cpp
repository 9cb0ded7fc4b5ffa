#include "app/CommandLine.h"
#include "game/debug/DebugHolder.h"

int main(int argc, char** argv) {
    Rerorod::DebugHolder::Install();
    return RunCommandLine({argv + 1, argv + argc}, Edition::Qa);
}
