/*
 * Draws one scanned file as a collapsible row, with its path, parsed names and logs inside. The
 * row holds no state of its own: the parent says whether it's open and is told of changes through
 * `onOpenChange`. The levels of the logs decide the icon and colour, so that a problem is visible
 * while the row is closed.
 */
import { FileVideo, FileX, FolderSearch } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from "@/ui/layout/accordion"
import { useOpenInLibraryExplorer } from "../library-explorer-state"
import { HighlightedText } from "./highlighted-text"
import { ParsedNames } from "./parsed-names"
import { ScanLogLine } from "./scan-log-line"
import { hasLevel, type LoggedFile } from "./scan-summary-rows"

/**
 * `search` is used only to highlight text here. The files have already been filtered by the time
 * they become rows.
 */
export interface ScanSummaryFileRowProps {
    file: LoggedFile
    search: string
    isOpen: boolean
    onOpenChange: (isOpen: boolean) => void
}

/**
 * Each row is an accordion with a single item, whose value is the file's path. The open state is
 * translated both ways: the path stands for open and "" for closed, which is also what the
 * accordion reports when the user collapses it.
 */
export function ScanSummaryFileRow({ file, search, isOpen, onOpenChange }: ScanSummaryFileRowProps) {
    const { path, localFile, logs } = file
    const hasError = hasLevel(logs, "error")
    // Only an error changes the icon. A warning changes just the colour.
    const Icon = hasError ? FileX : FileVideo
    return (
        <Accordion
            type="single"
            collapsible
            value={isOpen ? path : ""}
            onValueChange={(value) => onOpenChange(value !== "")}
        >
            <AccordionItem value={path}>
                <AccordionTrigger
                    headerClass="text-sm"
                    className={cn(
                        "min-w-0 px-2 font-normal text-muted-highlight hover:text-foreground data-[state=open]:text-foreground",
                        hasError && "text-red-300 hover:text-red-300 data-[state=open]:text-red-300",
                        hasLevel(logs, "warning") &&
                            "text-orange-300 hover:text-orange-300 data-[state=open]:text-orange-300",
                    )}
                >
                    <span className="flex min-w-0 gap-2">
                        <Icon aria-hidden="true" className="mt-0.5 size-4 shrink-0" />
                        <span className="wrap-anywhere min-w-0">
                            <HighlightedText text={localFile.name} search={search} />
                        </span>
                    </span>
                </AccordionTrigger>
                <AccordionContent className="select-text space-y-3 px-2 pt-1 pb-4 text-sm sm:pl-8">
                    <p className="wrap-anywhere text-muted italic">
                        <HighlightedText text={path} search={search} />
                    </p>
                    <OpenInExplorerButton path={path} />
                    <ParsedNames file={localFile} />
                    <ul className="space-y-1.5 border-t pt-3">
                        {logs.map((log, index) => (
                            <ScanLogLine key={log.id ?? index} log={log} />
                        ))}
                    </ul>
                </AccordionContent>
            </AccordionItem>
        </Accordion>
    )
}

/**
 * Also used for a whole group, which passes the path of its first file. The path is handed on as
 * it is, including the filename: "/anime/a.mkv" is what the explorer is asked to reveal, not
 * "/anime".
 */
export function OpenInExplorerButton({ path }: { path: string }) {
    const { openDirInLibraryExplorer } = useOpenInLibraryExplorer()
    return (
        <Button
            intent="primary-link"
            size="xs"
            className="px-0"
            leftIcon={<FolderSearch />}
            onClick={() => openDirInLibraryExplorer(path)}
        >
            Open in Library Explorer
        </Button>
    )
}
