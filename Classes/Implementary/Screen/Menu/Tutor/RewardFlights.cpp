#include "Implementary/Screen/Menu/Tutor/RewardFlights.h"

#include "engine/base/Log.h"

void RewardFlights::BindFlights(Node*) { NOT_BUILT("flying rewards"); }
float RewardFlights::RefreshGetAni(int amount, Node* source, Node* target, int picture, Callback on_start,
                                   OnStepOf on_step, Callback on_end, Vec2 offset) {
    Run(on_end);
    return {};
}
float RewardFlights::RefreshGetAniNoShowNum(int amount, Node* source, Node* target, int picture,
                                            Callback on_start, OnStepOf on_step, Callback on_end) {
    Run(on_end);
    return {};
}
float RewardFlights::RefreshGemGetAni(int amount, Node* source, int picture, Callback on_start,
                                      OnStep on_step, Callback on_end) {
    Run(on_end);
    return {};
}
float RewardFlights::RefreshCoinGetAni(int amount, Node* source, int picture, Callback on_start,
                                       OnStep on_step, Callback on_end) {
    Run(on_end);
    return {};
}
float RewardFlights::RefreshPiggyGetAni(int amount, Node* source, Callback on_end) {
    Run(on_end);
    return {};
}
float RewardFlights::RefreshElementGetAni(ActivityInfo* activity, int amount, Node* source, int picture,
                                          Callback on_start, OnStep on_step, Callback on_end, int tag,
                                          bool highlight_at_start, bool highlight_off_at_end) {
    Run(on_end);
    return {};
}
float RewardFlights::RefreshPropGetAni(int prop, int amount, Callback on_end, Node* source) {
    Run(on_end);
    return {};
}
float RewardFlights::RefreshEnergyGetAni(int amount, Callback on_end, Node* source) {
    Run(on_end);
    return {};
}
float RewardFlights::RefreshExpGetAni(int amount, Callback on_end, Node* source) {
    Run(on_end);
    return {};
}
float RewardFlights::RefreshCostumeCouponElementGetAni(int amount, Callback on_end, Node* source) {
    Run(on_end);
    return {};
}
float RewardFlights::RefreshComeoverDialGetAni(int amount, Callback on_end, Node* source) {
    Run(on_end);
    return {};
}
float RewardFlights::RefreshAmazonGetAni(int amount, Callback on_end, Node* source) {
    Run(on_end);
    return {};
}
float RewardFlights::ShowToolsGetAni(int amount, Callback on_end, Node* source) {
    Run(on_end);
    return {};
}
bool RewardFlights::RefreshLoseAni(int amount, Node* node, Callback on_start, OnStepOf on_step,
                                   Callback on_end) {
    Run(on_end);
    return {};
}
bool RewardFlights::RefreshGemLoseAni(int amount, Callback on_start, OnStep on_step, Callback on_end) {
    Run(on_end);
    return {};
}
bool RewardFlights::RefreshCoinLoseAni(int amount, Callback on_start, OnStep on_step, Callback on_end) {
    Run(on_end);
    return {};
}
bool RewardFlights::RefreshItemLoseAni(int change, int current, Node* node, Callback on_start,
                                       std::function<void(int count)> on_shown, Callback on_end) {
    Run(on_end);
    return {};
}
