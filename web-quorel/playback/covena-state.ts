import { atom, useAtomValue } from "jotai"
import type { CovenaStatus } from "@/core/records/covena"

export const covenaModalOpenAtom = atom(false)

/** Absent until the server has first told; null when it told nothing. */
export const covenaStatusAtom = atom<CovenaStatus | null | undefined>(undefined)

export function useCovenaStatus(): CovenaStatus | null | undefined {
    return useAtomValue(covenaStatusAtom)
}
