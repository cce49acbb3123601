/*
 * Shows two cards and opens an editor when one is clicked. Which editor that is depends on the
 * store: screenInUse takes the state and a screen's id, and its answer is what the click handler
 * passes to openEditor.
 */
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { CardButtonGroup } from '~/shell/ui/buttons/CardButtonGroup';
import { screenInUse } from '../screensV2';

/** Offers a new environment, either blank or as a copy of a template. */
export default function CompetitionMenu() {
  const t = useTranslate();
  const openEditor = useEditorRoute();
  // Both commands are read through selectors, so a change in the store that alters the answer also
  // updates what a click opens.
  const add = useAppSelector((state) => screenInUse(state, 'competition/add'));
  const addTemplate = useAppSelector((state) => screenInUse(state, 'competition/addTemplate'));
  return (
    <div className="CompetitionMenu__container">
      <CardButtonGroup
        options={[
          {
            icon: 'plus',
            labelTranslated: t('vyx.admin.CompetitionMenu.NewCompetition'),
            testId: 'CompetitionMenuV2__BtnAdd',
            onClick: () => openEditor(add),
          },
          {
            icon: 'folder',
            labelTranslated: t('vyx.admin.CompetitionMenu.AddTemplate'),
            testId: 'CompetitionMenuV2__BtnAddTemplate',
            onClick: () => openEditor(addTemplate),
          },
        ]}
      />
    </div>
  );
}
