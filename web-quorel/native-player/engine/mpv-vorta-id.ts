/** Creates an ID for a player, its owner or a presenter. */
export function createMpvVortaId(): string {
    return `mp_${crypto.randomUUID()}`
}
