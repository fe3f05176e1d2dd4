// Makes rows, layouts and the list of pictures from the kitchens' files. README.md tells what these hold.
import fs from 'node:fs';
import chinese from './chinese.mjs';
import { cooks, isShelf, listsDishes, makesDishes, makesFood } from './kinds.mjs';
import { layoutOf, LOOKS, machinePicture } from './layout.mjs';
import { LEVELS, levelsOf } from './levels.mjs';

// The kitchens by name: every file here that has a `chapter`.
const files = {};
for (const file of fs.readdirSync(new URL('.', import.meta.url)).filter(file => file.endsWith('.mjs') && file !== 'make.mjs')) {
  const { default: kitchen } = await import(`./${file}`);
  if (kitchen?.chapter) files[file.slice(0, -4)] = kitchen;
}
export const KITCHENS = Object.keys(files).sort((a, b) => files[a].chapter - files[b].chapter);

const list = values => `{${values.join(',')}}`, lists = rows => `[${rows.map(list).join('.')}]`;
const upTo = count => Array.from({ length: count }, (_, i) => i + 1);
// The drawing for each picture of a food's "ResIds"; the first is its tile, if it has one.
const STATES = ['raw', 'raw', 'cooked', 'burnt', 'layer', 'cooked', 'cooked', 'burnt'];
const SOUNDS = { cooks: [1011, 1012, 1013, 1011], pours: [1021, 1022, -1, -1], makes: [1031, 1012, -1, -1], none: [-1, -1, -1, -1] };
const ANIMATIONS = { cook: [0, 1011, 1012, 1013, 1011, 1012, 1013], griddle: [0, 1021, 1022, 0, 1024, 1022, 0] };

/** Gives everything its ids, and lets foods, machines and dishes know each other. */
function link(name, file) {
  const named = (things, kind, block) => Object.entries(things).map(([key, thing], i) => {
    const id = file.chapter * 1000 + block + i + 1;
    return { ...thing, key, kind, id, number: i + 1, text: 7000000 + id, shopItem: level => 7000000 + id * 10 + level };
  });
  const foods = named(file.foods, 'food', 100), machines = named(file.machines, 'machine', 300);
  const find = (things, key) => things.find(thing => thing.key === key) ?? (() => { throw Error(`no "${key}"`); })();
  for (const { key, look } of machines) if (!LOOKS[look]) throw Error(`the "look" of "${key}" is one of ${Object.keys(LOOKS).join(', ')}`);
  for (const food of foods) Object.assign(food, {
    levels: 3, via: food.via.map(key => key && find(machines, key)), shares: food.shares && find(foods, food.shares),
    worthAt: level => { const worth = (food.shares || food).worth; return worth + (level - 1) * Math.ceil(worth / 4); },
    picture: (state, level) => `food/${name}-${food.key}-${state}${state === 'layer' || state === 'icon' ? `-${level}` : ''}.png`,
    tilePicture: `food/${name}-${food.key}-${food.bare ? food.states[0] : 'tile'}.png`,
  });
  const dishes = file.dishes.map(([title, ...keys], i) => {
    const own = keys.map(key => find(foods, key)), id = file.chapter * 1000 + 201 + i;
    return { name: title, id, text: 7000000 + id, foods: own, from: Math.max(...own.map(food => food.from)) };
  });
  for (const machine of machines) {
    const passes = food => food.via.includes(machine);
    // A shelf that no food names keeps what comes out of an oven.
    const own = foods.some(passes) ? dishes.filter(dish => passes(dish.foods[0])) : dishes.filter(dish => dish.foods[0].type === 4);
    const ownFoods = listsDishes(machine) ? own.flatMap(dish => dish.foods)
      : [...new Set([...foods.filter(passes), ...machine.type === 7 ? own.flatMap(dish => dish.foods) : []])];
    Object.assign(machine, {
      levels: machine.holds.length, shares: machine.shares && find(machines, machine.shares), foods: ownFoods,
      dishes: listsDishes(machine) ? own : [], from: Math.min(...ownFoods.map(food => food.from)),
      picture: level => `kitchen/${name}-${machine.key}-${level}.png`,
    });
  }
  const hints = dish => dish.foods[0].type === 4 && dish.foods.length > 2 ? dish.foods.slice(1) : [];      // the toppings on the dough
  return { ...file, name, foods, machines, dishes, hints, layers: Math.max(...dishes.map(dish => dish.foods.length)),
    combos: [10, 16, 24].map(coins => coins * (file.city + 1) >> 1),
    hintsOn: machine => (isShelf(machine) || cooks(machine)) && dishes.some(dish => hints(dish).length && machine.foods.includes(dish.foods[0])) };
}

