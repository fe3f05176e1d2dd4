export default {
  chapter: 6, city: 2, number: 3, view: 29, keysBefore: 24, music: 1002, pace: [3.9, 2.9],
  room: { sign: 'cut-of-meat', walls: 'planks', wall: '#8fb8c9', wood: '#c9a47c', seat: '#e8894a', outside: 'sea', garland: 'bulbs', things: 'anchor ring-buoy spiral-shell crab coconut guitar hot-pepper beer-mug' },
  counter: { worktop: '#84b0a6', wood: '#d9b58a' }, lamp: '#3f7f95',
  foods: {
    steak: { name: 'Steak', type: 10, via: ['pans', 'pans', 'plates'], from: 1, worth: 10, at: [884, 74], color: '#a58be0', garnish: 'herb tomato', states: { 2: 'half', 5: 'half' } },
    shake: { name: 'Milkshake', type: 33, via: ['mixer'], from: 1, worth: 7, at: [150, 46], small: true, color: '#6fb8f0', tile: 'glass-of-milk', garnish: 'strawberry cherries' },
    straw: { name: 'Wafer straws', type: 7, via: ['mixer'], from: 3, worth: 3, at: [300, 74], color: '#f08fb4', states: { icon: 'raw' } },
    skewer: { name: 'Skewers', type: 3, via: ['coals', 'shelf'], from: 5, worth: 9, at: [1185, 74], color: '#ee6a5c', garnish: 'lemon herb', states: { 1: 'cooked' } },
    onions: { name: 'Onion rings', type: 8, via: ['onionPan', 'rack', 'plates'], from: 7, worth: 4, at: [432, 74], color: '#6fc063', tile: 'onion', states: { icon: 'cooked', 5: 'cooked' } },
    spice: { name: 'Chilli', type: 5, via: ['shelf', 'coals'], from: 9, worth: 3, at: [1050, 74], color: '#f3b24a', sign: 'hot-pepper' },
  },
  machines: {
    pans: { name: 'Steak grill', type: 14, holds: [2, 2, 2], secs: [3, 2.4, 1.8], keep: 13, at: [782, 206], look: 'grate', color: '#e8894a' },
    plates: { name: 'Plates', type: 1, holds: [2, 3], at: [320, 200], look: 'plate', color: '#3f8fc0' },
    mixer: { name: 'Shake mixer', type: 8, holds: [2, 2, 2], secs: [4.5, 3.5, 2.5], at: [120, 220], look: 'dispenser', sign: 'strawberry', color: '#f08fb4' },
    coals: { name: 'Charcoal grill', type: 25, holds: [1, 2], secs: [0, 0], keep: 15, at: [1056, 206], look: 'coals', color: '#6a6480' },
    shelf: { name: 'Warming shelf', type: 10, holds: [2], at: [1336, 200], look: 'warmer', color: '#e8894a' },
    onionPan: { name: 'Onion pan', type: 44, holds: [1, 1, 1], secs: [3.5, 2.7, 2], keep: 12, at: [562, 76], look: 'pan', color: '#6fc063' },
    rack: { name: 'Onion tray', type: 11, holds: [1, 2], at: [676, 66], look: 'tray', color: '#6fc063' },
  },
  dishes: [['Steak', 'steak'], ['Milkshake', 'shake'], ['Milkshake with a wafer', 'shake', 'straw'], ['Skewer', 'skewer'],
    ['Steak with onions', 'steak', 'onions'], ['Hot skewer', 'skewer', 'spice']],
};
