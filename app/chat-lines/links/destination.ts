import { URL } from 'whatwg-url-minimum';
import { toWebAddress } from './links';

/**
 * Whose page a link leads to, and its address, both as a browser reads them. So the host can't hide behind a user name,
 * letters of another script, or marks that turn the text around.
 */
export function readDestination(url: string): { host: string; address: string } {
  const address = toWebAddress(url) ?? url;
  if (!URL.canParse(address)) return { host: address, address };
  const { host, href } = new URL(address);
  return { host, address: href };
}
