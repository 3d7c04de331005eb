export { BoostArt } from './boost-art';
export { boldChunk, NoticeActions, NoticeCard, NoticeProgress } from './notice-card';
