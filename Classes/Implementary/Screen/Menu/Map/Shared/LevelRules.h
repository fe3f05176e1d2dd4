// What a grade asks for: goal, limit and rule, each with a tip behind a tap. The layout's part is
// "level-rules".
#pragma once

class LevelInfo;
class Node;

void ShowLevelRules(Node* block, const LevelInfo& level, int grade);
// A hard level shows its rules alone, one beside the other: "Image_condition1" to "Image_condition3".
void ShowHardLevelRules(Node* block, const LevelInfo& level, int grade);
void HideRuleTips(Node* block);
