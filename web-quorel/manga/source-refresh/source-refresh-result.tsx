/*
 * Presents a finished refresh: a focused heading, a summary, the job's error if it has one, and a
 * collapsible list of issues linking to the manga. Below that it offers follow-up actions, which
 * share one path: the finished job is removed first, and only when that succeeds does the next
 * step run, be it a new refresh, a return to the choice of mode through `onRunAgain`, or closing.
 * Which actions appear depends on the job's mode, its issues and the installed providers.
 */
import { useListMangaProviderExtensions } from "@/core/api/extensions"
import { useStartMangaSourceRefresh, useStopMangaSourceRefresh } from "@/core/api/manga-chapters"
import { getEntryAddress } from "@/core/navigation/entry-address"
import type { MangaSourceRefreshJob, MangaSourceRefreshMode } from "@/core/records/manga"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from "@/ui/layout/accordion"
import { languageOf } from "@/ui/media/media-text"
import { AppLink } from "@/ui/navigation/app-link"
import { SourceRefreshFooter } from "./source-refresh-footer"
import { explainSourceRefreshIssue, listMediaWithIssues, summariseSourceRefresh } from "./source-refresh-job"
import { useFocusOnChange } from "./use-focus-on-change"

/**
 * Covers the three statuses that count as over. With another status, or none, the lookup gives
 * undefined and the heading stays empty.
 */
const HEADINGS: { [status: string]: string } = {
    completed: "Source refresh complete",
    cancelled: "Source refresh stopped",
    failed: "Source refresh failed",
}

/**
 * Also the props of `FollowUps`, which gets them passed on unchanged.
 */
interface SourceRefreshResultProps {
    job: MangaSourceRefreshJob
    /**
     * Gets the mode of the finished job, so that the same mode can be preselected. It is called
     * only after the job has been removed.
     */
    onRunAgain: (mode: MangaSourceRefreshMode) => void
    onClose: () => void
}

export function SourceRefreshResult({ job, onRunAgain, onClose }: SourceRefreshResultProps) {
    const heading = useFocusOnChange<HTMLHeadingElement>(job)
    // A job may end without a result, in which case the list of issues is left out.
    const issues = job.result?.issues ?? []
    return (
        <>
            <div aria-live={job.status === "failed" ? "assertive" : "polite"} className="space-y-1">
                <h3 ref={heading} tabIndex={-1} className="font-semibold outline-none">
                    {HEADINGS[job.status ?? ""]}
                </h3>
                <p className="text-muted-highlight text-sm tabular-nums">{summariseSourceRefresh(job)}</p>
            </div>
            {job.error && <Alert intent="alert" description={job.error} />}
            {issues.length > 0 && (
                <Accordion type="single" collapsible>
                    <AccordionItem value="issues">
                        <AccordionTrigger headerClass="text-sm">Review issues ({issues.length})</AccordionTrigger>
                        <AccordionContent>
                            <ul className="max-h-60 space-y-3 overflow-y-auto text-sm">
                                {issues.map((issue, index) => (
                                    // biome-ignore lint/suspicious/noArrayIndexKey: a manga may have several issues
                                    <li key={index}>
                                        <AppLink
                                            href={getEntryAddress("manga", issue.mediaId)}
                                            lang={languageOf(issue.title)}
                                            className="font-medium hover:underline"
                                            onClick={onClose}
                                        >
                                            {issue.title}
                                        </AppLink>
                                        <p className="text-muted">{explainSourceRefreshIssue(issue, job.mode)}</p>
                                    </li>
                                ))}
                            </ul>
                        </AccordionContent>
                    </AccordionItem>
                </Accordion>
            )}
            <FollowUps job={job} onRunAgain={onRunAgain} onClose={onClose} />
        </>
    )
}

/** Actions after a refresh. Each one first removes the finished job from the server. */
function FollowUps({ job, onRunAgain, onClose }: SourceRefreshResultProps) {
    const { data: providers } = useListMangaProviderExtensions()
    // If removing the job fails, the rejection is swallowed and the follow-up is skipped, so the
    // result stays and the user can try again.
    const stopping = useStopMangaSourceRefresh()
    const starting = useStartMangaSourceRefresh()
    const isStopping = stopping.isPending
    // The two buttons that start a refresh from here wait for both requests, so a second click
    // can't start another one. The other two buttons only wait for the removal.
    const isBusy = isStopping || starting.isPending

    // Use `mutateAsync`, because removing the job unmounts this component before callbacks of `mutate` would run.
    // Errors have already been reported.
    const afterwards = (follow: () => void) => () => void stopping.mutateAsync().then(follow, () => {})
    // A job without a mode is treated as a refresh of saved sources, both for retrying and for
    // running again.
    const mode = job.mode ?? "refresh_selected"
    // Takes issues of every kind, whereas `failed` below takes provider errors only. If manga 1
    // was not found and manga 2 had a provider error, this is [1, 2] and `failed` is [2], so "Find
    // alternatives" covers both but "Retry failed" just the second.
    const incomplete = listMediaWithIssues(job)
    const failed = listMediaWithIssues(job, "provider_error")
    // "Find alternatives" starts `reevaluate_all`, so offering it after that mode would merely
    // repeat the refresh.
    const canFindAlternatives = mode === "refresh_selected" || mode === "refresh_and_find"
    return (
        <SourceRefreshFooter>
            {!!providers?.length && canFindAlternatives && incomplete.length > 0 && (
                <Button
                    intent="gray-subtle"
                    disabled={isBusy}
                    onClick={afterwards(() => starting.mutate({ mode: "reevaluate_all", mediaIds: incomplete }))}
                >
                    Find alternatives
                </Button>
            )}
            {failed.length > 0 && (
                <Button
                    intent="gray-subtle"
                    disabled={isBusy}
                    onClick={afterwards(() => starting.mutate({ mode, mediaIds: failed }))}
                >
                    Retry failed
                </Button>
            )}
            <Button intent="gray-subtle" disabled={isStopping} onClick={afterwards(() => onRunAgain(mode))}>
                Run again
            </Button>
            <Button disabled={isStopping} onClick={afterwards(onClose)}>
                Done
            </Button>
        </SourceRefreshFooter>
    )
}
