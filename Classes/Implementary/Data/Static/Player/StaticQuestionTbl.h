// The quiz of the winning-streak event.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

// One row is one question with its options, its answer and a reward. The answer is kept as a
// string id, not as a place among the options, so the options can be reordered freely. If an
// option gets another string id, the answer must follow, or no option matches it.
class StaticQuestion final : public Row<StaticQuestion> {
    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");
    COLUMN(EStringId, title_id, "QuestionTitleID");
    COLUMN(IntList, option_ids, "QuestionStrID");
    COLUMN(EStringId, answer_id, "AnswerStrID");  // one of the options
    COLUMN(int, reward_id, "RewardID");
};

class StaticQuestionTbl final : public RowTable<StaticQuestion> {
public:
    StaticQuestionTbl() : RowTable({.tag = "StaticQuestionTbl"}) {}
    static StaticQuestionTbl* SharedStaticQuestionTbl();

    const StaticQuestion* static_question(int id) const { return Find(id); }
    const Rows& static_questions() const { return rows(); }
    int static_questions_size() const { return size(); }
};
