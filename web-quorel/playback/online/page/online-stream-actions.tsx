import { LoaderCircle } from "lucide-react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { Button } from "@/ui/feedback/button"
import { OnlineStreamManualMatchModal } from "../matching/online-stream-manual-match-modal"
import { StreamSourceSelects } from "./stream-source-selects"
import type { OnlineStream } from "./use-online-stream"

/** Controls to select the stream's source, and to find another one if it fails. */
export function OnlineStreamActions({ entry, page }: { entry: AnimeEntry; page: OnlineStream }) {
    const { provider, failover, isDubbed } = page
    const { isTrying } = failover
    return (
        <>
            <StreamSourceSelects mediaId={entry.mediaId ?? 0} page={page} />
            {failover.showButton && (
                <Button
                    size="sm"
                    rounded
                    intent="warning-subtle"
                    leftIcon={isTrying && <LoaderCircle aria-hidden="true" className="animate-spin" />}
                    onClick={isTrying ? failover.cancel : failover.tryAllProviders}
                >
                    {isTrying ? "Cancel trying" : "Try all available providers"}
                </Button>
            )}
            {provider && (
                <OnlineStreamManualMatchModal entry={entry} provider={provider}>
                    <Button size="sm" intent="gray-subtle">
                        Manual match
                    </Button>
                </OnlineStreamManualMatchModal>
            )}
            <Button size="sm" intent="gray-subtle" onClick={page.toggleDub}>
                {isDubbed ? "Switch to subs" : "Switch to dub"}
            </Button>
        </>
    )
}
