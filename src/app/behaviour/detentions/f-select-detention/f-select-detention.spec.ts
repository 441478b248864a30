/*
 * Checks that the dialog holds back navigation from its first rendering until it is destroyed.
 */
import { TestBed } from '@angular/core/testing';
import { UIRouterGlobals } from '@uirouter/core';
import { BlockedTransitionService } from '../../../core/session/blocked-transition-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { FSelectDetention } from './f-select-detention';

it('keeps who needs a place when the session ends, also before a detention is chosen', () => {
  // No transition is given, as if no page were opening while the dialog appears.
  TestBed.configureTestingModule({
    providers: [
      { provide: ModalHandle, useValue: new ModalHandle(() => undefined) },
      { provide: UIRouterGlobals, useValue: {} },
    ],
  });
  const service = TestBed.inject(BlockedTransitionService);
  const fixture = TestBed.createComponent(FSelectDetention);
  const refusals = { failed_learners: [{ id: 1 }], at_max_capacity: true };
  // The refusal carries only an id; the name must be found through the scope's learners. Nothing
  // is chosen at this point.
  fixture.componentRef.setInput('scope', { ...refusals, learners: [{ id: 1, forename: 'Ama' }], sessions: [] });
  fixture.detectChanges();
  expect([fixture.nativeElement.textContent.includes('Ama'), service.holdsWork]).toEqual([true, true]);
  // Destroying the component must release the hold, or it would outlive the dialog.
  fixture.destroy();
  expect(service.holdsWork).toBe(false);
});
