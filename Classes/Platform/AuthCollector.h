// Tells the growth engine how look-ups of older accounts end.
#pragma once

class AuthCollector {
public:
    static void CollectGetOldUser(int index, int error_code);
    static void CollectGetOldStorage(int error_code);
};
