/*
 * Steers the host's web page with one-way calls and hears back on two paths: a script's result
 * comes through a numbered callback, while the page's own messages go to a listener kept in a
 * slot.
 */
#include "Platform/Native/QORWebViewController.h"

#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/PlatformCallbackManager.h"

using namespace host_facts;

void QORWebViewController::OpenWithURLString(const std::string& url, bool flag) {
    Tell(kWebView, "openWithURLString", url, flag);
}
void QORWebViewController::Close() { Tell(kWebView, "close"); }

void QORWebViewController::RunScript(const std::string& script,
                                     std::function<void(int, const std::string&)> done) {
    // The bound number travels as the last argument and must come back with the answer. It has no
    // time limit, so without an answer `done` stays stored and never runs.
    Tell(kWebView, "runScript", script, PlatformCallbackManager::BindCallback([done](const Value& answer) {
             if (done) done(answer["error_code"].AsInt(), answer["err"].AsText());
         }));
}

void QORWebViewController::SetScriptCallback(std::function<void(const std::string&)> listener) {
    Slot::Kept(Entry::WebScript, std::move(listener));
}
