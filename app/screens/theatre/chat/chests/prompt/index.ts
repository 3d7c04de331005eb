export { EmoteChestPrompt } from './emote-chest-prompt';
