/*
 * Shows a page to a visitor while a simulated service fails once, and follows its text from the
 * built-in one to the company's. Leaving the page must empty the labels again.
 */
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test } from 'vitest';
import { startWorld } from '../../../tests/world';
import { selectLabels, useTranslate } from './translate';
import { useVisitorLabels } from './useVisitorLabels';

const KEY = 'vyx.admin.LoginFormMultiFactorAuthentication.Authenticate';

function Page() {
  useVisitorLabels('aurora');
  return <p>{useTranslate()(KEY)}</p>;
}

test('visitors read built-in texts in their own language until the company’s texts have loaded', async () => {
  const world = await startWorld();
  world.sandbox.world.instances[0]!.labels['en-US'] = { [KEY]: 'Let me in' };
  // Only the first request fails, so "Let me in" can appear only if the labels are requested
  // again.
  world.sandbox.faults.add({ on: 'GET /ws/getLabels.aspx', status: 503, times: 1 });
  const page = render(
    <Provider store={world.store}>
      <Page />
    </Provider>,
  );
  await screen.findByText('Authenticate');
  await screen.findByText('Let me in');
  page.unmount();
  expect(selectLabels(world.store.getState())).toEqual({});
  await world.close();
});
