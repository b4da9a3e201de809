/*
 * Leaves its own trace in the environment before main starts.
 */
#include <cstdlib>

static const int registered = setenv("UPPER_CLASS", "there", 1);
