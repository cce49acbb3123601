import type { ComponentType } from 'react';
import type { EditorCommand } from '~/data/editorCommands';

/** An administration screen: it opens over any page, in the frame that the host draws around it. */
export interface EditorScreen {
  /** key of its title */
  title: string;
  load: () => Promise<{ default: ComponentType }>;
}

/** All administration screens. What has no row here is offered nowhere: no menu entry, shortcut, button or tab. */
export const screens: Partial<Record<EditorCommand, EditorScreen>> = {
  'skill/all': { title: 'vyx.admin.editorNavBar.Skills', load: () => import('./skills/SkillList') },
  'skill/add': { title: 'vyx.admin.editorNavBar.NewSkill', load: () => import('./skills/SkillForm') },
  'skill/edit': { title: 'vyx.admin.editorNavBar.EditSkill', load: () => import('./skills/SkillForm') },
};
