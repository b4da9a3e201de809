/*
 * Leaves a trace in the environment when its static initialiser runs.
 */
#include <cstdlib>

static const int registered = setenv("LOWER_CLASS", "there", 1);