function make(kitchen, add, draw) {
  const { name, chapter } = kitchen, resIds = new Map();
  const res = (file, recipe, args) => {
    if (!resIds.has(file)) {
      resIds.set(file, 7000000 + chapter * 1000 + resIds.size);
      add('res_tbl', { ID: resIds.get(file), File: file });
      draw(file, recipe, args);
    }
    return resIds.get(file);
  };
  const levels = levelsOf(kitchen);
  const say = (text, words) => {
    add('string_en', { ID: text, Text: words });
    if (chinese[words]) add('string_zh', { ID: text, Text: chinese[words] });
  };

  // What foods and machines have in common.
  const item = (thing, objectType, icon, worthAt) => {
    const owner = thing.shares || thing;
    for (const level of thing.shares ? [] : upTo(thing.levels)) {
      const ID = thing.shopItem(level);
      add('shop_tbl', { ID, ObjectType: objectType, ObjectID: thing.id, ObjectIndex: level - 1, ObjectOverlap: 1, UnlockType: +(level > 1), LimitType: 1,
        EconomyID: ID, NameID: thing.text, IconID: icon(level) });
      add('economy_tbl', { ID, Name: `${name} ${thing.key} ${level}`, Type: 0, ConsumeCoin: thing.prices?.[level - 1] ?? 0, ProduceCoin: worthAt(level) });
    }
    say(thing.text, thing.name);
    return { ID: thing.id, Type: thing.type, ChapterID: chapter, NameID: thing.text, ConditionLevelID: thing.from,
      GetExp: list(upTo(thing.levels).map(level => (level - 1) * (3 + chapter))), ShopItemIds: list(upTo(thing.levels).map(owner.shopItem)) };
  };

  for (const food of kitchen.foods) {
    const common = { kitchen: name, food: food.key }, garnish = food.garnish ?? '';
    const state = (kind, level) => {
      const drawing = food.states?.[kind] ?? STATES[kind];
      if (kind === 0 && food.at && !food.bare)
        return res(food.tilePicture, 'crate', { ...common, color: food.color, sign: food.tile ?? food.sign ?? '', state: drawing });
      return res(food.picture(drawing, level), 'fare', { ...common, state: drawing, ...drawing === 'layer' && { level, garnish } });
    };
    const icon = level => res(food.picture('icon', level), 'fare-icon',
      { ...common, level, garnish, sign: food.sign ?? '', on: food.on ?? '', state: food.states?.icon ?? 'layer' });
    const burns = food.via.some(machine => machine?.keep);
    add('base_food_tbl', { ...item(food, 16, icon, food.worthAt), MachineID: list(food.via.map(machine => machine?.id ?? 0)),
      ResIds: lists(upTo(3).map(level => STATES.map((drawing, kind) => drawing === 'burnt' && !burns && !food.states?.[kind] && food.type !== 19 ? 0 : state(kind, level)))),
      AudioID: food.at && !cooks(food.via[0]) || food.via.length > 1 ? 1031 : -1, AniIds: '{0,0,0}', Thickness: 0 });
  }

  for (const machine of kitchen.machines) {
    const picture = level => res(machine.picture(level), ...machinePicture(machine, level)), each = upTo(machine.levels);
    const sounds = cooks(machine) ? machine.type === 39 ? 'makes' : 'cooks' : makesDishes(machine) ? 'pours' : makesFood(machine) ? 'makes' : 'none';
    const animations = sounds === 'cooks' ? ANIMATIONS[machine.ani ?? 'cook'] : Array(7).fill(0);
    add('machine_tbl', { ...item(machine, 17, picture, () => 0), FoodIds: list((listsDishes(machine) ? machine.dishes : machine.foods).map(thing => thing.id)),
      MakingTime: list(machine.secs ?? each.map(() => 0)), MakingMaxNum: list(machine.holds), KeepTime: machine.keep ?? 0,
      ResIds: list(each.map(picture)), AniIds: lists(each.map(() => animations)), AudioIds: list(SOUNDS[sounds]) });
  }

  for (const dish of kitchen.dishes) {
    // What guests order until the dish's foods have come: the largest earlier dish that it holds, else the kitchen's
    // first.
    const smaller = kitchen.dishes.filter(other => other.from < dish.from && other.foods.every(food => dish.foods.includes(food))).at(-1);
    const alone = dish.foods.length === 1 && [2, 4, 5, 9].includes(dish.foods[0].via[0].type);
    say(dish.text, dish.name);
    add('main_food_tbl', { ID: dish.id, Type: dish.foods[0].id, NameID: dish.text, ChapterID: chapter, ReplaceID: dish.from > 1 ? (smaller ?? kitchen.dishes[0]).id : 0,
      BaseFoodIds: list(upTo(alone ? 1 : kitchen.layers).map(i => dish.foods[i - 1]?.id ?? 0)), LevelSrcLimit: 0, LevelSrcNum: 1,
      BubbleTipsIds: list(kitchen.hints(dish).map(food => food.id)) });
  }

  for (const [i, grades] of levels.entries()) {
    const columns = Object.keys(grades[0]).map(key => [key, (Array.isArray(grades[0][key]) ? lists : list)(grades.map(grade => grade[key]))]);
    add('level_tbl', { ID: chapter * 100 + i + 1, ChapterID: chapter, LevelID: i + 1, FeeWaitingWeight: 60, FeeRatio: 10, ...Object.fromEntries(columns) });
  }
  const first = kitchen.foods.find(food => food.garnish) ?? kitchen.foods[0];
  add('chapter_tbl', { ID: chapter, Type: 0, GemValue: 20, MapID: kitchen.city, ChapterID: kitchen.number, ChapterNameID: 316000 + chapter, IconID: 316000 + chapter,
    BGMID: kitchen.music, ViewID: kitchen.view, AniID: 316010, PhotoSize: '{0,0}', IsOpen: 0, OpenTips: '{}',
    MainFoodTutorId: list(kitchen.dishes.filter(dish => dish.from <= 1).map(dish => dish.id)),
    LevelIds: list(upTo(LEVELS).map(level => chapter * 100 + level)), HardLevelID: chapter * 100 + LEVELS + 1, HardLevelProgress: '{30,60,100}',
    HardLevelRewards: list([40, 80, 160].map(coins => coins * (kitchen.city + 1))), OpenLimit: kitchen.keysBefore, ComboParams: list(kitchen.combos), ComboMax: 5,
    TrashAniIds: '{1001,1002,0}', OpenLevelsLimit: list([0, 3, 6, 9].map(keys => kitchen.keysBefore + keys)), OpenLevelsNum: '{3,3,3,3}',
    ChapterReward: list([316011, 316012, chapter <= 7 ? 319010 + chapter : 316013, 319000 + chapter]),  // with a head and clothes
    ReplayGroupLevelsNum: '{4,8}', RewardID: 0, DishValue: 8, LoveValue: 14,
    ElementID: resIds.get(first.picture('icon', 1)) });

  draw(`scene/${name}-room.png`, 'house', kitchen.room);
  draw(`scene/${name}-counter.png`, 'kitchen', kitchen.counter);
  draw(`scene/${name}-lamp.png`, 'lamp', { color: kitchen.lamp });
}

/** { rows: [[table, file it comes from, row]], layouts: { file: text }, pictures: [{ file, recipe, args }] } */
export function kitchens() {
  const rows = [], layouts = {}, pictures = [];
  for (const name of KITCHENS) try {
    const kitchen = link(name, files[name]);
    make(kitchen, (table, row) => rows.push([table, `kitchens/${name}.mjs`, row]), (file, recipe, args) => pictures.push({ file, recipe, args }));
    layouts[`layout/kitchen_${kitchen.chapter}.json`] = JSON.stringify(layoutOf(kitchen), null, 1).replace(/"view": \{[^}]*\}/, view => view.replace(/\s+/g, ' '));
  } catch (e) {
    throw Error(`kitchens/${name}.mjs: ${e.message}`);
  }
  return { rows, layouts, pictures };
}
