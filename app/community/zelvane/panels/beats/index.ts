export { type Beat, Beats } from './beats';
export { EmoteStatement, HEADLINE_MS, Headline, Statement } from './contents';
