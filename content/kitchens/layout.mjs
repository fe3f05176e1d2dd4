// A kitchen's layout, and the pictures of its machines.
import { cooks, hasLayers, isPlates, isShelf, makesDishes, makesFood, slotsOf, startsByItself } from './kinds.mjs';

// pitch: from one place to the next. ground: where food stands, above the picture's middle. scale: of that food.
const stove = { recipe: 'stove', pitch: 126, ground: 10, scale: 0.82, pad: 8, height: 122 };
const ware = (pitch, scale, ground = 0) => ({ recipe: 'ware', pitch, ground, scale, pad: 10, height: 80 });
const bench = { recipe: 'workbench', pitch: 84, ground: -6, scale: 0.66, pad: 8, height: 118, margin: 4 };
export const LOOKS = {
  ...Object.fromEntries(['pan', 'grate', 'coals', 'griddle', 'fryer', 'pot', 'steamer', 'iron'].map(look => [look, stove])),
  oven: { ...stove, ground: 0, scale: 0.8 },
  plate: ware(154, 1), peel: ware(150, 1), geta: ware(154, 1, 4), basket: ware(126, 0.9, 6), warmer: ware(148, 0.95, 2),
  tray: ware(92, 0.72, 0), stand: { ...ware(128, 1, 2), look: 'tray' },
  bench: { ...bench, lead: 0 }, workbench: { ...bench, lead: 104 },
  dispenser: { recipe: 'dispenser', pitch: 84, ground: -80, scale: 0.95, pad: 10, height: 256, margin: 18 },
};
const FOOD = { width: 132, height: 120, aboveGround: 24 };       // art/food/fare.svg

const placesOf = machine => ({ none: 0, first: 1, each: 1 })[slotsOf(machine)] ?? machine.holds.at(-1);

/** The recipe and its parameters. */
export function machinePicture(machine, level) {
  const look = LOOKS[machine.look], args = { places: placesOf(machine), level };
  if (machine.color) args.color = machine.color;
  if (look.recipe === 'stove' || look.recipe === 'ware') args.look = look.look ?? machine.look;
  if (look.recipe === 'ware') args.pitch = look.pitch;
  if (look.recipe === 'workbench') args.lead = look.lead;
  if (machine.sign) Object.assign(args, { sign: machine.sign, button: +!startsByItself(machine) });
  return [look.recipe, args];
}

