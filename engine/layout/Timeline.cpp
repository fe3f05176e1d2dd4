#include "engine/layout/Timeline.h"

#include "engine/base/Log.h"

struct Timeline::Data {};
struct Timeline::Bound {};

Timeline::Timeline(std::shared_ptr<const Data> data) : data_(std::move(data)) {}
Timeline::~Timeline() = default;

void Timeline::Bind(Node* root) {}
void Timeline::PlayFrom(int frame, bool loop) { done_ = true; }
void Timeline::PoseAt(int frame) { frame_ = static_cast<float>(frame); }
void Timeline::Play(int first, int last, bool loop) { done_ = true; }
bool Timeline::Play(const std::string& range, bool loop) { return false; }
bool Timeline::HasRange(const std::string& range) const { return false; }
int Timeline::FirstFrame(const std::string& range) const { return -1; }
int Timeline::LastFrame(const std::string& range) const { return -1; }
void Timeline::StopPlaying() { playing_ = false; }
int Timeline::Frames() const { return 0; }
void Timeline::Start(Node* target) { Action::Start(target); }
bool Timeline::Step(float dt) { return false; }
Ref<Action> Timeline::Clone() const { return Make<Timeline>(data_); }
void Timeline::Pose(float frame) {}
