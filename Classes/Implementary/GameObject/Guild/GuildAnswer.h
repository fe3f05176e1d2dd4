// The callback of one request to the guild service: runs once, with the first answer or when the time is
// over.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>

#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "engine/scene/Scheduler.h"

inline constexpr char kGuildTag[] = "GameGuildManager";

namespace GuildAnswer {

inline constexpr float kListSecs = 5, kCommandSecs = 10;

// The time-out is cancelled when `owner` is destroyed.
template <class... Code>
std::function<void(bool, const std::string&, Code...)> Once(
    const GameGuildManager* owner, std::function<void(bool, const std::string&, Code...)> done, float secs) {
    if (!done) return [](bool, const std::string&, Code...) {};
    const auto caller = std::make_shared<decltype(done)>(std::move(done));
    const auto answer = [caller](bool ok, const std::string& message, Code... code) {
        if (const auto waits = std::exchange(*caller, {})) waits(ok, message, code...);
    };
    static int requests = 0;
    Scheduler::Get().Once(owner, "answer" + std::to_string(++requests), secs,
                          [answer](float) { answer(false, GameGuildManager::kNoAnswer, Code{}...); });
    return answer;
}

}  // namespace GuildAnswer
