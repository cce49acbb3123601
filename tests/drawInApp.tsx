/*
 * Gives component tests a store, a router and English texts, and a way to look for accessibility
 * faults. `drawInApp` wraps the element together with `PlaceReader`, which passes the router's
 * current address and navigation function out to the test. Each call creates its own store, so
 * state doesn't leak from one drawing to the next.
 */
import { act, render } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import axe from 'axe-core';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { MemoryRouter, type NavigateFunction, useLocation, useNavigate } from 'react-router';
import { setEntity } from '~/core/store/entities';
import { createAppStore } from '~/core/store/store';
import texts from '../sandbox/labels/server.json';

/**
 * Built once and dispatched to every new store. The text is the entry at index 1 of each row.
 */
const ENGLISH = setEntity('labels', {
  ROOT: { LABELS: { LABEL: Object.entries(texts).map(([key, row]) => ({ key, text: row[1] })) } },
});

interface Place {
  address: string;
  go: NavigateFunction;
}

/**
 * Draws nothing. It reports on every render, and a change of address renders it again, so the
 * caller holds the current place.
 */
function PlaceReader({ tell }: { tell: (place: Place) => void }) {
  const { pathname, search } = useLocation();
  tell({ address: pathname + search, go: useNavigate() });
  return null;
}

/** Renders an element inside the application, with English texts. */
export function drawInApp(element: ReactElement, address = '/') {
  const store = createAppStore();
  store.dispatch(ENGLISH);
  let place: Place;
  const inApp = (part: ReactElement) => (
    <Provider store={store}>
      <MemoryRouter initialEntries={[address]}>
        {part}
        <PlaceReader tell={(current) => (place = current)} />
      </MemoryRouter>
    </Provider>
  );
  const { rerender } = render(inApp(element));
  return {
    store,
    user: userEvent.setup(),
    // A function rather than a value, because `place` is replaced after each navigation.
    address: () => place.address,
    // `act` applies the resulting updates before the test goes on. The cast only satisfies the
    // types: a number still arrives as a number and moves through the history, so -1 goes back.
    go: (to: string | number) => act(() => place.go(to as string)),
    // Keeps the store and the router's history, as only the part inside them is replaced.
    redraw: (part: ReactElement) => rerender(inApp(part)),
  };
}

/** Accessibility faults in the page. */
export async function barriers(): Promise<string[]> {
  const { violations } = await axe.run(document.body, {
    // jsdom can't calculate colours, and single elements have no landmarks.
    rules: { 'color-contrast': { enabled: false }, region: { enabled: false } },
  });
  return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
}
