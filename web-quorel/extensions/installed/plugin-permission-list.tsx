/** Shows the permissions that a plugin requests. In `description`, each permission is a line that starts with "•". */
export function PluginPermissionList({ description }: { description: string }) {
    return (
        <div className="wrap-anywhere select-text space-y-2 rounded-xl border p-4 text-sm">
            {description.split("\n").map((line, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: the lines have no state
                <PermissionLine key={index} line={line.trimEnd()} />
            ))}
        </div>
    )
}

function PermissionLine({ line }: { line: string }) {
    if (line.startsWith("*")) {
        return <p className="font-bold text-orange-300">{line.replace("* ", "").trim()}</p>
    }
    if (!line.startsWith("•")) return <p>{line}</p>
    const [permission = "", ...details] = line.replace("• ", "").split(":")
    return (
        <p>
            <span className="rounded-md bg-subtle px-2 py-0.5 font-bold">{permission.trim()}</span>:{" "}
            {details.join(":").trimStart()}
        </p>
    )
}
