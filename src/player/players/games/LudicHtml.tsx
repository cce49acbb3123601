import { safeAddress } from '~/core/addresses/addresses';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { selectUser } from '~/core/user/user';
import type { ActivityPlayerProps } from '../../contract';
import { useCommonMessages } from './gameMessages';
import { LudicIframe } from './LudicIframe';
import './LudicHtml.css';

/** A game made for one company. The game may request data about the learner and the activity. */
export function LudicHtml(props: ActivityPlayerProps) {
  const { activity } = props;
  const t = useTranslate();
  const user = useAppSelector(selectUser);
  const { messages, tellDone } = useCommonMessages(props);

  // A new activity has no address yet, because its game is uploaded only after the activity has been saved.
  if (!safeAddress(activity.address))
    return <div className="LudicHtml">{t('vyx.all.Course.ContentNotAvailable')}</div>;

  return (
    <div className="LudicHtml">
      <div className="LudicHtml__container">
        <LudicIframe
          address={activity.address ?? ''}
          title={activity.title}
          messages={{
            ...messages,
            verifyActivityStatus: () => {
              tellDone();
              return undefined;
            },
            requestUserData: () => ['retrieveUserData', user],
            requestActivityData: () => ['retrieveActivity', activity],
            refreshPage: () => {
              window.location.reload();
              return undefined;
            },
          }}
        />
      </div>
    </div>
  );
}
