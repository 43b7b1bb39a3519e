import type {
    MangaSourceRefreshIssue,
    MangaSourceRefreshJob,
    MangaSourceRefreshMode,
    StartMangaSourceRefreshRequest,
} from "@/core/records/manga"
import { isInProgress } from "../library/list-entries"
import type { SampleExtension } from "../library/published-extensions"
import type { SampleManga } from "../library/sample-library"
import type { Call, Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { type ServerState, sampleLibrary } from "../server-state"
import { runningExtensions } from "./installed-extensions"
import { choosePreference, findChapters, sourceOf } from "./manga-sources"

const TIME_PER_MANGA = 350

interface Job extends MangaSourceRefreshJob {
    id: string
    status: NonNullable<MangaSourceRefreshJob["status"]>
    mode: MangaSourceRefreshMode
    current: number
    total: number
    result: { refreshed: number; found: number; replaced: number; notFound: number; failed: number } & {
        issues: MangaSourceRefreshIssue[]
    }
}

/**
 * There is only one job at a time. A finished job is kept until the user dismisses its result or starts another job.
 */
const sourceRefresh = () => ({ job: undefined as Job | undefined, started: 0 })

const isActive = (job: Job | undefined): job is Job => job?.status === "running" || job?.status === "stopping"

function start(call: Call, { mode, mediaIds }: StartMangaSourceRefreshRequest): Job {
    const refresh = call.state.get(sourceRefresh)
    if (isActive(refresh.job)) throw new RequestFailure(409, "A source refresh is already running")
    const read = call.state.get(sampleLibrary).manga.filter(isInProgress)
    const queue = read.filter((manga) => {
        if (mediaIds && !mediaIds.includes(manga.media.id)) return false
        if (mode === "refresh_selected") return sourceOf(call.state, manga)
        return mode !== "find_missing" || !sourceOf(call.state, manga)
    })
    const job: Job = {
        id: `refresh-${++refresh.started}`,
        status: "running",
        mode,
        stage: mode === "refresh_selected" || mode === "refresh_and_find" ? "refreshing" : "searching",
        current: 0,
        total: queue.length,
        result: { refreshed: 0, found: 0, replaced: 0, notFound: 0, failed: 0, issues: [] },
    }
    refresh.job = job
    setTimeout(refreshNext, TIME_PER_MANGA, call, job, queue).unref()
    return job
}

function refreshNext(call: Call, job: Job, queue: SampleManga[]) {
    const manga = queue[job.current]
    if (manga) {
        job.stage = job.mode !== "reevaluate_all" && sourceOf(call.state, manga) ? "refreshing" : "searching"
        refreshSource(call, job, manga)
        job.current++
    }
    if (job.status === "stopping") job.status = "cancelled"
    else if (job.current >= job.total) job.status = "completed"
    call.push("manga-source-refresh-job-updated", job)
    if (isActive(job)) setTimeout(refreshNext, TIME_PER_MANGA, call, job, queue).unref()
}

function refreshSource(call: Call, { mode, result }: Job, manga: SampleManga) {
    const { state } = call
    const providers = runningExtensions(state, "manga-provider")
    const source = sourceOf(state, manga)
    const selected = providers.find(({ id }) => id === source)
    if (source && mode !== "reevaluate_all") {
        if (selected && findChapters(state, selected, manga).length) result.refreshed++
        else reportMissing(result, manga, [source])
        return
    }
    const best = bestProvider(state, providers, manga)
    if (!best) return reportMissing(result, manga, [])
    if (best.id === source) result.refreshed++
    else if (source) result.replaced++
    else result.found++
    if (best.id !== source) choosePreference(call, manga.media.id, { provider: best.id })
}

function reportMissing(result: Job["result"], { media }: SampleManga, providers: string[]) {
    result.notFound++
    result.issues.push({ mediaId: media.id, title: media.title.userPreferred, kind: "not_found", providers })
}

/** Returns the provider with the most distinct chapters. */
function bestProvider(state: ServerState, providers: SampleExtension[], manga: SampleManga) {
    const counts = providers.map((provider) => ({
        provider,
        count: new Set(findChapters(state, provider, manga).map(({ chapter }) => chapter)).size,
    }))
    const [best] = counts.filter(({ count }) => count).sort((one, other) => other.count - one.count)
    return best?.provider
}

export const mangaSourceRefreshOperations: Operations<"MANGA"> = {
    GetMangaSourceRefresh: ({ state }) => state.get(sourceRefresh).job,
    StartMangaSourceRefresh: start,
    StopMangaSourceRefresh({ state }) {
        const refresh = state.get(sourceRefresh)
        if (isActive(refresh.job)) refresh.job.status = "stopping"
        else refresh.job = undefined
        return refresh.job
    },
}
