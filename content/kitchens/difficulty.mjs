// The cells that make a grade easier or harder for its player. The diner's rows follow the same rules.
const COINS = 1, COMBOS = 4;

/** `most` is the highest goal that the grade's orders allow: even its hardest form must stay within it. */
export function difficultyOf({ objective, goal, most }) {
  const wanted = objective === COINS || objective === COMBOS ? 2 * Math.ceil(goal / 40) : +(goal >= 10);
  const shift = Math.max(0, Math.min(wanted, most - goal));
  return {
    // What is added to the player's "levels flow", which makes levels harder when high and easier when low: for a
    // win, a win in a row, a failure, a failure in a row, a quit, a quit in a row, a revival, and three kinds of
    // boosters.
    LevelsFlowParams: [1, 0, -2, -1, -1, 0, -1, 0, 0, 0],
    // The two ends of what is added to goal, limit, patience and the time between guests. Most players stand in the
    // middle, where the ends cancel.
    LevelsKParams: [0 - shift, shift, 0, 0, -2, 2, 0, 0],
    // Each entry allows one more guest, or the time for one, after that many failures: 1 more after the first, 3
    // after the second.
    DifficultyMinus: [1, 2, 2, 3, 3, 4, 4, 5, 5, 6, 6, 7, 7, 8, 8],
  };
}

export const FIXED_DIFFICULTY = { LevelsFlowParams: [], LevelsKParams: [], DifficultyMinus: [] };
