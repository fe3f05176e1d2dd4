// The rows that tell analytics why money, boosters, experience and energy come and go. The code reports each amount
// with the number of its source; every number has exactly one row, so that no amount is lost or counted twice.

// The kinds of reasons that analytics know.
const LEVEL = 1, CHAPTER = 2, SIGN_IN = 3, VIDEO = 4, ACHIEVEMENT = 5, GRADE = 6, SYSTEM = 7, GEMS = 8, PURCHASE = 9, UPGRADE = 10, USE = 11;

// A reward's name, its reason, and its numbers among the sources of coins, gems and boosters.
// Classes/Core/Names/RewardSources.h has the same names.
const rewards = [
  ['bought', GEMS, null, null, 0], ['free', VIDEO, null, null, 5], ['grade_up', GRADE, null, 6], ['share', SYSTEM, null, 29],
  ['sign_in', SIGN_IN, 0, 0, 1], ['sign_in_video', VIDEO, null, 7, 9], ['level', LEVEL, 1, 37, 58], ['work', ACHIEVEMENT, 2, 2],
  ['purchase', PURCHASE, 4, 4, 19], ['lost_order', PURCHASE, 10, 10, 8], ['video', VIDEO, 8, 5, 14], ['extra_cake', VIDEO, null, null, 28],
  ['daily_task', ACHIEVEMENT, 7, 14, 13], ['daily_cycle', ACHIEVEMENT, 41, 44, 47], ['chapter', CHAPTER, 30, 33, 6],
  ['update', SYSTEM, 11, 11, 10], ['thanks', SYSTEM, 12, 12, 11], ['special_day', SYSTEM, 13, 13, 12], ['comeback', SYSTEM, 16, 19, 20],
  ['churn', SYSTEM, 17, 20, 22], ['redeem_gift', SYSTEM, 14, 17, 17], ['system', SYSTEM, 15, 18, 18], ['subscriber', PURCHASE, null, 16, 16],
  ['login_offer', PURCHASE, null, 51, 45], ['code', SYSTEM, 19, 22, 29], ['month_card', PURCHASE, 20, 23, 30], ['invite', SYSTEM, 28, 31],
  ['notice', SYSTEM, 34, 38, 41], ['mail', SYSTEM, 46, 49, 52], ['gold_chest', LEVEL, 23, 26, 24], ['mini_game', LEVEL, 57, 61, 65],
  ['event', SYSTEM, 9, 9, 7], ['chef_road', SYSTEM, 21, 24, 31], ['chef_road_box', SYSTEM, 65, 68, 71], ['endless', SYSTEM, 22, 25, 32],
  ['winning_streak', SYSTEM, 25, 28, 33], ['dice_party', SYSTEM, 26, 29, 34], ['lucky_draw', SYSTEM, 27, 30, 35], ['city_tea', PURCHASE, 29, 32, 37],
  ['adventure', SYSTEM, 31, 34, 38], ['photo_party', SYSTEM, 32, 35, 39], ['new_photo_party', SYSTEM, 33, 36, 40], ['treasure_chest', SYSTEM, 35, 39, 25],
  ['chef_league', SYSTEM, 36, 40, 42], ['goods', SYSTEM, 38, 41, 43], ['cooking_skill', SYSTEM, 39, 42, 44], ['bronze_machine', SYSTEM, 42, 45, 48],
  ['silver_machine', SYSTEM, 43, 46, 49], ['gold_machine', SYSTEM, 44, 47, 50], ['magic_boxes', SYSTEM, 47, 50, 53], ['drive_in', SYSTEM, 48, 52, 54],
  ['tennis', SYSTEM, 49, 53, 55], ['colouring', SYSTEM, 50, 54, 57], ['dining_party', SYSTEM, 51, 55, 59], ['dining_car', SYSTEM, 52, 56, 60],
  ['chef_race', SYSTEM, 53, 57, 61], ['league', SYSTEM, 54, 58, 62], ['levels', SYSTEM, 55, 59, 63], ['fast_cooking', SYSTEM, 56, 60, 64],
  ['pond', SYSTEM, 58, 62], ['boats', SYSTEM, 60, 63, 66], ['top_service', SYSTEM, 61, 64, 67], ['colourful_party', SYSTEM, 62, 65, 68],
  ['dinner_rush', SYSTEM, 63, 66, 69], ['clean_plate', SYSTEM, 64, 67, 70], ['cat_party', SYSTEM, 40, 43, 46],
  ['party_ranking', SYSTEM, 45, 48, 51], ['page_visit', SYSTEM, null, 8], ['guild_help', SYSTEM, 59],
];
const gained = place => {
  const names = [];
  for (const [name, reason, ...numbers] of rewards) if (numbers[place] != null) names[numbers[place]] ??= [name, reason];
  return names;
};
const spent = (reason, names) => names.map(name => [name, reason]);

const GAIN = 1, SPENDING = 2, COINS = 1, MONEY = 2, EXPERIENCE = 3, ENERGY = 4, BOOSTERS = 5;

// What is gained or spent, the analytics event that reports it, the event's parameter for the source, and the sources
// by their numbers.
const flows = [
  [GAIN, COINS, 19, 36, gained(0)], [GAIN, MONEY, 21, 38, gained(1)], [GAIN, BOOSTERS, 42, 56, gained(2)],
  [SPENDING, COINS, 20, 37, [...spent(UPGRADE, ['food', 'machine', 'decoration']), ['prize_machine', SYSTEM]]],
  [SPENDING, MONEY, 22, 39, spent(GEMS, [
    'more_time', 'more_guests', 'booster_6', 'booster_4', 'booster_5', 'booster_3', 'energy', 'food', 'machine', 'decoration', 'cake', 'hard_level',
    'day_work', 'second_chance', 'shop_booster_6', 'shop_booster_4', 'shop_booster_5', 'shop_booster_3', 'booster_13', 'booster_14', 'shop_booster_13',
    'shop_booster_14', 'party_chance', 'guild', 'dress', 'head', 'shop_second_chance', 'party_energy', 'frame', 'magic_boxes', 'chef_road', 'shop_more_guests'])],
  [SPENDING, BOOSTERS, 38, 58, spent(USE, ['at_start', 'on_resume', 'in_play', 'to_revive'])],
  [GAIN, EXPERIENCE, 44, 70, [['level', LEVEL], ['upgrade', UPGRADE]]],
  [GAIN, ENERGY, 45, 72, [['bought', GEMS], ['video', VIDEO], ['clock', SYSTEM], ['friend', SYSTEM]]],
  [SPENDING, ENERGY, 46, 74, [['none', LEVEL], ['level', LEVEL]]],
];

const LAST_SOURCE = 80;  // leaves room for the sources of future events

export const resourceRows = () => flows.flatMap(([flow, resource, feature, param, names], index) =>
  Array.from({ length: Math.max(names.length, flow === GAIN && resource !== ENERGY && resource !== EXPERIENCE ? LAST_SOURCE : 0) + 1 }, (_, at) => {
    const source = at - 1, [name, reason] = names[source] ?? ['other', SYSTEM];  // -1: the report names no source
    return ['growth_resource_tbl', 'resources.mjs', {
      ID: (index + 1) * 100 + at, FlowType: flow, ResourceType: resource, AttributeType: reason, AttributeCode: name,
      FeatureID: feature, ParamsIds: `{${param}}`, ParamsValues: `{${source}}`,
    }];
  }));
