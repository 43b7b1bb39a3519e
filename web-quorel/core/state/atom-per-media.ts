import { type Atom, atom, type Getter } from "jotai"

/** An atom for each media, made when first asked for: a card follows its own media's value, not the whole list. */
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
