import { type DocumentType, graphql } from '#app/graphql';

export const MOBILE_EXTENSIONS_FOR_CHANNEL_QUERY = graphql(`
  query MobileExtensionsForChannel($channelID: ID!) {
    user(id: $channelID) {
      id
      channel {
        id
        selfInstalledExtensions {
          id
          token { jwt }
          tovanToken { jwt }
          installation {
            id
            activationConfig { state anchor slot }
            extension {
              id clientID version name state
              iconURLs { square100 square24 discoverySplash }
              views {
                mobile { viewerURL }
                component { viewerURL }
                panel { viewerURL }
              }
            }
          }
        }
      }
    }
  }
`);

export type ExtensionsAnswer = DocumentType<typeof MOBILE_EXTENSIONS_FOR_CHANNEL_QUERY>;
type AnswerChannel = NonNullable<NonNullable<ExtensionsAnswer['user']>['channel']>;
export type InstalledExtensionEntry = NonNullable<AnswerChannel['selfInstalledExtensions']>[number];
export type ExtensionInstallation = NonNullable<InstalledExtensionEntry['installation']>;
