/*
 * Lays out the page's footer in three columns: the back button, the company's text and an empty
 * one. The caller decides on the button, and the address decides on the text, which is left out
 * when it contains a round. The class names depend on app mode, the expanded view and the
 * full-screen settings.
 */
import { useParams } from 'react-router';
import { checkGoTrack } from '~/core/round/leaveRound';
import { selectCustomFooter, selectExpandedViewEnabled } from '~/core/settings';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import { Label } from '~/shell/ui/display/Label';
import './Footer.css';
import { useFullScreenClasses } from './useFullScreenClasses';
import { useIsAppMode } from './useIsAppMode';

/** Footer with the company's own text or, in a module, the button back to the track. */
export function Footer({ enabeGoTrack }: { enabeGoTrack?: boolean }) {
  const dispatch = useAppDispatch();
  // The empty default satisfies the type that `checkGoTrack` is given when the address names no
  // environment.
  const { competitionId = '', roundId } = useParams();
  const isAppMode = useIsAppMode();
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const customFooter = useAppSelector(selectCustomFooter);
  const fullScreenOf = useFullScreenClasses();
  // The first and third columns are rendered even when empty, so the row keeps these elements with
  // or without a button.
  return (
    <footer
      className={classNames(
        'Footer__container',
        fullScreenOf('Footer__container'),
        isAppMode && 'Footer__container--app-mode',
        isExpanded ? 'Footer__container--expandedView' : 'Footer__container--defaultView',
      )}
    >
      <section className={classNames('Footer', isExpanded && 'Footer--expandedView')}>
        <div className="Footer__col1">
          {enabeGoTrack && (
            <Button look="strong" clickHandler={() => dispatch(checkGoTrack(competitionId))}>
              <Label id="vyx.all.back" />
            </Button>
          )}
        </div>
        {!roundId && (
          <div className="Footer__col2">{customFooter && <HtmlContent html={customFooter} />}</div>
        )}
        <div className="Footer__col3" />
      </section>
    </footer>
  );
}
