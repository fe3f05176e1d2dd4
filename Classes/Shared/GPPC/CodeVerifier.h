// The random texts of a sign-in by OAuth with PKCE: 43 characters that are safe in an address.
#pragma once

#include <optional>
#include <string>

// Empty if the system's secure random source can't be read: no weaker one takes its place.
std::optional<std::string> GenerateCodeVerifier_GooglePC(const char* source = "/dev/urandom");
std::string CodeChallenge_GooglePC(const std::string& verifier);  // by the method S256
