import { atom } from "jotai"
import type { AutoDownloaderCondition, AutoDownloaderProfile } from "@/core/records/auto-downloader"
import { useAtomMember } from "@/core/state/atom-member"
import { createRowId, readFilledValues, type SortableValue, toSortableValues } from "@/ui/form/sortable-value"

export type EditedCondition = AutoDownloaderCondition & { id: string }

export interface EditedProfile {
    name: string
    global: boolean
    releaseGroups: SortableValue[]
    resolutions: SortableValue[]
    conditions: EditedCondition[]
    minimumScore: number
    minSeeders: number
    minSize: string
    maxSize: string
    providers: string[]
    delayMinutes: number
    skipDelayScore: number
}

export function toEditedProfile(profile: AutoDownloaderProfile = {}): EditedProfile {
    return {
        name: profile.name ?? "",
        global: profile.global ?? false,
        releaseGroups: toSortableValues("releaseGroup", profile.releaseGroups),
        resolutions: toSortableValues("resolution", profile.resolutions),
        conditions: (profile.conditions ?? []).map((condition) => ({
            ...condition,
            id: condition.id || createRowId("condition"),
        })),
        minimumScore: profile.minimumScore ?? 0,
        minSeeders: profile.minSeeders ?? 0,
        minSize: profile.minSize ?? "",
        maxSize: profile.maxSize ?? "",
        providers: profile.providers ?? [],
        delayMinutes: profile.delayMinutes ?? 0,
        skipDelayScore: profile.skipDelayScore ?? 0,
    }
}

export function toProfile(edited: EditedProfile): AutoDownloaderProfile {
    return {
        ...edited,
        releaseGroups: readFilledValues(edited.releaseGroups),
        resolutions: readFilledValues(edited.resolutions),
    }
}

/** The values in the open profile editor. Reset whenever an editor opens. */
export const autoDownloaderProfileEditAtom = atom(toEditedProfile())

export const useEditedMember = <Name extends keyof EditedProfile>(name: Name) =>
    useAtomMember(autoDownloaderProfileEditAtom, name)
