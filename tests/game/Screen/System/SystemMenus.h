// The game on its map, with the ways into the settings and the mail box.
#pragma once

#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/Doors.h"
#include "tests/game/Platform/OnChannel.h"

class SystemMenus : public OnChannel {
protected:
    ~SystemMenus() override { FeatureList::on_event = {}; }

    bool StartOn(const std::string& channel) { return OnChannel::StartOn(channel) && ClearTheMap(); }
    // Closes the chapter screen, or whatever else has opened by itself.
    bool ClearTheMap() {
        for (int tries = 0; tries < 5 && CurrentScreen()->IsCurUIShow(); ++tries) {
            CurrentScreen()->CloseAllUI();
            Play(2);
        }
        return !CurrentScreen()->IsCurUIShow();
    }

    // Closes all pop-ups as a player would, so that the HUD comes in.
    bool ReachTheHud() { return Script("ledger\nwait for Image_friend_icon"); }

    bool OpenSettings() { return ::OpenSettings() && Script("wait for Panel_setting\nwait 1"); }
    // Waits for a message with this text, and closes it.
    bool Says(const std::string& words) {
        return Script("wait for \"" + words + "\"\nwait 1\nback\nwait for no \"" + words + "\"\nwait 0.5");
    }
    bool Says(EStringId text) { return Says(Texts().str(text)); }

    // The parameter's values in the reports of this feature, from now on.
    static std::shared_ptr<std::string> Reports(int feature, int param) {
        const auto seen = std::make_shared<std::string>();
        FeatureList::on_event = [=](int reported, const GrowthTexts& values) {
            for (const auto& [id, value] : values)
                if (reported == feature && id == param) *seen += value + " ";
        };
        return seen;
    }
};
