// The store's real-name service: who plays, and what a minor may still play and pay. Amounts are prices.
#pragma once

#include <functional>
#include <string>

class RealNameService {
public:
    using RealNameAnswer = std::function<void(bool success, const std::string& message, int error)>;

    static std::string GetRealNameAntiaddictionPath();
    bool IsEnableAntiAddiction() const;  // looks only at the store; AntiAddictionManager also at the player

    // --- Registration
    void RegOnAntiAddiction(const std::string& name, const std::string& identity_number, RealNameAnswer done);
    void LoginOutOnAntiAddiction(RealNameAnswer done = {});
    bool IsLoggedOutOnAntiAddiction() const { return is_logged_out_; }  // the last logout's result
    bool IsRegOnAntiAddiction() const;
    bool IsAdultOnAntiAddiction() const;
    int GetAntiAddictionUserType() const;  // 0: an adult
    std::string GetAntiAddictionUserId() const;
    // The store's own dialog. Without one everybody counts as certified.
    bool IsMerrowRealNameCertification() const;
    void MerrowRealNameCertification(std::function<void(bool certified, int value)> done);

    // --- Limits. Without a service everything may be paid, and each number is 50000.
    bool CanPayOnAntiAddiction(float amount) const;
    void ReportPayOnAntiAddiction(float amount);
    int MaxAmountOnAntiAddiction() const;
    int LeftAmountOnAntiAddiction() const;
    int MaxTimeOnAntiAddiction() const;
    int LeftTimeOnAntiAddiction() const;

    // --- Of other platforms; here they never answer
    void InitAntiAddication(RealNameAnswer) {}
    void LoginAntiAddiction(const std::string& user_id, RealNameAnswer) {}

protected:
    void ListenToRealNames() { AwaitLogout({}); }

private:
    void AwaitLogout(RealNameAnswer done);

    bool is_logged_out_ = false;
};
