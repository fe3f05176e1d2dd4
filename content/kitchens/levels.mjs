// The levels of a kitchen, and the prices of its upgrades: each costs what the levels before it have paid.
import fs from 'node:fs';
import { difficultyOf, FIXED_DIFFICULTY } from './difficulty.mjs';

export const LEVELS = 12;
// What the automatic player reaches and earns, by chapter, level and grade: see tools/score-kitchens.mjs.
const SCORES = JSON.parse(fs.readFileSync(new URL('scores.json', import.meta.url), 'utf8'));
const SHORTEST_SECS = 45;
const GRADES = [0, 1, 2];
const [COINS, LOVE, DISHES, COMBOS] = [1, 2, 3, 4], [TIME, GUESTS] = [1, 2];

// Objective and limit by level and grade. Grades that ask for coins are those that need the upgrades.
const GOALS = [
  [[COINS, GUESTS], [DISHES, TIME], [COINS, TIME]], [[DISHES, GUESTS], [COINS, TIME], [LOVE, GUESTS]],
  [[COINS, TIME], [LOVE, TIME], [COINS, GUESTS]], [[LOVE, GUESTS], [COINS, TIME], [COMBOS, GUESTS]],
  [[COINS, GUESTS], [COMBOS, TIME], [COINS, TIME]], [[DISHES, TIME], [COINS, GUESTS], [LOVE, TIME]],
  [[COMBOS, GUESTS], [DISHES, GUESTS], [COINS, TIME]], [[COINS, GUESTS], [LOVE, GUESTS], [DISHES, TIME]],
  [[LOVE, TIME], [COINS, TIME], [COINS, GUESTS]], [[COINS, TIME], [DISHES, TIME], [COMBOS, TIME]],
  [[DISHES, GUESTS], [COINS, GUESTS], [LOVE, GUESTS]], [[COINS, GUESTS], [LOVE, TIME], [COINS, TIME]],
];
// The grade of each level that pays its key, and so has to be won in the campaign. If it is for coins, its goal is
// all that steady players reach, as far as the recommended upgrades allow. With a time limit the goal is lower: there,
// slow players gain little from a level that gets easier after each loss.
const KEY_GRADE = level => level === 6 ? 1 : 0;
const REWARDS = { gems: 316001, moreGems: 316002, booster: 316003, otherBooster: 316004 };

const KEEP_EVERY_GUEST = [1, 4, 5, 7, 9, 12, 13];
// The rules of a grade: 1 no guest gone, 2 no bin, 3 nothing burnt, 8 no wrong dish. The other numbers up to 14 stand
// for several of these at once, as in StaticLevelTexts.cpp.
function ruleOf(kitchen, level, grade) {
  if (grade === 0) return level === 7 ? 0 : level === 9 ? 8 : level === 11 ? 2 + kitchen.chapter % 2 : 0;
  if ((level + grade) % 2 || level < 3) return 0;
  if (level === LEVELS) return kitchen.chapter % 2 ? 3 : 8;  // the rush is hard enough without keeping every guest
  return 1 + (kitchen.chapter * 5 + level * 3 + grade) % (grade === 1 ? 8 : 14);
}

// What is left of a rule while nothing in the kitchen can burn. "Nothing burnt" alone becomes "no bin".
const WITHOUT_BURNING = { 3: 2, 4: 1, 6: 2, 7: 5, 11: 8, 12: 9, 14: 10 };
const fittingRule = (kitchen, level, rule) =>
  kitchen.machines.some(machine => machine.keep && machine.from <= level) ? rule : WITHOUT_BURNING[rule] ?? rule;

/** When players are to buy what: second levels one by one in the first grades, third ones in the higher grades. */
function schedule(kitchen) {
  const items = [...kitchen.foods, ...kitchen.machines].filter(item => item.levels > 1 && !item.shares)
    .slice().sort((a, b) => a.from - b.from || (a.kind === b.kind ? 0 : a.number - b.number));
  const spread = (level, first, last) => items.map((item, i) =>
    ({ item, level, stage: Math.max(item.from + level - 1, Math.round(first + (last - first) * i / (items.length - 1))) }))
    .filter(upgrade => level <= upgrade.item.levels);
  return [...spread(2, 2, LEVELS), ...spread(3, LEVELS + 1, LEVELS + 6)];
}

