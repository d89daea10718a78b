// What the address sanitizer's leak check asks the test program.

extern "C" const char* __lsan_default_options() {
    return "print_suppressions=0";
}

// Fontconfig finds its own memory by offsets, which the check can't follow.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig\n";
}
