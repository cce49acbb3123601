import { afterEach } from 'vitest';
import { sandboxes } from './application';

// Resets the data after a failed try, because the next try would fail, too.
afterEach(({ task }) => {
  if (task.result?.state === 'fail') for (const sandbox of sandboxes) sandbox.reset();
});
