import { activitiesFeatures } from './activities/activities-feature';
import { assessmentFeatures } from './assessment/assessment-feature';
import { behaviourFeature } from './behaviour/behaviour-feature';
import { detentionsFeature } from './behaviour/detentions/detentions-feature';
import { bookingFeature } from './booking/booking-feature';
import { Feature } from './core/feature';
import { signinFeature } from './core/signin/signin-feature';
import { homeworkFeature } from './homework/homework-feature';
import { messagingFeatures } from './messaging/messaging-feature';
import { parentseveningFeature } from './parentsevening/parentsevening-feature';
import { peopleFeature } from './people/people-feature';
import { recordsFeatures } from './records/records-feature';
import { schooldayFeatures } from './schoolday/schoolday-feature';
import { screensFeature } from './screens/screens-feature';
import { kitFeatures } from './ui/kit/kit-feature';
import { wellbeingFeature } from './wellbeing/wellbeing-feature';

/** Everything that the client is made of. */
export const features: Feature[] = [
  signinFeature,
  peopleFeature,
  screensFeature,
  ...schooldayFeatures,
  ...messagingFeatures,
  homeworkFeature,
  behaviourFeature,
  detentionsFeature,
  ...assessmentFeatures,
  parentseveningFeature,
  ...activitiesFeatures,
  ...recordsFeatures,
  bookingFeature,
  wellbeingFeature,
  ...kitFeatures,
];
