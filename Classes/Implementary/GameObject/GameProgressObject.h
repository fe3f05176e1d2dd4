// The clock over a food that is being made or is about to burn: a dial that fills, between a picture behind
// and one in front. Pictures are numbers of the resource table; 0 leaves one out.
#pragma once

#include "Implementary/GameObject/GameObject.h"

class Progress;
class Sprite;

class GameProgressObject : public GameObject {
public:
    void InitProgressObj(Node* holder, int dial_id, int front_id, int back_id);
    void RefreshBg(int res_id) { RefreshLayer(back_, res_id, -1); }
    void RefreshFg(int res_id) { RefreshLayer(front_, res_id, 1); }
    void RefreshProgress(int res_id);

    void RunTimer(float secs, Callback done);  // from 0; an earlier run ends without its callback
    void ResetTimer();
    void PauseTimer();  // also pauses the holder's actions
    void ResumeTimer();
    void SetTimerVisible(bool visible);
    bool IsTimerVisible() const;
    Progress* timer() const;

    void StopAll() override;
    void Clear() override;
    void CopyFrom(const Object* other) override;

private:
    void RefreshLayer(Weak<Node>& layer, int res_id, int order);

    Weak<Node> back_, dial_, front_;  // children of the holder
};
