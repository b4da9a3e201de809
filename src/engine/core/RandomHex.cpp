/*
 * Turns secure random bytes into hexadecimal text, one digit per byte, and builds a UUID by
 * overwriting the fixed positions.
 */
#include "engine/core/RandomHex.h"

#include "engine/core/Random.h"

#include <vector>

namespace Engine {

std::string RandomHexDigits(std::size_t count) {
    std::vector<std::byte> bytes(count);
    FillWithSecureRandom(bytes);
    std::string digits;
    for (const std::byte random : bytes) digits += "0123456789abcdef"[std::to_integer<int>(random) % 16];
    return digits;
}

std::string RandomUuid() {
    std::string uuid = RandomHexDigits(36);
    for (const int hyphen : {8, 13, 18, 23}) uuid[hyphen] = '-';
    uuid[14] = '4';
    // Keeps two random bits: 'e' is 14, and 14 % 4 = 2 selects 'a'.
    uuid[19] = "89ab"[std::stoi(uuid.substr(19, 1), nullptr, 16) % 4];
    return uuid;
}

} // namespace Engine
