// A person as one drawing, for pictures that do not move.
import { cook, guests, looks } from './cast.mjs';
import { cookMoves, guestMoves } from './moves.mjs';
import { defs, parts } from './parts.mjs';
import { place, pose, times } from './pose.mjs';
import { bones, slots } from './rig.mjs';

export const names = [...guests.flatMap(looks), cook].map(p => p.name);

const within = (bone, top) => !!bone && (bone === top || within(bones.find(b => b.name === bone).parent, top));

/** SVG with the feet at 0 0; it needs about 200 units to each side and 400 above. `part` is a bone: only what hangs on it. */
export function still(name, move, frame, part = 'root') {
  const person = [...guests.flatMap(looks), cook].find(p => p.name === name), moves = person === cook ? { ...guestMoves, ...cookMoves } : guestMoves;
  if (!moves[move]) throw Error(`${name} has no move "${move}"; there are ${Object.keys(moves).join(', ')}`);
  const drawings = parts(person), { size } = person;
  const body = pose({ bones, slots, animations: moves }, move, frame).slots.filter(s => within(s.bone, part)).map(s => {
    const svg = drawings[s.name.replace(/(_up)?_(l|r|far)$/, '')]?.[s.attachment];
    const m = times(times([size, 0, 0, -size, 0, 0], s.matrix), place(0, 0, 0, 1, -1)).map(v => +v.toFixed(3));
    return svg ? `<g transform="matrix(${m})" opacity="${s.rgba[3]}">${svg}</g>` : '';
  });
  return `<defs>${defs}</defs>${body.join('')}`;
}
