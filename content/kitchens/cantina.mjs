export default {
  chapter: 9, city: 3, number: 3, view: 33, keysBefore: 24, music: 1003, pace: [3.4, 2.7],
  room: { sign: 'taco', walls: 'arches', wall: '#f0a55c', wood: '#b9744a', seat: '#2fa8a0', outside: 'night', garland: 'papers', things: 'cactus guitar hot-pepper avocado maracas piata amphora lime' },
  counter: { worktop: '#6faec6', wood: '#e0a06a' }, lamp: '#e0527f',
  foods: {
    wrap: { name: 'Wraps', type: 13, via: ['boards', 'press'], from: 1, worth: 10, at: [120, 74], color: '#f3b24a', tile: 'flatbread', garnish: 'lime avocado' },
    salsa: { name: 'Salsa', type: 19, via: ['boards'], from: 2, worth: 4, at: [270, 74], color: '#ee6a5c', sign: 'tomato', shares: 'wrap' },
    corn: { name: 'Corn', type: 23, via: ['husker', 'grill', 'plates'], from: 4, worth: 5, sign: 'ear-of-corn' },
    bowl: { name: 'Rice bowl', type: 27, via: ['plates'], from: 4, worth: 7, at: [1000, 74], color: '#2fa8a0', garnish: 'lime avocado', states: { 0: 'layer' } },
    shell: { name: 'Tacos', type: 11, via: ['shells', 'plates'], from: 8, worth: 9, garnish: 'lime hot-pepper' },
    juice: { name: 'Watermelon juice', type: 6, via: ['squeezer'], from: 1, worth: 8, garnish: 'ice lime' },
  },
  machines: {
    boards: { name: 'Wrap boards', type: 31, holds: [2, 3], at: [100, 200], look: 'peel' },
    press: { name: 'Wrap grills', type: 7, holds: [2, 2, 2], secs: [4.5, 3.5, 2.5], keep: 14, at: [560, 206], look: 'griddle', color: '#e0527f' },
    husker: { name: 'Corn crate', type: 12, holds: [1, 2, 2], secs: [3, 3, 2], at: [1270, 76], look: 'workbench', sign: 'ear-of-corn', color: '#6fc063' },
    grill: { name: 'Corn grill', type: 36, holds: [1, 1, 1], secs: [3.5, 2.7, 2], keep: 16, at: [1350, 206], look: 'coals', color: '#6fc063' },
    plates: { name: 'Plates', type: 1, holds: [2, 3], at: [860, 200], look: 'plate', color: '#2fa8a0' },
    shells: { name: 'Taco press', type: 46, holds: [2, 3, 3], secs: [4, 4, 2.5], at: [730, 76], look: 'workbench', sign: 'taco', color: '#f2b62c' },
    squeezer: { name: 'Melon press', type: 2, holds: [1, 1, 1], secs: [4, 3.2, 2.4], at: [440, 76], look: 'workbench', sign: 'watermelon', color: '#e0527f' },
  },
  dishes: [['Wrap', 'wrap'], ['Wrap with salsa', 'wrap', 'salsa'], ['Corn bowl', 'bowl', 'corn'], ['Corn taco', 'shell', 'corn'], ['Watermelon juice', 'juice']],
};
