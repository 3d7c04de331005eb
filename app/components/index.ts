export * from './core';
export * from './format';
export * from './hooks';
export * from './icons';
export * from './theme';
