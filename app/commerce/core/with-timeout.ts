import { clock } from '#app/platform';

/** Settles like `promise`, or rejects with `message` once `ms` have passed. */
export function withTimeout<T>(promise: Promise<T>, ms: number, message: string): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = clock().setTimeout(() => reject(new Error(message)), ms);
    promise.then(resolve, reject).finally(() => clock().clearTimeout(timer));
  });
}
