/*
 * Keeps each started exit view in a table under its spawn id, from onStart until onDestroy removes
 * it again.
 */
#pragma once

#include "app/match/objects/MapObjectController.h"

namespace GameCore {

class ExitController final : public MapObjectController {
public:
    static const Engine::FieldTable fields;
    static inline ViewTable<ExitController> exits;

    void exit(Data::Exit& v);

private:
    void onStart() override { exits[spawnId()] = this; }
    void onDestroy() override { exits.erase(spawnId()); }
};

} // namespace GameCore
