/*
 * Hashes the bytes of the text in one OpenSSL call and spells out the digest in hexadecimal.
 */
#include "tools/MD5Util.h"

#include <array>
#include <openssl/evp.h>
#include <stdexcept>

namespace GameCore::Tools::MD5Util {

std::string GetMD5(std::string_view text) {
    std::array<unsigned char, 16> digest;
    if (!EVP_Digest(text.data(), text.size(), digest.data(), nullptr, EVP_md5(), nullptr)) {
        throw std::runtime_error("MD5 is not available");
    }
    std::string digits;
    for (const unsigned char byte : digest) {
        // The upper four bits come first: a byte of 0x3a gives "3", then "a".
        digits += "0123456789abcdef"[byte >> 4];
        digits += "0123456789abcdef"[byte & 15];
    }
    return digits;
}

} // namespace GameCore::Tools::MD5Util
