import { Injectable, inject } from '@angular/core';
import { UserService } from '../../../core/session/user-service';
import { joinName } from '../../../core/utilities/join-name';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { ClubLearner, ClubRecord } from '../../services/club-records';
import { ClubsService } from '../../services/clubs-service';
import { ClubMoves } from '../club-moves';

export interface ClubDetailsScope {
  club: ClubRecord;
  /** The members, for staff on the clubs' own pages. */
  learners?: ClubLearner[];
  /** Joins or leaves, for the learner whose details these are. */
  attendClub?: (attending: boolean) => Promise<void>;
}

/** Loads what the details of a club show, and opens them. */
@Injectable({ providedIn: 'root' })
export class ClubDetails {
  private readonly _clubMoves = inject(ClubMoves);
  private readonly _clubsService = inject(ClubsService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _userService = inject(UserService);

  /** Nothing opens for somebody who has gone on meanwhile, to another page or another child. */
  async showClubDetails({ id }: ClubRecord): Promise<void> {
    const service = this._clubsService;
    const isHere = this._clubMoves.markPlace();
    const learnerId = service.getActiveLearnerId();
    const isWanted = () => isHere() && learnerId === service.getActiveLearnerId();
    const child = this._userService.user?.activeChild;
    const { club } = await service.getClub({ club_id: id, ...(child && { learner_id: child.id }) });
    if (!isWanted()) return;
    const learners =
      service.isStaffView && club.learners?.length ? await service.getStudents(club.learners) : undefined;
    if (!isWanted()) return;
    const attendClub = service.isLearnerView
      ? (attending: boolean) => this._attend(club, learnerId, attending)
      : undefined;
    this._openClubDetailsModal({ club, learners, attendClub });
  }

  private _openClubDetailsModal(scope: ClubDetailsScope): void {
    const { activeChild, activeStudent } = this._userService.user ?? {};
    // Whoever joins or leaves, as the page itself lies beneath.
    const about = scope.attendClub && joinName(activeChild ?? activeStudent);
    const options = { title: 'CLUB.CLUB_DETAILS', about };
    this._clubMoves.closeOnMove(this._modalDefaultService.showModalWithTemplates('modal-club-details', scope, options));
  }

  private async _attend({ id }: ClubRecord, learnerId: string | undefined, attending: boolean): Promise<void> {
    await this._clubsService.attendClub(id, learnerId, attending);
    void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.SUCCESS' });
    // The list of another child, who was chosen meanwhile, stays on its tab.
    if (learnerId !== this._clubsService.getActiveLearnerId()) return;
    void this._clubMoves.openTab(attending ? 'my_clubs' : 'available_clubs');
  }
}
