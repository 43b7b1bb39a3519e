/*
 * Lets users walk through the server's directories in a dialog, by clicking folders, going up or
 * typing a path. It keeps no state of its own: each step changes the entry that the caller passes
 * in, and the entry's next listing decides what is shown. There is no confirm button, so a step
 * takes effect immediately and closing the dialog just tidies the text. Clicked folders go through
 * take() and are looked up at once, whereas typed text goes through write() and waits for a pause.
 */
import { CornerLeftUp, Folder, FolderSearch } from "lucide-react"
import { Button, IconButton } from "@/ui/feedback/button"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { TextInput } from "@/ui/fields/text-input"
import type { DirectoryInput } from "@/ui/form/directory-input"
import { DirectoryStatusIcon } from "@/ui/form/directory-status-icon"
import { Modal } from "@/ui/overlays/modal"

interface DirectoryBrowserProps {
    /**
     * Shared with the caller, so the path chosen here is also the caller's path.
     */
    entry: DirectoryInput
    /**
     * Affects just the status icon. Missing directories can still be entered.
     */
    shouldExist: boolean
    /**
     * Blocks the button that opens the dialog, not the controls inside it.
     */
    disabled: boolean
}

/** Shows a button that opens a dialog for browsing the server's directories. */
export function DirectoryBrowser({ entry, shouldExist, disabled }: DirectoryBrowserProps) {
    // There is no listing for an empty path or before the first response, in which case all four
    // are undefined and the up button is disabled. Here, exists belongs to the listing on display,
    // which may still be the previous path's. entry.exists is false during a lookup, so using it
    // instead would make suggestions flash up between two existing directories.
    const { basePath, exists, suggestions, content } = entry.listing ?? {}
    // A base path of length 1, such as "/", has nothing above it, so the up button is disabled
    // there as well.
    return (
        <Modal
            title="Select a directory"
            contentClass="max-w-2xl"
            onOpenChange={(isOpen) => {
                // Tidying here doesn't depend on the text input's blur event. For example,
                // "/home/./music" becomes "/home/music", and the path counts as chosen, so its
                // lookup no longer waits for the typing pause.
                if (!isOpen) entry.tidy()
            }}
            trigger={
                <IconButton
                    icon={<FolderSearch />}
                    aria-label="Browse directories"
                    intent="gray-basic"
                    size="xs"
                    disabled={disabled}
                    className="text-base text-muted"
                />
            }
        >
            <div className="flex items-center gap-2">
                <IconButton
                    icon={<CornerLeftUp />}
                    aria-label="Go to the base directory"
                    intent="gray-basic"
                    size="sm"
                    rounded
                    disabled={!basePath || basePath.length === 1}
                    onClick={() => entry.take(basePath)}
                />
                <TextInput
                    aria-label="Directory"
                    leftIcon={<Folder />}
                    rightIcon={<DirectoryStatusIcon entry={entry} shouldExist={shouldExist} marksEmpty />}
                    value={entry.text}
                    onValueChange={entry.write}
                    onBlur={entry.tidy}
                />
            </div>
            {!exists && suggestions && suggestions.length > 0 && (
                <div className="-mb-2 flex items-center gap-2 overflow-x-auto pb-2">
                    <span className="text-muted text-sm">Suggestions:</span>
                    {suggestions.map(({ fullPath, folderName }) => (
                        <Button
                            key={fullPath}
                            intent="gray-subtle"
                            size="sm"
                            leftIcon={<Folder />}
                            onClick={() => entry.take(fullPath)}
                        >
                            {folderName}
                        </Button>
                    ))}
                </div>
            )}
            {/* Also rendered without subdirectories. Otherwise, the dialog's buttons would move away from the pointer. */}
            {entry.listing && (
                <ScrollArea
                    // Start at the top again when the user opens another directory.
                    key={content?.[0]?.fullPath}
                    className="h-60 rounded-xl border"
                >
                    <div className="p-1">
                        {content?.map(({ fullPath, folderName }) => (
                            <button
                                key={fullPath}
                                type="button"
                                onClick={() => entry.take(fullPath)}
                                className="flex min-h-9 w-full cursor-pointer items-center gap-3 rounded-lg px-3 py-1.5 text-left text-sm focus-ring hover:bg-subtle"
                            >
                                <Folder className="shrink-0 text-base text-muted" />
                                <span className="wrap-anywhere min-w-0">{folderName}</span>
                            </button>
                        ))}
                    </div>
                </ScrollArea>
            )}
        </Modal>
    )
}
