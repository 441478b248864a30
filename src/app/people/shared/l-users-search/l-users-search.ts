import { SlicePipe } from '@angular/common';
import { Component, OnInit, inject, input, output } from '@angular/core';
import { Answer } from '../../../core/flow/answer';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { joinName } from '../../../core/utilities/join-name';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';
import { AskAgain } from '../../../ui/layout/ask-again';
import { Awaits } from '../../../ui/layout/awaits';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { FoundNumber } from '../../../ui/layout/found-number';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { LazyPhoto, LazyPhotoConfig } from '../../../ui/photos/lazy-photo';
import { ONE_PHOTO_EACH } from '../../../ui/photos/one-photo-each';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { PhotoRow } from '../../../ui/photos/photo-row';
import { PersonPhoto } from '../../services/learner-records';
import { areAllPicked, toggleAll, togglePick } from '../picks';

export interface ListedUser extends PhotoRow {
  id: string;
  forename: string;
  surname: string;
  fullName?: string;
}

/** People of any kind to pick from, as the search that it `awaits` has found them. */
@Component({
  selector: 'l-users-search',
  imports: [
    AskAgain,
    BPhoto,
    ChangeLimitOnScroll,
    ColonPipe,
    FoundNumber,
    I18nPipe,
    LazyPhoto,
    PhotoElement,
    SlicePipe,
    UiEmpty,
  ],
  hostDirectives: [{ directive: Awaits, inputs: ['awaits'] }],
  templateUrl: './l-users-search.html',
  styleUrls: ['../l-student-search/l-student-search.scss', '../list-row.scss', '../person.scss'],
  // The browser would show the key to whoever points at the list.
  host: { '[attr.title]': 'null' },
})
export class LUsersSearch<T extends ListedUser = any> implements OnInit {
  private readonly _awaits = inject(Awaits);
  protected readonly joinName = joinName;
  readonly filteredUsers = input<readonly T[] | null>();
  readonly selectedUsers = input<readonly T[] | null>();
  readonly selectedUsersChange = output<T[]>();
  /** Stands before the number of picked people. */
  readonly title = input('');
  readonly singleSelect = input(false);
  readonly getPhoto = input.required<(item: { photosId: string[] }) => Promise<PersonPhoto[] | null>>();
  readonly getDefaultPhoto = input.required<() => string>();

  protected readonly scrollConfig = { startCount: 15, increaseBy: 15 };
  protected lazyPhotoConfig!: LazyPhotoConfig;
  private _picked: { of: readonly T[]; ids: Set<string> } = { of: [], ids: new Set() };

  ngOnInit(): void {
    this.lazyPhotoConfig = {
      ...ONE_PHOTO_EACH,
      getPhotoCallback: (photosId) => this.getPhoto()({ photosId }),
      getDefaultPhotoCallback: () => this.getDefaultPhoto()(),
    };
  }

  /** The search whose words were refused. */
  protected get refused(): Answer<any, unknown> | null {
    const search = this._awaits.awaits();
    return search?.isRefused ? search : null;
  }

  protected get question(): unknown {
    return this._awaits.awaits()?.shown?.question;
  }

  protected get listed(): readonly T[] {
    return (!this.refused && this.filteredUsers()) || NOBODY;
  }

  protected get selected(): readonly T[] {
    return this.selectedUsers() ?? NOBODY;
  }

  protected get isAllSelected(): boolean {
    return this.listed.length > 0 && areAllPicked(this.listed, this.selected);
  }

  protected isSelected(user: T): boolean {
    const of = this.selected;
    if (this._picked.of !== of) this._picked = { of, ids: new Set(of.map(({ id }) => id)) };
    return this._picked.ids.has(user.id);
  }

  protected select(user: T): void {
    const isOnly = this.singleSelect() && !this.isSelected(user);
    this.selectedUsersChange.emit(isOnly ? [user] : togglePick(user, this.selected));
  }

  /** The box shows what is picked, and not what the press has made of it. */
  protected selectAll(event: Event): void {
    event.preventDefault();
    this.selectedUsersChange.emit(toggleAll(this.listed, this.selected));
  }
}

const NOBODY: never[] = [];
