import { EmployeeRecord, TeachersService } from './teachers-service';

/** The school's staff, asked for when nobody is kept yet. */
export async function knownEmployees(teachersService: TeachersService): Promise<EmployeeRecord[]> {
  return (teachersService.employees = teachersService.employees?.length
    ? teachersService.employees
    : await teachersService.getEmployeesWithFullNameFromDb());
}

/** For a page, whose header's switch then offers all of them. */
export async function loadEmployees(teachersService: TeachersService): Promise<EmployeeRecord[]> {
  return (teachersService.filteredTeachers = await knownEmployees(teachersService));
}

/** The same of a list that is read anew once registers or clubs have been left. */
export async function loadTeachers(teachersService: TeachersService): Promise<EmployeeRecord[]> {
  teachersService.teachers ??= await teachersService.getEmployeesWithFullNameFromDb();
  return (teachersService.filteredTeachers = teachersService.teachers);
}
