import { PagePart } from '../../core/routing/page-state';
import { Contact } from './contact';
import { contactLoad } from './contact-loads';

export const contactPage: PagePart = { component: Contact, resolve: [contactLoad] };

export const studentContactPage: PagePart = { views: { studentPage: { component: Contact } }, resolve: [contactLoad] };
