// One tab or panel of the guild's view.
#pragma once

class GuildView;
class Node;

class GuildPart {
public:
    explicit GuildPart(GuildView& view) : view_(view) {}
    virtual ~GuildPart() = default;
    virtual void Bind(Node* node) = 0;  // once
    virtual void Refresh() {}           // each time that its tab opens
    virtual void Tick() {}              // each frame while its tab is open

protected:
    GuildView& view_;
};
