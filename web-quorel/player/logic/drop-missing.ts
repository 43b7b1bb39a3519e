/** Without the members that have no value, so that they don't hide a default. */
export function dropMissing<Members extends object>(record: Members | null | undefined): Partial<Members> {
    return Object.fromEntries(Object.entries(record ?? {}).filter(([, value]) => value != null)) as Partial<Members>
}
