// A request that one player sends another through the social network. Its message tells its kind.
#pragma once

#include <string>

struct FacebookRequest {
    static constexpr char kSendsEnergy[] = "Send an energy to you";
    static constexpr char kAsksForEnergy[] = "I’m out of energy, could you please send me one?";

    bool isReceivedEnergyMessage() const { return message == kSendsEnergy; }
    bool isSendEnergyRequestMessage() const { return message == kAsksForEnergy; }

    std::string id, created_time, message;
    std::string app_category, app_link, app_name, app_id;
    std::string from_name, from_id, to_name, to_id;
};
