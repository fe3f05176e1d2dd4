#include "Shared/GPPC/CodeVerifier.h"

#include <openssl/sha.h>

#include <fstream>

#include "Core/SafeBase64.h"

namespace {

std::string Encoded(const std::string& bytes) {
    std::string text;
    SafeBase64::Encode(bytes, text);
    return text;
}

}  // namespace

std::optional<std::string> GenerateCodeVerifier_GooglePC(const char* source) {
    std::string bytes(32, '\0');
    if (!std::ifstream(source, std::ios::binary).read(bytes.data(), std::ssize(bytes))) return std::nullopt;
    return Encoded(bytes);
}

std::string CodeChallenge_GooglePC(const std::string& verifier) {
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(verifier.data()), verifier.size(), digest);
    return Encoded({std::begin(digest), std::end(digest)});
}
