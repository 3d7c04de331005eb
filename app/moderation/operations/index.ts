export * from './low-trust';
export * from './mutations';
export * from './notices';
export * from './permissions';
export * from './refusals';
export * from './roles';
export * from './strike-status';
export * from './tracking';
