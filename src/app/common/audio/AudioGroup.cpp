/*
 * Ties the names that a template uses for an AudioGroup to its members, so that mixer group, music
 * flag and clips come from data.
 */
#include "app/common/audio/AudioGroup.h"

#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable AudioGroup::fields = Engine::Describe<AudioGroup>("AudioGroup")
                                                  .Field("mixerGroup", &AudioGroup::mixerGroup)
                                                  .Field("isMusic", &AudioGroup::isMusic)
                                                  .Field("sounds", &AudioGroup::sounds);

} // namespace GameCore
