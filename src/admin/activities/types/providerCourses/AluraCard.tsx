/*
 * Draws one course as a list item with two separate actions: pressing the name opens the course
 * through a signed address, while the button only calls onToggle. The card keeps no selection of
 * its own, so the parent has to pass the new isSelected back.
 */
import { openWhenKnown, safeAddress } from '~/core/addresses/addresses';
import { logFailure } from '~/core/log';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { signedCourseAddress } from '~/player/players/course/courseProgress';
import type { ProviderCourse } from '~/player/players/course/courseProvider';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { NamedPart } from '~/shell/ui/display/PartName';

interface AluraCardProps {
  course: ProviderCourse;
  isSelected: boolean;
  onToggle: () => void;
}

/** A course in the catalogue. A click on the card opens the course at the provider; the button chooses it. */
export function AluraCard({ course, isSelected, onToggle }: AluraCardProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { name, image, workload, difficulty, url } = course;
  // Splits the name after its first colon: “Design: first steps” gives the heading “Design:” and
  // the rest “first steps”. Without a colon nothing matches, and the whole name becomes the
  // heading.
  const [, heading = name, rest] = /^([^:]*:)\s*(.*)$/s.exec(name) ?? [];
  const logo = safeAddress(image);
  // The address is requested only when people press the name, not for every card drawn. A failure
  // is logged instead of becoming an unhandled rejection.
  const open = () => openWhenKnown(() => dispatch(signedCourseAddress(url))).catch(logFailure);
  return (
    <li className={classNames('AluraCard__Card', isSelected && 'AluraCard_Selected')}>
      {logo && (
        <img className="AluraCard__logo" src={logo} alt={t('vyx.admin.CardAlura.Logo')} loading="lazy" />
      )}
      <div className="AluraCard__text">
        <div className="AluraCard__name" {...pressable(open, { role: 'link' })}>
          <strong>{heading}</strong> {rest}
        </div>
        <p>
          {t('vyx.admin.CardAlura.Workload')}: {workload} {t('vyx.admin.CardAlura.Hours')}
        </p>
        <p>
          {t('vyx.admin.CardAlura.Difficulty')}: {difficulty}
        </p>
      </div>
      <NamedPart name={name}>
        <Button look={isSelected ? 'strong' : 'outlined'} size="small" clickHandler={onToggle}>
          {t(isSelected ? 'vyx.admin.CardAlura.Deselect' : 'vyx.admin.CardAlura.Select')}
        </Button>
      </NamedPart>
    </li>
  );
}
