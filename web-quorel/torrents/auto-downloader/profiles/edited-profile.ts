import { atom, useAtom } from "jotai"
import { useMemo } from "react"
import type { AutoDownloaderCondition, AutoDownloaderProfile } from "@/core/records/auto-downloader"

/** A text of a list, with an identity that it keeps when it is typed or moved. */
export interface EditorItem {
    id: string
    value: string
}

export type EditedCondition = AutoDownloaderCondition & { id: string }

export interface EditedProfile {
    name: string
    global: boolean
    releaseGroups: EditorItem[]
    resolutions: EditorItem[]
    conditions: EditedCondition[]
    minimumScore: number
    minSeeders: number
    minSize: string
    maxSize: string
    providers: string[]
    delayMinutes: number
    skipDelayScore: number
}

export const createEditorId = (kind: "releaseGroup" | "resolution" | "condition") =>
    `${kind}-${Date.now()}-${Math.random()}`

export function toEditedProfile(profile: AutoDownloaderProfile = {}): EditedProfile {
    return {
        name: profile.name ?? "",
        global: profile.global ?? false,
        releaseGroups: (profile.releaseGroups ?? []).map((value) => ({ id: createEditorId("releaseGroup"), value })),
        resolutions: (profile.resolutions ?? []).map((value) => ({ id: createEditorId("resolution"), value })),
        conditions: (profile.conditions ?? []).map((condition) => ({
            ...condition,
            id: condition.id || createEditorId("condition"),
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

const filledValues = (items: EditorItem[]) => items.map(({ value }) => value).filter((value) => value.trim())

export function toProfile(edited: EditedProfile): AutoDownloaderProfile {
    return {
        ...edited,
        releaseGroups: filledValues(edited.releaseGroups),
        resolutions: filledValues(edited.resolutions),
    }
}

/** What the open editor holds. Each one that opens starts it anew. */
export const autoDownloaderProfileEditAtom = atom(toEditedProfile())

/** One member, so that a key typed into one field draws no other. */
export function useEditedMember<Name extends keyof EditedProfile>(name: Name) {
    const member = useMemo(
        () =>
            atom(
                (get) => get(autoDownloaderProfileEditAtom)[name],
                (get, set, value: EditedProfile[Name]) =>
                    set(autoDownloaderProfileEditAtom, { ...get(autoDownloaderProfileEditAtom), [name]: value }),
            ),
        [name],
    )
    return useAtom(member)
}
