export default {
  chapter: 3, city: 1, number: 3, view: 26, keysBefore: 27, music: 1002, pace: [3.7, 2.8],
  room: { sign: 'pizza', walls: 'bricks', wall: '#dd9a78', seat: '#5fae6a', outside: 'town', garland: 'bulbs', things: 'wine-glass garlic tomato potted-plant cheese-wedge olive amphora violin' },
  counter: { worktop: '#8fc2a8' }, lamp: '#5fae6a',
  foods: {
    dough: { name: 'Pizza', type: 4, via: ['boards', 'oven'], from: 1, worth: 8, garnish: 'leaf-fluttering-in-wind tomato' },
    lemonade: { name: 'Lemonade', type: 6, via: ['lemonade'], from: 1, worth: 6, garnish: 'ice lime' },
    cheese: { name: 'Cheese', type: 12, via: ['boards', 'oven'], from: 2, worth: 3, at: [400, 74], color: '#5aa9e0', sign: 'cheese-wedge' },
    olives: { name: 'Olives', type: 20, via: ['boards', 'oven'], from: 5, worth: 3, at: [540, 74], color: '#a58be0', sign: 'olive' },
    wedges: { name: 'Potato wedges', type: 3, via: ['fryer', 'baskets', 'rack'], from: 8, worth: 9, at: [700, 74], color: '#d9a05c', tile: 'potato', garnish: 'herb tomato' },
  },
  machines: {
    boards: { name: 'Pizza boards', type: 6, holds: [3], at: [400, 200], look: 'peel' },
    oven: { name: 'Stone ovens', type: 45, holds: [2, 3, 3], secs: [5, 5, 3.5], keep: 14, at: [868, 206], look: 'oven', color: '#d9694a' },
    shelf: { name: 'Warming shelf', type: 10, holds: [1, 2], at: [1283, 200], look: 'warmer', color: '#d9694a' },
    lemonade: { name: 'Lemonade fountain', type: 9, holds: [1, 2, 3], secs: [5, 5, 4], at: [160, 190], look: 'dispenser', sign: 'lemon', color: '#f2c12e' },
    fryer: { name: 'Fryer', type: 35, holds: [2, 3, 3], secs: [5, 5, 3.5], keep: 12, at: [835, 76], look: 'fryer', color: '#5fae6a' },
    baskets: { name: 'Baskets', type: 23, holds: [1, 2, 2], at: [1236, 66], look: 'basket', color: '#5fae6a', shares: 'fryer' },
    rack: { name: 'Draining rack', type: 16, holds: [3], at: [1036, 66], look: 'tray', color: '#5fae6a' },
  },
  dishes: [['Tomato pizza', 'dough'], ['Lemonade', 'lemonade'], ['Cheese pizza', 'dough', 'cheese'], ['Olive pizza', 'dough', 'olives'],
    ['Pizza with everything', 'dough', 'cheese', 'olives'], ['Potato wedges', 'wedges']],
};
