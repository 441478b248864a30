import { Component, DestroyRef, computed, inject, input } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { reportFault } from '../../core/faults/faults';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { PermissionService } from '../../core/session/permission-service';
import { UserService } from '../../core/session/user-service';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { getPreparedSessions } from '../edits/session-ends';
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
    const scope = {
      title: FIELD_TITLES[field],
      isBoolean,
      initialValue: isBoolean ? !!event.video : event[field],
      update: (value: string | boolean) => this._update(event, { [field]: value }),
    };
    const options = { title: 'FORM_FIELD.UPDATE_FIELD', about: event.name ?? '' };
    this._own(this._modalDefaultService.showModalWithTemplates('modal-update-field', scope, options));
  }

  protected openUpdateSessionsModal(event: ParentEventSummary): void {
    const scope = {
      sessions: getPreparedSessions(event.sessions),
      update: (sessions: object[]) => sessions.length > 0 && this._update(event, { sessions }),
    };
    const options = { title: 'EVENT.UPDATE_SESSIONS', about: event.name ?? '' };
    this._own(this._modalDefaultService.showModalWithTemplates('modal-update-sessions', scope, options));
  }

  private async _update({ id }: ParentEventSummary, fields: Record<string, unknown>): Promise<void> {
    await this._service.updateField(id, fields);
    // Whoever has gone on meanwhile is looking at another list.
    if (!this._destroyRef.destroyed) this._service.fetchAll().catch(reportFault);
    this._service.tellSuccess('SUCCESS_NOTIFICATION.FIELD_UPDATED');
  }
}

/** An event without sessions comes last. */
function startOf({ date }: ParentEventSummary): number {
  return date?.getTime() || 0;
}
