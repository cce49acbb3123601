import type { ScormIntegrationCredentials } from '~/admin/scormPackage/credentials';

/** Every request ends by itself. */
export const PATIENCE_MS = 60_000;

/** What the package is about. Other systems may keep the file for long, so it is asked for by a new address each time. */
export async function loadCredentials(): Promise<ScormIntegrationCredentials> {
  const response = await fetch(`credentials.json?r=${Date.now()}`, {
    signal: AbortSignal.timeout(PATIENCE_MS),
  });
  if (!response.ok) throw new Error('Credentials not found');
  return response.json();
}
