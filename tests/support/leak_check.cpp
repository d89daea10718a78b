// What the address sanitizer's leak check asks the test program.

extern "C" const char* __lsan_default_options() {
    return "print_suppressions=0";
}

// Fontconfig finds its own memory by offsets, which the check can't follow. SDL leaves its connection to the
// desktop's messages open.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig\nleak:libdbus\n";
}
