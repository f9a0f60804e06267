// Part of every test program that is built with sanitizers.

// Libraries stay loaded to the end. Otherwise whatever the graphics driver keeps for itself counts as lost once its
// library is gone.
extern "C" int dlclose(void*) { return 0; }

// So that a test hears of its end and can tell what it was doing.
extern "C" const char* __asan_default_options() { return "abort_on_error=1"; }
