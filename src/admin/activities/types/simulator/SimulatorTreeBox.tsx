/*
 * Draws one node of a story as a card with its picture or icon, its title, and buttons to open it,
 * delete it or add a node after it. The box changes nothing itself: each button hands the node to
 * one of the functions in acts, and the owner of the tree decides what happens to the story. Which
 * buttons and warnings appear is worked out by the owner too and arrives as flags.
 */
import { memo } from 'react';
import { useTranslate } from '~/core/translation/translate';
import type { SimulatorNode } from '~/player/players/simulator/script';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { Dropdown } from '~/shell/ui/dialogs/Dropdown';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { titleOf } from './storyNodes';

/** Actions on the nodes of a story. */
export interface NodeActs {
  onOpen: (node: SimulatorNode) => void;
  /**
   * Takes the node after which the new one goes. Ends can't be added this way, as the type allows
   * just scenes and questions.
   */
  onAdd: (node: SimulatorNode, type: 'scene' | 'question') => void;
  onDelete: (node: SimulatorNode) => void;
}

interface SimulatorTreeBoxProps {
  /**
   * Compared by identity, because memo compares properties shallowly. A change inside the same
   * object wouldn't be drawn, so an edit has to supply a new node.
   */
  node: SimulatorNode;
  /**
   * Has to stay the same object between renders. A new one for each render of the tree would make
   * all boxes draw again and undo the effect of memo.
   */
  acts: NodeActs;
  /** whether learners can reach the node */
  isReached: boolean;
  mayDelete: boolean;
  /** whether a node can be inserted after this one */
  mayAdd: boolean;
  /** whether a question follows already */
  hasQuestion: boolean;
}

/**
 * Needs an entry for each node type, as a card without a picture looks its icon up here by type.
 */
const ICONS = { scene: 'tv', question: 'code-branch', 'conditional-end': 'flag-checkered' };

/** One scene or question in the tree. Memoised, because long stories have hundreds. */
export const SimulatorTreeBox = memo(function SimulatorTreeBox(props: SimulatorTreeBoxProps) {
  const { node, acts, isReached, mayDelete, mayAdd, hasQuestion } = props;
  const t = useTranslate();
  // Also goes into the labels of the delete and add buttons, which would otherwise sound the same
  // on all cards.
  const title = titleOf(node, t);
  // Undefined for a node without a picture; the card then shows the icon of its type and sets no
  // background.
  const picture = node.medias?.image?.url;
  // Builds a menu item for the add button. The question item is left out of the menu when a
  // question follows already.
  const entry = (type: 'scene' | 'question', text: string) => ({
    label: (
      <>
        <Icon name={ICONS[type]} /> {text}
      </>
    ),
    onClick: () => acts.onAdd(node, type),
  });
  return (
    <div className={classNames('SimulatorTreeBox', node.type !== 'scene' && 'SimulatorTreeBox--question')}>
      <div className="SimulatorTreeBox__card">
        <button type="button" className="SimulatorTreeBox__open" onClick={() => acts.onOpen(node)}>
          <span
            className="SimulatorTreeBox__picture"
            style={{ backgroundImage: picture && `url(${JSON.stringify(picture)})` }}
          >
            {!picture && <Icon name={ICONS[node.type]} />}
          </span>
          <span>
            <span className="SimulatorTreeBox__title">{title}</span>
            {!isReached && (
              <span className="SimulatorTreeBox__unreached">
                <Icon name="unlink" /> {t('vyx.admin.ActivityFormSimulatorParams.Unreached')}
              </span>
            )}
          </span>
        </button>
        {mayDelete && (
          <IconClickable
            icon="trash-alt"
            label={`${t('vyx.admin.ActivityFormSimulatorParams.Delete')} ${title}`}
            onClick={() => acts.onDelete(node)}
          />
        )}
      </div>
      {mayAdd && (
        <Dropdown
          className="SimulatorTreeBox__add"
          label={`${t('vyx.admin.ActivityFormSimulatorParams.Add')} ${title}`}
          button={<Icon name="plus" />}
          menuItems={[
            entry('scene', t('vyx.admin.ActivityFormSimulatorParams.Scene')),
            ...(hasQuestion ? [] : [entry('question', t('vyx.admin.ActivityFormSimulatorParams.Question'))]),
          ]}
        />
      )}
    </div>
  );
});
