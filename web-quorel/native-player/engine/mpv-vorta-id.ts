/** For players, their owners and their presenters. */
export function createMpvVortaId(): string {
    return `mp_${crypto.randomUUID()}`
}
