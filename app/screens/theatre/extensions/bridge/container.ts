import { originOf } from '#app/host/web-view';
import { endpoints } from '#app/platform';

const containerOrigin = () => originOf(endpoints().extensionContainer);

export const containerPageUrl = (): string => `${containerOrigin()}/extensions/container`;

export const isContainerUrl = (url: string): boolean => originOf(url) === containerOrigin();

/**
 * Makes a script do nothing outside the container page. The navigation policy lets the top frame leave in some
 * cases, and Android doesn't say which frame navigates, so only the document itself knows where it is.
 */
export const onlyInContainer = (script: string): string =>
  `if(location.origin===${JSON.stringify(containerOrigin())}){${script}}`;
