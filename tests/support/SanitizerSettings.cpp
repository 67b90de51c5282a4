// What the sanitizers ask the program for; other builds never call it. It stands here and not in the environment so
// that a test program which is started by hand finds the same as ./test --sanitize.
extern "C" {

// The exit code is none of the game's own, which some tests expect.
const char* __asan_default_options() {
  return "exitcode=98:handle_abort=1:check_initialization_order=1:quarantine_size_mb=128";
}
const char* __ubsan_default_options() {
  return "exitcode=98:print_stacktrace=1";
}
const char* __lsan_default_options() {
  return "print_suppressions=0";
}

// What the graphics driver and the window library keep until the end.
const char* __lsan_default_suppressions() {
  return "leak:_dri.so\nleak:libgallium\nleak:libEGL_mesa\nleak:libLLVM\nleak:libSDL2\n";
}

#if defined(__clang__)
#if __has_feature(address_sanitizer)
// A library that has been unloaded has no name any more by which its leaks could be told from ours.
int dlclose(void*) noexcept {
  return 0;
}
#endif
#endif
}
