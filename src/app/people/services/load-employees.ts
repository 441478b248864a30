import { EmployeeRecord, TeachersService } from './teachers-service';

/** The school's staff, asked for when nobody is kept yet. */
export async function loadEmployees(teachersService: TeachersService): Promise<EmployeeRecord[]> {
  if (!teachersService.employees?.length) {
    teachersService.employees = await teachersService.getEmployeesWithFullNameFromDb();
    teachersService.filteredTeachers = teachersService.employees;
  }
  return teachersService.employees;
}
