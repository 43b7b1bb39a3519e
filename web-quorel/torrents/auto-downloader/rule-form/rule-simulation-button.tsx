import { useState } from "react"
import { useRunAutoDownloaderSimulation } from "@/core/api/auto-downloader"
import { Button } from "@/ui/feedback/button"
import { Modal } from "@/ui/overlays/modal"

interface RuleSimulationButtonProps {
    ruleId: number
    /** The stored rule's title, without unsaved changes. */
    comparisonTitle?: string | null
    isBusy: boolean
}

/** A button that tests the stored rule without downloading anything, and shows the result. */
export function RuleSimulationButton({ ruleId, comparisonTitle, isBusy }: RuleSimulationButtonProps) {
    const [isResultOpen, setResultOpen] = useState(false)
    const simulation = useRunAutoDownloaderSimulation((result) => setResultOpen(!!result))
    return (
        <>
            <Button
                intent="gray-subtle"
                loading={isBusy || simulation.isPending}
                onClick={() => simulation.mutate({ ruleIds: [ruleId] })}
            >
                Run simulation
            </Button>
            <Modal open={isResultOpen} onOpenChange={setResultOpen} title="Result" contentClass="max-w-3xl">
                <div className="space-y-1 text-sm">
                    <p>
                        Simulation results for rule <strong>"{comparisonTitle}"</strong> (ID: {ruleId})
                    </p>
                    <p className="text-muted">Check the server logs for more details.</p>
                </div>
                <pre className="max-h-[60vh] overflow-auto rounded-xl border bg-paper p-4 text-xs">
                    {JSON.stringify(simulation.data, null, 2)}
                </pre>
            </Modal>
        </>
    )
}
