export { LiveLabel } from './live-label';
export { NewPill, Pill, type PillProps, PillType } from './pill';
export { UserGeneratedTag } from './user-generated-tag';
