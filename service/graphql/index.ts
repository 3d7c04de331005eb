import { randomBytes } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import { readJson, sendJson } from '../http';
import type { CreateServicePart } from '../part';
import type { GraphQLRequest } from './fields';
import { createPlan } from './planned';
import { type Answer, type Operation, runOperation } from './run';
import { currentSchema } from './schema';

const tokenOf = ({ headers }: IncomingMessage) => /^OAuth (.+)$/.exec(headers.authorization ?? '')?.[1];

/** POST /gql: one operation, or a batch answered in its order. */
export const createGraphQLPart: CreateServicePart = (service) => {
  const plan = createPlan();

  return {
    async handle(request, response, url) {
      if (url.pathname !== '/gql') return false;
      const body = (await readJson(request)) as Operation | Operation[];
      const context: GraphQLRequest = {
        service,
        world: service.world,
        viewer: service.world.viewerOf(tokenOf(request)),
      };
      const schema = currentSchema();
      const answers: Answer[] = [];
      let status = 200;
      for (const operation of Array.isArray(body) ? body : [body]) {
        const planned = plan.take(operation);
        if (planned?.cut) {
          response.destroy();
          return true;
        }
        if (planned?.status) status = Number(planned.status);
        const run = () => runOperation(schema, operation, context);
        const answer = planned ? await plan.apply(planned, run) : await run();
        const requestID = randomBytes(8).toString('hex');
        answers.push({ ...answer, extensions: { requestID, ...answer.extensions } });
      }
      if (status >= 400) return sendJson(response, { error: 'the service failed' }, status);
      return sendJson(response, Array.isArray(body) ? answers : answers[0], status);
    },
    control: {
      'next-answer': (input) => plan.add(input),
      'forget-answers': () => plan.clear(),
    },
    samples: { 'next-answer': { operation: 'FollowUser', error: 'service error', delay: 500, times: 1 } },
  };
};
