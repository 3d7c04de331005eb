// What kinds outside this folder and their hosts build on. The stack, the pills and each kind have their own index.
export * from './card';
export * from './registry';
export * from './store';
