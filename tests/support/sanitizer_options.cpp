/// Keeping where each piece of memory was taken costs a seventh of the tests' time. When one of them reports
/// misused memory, run it again with ASAN_OPTIONS=malloc_context_size=30.
extern "C" const char* __asan_default_options() { // NOLINT
    return "malloc_context_size=1";
}
