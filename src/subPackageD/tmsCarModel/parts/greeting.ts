/** Says good day by the hour of a clock time such as "07:59:00". */
export function greetingAt(clock: string) {
  const hour = parseInt(clock, 10);
  if (hour < 7) return '夜深了，早点休息';
  return hour < 12 ? 'Good morning' : hour < 18 ? 'Good afternoon' : 'Good evening';
}
