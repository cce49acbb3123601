/*
 * Shows two cards for the Teams integration, one opening the settings and the other the list of
 * accounts, both through `openEditor`. The labels go to `CardButtonGroup` already translated, as
 * `labelTranslated` expects text and not a key.
 */
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { CardButtonGroup } from '~/shell/ui/buttons/CardButtonGroup';

export default function IntegrateTeamsMenu() {
  const t = useTranslate();
  const openEditor = useEditorRoute();
  return (
    <CardButtonGroup
      options={[
        {
          icon: 'cogs',
          labelTranslated: t('vyx.admin.connections.TeamsApplication'),
          onClick: () => openEditor('integrate/teams/settings'),
        },
        {
          icon: 'users',
          labelTranslated: t('vyx.admin.connections.TeamsAccounts'),
          onClick: () => openEditor('integrate/teams/all'),
        },
      ]}
    />
  );
}
