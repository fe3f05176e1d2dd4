// One opening of a pop-up that has several outcomes, or waits for answers that may come after it has gone.
//
//     if (!ShowPopup("EnterOffer", opening_.Outcome())) return false;
//     opening_.Begin(on_close);
//     Buy(opening_.Guard([this, on_bought] { opening_.LeadTo(on_bought), HidePopup(); }));
#pragma once

#include <memory>
#include <utility>

#include "Core/Callback.h"

class Opening {
public:
    void Begin(Callback usual) {
        way_on_ = std::move(usual);
        DropAnswers();
    }
    void LeadTo(Callback instead) { way_on_ = std::move(instead); }
    void Append(Callback then) {
        way_on_ = [first = std::move(way_on_), then = std::move(then)] { Run(first), Run(then); };
    }
    // The pop-up's close callback: ends the opening and takes the way chosen last.
    Callback Outcome() {
        return [this] {
            life_.reset();
            Run(std::exchange(way_on_, {}));
        };
    }
    // Does nothing once this opening has ended, or its view has gone.
    Callback Guard(Callback run) const {
        return [life = std::weak_ptr(life_), run = std::move(run)] {
            if (!life.expired()) Run(run);
        };
    }
    void DropAnswers() { life_ = std::make_shared<bool>(); }  // of all guards so far

private:
    Callback way_on_;
    std::shared_ptr<bool> life_;
};
