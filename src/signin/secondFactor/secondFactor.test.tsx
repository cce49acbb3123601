/*
 * Checks the sign-in steps that follow an accepted password: a code by e-mail, or the six digits
 * of an authenticator app. A table first tries the pure function that spreads typed digits over
 * the boxes. The other tests drive the real screens against a simulated service, whose accounts,
 * settings, mails, clock and faults they read or change directly. They share one helper for the
 * password, and reaching the element "address" counts as being signed in.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, beforeEach, expect, it, test } from 'vitest';
import { totpCode } from '../../../sandbox/kit/totp';
import { startWorld } from '../../../tests/world';
import { openScreens } from '../testScreens';
import { takeDigits } from './TwoFactorInput';

// Box numbers count from 0. An empty entry clears its box, so "123" with box 1 emptied joins to
// "13". A letter is refused as a whole, which gives undefined. Six digits count as a complete code
// and replace everything, even when they arrive in box 2 after "12"; the space in "123 456" is
// dropped.
test.each([
  ['', 0, '7', '7'],
  ['12', 2, '3', '123'],
  ['123', 0, '', ''],
  ['123', 1, '', '13'],
  ['1', 1, 'a', undefined],
  ['', 0, '123 456', '123456'],
  ['12', 2, '654321', '654321'],
])('in the boxes "%s", box %i taking "%s" gives "%s"', (before, index, entered, after) => {
  // Pads the short notation to six boxes: "12" becomes "1", "2" and four empty strings.
  const boxes = Array.from({ length: 6 }, (_, place) => before[place] ?? '');
  expect(takeDigits(boxes, index, entered)?.join('')).toBe(after);
});

let world: Awaited<ReturnType<typeof startWorld>>;
// Tests read the first mail and edit settings and faults, so each one needs a world of its own and
// an empty browser storage.
beforeEach(async () => {
  localStorage.clear();
  world = await startWorld();
});
afterEach(() => world.close());

async function enterPassword(customerId: string, login: string) {
  const user = userEvent.setup();
  // With a password field on the screen, the helper types the password alone and ignores both
  // parameters. Callers who come back to the form must therefore have the right login in it
  // already.
  if (!screen.queryByLabelText('Senha')) {
    openScreens(world.store, `/loginform?languageId=pt-BR&customerId=${customerId}`);
    await user.type(await screen.findByLabelText('Login'), login);
  }
  await user.type(screen.getByLabelText('Senha'), 'Aprender#1{Enter}');
  return user;
}

it('asks for a missing e-mail address and sends the code there, also if the response was lost', async () => {
  const user = await enterPassword('aurora', 'joana');
  // Loses the response to the change of address, not the change itself: the mail must still arrive
  // and the code field must still open.
  world.sandbox.faults.add({ on: 'PUT /api/aurora/users/*/changeEmail', lose: true });
  await user.type(await screen.findByLabelText('E-mail'), 'joana@aurora.example');
  await user.type(screen.getByLabelText('Confirme seu e-mail'), 'joana@aurora.example{Enter}');
  const code = await screen.findByLabelText('Informe o código');
  // The mail is read after the code field has appeared, because it does not exist before the
  // address is confirmed.
  const [mail] = world.sandbox.world.mails;
  expect(mail?.to).toBe('joana@aurora.example');
  await user.type(code, `${mail?.text}{Enter}`);
  expect(await screen.findByTestId('address')).toBeTruthy();
});

it('asks the next person for their own second factor after the previous one has gone back', async () => {
  const user = await enterPassword('aurora', 'joana');
  await screen.findByLabelText('E-mail');
  await user.click(screen.getByText('Voltar'));
  await user.clear(await screen.findByLabelText('Login'));
  await user.type(screen.getByLabelText('Login'), 'bruno');
  // The form is still open, so this call adds the password to the login typed above. The code
  // field proves that the step belongs to the new person: the previous one was asked for an
  // address.
  await enterPassword('aurora', 'bruno');
  expect(await screen.findByLabelText('Informe o código')).toBeTruthy();
});

it('sends the code by e-mail where the settings name no method', async () => {
  const aurora = world.sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!;
  // Must happen before the password is sent, because the sign-in loads the settings at that
  // moment. Without the setting, no authenticator name is found and the step "mfa" opens instead
  // of "totp".
  aurora.settings = aurora.settings.filter(({ setting_id }) => !setting_id.includes('two_factor'));
  const user = await enterPassword('aurora', 'bruno');
  const code = await screen.findByLabelText('Informe o código');
  await user.type(code, `${world.sandbox.world.mails[0]?.text}{Enter}`);
  expect(await screen.findByTestId('address')).toBeTruthy();
});

it('enrols an app, then asks for its code, also after the service has failed', async () => {
  const state = 'GET /api/login/mfa/totp/userHasGeneratedQRCode/*/*';
  const picture = 'POST /api/login/mfa/totp/createQrCode/*';
  // Each request fails once. The first "Tentar de novo" repeats the question whether a QR code
  // exists, the second repeats its creation.
  for (const on of [state, picture]) world.sandbox.faults.add({ on, status: 500, times: 1 });
  const veloz = world.sandbox.world.instances.find(({ customer_id }) => customer_id === 'veloz')!;
  // A function, because the secret is looked up at the moment of use and the code depends on the
  // sandbox's clock.
  const code = () => {
    const { authenticator } = veloz.accounts.find(({ user_id }) => user_id === 304)!;
    return totpCode(authenticator!.secret, world.sandbox.clock.now());
  };

  const user = await enterPassword('veloz', 'igor');
  await user.click(await screen.findByText('Tentar de novo'));
  await user.click(await screen.findByText('Eu tenho um aplicativo autenticador'));
  expect(await screen.findByText(/erro ao tentar criar QRCode/)).toBeTruthy();
  await user.click(screen.getByText('Tentar de novo'));

  await user.type(await screen.findByLabelText('1/6'), '1');
  // Completes 111111, a wrong code. The right one follows without a click, so the focus must be in
  // a box that accepts it.
  await user.keyboard('11111');
  expect(await screen.findByText(/^Número inválido/)).toBeTruthy();
  await user.keyboard(code());
  await user.click(await screen.findByText('Realizar Login na Plataforma'));

  // Waits for the form, because the helper looks for the password field without waiting and would
  // otherwise open the screens a second time.
  await screen.findByLabelText('Senha');
  await enterPassword('veloz', 'igor');
  await user.click(await screen.findByLabelText('3/6'));
  // Pasting into the third box still has to fill all six, as in the table's last row. No Enter
  // follows: the complete code submits itself.
  await user.paste(code());
  expect(await screen.findByTestId('address')).toBeTruthy();
});