function machineNodes(kitchen, machine) {
  const look = LOOKS[machine.look], form = slotsOf(machine), places = placesOf(machine), file = machine.picture(1);
  const lead = look.lead ?? 0, width = lead + places * look.pitch + 2 * (look.margin ?? 0);
  const across = place => lead + (look.margin ?? 0) + (place + 0.5) * look.pitch - width / 2;      // from the middle
  const inside = (x, y) => [x, y].map(v => `50%${v < 0 ? '' : '+'}${Math.round(v)}`);
  const sample = machine.foods[0].picture('layer', 1);
  const layers = machine.dishes.length || machine.foods.some(food => [4, 13, 16].includes(food.type)) ? kitchen.layers : 1;

  const slot = (name, pos) => ({
    name, pos, scale: look.scale, visible: false, size: [Math.min(FOOD.width, look.pitch / look.scale - 2), FOOD.height],
    children: hasLayers(machine) ? Array.from({ length: layers }, (_, i) => ({ name: `Image_base_food_${i + 1}`, file: sample }))
      : [{ name: 'Image_res', file: sample }],
  });
  const slotY = look.ground + FOOD.aboveGround * look.scale;
  const clock = (name, x) => ({ name, pos: look.recipe === 'dispenser' ? inside(x, 6) : inside(x + 42, 46) });
  const steam = (name, x) => ({ kind: 'armature', name, file: `ani/${machine.ani ?? 'cook'}.json`, pos: inside(x, look.ground + 4) });
  const pot = (name, x) => ({ use: 'pot-bottom', name, scale: 0.9, pos: inside(x, look.ground - 4) });
  const bubble = { name: 'Panel_bubble', file: 'ui/order-hint.png', size: [150, 40], pos: inside(0, 66), visible: false,
    children: [1, 2, 3, 4].map(i => ({ name: `Image_base_food_${i}`, file: sample, scale: 0.28, pos: [20, 20] })) };

  // What a picture holds for one place.
  const fittings = (number, x) => [
    ...cooks(machine) ? [clock(`Node_time${number}`, x), steam(`ani${number}`, x)] : [],
    ...cooks(machine) && machine.keep && machine.type !== 39 ? [pot(`Sprite_guodi${number}`, x)] : [],
    ...machine.type === 5 ? [clock('Node_time', x)] : [],
    ...isPlates(machine) || isShelf(machine) ? [{ use: 'gold-leaf', scale: 0.85, pos: inside(x, 6) }] : [],
    ...kitchen.hintsOn(machine) ? [bubble] : [],
  ];
  const name = `Image_machine_${machine.number}`, all = [...Array(places).keys()];
  if (form === 'each') return Array.from({ length: machine.holds.at(-1) }, (_, place) => ({
    name: `${name}_${place + 1}`, file, pos: [machine.at[0] + place * (look.recipe === 'dispenser' ? width + 2 : look.pitch + 2), machine.at[1]],
    // Further places are shown locked; a machine that a later level brings isn't there at all.
    children: [slot('Panel_item', inside(0, slotY)), ...fittings('', 0),
      ...machine.from <= 1 ? [{ name: 'Image_lock', file: 'kitchen/lock.png', scale: 0.8, z: 600, visible: false, pos: inside(0, look.ground + 4) }] : []],
  }));

  const children = [];
  if (form === 'first') children.push(slot('Panel_item', inside(0, slotY)), ...fittings('', 0));
  if (form === 'numbered') children.push(...all.map(place => slot(`Panel_item${place + 1}`, inside(across(place), slotY))));
  if (machine.type === 3) children.push(...all.flatMap(place => fittings(place + 1, across(place))));
  if (machine.type === 9) children.push(...all.map(place => clock(`Node_time${place + 1}`, across(place))));
  if (machine.type === 19 || machine.type === 40) children.push(clock('Node_time', across(places - 1)), steam('ani', 0));
  if (machine.type !== 9 && (makesFood(machine) || makesDishes(machine))) {
    const isTall = look.recipe === 'dispenser', x = isTall || !places ? 0 : (lead - width) / 2;
    children.push({ name: 'Node_time', z: 500, pos: isTall ? inside(width / 2 - 22, 112) : inside(x + 42, 46) },
      { name: 'Panel_touch', size: isTall ? [width, 104] : [places ? lead : 134, look.height], pos: inside(x, isTall ? 76 : 0) });
  }
  const beside = form !== 'beside' ? [] : all.map(place =>
    slot(`Panel_food_${machine.foods[0].number}_${place + 1}`, [machine.at[0] + across(place), machine.at[1] + slotY]));
  return [{ name, file, pos: machine.at, children }, ...beside];
}

function tileNode(food) {
  const scale = food.bare ? 1 : food.small ? 0.5 : 0.8;
  return { name: `Panel_food_default_${food.number}`, size: food.bare ? [FOOD.width, FOOD.height] : [164, 146], scale, pos: food.at,
    children: [{ name: 'Image_res', file: food.tilePicture }] };
}

export function layoutOf(kitchen) {
  return {
    view: { ID: kitchen.view, Name: kitchen.name, CanKeep: 0 }, widths: [1580, 1580],
    children: [
      { name: 'Image_bg', file: `scene/${kitchen.name}-room.png`, anchor: 'bottom', pos: ['50%', 320] },
      ...[540, 1020].map((x, i) => ({ name: `Image_lamp${i + 1}`, file: `scene/${kitchen.name}-lamp.png`, anchor: 'top', pos: [x, 840] })),
      { use: 'guests' },
      { name: 'Image_counter', file: `scene/${kitchen.name}-counter.png`, anchor: 'bottom', pos: ['50%', 0] },
      { name: 'Image_bell', file: 'kitchen/bell.png', pos: [1470, 358] },
      { name: 'Node_content', pos: [0, 0], children: [
        ...kitchen.machines.slice().sort((a, b) => b.at[1] - a.at[1]).flatMap(machine => machineNodes(kitchen, machine)),
        ...kitchen.foods.filter(food => food.at).map(tileNode),
        { kind: 'armature', name: 'ani_trash', file: 'ani/trash.json', play: 'idle', scale: 0.8, pos: [1518, 14] },
        { use: 'coins' }] },
      { use: 'orders' },
      { use: 'closing-banner' }],
  };
}
