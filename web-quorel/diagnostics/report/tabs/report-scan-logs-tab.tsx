import { FileSearch } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { Drawer } from "@/ui/overlays/drawer"
import { ScanLogViewer } from "../../scan-log/scan-log-viewer"

export function ReportScanLogsTab({ scanLogs }: { scanLogs: string[] }) {
    return (
        <div className="space-y-3 pt-2">
            <h2 className="font-semibold text-lg">Scan Logs ({scanLogs.length})</h2>
            <p className="text-muted text-sm">First = earliest</p>
            <div className="flex flex-wrap gap-2">
                {scanLogs.map((content, index) => {
                    const title = `Scan Log ${index + 1}`
                    return (
                        <Drawer
                            key={title}
                            side="bottom"
                            size="full"
                            title={title}
                            trigger={
                                <Button intent="gray-subtle" leftIcon={<FileSearch />}>
                                    {title}
                                </Button>
                            }
                        >
                            <ScanLogViewer content={content} />
                        </Drawer>
                    )
                })}
            </div>
        </div>
    )
}
