/*
 * Draws a title and a text in a side panel, or just a button that brings the folded panel back. A
 * local flag switches between the two and starts as shown, so a newly mounted panel is open, and
 * folding is forgotten on unmount. The compact look follows the side menu view in the store.
 */
import { useState } from 'react';
import { useAppSelector } from '~/core/store/store';
import { selectUi } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { classNames } from '~/shell/ui/display/classNames';

interface SimulatorTextSceneProps {
  title?: string;
  text?: string;
  /**
   * Only adds a modifier class to the wrapper; folding works the same either way.
   */
  isPrevScene?: boolean;
}

/** Text at the side of a scene. Learners can fold the text away to see the whole scene. */
export function SimulatorTextScene({ title, text, isPrevScene }: SimulatorTextSceneProps) {
  const t = useTranslate();
  // Only the open panel uses this; the button that unfolds it gets the same classes in both views.
  const isCompact = useAppSelector((state) => selectUi(state).sideMenuView === 'compact');
  const [isShown, setIsShown] = useState(true);
  return (
    <div
      id="Main__simulator-side-menu--hidden"
      className={classNames(
        'Main__simulator-side-menu',
        isPrevScene && 'Main__simulator-side-menu--prevScene',
      )}
    >
      {isShown ? (
        <section className={classNames('SimulatorSideMenu', isCompact && 'SimulatorSideMenu--compact')}>
          <header className="SimulatorSideMenu__header">
            <h2>{title}</h2>
            <IconClickable
              icon="minus"
              label={t('vyx.ui.hidesidemenu')}
              customClassName="SimulatorSideMenu__header__close"
              onClick={() => setIsShown(false)}
            />
          </header>
          <div className="SimulatorSideMenu__body">{text}</div>
        </section>
      ) : (
        <IconClickable
          icon="chevron-right"
          label={t('vyx.ui.showsidemenu')}
          customClassName="SimulatorSideMenu__show"
          onClick={() => setIsShown(true)}
        />
      )}
    </div>
  );
}
