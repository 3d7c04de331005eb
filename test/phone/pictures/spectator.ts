import { parse } from 'node:path';
import { expect, inject } from 'vitest';
import { phoneDefaults } from '../phone';
import { spectator } from '../walks/describe-walks';
import { takePicture } from './camera';
import { translationsTo } from './translations';

const { phone: options, target } = inject('pictures');
Object.assign(phoneDefaults, options);
if (options.locale) phoneDefaults.translationsOf = translationsTo(options.locale);

/** A single picture is replaced at each step, so that it shows how the walk ends. */
spectator.afterStep = (phone, step) => {
  if (target.endsWith('.png')) return takePicture(phone, target);
  const { testPath = '', currentTestName = '' } = expect.getState();
  const area = parse(testPath).name.replace('.test', '');
  const [platform, title = ''] = currentTestName.split(' > ');
  const walk = title.replace(/.*?: /, '').replace(/\W+/g, '-');
  return takePicture(phone, `${target}/${platform}/${area}/${walk}-${step}.png`);
};
