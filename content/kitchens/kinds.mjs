// What the types of machines and foods mean for rows and layouts, as the game's tables have it.
const among = (...types) => thing => types.includes(thing.type);

export const cooks = among(3, 7, 14, 15, 17, 19, 20, 24, 25, 34, 35, 36, 39, 40, 41, 42, 43, 44, 45);
export const makesFood = among(12, 18, 21, 22, 26, 29, 30, 37, 38, 46, 47);
export const makesDishes = among(2, 4, 5, 8, 9, 13);
export const startsByItself = among(4, 5, 9, 13, 38);
export const isPlates = among(1, 6, 23, 31, 32, 33);
export const isShelf = among(10, 27, 28);
export const listsDishes = machine => isPlates(machine) || isShelf(machine) || makesDishes(machine) || machine.type === 25;
export const hasLayers = machine => machine.type === 8 || machine.type === 13 || !(makesFood(machine) || makesDishes(machine) || machine.type === 19);

/** Where a machine's slots are: `each` in its own picture, only the `first`, `numbered` in one, `beside` it, or `none`. */
export function slotsOf(machine) {
  if (among(21, 26, 29)(machine)) return 'none';
  if (among(35, 36, 39, 43)(machine)) return 'first';
  if (among(3, 4, 9, 40)(machine)) return 'numbered';
  if (among(16, 19, 27)(machine) || makesFood(machine) || among(2, 8, 13)(machine)) return 'beside';
  return 'each';
}
