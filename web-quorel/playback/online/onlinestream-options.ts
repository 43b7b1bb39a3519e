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

/** Normalizes the language or label of a track for comparisons. */
export function normalizeOnlinestreamTrackText(text: string | null | undefined): string {
    return text?.trim().toLowerCase() ?? ""
}

interface SubtitleTrack {
    number: number
    language: string
    label: string
}

export function toOnlinestreamSubtitleTrackSummary({ number, language, label }: SubtitleTrack): SubtitleTrack {
    return { number, language, label }
}
