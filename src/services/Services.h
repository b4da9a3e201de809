#pragma once

#include "engine/core/Handle.h"

#include <memory>

namespace Engine {
class Awaitable;
class SceneObject;
} // namespace Engine

namespace GameCore {
struct ServicesSettings;
}

/// How the application starts the kit, ads, analytics, attribution and the store billing.
namespace GameCore::Services {

/// Creates all their components below a new object at the top of the stage, and starts the SDKs that need no
/// profile. They implement `IAdvertising`, `IMetrics` and `IPurchaseFlow`, and need what the backend client
/// needs, an `IGameShell` and the interfaces in `services/sdk`.
Engine::Handle<Engine::SceneObject> Create(ServicesSettings settings);

/// Activates AppMetrica and starts the kit, both with the profile's user id:
///
///     co_yield Services::StartKit();
///
/// The wait ends when the kit is initialised, or after 10 s: the game can be played without it.
std::shared_ptr<Engine::Awaitable> StartKit();

/// Opens the application's page in the platform's store.
void GoToMarket(bool fromOutside = false);

} // namespace GameCore::Services
