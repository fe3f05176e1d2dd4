// Makes the rows of the timed events that follow a pattern, so that none of them is stored: all simulated rivals, and
// the maps, chapters and levels of parties, endless chapters and the mini-game, which are taken from the kitchen that
// they borrow.
const range = (count, first = 0) => Array.from({ length: count }, (_, index) => first + index);
const list = items => `{${items.join(',')}}`;

// --- Chapters

const SINGLE = 1, SIDE_BY_SIDE = 2, BRANCH = 3, ENDLESS = 5, PARTY_ENDLESS = 6, MINIGAME = 7;
const DINER = 1, BAKERY = 2, SUSHI = 4;
const COINS = 1, COMBOS = 4, GUESTS = 2;  // objectives, and a limit

// A party's map, its name, its chapters (the levels in each group, and what else its row says), and its kitchen.
const fives = groups => range(groups).map(() => 5);
const photo = (picture, groups, size) => [SINGLE, fives(groups), { PhotoSize: size, PhotoResID: picture, PhotoIconID: picture + 1 }];
const parties = [
  [131, 321031, [[SINGLE, [3, 3, 3]]]],
  [132, 321032, [[SINGLE, [5]]]],
  [133, 321033, [[SINGLE, [4, 5]]]],
  [134, 321034, [[SINGLE, [5, 5, 5]]]],
  [135, 321035, [[SINGLE, [5]]]],
  [136, 321036, range(3).map(() => [SIDE_BY_SIDE, [3]])],
  [137, 321037, [[BRANCH, [3, 3, 4]], ...[[3, 321002], [5, 321003], [7, 321005]].map(([keys, gift]) => [BRANCH, [4], { OpenLimit: keys, RewardID: gift }])]],
  [138, 321038, [photo(319700, 11, '{11,5}')]],
  [139, 321039, [photo(319702, 8, '{10,4}')]],
  [140, 321040, [[SINGLE, [55]]]],
  [141, 321041, [[SINGLE, fives(11)]]],
  [142, 324501, [photo(324502, 8, '{10,4}')], SUSHI],
];
// Chapter, kind, kitchen, name, and the kitchen's levels in the order in which they come. The levels keep their
// numbers, because these unlock the foods.
const endless = [
  [7001, ENDLESS, DINER, 321051, [8, 9, 10, 11, 12, 13, 9, 10, 8, 12, 13, 11]],
  [7002, ENDLESS, BAKERY, 321052, [7, 8, 9, 10, 11, 7, 8, 9, 10, 11, 12, 8]],
  [5001, PARTY_ENDLESS, DINER, 321053, [8, 9, 7, 10, 11, 8]],
];
// The mini-game's stages stand in minigame_tbl.json. Its levels pay these rewards in turns, and count no combos.
const minigame = { map: 150, name: 314900, icon: 314900, levels: 9, rewards: [314001, 314002, 314006] };

