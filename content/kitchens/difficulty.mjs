// The cells by which a grade gives way to its player. The diner's rows follow the same rules.
const COINS = 1, COMBOS = 4;

/** `most` is what the grade's orders yield of its objective: even the hardest goal must stay within it. */
export function difficultyOf({ objective, goal, most }) {
  const wanted = objective === COINS || objective === COMBOS ? 2 * Math.ceil(goal / 40) : +(goal >= 10);
  const shift = Math.max(0, Math.min(wanted, most - goal));
  return {
    // By a win, a win in a row, a failure, a failure in a row, a quit, a quit in a row, and the four kinds of booster.
    LevelsFlowParams: [1, 0, -2, -1, -1, 0, -1, 0, 0, 0],
    // Both ends for goal, limit, patience and the time between guests. Most players stand in the middle, where they cancel.
    LevelsKParams: [0 - shift, shift, 0, 0, -2, 2, 0, 0],
    // Each number is of failures that allow one more guest, or the time for one: 1 after the first, 3 after the second.
    DifficultyMinus: [1, 2, 2, 3, 3, 4, 4, 5, 5, 6, 6, 7, 7, 8, 8],
  };
}

export const FIXED_DIFFICULTY = { LevelsFlowParams: [], LevelsKParams: [], DifficultyMinus: [] };
