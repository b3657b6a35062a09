// Sanitizers: how a checked program is watched. The environment (ASAN_OPTIONS…) can still overrule it.
#if __has_feature(address_sanitizer)

// A report of "ILL on unknown address" means a null, misaligned or overflowing pointer, at the first line of
// its stack. Freed pages stay with the process, and freed memory is used again sooner: the system's work for
// fresh pages took a fifth of all time.
extern "C" const char* __asan_default_options() {
  return "detect_leaks=1:halt_on_error=1:strict_string_checks=1:handle_sigill=1:max_uar_stack_size_log=16:"
         "allocator_release_to_os_interval_ms=-1:quarantine_size_mb=32:malloc_context_size=12:"
         "external_symbolizer_path=/usr/bin/llvm-symbolizer-19";
}

extern "C" const char* __ubsan_default_options() {
  return "halt_on_error=1:print_stacktrace=1";
}

extern "C" const char* __lsan_default_options() {
  return "print_suppressions=0";
}

// These libraries keep caches until the process ends, which are no leaks.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libfontconfig\n"
         "leak:libcairo\n"
         "leak:libpango\n"
         "leak:libgallium\n"
         "leak:libglib-2.0\n"
         "leak:swrast_dri\n"
         "leak:libEGL\n"
         "leak:libGLX\n"
         "leak:libdbus\n"
         "leak:libsrt\n";
}

#endif
