export default {
  chapter: 2, city: 1, number: 2, view: 25, keysBefore: 15, music: 1002, pace: [3.9, 2.9],
  room: { sign: 'croissant', walls: 'stripes', wall: '#f2b8c6', seat: '#7fc8c0', outside: 'town', garland: 'flags', things: 'shortcake cupcake baguette-bread cookie pie birthday-cake pretzel tulip' },
  counter: { worktop: '#9ab8dc' }, lamp: '#7fc8c0',
  foods: {
    pancake: { name: 'Pancakes', type: 10, via: ['pan', 'pan', 'plates'], from: 1, worth: 7, at: [935, 74], color: '#f3b24a', garnish: 'blueberries strawberry', states: { 2: 'half', 5: 'cooked' } },
    coffee: { name: 'Coffee', type: 24, via: ['coffee'], from: 1, worth: 5, garnish: 'cookie chocolate-bar' },
    syrup: { name: 'Syrup', type: 25, via: ['plates'], from: 3, worth: 3, at: [380, 74], color: '#c9824a', sign: 'honey-pot', states: { 5: 'pool' } },
    croissant: { name: 'Croissant', type: 32, via: ['oven', 'plates'], from: 5, worth: 7, garnish: 'butter strawberry', states: { 1: 'pale' } },
    doughnut: { name: 'Doughnut', type: 10, via: ['fryer', 'glazer', 'plates'], from: 8, worth: 9, at: [1150, 74], color: '#f08fb4', garnish: 'candy cherries', states: { 5: 'cooked', 6: 'layer' } },
  },
  machines: {
    pan: { name: 'Pancake pans', type: 15, holds: [2, 2, 2], secs: [3, 2.5, 2], keep: 12, at: [870, 206], look: 'pan', color: '#5aa9e0' },
    plates: { name: 'Plates', type: 32, holds: [2, 3], at: [400, 200], look: 'plate', color: '#f08fb4' },
    coffee: { name: 'Coffee machine', type: 5, holds: [1, 2, 2], secs: [5, 5, 3.5], at: [72, 190], look: 'dispenser', sign: 'hot-beverage', color: '#b9744a' },
    oven: { name: 'Baking oven', type: 37, holds: [2, 3, 3], secs: [6, 6, 4], at: [650, 76], look: 'workbench', sign: 'croissant', color: '#f0a04a' },
    fryer: { name: 'Fryer', type: 42, holds: [1, 1, 1], secs: [4, 3, 2], at: [1150, 206], look: 'fryer', color: '#f08fb4' },
    glazer: { name: 'Glazing rack', type: 19, holds: [2, 3, 3], secs: [3, 3, 2], at: [1370, 200], look: 'bench', color: '#f08fb4' },
  },
  dishes: [['Pancakes', 'pancake'], ['Coffee', 'coffee'], ['Pancakes with syrup', 'pancake', 'syrup'], ['Croissant', 'croissant'],
    ['Croissant with syrup', 'croissant', 'syrup'], ['Doughnut', 'doughnut'], ['Doughnut with syrup', 'doughnut', 'syrup']],
};
