import { inject } from '@angular/core';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';

type Id = string | number;

/** Staff are parents to their own child, wherever they look: what the school notes on families is not for them there. */
export function isOwnChild(user: { children?: readonly { id: Id }[] } | null | undefined, learnerId?: Id): boolean {
  return !!user?.children?.some(({ id }) => sameId(id, learnerId));
}

/** For a field: tells whether staff look at the learner who is shown, and not at a child of their own. */
export function injectStaffView(): () => boolean {
  const roleFlagsService = inject(RoleFlagsService);
  const userService = inject(UserService);
  return () => {
    const { user } = userService;
    return roleFlagsService.isEmployee && !isOwnChild(user, user?.shownLearner?.id);
  };
}
