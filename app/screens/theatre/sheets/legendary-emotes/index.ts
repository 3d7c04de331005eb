export { TheatreClaimedEmotesSheet, TheatreLegendaryEmotesSheet } from './theatre-sheets';
