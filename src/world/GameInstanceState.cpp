#include "world/GameInstanceState.h"

GAME_INSTANCE_STATES()
