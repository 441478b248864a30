import { removeRaw, readRaw, writeRaw } from '../store/browser-storage';
import { joinName } from '../utilities/join-name';
import { sameId } from '../utilities/same-id';
import { ChildRecord, LoginContext, MenuLogo } from './login-context';
import { PersonKind, PersonRef } from './person-ref';

/** A learner as the user model needs it. */
export interface ActiveStudent {
  id: string;
  gender?: string;
  forename: string;
  surname: string;
  photo?: string | null;
  fullName?: string;
  /** The large photo for the centre of the menu. */
  logo?: MenuLogo | null;
}

type MainMenuName = 'personal_menu' | 'learner_menu';

/** The signed-in user: who it is, and whose data the pages show. */
export class BaseUser {
  readonly data;
  loginMethodChangePassword;

  constructor(readonly _local: LoginContext) {
    const { user, establishment } = _local;
    this.loginMethodChangePassword = _local.login_method_change_password === true;
    this.data = {
      id: user.id,
      title: user.title,
      forename: user.forename,
      surname: user.surname,
      fullName: '',
      types: user.types,
      gender: user.gender,
      username: String(user.username ?? ''),
      schoolServerUrl: user.schoolServerUrl,
      establishmentId: user.establishment_id,
      communityGroups: establishment.community_groups,
      formGroups: establishment.form_groups,
      miscellaneous: _local.miscellaneous ?? {},
      capabilities: _local.capabilities ?? null,
      notice: _local.notice ?? null,
      analyticsEnabled: _local.analytics_enabled,
      canCreateMessages: _local.can_create_messages,
      adminLogin: _local.admin_login ?? false,
      photo: user.avatar?.photo ? `data:image/gif;base64,${user.avatar.photo}` : null,
      logo: null as MenuLogo | null,
      mainMenuName: null as MainMenuName | null,
    };
  }

  get id() {
    return this.data.id;
  }
  get title() {
    return this.data.title;
  }
  get forename() {
    return this.data.forename;
  }
  get surname() {
    return this.data.surname;
  }
  get gender() {
    return this.data.gender;
  }
  get username() {
    return this.data.username;
  }
  get schoolServerUrl() {
    return this.data.schoolServerUrl;
  }
  get establishmentId() {
    return this.data.establishmentId;
  }
  get communityGroups() {
    return this.data.communityGroups;
  }
  get formGroups() {
    return this.data.formGroups;
  }
  get miscellaneous() {
    return this.data.miscellaneous;
  }
  get capabilities() {
    return this.data.capabilities;
  }
  get notice() {
    return this.data.notice;
  }
  get analyticsEnabled() {
    return this.data.analyticsEnabled;
  }
  get canCreateMessages() {
    return this.data.canCreateMessages;
  }
  get adminLogin() {
    return this.data.adminLogin;
  }
  get mainMenuName() {
    return this.data.mainMenuName;
  }
  get establishment() {
    return this._local.establishment;
  }

  get logo() {
    return this.data.logo;
  }
  set logo(logo: MenuLogo | null) {
    this.data.logo = logo;
  }
  get photo() {
    return this.data.photo;
  }
  set photo(photo: string | null) {
    this.data.photo = photo;
  }

  /** Only parents have children, and only they and staff look at somebody else. */
  get children(): ChildRecord[] | undefined {
    return undefined;
  }
  get activeChild(): ChildRecord | null | undefined {
    return undefined;
  }
  set activeChild(_child: ChildRecord | null | undefined) {}
  get activeChildIndex(): number | undefined {
    return undefined;
  }
  get activeStudent(): ActiveStudent | null | undefined {
    return undefined;
  }
  set activeStudent(_student: ActiveStudent | null | undefined) {}

  /** The learner whom the pages are about: oneself, the one whom staff look at, or a parent's child. */
  get shownLearner(): PersonRef<'learner'> | null {
    const learner = this.activeStudent ?? this.activeChild;
    return learner ? { kind: 'learner', id: learner.id } : null;
  }

  /** Whose data the pages show: that learner's, else one's own. */
  get shownPerson(): PersonRef {
    return this.shownLearner ?? { kind: this.ownKind, id: this.id };
  }

  protected get ownKind(): PersonKind {
    return 'employee';
  }
}

/** A parent's children and the one being looked at, the first to begin with. */
export class ChildrenList {
  private _activeChild: ChildRecord | null;

  constructor(readonly all: ChildRecord[]) {
    for (const child of all) child.fullName = joinName(child);
    this._activeChild = all[0] ?? null;
  }

