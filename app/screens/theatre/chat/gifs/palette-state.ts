import { channelState } from '#app/theatre-session';

// What the viewer has begun in the emote palette. It lasts until the palette closes, also through a rotation.
export const paletteTab = channelState<'emotes' | 'gifs'>('emotes');
export const gifSearchText = channelState('');
