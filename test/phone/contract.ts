import type { TestProject } from 'vitest/node';
import { type HostContract, readHostContract } from '../../tools/host/contract';

declare module 'vitest' {
  interface ProvidedContext {
    /** What the app asks of its host: the simulated phone has views of these props, events and commands. */
    hostContract: HostContract;
  }
}

/** Reads the contract once for all test files. */
export default function setup({ provide }: TestProject): void {
  provide('hostContract', readHostContract());
}
