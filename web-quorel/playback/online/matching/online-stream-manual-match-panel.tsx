import { Search } from "lucide-react"
import { useState } from "react"
import {
    useGetOnlinestreamMapping,
    useOnlinestreamManualMapping,
    useOnlinestreamManualSearch,
    useRemoveOnlinestreamMapping,
} from "@/core/api/onlinestream"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { OnlineStreamSearchResult } from "@/core/records/onlinestream"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { Field } from "@/ui/form/field"
import { Form } from "@/ui/form/form"
import { Separator } from "@/ui/layout/separator"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { OnlinestreamManualMatchForm } from "../onlinestream-manual-match"
import { ManualMatchResult } from "./manual-match-result"

interface OnlineStreamManualMatchPanelProps {
    entry: AnimeEntry
    provider: string
}

/** Pins an anime to a show that the user finds at the provider. */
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

    if (isLoading) return <LoadingSpinner />
    return (
        <div className="min-w-0 space-y-4">
            {mapping?.animeId ? (
                <div className="flex flex-wrap items-center justify-between gap-2">
                    <p className="wrap-anywhere min-w-0">
                        Current mapping: <span className="font-medium">{mapping.animeId}</span>
                    </p>
                    <Button
                        size="sm"
                        intent="alert-subtle"
                        loading={isUnmatching}
                        onClick={() => unmatch({ provider, mediaId })}
                    >
                        Remove mapping
                    </Button>
                </div>
            ) : (
                <p className="text-muted">No manual match</p>
            )}
            <Separator />
            <Form schema={OnlinestreamManualMatchForm} onSubmit={(values) => search({ provider, ...values })}>
                <Field.Text
                    name="query"
                    aria-label="Title"
                    placeholder="Enter a title..."
                    leftIcon={<Search aria-hidden="true" />}
                />
                <Field.Switch
                    name="dubbed"
                    label="Look for dubs"
                    help="Only applies to providers that support dubs in search results."
                />
                <Field.Submit intent="white" loading={isMatching || isSearching}>
                    Search
                </Field.Submit>
            </Form>
            {isSearching ? (
                <LoadingSpinner />
            ) : (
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
            )}
            <ConfirmationDialog {...confirmation} />
        </div>
    )
}
