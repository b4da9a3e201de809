#pragma once

#include <stdexcept>
#include <string>

namespace Standin {

/// Thrown by a rule to undo the request and answer it with an inner code.
class Refusal : public std::runtime_error {
public:
    enum Code {
        TokenRejected = 400,
        UnknownSignIn = 401,
        Forbidden = 403,
        NameTaken = 412,
        Malformed = 422,
        InvalidRegToken = 651,
        CannotAfford = 700,
        Locked = 701,
        NotAvailable = 702,
        UpgradeRunning = 780,
        NoSuchUpgrade = 781,
        UpgradeAtLimit = 782,
        UpgradeNotReady = 784,
    };

    Refusal(Code reason, const std::string& text) : runtime_error(text), code(reason) {}

    const Code code;
};

inline void Require(bool condition, Refusal::Code code, const char* text) {
    if (!condition) throw Refusal(code, text);
}

} // namespace Standin
