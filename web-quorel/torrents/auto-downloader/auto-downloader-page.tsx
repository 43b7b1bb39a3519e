import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { AutoDownloaderTabs } from "./auto-downloader-tabs"

export function AutoDownloaderPage() {
    return (
        <>
            <CustomLibraryBanner discrete />
            <PageWrapper className="space-y-stack px-gutter pt-4 pb-16">
                <header className="space-y-1">
                    <h1 className="font-bold text-2xl">Auto Downloader</h1>
                    <p className="text-muted text-sm">Automatically download new episodes as they are released.</p>
                </header>
                <AutoDownloaderTabs />
            </PageWrapper>
        </>
    )
}
