/*
 * Builds admin screens that each show one page of the older back office through LegacyPage. A
 * shared factory turns a style class, a title key and a path into a component, and each export is
 * one call of it.
 */
import { useTranslate } from '~/core/translation/translate';
import { LegacyPage } from './LegacyPage';

interface FixedPage {
  className: string;
  /** translation key of the screen's title */
  title: string;
  /**
   * Must carry no query of its own, because the factory appends one starting with a question mark:
   * /adm/tools/Emails/ becomes /adm/tools/Emails/?embbeded=true.
   */
  path: string;
}

const fixedPage = ({ className, title, path }: FixedPage) =>
  // biome-ignore lint/correctness/noComponentHookFactories: each screen is made once, when its file arrives
  function FixedLegacyPage() {
    // The title is translated here, not in the factory, because a hook can only run while a
    // component renders.
    const t = useTranslate();
    return <LegacyPage className={className} title={t(title)} path={`${path}?embbeded=true`} />;
  };

export const IntegrateEmbbeded = fixedPage({
  className: 'IntegrateEmbbeded__iframe',
  title: 'vyx.admin.editorNavBar.MyAppsEmbbeded',
  path: '/adm/tools/Integrate.aspx',
});

export const PermissionEmbbeded = fixedPage({
  className: 'PermissionEmbbeded__iframe',
  title: 'vyx.admin.editorNavBar.PermissionEmbbeded',
  path: '/adm/users/AdminPermission.aspx',
});

export const LogoEmbbeded = fixedPage({
  className: 'LogoEmbbeded__iframe',
  title: 'vyx.admin.editorNavBar.Appearance',
  path: '/adm/tools/Appearance.aspx',
});

export const NotificationEmbbeded = fixedPage({
  className: 'NotificationEmbbeded__iframe',
  title: 'vyx.admin.editorNavBar.NotificationEmbbeded',
  path: '/adm/tools/NotificationList.aspx',
});

export const EmailEmbbeded = fixedPage({
  className: 'EmailEmbbeded__iframe',
  title: 'vyx.admin.editorNavBar.SystemEmailEmbbeded',
  path: '/adm/tools/Emails/',
});
