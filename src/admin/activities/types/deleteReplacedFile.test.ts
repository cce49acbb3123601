/*
 * Checks how an address is split into folder and file name, and that deletion is confined to the
 * given company.
 */
import { expect, test, vi } from 'vitest';
import { deleteReplacedFile } from './deleteReplacedFile';

test('a replaced file is deleted in its own folder, unless it belongs to another company', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const deleteFile = vi.fn().mockResolvedValue(undefined);
  const onDeleted = vi.fn();
  await deleteReplacedFile(
    'aurora',
    'https://files.example/aurora/custom/logos/new.png',
    deleteFile,
    onDeleted,
  );
  expect(deleteFile).toHaveBeenCalledExactlyOnceWith('aurora', 'custom/logos', 'new.png', false);
  expect(onDeleted).toHaveBeenCalledOnce();

  // This address lacks `aurora/`, so nothing is deleted and the count stays at one from the first
  // call.
  await deleteReplacedFile('aurora', 'https://files.example/veloz/logos/new.png', deleteFile, onDeleted);
  expect(deleteFile).toHaveBeenCalledOnce();
});
