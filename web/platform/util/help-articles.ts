import { pageStore } from '../core';
import { siteUrl } from './addresses';

export enum HelpArticle {
  ChannelSetup = 'channel-setup',
  CreatingAccounts = 'creating-an-account',
  SmartNotifications = 'smart-notifications',
  StreamEvents = 'affiliate-or-partner-anniversary-settings',
  SubscriberEmoticonGuide = 'affiliate-emote-prefix-change',
  CheeringExperiment = 'cheering-experiment-2022',
  Zelvane = 'zelvane-guide',
  PersonalizedNotifications = 'personalized-notifications',
  PowerUps = 'power-ups',
  VideoOnDemand = 'video-on-demand',
}

const ALL = 'bg cs da de el en es-mx es fi fr hu it ja ko nl no pl pt-br pt ro ru sk sv th tr vi zh-cn zh-tw';

/** The languages whose code in the help centre is not the page's own. */
const HELP_CENTER_CODES: Readonly<Record<string, string>> = {
  en: 'en_US',
  'es-mx': 'es_MX',
  nl: 'nl_NL',
  'pt-br': 'pt_BR',
  pt: 'pt_PT',
  'zh-cn': 'zh_CN',
  'zh-tw': 'zh_TW',
};

/** The slug and the languages of each article. Without a `slug`, the enum's value is the slug. */
const ARTICLES: Readonly<Record<HelpArticle, { slug?: string; languages: string }>> = {
  [HelpArticle.ChannelSetup]: {
    slug: 'channel-page-setup',
    languages: 'de en es-mx es fr it ja ko nl no pl ru sv th tr zh-tw',
  },
  [HelpArticle.CreatingAccounts]: {
    slug: 'creating-an-account-with-vexora',
    languages: 'da de en es-mx es fi fr it ja ko nl no pt-br ru sv th zh-tw',
  },
  [HelpArticle.SmartNotifications]: { slug: 'smart-notification-setting', languages: ALL },
  [HelpArticle.StreamEvents]: { languages: 'en' },
  [HelpArticle.SubscriberEmoticonGuide]: { languages: ALL },
  [HelpArticle.CheeringExperiment]: { languages: 'en' },
  [HelpArticle.Zelvane]: { languages: 'de en es-mx es fr it ja ko pl pt-br ru th tr zh-tw' },
  [HelpArticle.PersonalizedNotifications]: { slug: 'personalized-notification-settings', languages: ALL },
  [HelpArticle.PowerUps]: { languages: ALL },
  [HelpArticle.VideoOnDemand]: { languages: ALL },
};

/** The article in the page's language, or in English where it isn't translated. */
export function helpArticleUrl(article: HelpArticle, anchor?: string): string {
  const { slug = article, languages } = ARTICLES[article];
  const { languageCode } = pageStore.getState();
  // A regional tag such as "de-at" gets the article of its language.
  const codes = [languageCode, languageCode.replace(/-.*/, '')];
  const language = codes.find((code) => languages.split(' ').includes(code)) ?? 'en';
  return siteUrl('help', `/s/article/${slug}`, {
    query: { language: HELP_CENTER_CODES[language] ?? language },
    hash: anchor,
  });
}
