import { useAtomValue } from "jotai"
import { useState } from "react"
import type { PageContainer } from "@/core/records/manga"
import { Button } from "@/ui/feedback/button"
import { Select } from "@/ui/fields/select"
import { Popover } from "@/ui/overlays/popover"
import {
    mangaReaderCurrentPageAtom,
    mangaReaderPaginationIndexAtom,
    mangaReaderPaginationMapAtom,
} from "../reader-view-state"
import { useGoToPage } from "./use-go-to-page"

/** Shows the current page number, and lets the user go to another page. */
export function ReaderPageBadge({ pageContainer }: { pageContainer: PageContainer }) {
    const currentPage = useAtomValue(mangaReaderCurrentPageAtom)
    const spread = useAtomValue(mangaReaderPaginationIndexAtom)
    const goToPage = useGoToPage()
    const [isOpen, setOpen] = useState(false)
    const pageCount = pageContainer.pages?.length ?? 0
    const [first, second] = useAtomValue(mangaReaderPaginationMapAtom)[spread] ?? []
    const isPair = first === currentPage && second !== undefined

    return (
        <Popover
            open={isOpen}
            onOpenChange={setOpen}
            className="w-40"
            // Don't return focus to the button, so that key presses control the pages.
            onCloseAutoFocus={(event) => event.preventDefault()}
            trigger={
                <Button intent="gray-subtle" size="sm" className="tabular-nums">
                    {currentPage + 1}
                    {isPair && `-${second + 1}`}
                    <span className="text-muted">&nbsp;/ {pageCount}</span>
                </Button>
            }
        >
            <Select
                label="Page"
                options={Array.from({ length: pageCount }, (_, index) => ({
                    value: String(index),
                    label: String(index + 1),
                }))}
                value={String(currentPage)}
                onValueChange={(value) => {
                    goToPage(Number(value))
                    setOpen(false)
                }}
            />
        </Popover>
    )
}
