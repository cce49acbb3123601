import type { MouseEvent, ReactNode } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { saveRedirectTo } from '~/core/session/redirectTo';
import { useAppSelector } from '~/core/store/store';
import { Placeholder } from '~/core/translation/Placeholder';
import { selectAreTextsEditable } from '~/core/translation/translate';
import './Button.css';
import { pressable } from '../behaviour/pressable';
import { classNames } from '../display/classNames';
import { Icon, type IconName } from '../display/Icon';
import { OfPart, useWholeName } from '../display/PartName';

const LOOKS = {
  strong: 'text-bold bg-color-2 border-color-2 color-light',
  outlined: 'text-bold color-4 border-color-4 bg-light',
  chosen: 'text-bold color-light border-color-4 bg-color-4',
  plain: 'text-bold color-4',
  danger: 'text-bold color-light Button--danger',
  success: 'text-bold color-light Button--success',
};

export interface ButtonProps {
  children?: ReactNode;
  /** by default `strong`, and marked while its `link` is the current page */
  look?: keyof typeof LOOKS;
  size?: 'small' | 'tiny';
  /** "true" makes the button as wide as its row */
  grow?: string;
  /** adds the class `Rectangle`, which companies' style sheets rely on */
  isRectangle?: boolean;
  icon?: IconName;
  /** route that a click opens */
  link?: string;
  clickHandler?: () => void;
  /** calls `clickHandler` before a click opens `link`; `callClickHandlerOnEditAction` has the same effect */
  callClickHandlerOnAddAction?: boolean;
  callClickHandlerOnEditAction?: boolean;
  /** every truthy value blocks clicks, but only `true` greys the button out */
  disabled?: unknown;
  /** leaves the disabled button in the tab order, for buttons that are enabled a moment later */
  isReachable?: boolean;
  visible?: boolean;
  id?: string;
  testId?: string;
  customClass?: string;
  /** hides the click from surrounding elements */
  stopPropagation?: boolean;
  /** accessible name of a button that only shows an icon */
  label?: string;
  /** state of a toggle button */
  isPressed?: boolean;
}

/**
 * Without an action, this is only the look of a surrounding control, such as a menu's toggle, and can't be
 * focused.
 */
export function Button(props: ButtonProps) {
  const { children, look, size, icon, link, clickHandler, disabled, visible, customClass } = props;
  const { pathname, search } = useLocation();
  const navigate = useNavigate();
  const name = useWholeName(props.label);
  const isTextEditable = useAppSelector(selectAreTextsEditable);
  if (visible === false) return null;

  const isCurrentRoute = link !== undefined && pathname.startsWith(link);
  const routeColor = isCurrentRoute ? 1 : 2;
  const lookClasses = look
    ? LOOKS[look]
    : `text-bold bg-color-${routeColor} border-color-${routeColor} color-light`;

  function press(event: MouseEvent<HTMLElement>) {
    if (props.stopPropagation) event.stopPropagation();
    if (disabled) return;
    if (!link) return clickHandler?.();
    if (props.callClickHandlerOnAddAction || props.callClickHandlerOnEditAction) clickHandler?.();
    saveRedirectTo(pathname + search);
    navigate(link);
  }

  const acts = Boolean(link || clickHandler || props.stopPropagation);
  const role = link ? 'link' : 'button';
  return (
    <div
      id={props.id}
      data-testid={props.testId}
      className={classNames(
        'Button',
        props.grow === 'true' && 'Button--grow',
        size === 'small' && 'Button--sm',
        size === 'tiny' && 'Button--xs',
        Boolean(children && icon) && 'Button--icon--label',
        props.isRectangle && 'Rectangle',
        lookClasses,
        customClass,
        disabled === true && 'Button--disabled',
      )}
      {...(acts &&
        pressable(press, {
          disabled: Boolean(disabled),
          isReachable: props.isReachable,
          label: name,
          isPressed: isTextEditable ? undefined : props.isPressed,
          role: isTextEditable ? 'group' : role,
        }))}
    >
      {icon && <Icon name={icon} />}
      {children && (
        <span>
          <Placeholder>{children}</Placeholder>
          {acts && name === undefined && <OfPart />}
        </span>
      )}
    </div>
  );
}
