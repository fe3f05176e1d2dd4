// The random texts of a sign-in by OAuth with PKCE: 43 characters that are safe in an address.
#pragma once

#include <optional>
#include <string>

// None when the system's secure source can't be read; there is no other.
std::optional<std::string> GenerateCodeVerifier_GooglePC(const char* source = "/dev/urandom");
std::string CodeChallenge_GooglePC(const std::string& verifier);  // by the method S256
