import { EmployeeRecord, TeachersService } from './teachers-service';

/** The school's staff, asked for when nobody is kept yet. Pickers and the header's switch then offer all of them. */
export async function loadEmployees(teachersService: TeachersService): Promise<EmployeeRecord[]> {
  if (!teachersService.employees?.length) {
    teachersService.employees = await teachersService.getEmployeesWithFullNameFromDb();
  }
  teachersService.filteredTeachers = teachersService.employees;
  return teachersService.employees;
}