/** A food's third level pays for itself within some ten plays; machines cost as much more, so that the sum stays. */
function priceThirdLevels(kitchen, items, dishesSold) {
  const sum = things => things.reduce((coins, item) => coins + item.prices[2], 0);
  const all = sum(items), foods = items.filter(item => item.kind === 'food'), machines = items.filter(item => item.kind === 'machine');
  for (const food of foods) {
    const uses = kitchen.dishes.flatMap(dish => dish.foods).filter(one => (one.shares ?? one) === food).length;
    const gain = dishesSold * uses / kitchen.dishes.length * (food.worthAt(3) - food.worthAt(2));
    food.prices[2] = Math.min(food.prices[2], Math.max(food.prices[1], Math.round(gain) * 10));
  }
  const factor = (all - sum(foods)) / sum(machines);
  for (const machine of machines) machine.prices[2] = Math.round(machine.prices[2] * factor / 10) * 10;
}

export function levelsOf(kitchen) {
  const upgrades = schedule(kitchen);
  const targetsAt = (level, stage) => upgrades.filter(u => u.stage <= stage && u.item.from <= level);
  const levelOf = (targets, item) => Math.max(1, ...targets.filter(u => u.item === (item.shares ?? item)).map(u => u.level));

  // The foods whose third level players own by this level. In the first kitchen of a city that takes longer: coins
  // are scarce.
  const boughtEarly = level => upgrades.filter(({ item, level: third }) =>
    third === 3 && item.kind === 'food' && item.from <= level - (kitchen.chapter % 3 === 1 ? 7 : 2));

  function grade(level, index, isHard) {
    const stage = isHard ? LEVELS + 6 : level + 3 * index, along = (level - 1) / (LEVELS - 1);
    const isKey = !isHard && index === KEY_GRADE(level);
    const targets = [...targetsAt(level, stage), ...isKey ? boughtEarly(level) : []];
    const open = kitchen.dishes.filter(dish => dish.from <= level);
    const worths = open.map(dish => dish.foods.reduce((sum, food) => sum + food.worthAt(levelOf(targets, food)), 0));
    const [objective, limit] = isHard ? [DISHES, TIME] : GOALS[level - 1][index];
    // A grade that asks for combos has more guests.
    const orders = isHard ? 24 : 10 + Math.round(3 * along) + index + (kitchen.city - 1 && +(level > 3)) + 3 * (objective === COMBOS);
    const dishes = isHard ? 46 : Math.round(orders * (1.5 + 0.45 * along + 0.1 * index));
    const pace = kitchen.pace[0] + (kitchen.pace[1] - kitchen.pace[0]) * Math.min(1, (stage - 1) / (LEVELS + 5));
    const five = number => Math.floor(number / 5) * 5;
    const rule = fittingRule(kitchen, level, isHard ? 7 : ruleOf(kitchen, level, index));
    const secs = isHard ? 130 : Math.max(SHORTEST_SECS + 5, five(dishes * pace + 12));
    const brisk = pace * dishes / orders * (limit === GUESTS || KEEP_EVERY_GUEST.includes(rule) ? 0.85 : 0.7);
    // However fast the cook, the last of the counted guests comes only when the play has lasted long enough.
    const appear = +Math.max(brisk, limit === GUESTS ? SHORTEST_SECS / (orders - 1.5) : 0).toFixed(1);
    // Against the clock there are orders for as many guests as can come.
    const listed = limit === GUESTS || isHard ? orders : Math.ceil(secs / appear), listedDishes = Math.round(dishes * listed / orders);
    const income = Math.round(listedDishes * worths.reduce((a, b) => a + b) / worths.length);
    // People are slower than the automatic player, so a goal is a share of its score that grows through the game.
    const { score = dishes, sure, steady } = SCORES[kitchen.chapter]?.[level - 1][index] ?? {};
    const share = 0.5 + 0.13 * along + 0.06 * index + 0.02 * kitchen.city;
    // The first level is played without upgrades, and forgives a slip.
    const coins = steady ? Math.min(...level === 1 ? [steady * 0.8, sure * 0.9] : [steady * (limit === TIME ? 0.88 : 1.02), sure]) : score * (share + (limit === GUESTS ? 0.08 : 0));
    const goal = isHard ? dishes - 3 : {
      [COINS]: five(coins), [COMBOS]: Math.max(10, five(steady ? steady * 0.75 : score * share)),
      [LOVE]: limit === GUESTS ? orders - 2 + (index === 2) : Math.round(score * share), [DISHES]: limit === GUESTS ? dishes - 2 : Math.round(score * share),
    }[objective];
    const best = targets.filter(u => u.level === levelOf(targets, u.item));
    const preferred = index === 2 ? best.findLast(u => u.item.kind === 'food') : null;
    return {
      GetKey: +(!isHard && index === KEY_GRADE(level)), GetPhoto: 0, GetExp: 8 + 2 * kitchen.chapter + level + 4 * index, StartTime: 1,
      WaitingTime: Math.round(46 - 5 * along - 3 * index), RecoverTime: index < 2 ? 5 : 4,
      ObjectiveType: objective, Objective: goal, LimitType: limit, Limit: limit === GUESTS ? orders : secs,
      ConditionType: rule, RoleIds: [],
      Incomes: income, PrefabIncomes: income, FoodsSize: listedDishes, MissionsSize: listed, CellMaxSize: level + index < 5 ? 2 : 3,
      SrcIds: [], SrcAddIds: index === 1 && level % 4 === 0 ? [open.at(-1).id] : [],
      TargetsIds: best.map(u => u.item.shopItem(u.level)), PreferIds: preferred && level % 3 === 0 ? [preferred.item.shopItem(preferred.level)] : [],
      MoveTime: 2, MissionTime: index < 2 ? 4 : 3, Appear: appear,
      ReviveTimes: isHard || level < 6 ? 0 : index === 2 && level === LEVELS ? 2 : +(index === 2), FailedReference: 3, KeepTimeOffsets: -index,
      LevelReward: isHard ? 0 : [level % 4 ? 0 : level % 8 ? REWARDS.booster : REWARDS.otherBooster, level % 2 ? REWARDS.gems : 0, level % 3 ? REWARDS.gems : REWARDS.moreGems][index],
      ...isHard ? FIXED_DIFFICULTY : difficultyOf({ objective, goal, most: { [COINS]: Math.floor(income * 0.95) + Math.floor(dishes / 5) * kitchen.combos.reduce((a, b) => a + b), [LOVE]: listed, [DISHES]: listedDishes, [COMBOS]: score }[objective] }),
    };
  }
  const levels = Array.from({ length: LEVELS + 1 }, (_, i) => GRADES.map(index => i < LEVELS ? grade(i + 1, index) : grade(LEVELS, 0, true)));

  // First grades pay for all second levels, with a little to spare.
  const seconds = upgrades.filter(u => u.level === 2), paid = levels.slice(0, LEVELS).map((grades, i) => 0.9 * (SCORES[kitchen.chapter]?.[i][0].pay ?? grades[0].Incomes));
  let spent = 0;
  for (const [i, upgrade] of seconds.entries()) {
    const affordable = later => 0.9 * paid.slice(0, later.stage - 1).reduce((a, b) => a + b) - spent;
    const price = Math.min(...seconds.slice(i).map(later => affordable(later) / seconds.slice(i).filter(u => u.stage <= later.stage).length));
    upgrade.item.prices = [0, Math.floor(price / 5) * 5, Math.round(price * 0.35) * 10];
    spent += upgrade.item.prices[1];
  }
  priceThirdLevels(kitchen, seconds.map(upgrade => upgrade.item), levels[LEVELS - 1][0].FoodsSize);
  return levels;
}
