import { activitiesFeature } from './activities/activities-feature';
import { assessmentFeature } from './assessment/assessment-feature';
import { Feature } from './core/feature';
import { signinFeature } from './core/signin/signin-feature';
import { messagingFeature } from './messaging/messaging-feature';
import { parentseveningFeature } from './parentsevening/parentsevening-feature';
import { peopleFeature } from './people/people-feature';
import { recordsFeature } from './records/records-feature';
import { schooldayFeature } from './schoolday/schoolday-feature';
import { screensFeature } from './screens/screens-feature';

/** Everything that the client is made of. */
export const features: Feature[] = [
  signinFeature,
  peopleFeature,
  screensFeature,
  schooldayFeature,
  messagingFeature,
  assessmentFeature,
  parentseveningFeature,
  activitiesFeature,
  recordsFeature,
];
