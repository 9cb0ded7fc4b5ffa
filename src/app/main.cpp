#include "app/CommandLine.h"

int main(int argc, char** argv) {
    return RunCommandLine({argv + 1, argv + argc}, Edition::Production);
}
