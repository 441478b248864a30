/*
 * Lists the server's methods by area and derives from that list the types that decide which calls
 * compile. `BaseRequest` takes one table, finds the entry by its key, and joins `namespace` and
 * `methodName` into the method it posts or the demo file it reads. The key and the method name are
 * separate: `behaviour_data` and `behaviour_before` both post `Quorvel.Behaviour`, the first with
 * the usual 60,000 ms and the second with 5,000. Below the list, its type passes through
 * `EndpointTables` to the key types and on to `Call`, so a changed key or flag shows up at the
 * callers when they are compiled.
 */
import { EndpointTable, RequestParams } from './base-request';
import { Once, UNSEEN } from './once';

/**
 * Each method of the school server, by area, also the few that no screen calls yet: the keys that services call it by, its
 * time-out in milliseconds where it is not the usual one, and the demo answer where it is not the method's own file (null:
 * none, refused in the demo).
 */
export const endpointTables = {
  /** Absence reports and absence management. */
  absence: {
    namespace: 'Quorvel',
    errorName: 'Class AbsenceRequest',
    methods: {
      send_report: { methodName: 'ReportLearnerAbsence', adds: true, url: null },
      absence_management: { methodName: 'AbsenceManagement' },
      absence_management_log_activity: { methodName: 'AbsenceManagementLogActivity', adds: true, url: null },
      absence_management_contact: { methodName: 'AbsenceManagementContact', adds: true },
      absence_register_missing: { methodName: 'RegistersMissing' },
    },
  },
  /** Assessment grids. */
  assessment: {
    namespace: 'Quorvel',
    errorName: 'Class AssessmentRequest',
    methods: {
      assessment_grids: { methodName: 'AssessmentGrids' },
    },
  },
  /** Attendance and the statutory attendance overview. */
  attendance: {
    namespace: 'Quorvel',
    errorName: 'Class AttendanceRequest',
    methods: {
      attendance: { methodName: 'Attendance' },
      attendance_statutory_overview: { methodName: 'AttendanceStatutoryOverview', timeout: 120_000 },
    },
  },
  /** Behaviour and achievement records, their lookups and overviews. */
  behaviour: {
    namespace: 'Quorvel',
    errorName: 'Class BehaviourRequest',
    methods: {
      behaviour_input: { methodName: 'AchievementBehaviourLookups' },
      behaviour_data: { methodName: 'Behaviour' },
      behaviour_before: { methodName: 'Behaviour', timeout: 5_000 },
      behaviour_write: { methodName: 'BehaviourWrite', adds: true, timeout: 120_000 },
      behaviour_delete: { methodName: 'BehaviourDelete', removes: true, timeout: 120_000 },
      behaviour_delete_student: { methodName: 'BehaviourDeleteStudent', removes: true, timeout: 120_000 },
      achievement_data: { methodName: 'Achievement' },
      achievement_before: { methodName: 'Achievement', timeout: 5_000 },
      achievement_write: { methodName: 'AchievementWrite', adds: true, timeout: 120_000 },
      achievement_delete: { methodName: 'AchievementDelete', removes: true, timeout: 120_000 },
      achievement_delete_student: { methodName: 'AchievementDeleteStudent', removes: true, timeout: 120_000 },
      behaviour_achievement_overview: { methodName: 'BehaviourAchievementOverview', timeout: 120_000 },
      behaviour_incident_overview: { methodName: 'BehaviourIncidentOverview', timeout: 120_000 },
    },
  },
  /** Calendar events. */
  calendar: {
    namespace: 'Quorvel',
    errorName: 'Class CalendarRequest',
    methods: {
      calendarGet: { methodName: 'Calendar' },
      calendarEventCreate: { methodName: 'CalendarEventCreate', adds: true },
      calendarEventDelete: { methodName: 'CalendarEventDelete', removes: true },
    },
  },
  /** Staff callouts, and the club attendance overview. */
  callout: {
    namespace: 'Quorvel',
    errorName: 'Class CalloutRequest',
    methods: {
      employee_callouts: { methodName: 'EmployeeCallouts' },
      employee_callouts_export: { methodName: 'EmployeeCalloutsExport' },
      employee_callout_create: { methodName: 'EmployeeCalloutCreate', adds: true },
      employee_callout_attending: { methodName: 'EmployeeCalloutAttending' },
      employee_callout_overview: { methodName: 'EmployeeCalloutOverview' },
      club_attendance_overview: { methodName: 'ClubAttendanceOverview' },
    },
  },
  /** Child-protection referrals. */
  child_protection: {
    namespace: 'Quorvel',
    errorName: 'Class ChildProtectionRequest',
    methods: {
      child_protection_referrals_from_me: { methodName: 'ChildProtectionReferralsFromMe' },
      child_protection_referrals_log: { methodName: 'ChildProtectionReferralsLog' },
      child_protection_referrals: { methodName: 'ChildProtectionReferrals' },
      child_protection_referral: { methodName: 'ChildProtectionReferral' },
      child_protection_referral_update: { methodName: 'ChildProtectionReferralUpdate' },
      child_protection_referral_add: { methodName: 'ChildProtectionReferralAdd', adds: true },
      child_protection_referral_status_add: { methodName: 'ChildProtectionReferralStatusAdd', adds: true },
      child_protection_referral_status_delete: { methodName: 'ChildProtectionReferralStatusDelete', removes: true },
      child_protection_referral_pdf: { methodName: 'ChildProtectionReferralPDF', url: null },
    },
  },
  /** Clubs, their sessions and attendance. */
  clubs: {
    namespace: 'Quorvel',
    errorName: 'Class Clubs',
    methods: {
      clubs: { methodName: 'Clubs' },
      club: { methodName: 'Club' },
      clubCreate: { methodName: 'ClubCreate', adds: true },
      clubUpdate: { methodName: 'ClubUpdate' },
      clubAttending: { methodName: 'ClubAttending' },
      clubSessionAttendance: { methodName: 'ClubSessionAttendance' },
      clubSessionAttendanceUpdate: { methodName: 'ClubSessionAttendanceUpdate' },
      clubDelete: { methodName: 'ClubDelete', removes: true, url: null },
      clubAttendanceExport: { methodName: 'ClubAttendanceExport', url: null },
    },
  },
  /** Contacts. */
  contacts: {
    namespace: 'Quorvel',
    errorName: 'Class ContactsRequest',
    methods: {
      contacts_data: { methodName: 'Contacts', url: './jsons/Quorvel/Contacts/type/Quorvel.Contacts.json' },
    },
  },
  /** Data collection: values, submissions, field management, address validation and logs. */
  dataCollection: {
    namespace: 'Quorvel',
    errorName: 'Class DataCollectionRequest',
    methods: {
      values: {
        methodName: 'DataCollectionValues',
        url: './jsons/Quorvel/DataCollectionValues/userType/Quorvel.DataCollectionValues.json',
      },
      submissions: { methodName: 'DataCollectionSubmissions' },
      logExport: { methodName: 'DataCollectionLogExport' },
      submission: { methodName: 'DataCollectionSubmission' },
      lookups: { methodName: 'DataCollectionLookups' },
      manageLearner: { methodName: 'DataCollectionManageLearnerField', url: null },
      manageEmployee: { methodName: 'DataCollectionManageEmployeeField', url: null },
      manageContact: { methodName: 'DataCollectionManageContactField', url: null },
      submitContact: { methodName: 'DataCollectionSubmitContact', url: null },
      submitEmployee: { methodName: 'DataCollectionSubmitEmployee', url: null },
      submitLearner: { methodName: 'DataCollectionSubmitLearner', url: null },
      addressValidate: { methodName: 'DataCollectionAddressValidate' },
      log: { methodName: 'DataCollectionLog' },
      existingContacts: { methodName: 'DataCollectionExistingContacts' },
    },
  },
  /** Detention sessions and their learners. */
  detentions: {
    namespace: 'Quorvel',
    errorName: 'Class DetentionsRequest',
    methods: {
      sessions: { methodName: 'DetentionSessions', timeout: 120_000 },
      create: { methodName: 'DetentionSessionCreate', adds: true },
      session: { methodName: 'DetentionSession', timeout: 120_000 },
      add_learner: { methodName: 'DetentionSessionLearnerAdd', timeout: 120_000 },
      update_learner: { methodName: 'DetentionSessionLearnerUpdate', timeout: 120_000 },
      remove_learner: { methodName: 'DetentionSessionLearnerRemove', removes: true, timeout: 120_000 },
    },
  },
  /** Documents and their access reports. */
  documents: {
    namespace: 'Quorvel',
    errorName: 'Class DocumentsRequest',
    methods: {
      documents_data: { methodName: 'Documents' },
      single_document: { methodName: 'Document' },
      access_log: { methodName: 'DocumentAccessLog' },
      document_access_report: { methodName: 'DocumentAccessReport' },
      document_access_log: { methodName: 'DocumentAccessLog', url: null },
    },
  },
  /** Document messaging: finding documents and the parents to send them to. */
  documents_message: {
    namespace: 'Quorvel',
    errorName: 'Class ProfilesRequest',
    methods: {
      documents: { methodName: 'DocumentFind' },
      document_parents: { methodName: 'DocumentMessageParents', adds: true },
    },
  },
  /** Exams and the exam timetable document. */
  exams: {
    namespace: 'Quorvel',
    errorName: 'Class ExamsRequest',
    methods: {
      exams: { methodName: 'Exams' },
      exam_timetable_pdf: { methodName: 'ExamTimetablePDF', url: null },
    },
  },
  /** External links. */
  externalLinks: {
    namespace: 'Quorvel',
    errorName: 'Class ExternalLinksRequest',
    methods: {
      externalLinkFetch: { methodName: 'ExternalLinkFetch', url: './jsons/Quorvel/Quorvel.ExternalLinksFetch.json' },
      externalLinkAdd: { methodName: 'ExternalLinkAdd', adds: true },
      externalLinkRemove: {
        methodName: 'ExternalLinkRemove',
        removes: true,
        url: './jsons/Quorvel/Quorvel.ExternalLinkAdd.json',
      },
      externalLinks: { methodName: 'ExternalLinks' },
    },
  },
  /** Forms. */
  forms: {
    namespace: 'Quorvel',
    errorName: 'Class FormsRequest',
    methods: {
      form: { methodName: 'Form' },
      form_create: { methodName: 'FormCreate', adds: true, url: null },
      forms: { methodName: 'Forms' },
      form_update: { methodName: 'FormUpdate', url: null },
      form_submit: { methodName: 'FormSubmit', url: null },
      form_reactivate: { methodName: 'FormReactivate', removes: true, url: null },
    },
  },
  /** Homework, its attachments, overview and export. */
  homework: {
    namespace: 'Quorvel',
    errorName: 'Class HomeworkRequest',
    methods: {
      homework: { methodName: 'Homework' },
      homeworkCreate: { methodName: 'HomeworkCreate', adds: true, isNotPreloader: true },
      homeworkRelease: { methodName: 'HomeworkRelease', isNotPreloader: true },
      homeworkAttachmentChunkAdd: { methodName: 'HomeworkAttachmentChunkAdd', isNotPreloader: true, url: null },
      homeworkAttachmentCreate: { methodName: 'HomeworkAttachmentCreate', adds: true, isNotPreloader: true, url: null },
      homeworkAttachmentDelete: { methodName: 'HomeworkAttachmentDelete', isNotPreloader: true, url: null },
      homeworkAttachmentFetch: { methodName: 'HomeworkAttachmentFetch', isNotPreloader: true, url: null },
      homeworkCompleted: { methodName: 'HomeworkCompleted', isNotPreloader: true, url: null },
      homeworkUpdate: { methodName: 'HomeworkUpdate', isNotPreloader: true, url: null },
      homeworkDelete: { methodName: 'HomeworkDelete', removes: true, isNotPreloader: true },
      homeworkOverview: {
        methodName: 'HomeworkOverview',
        url: './jsons/Quorvel/HomeworkOverview/homeworkOverviewState/Quorvel.HomeworkOverview.json',
      },
      homeworkAttachmentClone: { methodName: 'HomeworkAttachmentClone', adds: true, isNotPreloader: true, url: null },
      homeworkIssue: { methodName: 'HomeworkIssue' },
      homeworkReceived: { methodName: 'HomeworkReceived' },
      homeworkDetails: { methodName: 'HomeworkDetails' },
      homeworkExport: { methodName: 'HomeworkExport', url: null },
    },
  },
  /** Calendar subscriptions. */
  iCalendars: {
    namespace: 'Quorvel',
    errorName: 'Class ICalendarsRequest',
    methods: {
      i_calendars: { methodName: 'ICalendars' },
      i_calendar_enable: { methodName: 'ICalendarEnable', url: null },
      i_calendar_disable: { methodName: 'ICalendarDisable', url: null },
      i_calendar_import_remove: { methodName: 'ICalendarImportRemove', removes: true, url: null },
      i_calendar_import_add: { methodName: 'ICalendarImportAdd', adds: true, url: null },
    },
  },
  /** Learners, their parents and photos, user-defined learner groups, the wellbeing report address. */
  learners: {
    namespace: 'Quorvel',
    errorName: 'Class LearnersRequest',
    methods: {
      learners_data: { methodName: 'Learners' },
      learners_default: { methodName: 'Learners' },
      learner_parents: { methodName: 'LearnerParents', isNotPreloader: true },
      learner_photos: { methodName: 'LearnerPhotos', isNotPreloader: true },
      groups: { methodName: 'LearnerGroups', url: './jsons/Quorvel/Quorvel.Groups.json' },
      createGroup: { methodName: 'LearnerGroupCreate', adds: true, url: null },
      deleteGroup: { methodName: 'LearnerGroupDelete', removes: true, url: null },
      groupMembers: { methodName: 'LearnerGroupMembers', url: null },
      editGroup: { methodName: 'LearnerGroupUpdate', url: null },
      wellbeingReportUrl: { methodName: 'KelmoStudentSnapshotReportURL' },
    },
  },
  /** Marksheets, mark writing and comment banks. */
  marksheets: {
    namespace: 'Quorvel',
    errorName: 'Class MarksheetsRequest',
    methods: {
      marksheet: { methodName: 'Marksheet', timeout: 120_000 },
      marksheets: { methodName: 'Marksheets', timeout: 120_000 },
      marksheet_write: { methodName: 'MarksheetWrite', timeout: 120_000 },
      marksheet_comment_bank: {
        methodName: 'MarksheetCommentBank',
        timeout: 120_000,
        url: './jsons/Quorvel/MarksheetCommentBank/type/Quorvel.MarksheetCommentBank.json',
      },
      marksheet_comment_bank_comment_areas: { methodName: 'MarksheetCommentBankCommentAreas', timeout: 120_000 },
      marksheet_comment_area_add: { methodName: 'MarksheetCommentBankCommentAreaAdd', adds: true, timeout: 120_000 },
      marksheet_comment_area_update: { methodName: 'MarksheetCommentBankCommentAreaUpdate', timeout: 120_000 },
      marksheet_comment_area_delete: {
        methodName: 'MarksheetCommentBankCommentAreaDelete',
        removes: true,
        timeout: 120_000,
      },
      marksheet_comment_delete: { methodName: 'MarksheetCommentBankCommentDelete', removes: true, timeout: 120_000 },
      marksheet_comment_update: { methodName: 'MarksheetCommentBankCommentUpdate', timeout: 120_000 },
      marksheet_comment_add: { methodName: 'MarksheetCommentBankCommentAdd', adds: true, timeout: 120_000 },
    },
  },
  /** Medical information. */
  medical: {
    namespace: 'Quorvel',
    errorName: 'Class MedicalRequest',
    methods: {
      medical_data: { methodName: 'Medical' },
    },
  },
  /** Medical tests. */
  medicaltest: {
    namespace: 'Quorvel',
    errorName: 'Class MedicalTestRequest',
    methods: {
      medical_test_data: { methodName: 'MedicalTests' },
      medical_test_dashboard: { methodName: 'MedicalTestDashboard' },
      medical_test_submit: { methodName: 'MedicalTestResultSubmit', url: './jsons/Quorvel/Quorvel.MedicalTests.json' },
      medical_test_submit_add: { methodName: 'MedicalTestAllocate', adds: true },
    },
  },
  /** The mailbox: messages, attachments, SMS details, message variables, admin user groups. */
  messages: {
    namespace: 'Communicator',
    errorName: 'Class inboxRequest',
    methods: {
      messageReply: { methodName: 'MessageReply', adds: true, isNotPreloader: true },
      messageMarkRead: { methodName: 'MessageMarkRead', isNotPreloader: true },
      messageMarkAllRead: {
        methodName: 'MessageMarkAllRead',
        isNotPreloader: true,
        url: './jsons/Communicator/Communicator.MessageMarkRead.json',
      },
      messageCreate: { methodName: 'MessageCreate', adds: true, isNotPreloader: true },
      attachmentCreate: { methodName: 'AttachmentCreate', adds: true, isNotPreloader: true, url: null },
      attachmentChunkAdd: { methodName: 'AttachmentChunkAdd', isNotPreloader: true, url: null },
      attachmentsFinished: { methodName: 'AttachmentsFinished', isNotPreloader: true, url: null },
      attachmentFetch: { methodName: 'AttachmentFetch', url: null },
      messageLog: { methodName: 'MessageLog' },
      smsDetails: { methodName: 'SMSDetails', isNotPreloader: true, url: null },
      inbox: { methodName: 'Inbox', url: './jsons/Communicator/Inbox/type/Communicator.Inbox.json' },
      outbox: { methodName: 'Outbox', url: './jsons/Communicator/Inbox/type/Communicator.Outbox.json' },
      variables: { methodName: 'MessageVariables' },
      messageArchive: { methodName: 'MessageArchive', url: null },
      messageAbort: { methodName: 'MessageAbort', removes: true },
      adminUserGroups: { methodName: 'AdminUserGroups' },
    },
  },
  /** The noticeboard: items, snippets, documents and folders. */
  noticeboard: {
    namespace: 'Quorvel',
    errorName: 'Class NoticeboardRequest',
    methods: {
      noticeboard: { methodName: 'Noticeboard' },
      noticeboard_file: { methodName: 'NoticeboardFile' },
      noticeboard_snippets: { methodName: 'NoticeboardSnippets', url: null },
      noticeboard_snippet_delete: { methodName: 'NoticeboardSnippetDelete', removes: true, url: null },
      noticeboard_snippet_add: { methodName: 'NoticeboardSnippetAdd', adds: true, url: null },
      noticeboard_snippet_update: { methodName: 'NoticeboardSnippetUpdate', url: null },
      noticeboard_documents: { methodName: 'NoticeboardDocuments', url: null },
      noticeboard_document_delete: { methodName: 'NoticeboardDocumentDelete', removes: true, url: null },
      noticeboard_document_add: { methodName: 'NoticeboardDocumentAdd', adds: true, url: null },
      noticeboard_document_chunk_add: { methodName: 'NoticeboardDocumentChunkAdd', url: null },
      noticeboard_document_update: { methodName: 'NoticeboardDocumentUpdate', url: null },
      noticeboard_document_folders: { methodName: 'NoticeboardDocumentFolders' },
      noticeboard_document_folder_delete: { methodName: 'NoticeboardDocumentFolderDelete', removes: true },
      noticeboard_document_folder_create: { methodName: 'NoticeboardDocumentFolderCreate', adds: true },
      noticeboard_document_folder_update: { methodName: 'NoticeboardDocumentFolderUpdate' },
    },
  },
  /** Sign-in, account, session and push methods, school details, user-defined groups, payment sign-on. */
  other: {
    namespace: 'Quorvel',
    errorName: 'Class OtherRequest',
    methods: {
      login: { methodName: 'Login', timeout: 45_000, url: './jsons/Quorvel/Login/role/Quorvel.Login.json' },
      login_context: {
        methodName: 'LoginContext',
        timeout: 45_000,
        url: './jsons/Quorvel/LoginContext/role/Quorvel.LoginContext.json',
      },
      login_from_idp: { methodName: 'LoginFromIDP', timeout: 45_000, url: null },
      login_token: { methodName: 'LoginToken', url: null },
      change_password: { methodName: 'PasswordUpdate', url: null },
      logout: { methodName: 'Logout' },
      fcm_token_update: { methodName: 'FCMTokenUpdate', url: null },
      push_test: { methodName: 'PushTest', url: null },
      school_details: { methodName: 'SchoolDetails' },
      status: { methodName: 'Status', isNotPreloader: true },
      ping: { methodName: 'Ping', isNotPreloader: true, url: null },
      user_defined_groups: { methodName: 'UserDefinedGroups' },
      password_reset: { methodName: 'PasswordReset', url: null },
      password_email_reset_request: { methodName: 'PasswordEmailResetRequest', url: null },
      password_email_reset_enabled: { methodName: 'PasswordEmailResetEnabled', url: null },
      third_party_ssourl: { methodName: 'ThirdPartySSOURL', url: null },
      i_pay_impact_login: { methodName: 'IPayImpactLogin', url: null },
    },
  },
  /** Personal information. */
  personal: {
    namespace: 'Quorvel',
    errorName: 'Class PersonalRequest',
    methods: {
      personal_data: { methodName: 'Personal', url: './jsons/Quorvel/PersonalInfo/person/Quorvel.Personal.json' },
    },
  },
  /** Profiles: sessions, learners and entries. */
  profiles: {
    namespace: 'Quorvel',
    errorName: 'Class ProfilesRequest',
    methods: {
      profiles_sessions: { methodName: 'ProfileSessions' },
      profiles_learners: { methodName: 'ProfileLearners' },
      profiles_session_entry: { methodName: 'ProfileSessionEntry' },
      profiles_session_entry_write: { methodName: 'ProfileSessionEntryWrite', timeout: 120_000 },
    },
  },
  /** Registers, register codes and tags, report cards, the class dashboard, the wellbeing low-mood check-in. */
  registers: {
    namespace: 'Quorvel',
    errorName: 'Class RegistersRequest',
    methods: {
      register: { methodName: 'Register', timeout: 120_000 },
      register_codes: { methodName: 'RegisterCodes' },
      registers: { methodName: 'Registers', timeout: 120_000 },
      register_write: { methodName: 'RegisterWrite', timeout: 120_000 },
      register_tag_details: { methodName: 'RegisterTagDetails' },
      report_card: { methodName: 'ReportCard' },
      report_card_update: { methodName: 'ReportCardUpdate' },
      class_dashboard: { methodName: 'ClassDashboard' },
      KelmoLowMoodCheckin: { methodName: 'KelmoLowMoodCheckin', adds: true },
    },
  },
  /** Resources and categories, room replacement, resource changes, usage and reservations. */
  resourceBooking: {
    namespace: 'Quorvel',
    errorName: 'Class ResourceBookingRequest',
    methods: {
      resource_categories: { methodName: 'ResourceCategories' },
      resource_resources: { methodName: 'Resources' },
      resource_add: { methodName: 'ResourceAdd', adds: true },
      resource_retire: { methodName: 'ResourceRetire', removes: true },
      resource_category_create: { methodName: 'ResourceCategoryCreate', adds: true },
      resource_category_remove: { methodName: 'ResourceCategoryDelete', removes: true },
      resource_category_resource_add: { methodName: 'ResourceCategoryResourceAdd' },
      resource_category_resource_remove: { methodName: 'ResourceCategoryResourceRemove' },
      resource_update: { methodName: 'ResourceUpdate' },
      timetable_entry_available_rooms: { methodName: 'TimetableEntryAvailableRooms' },
      timetable_entry_room_replace: { methodName: 'TimetableEntryRoomReplace' },
      resource_changes: { methodName: 'ResourceChanges' },
      resource_changes_pdf: { methodName: 'ResourceChangesPDF' },
      resource_usage: { methodName: 'ResourceUsage' },
      resource_reservations: { methodName: 'ResourceReservations' },
      resource_reservation_create: { methodName: 'ResourceReservationCreate', adds: true },
      resource_reservation_delete: { methodName: 'ResourceReservationDelete', removes: true },
    },
  },
  /** School lookup on the provisioning service. */
  schoolCode: {
    namespace: 'School',
    errorName: 'Class SchoolCodeRequest',
    methods: {
      school_code: { methodName: 'FromCode', url: null },
      from_third_party_identifier: { methodName: 'FromThirdPartyIdentifier', url: null },
    },
  },
  /** Seating plans. */
  seatingPlan: {
    namespace: 'Quorvel',
    errorName: 'Class SeatingPlanRequest',
    methods: {
      seating_plan: { methodName: 'SeatingPlan' },
      seating_plans: { methodName: 'SeatingPlans' },
      seating_plan_update: { methodName: 'SeatingPlanUpdate' },
      seating_plan_by_id: { methodName: 'SeatingPlanById', url: './jsons/Quorvel/Quorvel.SeatingPlan.json' },
    },
  },
  /** Special educational needs and their strategies. */
  sen: {
    namespace: 'Quorvel',
    errorName: 'Class SenRequest',
    methods: {
      sen_data: { methodName: 'SEN' },
      sen_data_strategy_add: { methodName: 'SENStrategyAdd', adds: true, url: null },
      sen_data_strategy_delete: { methodName: 'SENStrategyDelete', removes: true, url: null },
    },
  },
  /** Employees and teachers, their photos, user-defined employee groups. */
  teachers: {
    namespace: 'Quorvel',
    errorName: 'Class TeachersRequest',
    methods: {
      employees: { methodName: 'Employees' },
      teachers: { methodName: 'Teachers' },
      photo: { methodName: 'TeacherPhotos', isNotPreloader: true },
      groups: { methodName: 'EmployeeGroups' },
      createGroup: { methodName: 'EmployeeGroupCreate', adds: true, url: null },
      deleteGroup: { methodName: 'EmployeeGroupDelete', removes: true, url: null },
      groupMembers: { methodName: 'EmployeeGroupMembers', url: null },
      editGroup: { methodName: 'EmployeeGroupUpdate', url: null },
    },
  },
  /** Message templates. */
  templates: {
    namespace: 'Communicator',
    errorName: 'Class TemplatesRequest',
    methods: {
      templates: { methodName: 'Templates', url: './jsons/Quorvel/Quorvel.Templates.json' },
      template: { methodName: 'Template', url: './jsons/Quorvel/Template/sendingType/Quorvel.Template.json' },
      template_create: { methodName: 'TemplateCreate', adds: true, url: null },
      template_update: { methodName: 'TemplateUpdate', url: null },
      template_delete: { methodName: 'TemplateDelete', removes: true, url: null },
    },
  },
  /** Timetables. */
  timetable: {
    namespace: 'Quorvel',
    errorName: 'Class TimetableRequest',
    methods: {
      timetable_data: {
        methodName: 'Timetable',
        url: './jsons/Quorvel/Timetable/role/Quorvel.Timetable.json',
        demo: {
          roles: [
            { condition: 'employee_id', role: 'employee' },
            { condition: 'learner_id', role: 'learner' },
          ],
        },
      },
    },
  },
} satisfies Record<string, EndpointTable>;

