import type { AutoSelectPreference, AutoSelectProfile } from "@/core/records/torrent"
import { PREFERENCE_LABELS } from "./auto-select-preferences"

const MAX_GROUPS = 3

/** Returns the main settings of a profile as text. Leaves out empty and neutral ones. */
export function summariseAutoSelectProfile(profile: AutoSelectProfile): { label: string; value: string }[] {
    const groups = profile.releaseGroups ?? []
    return [
        { label: "Resolutions:", value: profile.resolutions?.join(", ") },
        {
            label: "Groups:",
            value: groups.slice(0, MAX_GROUPS).join(", ") + (groups.length > MAX_GROUPS ? "..." : ""),
        },
        { label: "Providers:", value: profile.providers?.join(", ") },
        { label: "Preferred Codecs:", value: profile.preferredCodecs?.join(", ") },
        { label: "Preferred Sources:", value: profile.preferredSources?.join(", ") },
        { label: "Preferred Languages:", value: profile.preferredLanguages?.join(", ") },
        { label: "Multi Audio:", value: nameUnlessNeutral(profile.multipleAudioPreference) },
        { label: "Multi Subs:", value: nameUnlessNeutral(profile.multipleSubsPreference) },
        { label: "Best Releases:", value: nameUnlessNeutral(profile.bestReleasePreference) },
        { label: "Batches:", value: nameUnlessNeutral(profile.batchPreference) },
    ].flatMap(({ label, value }) => (value ? { label, value } : []))
}

const nameUnlessNeutral = (preference: AutoSelectPreference | null | undefined) =>
    preference && preference !== "neutral" ? PREFERENCE_LABELS[preference] : undefined
