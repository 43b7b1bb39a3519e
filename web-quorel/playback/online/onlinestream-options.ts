import type { Extension } from "@/core/records/extension"

interface ProviderOption {
    label: string
    value: string
}

export function toOnlinestreamProviderOption({ id, name }: Extension): ProviderOption {
    return { label: name ?? "", value: id ?? "" }
}

const { compare } = new Intl.Collator()

export function compareOnlinestreamProviderOptions(one: ProviderOption, other: ProviderOption): number {
    return compare(one.label, other.label)
}

/** Languages and labels of tracks are compared in this form. */
export function normalizeOnlinestreamTrackText(text: string | null | undefined): string {
    return text?.trim().toLowerCase() ?? ""
}

interface SubtitleTrack {
    number: number
    language: string
    label: string
}

/** What is kept of a track of the player's. */
export function toOnlinestreamSubtitleTrackSummary({ number, language, label }: SubtitleTrack): SubtitleTrack {
    return { number, language, label }
}
