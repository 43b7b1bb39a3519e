import { useSetAtom } from "jotai"
import { FolderSearch, FolderSync } from "lucide-react"
import { libraryScannerModalOpenAtom } from "@/local-files/library-scanner-modal-state"
import { Button, CloseButton } from "@/ui/feedback/button"
import { Card, CardDescription, CardFooter, CardHeader, CardTitle } from "@/ui/layout/card"
import { CornerNotice } from "./corner-notice"

export function LibraryChangeNotice({ onClose }: { onClose: () => void }) {
    const setScannerOpen = useSetAtom(libraryScannerModalOpenAtom)
    return (
        <CornerNotice role="status">
            <Card className="surface-float relative flex min-h-[150px] flex-col justify-between">
                <CardHeader className="pr-12">
                    <CardTitle className="flex items-center gap-2">
                        <FolderSync className="size-5 text-brand" />
                        Library watcher
                    </CardTitle>
                    <CardDescription>A change has been detected in your library, refresh your entries.</CardDescription>
                </CardHeader>
                <CardFooter>
                    <Button
                        intent="primary-outline"
                        size="sm"
                        rounded
                        leftIcon={<FolderSearch />}
                        onClick={() => setScannerOpen(true)}
                    >
                        Scan your library
                    </Button>
                </CardFooter>
                <CloseButton className="absolute top-3 right-3" onClick={onClose} />
            </Card>
        </CornerNotice>
    )
}
