export { CardFrame, CardHeading } from './card-frame';
export { DropBox } from './drop-box';
export { DropsProgressBar } from './progress-bar';
export { RewardImage, silhouetteStyle } from './reward-image';
export { RewardTypePill } from './reward-type-pill';
