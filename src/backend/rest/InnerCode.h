#pragma once

/// The values of `StateMain.error` that the client acts on.
namespace GameCore::Net::Rest::InnerCode {

/// Not the backend's: a callback gets it for a response that isn't an answer, such as status 502.
inline constexpr int BadResponse = -1;

inline constexpr int Success = 0;
inline constexpr int TokenRejected = 400;
inline constexpr int MustQuit = 402;
inline constexpr int AccountExists = 407;
inline constexpr int InternalError = 500;
inline constexpr int OldVersion = 600;
inline constexpr int OldBuild = 602;
inline constexpr int NoRegToken = 650;
inline constexpr int InvalidRegToken = 651;
inline constexpr int UpgradeNotReady = 784;

/// Whether the code says that the client's view of its upgrades is out of date.
constexpr bool IsStaleUpgrade(int code) { return code >= 780 && code <= 785 && code != UpgradeNotReady; }

} // namespace GameCore::Net::Rest::InnerCode
