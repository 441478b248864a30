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

/** For what offers a teacher apart from the header's switch. */
export async function loadTeachers(teachersService: TeachersService): Promise<EmployeeRecord[]> {
  return (teachersService.teachers ??= await teachersService.getEmployeesWithFullNameFromDb());
}
