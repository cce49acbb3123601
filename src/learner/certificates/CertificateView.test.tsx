/*
 * Tests the certificate page in a simulated world that is started anew for each test and closed
 * after it. `open` mounts the page beside a bare home page at `/`, so that a redirect shows by its
 * heading. The tests cover a failed load that is tried again, and the refusals of an unknown and
 * an expired certificate.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { loadUserCertificatesAsync, type UserCertificate } from '~/core/certificates/userCertificates';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import { CertificateView } from './CertificateView';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

async function open(guid: string) {
  const routes = [
    { path: '/certificates/:guid', element: <CertificateView /> },
    { path: '/', element: <h1>Início</h1> },
  ];
  return openScreens({ world, routes, addresses: [`/certificates/${guid}`] });
}

/**
 * Signs Ana in, because her user id is needed to load the list. The 'abc' case doesn't call this.
 */
async function certificatesOfAna(): Promise<UserCertificate[]> {
  const { userId } = world.signIn('aurora', 'ana');
  return world.store.dispatch(loadUserCertificatesAsync('aurora', userId));
}

test('a certificate that can’t be loaded can be tried again, and isn’t reported as unknown', async () => {
  const [valid] = await certificatesOfAna();
  world.sandbox.faults.add({ on: 'GET /api/certificates/guid/*', status: 500 });
  const { user } = await open(valid!.user_certificate_guid);
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  await screen.findByRole('heading', { name: 'Certificado' });
  expect(screen.getByText('Ana Ribeiro')).toBeTruthy();
});

test.each([
  ['that does not exist', () => 'abc', 'Certificado não encontrado.'],
  [
    'that has expired',
    async () => (await certificatesOfAna()).find(({ status_id }) => status_id === 2)!.user_certificate_guid,
    'Expirado',
  ],
])('a certificate %s is not drawn, and the page leads home', async (_, guid, notice) => {
  // The rows of the table are built before `beforeEach` has started a world, so they hold
  // functions that are called only here.
  await open(await guid());
  await waitFor(() => expect(world.store.getState().ui.notifications[0]?.message).toBe(notice));
  // The page stays for 2500 ms after a refusal, so this looks at the certificate's page before the
  // redirect.
  expect(screen.queryByRole('article')).toBeNull();
  await screen.findByRole('heading', { name: 'Início' });
});
