import { inject } from '@angular/core';
import { PeopleAddition } from '../../../people/shared/people-additions';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ClubMoves } from '../club-moves';

/** Leads from those who may book a club to the club's form. */
export const clubAdditions: PeopleAddition = {
  buttons: [
    {
      place: 'search',
      pages: { names: ['clubs.create', 'clubs.update'] },
      label: 'ACTION_WORD.NEXT',
      isMain: true,
      run: () =>
        inject(ClubMoves).closeOnMove(
          inject(ModalDefaultService).showModalWithTemplates('modal-create-club', undefined, { title: 'CLUB.CLUB' }),
        ),
    },
  ],
};
