// The growth editor: a designer looks through what the growth engine knows of this player and how it sorts
// them, forces a sample onto a label, and edits the conditions of labels and solutions. The running engine
// follows at once; the tables can be saved and shared.
//
// It shows and changes the tables' rows, also where an online override is in force.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Implementary/Screen/Editor/ConditionOwner.h"
#include "Implementary/Screen/ViewLogic.h"

class ConditionEditor;

class EditorGrowth final : public ViewLogic {
public:
    explicit EditorGrowth(EViewId id);
    ~EditorGrowth() override;

    void InitView(Node* root) override;
    void RefreshData() override;
    void Open() override;
    void Close() override;

private:
    enum Panel { kFeatures, kSamples, kLabels, kStrategies, kPanels };

    // A line of one of the lists. `tap` runs after the line has been marked as chosen.
    struct Line {
        int id = 0;
        std::string text;
        Color color = kWhite;
        Callback tap;
        Callback button = {};  // for a tap on the line's image, if it has one
    };
    void List(Panel panel, std::string_view list, std::string_view row, std::vector<Line> lines, int* chosen,
              Callback done = {});

    void Enter(Panel panel);
    void Exit(Panel panel);
    Widget* Box(Panel panel) const;

    void RefreshFeatureList();
    void RefreshFeatureDataList();
    void RefreshSampleList();
    void RefreshSampleLabelList();
    void RefreshLabelList();
    void RefreshLabelStrategyList();
    void RefreshStrategyList();
    void RefreshStrategySolutionList();
    // The groups of the chosen label or solution, and a row to add one.
    void RefreshConditionList();

    void ShowStrategy(int strategy, int solution);
    void Save();
    void Share();

    // The ids of the chosen rows; 0: none is chosen.
    int feature_ = 0, sample_ = 0, label_ = 0, strategy_ = 0, solution_ = 0;
    Panel side_ = kFeatures;  // the panel opened last
    ConditionOwner Owner() const;

    Node* root_ = nullptr;
    std::unique_ptr<ConditionEditor> conditions_;
};
