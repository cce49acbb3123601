/*
 * Tests `Modal` together with what people put into it: alerts, further dialogs, steps and
 * spinners. Most tests draw a dialog, act on it by mouse or keyboard, and check where the focus is
 * and which callbacks ran. The scroll and spinner tests use fake timers, because what they check
 * happens only after a delay.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { showAlert } from '~/core/store/ui';
import { barriers, drawInApp } from '../../../../tests/drawInApp';
import { Button } from '../buttons/Button';
import { Spinner } from '../display/Spinner';
import { Alert } from './Alert';
import { Modal } from './Modal';

// Fake timers would otherwise stay on for the next test, also when an expectation fails halfway.
afterEach(() => vi.useRealTimers());

/**
 * A dialog with an alert nested in its content. Copy removes itself when clicked, and confirming
 * the alert closes the whole dialog.
 */
function Screen() {
  const [isOpen, setIsOpen] = useState(false);
  const [isAsking, setIsAsking] = useState(false);
  const [isDone, setIsDone] = useState(false);
  return (
    <>
      <Button clickHandler={() => setIsOpen(true)}>Open</Button>
      {isOpen && (
        <Modal title="Track" onClickOutside={() => setIsOpen(false)}>
          <input aria-label="Name" />
          {!isDone && <Button clickHandler={() => setIsDone(true)}>Copy</Button>}
          <Button clickHandler={() => setIsAsking(true)}>Delete</Button>
          {isAsking && (
            <Alert onDismiss={() => setIsAsking(false)} onConfirm={() => setIsOpen(false)}>
              Delete the track?
            </Alert>
          )}
        </Modal>
      )}
    </>
  );
}

test('dialogs keep the focus, Escape closes the topmost one, and the focus returns to the one below', async () => {
  const { user } = drawInApp(<Screen />);
  const opener = screen.getByRole('button', { name: 'Open' });
  await user.click(opener);
  const dialog = screen.getByRole('dialog', { name: 'Track' });
  expect(document.activeElement).toBe(dialog);
  expect(document.documentElement.style.overflow).toBe('hidden');

  // When the focused button disappears, the focus must move to the next control.
  const remove = screen.getByRole('button', { name: 'Delete' });
  await user.click(screen.getByRole('button', { name: 'Copy' }));
  await waitFor(() => expect(document.activeElement).toBe(remove));
  // Delete is the last control in the dialog, so Tab wraps round to the close button in the header
  // instead of reaching the page behind.
  await user.tab();
  expect(document.activeElement).toBe(await screen.findByRole('button', { name: 'Close' }));
  await user.tab({ shift: true });
  expect(document.activeElement).toBe(remove);

  await user.keyboard('{Enter}');
  const question = screen.getByRole('alertdialog', { name: 'Delete the track?' });
  expect(question.contains(document.activeElement)).toBe(true);
  expect(await barriers()).toEqual([]);

  await user.keyboard('{Escape}');
  expect(screen.queryByRole('alertdialog')).toBeNull();
  expect(document.activeElement).toBe(remove);

  await user.keyboard('{Escape}');
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(document.activeElement).toBe(opener);
  expect(document.documentElement.style.overflow).toBe('');
});

// `Modal` renders its content only once it is in the top layer itself. Without that order the
// inner dialog would enter first and end up below the outer one.
test('a dialog inside another one lies over it, though both open together', async () => {
  const close = vi.fn();
  const { user } = drawInApp(
    <Modal title="Track" onClickOutside={() => close('Track')}>
      <Modal title="Module" onClickOutside={() => close('Module')} />
    </Modal>,
  );
  expect(document.activeElement).toBe(screen.getByRole('dialog', { name: 'Module' }));
  await user.keyboard('{Escape}');
  // `close` only records the name, so this also shows that one Escape reaches just the topmost
  // dialog and not both.
  expect(close.mock.calls).toEqual([['Module']]);
});

test('with `disableClickOutside`, neither Escape nor a click on the backdrop closes a dialog', async () => {
  const close = vi.fn();
  const { user } = drawInApp(
    <Modal title="Track" onClickOutside={close} disableClickOutside>
      Text
    </Modal>,
  );
  await user.keyboard('{Escape}');
  await user.click(document.querySelector('.Backdrop')!);
  expect(close).not.toHaveBeenCalled();
  // The close button calls `onClickOutside` directly, while Escape and the backdrop get a handler
  // that `disableClickOutside` takes away.
  await user.click(await screen.findByRole('button', { name: 'Close' }));
  expect(close).toHaveBeenCalledOnce();
});

