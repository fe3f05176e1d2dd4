// The guests. `parts.mjs` draws them from these choices.
// Their order gives the numbers in the file names.
export const guests = [
  { name: 'bruno', size: 1.02, skin: '#f6bd94', face: 'square', nose: 'big', eye: .92, iris: '#4a7d9c', brow: '#5b3a2e', brows: 'thick',
    bald: 1, hair: ['sides', '#6b4433'], moustache: '#6b4433',
    build: 'stout', top: '#f7f1e6', sleeves: 'short', trim: { waist: '#5a6b8c', braces: '#d2473d', collar: '#ffffff', bow: '#3f6fb0' }, legs: '#5a6b8c', shoes: '#8a4a32' },
  { name: 'mimi', size: .84, skin: '#ffdcc6', face: 'kid', nose: 'small', eye: 1.08, iris: '#3f8f6a', brow: '#c9752d', lashes: 1, freckles: 1,
    hair: ['pigtails', '#f08a3c', '#f2557a'],
    build: 'kid', top: '#f76d7e', sleeves: 'short', trim: { dots: '#ffe1d6', polo: '#ffffff', belt: '#ffffff' }, skirt: ['flared', '#f76d7e', '#ffe1d6'], legs: '#ffffff', shoes: '#c73a52' },
  { name: 'pip', size: .87, skin: '#a86a43', face: 'kid', nose: 'small', eye: 1.05, iris: '#5a3320', brow: '#2d1c1c',
    hair: ['tufts', '#35211f'], hat: ['cap', '#3fae6a', '#f8d24a'],
    build: 'kid', top: '#f8c445', sleeves: 'long', trim: { hem: '#e8a02a', hood: '#f2a92e', pocket: '#f2b236' }, legs: '#4a78c2', shorts: 1, shoes: '#e8503a', laces: '#ffffff' },
  { name: 'wilma', size: .9, skin: '#fbd3bd', face: 'round', nose: 'round', eye: .9, iris: '#5a78a8', brow: '#b9b0c2', old: 1,
    hair: ['bun', '#e4dcec'], glasses: ['round', '#b8487a'],
    build: 'soft', top: '#a982d0', sleeves: 'long', trim: { open: '#fff2df', pearls: '#ffffff' }, skirt: ['long', '#6f4a94', '#c9a8e4'], legs: '#d8a98c', shoes: '#5a3550' },
  { name: 'anselm', size: .98, skin: '#e9a878', face: 'long', nose: 'big', eye: .88, iris: '#5a4632', brow: '#f0ece4', brows: 'thick', old: 1,
    hair: ['sides', '#f0ece4'], moustache: '#f6f2ea', hat: ['flatcap', '#a9835a', '#6f5238'],
    build: 'slim', top: '#7b9a58', sleeves: 'long', trim: { open: '#fbf0d8', buttons: '#e8c070', bow: '#c8503c' }, legs: '#8a6a4c', shoes: '#5a382a' },
  { name: 'cosmo', size: 1.03, skin: '#e8ad7c', face: 'long', nose: 'round', eye: .95, iris: '#3a6a5a', brow: '#2a1e2a',
    hair: ['quiff', '#33263a'],
    build: 'slim', top: '#e8a02e', sleeves: 'long', trim: { argyle: '#b8433a', hem: '#d48a22', roll: '#f0b148' }, legs: '#7a2f4a', shoes: '#3f2a3a' },
  { name: 'zuri', size: 1, skin: '#8f5636', face: 'round', nose: 'round', iris: '#4a2a1a', brow: '#2b1a1c', brows: 'thin', lashes: 1, earrings: '#ffcf4a',
    hair: ['afro', '#43282a'], hat: ['flower', '#ff6f7d', '#ffd65a'],
    build: 'plain', top: '#ffc93c', sleeves: 'none', trim: { polo: '#fff3d0', belt: '#ff8a4a' }, skirt: ['flared', '#ffc93c', '#ff8a4a'], legs: '#8f5636', shoes: '#f06a4a' },
  { name: 'samira', size: .98, skin: '#e2a678', face: 'round', nose: 'small', iris: '#5a3a1e', brow: '#3a2424', lashes: 1,
    hair: ['scarf', '#2fa9a4', '#f4c76a'],
    build: 'plain', top: '#e58a6a', sleeves: 'long', trim: { buttons: '#fff0d8', belt: '#8f4a4a' }, skirt: ['long', '#e58a6a', '#f4c76a'], legs: '#b9614c', shoes: '#7a4038' },
  { name: 'rowan', size: 1.05, skin: '#ffcfae', face: 'square', nose: 'round', eye: .92, iris: '#3f7a9a', brow: '#b3481f', brows: 'thick',
    hair: ['tufts', '#c9551f'], hat: ['beanie', '#3a6a8c', '#f2e6cf'], beard: ['full', '#d9622a'],
    build: 'wide', top: '#c9403a', sleeves: 'long', trim: { checks: '#6f1f33', open: '#f4ead8' }, legs: '#46608c', shoes: '#9a6236', laces: '#f4dfae' },
  { name: 'yuna', size: .98, skin: '#ffdcba', face: 'round', nose: 'small', iris: '#4a2e2a', brow: '#2c2030', brows: 'thin', lashes: 1,
    hair: ['ponytail', '#3a2b44', '#ff6f61'],
    build: 'slim', top: '#5a7fd6', sleeves: 'long', cuff: '#ffffff', trim: { hem: '#ffffff', strap: '#ff6f61', zip: '#ffffff', badge: '#ffd65a' }, legs: '#3a3a5a', shoes: '#f4f0ea', laces: '#ff6f61' },
  { name: 'hattie', size: .95, skin: '#c98a5e', face: 'round', nose: 'round', iris: '#4a2a1a', brow: '#4a2420', lashes: 1, earrings: '#ffffff',
    hair: ['curls', '#5a2a26'], glasses: ['round', '#f2a92e'],
    build: 'soft', top: '#4fb58a', sleeves: 'short', trim: { dots: '#e4fbe8', collar: '#ffffff', belt: '#2f7a5e' }, skirt: ['flared', '#4fb58a', '#e4fbe8'], legs: '#c98a5e', shoes: '#d2473d' },
  { name: 'otto', size: 1.02, skin: '#f4c09c', face: 'square', nose: 'big', eye: .9, iris: '#4a7d9c', brow: '#d8d4d0', brows: 'thick', old: 1,
    hair: ['sides', '#e4e0dc'], hat: ['cap', '#2f4a7a', '#ffd65a'], beard: ['full', '#ece8e2'],
    build: 'stout', top: '#fbf4e6', sleeves: 'long', trim: { stripes: '#3f6fb0', waist: '#2f4a7a', knot: '#e8503a' }, legs: '#2f4a7a', shoes: '#5a382a' },
];
// What the wardrobe has beside a guest's own clothes: each outfit names what it changes.
const outfits = {
  bruno: [
    { top: '#3fb8c4', trim: { dots: '#fff3b0', open: '#ffffff', waist: '#e8c48a' }, legs: '#e8c48a', shorts: 1, hat: ['flatcap', '#f4dc9a', '#e8503a'] },
    { top: '#3d3358', sleeves: 'long', cuff: '#ffffff', trim: { shirt: '#ffffff', doubles: '#ffd65a', bow: '#e8503a' }, legs: '#3d3358', shoes: '#2c2030' }],
  mimi: [{ top: '#ffd23c', sleeves: 'long', trim: { hood: '#ffb81f', buttons: '#4a78c2' }, skirt: ['flared', '#ffd23c', '#4a78c2'], legs: '#8fd0f4', shoes: '#3f6fb0' }],
  pip: [{ top: '#e8503a', sleeves: 'short', trim: { stripes: '#ffffff', badge: '#ffd65a' }, legs: '#f4f0ea', shoes: '#3a3a5a', hat: ['cap', '#e8503a', '#ffffff'] }],
  wilma: [{ top: '#f08aa4', trim: { dots: '#ffffff', pearls: '#fff2df' }, skirt: ['long', '#4fa87a', '#ffe1d6'], hat: ['flower', '#ffd65a', '#f2557a'] }],
  cosmo: [{ top: '#8a4fd0', cuff: '#ffd65a', trim: { open: '#ffd65a', collar: '#ffffff', belt: '#ffffff' }, legs: '#f4f0ea', shoes: '#8a4fd0', glasses: ['round', '#ffb81f'] }],
  zuri: [{ top: '#d23a6a', trim: { pearls: '#ffffff', belt: '#ffd65a' }, skirt: ['long', '#d23a6a', '#ffd65a'], shoes: '#ffd65a', hat: ['flower', '#ffffff', '#ffd65a'] }],
  yuna: [{ top: '#f4f0ea', cuff: '#e8503a', trim: { argyle: '#e8503a', roll: '#e8503a', hem: '#e8503a' }, legs: '#2f7a6e', shoes: '#9a6236', hat: ['beanie', '#e8503a', '#ffffff'] }],
  hattie: [{ top: '#4a5ac2', sleeves: 'none', trim: { pearls: '#ffffff', belt: '#ffd65a' }, skirt: ['long', '#4a5ac2', '#ffd65a'], shoes: '#ffd65a', hat: ['flower', '#ffd65a', '#ffffff'] }],
  otto: [{ top: '#ffc93c', trim: { hood: '#f2a92e', doubles: '#2f4a7a' }, legs: '#2f7a6e', hat: ['beanie', '#e8503a', '#fbf4e6'] }],
};
/** Someone in each of their clothes, their own first: bruno, bruno2, bruno3. */
export const looks = person => [person, ...(outfits[person.name] ?? []).map((outfit, i) => ({ ...person, ...outfit, name: `${person.name}${i + 2}` }))];
export const cook = { name: 'cook', size: 1.02, skin: '#ffd0ac', face: 'round', nose: 'small', iris: '#5a7a35', brow: '#74301a', freckles: 1,
  hair: ['curls', '#a84c26'], hat: ['toque', '#fffaf0', '#ef5f4c'],
  build: 'plain', top: '#fffaf0', sleeves: 'long', trim: { apron: '#ef6a50', pocket: '#f58468', knot: '#ffc23c' }, legs: '#5a5f7a', shoes: '#6a3f34' };
