/*
 * Runs a small editor made by `recordEditor` against a sandbox service and checks what a failed
 * save leaves behind. Each test goes through `open`, which mounts the editor at an address and
 * gives back its field, the router and the form it registered with its host. One failure comes
 * from `saveSettings`, after the record's own save, the other from a fault on the record's
 * request. Both tests then save again in the same open form.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import { useFormActions } from '../form/formActions';
import { EditorHostContext, type OpenForm } from '../host/editorHost';
import { loadSkill, withTexts } from '../skills/skills';
import { recordEditor } from './recordEditor';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const goOn = vi.fn();

function NextStep() {
  const { saveFirst } = useFormActions();
  return (
    <button type="button" onClick={() => saveFirst(goOn)}>
      Next
    </button>
  );
}

const saveSettings = vi.fn<() => Promise<unknown>>();

const Editor = recordEditor({
  form: 'testForm',
  entity: 'skill',
  load: loadSkill,
  param: 'skillId',
  path: 'skills',
  id: 'skill_id',
  read: withTexts,
  start: { score: 2 },
  elements: [{ type: 'InputNumber', name: 'score', label: 'Score' }, { component: NextStep }],
  // Runs once the skill is stored and has its id, so a rejection here fails a save whose record
  // already exists.
  also: () => [saveSettings],
  opens: 'skill/edit',
});

async function open(address: string) {
  let form: OpenForm | undefined;
  const host = {
    // Keeps the form that the editor hands to its host, so that a test can submit it without a
    // button.
    openForm(opened: OpenForm) {
      form = opened;
      return () => {};
    },
    goBack: vi.fn(),
    close: vi.fn(),
  };
  const element = (
    <EditorHostContext value={host}>
      <Editor />
    </EditorHostContext>
  );
  const routes = [{ path: '*', element }];
  const { router, user } = await openScreens({ world, login: 'marina', routes, addresses: [address] });
  const field = await screen.findByLabelText('Score');
  return { router, user, field, form: form! };
}

test('what was created keeps its id when something after it fails, and is shown once all is saved', async () => {
  const { instances } = world.sandbox.world;
  const before = instances[0]!.skills.length;
  const { router, form } = await open('/home?editor=skill/add');
  // The first submit stores the skill, then fails here; the second finds the id kept in the form,
  // so the list grows by one, not two.
  saveSettings.mockRejectedValueOnce(new Error('No settings.')).mockResolvedValue(undefined);
  expect(await form.submit()).toBe(false);
  expect(await form.submit()).toBe(true);
  expect(instances[0]!.skills).toHaveLength(before + 1);
  const { skill_id } = instances[0]!.skills.at(-1)!;
  // The address named no skill, so `skillId` comes from the saved values.
  await waitFor(() => expect(router.state.location.search).toBe(`?editor=skill/edit&skillId=${skill_id}`));
});

test('a way to another screen saves first, and stays when that fails', async () => {
  saveSettings.mockResolvedValue(undefined);
  const { user, field } = await open('/home?editor=skill/edit&skillId=1');
  // Nothing takes this fault away before the second click, which has to get through.
  world.sandbox.faults.add({ on: 'PUT /api/*/skills/1', status: 500 });
  await user.clear(field);
  await user.type(field, '7');
  const next = screen.getByRole('button', { name: 'Next' });
  await user.click(next);
  await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));
  expect(goOn).not.toHaveBeenCalled();

  await user.click(next);
  await waitFor(() => expect(goOn).toHaveBeenCalled());
  expect(world.sandbox.world.instances[0]!.skills[0]?.score).toBe(7);
});
