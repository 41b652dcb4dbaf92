/** The town of a region's path. Counties directly under a province stand below a level that names none. */
export function townOf(region: string) {
  const [, city = '', district = ''] = region.split(' ')
  return /直辖县|^县$/.test(city) ? district : city
}
