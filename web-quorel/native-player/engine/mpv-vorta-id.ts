/** Creates a random ID, for example for a player or a presenter. */
export function createMpvVortaId(): string {
    return `mp_${crypto.randomUUID()}`
}
