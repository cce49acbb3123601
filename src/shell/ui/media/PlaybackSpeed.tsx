/*
 * Shows the current speed and a menu to change it. A choice goes into the component's own state,
 * for the display, and to `onChange`, whose owner has to apply it to the video.
 */
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Dropdown } from '../dialogs/Dropdown';
import { Icon } from '../display/Icon';
import styles from './PlaybackSpeed.module.css';

const SPEEDS = [
  { label: '0.5x', rate: 0.5 },
  { label: 'Normal', rate: 1 },
  { label: '1.5x', rate: 1.5 },
  { label: '2x', rate: 2 },
];

interface PlaybackSpeedProps {
  /**
   * Read only when the menu is mounted; later values don't change the displayed speed.
   */
  speed?: number;
  onChange: (speed: number) => void;
}

export function PlaybackSpeed({ speed = 1, onChange }: PlaybackSpeedProps) {
  const t = useTranslate();
  const [current, setCurrent] = useState(speed);
  // A speed outside the list is shown as a number: 1.25 gives "1.25x", but 1 gives "Normal".
  const name = SPEEDS.find(({ rate }) => rate === current)?.label ?? `${current}x`;

  function choose(rate: number) {
    setCurrent(rate);
    onChange(rate);
  }

  return (
    <div className={styles.container}>
      {t('vyx.all.PlaybackSpeed')}:
      <Dropdown
        align="end"
        label={`${t('vyx.all.PlaybackSpeed')}: ${name}`}
        button={
          <span className={styles.button}>
            {name}
            <Icon name="chevron-down" size="xs" />
          </span>
        }
        menuItems={SPEEDS.map(({ label, rate }) => ({
          label,
          disabled: rate === current,
          onClick: () => choose(rate),
        }))}
      />
    </div>
  );
}
