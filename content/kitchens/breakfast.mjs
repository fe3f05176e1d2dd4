export default {
  chapter: 7, city: 3, number: 1, view: 30, keysBefore: 0, music: 1002, pace: [3.6, 3.1],
  room: { sign: 'waffle', walls: 'checks', wall: '#f5d27a', seat: '#6fb0e0', outside: 'town', garland: 'flags', things: 'rooster sunflower alarm-clock newspaper teapot egg bagel glass-of-milk' },
  counter: { worktop: '#8fc6b4' }, lamp: '#6fb0e0',
  foods: {
    waffle: { name: 'Waffles', type: 3, via: ['irons', 'plates'], from: 1, worth: 9, at: [218, 74], color: '#f3b24a', garnish: 'blueberries banana' },
    jam: { name: 'Jam', type: 2, via: ['jamJar', 'plates'], from: 2, worth: 3, at: [590, 76], bare: true, states: { 0: 'shut', icon: 'shut' } },
    toast: { name: 'Toast', type: 29, via: ['slicer', 'toaster', 'plates'], from: 4, worth: 8, garnish: 'butter tomato', states: { 1: 'raw', 2: 'raw', 5: 'raw' } },
    egg: { name: 'Fried egg', type: 2, via: ['griddle', 'plates'], from: 6, worth: 4, at: [965, 74], color: '#6fb0e0', tile: 'egg' },
    honey: { name: 'Honey', type: 2, via: ['honeyJar', 'plates'], from: 8, worth: 3, at: [735, 76], bare: true, states: { 0: 'shut', icon: 'shut' } },
    bacon: { name: 'Bacon', type: 30, via: ['griddle', 'plates'], from: 10, worth: 4, at: [1100, 74], color: '#ee6a5c', tile: 'bacon', states: { icon: 'cooked' } },
  },
  machines: {
    irons: { name: 'Waffle irons', type: 24, holds: [2, 3, 3], secs: [4, 4, 2.8], at: [90, 206], look: 'iron', color: '#ee6a5c' },
    plates: { name: 'Plates', type: 1, holds: [2, 3, 3], at: [510, 200], look: 'plate', color: '#f2b62c' },
    jamJar: { name: 'Jam jar', type: 39, holds: [1, 1, 1], secs: [2, 1.5, 1], keep: 25, at: [590, 50], look: 'stand', color: '#e8627f' },
    slicer: { name: 'Bread slicer', type: 47, holds: [2, 2, 2], secs: [3.5, 2.5, 1.8], at: [1310, 76], look: 'workbench', sign: 'bread', color: '#d9a05c' },
    toaster: { name: 'Toaster', type: 20, holds: [1, 1, 1], secs: [2, 1.4, 1], keep: 14, at: [1310, 206], look: 'grate', color: '#d9a05c', shares: 'slicer' },
    griddle: { name: 'Griddle', type: 41, holds: [2, 2, 2], secs: [3.5, 2.7, 2], at: [985, 206], look: 'griddle', color: '#6fb0e0', ani: 'griddle' },
    honeyJar: { name: 'Honey jar', type: 39, holds: [1, 1, 1], secs: [2, 1.5, 1], keep: 25, at: [735, 50], look: 'stand', color: '#f2b62c' },
  },
  dishes: [['Waffle', 'waffle'], ['Waffle with jam', 'waffle', 'jam'], ['Toast', 'toast'], ['Toast with jam', 'toast', 'jam'], ['Egg on toast', 'toast', 'egg'],
    ['Waffle with honey', 'waffle', 'honey'], ['Bacon on toast', 'toast', 'bacon'], ['Full breakfast', 'toast', 'egg', 'bacon']],
};
