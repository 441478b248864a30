import { Role } from '../../core/session/login-context';

/** The state behind each menu item, in the user's own menu and inside the learner pages. */
export interface MenuStateLinks {
  home: Record<string, string>;
  student: Record<string, string>;
}

export type MenuLinkType = keyof MenuStateLinks;

/** `analytics` is the first report that the user may open. */
export function buildMenuStateLinks(roles: readonly Role[], { analytics }: { analytics?: string }): MenuStateLinks {
  const isStaff = roles.includes('employee');
  return {
    home: {
      default: 'home',
      account: 'account',
      achievement: 'behaviour.summary-achievement-points',
      analytics: analytics ? `analytics.${analytics}` : 'home',
      assessment: 'assessment.list',
      attendance: 'attendance.list',
      attendance_absencemanagement: 'absence-management.absences',
      attendance_absencereporting: 'absence-reporting',
      behaviour: isStaff ? 'behaviour.search' : 'behaviour.summary-behaviour-points',
      behaviour_detentionmanagement: 'detention.sessions',
      calendar: 'calendar',
      catering: 'catering.info',
      childprotection: 'childprotection.list',
      clubs: isStaff ? 'clubs.employee' : 'clubs.list',
      communicator: 'communicator.mailbox',
      contact: 'contact',
      datacollection: 'data-collection.update',
      datacollection_manage: 'data-collection.manage',
      documents: 'documents',
      documents_message: 'documents-message.select',
      employeecallout: 'employeecallout.list',
      exams: 'exams.list',
      forms: isStaff ? 'forms.employee' : 'forms.list',
      homework: 'homework.list',
      learners: 'learners',
      links: 'links.list',
      marksheets: 'marksheets.selections',
      medical: 'medical',
      medicaltest: 'medicaltest',
      noticeboard: 'noticeboard.list',
      parentevent: 'parentevent.events',
      profiles: 'profiles.sessions',
      registers: 'registers.lobby',
      resourcebooking: 'resourcebooking.list',
      sen: 'sen',
      timetable: 'timetable.list',
    },
    student: {
      default: 'student',
      account: 'student.account',
      achievement: 'student.behaviour.summary-achievement-points',
      assessment: 'student.assessment.list',
      attendance: 'student.attendance.list',
      behaviour: 'student.behaviour.summary-behaviour-points',
      calendar: 'student.calendar',
      catering: 'student.catering.info',
      clubs: 'student.clubs.list',
      contact: 'student.contact',
      documents: 'student.documents',
      exams: 'student.exams.list',
      homework: 'student.homework.list',
      kelmo_studentsnapshotreport: 'student.wellbeing',
      medical: 'student.medical',
      parentevent: 'student.parentevent.events',
      seating_viewall: 'student.seating-plans',
      sen: 'student.sen',
      timetable: 'student.timetable.list',
    },
  };
}
