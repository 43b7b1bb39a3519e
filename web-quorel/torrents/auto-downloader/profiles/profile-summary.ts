import type { AutoDownloaderProfile } from "@/core/records/auto-downloader"

/** Returns the parts of the profile's summary, such as "1080p" and "2 conditions". */
export function summariseProfile({
    resolutions,
    conditions,
    minimumScore,
    delayMinutes,
}: AutoDownloaderProfile): string[] {
    const count = conditions?.length
    return [
        resolutions?.join(", "),
        count && `${count} condition${count === 1 ? "" : "s"}`,
        minimumScore && `>= ${minimumScore}`,
        delayMinutes && `${delayMinutes} min. delay`,
    ].filter((part): part is string => !!part)
}

export function compareProfileNames(one: AutoDownloaderProfile, other: AutoDownloaderProfile): number {
    if (!one.name || !other.name) return 0
    return one.name.toLowerCase().localeCompare(other.name.toLowerCase())
}
