#include "engine/net/Http.h"

#include "engine/base/Log.h"
#include "engine/scene/Scheduler.h"

void Http::Queue(HttpRequest request, Done done) { Send(std::move(request), std::move(done)); }

void Http::Send(HttpRequest, Done done) {
    NOT_BUILT("Http");
    RunOnMainThread([done = std::move(done)] {
        if (done) done({.error = "not built"});
    });
}

bool OpenUrl(const std::string&) {
    NOT_BUILT("OpenUrl");
    return false;
}
