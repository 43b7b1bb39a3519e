import { CircleAlert, CircleCheck, CirclePause } from "lucide-react"
import type { ReactNode } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { AutoDownloaderProfile, AutoDownloaderRule } from "@/core/records/auto-downloader"
import type { Extension } from "@/core/records/extension"
import { Tooltip } from "@/ui/overlays/tooltip"

interface RuleSummaryProps {
    rule: AutoDownloaderRule
    /** Undefined if the anime isn't in the user's lists. */
    media?: AnimeMedia
    profiles: AutoDownloaderProfile[]
    extensions: Extension[]
}

const EPISODE_TYPE_LABELS: { [type: string]: string } = { recent: "Recent releases", selected: "Select episodes" }

/** A short summary of the rule's settings, including its profile and all global profiles. */
export function RuleSummary({ rule, media, profiles, extensions }: RuleSummaryProps) {
    const applied = profiles.filter(({ dbId, global }) => global || (dbId && dbId === rule.profileId))
    const globalProviders = applied.filter(({ global }) => global).flatMap(({ providers }) => providers ?? [])
    const providers = [...(rule.providers ?? []), ...globalProviders]
    const profileNames = joinNames(applied)
    return (
        // Hide the divider at the start of each line by moving it outside the box.
        <div className="overflow-hidden">
            <ul className="-ml-[calc(--spacing(2)+1px)] flex flex-wrap gap-y-1 text-muted text-sm">
                <SummaryItem>
                    <RuleState isEnabled={!!rule.enabled} hasMedia={!!media} />
                </SummaryItem>
                <SummaryItem>{joinNames(extensions.filter(({ id }) => id && providers.includes(id)))}</SummaryItem>
                <SummaryItem>{rule.releaseGroups?.join(", ")}</SummaryItem>
                <SummaryItem>{rule.resolutions?.join(", ")}</SummaryItem>
                <SummaryItem>{EPISODE_TYPE_LABELS[rule.episodeType ?? ""]}</SummaryItem>
                <SummaryItem>
                    {profileNames && (
                        <Tooltip side="bottom" trigger={<span>{profileNames}</span>}>
                            Profiles
                        </Tooltip>
                    )}
                </SummaryItem>
                {!media && (
                    <SummaryItem>
                        <span className="text-red-300">This anime is not in your library</span>
                    </SummaryItem>
                )}
                {media?.status === "FINISHED" && (
                    <SummaryItem>
                        <span className="text-orange-300">No longer airing</span>
                    </SummaryItem>
                )}
            </ul>
        </div>
    )
}

function joinNames(named: { name?: string | null }[]): string {
    return named.map(({ name }) => name).join(", ")
}

function SummaryItem({ children }: { children: ReactNode }) {
    return children && <li className="wrap-anywhere border-l px-2">{children}</li>
}

function RuleState({ isEnabled, hasMedia }: { isEnabled: boolean; hasMedia: boolean }) {
    const look = "size-4 translate-y-0.5"
    if (!hasMedia) return <CircleAlert role="img" aria-label="Without an anime" className={`${look} text-red-400`} />
    if (!isEnabled) return <CirclePause role="img" aria-label="Disabled" className={`${look} text-gray-400`} />
    return <CircleCheck role="img" aria-label="Enabled" className={`${look} text-green-400`} />
}
