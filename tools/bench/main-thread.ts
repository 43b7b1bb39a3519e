import type { MeasuredPage } from "./measured-page"

interface Metrics {
    metrics: { name: string; value: number }[]
}

/** Returns how long the page's main thread has been busy in total, and the current time, both in seconds. */
export async function readMainThread(page: MeasuredPage) {
    await page.command("Performance.enable", { timeDomain: "threadTicks" })
    const { metrics } = (await page.command("Performance.getMetrics")) as Metrics
    const find = (wanted: string) => metrics.find(({ name }) => name === wanted)?.value ?? Number.NaN
    return { busy: find("TaskDuration"), time: find("Timestamp") }
}
