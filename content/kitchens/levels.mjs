// The levels of a kitchen, and the prices of its upgrades: each costs what the levels before it have paid.
export const LEVELS = 12;
const GRADES = [0, 1, 2];
const [COINS, LOVE, DISHES, COMBOS] = [1, 2, 3, 4], [TIME, GUESTS] = [1, 2];

// Objective and limit by level and grade. Grades that ask for coins are those that need the upgrades.
const GOALS = [
  [[COINS, GUESTS], [DISHES, TIME], [COINS, TIME]], [[DISHES, GUESTS], [COINS, TIME], [LOVE, GUESTS]],
  [[COINS, TIME], [LOVE, TIME], [COINS, GUESTS]], [[LOVE, GUESTS], [COINS, TIME], [COMBOS, GUESTS]],
  [[COINS, GUESTS], [COMBOS, TIME], [COINS, TIME]], [[DISHES, TIME], [COINS, GUESTS], [LOVE, TIME]],
  [[COMBOS, GUESTS], [DISHES, GUESTS], [COINS, TIME]], [[COINS, GUESTS], [LOVE, GUESTS], [DISHES, TIME]],
  [[LOVE, TIME], [COINS, TIME], [COINS, GUESTS]], [[COINS, TIME], [DISHES, TIME], [COMBOS, TIME]],
  [[DISHES, GUESTS], [COINS, GUESTS], [LOVE, GUESTS]], [[COINS, TIME], [LOVE, TIME], [COINS, TIME]],
];
const REWARDS = { gems: 316001, moreGems: 316002, booster: 316003, otherBooster: 316004 };

// A rule is a set of: no guest gone 1, no bin 2, nothing burnt 4, no wrong dish 8, numbered as the table does.
function ruleOf(kitchen, level, grade) {
  if (grade === 0) return level === 7 ? 0 : level === 9 ? 1 : level === 11 ? 2 + kitchen.chapter % 2 : 0;
  if ((level + grade) % 2 || level < 3) return 0;
  return 1 + (kitchen.chapter * 5 + level * 3 + grade) % (grade === 1 ? 8 : 14);
}

/** Second levels come one by one through the first grades, third ones through the higher grades. */
function schedule(kitchen) {
  const items = [...kitchen.foods, ...kitchen.machines].filter(item => item.levels > 1 && !item.shares)
    .slice().sort((a, b) => a.from - b.from || (a.kind === b.kind ? 0 : a.number - b.number));
  const spread = (level, first, last) => items.map((item, i) =>
    ({ item, level, stage: Math.max(item.from + level - 1, Math.round(first + (last - first) * i / (items.length - 1))) }));
  return [...spread(2, 2, LEVELS), ...spread(3, LEVELS + 1, LEVELS + 6)];
}

export function levelsOf(kitchen) {
  const upgrades = schedule(kitchen);
  const targetsAt = (level, stage) => upgrades.filter(u => u.stage <= stage && u.item.from <= level);
  const levelOf = (targets, item) => Math.max(1, ...targets.filter(u => u.item === (item.shares ?? item)).map(u => u.level));

  function grade(level, index, isHard) {
    const stage = isHard ? LEVELS + 6 : level + 3 * index, along = (level - 1) / (LEVELS - 1);
    const targets = targetsAt(level, stage), open = kitchen.dishes.filter(dish => dish.from <= level);
    const worths = open.map(dish => dish.foods.reduce((sum, food) => sum + food.worthAt(levelOf(targets, food)), 0));
    const orders = isHard ? 24 : 8 + Math.round(5 * along) + index + (kitchen.city - 1 && +(level > 3));
    const dishes = isHard ? 46 : Math.round(orders * (1.5 + 0.45 * along + 0.1 * index));
    const income = Math.round(dishes * worths.reduce((a, b) => a + b) / worths.length);
    const [objective, limit] = isHard ? [DISHES, TIME] : GOALS[level - 1][index];
    const pace = kitchen.pace[0] + (kitchen.pace[1] - kitchen.pace[0]) * Math.min(1, (stage - 1) / (LEVELS + 5));
    const five = number => Math.floor(number / 5) * 5;
    const goal = { [COINS]: five(income * (0.86 + 0.03 * index)), [LOVE]: orders - 2 + (limit === GUESTS), [DISHES]: dishes - (limit === GUESTS ? 2 : 3),
      [COMBOS]: five(kitchen.combos[2] * Math.floor(dishes / 5) * 0.4) }[objective];
    const best = targets.filter(u => u.level === levelOf(targets, u.item));
    const preferred = index === 2 ? best.findLast(u => u.item.kind === 'food') : null;
    return {
      GetKey: +(!isHard && index === (level === 6 ? 1 : 0)), GetPhoto: 0, GetExp: 8 + 2 * kitchen.chapter + level + 4 * index, StartTime: 1,
      WaitingTime: Math.round(46 - 5 * along - 3 * index), RecoverTime: index < 2 ? 5 : 4,
      ObjectiveType: objective, Objective: goal, LimitType: limit, Limit: isHard ? 130 : limit === GUESTS ? orders : Math.max(45, five(dishes * pace + 12)),
      ConditionType: isHard ? 7 : ruleOf(kitchen, level, index), RoleIds: [],
      Incomes: income, PrefabIncomes: income, FoodsSize: dishes, MissionsSize: orders, CellMaxSize: level + index < 5 ? 2 : 3,
      SrcIds: [], SrcAddIds: index === 1 && level % 4 === 0 ? [open.at(-1).id] : [],
      TargetsIds: best.map(u => u.item.shopItem(u.level)), PreferIds: preferred && level % 3 === 0 ? [preferred.item.shopItem(preferred.level)] : [],
      MoveTime: 2, MissionTime: index < 2 ? 4 : 3, Appear: +(pace * dishes / orders * (limit === GUESTS ? 0.8 : 0.6)).toFixed(1),
      ReviveTimes: isHard || level < 6 ? 0 : index === 2 && level === LEVELS ? 2 : +(index === 2), FailedReference: 3, KeepTimeOffsets: -index,
      LevelReward: isHard ? 0 : [level % 4 ? 0 : level % 8 ? REWARDS.booster : REWARDS.otherBooster, level % 2 ? REWARDS.gems : 0, level % 3 ? REWARDS.gems : REWARDS.moreGems][index],
      LevelsFlowParams: [], LevelsKParams: [], DifficultyMinus: [],
    };
  }
  const levels = Array.from({ length: LEVELS + 1 }, (_, i) => GRADES.map(index => i < LEVELS ? grade(i + 1, index) : grade(LEVELS, 0, true)));

  // First grades pay for all second levels, with a little to spare.
  const seconds = upgrades.filter(u => u.level === 2), paid = levels.slice(0, LEVELS).map(grades => grades[0].Incomes);
  let spent = 0;
  for (const [i, upgrade] of seconds.entries()) {
    const affordable = later => 0.9 * paid.slice(0, later.stage - 1).reduce((a, b) => a + b) - spent;
    const price = Math.min(...seconds.slice(i).map(later => affordable(later) / seconds.slice(i).filter(u => u.stage <= later.stage).length));
    upgrade.item.prices = [0, Math.floor(price / 5) * 5, Math.round(price * 0.24) * 10];
    spent += upgrade.item.prices[1];
  }
  return levels;
}
