export default {
  chapter: 4, city: 2, number: 1, view: 27, keysBefore: 0, music: 1002, pace: [3.3, 2.6],
  room: { sign: 'sushi', walls: 'paper', wall: '#efe3c6', wood: '#c98f5c', seat: '#4c78c9', outside: 'sea', garland: 'lanterns', things: 'sake bento-box tanabata-tree cherry-blossom folding-hand-fan teapot tropical-fish fish-cake-with-swirl' },
  counter: { worktop: '#6f93b8' }, lamp: '#f4ead2',
  foods: {
    board: { name: 'Bamboo leaf', type: 26, via: ['boards'], from: 1, worth: 3, at: [400, 74], color: '#d9b36f', states: { 0: 'layer' } },
    rice: { name: 'Rice', type: 18, via: ['cooker', 'boards'], from: 1, worth: 3, at: [545, 74], color: '#5aa9e0', tile: 'cooked-rice', shares: 'board' },
    tea: { name: 'Green tea', type: 6, via: ['kettle'], from: 1, worth: 5, garnish: 'leaf-fluttering-in-wind cherry-blossom' },
    salmon: { name: 'Salmon', type: 31, via: ['knife', 'boards', 'salmon'], from: 3, worth: 4, on: 'rice', states: { 5: 'first', 6: 'second', 7: 'third' } },
    tuna: { name: 'Tuna', type: 21, via: ['knife', 'boards', 'tuna'], from: 6, worth: 4, on: 'rice', shares: 'salmon', states: { 5: 'first' } },
    roe: { name: 'Roe', type: 9, via: ['roe', 'boards'], from: 9, worth: 3, states: { icon: 'raw' } },
  },
  machines: {
    boards: { name: 'Sushi boards', type: 33, holds: [2, 3], at: [400, 200], look: 'geta' },
    cooker: { name: 'Rice cooker', type: 43, holds: [1, 1, 1], secs: [3, 2.2, 1.5], at: [685, 76], look: 'pot', color: '#e0524a' },
    kettle: { name: 'Tea kettle', type: 2, holds: [2, 3, 3], secs: [4, 4, 2.5], at: [160, 190], look: 'dispenser', sign: 'teapot', color: '#5f9d8c' },
    knife: { name: 'Fish knife', type: 21, holds: [2, 2, 3], secs: [4, 2.8, 2.5], at: [885, 212], look: 'workbench', sign: 'kitchen-knife', color: '#4c78c9' },
    salmon: { name: 'Salmon tray', type: 11, holds: [2, 3], at: [1020, 200], look: 'tray', color: '#ff9f6b' },
    tuna: { name: 'Tuna tray', type: 11, holds: [2], at: [1330, 200], look: 'tray', color: '#e0627a' },
    roe: { name: 'Roe chiller', type: 30, holds: [1, 2, 2], secs: [3, 3, 2], at: [1000, 76], look: 'workbench', sign: 'fish', color: '#8a6fd0' },
  },
  dishes: [['Rice bites', 'board', 'rice'], ['Green tea', 'tea'], ['Salmon sushi', 'board', 'rice', 'salmon'], ['Tuna sushi', 'board', 'rice', 'tuna'],
    ['Salmon sushi with roe', 'board', 'rice', 'salmon', 'roe'], ['Tuna sushi with roe', 'board', 'rice', 'tuna', 'roe']],
};