/**
 * Rests on the `satisfies` above, which checks the tables but keeps their exact type. Annotated as
 * `Record<string, EndpointTable>` instead, the object would lose its keys: any string would pass
 * for an area or a method, and `adds` would be the optional member of every entry, so no method
 * could be told apart as adding. The alias is there because an interface can extend a named type
 * but not a `typeof` expression.
 */
type BuiltInTables = typeof endpointTables;

/**
 * The areas that can be called. A feature that registers one at run time adds it to this type:
 * `declare module '…/endpoint-tables' { interface EndpointTables { area: typeof table } }`.
 */
export interface EndpointTables extends BuiltInTables {}

/**
 * Taken from the interface and not from the object, so an area that a feature declares is included
 * wherever that declaration is part of the program. Such a declaration changes types only: it puts
 * nothing into `endpointTables`, and the table itself still has to be registered at run time under
 * the same key.
 */
export type ClassKey = keyof EndpointTables;

/** The keys of an area's methods. */
export type MethodKey<C extends ClassKey> = keyof EndpointTables[C]['methods'] & string;

/** Those that a second try would repeat. */
export type AddingKey<C extends ClassKey> = {
  /**
   * Maps each key to itself or to `never`; the index after the braces then makes a union of the
   * results, from which `never` drops out. For `absence` this leaves `send_report`,
   * `absence_management_log_activity` and `absence_management_contact`. Only the literal `true`
   * fits: a table whose `adds` has widened to `boolean` would have its methods taken for plain
   * ones, so a feature's own table needs `satisfies` or `as const` as well. The flag `removes`
   * plays no part here.
   */
  [K in MethodKey<C>]: EndpointTables[C]['methods'][K] extends { adds: true } ? K : never;
}[MethodKey<C>];

