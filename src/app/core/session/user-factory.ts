import { LoginContext, Role } from './login-context';
import { BaseUser, EmployeeUser, LearnerUser, ParentEmployeeUser, ParentUser } from './user-models';

type UserClass = new (loginContext: LoginContext) => BaseUser;

const userClassesByRole: { combined: { roles: Role[]; userClass: UserClass }[]; single: Record<Role, UserClass> } = {
  combined: [{ roles: ['parent', 'employee'], userClass: ParentEmployeeUser }],
  single: { parent: ParentUser, employee: EmployeeUser, learner: LearnerUser },
};

/** The model for the user's roles; nothing for a mix of roles that has none. */
export function createUser(roles: Role[], loginContext: LoginContext): BaseUser | undefined {
  const userClass =
    roles.length > 1
      ? userClassesByRole.combined.find(
          (entry) => entry.roles.filter((role) => roles.includes(role)).length === roles.length,
        )?.userClass
      : userClassesByRole.single[roles[0]];
  return userClass && new userClass(loginContext);
}
