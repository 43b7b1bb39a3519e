import { type Atom, atom, type Getter } from "jotai"

/**
 * Returns a function that creates and caches an atom for each media ID, so that a component re-renders only when the
 * value for its own media ID changes.
 */
export function atomPerMedia<Value>(read: (get: Getter, mediaId: number) => Value): (mediaId: number) => Atom<Value> {
    const atoms = new Map<number, Atom<Value>>()
    return (mediaId) => {
        const existing = atoms.get(mediaId)
        if (existing) return existing
        const created = atom((get) => read(get, mediaId))
        atoms.set(mediaId, created)
        return created
    }
}
