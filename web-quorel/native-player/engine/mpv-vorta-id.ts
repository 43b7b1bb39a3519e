/**
 * Returns a new random UUID, prefixed with `mp_`, on each call.
 */
export function createMpvVortaId(): string {
    return `mp_${crypto.randomUUID()}`
}
