import { atom } from "jotai"
import type { Extension } from "@/core/records/extension"
import type { AutoSelectPreference, AutoSelectProfile } from "@/core/records/torrent"
import { useAtomMember } from "@/core/state/atom-member"
import { readFilledValues, type SortableValue, toSortableValues } from "@/ui/form/sortable-value"

export interface AutoSelectProfileFormState {
    providers: SortableValue[]
    releaseGroups: SortableValue[]
    resolutions: SortableValue[]
    excludeTerms: SortableValue[]
    preferredLanguages: SortableValue[]
    preferredCodecs: SortableValue[]
    preferredSources: SortableValue[]
    requireLanguage: boolean
    requireCodec: boolean
    requireSource: boolean
    multipleAudioPreference: AutoSelectPreference
    multipleSubsPreference: AutoSelectPreference
    batchPreference: AutoSelectPreference
    bestReleasePreference: AutoSelectPreference
    minSeeders: number
    minSize: string
    maxSize: string
}

export function toFormState(profile: AutoSelectProfile): AutoSelectProfileFormState {
    return {
        providers: toSortableValues("provider", profile.providers),
        releaseGroups: toSortableValues("releaseGroup", profile.releaseGroups),
        resolutions: toSortableValues("resolution", profile.resolutions),
        excludeTerms: toSortableValues("excludeTerm", profile.excludeTerms),
        preferredLanguages: toSortableValues("language", profile.preferredLanguages),
        preferredCodecs: toSortableValues("codec", profile.preferredCodecs),
        preferredSources: toSortableValues("source", profile.preferredSources),
        requireLanguage: profile.requireLanguage ?? false,
        requireCodec: profile.requireCodec ?? false,
        requireSource: profile.requireSource ?? false,
        multipleAudioPreference: profile.multipleAudioPreference || "neutral",
        multipleSubsPreference: profile.multipleSubsPreference || "neutral",
        batchPreference: profile.batchPreference || "neutral",
        bestReleasePreference: profile.bestReleasePreference || "neutral",
        minSeeders: profile.minSeeders ?? 0,
        minSize: profile.minSize ?? "",
        maxSize: profile.maxSize ?? "",
    }
}

export function toProfile(edited: AutoSelectProfileFormState, extensions: KnownExtensions): AutoSelectProfile {
    return {
        ...edited,
        providers: readFilledValues(keepInstalled(edited.providers, extensions)),
        releaseGroups: readFilledValues(edited.releaseGroups),
        resolutions: readFilledValues(edited.resolutions),
        excludeTerms: readFilledValues(edited.excludeTerms),
        preferredLanguages: readFilledValues(edited.preferredLanguages),
        preferredCodecs: readFilledValues(edited.preferredCodecs),
        preferredSources: readFilledValues(edited.preferredSources),
    }
}

type KnownExtensions = Extension[] | null | undefined

/** Removes providers that aren't installed. Keeps all of them if the list of extensions hasn't loaded. */
export function keepInstalled(providers: SortableValue[], extensions: KnownExtensions): SortableValue[] {
    return extensions ? providers.filter(({ value }) => extensions.some(({ id }) => id === value)) : providers
}

/** The profile in the open editor. Reset whenever an editor opens. */
export const autoSelectProfileEditorAtom = atom(toFormState({}))

export const useEditedMember = <Name extends keyof AutoSelectProfileFormState>(name: Name) =>
    useAtomMember(autoSelectProfileEditorAtom, name)
