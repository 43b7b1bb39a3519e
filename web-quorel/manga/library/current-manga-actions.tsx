import { useAtom } from "jotai"
import { RefreshCw } from "lucide-react"
import { useEffect, useRef } from "react"
import { isSourceRefreshActive, useGetMangaSourceRefresh } from "@/core/api/manga"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { Tooltip } from "@/ui/overlays/tooltip"
import { MangaSourceRefreshModal } from "../places"
import { mangaSourceRefreshModalOpenAtom } from "../source-refresh/source-refresh-modal-state"
import { MangaListMenu } from "./manga-list-menu"
import { SourceRefreshDot } from "./source-refresh-dot"

/**
 * Menu of the "Continue reading" list, and the dialog for source refreshes. On the manga page, a separate button opens
 * the dialog. On other pages, the menu has an item for it.
 */
export function CurrentMangaActions({ isMangaPage }: { isMangaPage: boolean }) {
    const { data: job } = useGetMangaSourceRefresh()
    const isRefreshing = isSourceRefreshActive(job)
    const [isRefreshOpen, setRefreshOpen] = useAtom(mangaSourceRefreshModalOpenAtom)
    const refreshOpener = useRef<HTMLButtonElement>(null)
    useEffect(() => () => setRefreshOpen(false), [setRefreshOpen])

    const openRefresh = () => setRefreshOpen(true)
    return (
        <>
            {isMangaPage ? (
                <MangaListMenu />
            ) : (
                <MangaListMenu ref={refreshOpener} isRefreshing={isRefreshing} onOpenRefresh={openRefresh} />
            )}
            <div data-manga-library-view-collection-list-item-header-spacer className="flex-1" />
            {isMangaPage && <RefreshButton ref={refreshOpener} isRefreshing={isRefreshing} onClick={openRefresh} />}
            <MangaSourceRefreshModal
                open={isRefreshOpen}
                onOpenChange={setRefreshOpen}
                job={job}
                returnFocusRef={refreshOpener}
            />
        </>
    )
}

function RefreshButton({ isRefreshing, ...rest }: ButtonProps & { isRefreshing: boolean }) {
    return (
        <Tooltip
            trigger={
                <Button
                    {...rest}
                    aria-label="Refresh"
                    intent="gray-subtle"
                    leftIcon={
                        <>
                            <RefreshCw />
                            {isRefreshing && <SourceRefreshDot />}
                        </>
                    }
                    hideTextOnSmallScreen
                    className="on-picture relative max-md:px-2.5"
                >
                    Refresh
                </Button>
            }
        >
            {isRefreshing ? "View manga source refresh" : "Refresh manga sources"}
        </Tooltip>
    )
}
