export default {
  chapter: 8, city: 3, number: 2, view: 32, keysBefore: 12, music: 1003, pace: [3.8, 3.2],
  room: { sign: 'steaming-bowl', walls: 'lattice', wall: '#b8504f', wood: '#a8673f', seat: '#3f9d8a', outside: 'night', garland: 'lanterns', things: 'takeout-box teapot dragon-face chopsticks fortune-cookie tangerine panda moon-cake' },
  counter: { worktop: '#6fa3a0', wood: '#d99a62' }, lamp: '#f2b62c',
  foods: {
    noodles: { name: 'Noodles', type: 3, via: ['pot', 'plates'], from: 1, worth: 7, at: [100, 74], color: '#f3b24a', garnish: 'leafy-green fried-shrimp' },
    broth: { name: 'Broth', type: 2, via: ['pot', 'plates'], from: 1, worth: 4, at: [240, 74], color: '#ee6a5c', states: { icon: 'raw' } },
    dumpling: { name: 'Dumplings', type: 16, via: ['plates', 'steamer', 0, 'roller'], from: 4, worth: 8, garnish: 'leafy-green hot-pepper' },
    filling: { name: 'Filling', type: 17, via: ['plates', 'steamer'], from: 4, worth: 5, at: [812, 74], color: '#6fc063', states: { icon: 'raw' } },
    bun: { name: 'Fried buns', type: 14, via: ['riser', 'pan', 'plates', 'kneader'], from: 8, worth: 14, garnish: 'leafy-green shrimp', states: { 2: 'half', 5: 'half' } },
    tea: { name: 'Bubble tea', type: 6, via: ['shaker'], from: 1, worth: 7, garnish: 'ice mango' },
  },
  machines: {
    pot: { name: 'Noodle pot', type: 40, holds: [2, 2, 2], secs: [4.5, 3.5, 2.5], at: [170, 206], look: 'pot', color: '#e0524a' },
    plates: { name: 'Plates', type: 1, holds: [2, 3], at: [400, 200], look: 'plate', color: '#4c78c9' },
    roller: { name: 'Dough roller', type: 22, holds: [2, 3, 3], secs: [3, 3, 2], at: [560, 76], look: 'workbench', sign: 'dumpling', color: '#5aa9e0' },
    steamer: { name: 'Steamer', type: 3, holds: [2, 2, 2], secs: [4.5, 3.5, 2.5], keep: 15, at: [940, 206], look: 'steamer', color: '#3f9d8a' },
    kneader: { name: 'Kneader', type: 18, holds: [2, 2, 2], secs: [3, 2.3, 1.6], at: [1240, 76], look: 'workbench', sign: 'sheaf-of-rice', color: '#f2b62c' },
    riser: { name: 'Rising basket', type: 34, holds: [1, 1, 1], secs: [2.5, 2, 1.4], at: [1170, 206], look: 'steamer', color: '#f2b62c' },
    pan: { name: 'Bun pans', type: 17, holds: [1, 2, 2], secs: [3, 3, 2], keep: 15, at: [1304, 206], look: 'pan', color: '#f2b62c' },
    shaker: { name: 'Tea shaker', type: 2, holds: [1, 1, 1], secs: [4, 3.2, 2.4], at: [987, 76], look: 'workbench', sign: 'bubble-tea', color: '#e0524a' },
  },
  dishes: [['Noodle soup', 'noodles', 'broth'], ['Dumplings', 'dumpling', 'filling'], ['Fried bun', 'bun'], ['Bubble tea', 'tea']],
};
