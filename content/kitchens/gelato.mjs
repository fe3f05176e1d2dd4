export default {
  chapter: 5, city: 2, number: 2, view: 28, keysBefore: 12, music: 1002, pace: [3.2, 2.4],
  room: { sign: 'soft-ice-cream', walls: 'scallops', wall: '#9adfd6', wood: '#f3d6b0', seat: '#ff9fc2', outside: 'sea', garland: 'flags', things: 'shaved-ice ice-cream spiral-shell watermelon lollipop pineapple hibiscus soft-ice-cream' },
  counter: { worktop: '#b9a8e0', wood: '#f7dcc0' }, lamp: '#ff9fc2',
  foods: {
    cone: { name: 'Mint cone', type: 6, via: ['cones'], from: 1, worth: 8, garnish: 'leaf-fluttering-in-wind chocolate-bar' },
    sprinkles: { name: 'Sprinkles', type: 7, via: ['cones'], from: 2, worth: 3, at: [270, 74], color: '#ff9fc2', tile: 'candy', on: 'cone' },
    'orange-lolly': { name: 'Orange lolly', type: 15, via: ['freezer', 'box'], from: 4, worth: 8, garnish: 'tangerine mango' },
    cream: { name: 'Cream', type: 28, via: ['whisk', 'cones'], from: 6, worth: 3, shares: 'sprinkles', states: { icon: 'cooked' } },
    fruit: { name: 'Strawberries', type: 22, via: ['slicer', 'cones', 'bowls'], from: 8, worth: 4, sign: 'strawberry', states: { 5: 'cooked' } },
    'berry-lolly': { name: 'Berry lolly', type: 15, via: ['freezer', 'stand'], from: 10, worth: 9, garnish: 'blueberries grapes' },
  },
  machines: {
    cones: { name: 'Gelato machine', type: 13, holds: [2, 3, 3], secs: [4, 4, 2.8], at: [520, 150], look: 'dispenser', sign: 'soft-ice-cream', color: '#5fcfae' },
    freezer: { name: 'Freezer', type: 26, holds: [2, 2, 2], secs: [4, 3, 2], at: [1220, 76], look: 'workbench', sign: 'snowflake', color: '#6fb8f0' },
    box: { name: 'Lolly box', type: 27, holds: [2, 2, 2], at: [1120, 200], look: 'tray', color: '#ffb04a', shares: 'freezer' },
    whisk: { name: 'Cream whisk', type: 38, holds: [1, 2, 2], secs: [4, 4, 2.5], at: [190, 206], look: 'workbench', sign: 'glass-of-milk', color: '#7fb7f0' },
    slicer: { name: 'Fruit basket', type: 29, holds: [2, 2, 3], secs: [4, 2.8, 2.5], at: [836, 76], look: 'workbench', sign: 'strawberry', color: '#f0667a' },
    bowls: { name: 'Fruit bowls', type: 11, holds: [2, 3], at: [740, 200], look: 'tray', color: '#f0667a' },
    stand: { name: 'Lolly stand', type: 28, holds: [2], at: [1290, 200], look: 'tray', color: '#a583e8' },
  },
  dishes: [['Mint cone', 'cone'], ['Cone with sprinkles', 'cone', 'sprinkles'], ['Orange lolly', 'orange-lolly'], ['Cone with cream', 'cone', 'cream'],
    ['Party cone', 'cone', 'sprinkles', 'cream'], ['Strawberry cone', 'cone', 'fruit'], ['Strawberries and cream', 'cone', 'cream', 'fruit'], ['Berry lolly', 'berry-lolly']],
};
