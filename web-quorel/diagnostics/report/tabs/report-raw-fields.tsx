import { prettyJsonText } from "./pretty-json-text"
import { ReportTextBlock } from "./report-text-block"

const LONG_MEMBERS = ["dataPreview", "body", "payload", "stack"]
const EMPTY_TEXTS = ["", "null", "{}"]

export function ReportRawFields({ raw }: { raw: object }) {
    return (
        <dl className="grid grid-cols-[auto_1fr] gap-x-4 gap-y-1 text-xs">
            {Object.entries(raw).map(([name, value]) => (
                <ReportRawField key={name} name={name} value={value} />
            ))}
        </dl>
    )
}

function ReportRawField({ name, value }: { name: string; value: unknown }) {
    if (LONG_MEMBERS.includes(name) && (typeof value === "string" || (typeof value === "object" && value !== null))) {
        const text = typeof value === "string" ? prettyJsonText(value) : JSON.stringify(value, null, 2)
        return (
            !EMPTY_TEXTS.includes(text) && (
                <div className="col-span-2 space-y-1">
                    <dt className="text-muted">{name}</dt>
                    <dd>
                        <ReportTextBlock className="max-h-75">{text}</ReportTextBlock>
                    </dd>
                </div>
            )
        )
    }
    return (
        <>
            <dt className="select-all text-muted">{name}</dt>
            <dd className="wrap-anywhere select-all whitespace-pre-wrap font-mono">{describe(name, value)}</dd>
        </>
    )
}

function describe(name: string, value: unknown): string {
    if (name === "data" && typeof value === "string" && value.startsWith("data:image")) return "[image data]"
    return typeof value === "object" && value !== null ? JSON.stringify(value, null, 1) : String(value)
}
