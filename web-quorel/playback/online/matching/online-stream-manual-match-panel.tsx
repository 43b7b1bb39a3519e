import { useState } from "react"
import {
    useGetOnlinestreamMapping,
    useOnlinestreamManualMapping,
    useOnlinestreamManualSearch,
    useRemoveOnlinestreamMapping,
} from "@/core/api/onlinestream"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { OnlineStreamSearchResult } from "@/core/records/onlinestream"
import { ManualMatch } from "@/entry/matching/manual-match"
import { Field } from "@/ui/form/field"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { OnlinestreamManualMatchForm } from "../onlinestream-manual-match"
import { ManualMatchResult } from "./manual-match-result"

interface OnlineStreamManualMatchPanelProps {
    entry: AnimeEntry
    provider: string
}

/** Lets the user match an anime to a search result of the provider. */
export function OnlineStreamManualMatchPanel({ entry, provider }: OnlineStreamManualMatchPanelProps) {
    const mediaId = entry.mediaId ?? 0
    const { data: mapping, isLoading } = useGetOnlinestreamMapping({ provider, mediaId })
    const { mutate: search, data: results, isPending: isSearching, reset } = useOnlinestreamManualSearch()
    const { mutate: match, isPending: isMatching } = useOnlinestreamManualMapping()
    const { mutate: unmatch, isPending: isUnmatching } = useRemoveOnlinestreamMapping()
    const [chosen, setChosen] = useState<OnlineStreamSearchResult>()

    const confirmation = useConfirmationDialog({
        title: "Manual match",
        description: "Are you sure you want to match this anime to the search result?",
        actionText: "Confirm",
        actionIntent: "success",
        onConfirm: () => {
            if (!chosen?.id) return
            const forget = () => {
                reset()
                setChosen(undefined)
            }
            match({ provider, mediaId, animeId: chosen.id }, { onSuccess: forget })
        },
    })

    return (
        <>
            <ManualMatch
                matchedId={mapping?.animeId}
                isMatchLoading={isLoading}
                isUnmatching={isUnmatching}
                onUnmatch={() => unmatch({ provider, mediaId })}
                schema={OnlinestreamManualMatchForm}
                onSearch={(values) => search({ provider, ...values })}
                isSearching={isSearching}
                isBusy={isMatching}
                searchOptions={
                    <Field.Switch
                        name="dubbed"
                        label="Look for dubs"
                        help="Only applies to providers that support dubs in search results."
                    />
                }
                results={
                    <ul className="space-y-1">
                        {results?.map((result) => (
                            <ManualMatchResult
                                key={result.id}
                                result={result}
                                onChoose={() => {
                                    setChosen(result)
                                    confirmation.open()
                                }}
                            />
                        ))}
                    </ul>
                }
            />
            <ConfirmationDialog {...confirmation} />
        </>
    )
}
