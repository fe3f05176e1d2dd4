export const rgb = c => [1, 3, 5].map(i => parseInt(c.slice(i, i + 2), 16));
/** From one "#rrggbb" to another; t from 0 to 1. */
export const mix = (a, b, t) => '#' + rgb(a).map((v, i) => Math.round(v + (rgb(b)[i] - v) * t).toString(16).padStart(2, '0')).join('');
