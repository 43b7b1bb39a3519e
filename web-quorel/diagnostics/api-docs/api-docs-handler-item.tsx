import type { ApiDocsHandler } from "@/core/records/api-docs"
import { Badge, type BadgeProps } from "@/ui/feedback/badge"
import { AccordionContent, AccordionItem, AccordionTrigger } from "@/ui/layout/accordion"

export function ApiDocsHandlerItem({ handler: { name, api } }: { handler: ApiDocsHandler }) {
    const { methods, endpoint, summary, descriptions, params, bodyFields, returnTypescriptType } = api ?? {}
    return (
        <AccordionItem value={name ?? ""}>
            <AccordionTrigger className="min-w-0">
                <span className="flex min-w-0 flex-wrap items-center gap-x-2 gap-y-1 text-sm lg:flex-nowrap">
                    <Badge intent={getMethodsIntent(methods ?? [])}>{methods?.join(", ")}</Badge>
                    <span className="wrap-anywhere font-semibold lg:shrink-0">{endpoint}</span>
                    <span className="text-muted text-xs">{name}</span>
                    {summary && <span className="min-w-0 truncate text-muted"> - {summary}</span>}
                </span>
            </AccordionTrigger>
            <AccordionContent className="space-y-4 rounded-xl border text-sm">
                <Descriptions texts={descriptions} />
                <Members
                    title="URL Params"
                    members={params?.map(({ name: label, ...param }) => ({ label, ...param }))}
                />
                <Members
                    title="Body"
                    members={bodyFields?.map(({ jsonName, ...field }) => ({ label: jsonName, ...field }))}
                />
                <p>
                    <span className="text-muted">Returns</span>{" "}
                    <span className="font-semibold">{returnTypescriptType}</span>
                </p>
            </AccordionContent>
        </AccordionItem>
    )
}

interface Member {
    label?: string | null
    required?: boolean | null
    typescriptType?: string | null
    descriptions?: string[] | null
}

function Members({ title, members }: { title: string; members?: Member[] }) {
    if (!members?.length) return null
    return (
        <section className="space-y-2">
            <h3 className="font-semibold text-sm">{title}</h3>
            <ul className="list-disc space-y-2 pl-5">
                {members.map(({ label, required, typescriptType, descriptions }) => (
                    <li key={label}>
                        {label}
                        {required && <span className="text-red-400"> *</span>}{" "}
                        <span className="text-muted">{typescriptType}</span>
                        <Descriptions texts={descriptions} />
                    </li>
                ))}
            </ul>
        </section>
    )
}

function Descriptions({ texts }: { texts?: string[] | null }) {
    return texts?.map((text) => (
        <p key={text} className="text-muted-highlight">
            {text}
        </p>
    ))
}

/** Returns the color of the badge that shows an endpoint's HTTP methods. */
export function getMethodsIntent(methods: string[]): BadgeProps["intent"] {
    if (methods.includes("GET")) return methods.length === 1 ? "success" : "warning"
    if (methods.includes("DELETE")) return "alert"
    return methods.includes("PATCH") ? "warning" : "primary"
}