test('a double click on Next goes on by one step, and doesn’t conclude the last one', async () => {
  const [toNext, conclude] = [vi.fn(), vi.fn()];
  // The first click already makes step 2 the last page, so the second click of the pair arrives
  // when the footer offers Finish.
  function Steps() {
    const [step, setStep] = useState(1);
    return (
      <Modal
        toPrev={vi.fn()}
        toNext={() => {
          toNext();
          setStep(step + 1);
        }}
        isLastPage={step === 2}
        onConfirmInLastStep={conclude}
      >
        Text
      </Modal>
    );
  }
  const { user } = drawInApp(<Steps />);
  await user.dblClick(await screen.findByRole('button', { name: 'Next' }));
  expect(toNext).toHaveBeenCalledOnce();
  expect(conclude).not.toHaveBeenCalled();
  await user.click(await screen.findByRole('button', { name: 'Finish' }));
  expect(conclude).toHaveBeenCalledOnce();
});

test('a dialog returns to where it was scrolled when people come back to its screen', () => {
  vi.useFakeTimers();
  const { go } = drawInApp(<Modal title="Editor">Text</Modal>, '/home?editor=tracks');
  const body = document.querySelector<HTMLElement>('.Modal__body')!;
  // While content is still loading, the dialog is too short for the stored scroll position.
  let longest = 1000;
  let top = 0;
  // Clamps the position as a browser does: with `longest` at 80, setting 600 gives 80.
  Object.defineProperty(body, 'scrollTop', {
    get: () => top,
    set: (value: number) => {
      top = Math.min(value, longest);
    },
  });
  const scrollTo = (offset: number) => {
    body.scrollTop = offset;
    // Assigning to the replaced property sends no event, so the dialog has to be told of the
    // scrolling.
    fireEvent.scroll(body);
  };

  scrollTo(600);
  go('/home?editor=track/edit');
  // Positions are kept for each query string, and this one has none yet, so the dialog starts at
  // its top.
  expect(top).toBe(0);
  longest = 80;
  go('/home?editor=tracks');
  // The position 80 comes from the clamped attempt to restore 600. Its scroll event must not
  // replace the stored 600, or the dialog would stay at 80 once the content has grown.
  fireEvent.scroll(body);
  expect(top).toBe(80);
  longest = 1000;
  vi.advanceTimersByTime(1000);
  expect(top).toBe(600);

  // Scrolling back to the top counts as a position too: 0 must replace the stored 600.
  scrollTo(0);
  go('/home?editor=track/edit');
  go('/home?editor=tracks');
  expect(top).toBe(0);
});

test('an alert that is shown by the answer to another one stays open', async () => {
  const confirm = vi.fn();
  const { store, user } = drawInApp(<Alert onConfirm={confirm}>Sure?</Alert>);
  store.dispatch(showAlert({ message: 'Sure?' }));
  // The new alert enters the store while the first one is still being answered. Clearing the store
  // after the callback regardless would remove "Really?" before anyone saw it.
  confirm.mockImplementation(() => store.dispatch(showAlert({ message: 'Really?' })));
  await user.click(await screen.findByRole('button', { name: 'Confirm' }));
  expect(store.getState().ui.alert?.message).toBe('Really?');
  // With a callback that shows nothing new, the answer does clear the alert from the store.
  confirm.mockImplementation(() => {});
  await user.click(screen.getByRole('button', { name: 'Confirm' }));
  expect(store.getState().ui.alert).toBeNull();
});

test('a spinner that covers a dialog’s close button offers one after a while', () => {
  vi.useFakeTimers();
  const leave = vi.fn();
  drawInApp(
    <Modal title="Track" onClickOutside={leave}>
      <Spinner fullscreen />
    </Modal>,
  );
  const wait = within(screen.getByRole('status', { name: 'Loading' }));
  expect(wait.queryByRole('button')).toBeNull();
  // The button appears through a timer and not through an event, so `act` is needed for React to
  // render it before the next line looks for it.
  act(() => vi.advanceTimersByTime(5000));
  fireEvent.click(wait.getByRole('button', { name: 'Close' }));
  // The spinner was given no callback, so its button must find the one of the dialog around it.
  expect(leave).toHaveBeenCalledOnce();
});
