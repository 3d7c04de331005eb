export * from './emote-sets';
export * from './images';
export * from './rarity';
