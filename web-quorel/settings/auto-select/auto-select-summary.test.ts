import { expect, test } from "vitest"
import type { AutoSelectProfile } from "@/core/records/torrent"
import { summariseAutoSelectProfile } from "./auto-select-summary"

const CASES: [AutoSelectProfile, string][] = [
    [
        { releaseGroups: ["A", "B", "C", "D", "E"], resolutions: ["1080p", "720p"] },
        "Resolutions: 1080p, 720p|Groups: A, B, C...",
    ],
    [{ releaseGroups: ["A", "B", "C"], providers: [], preferredCodecs: null }, "Groups: A, B, C"],
    [
        { multipleAudioPreference: "neutral", batchPreference: "never", bestReleasePreference: "prefer" },
        "Best Releases: Prefer|Batches: Never",
    ],
    [{ excludeTerms: ["Cam"], requireCodec: true, minSeeders: 5, minSize: "1GB" }, ""],
]

test.each(CASES)("summarizes %j as %j", (profile, summary) => {
    expect(
        summariseAutoSelectProfile(profile)
            .map(({ label, value }) => `${label} ${value}`)
            .join("|"),
    ).toBe(summary)
})
