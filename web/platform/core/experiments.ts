import * as v from 'valibot';
import { createEppoClient, type EppoClient, type EppoConfig, offlineInit } from '#app/flags/portable';
import { pageLogger } from './logger';
import { pageSession } from './session';
import { onPageCoreReset } from './singleton';
import { pageTracking } from './tracking';

/** The bucket of an experiment that is assigned by channel. */
export interface ExperimentBucket {
  channelID?: string;
}

let client: EppoClient | undefined;
onPageCoreReset(() => {
  client = undefined;
});

/** Applies the experiment configuration. Before that, every experiment reads as its default. */
export function startExperiments(config: EppoConfig | null | undefined): void {
  if (config) client = createEppoClient({ offlineInit, config, analytics: pageTracking });
}

function subjectOf(name: string, { channelID }: ExperimentBucket): string | undefined {
  const type = client?.flagEntityTypes.get(name);
  if (type === 'channel-id') return channelID;
  return type === 'user-id' ? pageSession().user?.id : pageSession().deviceId;
}

function assign<T>(
  name: string,
  defaultValue: T,
  bucket: ExperimentBucket,
  read: (client: EppoClient, subject: string) => T,
): T {
  const subject = subjectOf(name, bucket);
  try {
    return client && subject ? read(client, subject) : defaultValue;
  } catch (error) {
    pageLogger.errorAndReport(error, 'Failed to assign an experiment', { name });
    return defaultValue;
  }
}

export const pageExperiments = {
  getBoolean: (name: string, defaultValue: boolean, bucket: ExperimentBucket = {}): boolean =>
    assign(name, defaultValue, bucket, (client, subject) =>
      client.getBooleanAssignment(name, subject, {}, defaultValue),
    ),

  /** A JSON flag. A value that doesn't fit the schema reads as the default. */
  getJSON: <T extends object>(
    name: string,
    defaultValue: T,
    schema: v.GenericSchema<unknown, T>,
    bucket: ExperimentBucket = {},
  ): T =>
    assign(name, defaultValue, bucket, (client, subject) => {
      const result = v.safeParse(schema, client.getJSONAssignment(name, subject, {}, defaultValue));
      return result.success ? result.output : defaultValue;
    }),
};