/**
 * The rest of the area's keys, so each method is in exactly one of the two groups. An entry
 * without `adds` lands here by default, and the compiler then asks for no `Once`: a new method
 * that creates or sends something needs the flag in its table. In `medicaltest`,
 * `medical_test_submit` is plain while `medical_test_submit_add` is adding. Methods that only
 * remove, such as `behaviour_delete`, are plain too.
 */
export type PlainKey<C extends ClassKey> = Exclude<MethodKey<C>, AddingKey<C>>;

/** An area, one of its own methods, the parameters, and for what `adds` something the proof that it does so once. */
export type Call = {
  /**
   * Builds two tuples for each area and joins them all into one union, so that a method key is
   * checked against its own area: `groups` fits `learners` and `teachers`, but not `medical`. Two
   * independent unions of keys would let such a mix through. `['absence', 'absence_management']`
   * is complete as it stands, whereas `send_report` needs both its parameters and a `Once`. An
   * area without adding methods, such as `medical`, has `never` as the key in its second tuple, so
   * no call can take that form.
   */
  [C in ClassKey]:
    | [classKey: C, methodKey: PlainKey<C>, params?: RequestParams | null, unseen?: typeof UNSEEN]
    | [classKey: C, methodKey: AddingKey<C>, params: RequestParams, once: Once];
}[ClassKey];
