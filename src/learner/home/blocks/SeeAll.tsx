import { useContext } from 'react';
import { useNavigate } from 'react-router';
import { Button } from '~/shell/ui/buttons/Button';
import { Label } from '~/shell/ui/display/Label';
import { NamedPart } from '~/shell/ui/display/PartName';
import { BlockTitle } from './Block';

interface SeeAllProps {
  /** Class prefix of the surrounding block. */
  block: string;
  to: string;
}

/** Button from a block's first entries to the page with all of them. */
export function SeeAll({ block, to }: SeeAllProps) {
  const navigate = useNavigate();
  return (
    <div className={`Block__footer ${block}__footer`}>
      <NamedPart name={useContext(BlockTitle)}>
        <Button
          look="outlined"
          size="small"
          customClass={`${block}_See_All`}
          clickHandler={() => navigate(to)}
        >
          <Label id="vyx.all.seeall" />
        </Button>
      </NamedPart>
    </div>
  );
}
