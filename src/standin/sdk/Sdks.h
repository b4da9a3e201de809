#pragma once

#include "standin/sdk/AdNetwork.h"
#include "standin/sdk/PlatformServices.h"
#include "standin/sdk/Store.h"
#include "standin/sdk/Trackers.h"

namespace Standin {

/// A stand-in for every interface in `services/sdk`. They are in force while this object exists, which must
/// outlive the stage. Their public members script their answers.
struct Sdks {
    CallList calls;

    AdNetwork ads{calls};
    Store store{calls};
    AppsFlyer appsFlyer{calls};
    Tenjin tenjin{calls};
    AppMetrica appMetrica{calls};
    Firebase firebase{calls};
    Facebook facebook{calls};
    InstallInfo installInfo{calls};
    PlatformSignIn signIn{calls};
    WebView webView{calls};
};

} // namespace Standin
