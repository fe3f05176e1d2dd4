#include "engine/run/App.h"

namespace {

class AppDelegate : public App {
public:
    bool Launch() override { return true; }
    void EnterBackground() override {}
    void EnterForeground() override {}
    void SizeChanged(int, int) override {}
    void Close() override {}
};

}  // namespace

extern "C" App* CreateApp() {
    static AppDelegate app;
    return &app;
}
