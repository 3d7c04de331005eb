export { EmotePalette } from './emote-palette';