  get activeChild(): ChildRecord | null {
    return this._activeChild;
  }

  /** A record that is not in the list changes nothing. */
  set activeChild(child: ChildRecord | null) {
    if (!child || this.all.includes(child)) this._activeChild = child;
  }

  get activeChildIndex(): number {
    return this._activeChild ? this.all.indexOf(this._activeChild) : -1;
  }
}

export class EmployeeUser extends BaseUser {
  readonly document = this._local.document;
  lastActiveProfile: ActiveStudent | null = null;
  private _activeStudent: ActiveStudent | null = null;

  constructor(loginContext: LoginContext) {
    super(loginContext);
    this.data.mainMenuName = 'personal_menu';
    this.data.logo = establishmentLogo(loginContext);
  }

  override get activeStudent(): ActiveStudent | null {
    return this._activeStudent;
  }

  override set activeStudent(student: ActiveStudent | null) {
    this.lastActiveProfile = this._activeStudent = student;
  }
}

export class LearnerUser extends BaseUser {
  constructor(loginContext: LoginContext) {
    super(loginContext);
    this.data.mainMenuName = 'personal_menu';
    this.data.logo = establishmentLogo(loginContext);
  }

  override get shownLearner(): PersonRef<'learner'> {
    return { kind: 'learner', id: this.id };
  }
}

export class ParentUser extends BaseUser {
  lastActiveProfile: ChildRecord | ActiveStudent | null = null;
  private readonly _children = new ChildrenList(this._local.children ?? []);

  constructor(loginContext: LoginContext) {
    super(loginContext);
    this.data.mainMenuName = 'learner_menu';
    const shown = readRaw('sessionStorage', SHOWN_CHILD);
    this.activeChild = this.children.find(({ id }) => sameId(id, shown)) ?? this._children.activeChild;
  }

  protected override get ownKind(): PersonKind {
    return 'parent';
  }

  override get children(): ChildRecord[] {
    return this._children.all;
  }

  override get activeChildIndex(): number {
    return this._children.activeChildIndex;
  }

  override get activeChild(): ChildRecord | null {
    return this._children.activeChild;
  }

  override set activeChild(child: ChildRecord | null) {
    if (child) rememberChild(child);
    this.lastActiveProfile = child;
    this._children.activeChild = child;
  }
}

/** A member of staff with children at the school; signs in as staff. */
export class ParentEmployeeUser extends ParentUser {
  readonly document = this._local.document;
  private _activeStudent: ActiveStudent | null = null;

  constructor(loginContext: LoginContext) {
    const hadChild = isChildRemembered();
    super(loginContext);
    this.data.mainMenuName = 'personal_menu';
    this.data.logo = establishmentLogo(loginContext);
    this.activeChild = null;
    if (!hadChild) forgetChild();
  }

  protected override get ownKind(): PersonKind {
    return 'employee';
  }

  override get activeStudent(): ActiveStudent | null {
    return this._activeStudent;
  }

  override set activeStudent(student: ActiveStudent | null) {
    this.lastActiveProfile = this._activeStudent = student;
  }
}

function establishmentLogo({ establishment: { logo } }: LoginContext): MenuLogo | null {
  return logo ? { path: `data:image/gif;base64,${logo}` } : null;
}

const CHILD_KEY = 'child_id';
/** Whom a reload shows again, also from a page that is about no child. */
const SHOWN_CHILD = 'shown_child';

/** A tab that is opened beside a child's page learns of the child; one that has its own view open leaves that page alone. */
const CHILD_STORES = ['localStorage', 'sessionStorage'] as const;

/** Only the presence of the value is read: it tells that the last page was about a child. After a reload the tab knows. */
export const isChildRemembered = () =>
  CHILD_STORES.slice(isReload() ? 1 : 0).some((store) => readRaw(store, CHILD_KEY) !== null);
const isReload = () =>
  (performance.getEntriesByType('navigation')[0] as PerformanceNavigationTiming | undefined)?.type === 'reload';
export const forgetShownChild = () => removeRaw('sessionStorage', SHOWN_CHILD);
export const forgetChild = () => CHILD_STORES.forEach((store) => removeRaw(store, CHILD_KEY));
function rememberChild({ id }: ChildRecord): void {
  for (const store of CHILD_STORES) writeRaw(store, CHILD_KEY, String(parseInt(id, 10)));
  writeRaw('sessionStorage', SHOWN_CHILD, id);
}
