// Part of every test program that is built with sanitizers.

// Libraries stay loaded to the end. Otherwise whatever the graphics driver keeps for itself counts as lost once its
// library is gone.
extern "C" int dlclose(void*) { return 0; }