function chapterRows(read) {
  const kitchens = read('chapter_tbl'), allLevels = read('level_tbl');
  const maps = [], chapters = [], levels = [], rotation = [];

  // The cells of a level hold an entry for each grade; a party's and a mini-game's levels have only one.
  const oneGrade = (cell, at) => (cell.startsWith('[') ? `[${cell.slice(1, -1).split('.')[at]}]` : list([cell.slice(1, -1).split(',')[at]]));

  // Makes a level easier than in its kitchen: a lost party level costs a row or a heart and gets no easier at the
  // next try, and an endless level comes again until it is won. `fully` takes its rules away and lowers every goal.
  // That is for higher grades, for levels that come late, and for all of an endless chapter: its easy turns are first
  // grades, and the campaign sets these the hardest goals.
  function ease(level, fully) {
    const entries = key => level[key].slice(1, -1).split(',').map(Number);
    const objectives = entries('ObjectiveType'), limits = entries('LimitType');
    level.Objective = list(entries('Objective').map((goal, i) => {
      const step = objectives[i] === COINS || objectives[i] === COMBOS ? 5 : 1;
      return fully || (objectives[i] === COINS && limits[i] === GUESTS) ? step * Math.floor(0.9 * goal / step) : goal;
    }));
    level.ConditionType = list(entries('ConditionType').map(rule => fully ? 0 : rule));
  }

  function addChapter(id, type, kitchenId, map, name, groups, sources, more = {}) {
    const kitchen = kitchens.find(row => row.ID === kitchenId);
    const ids = sources.map(([source, grade], index) => {
      const level = { ...allLevels.find(row => row.ChapterID === kitchenId && row.LevelID === source) };
      Object.assign(level, { ID: id * 100 + index + 1, ChapterID: id, LevelID: index + 1, GetKey: '{0,0,0}', LevelReward: '{0,0,0}' });
      level.SrcIds = level.TargetsIds;  // it is played with these upgrades, whatever the player has
      if (grade !== undefined) for (const [key, cell] of Object.entries(level)) if (typeof cell === 'string') level[key] = oneGrade(cell, grade);
      const comesLate = grade > 0 || more.LevelsBefore + index >= source;
      if (type < ENDLESS) Object.assign(level, comesLate && { ReviveTimes: '{0}' });
      if (type !== MINIGAME) ease(level, comesLate || type >= ENDLESS);
      if (more.PhotoResID) level.GetPhoto = '{1}';
      if (type === MINIGAME) level.LevelReward = list([minigame.rewards[index % minigame.rewards.length]]);
      levels.push(level);
      return level.ID;
    });
    const { IconID, ElementID, BGMID, ViewID, ComboParams, ComboMax, TrashAniIds, DishValue, LoveValue } = kitchen;
    const zeros = list(groups.map(() => 0));
    chapters.push({
      ID: id, Type: type, MapID: map ?? kitchen.MapID, ChapterID: kitchenId, KitchenID: kitchenId, ChapterNameID: name,
      IconID, ElementID, BGMID, ViewID, IsOpen: 0, LevelIds: list(ids), OpenLevelsNum: list(groups), OpenLevelsLimit: zeros,
      ChapterReward: zeros, ComboParams, ComboMax, TrashAniIds, DishValue, LoveValue, ...more,
    });
  }

  // The levels of a party, as [level, grade] of its kitchen: the first grades, and among them the hardest of the higher
  // ones, so that each level asks a little more. Longer parties end with the hardest once more.
  function courseOf(kitchen, length) {
    const last = allLevels.filter(row => row.ChapterID === kitchen).length - 1;  // without the hard one
    const first = range(last, 1).map(level => [level, 0]), more = length - last;
    if (more <= 0) return first.slice(0, length);
    const hardness = ([level, grade]) => level + 3 * grade, byHardness = (a, b) => hardness(a) - hardness(b);
    const isTooBrisk = ([level, grade]) => kitchen === DINER && level === 15 && grade === 1;  // for slow players
    const later = [1, 2].flatMap(grade => first.map(([level]) => [level, grade]))
      .filter(one => !isTooBrisk(one)).sort(byHardness);
    return [...[...first, ...later.slice(-more)].sort(byHardness), ...later.slice(later.length - Math.max(0, more - later.length))];
  }

  for (const [map, name, parts, kitchen = DINER] of parties) {
    const sizes = parts.map(([, groups]) => groups.reduce((sum, count) => sum + count));
    const course = courseOf(kitchen, sizes.reduce((sum, size) => sum + size));
    const ids = parts.map(([type, groups, more], index) => {
      // Each part starts where the one before ended, with the foods that have come by then.
      const LevelsBefore = sizes.slice(0, index).reduce((sum, size) => sum + size, 0);
      addChapter(map * 10 + index, type, kitchen, map, name, groups, course.slice(LevelsBefore, LevelsBefore + sizes[index]), { ...more, LevelsBefore });
      return map * 10 + index;
    });
    const { BGMID, CoinIconID, EconomyRangeIds } = read('map_tbl').find(row => row.ID === 1);
    maps.push({ ID: map, Type: 1, MapNameID: name, IconID: name, BGMID, ChapterIds: list(ids), IsOpen: 0, CoinIconID, EconomyRangeIds });
  }

  addChapter(minigame.map * 10, MINIGAME, DINER, minigame.map, minigame.name, [minigame.levels],
    range(minigame.levels, 1).map(level => [level, level === 3 ? 2 : 1]));  // the third level's second grade asks for combos
  maps.push({ ...maps[0], ID: minigame.map, Type: 4, MapNameID: minigame.name, IconID: minigame.icon, ChapterIds: list([minigame.map * 10]) });

  for (const [id, type, kitchen, name, turns] of endless) {
    const size = Math.max(...turns);
    addChapter(id, type, kitchen, undefined, name, [size], range(size, 1).map(level => [level]));
    const first = type === ENDLESS ? (id % 1000 - 1) * 100 : 10000;
    // Easy, middling and hard levels take turns.
    for (const index of range(turns.length))
      rotation.push({ ID: first + index + 1, ChapterID: id, LevelID: turns[index], LevelIndex: index % 3 + 1, SubType: index % 3 + 1, LevelScore: 10 });
  }

  return { map_tbl: maps, chapter_tbl: chapters, level_tbl: levels, levels_endless_tbl: rotation };
}

