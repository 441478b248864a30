import { Component, DestroyRef, computed, inject, input } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { Clash, Opened } from '../../core/flow/opened';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { RequestParams } from '../../core/request/base-request';
import { PermissionService } from '../../core/session/permission-service';
import { UserService } from '../../core/session/user-service';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { injectReplaceQuestion } from '../../ui/modals/replace-question';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { SessionEnd, endsOf, getPreparedSessions } from '../edits/session-ends';
import { ParentEventSummary } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';
import { UtcPipe } from '../services/server-times';

const FIELD_TITLES = { name: 'EVENT.NAME', information: 'EVENT.INFORMATION', video: 'VIDEO_CALL.VIDEO_CONFERENCE' };

/** The events, latest first; administrators change them in place. */
@Component({
  selector: 't-events',
  imports: [I18nPipe, SvgUse, UIRouterModule, UiEmpty, UiTable, UtcPipe],
  templateUrl: './t-events.html',
  styleUrl: './t-events.scss',
})
export class TEvents {
  private readonly _askToReplace = injectReplaceQuestion();
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _service = inject(ParentsEveningService);
  private readonly _own = ownDialogs();

  readonly events = input.required<ParentEventSummary[]>();
  /** The page that a row opens. */
  readonly nextState = input.required<string>();

  protected readonly isAdmin = this._service.isAdmin;
  protected readonly hasDetails = this.isAdmin && !inject(UserService).user?.activeStudent;
  protected readonly canChangeVideo = this.isAdmin && inject(PermissionService).hasCapability('parentevent.video');
  protected readonly rows = computed(() => [...this.events()].sort((one, other) => startOf(other) - startOf(one)));

  protected openUpdateFieldModal(event: ParentEventSummary, field: keyof typeof FIELD_TITLES): void {
    const isBoolean = field === 'video';
    const fieldsOf = (now: ParentEventSummary) => ({ [field]: isBoolean ? !!now.video : now[field] });
    const save = this._saverOf(event, fieldsOf, this._askToReplace(FIELD_TITLES));
    const scope = {
      title: FIELD_TITLES[field],
      isBoolean,
      initialValue: fieldsOf(event)[field],
      update: (value: string | boolean) => save({ [field]: value }, (fields) => fields),
      reload: this._reload,
    };
    const options = { title: 'FORM_FIELD.UPDATE_FIELD', about: event.name ?? '' };
    this._own(this._modalDefaultService.showModalWithTemplates('modal-update-field', scope, options));
  }

  protected openUpdateSessionsModal(event: ParentEventSummary): void {
    const allEnds = (now: ParentEventSummary) => endsOf(getPreparedSessions(now.sessions));
    const before = allEnds(event);
    // A session can only grow, so of two ends the later one stands.
    const save = this._saverOf(event, allEnds, (clashes) =>
      clashes.filter(({ mine, now }) => String(mine) > String(now)),
    );
    const update = (changed: SessionEnd[]) => {
      const changeOf = (session: SessionEnd) => changed.find(({ id }) => id === session.id);
      const sent = (ends: SessionEnd[]) => ({ sessions: ends.filter(changeOf) });
      return (
        changed.length > 0 &&
        save(
          before.map((session) => changeOf(session) ?? session),
          sent,
        )
      );
    };
    const scope = { sessions: getPreparedSessions(event.sessions), update, reload: this._reload };
    const options = { title: 'EVENT.UPDATE_SESSIONS', about: event.name ?? '' };
    this._own(this._modalDefaultService.showModalWithTemplates('modal-update-sessions', scope, options));
  }

  /** Whoever has gone on meanwhile is looking at another list. */
  private readonly _reload = () => this._destroyRef.destroyed || this._service.fetchAgain();

  /** A save for one dialog, which undoes nothing that somebody else has changed since it was opened. */
  private _saverOf<T>(
    event: ParentEventSummary,
    valueOf: (event: ParentEventSummary) => T,
    replaces: (clashes: Clash[]) => Clash[] | Promise<Clash[]>,
  ) {
    const opened = new Opened(valueOf(event));
    const read = async () => {
      const now = await this._service.readListed(event.id);
      return now && valueOf(now);
    };
    return (entered: T, fieldsOf: (changed: T) => RequestParams) =>
      opened.save(entered, { read, write: (changed) => this._update(event, fieldsOf(changed)), replaces });
  }

  private async _update({ id }: ParentEventSummary, fields: RequestParams): Promise<void> {
    await this._service.updateField(id, fields);
    this._service.tellSuccess('SUCCESS_NOTIFICATION.FIELD_UPDATED');
  }
}

/** An event without sessions comes last. */
function startOf({ date }: ParentEventSummary): number {
  return date?.getTime() || 0;
}
