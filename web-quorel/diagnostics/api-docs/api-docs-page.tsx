import { useGetDocs } from "@/core/api/docs"
import type { ApiDocsFile } from "@/core/records/api-docs"
import { ServerPasswordGate } from "@/core/views/server-password-gate"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { Accordion } from "@/ui/layout/accordion"
import { PageHeader } from "@/ui/layout/page-header"
import { Separator } from "@/ui/layout/separator"
import { ApiDocsHandlerItem } from "./api-docs-handler-item"

const SERVER_SOURCE = ".go"
const CLIENT_SOURCE = ".ts"

const nameOrder = new Intl.Collator()

export function ApiDocsPage() {
    return (
        <ServerPasswordGate>
            <ApiDocs />
        </ServerPasswordGate>
    )
}

function ApiDocs() {
    const { data, isLoading } = useGetDocs()
    if (isLoading) return <LoadingSpinner />
    const files = Array.isArray(data) ? data : []
    return (
        <main className="mx-auto max-w-6xl select-text space-y-stack px-gutter py-6">
            <PageHeader title="Server API" />
            {files
                .toSorted((a, b) => nameOrder.compare(a.filename ?? "", b.filename ?? ""))
                .map((file) => (
                    <FileSection key={file.filename} file={file} />
                ))}
        </main>
    )
}

function FileSection({ file: { filename, handlers } }: { file: ApiDocsFile }) {
    const ordered = (handlers ?? []).toSorted((a, b) => nameOrder.compare(a.name ?? "", b.name ?? ""))
    return (
        <section className="space-y-3">
            <h2 className="font-semibold text-lg">
                {filename} /<span className="text-muted"> {filename?.replace(SERVER_SOURCE, CLIENT_SOURCE)}</span>
            </h2>
            <Accordion type="multiple">
                {ordered.map((handler) => (
                    <ApiDocsHandlerItem key={handler.name} handler={handler} />
                ))}
            </Accordion>
            <Separator />
        </section>
    )
}