// --- Rivals

function rivalRows() {
  const firstName = 600114, names = 235;      // the first text with a player's preset name, and how many there are
  const rivals = [];

  // From a keen player down to one who looks in now and then. `keenness` raises the whole group.
  function addRivals(group, firstId, count, keenness = 1, more = {}) {
    for (const index of range(count)) {
      const zeal = 1 - index / count;
      rivals.push({
        ID: firstId + index, Name: String(firstName + rivals.length % names), GroupType: group,
        AbilityScorePercent: Math.round((25 + 40 * zeal) * keenness), LevelSuccessRate: Math.round(45 + 30 * zeal), LevelIntervalTime: 180,
        ActiveTime: 600 + 900 * (index * 7 % 13), OnlineTime: 360 + 180 * Math.round(6 * zeal), OfflineTime: 14400 + 1800 * Math.round(24 * (1 - zeal)), ...more,
      });
    }
  }

  for (const level of range(5)) addRivals(level, 1 + level * 100, 39, 1.4 - level * 0.15);  // 0 is the top rank level
  addRivals(100, 1000, 6, 1.5);
  addRivals(101, 1100, 4, 2, { OnlineTime: 2700 });
  addRivals(200, 2000, 39, 2.5);
  addRivals(300, 3000, 49);
  // A tennis match lasts an hour, so these begin at once and rest little.
  for (const strength of range(3)) addRivals(400, 4000 + strength * 100, 3, 0.6 + 0.4 * strength, { ActiveTime: 60, OnlineTime: 900, OfflineTime: 900 });

  // For each grade of the boat race: the levels of its stage, and the minutes that its fastest rival needs.
  const grades = [[3, 60], [5, 90], [5, 150], [7, 120], [7, 210]];
  const robots = [{ ID: 1, GroupType: 0, TotalScore: '[0,0]', ActiveTime: 1, RefreshScoreTime: 1 }];
  grades.forEach(([stage, minutes], index) => {
    for (const lane of range(4))
      robots.push({
        ID: (index + 1) * 10 + lane, GroupType: 36, ActiveGrade: index + 1, FillGroup: lane === 0 ? 1 : 0, ActiveStart: 120 + 240 * lane,
        ActiveTime: minutes * 60 + 900 * lane, TotalScore: `[${stage - lane},${lane < 2 ? stage : stage - 1}]`, RefreshScoreTime: 60,
      });
  });
  return { rank_players_tbl: rivals, robot_tbl: robots };
}

/** [[table, file it comes from, row]]; `read(table)` gives the rows that are there so far. */
export const eventRows = read => Object.entries({ ...chapterRows(read), ...rivalRows() })
  .flatMap(([table, rows]) => rows.map(row => [table, 'events.mjs', row]));
