/*
 * Lays out the schedule page and passes the missing episodes on to their section. The calendar is
 * rendered without airings, which makes it load the user's own schedule.
 */
import { useGetMissingEpisodes } from "@/core/api/anime-entries"
import { PluginWebviewSlot } from "@/extensions/places"
import { UpcomingEpisodes } from "@/library/places"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { ReleaseCalendar } from "./release-calendar"
import { ScheduleMissingEpisodes } from "./schedule-missing-episodes"

/** Shows episodes that are missing from the library, and the release schedule. */
export function SchedulePage() {
    const { data, isLoading } = useGetMissingEpisodes()
    // Holds back the whole page, including the calendar, until the request has finished. If it
    // fails, `isLoading` is false and `data` is undefined, so the section of missing episodes
    // renders nothing and the rest of the page still appears.
    if (isLoading) return <LoadingSpinner />
    return (
        <>
            <h1 className="sr-only">Schedule</h1>
            <CustomLibraryBanner discrete />
            <PageWrapper className="space-y-section px-gutter py-5">
                <PluginWebviewSlot slot="schedule-screen-top" />
                <ScheduleMissingEpisodes missingEpisodes={data} />
                <section className="space-y-stack">
                    <div className="max-lg:sr-only">
                        <h2 className="font-semibold text-2xl">Release schedule</h2>
                        <p className="text-muted text-sm">Based on your anime list</p>
                    </div>
                    <ReleaseCalendar />
                </section>
                <UpcomingEpisodes />
                <PluginWebviewSlot slot="schedule-screen-bottom" />
            </PageWrapper>
        </>
    )
}
