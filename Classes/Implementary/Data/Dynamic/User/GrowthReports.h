// Reports the player's state to the growth engine, and keeps the two rows of coefficients by which the engine
// adapts levels and rewards to the player.
#pragma once

#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"

class ChapterInfo;
class GrowthResource;
class LabelInfo;
class LevelK;
class RewardK;

class GrowthReports {
public:
    // --- The way through the game's first screens. Steps up to 13 count once in a run, and only in order.
    bool StepCurGameProgress(int step);
    static int GameProgress2FeatureParamValue(int step);
    bool IsGameProgressOneLevelEnter() const { return cur_game_progress_ > 3; }

    // --- Part of several reports: the labels by which the engine treats this player
    static GrowthValues CurLabels();

    // --- Resources
    void CollectResourceSinkFeature(ChapterInfo* chapter);
    void ProductResource(const GrowthResource* resource, float amount);
    void ConsumeResource(const GrowthResource* resource, float amount);

    // --- Whether the live team expects this player to leave, and to spend. Looked up once in a run.
    bool IsMarkPredictionChurn();
    bool IsMarkPredictionSpend();
    int GetCurPredictionChurnGrowthFeatureParam() { return IsMarkPredictionChurn() ? 0 : 1; }
    int GetCurPredictionSpendGrowthFeatureParam() { return IsMarkPredictionSpend() ? 0 : 1; }
    void CheckPredictionResultSend();

    // --- Coefficients. If no row fits, the last choice stays.
    void CheckCurLevelK();
    void CheckCurRewardK();
    const LevelK* GetCurLevelK() const { return cur_level_k_; }
    const RewardK* GetCurRewardK() const { return cur_reward_k_; }
    void SetUserCurLabel(LabelInfo* label);

    // --- Prompts to download content
    void ResourceDownloadMenuPop(int id, int kind, int extra);  // `id`: a chapter or map
    void ResourceDownloadMenuHandle(bool accepted);
    void ResourceLoadingMenuPop();
    void ResourceDownloadStart(int a, int b);
    void ResourceDownload(int a, int b);
    void ResourceDownloadError(int code);

    int cur_game_progress_ = 0;
    int prediction_churn_mark_ = 0, prediction_spend_mark_ = 0;  // 0 not asked, 1 yes, 2 no
    const LevelK* cur_level_k_ = nullptr;                        // owned by its table, as is cur_reward_k_
    const RewardK* cur_reward_k_ = nullptr;
};
