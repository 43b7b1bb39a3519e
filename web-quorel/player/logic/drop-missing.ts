/** Returns the record without null and undefined members, so that they don't override defaults. */
export function dropMissing<Members extends object>(record: Members | null | undefined): Partial<Members> {
    return Object.fromEntries(Object.entries(record ?? {}).filter(([, value]) => value != null)) as Partial<Members>
}
