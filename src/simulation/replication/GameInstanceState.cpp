/*
 * Holds the instantiations of the state templates that the header declares extern.
 */
#include "simulation/replication/GameInstanceState.h"

GAME_INSTANCE_STATES()
