import { originOf } from '#app/host/web-view';
import { endpoints } from '#app/platform';

const containerOrigin = () => originOf(endpoints().extensionContainer);

export const containerPageUrl = (): string => `${containerOrigin()}/extensions/container`;

export const isContainerUrl = (url: string): boolean => originOf(url) === containerOrigin();
